import { createCleanups } from '../../../base/cleanups.ts';
import { createRenewal } from '../../../base/renewal.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf, h, page, retryNote, toast } from '../../../ui/index.ts';
import { moveLobby } from '../../../world/stadium/choice/gate.ts';
import { loadedStadiumList, onStadiums, reloadStadiums } from '../../../world/stadium/choice/list.ts';
import { cupStadium, cupState, lobbyStadium, playableStadiums } from '../../../world/stadium/choice/rooms.ts';
import { cupCard, stadiumCard } from './card.ts';
import { type Destination, stadiumEnterScreen } from './enter-screen.ts';
import { listTiming, saveStadiumChoice, stadiumsBar } from './parts.ts';

const failureWords = (failure: unknown) => {
  const refusal = errorBodyOf(failure);
  return refusal ? errorText(refusal) : textCatalogue.shop.failed;
};

type GoIn = (stadium: Destination) => void;

/** Shows the stadiums in `place`. While only the numbers of players change, the cards stay the same. */
const stadiumCards = (shell: AppContext, place: HTMLElement, goIn: GoIn) => {
  const { session, nav, router, prefs } = shell;
  let shown: HTMLElement | null = null;
  let drawn = '';
  let cards: ReturnType<typeof stadiumCard>[] = [];

  /** The kept choice may still be a cup that is over. From now on it is this stadium. */
  const stayIn = ({ id }: StadiumEntry) => {
    // If this fails, the player stays here all the same.
    if (prefs.stadium !== id) saveStadiumChoice(shell, id).catch(() => {});
    router.back();
  };

  return (list: StadiumEntry[]) => {
    const level = session.lastMe?.level ?? 1;
    const entries = playableStadiums(list, level);
    const hereId = lobbyStadium(prefs, list);
    const signature = JSON.stringify([hereId, level, entries.map(entry => ({ ...entry, online: 0 }))]);
    if (signature === drawn && shown?.isConnected) {
      for (const [index, { online }] of entries.entries()) cards[index].setOnline(online);
      return;
    }
    const mainEntry = entries.findLast(({ open }) => open);
    cards = entries.map(entry => {
      const here = entry.id === hereId && entry.open;
      return stadiumCard({
        entry,
        level,
        here,
        main: entry === mainEntry,
        onChoose: () => (here ? stayIn : goIn)(entry),
        onLookAround: () => nav.open('walk'),
      });
    });
    drawn = signature;
    shown = h(
      'div',
      { class: 'sd-cards', role: 'list', 'aria-label': textCatalogue.stadiums101.title },
      cards.map(({ el }) => el),
    );
    place.replaceChildren(shown);
    shown.querySelector('.here')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  };
};

/** The weekly cup beside the title, or nothing when there is none. `reload` is called when it opens or ends. */
const cupPlace = (
  { session, nav }: Pick<AppContext, 'session' | 'nav'>,
  goIn: GoIn,
  reload: () => unknown,
) => {
  const el = h('div', { class: 'sd-cupslot' });
  const renewal = createRenewal(session.serverNow);
  /** undefined until the list is there. */
  let entry: StadiumEntry | null | undefined;
  let cup: ReturnType<typeof cupCard> | null = null;
  let drawn = 'null';
  /** Moves the card's clock. When the cup ends, the card changes as well. */
  const tick = () => {
    if (entry === undefined) return;
    const state = cupState(entry, session.me?.cup);
    if (JSON.stringify(state) !== drawn) {
      drawn = JSON.stringify(state);
      const onEnter = () => goIn(entry ?? { id: 'cup' });
      cup = state && cupCard(state, { onEnter, onSee: () => nav.open('cup') });
      el.replaceChildren(...(cup ? [cup.el] : []));
    }
    cup?.tick(session.serverNow());
    if (renewal.isDue()) reload();
  };
  return {
    el,
    tick,
    draw(list: StadiumEntry[]) {
      entry = cupStadium(list);
      renewal.endsAt(entry?.cup?.until);
      tick();
    },
  };
};

/** Every stadium as a card, with the way in or what locks it. */
export const stadiumsScreen = (shell: AppContext): Screen => ({
  id: 'stadiums',
  backdrop: 'blur',
  mount(host) {
    const { nav, router, prefs } = shell;
    const words = textCatalogue.stadiums101;
    const cleanups = createCleanups();
    let choosing = false;

    const goIn = async (stadium: Destination) => {
      if (choosing) return;
      choosing = true;
      try {
        await saveStadiumChoice(shell, stadium.id);
      } catch (failure) {
        toast(failureWords(failure), 'bad');
        return load();
      } finally {
        choosing = false;
      }
      // The player may have gone on, or been called to a match, which this must not replace.
      if (router.current !== 'stadiums') return moveLobby(stadium.id);
      router.replace(stadiumEnterScreen(shell), { stadium });
    };

    const cup = cupPlace(shell, goIn, () => load());
    const { el, body } = page({
      title: words.title,
      sub: words.sub,
      head: cup.el,
      onBack: () => router.back(),
    });
    const drawCards = stadiumCards(shell, body, goIn);
    const bar = stadiumsBar(nav);
    el.classList.add('sd-page');
    el.append(bar.el);
    host.append(el);

    const showProblem = (text: string) => body.replaceChildren(retryNote(text, load));
    const draw = (list: StadiumEntry[]) => {
      if (list.length > 0) drawCards(list);
      else showProblem(words.empty);
      cup.draw(list);
    };

    const load = async () => {
      const known = loadedStadiumList();
      if (known?.length) draw(known);
      else {
        const loading = { class: 'sd-loading', role: 'status', 'aria-label': textCatalogue.shop.loading };
        body.replaceChildren(h('div', loading, h('i'), h('i')));
      }
      const askedAt = performance.now();
      try {
        const list = await reloadStadiums(lobbyStadium(prefs));
        listTiming.ms = Math.max(1, Math.round(performance.now() - askedAt));
        if (!cleanups.done) draw(list);
      } catch (failure) {
        listTiming.ms = null;
        if (!cleanups.done && !known?.length) showProblem(failureWords(failure));
      }
      bar.setPing(listTiming.ms);
    };

    void load();
    cleanups.add(onStadiums(() => draw(loadedStadiumList() ?? []))); // New looks and another cup come on Monday.
    cleanups.every(1000, cup.tick);
    return cleanups.run;
  },
});
