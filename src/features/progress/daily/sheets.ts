/*
 * Builds the two sheets of the daily gift on one common frame. The sheet of awards shows the row
 * of days or the month, and may claim the gift itself while loading. The other waits for a tap on
 * the collect button. In both, an inner show function redraws everything from a DailyView, and a
 * load function fetches a new view when the one at hand is out of date.
 */
import '../sheets.css';
import './daily.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { hasReward, rewardText } from '../../../panels/rewards/lines.ts';
import { progressItemName } from '../../../panels/rewards/names.ts';
import type { Reward } from '../../../rules/money/rewards.ts';
import type { DailyView } from '../../../rules/progress/daily.ts';
import { progressTuning } from '../../../rules/progress/progress-tuning.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  buyWithRequestId,
  countdown,
  errorCodeOf,
  h,
  icon,
  iconButton,
  RequestIds,
  raw,
  sheet,
  spacer,
  stateNote,
  tag,
  toast,
  waitingNote,
} from '../../../ui/index.ts';
import { dropRewardCaches, takeWallet, wasOutdated } from '../shared.ts';
import type { DailyClaimAnswer } from './daily.ts';
import { sheetTapGuard } from './tap-guard.ts';
import { dayCard, dayTile } from './tiles.ts';

type Game = Pick<Shell, 'api' | 'session'>;

/**
 * Every tenth cell of the month is golden: the 10th, the 20th and so on, counted by place in the
 * list and not by the cell's day.
 */
const goldenEvery = 10;

/**
 * The reward may be absent, and goes on to rewardText as it is.
 */
const inWords = (reward?: Reward) => rewardText(reward, progressItemName);

/**
 * Makes the empty frame and hands out its parts. The callers fill them in after the sheet has been
 * made, so a redraw changes the contents and leaves the handle as it is.
 */
const dailySheet = () => {
  const [title, sub] = [h('h2'), h('div', { class: 'small soft' })];
  const [end, body, foot] = [
    h('div', { class: 'row' }),
    h('div', { class: 'pg-daily-body' }),
    h('div', { class: 'pg-daily-foot' }),
  ];
  const head = h('div', { class: 'ui-head' }, h('div', { class: 'grow' }, title, sub), end);
  return {
    title,
    sub,
    end,
    body,
    foot,
    handle: sheet([head, body, foot], { bare: true, cls: 'pg-sheet pg-daily' }),
  };
};

const resultLine = (...words: (Node | string)[]) =>
  h('div', { class: 'pg-daily-result' }, raw(icon('check')), h('span', null, words));

/** Calls `onTaken` without a claim when it turns out that today's gift has been collected already. */
const collectButton = (game: Game, { row }: DailyView, onTaken: (claim?: DailyClaimAnswer) => void) => {
  const { api, session } = game;
  // Made once for each button and not on each tap, so repeated taps draw on the same ids.
  const ids = new RequestIds(api);
  // Undefined if no day of the row is in the state 'today'.
  const gift = row.find(({ state }) => state === 'today')?.reward;
  return button(textCatalogue.progress.daily.collect(inWords(gift)), {
    kind: 'main',
    size: 'wide',
    icon: 'gift',
    async onTap(tapped) {
      const result = await buyWithRequestId({ ids, key: 'daily', button: tapped, session }, requestId =>
        api.call('POST /daily/claim', { body: { requestId } }),
      );
      // Only a claim that went through drops the caches. An outdated one still calls onTaken, but
      // without a value, and so makes the sheet load again. After any other failure the sheet
      // stays as it is.
      if (result.ok) dropRewardCaches(game);
      if (result.ok || wasOutdated(result)) onTaken(result.ok ? result.value : undefined);
    },
  });
};

/** What the sheet of awards shows of the row of five days. */
const rowPart = (view: DailyView, reward?: Reward) => {
  const words = textCatalogue.progress101.daily;
  return {
    title: words.title,
    sub: view.claimedToday ? words.sub : textCatalogue.progress.daily.sub,
    tags: [],
    days: h(
      'div',
      { class: 'pg-daily-row' },
      view.row.map(entry => dayTile(entry, true, entry.day === view.day)),
    ),
    added: words.added(inWords(reward)),
    otherPart: words.toMonth,
  };
};

/** What it shows of the month. */
const monthPart = (month: NonNullable<DailyView['month']>, reward?: Reward) => {
  const words = textCatalogue.progress101.daily;
  // Today's cell is found by its day number, whatever its state.
  const tiles = month.cells.map(cell => dayTile(cell, false, cell.day === month.day));
  for (const [index, tile] of tiles.entries()) tile.classList.toggle('gold', (index + 1) % goldenEvery === 0);
  // Characters 5 and 6 of the label are read as the month: a label such as 2027-02 gives 2, and so
  // the name at index 1. If there is no such name, the label itself is shown.
  return {
    title: words.monthTitle(words.months[Number(month.label.slice(5, 7)) - 1] ?? month.label),
    sub: words.monthSub,
    tags: [words.monthDay(month.day), words.left(month.daysLeft)],
    days: h('div', { class: 'pg-daily-month' }, tiles),
    added: words.addedDay(month.day, inWords(reward)),
    otherPart: words.toRow,
  };
};

