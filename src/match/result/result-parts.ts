/*
 * Turns one side's match result into parts for a layout: tiles with figures, rows with sentences
 * and a bar for the level. Fields may be missing, so each list is written as conditions that yield
 * either an element or something else, and a closing filter keeps just the elements, in their
 * written order. The words are read from the text catalogue while the parts are built. A result
 * that gains fields later therefore needs its parts built again; only an achievement's row changes
 * by itself, once its reward is collected.
 */
import './panel.css';
import type { Achievement, PlayerMatchResult } from '../../rules/match/results.ts';
import { nav } from '../../shell/nav.ts';
import { textCatalogue } from '../../text/index.ts';
import { bar, button, type Child, COIN, h, type IconName, icon, raw } from '../../ui/index.ts';
import { stadiumName } from '../../world/stadium/choice/rooms.ts';
import { signed } from './result-words.ts';

/** Claims an achievement's reward. Answers whether the player has it now. */
export type CollectReward = (achievement: Achievement, button: HTMLElement) => Promise<boolean>;

type Colour = 'green' | 'yellow' | 'cyan' | 'magenta';

const mark = (name: IconName, colour?: Colour) => h('span', { class: colour }, raw(icon(name)));

/**
 * Null comes back as null rather than as an empty span, so a tile without an extra line ends with
 * its value.
 */
const small = (text: string | null) => text && h('span', { class: 'small soft' }, text);

const tile = (lead: Child, label: string, value: string, line: string | null = null, cls = '') =>
  h(
    'div',
    { class: `live-result-tile ${cls}`.trim() },
    lead,
    h('span', { class: 'small soft' }, label),
    h('b', null, value),
    small(line),
  );

export const resultRow = (name: IconName, text: Child, { colour, strong }: RowLook = {}): HTMLElement =>
  h('div', { class: strong ? 'live-result-row strong' : 'live-result-row' }, mark(name, colour), text);
type RowLook = { colour?: Colour; strong?: boolean };

export const goldTile = (gold: number) =>
  tile(raw(COIN), textCatalogue.online.result.gold, signed(gold), null, 'live-result-gold');

/**
 * `Object.hasOwn` keeps a code such as "toString" from finding an inherited method. A code that
 * has no text is shown as it stands, so its row still appears.
 */
const textFor = (texts: object, code: string): string =>
  Object.hasOwn(texts, code) ? (texts as Record<string, string>)[code]! : code;

// --- Tiles ------------------------------------------------------------------------------------------------------

const tilesOf = (result: PlayerMatchResult, main: boolean): HTMLElement[] => {
  const words = textCatalogue.online.result;
  const { gold, trophies, groupPlace, cupPoints, clashStars, xp, streak, toparena } = result;
  const arena = textCatalogue.result101;
  // A change of group place is told once: under the trophies tile when there are trophies,
  // otherwise as a row from `rowsOf`. A change to one condition needs the same change in the
  // other.
  const places = groupPlace && arena.place(words.place(groupPlace.before), words.place(groupPlace.after));
  // Figures are compared with undefined because 0 deserves a tile too: a `gold` of 0 is shown to
  // the main player. A streak is different: 4 → 0 is news and gets a tile, but 0 → 0 gets none.
  // The arena's own streak shows only its present length, and only above 0.
  return [
    main && gold !== undefined && goldTile(gold),
    trophies !== undefined &&
      tile(mark('shield', 'yellow'), words.trophies, signed(trophies), places ?? null),
    cupPoints !== undefined && tile(mark('cup', 'yellow'), words.cupPoints, signed(cupPoints)),
    clashStars !== undefined && tile(mark('star', 'yellow'), words.stars, String(clashStars)),
    main && xp !== undefined && tile(mark('star', 'cyan'), words.xp, signed(xp)),
    streak &&
      (streak.before > 0 || streak.after > 0) &&
      tile(mark('fire', 'magenta'), words.streak, `${streak.before} → ${streak.after}`),
    toparena &&
      tile(
        mark('crown', 'yellow'),
        arena.arenaScore,
        signed(toparena.change),
        arena.arenaTotal(toparena.score),
      ),
    toparena && toparena.streak > 0 && tile(mark('fire', 'magenta'), words.streak, String(toparena.streak)),
  ].filter(entry => entry instanceof HTMLElement);
};

// --- Rows -------------------------------------------------------------------------------------------------------

const levelUpRow = ({ from, to, opened, gold, big }: NonNullable<PlayerMatchResult['levelUp']>) => {
  const words = textCatalogue.online.result;
  // The opened stadium and the gold are extras to the level line. Gold of 0 counts as none, so no
  // coin appears without a prize.
  return h(
    'div',
    { class: big ? 'live-result-levelup big' : 'live-result-levelup' },
    mark('up', 'green'),
    h('span', null, words.levelUp(from, to)),
    opened && h('span', { class: 'small' }, words.opened(stadiumName(opened))),
    gold ? h('span', { class: 'row' }, raw(COIN), words.levelUpGold(gold)) : null,
  );
};

const cutWords = ({ reason, share }: NonNullable<PlayerMatchResult['rewardCut']>): string => {
  const { cut } = textCatalogue.online.result;
  // The share becomes a whole percentage: 0.25 is passed on as 25. Rounding matters even for tidy
  // shares, as 0.29 * 100 gives 28.999999999999996 in floating point.
  if (reason === 'samePair') return cut.samePair(Math.round(share * 100));
  // Only these two codes are used as keys into the texts; a reason not named in this function gets
  // the words for the robot cap.
  return reason === 'quitCap' || reason === 'contestCap' ? cut[reason] : cut.robotCap;
};

