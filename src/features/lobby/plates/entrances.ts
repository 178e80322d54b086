/*
 * Decides what the plate of a lobby entrance says: offline, locked, its usual line or live news.
 * `entrancePlate` tests these in that order, and `newsOf` holds one function for each entrance
 * that can have news. Those functions get their clocks from `until` and `countdownText`, or from
 * `knockoutPlateLine`, all measured against `context.now`. Nothing is kept between calls, so a
 * clock moves on when the plate is asked for again with a later `now`.
 */
import type { EntranceId } from '../../../lobby-row/entrance-files.ts';
import { clockText, knockoutPlateLine } from '../../../panels/knockout-words.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { StatusRecord } from '../../../rules/status.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import type { FigurePlate, Tone } from './content.ts';

export type EntranceContext = {
  me: MeRecord | null;
  config: StatusRecord['config'];
  /** Server time. */
  now: number;
};

type Line = { line: string; tone?: Tone };

const usualKnockoutLevel = 20;

/** From which level on an entrance lets a player in. */
const unlockLevel = (id: EntranceId, { chance, bet, knockout, cup }: StatusRecord['config']) => {
  const levels: { [_ in EntranceId]?: number } = {
    wheel: chance?.minLevel,
    betting: bet?.level,
    knockout: knockout?.minLevel,
    cup: cup?.minLevel,
  };
  // An entrance without a level in the config becomes NaN and falls through to the default below:
  // 20 for the knockout, 1 for the others. A level of 7.9 opens at 7.
  const level = levels[id] ?? NaN;
  if (Number.isFinite(level)) return Math.floor(level);
  return id === 'knockout' ? usualKnockoutLevel : 1;
};

/** The time that is left, as 01:31, 01:00:00 or 1d 1h. The tasks write it another way, in `text/durations.ts`. */
export const countdownText = (ms: number) => {
  // Rounding up keeps the last second visible: 999 ms reads 00:01. A moment in the past counts as
  // 0.
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  const hours = Math.floor(seconds / 3600);
  // 90,061,000 ms are 25 whole hours, so this says 1 day and 1 hour and drops the rest.
  if (hours >= 24) return textCatalogue.lobbyHome.countdown.daysHours(Math.floor(hours / 24), hours % 24);
  const rest = clockText((seconds % 3600) * 1000);
  return hours > 0 ? `${String(hours).padStart(2, '0')}:${rest}` : rest;
};

type News = (me: MeRecord, context: EntranceContext) => Line | null;

/**
 * Gives null when the moment is missing, reached or past, so callers can fall back to another line
 * and no clock stands at zero.
 */
const until = (
  { now }: EntranceContext,
  moment: number | undefined,
  say: (time: string) => string,
  tone: Tone,
): Line | null =>
  typeof moment === 'number' && moment > now ? { line: say(countdownText(moment - now)), tone } : null;

/** What each entrance has to tell the player just now; null leaves its usual line. */
const newsOf: { [_ in EntranceId]?: News } = {
  cup({ cup }, context) {
    const { countdown: words } = textCatalogue.lobbyHome;
    const line = textCatalogue.lobby.cupSub[cup?.state ?? 'none'];
    const counting =
      (cup?.state === 'running' && until(context, cup.endsAt, words.endsIn, 'live')) ||
      (cup?.state === 'announced' && until(context, cup.startsAt, words.startsIn, 'timer'));
    // A running cup whose end has passed has no countdown, and shows the words for its state
    // without a tone.
    return counting || (line ? { line } : null);
  },

  knockout(me, { now, config }) {
    const line = knockoutPlateLine(me, now, config.knockout?.entryCash);
    // Other states, such as `break`, keep their line but get no tone.
    const isOn = ['searching', 'checkin', 'playing'].includes(me.knockout?.active?.state ?? '');
    return line ? { line, tone: isOn ? 'live' : undefined } : null;
  },

  champions({ champions }, context) {
    if (!champions) return null;
    const { phase, phaseEndsAt } = champions;
    const { countdown: words } = textCatalogue.lobbyHome;
    const tone = phase === 'final' || phase === 'bets' ? 'live' : 'timer';
    // A phase without words of its own uses the general ending text.
    return until(context, phaseEndsAt, words.phase[phase] ?? words.endsIn, tone);
  },

  wheel({ wheel }, context) {
    if (!wheel) return null;
    const { freeReady, nextAt, periodEndsAt } = wheel;
    const { countdown: words } = textCatalogue.lobbyHome;
    if (freeReady) return { line: words.freeReady, tone: 'ready' };
    // If the next free spin would not come before the period ends, the clock is worded as a reset.
    // Once `nextAt` has passed, the end of the period is counted down instead.
    return (
      until(context, nextAt, nextAt < periodEndsAt ? words.freeIn : words.resetsIn, 'timer') ??
      until(context, periodEndsAt, words.resetsIn, 'timer')
    );
  },

  betting({ bet }, context) {
    // With no open bets the usual line stays, even if an end time is still ahead.
    if (!bet || bet.openCount <= 0) return null;
    const { betCloses } = textCatalogue.lobbyHome.countdown;
    return until(context, bet.endsAt, time => betCloses(bet.openCount, time), 'live');
  },

  // A rematch that is still open goes before the next final.
  legend({ legend }, context) {
    const { countdown: words } = textCatalogue.lobbyHome;
    return (
      until(context, legend?.rematchUntil, words.rematchIn, 'ready') ??
      until(context, legend?.nextAt, words.nextFinal, 'timer')
    );
  },
};

/** These entrances have nothing to show without the server. */
const servedLive: EntranceId[] = ['cup', 'knockout', 'wheel'];

/**
 * The market has words among the figures but is no entrance. `Object.hasOwn` keeps out inherited
 * names such as `toString`.
 */
const isEntrance = (id: string): id is EntranceId =>
  id !== 'market' && Object.hasOwn(textCatalogue.lobbyHome.figures, id);

export const entrancePlate = (id: string, context: EntranceContext): FigurePlate | null => {
  if (!isEntrance(id)) return null;
  const { me, config } = context;
  const usual = textCatalogue.lobbyHome.figures[id];
  // This comes before the level check, which needs the player's record.
  if (!me) {
    const line = servedLive.includes(id) ? textCatalogue.lobby.figureOffline : usual.line;
    return { kind: 'line', name: usual.name, line };
  }
  const name = id === 'cup' && me.cup?.name ? translateName(me.cup.name) : usual.name;
  const opensAt = unlockLevel(id, config);
  if (me.level < opensAt) return { kind: 'locked', name, opensAt };
  // The news is spread last so that its line replaces the usual one; null or undefined adds
  // nothing.
  return { kind: 'line', name, line: usual.line, ...newsOf[id]?.(me, context) };
};
