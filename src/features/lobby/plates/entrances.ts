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
  const level = levels[id] ?? NaN;
  if (Number.isFinite(level)) return Math.floor(level);
  return id === 'knockout' ? usualKnockoutLevel : 1;
};

/** The time that is left, as 01:31, 01:00:00 or 1d 1h. */
export const countdownText = (ms: number) => {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  const hours = Math.floor(seconds / 3600);
  if (hours >= 24) return textCatalogue.lobbyHome.countdown.daysHours(Math.floor(hours / 24), hours % 24);
  const rest = clockText((seconds % 3600) * 1000);
  return hours > 0 ? `${String(hours).padStart(2, '0')}:${rest}` : rest;
};

/** What an entrance has to tell the player just now; null leaves its usual line. */
const newsOf = (id: EntranceId, me: MeRecord, { config, now }: EntranceContext): Line | null => {
  const words = textCatalogue.lobbyHome.countdown;
  const until = (moment: number | undefined, say: (time: string) => string, tone: Tone) =>
    typeof moment === 'number' && moment > now ? { line: say(countdownText(moment - now)), tone } : null;
  const { cup, knockout, champions, wheel, bet, legend } = me;

  switch (id) {
    case 'cup': {
      const line = textCatalogue.lobby.cupSub[cup?.state ?? 'none'];
      const counting =
        (cup?.state === 'running' && until(cup.endsAt, words.endsIn, 'live')) ||
        (cup?.state === 'announced' && until(cup.startsAt, words.startsIn, 'timer'));
      return counting || (line ? { line } : null);
    }
    case 'knockout': {
      const line = knockoutPlateLine(me, now, config.knockout?.entryCash);
      const isOn = ['searching', 'checkin', 'playing'].includes(knockout?.active?.state ?? '');
      return line ? { line, tone: isOn ? 'live' : undefined } : null;
    }
    case 'champions': {
      if (!champions) return null;
      const { phase, phaseEndsAt } = champions;
      const tone = phase === 'final' || phase === 'bets' ? 'live' : 'timer';
      return until(phaseEndsAt, words.phase[phase] ?? words.endsIn, tone);
    }
    case 'wheel': {
      if (!wheel) return null;
      const { freeReady, nextAt, periodEndsAt } = wheel;
      if (freeReady) return { line: words.freeReady, tone: 'ready' };
      return (
        until(nextAt, nextAt < periodEndsAt ? words.freeIn : words.resetsIn, 'timer') ??
        until(periodEndsAt, words.resetsIn, 'timer')
      );
    }
    case 'betting':
      return bet && bet.openCount > 0
        ? until(bet.endsAt, time => words.betCloses(bet.openCount, time), 'live')
        : null;
    case 'legend':
      return (
        until(legend?.rematchUntil, words.rematchIn, 'ready') ??
        until(legend?.nextAt, words.nextFinal, 'timer')
      );
  }
};

/** These entrances have nothing to show without the server. */
const servedLive: EntranceId[] = ['cup', 'knockout', 'wheel'];

const isEntrance = (id: string): id is EntranceId =>
  id !== 'market' && Object.hasOwn(textCatalogue.lobbyHome.figures, id);

export const entrancePlate = (id: string, context: EntranceContext): FigurePlate | null => {
  if (!isEntrance(id)) return null;
  const { me, config } = context;
  const usual = textCatalogue.lobbyHome.figures[id];
  if (!me) {
    const line = servedLive.includes(id) ? textCatalogue.lobby.figureOffline : usual.line;
    return { kind: 'line', name: usual.name, line };
  }
  const name = id === 'cup' && me.cup?.name ? translateName(me.cup.name) : usual.name;
  const opensAt = unlockLevel(id, config);
  if (me.level < opensAt) return { kind: 'locked', name, opensAt };
  return { kind: 'line', name, line: usual.line, ...newsOf(id, me, context) };
};