const rowsOf = (result: PlayerMatchResult, collect: CollectReward | null): HTMLElement[] => {
  const words = textCatalogue.online.result;
  const { levelUp, fee, feeBack, rewardCut, noTrophies, ticketsLeft, trophies, groupPlace } = result;
  const { activity, noCupPoints, cupTicketsLeft, cupPlace, clashScore, headToHead } = result;
  const { tasksDone = [], achievements = [] } = result;
  const cyan = { colour: 'cyan' } as const;
  // The tests differ on purpose of meaning: a fee of 0 is no fee and gives no row, while 0 tickets
  // left is worth telling and does. `cupPlace` may be null as well as missing, and `!= null` rules
  // out both. Finished tasks share one row that gives their number, but each achievement has its
  // own, since each has its own reward to collect.
  return [
    levelUp && levelUpRow(levelUp),
    fee ? resultRow('ticket', words.fee(fee)) : null,
    feeBack ? resultRow('again', words.feeBack(feeBack), { colour: 'green' }) : null,
    rewardCut && resultRow('help', cutWords(rewardCut), cyan),
    noTrophies && resultRow('shield', textFor(words.noTrophies, noTrophies)),
    ticketsLeft !== undefined && resultRow('ticket', textCatalogue.result101.ticketsLeft(ticketsLeft), cyan),
    groupPlace &&
      trophies === undefined &&
      resultRow('podium', words.groupPlace(groupPlace.before, groupPlace.after)),
    activity && resultRow('tasks', words.activity(activity.today, activity.next), cyan),
    noCupPoints && resultRow('cup', textFor(words.noCupPoints, noCupPoints)),
    cupTicketsLeft !== undefined && resultRow('ticket', words.cupTicketsLeft(cupTicketsLeft), cyan),
    cupPlace != null && resultRow('podium', words.cupPlace(cupPlace)),
    clashScore && resultRow('shield', words.clashScore(clashScore.us, clashScore.them)),
    headToHead &&
      resultRow('friends', words.headToHead(headToHead.wins, headToHead.losses, headToHead.draws)),
    tasksDone.length > 0 &&
      resultRow('tasks', words.tasksDone(tasksDone.length), { colour: 'green', strong: true }),
    ...achievements.map(achievement => achievementRow(achievement, collect)),
  ].filter(entry => entry instanceof HTMLElement);
};

/** An achievement that has been reached, with the way to its reward. */
export const achievementRow = (
  achievement: Achievement,
  collect: CollectReward | null = null,
): HTMLElement => {
  const words = textCatalogue.online.result;
  const { ach, achUnknown } = textCatalogue.progress;
  const names: Record<string, { name: string }> = ach;
  const key = `ach.${achievement.id}`;
  // An id that the catalogue doesn't know gets the general name, so its reward can still be
  // collected.
  const { name } = Object.hasOwn(names, key) ? names[key]! : achUnknown;
  // Steps count from 0 in the data and from 1 on the screen: step 0 is shown as 1.
  const step = achievement.step + 1;
  const text = h('span', { class: 'grow' }, words.achievement(name, step));
  const go = button(words.collect, {
    kind: 'go',
    size: 'small',
    // Without `collect` a tap leads to the achievements screen and leaves the row as it is. With
    // it, the row waits for the answer: true changes the words and removes the button, while false
    // leaves both, so the player can try again.
    onTap: async element => {
      if (!collect) {
        nav.open('achievements');
      } else if (await collect(achievement, element)) {
        text.textContent = words.achievementCollected(name, step);
        go.remove();
      }
    },
  });
  const row = resultRow('medal', [text, go], { colour: 'yellow', strong: true });
  row.classList.add('live-result-goal');
  return row;
};

// --- Level ------------------------------------------------------------------------------------------------------

const progressOf = ({ level, xp, levelStartXp, nextLevelXp }: NonNullable<PlayerMatchResult['progress']>) => {
  const words = textCatalogue.online.result;
  // XP is a running total, so the level's start is taken off both ends. With 260 XP in a level
  // from 200 to 300, the text gets 60 of 100 and the bar 0.6. A span of 0 or less means that no
  // level follows: the text says so, and the bar is full without a division by zero.
  const span = nextLevelXp - levelStartXp;
  // Held between 0 and the span, so XP outside the level's bounds can't overfill the bar: 340 in a
  // level from 200 to 300 counts as 100.
  const done = Math.min(Math.max(0, xp - levelStartXp), Math.max(0, span));
  const toNext = span > 0 ? words.toNext(done, span, level + 1) : textCatalogue.profile.maxLevel;
  return h(
    'div',
    null,
    h('div', { class: 'live-result-progress' }, h('b', null, words.level(level)), h('span', null, toNext)),
    bar(span > 0 ? done / span : 1, { tall: true }).el,
  );
};

/** What a match has brought, ready to be laid out. `main` adds the gold and the XP of the player's own result. */
export const resultParts = (
  result: PlayerMatchResult,
  main: boolean,
  collect: CollectReward | null = null,
) => ({
  tiles: tilesOf(result, main),
  rows: rowsOf(result, collect),
  progress: result.progress ? progressOf(result.progress) : null,
});
