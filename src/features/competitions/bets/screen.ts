/*
 * Runs the betting screen: it loads the server's answers, draws the current tab and carries out
 * payments. A change of tab goes through `showTab`, which waits for the data and hands the page a
 * function that draws it. The tabs share one `desk` with the player's choices and the ways to
 * redraw and pay. A timer fetches the offers again and redraws them only if they have changed and
 * the player isn't busy. Work that waits for an answer checks `cleanups.done` before it touches
 * the page, because the screen may be gone by then.
 */
import './bets.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { figureSize } from '../../../items/subjects/borrowed.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { closePlayerMenu } from '../../../panels/player-menu.ts';
import type { BetView } from '../../../rules/competitions/bets.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { refusalOf } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  blockTapsUntilPause,
  callWithRequestId,
  dialog,
  errorCodeOf,
  modalOpen,
  toast,
} from '../../../ui/index.ts';
import { competitionPage, tabRail } from '../frame/page.ts';
import { helpButton, prose } from '../frame/parts.ts';
import { requestIds, sayRefusal } from '../frame/seat.ts';
import { rowStage } from '../frame/stage.ts';
import { betAnswers } from './answers.ts';
import { betTab, lockedView } from './bet-tab.ts';
import { createTab } from './create-tab.ts';
import type { BetDesk, Payment } from './desk.ts';
import { mineTab, rankTab } from './record-tabs.ts';
import { betHelpText } from './words.ts';

const words = textCatalogue.bet;
const tabIcons = { bet: 'ticket', create: 'plus', mine: 'tasks', rank: 'podium' } as const;
const refreshMs = 15_000;