/** The sheet with the five days and the month. Without a `claim` it loads them and collects a waiting gift. */
export const openDailyAwards = (game: Game, claim?: DailyClaimAnswer) => {
  const words = textCatalogue.progress101.daily;
  const { title, sub, end, body, foot, handle } = dailySheet();
  const great = button(words.great, { kind: 'main', size: 'wide', icon: 'check', onTap: handle.close });

  // Falls back to the row if the month is wanted but the view has none. The reward is the one just
  // collected. Without it a claimed day gets the words for a gift that was taken earlier.
  const show = (view: DailyView, reward?: Reward, wantsMonth = false) => {
    const month = wantsMonth ? view.month : undefined;
    const part = month ? monthPart(month, reward) : rowPart(view, reward);
    title.textContent = part.title;
    sub.textContent = part.sub;
    end.replaceChildren(...part.tags.map(text => tag(text, 'dim')));
    body.replaceChildren(part.days);

    const flip = button(part.otherPart, {
      size: 'wide',
      icon: month ? 'back' : 'right',
      // Goes by what is on screen: with the row showing, month is undefined and the next call
      // wants the month. View and reward pass through, so nothing is loaded.
      onTap: () => show(view, reward, !month),
    });
    // After a claim the sheet stays on the part the player was looking at. When the gift turns out
    // to be taken already there is no new view, so everything is loaded again and the row shows.
    const collect = () =>
      collectButton(game, view, taken => (taken ? show(taken.daily, taken.reward, wantsMonth) : void load()));
    foot.replaceChildren(
      view.claimedToday ? resultLine(hasReward(reward) ? part.added : words.already) : spacer(),
      view.month ? flip : '',
      view.claimedToday ? great : collect(),
    );
  };

  // Claims without a tap only if the gift still waits and the view has auto set. Otherwise the
  // view is shown as it came, with the collect button if nothing has been claimed today.
  const load = async () => {
    try {
      const view = await game.api.call('GET /daily');
      if (view.claimedToday || !view.auto) return show(view);
      const { wallet, daily, reward } = await game.api.call('POST /daily/claim');
      takeWallet(game, wallet);
      show(daily, reward);
    } catch (error) {
      // The gift can be claimed elsewhere between the two calls. That is no failure to show: the
      // view is fetched once more, and the sheet closes if even that fails.
      if (errorCodeOf(error) === 'already') return game.api.call('GET /daily').then(show, handle.close);
      body.replaceChildren(stateNote('signal', textCatalogue.progress.failed));
      foot.replaceChildren(great);
    }
  };

  title.textContent = words.title;
  body.append(waitingNote(textCatalogue.progress.loading));
  // With a claim in hand the waiting note is replaced at once, and the server isn't asked.
  if (claim) show(claim.daily, claim.reward);
  else void load();
  return handle;
};

/** Opens the sheet on which the player collects the gift, for servers that don't let the page do it by itself. */
export const openDailySheet = (game: Game, first: DailyView) => {
  const { daily: words, loading, failed, retry, reward } = textCatalogue.progress;
  const { title, sub, end, body, foot, handle } = dailySheet();
  const cleanups = createCleanups();

  const onTaken = (claim?: DailyClaimAnswer) => {
    // No claim means that the view is outdated: the gift was collected somewhere else.
    if (!claim) return void load();
    toast(reward.got(inWords(claim.reward)), 'good');
    show(claim.daily);
  };

  const show = (view: DailyView) => {
    title.textContent = words.title(view.day);
    body.replaceChildren(h('div', { class: 'pg-daily-row' }, view.row.map(dayCard)));
    if (!view.claimedToday) return foot.replaceChildren(collectButton(game, view, onTaken));
    // The countdown must be destroyed when the sheet closes, so its end is left with the cleanups.
    const next = countdown(view.nextAt, { prefix: words.next });
    cleanups.add(next.destroy);
    foot.replaceChildren(
      resultLine(words.taken, h('br'), next.el),
      button(words.close, { size: 'wide', onTap: handle.close }),
    );
  };

  const load = () => {
    body.replaceChildren(waitingNote(loading));
    foot.replaceChildren();
    // The retry button calls this same function, which first puts the waiting note back and
    // empties the foot.
    return game.api.call('GET /daily').then(show, () => {
      body.replaceChildren(stateNote('signal', failed));
      foot.replaceChildren(button(retry, { size: 'wide', icon: 'again', onTap: load }));
    });
  };

  sub.textContent = words.sub;
  end.append(iconButton('cross', words.close, handle.close));
  show(first);
  // The guard listens on the window and not on the sheet, so it has to be ended with the sheet if
  // its time isn't over by then.
  cleanups.add(sheetTapGuard(body, progressTuning.daily.tapGuardMs));
  void handle.closed.then(cleanups.run);
  return handle;
};
