// Reads the list of rooms for the screens.
import { session } from '../../../net/session.ts';
import { kicksEach, stadiumOf } from '../../../rules/match/stadiums.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { Prefs } from '../../../shell/prefs.ts';
import { translateName } from '../../../text/index.ts';
import {
  classicStadiumModel,
  firstStadium,
  type KnownStadium,
  stadiumForHome,
  stadiumModelOf,
} from '../looks.ts';
import { cachedStadiums, loadedStadiumList } from './list.ts';

type List = readonly StadiumEntry[] | null;

const knownName = (id: string) => cachedStadiums()?.find(known => known.id === id)?.name;

export const isKnownStadium = (id: string) => knownName(id) !== undefined;

export const stadiumName = (id: string) =>
  translateName(knownName(id) ?? id.charAt(0).toUpperCase() + id.slice(1));

const isCupStadium = ({ id, cup }: StadiumEntry) => id === 'cup' || cup !== undefined;

export const cupStadium = (list: List) => list?.find(isCupStadium) ?? null;

/** Whether a room is there every day, unlike that of a cup. */
export const isPlainStadium = (
  id: string | null | undefined,
  list: List = loadedStadiumList(),
): id is string =>
  Boolean(id) && id !== 'cup' && id !== 'weekly' && !list?.some(one => one.id === id && isCupStadium(one));

/** Whether a cup is being played. What is known of it may be older than its end. */
const isRunning = ({ running, until }: { running: boolean; until: number }) =>
  running && session.serverNow() < until;

/**
 * The room in which the player stands, searches for rivals and challenges others: the one they chose, while it is
 * there. `prefs.stadium` alone may still name a cup that is over.
 */
export const lobbyStadium = (
  { stadium }: Pick<Prefs, 'stadium'>,
  list: List = loadedStadiumList(),
): string => {
  const cup = cupStadium(list)?.cup;
  if (stadium === 'cup' && cup && isRunning(cup)) return stadium;
  return isPlainStadium(stadium, list) ? stadium : 'park';
};

const topArena = stadiumOf('top')!;

const topArenaPlaceholder = (level: number): StadiumEntry => ({
  ...topArena,
  feeNow: topArena.fee,
  halfFee: false,
  kicksEach,
  itemsOn: true,
  open: false,
  locked:
    level < topArena.minLevel
      ? { error: 'level', level: topArena.minLevel }
      : { error: 'closed', reason: 'stadiumOff' },
  home: false,
  lower: false,
  online: 0,
  streak: 0,
  model: firstStadium,
});

/** The rooms that get a card. The Top Arena always has one, even while it isn't open to the player. */
export const playableStadiums = (list: readonly StadiumEntry[], level: number): StadiumEntry[] => {
  const plain = list.filter(entry => !isCupStadium(entry) && entry.id !== 'weekly');
  return plain.some(({ id }) => id === 'top') ? plain : [...plain, topArenaPlaceholder(level)];
};

/** The level from which a room is open. */
export const neededLevel = ({ locked, minLevel }: StadiumEntry) =>
  locked?.error === 'level' && typeof locked.level === 'number' ? locked.level : minLevel;

export type CupState = NonNullable<ReturnType<typeof cupState>>;

/** What is known of the cup: from the room's entry if it says so, else from the player's record. */
export const cupState = (entry: StadiumEntry | null, cup: MeRecord['cup']) => {
  const known = { name: cup?.name ?? null, model: cup?.cupModel ?? null, joined: cup?.joined ?? false };
  if (entry?.cup) return { ...known, ...entry.cup, running: isRunning(entry.cup) };
  if (!cup?.state) return null;
  const running = isRunning({ running: cup.state === 'running', until: cup.endsAt });
  return { ...known, running, until: running ? cup.endsAt : cup.state === 'announced' ? cup.startsAt : null };
};

const classicPictures = new Map([
  ['#3fa34d', 'classic-park'],
  ['#f08a24', 'classic-pro'],
]);

export const stadiumModelIcon = (name: string, seats?: string | null) => {
  const model = stadiumModelOf(name);
  const bySeats = model === classicStadiumModel && classicPictures.get(seats?.trim().toLowerCase() ?? '');
  return `icons/stadiums/${bySeats || model}.webp`;
};

/** The picture of a room; what its entry doesn't say is taken from the list. */
export const stadiumIconPath = (entry: Omit<KnownStadium, 'name'>, list = cachedStadiums()) => {
  const listed = list?.find(({ id }) => id === entry.id);
  const usual = entry.id === 'cup' ? firstStadium : stadiumForHome(entry.id, null).model;
  return stadiumModelIcon(entry.model ?? listed?.model ?? usual, entry.seats ?? listed?.seats);
};