export const betScreen = (game: AppContext, firstTab: keyof typeof tabIcons = 'bet'): Screen => {
  const { api, session, router, row } = game;
  const cleanups = createCleanups();
  const answers = betAnswers(game);
  let tab = firstTab;
  let view: BetView | null = null;
  // Tab changes and loads of the view are counted apart, so a quiet refresh in the background
  // doesn't make a tab that is still loading look outdated.
  const [tabs, views] = [createLatest(), createLatest()];

  const rail = tabRail<keyof typeof tabIcons>(tabIcons, words.rail, tab, (next, slide) => {
    tab = next;
    void showTab(slide);
  });
  const page = competitionPage(game, {
    label: words.name,
    cls: 'bt-page',
    rail,
    onBack: () => router.back(),
  });
  const bookie = rowStage(game, page.box, row.entrance('betting'), figureSize);

  // Serves as a catch handler: it tells the player about the failure, unless the screen has gone,
  // and returns null so that the caller knows there is nothing to draw.
  const told = (failure: unknown) => {
    if (!cleanups.done) sayRefusal(refusalOf(failure) ?? { error: 'server' });
    return null;
  };
  const loadView = async (force = false) => {
    const mine = views.begin();
    const answer = await answers.view(force).catch(told);
    // An older answer that arrives late must not replace a newer one. After a failure the view
    // already held is returned, so null comes back only while nothing has been loaded yet.
    if (answer && mine.isLatest) view = answer;
    return view;
  };
  // Each load of the player's bets also brings the badge on the rail up to date.
  const loadMine = async () => {
    const mine = await answers.mine();
    rail.badge('mine', mine.open);
    return mine;
  };
  const countOpenBets = () => loadMine().catch(() => {}); // If this fails, the badge stays as it was.

  // Draws the two tabs that live on `view`. While betting is locked, both show the locked view
  // instead.
  const offers = (shown: BetView) => {
    if (!shown.unlocked) return lockedView(game, desk, shown);
    return (tab === 'create' ? createTab : betTab)(game, desk, shown);
  };

  /** Loads what the tab needs and returns the function that draws it; null after a failure. */
  const loadTab = async () => {
    if (tab === 'mine') {
      const mine = await loadMine().catch(told);
      return mine && (() => mineTab(desk, mine, session.serverNow(), () => rail.open('bet')));
    }
    if (tab === 'rank') {
      const ranking = await answers.ranking(desk.chosen.scope).catch(told);
      return ranking && (() => rankTab(desk, ranking, session.serverNow, showTab));
    }
    const shown = await loadView();
    return shown && (() => offers(shown));
  };

  const showTab = async (slide = 0): Promise<void> => {
    const mine = tabs.begin();
    const build = await loadTab();
    // If another tab was tapped during the load, a newer turn has begun and will do the drawing;
    // going on here would put the wrong tab on the page.
    if (!mine.isLatest || cleanups.done) return;
    if (build) page.show(build, slide);
    else page.showFailed(showTab);
  };

  // The two record tabs count as busy because `desk.redraw` draws the offers and would put them in
  // place of the list being read.
  const playerIsBusy = () =>
    tab === 'mine' ||
    tab === 'rank' ||
    desk.holding ||
    modalOpen() ||
    document.querySelector('input:focus') !== null || // On a phone this is the field in the bar over the keyboard.
    page.el.querySelector('[aria-busy]') !== null;

  const refreshQuietly = async () => {
    if (playerIsBusy()) return;
    // Leaves out the times, which differ in every answer. The clocks on the page run by themselves, but a match that was
    // "tomorrow" is "today" after midnight.
    const keyOfView = () =>
      new Date(view?.now ?? 0).toDateString() +
      JSON.stringify(view, (key, value) => (key === 'now' || key === 'secondsLeft' ? 0 : value));
    // Has to be taken before the load, which replaces `view`.
    const before = keyOfView();
    await loadView(true);
    // Asked a second time because the player may have opened a dialog, pressed a stepper or
    // changed tab while the request was under way.
    if (!cleanups.done && !playerIsBusy() && keyOfView() !== before) desk.redraw();
  };

  /** The tab whose button still offers what has been paid. */
  let paidTab: typeof tab | null = null;
  const pay = async ({ key, cash, done, ask }: Payment, button: HTMLElement): Promise<void> => {
    const have = () => session.me?.wallet?.cash ?? 0;
    const tooPoor = async () => {
      await notEnough({ money: 'cash', need: cash, have: have() });
    };
    // Between a successful payment and the redraw the old button is still there; a second tap on
    // it must not pay again.
    if (tab === paidTab) return;
    const id = `bet:${key}`;
    // If an earlier attempt with the same content got no answer, the server may have taken the
    // money already, which would explain why too little is left. The check is then skipped and the
    // server decides.
    if (cash > have() && !requestIds.isUnanswered(id)) return tooPoor();
    const tapped = tab;
    const asked = await callWithRequestId(button, requestIds, id, ask);
    invalidateCaches(api, 'bet:'); // Also after a lost answer: the server may have taken the bet.
    if (!asked.ok) {
      // The cash known here can differ from the server's, so a payment that passed the check above
      // can still be refused for lack of money.
      const short = asked.reason === 'error' && errorCodeOf(asked.error) === 'insufficient';
      if (short && !cleanups.done) await tooPoor();
      return;
    }
    // The wallet belongs to the session, so it's updated even if the screen has been closed
    // meanwhile. What follows concerns the screen alone.
    session.patchMe({ wallet: asked.value.wallet });
    if (cleanups.done) return;
    toast(done, 'good');
    paidTab = tapped;
    void countOpenBets();
    // Loads whichever tab is current now, which needn't be the one where the payment was made.
    await showTab();
    if (tab === paidTab) blockTapsUntilPause(); // The same button now lies there for the next match.
    paidTab = null;
  };

  const showHelp = async () => {
    // The help quotes the limits from the view, which may not be there yet if the screen opened on
    // a record tab.
    const shown = view ?? (await loadView());
    if (!shown || cleanups.done) return;
    const { title, ok } = words.help;
    await dialog({
      title,
      icon: 'help',
      extra: prose(betHelpText(shown), 'bt-help'),
      actions: [{ label: ok, value: true, kind: 'main' }],
    });
  };

  // The limits aren't known at this point. The empty odds and the pool of 0 are filled in by the
  // create form once there is a view.
  const desk: BetDesk = {
    chosen: { book: '', option: 0, stake: 50, match: '', odds: [], pool: 0, scope: 'all' },
    holding: false,
    help: helpButton(textCatalogue.ui.help, showHelp),
    // Draws from the view already held, without a request, and shows the offers whatever the tab.
    redraw: () => page.show(() => view && offers(view)),
    pay,
  };

  return {
    id: 'bet',
    backdrop: 'clear',
    mount(host) {
      cleanups.add(bookie.close, closePlayerMenu);
      cleanups.every(refreshMs, refreshQuietly);
      host.append(page.el);
      void showTab();
      // Fills in the badge at once, without waiting for the player to open that tab.
      void countOpenBets();
      return cleanups.run;
    },
    shown: bookie.show,
    hidden: bookie.close,
  };
};
