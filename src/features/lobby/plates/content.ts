/*
 * Turns an item of the lobby row and the current context into plain data for the plate above it,
 * without touching the page. `figurePlateModel` picks a builder by the item's kind and hands
 * entrances on to `entrancePlate`. A missing player record, stadium or boss leads to a fallback
 * value or line, and null means that no plate is shown. The result goes through `JSON.stringify`
 * in `PlateSlot`, which compares it with the last one, so it has to stay plain data.
 */
import { numberOr } from '../../../base/loose-numbers.ts';
import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import { personState } from '../../../lobby-row/people/person.ts';
import { bossPlateText } from '../../../panels/boss-words.ts';
import type { PresenceState } from '../../../panels/nameplate.ts';
import type { BossView } from '../../../rules/competitions/boss.ts';
import type { LobbyPerson, LobbyState, StadiumEntry } from '../../../rules/people/lobby.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type EntranceContext, entrancePlate } from './entrances.ts';

/**
 * `plateElement` also uses these values as class names.
 */
export type Tone = 'live' | 'timer' | 'ready';

/** What the plate over a figure says. */
export type FigurePlate = { name: string } & (
  | {
      kind: 'person';
      nation: string | null;
      /** null while the player's own record is unknown. */
      level: number | null;
      league?: string | number;
      medals?: number;
      state?: PresenceState;
      stateText?: string;
      you?: boolean;
    }
  | { kind: 'play'; streak: number; streakOf: string; fee: number | null }
  | { kind: 'boss'; tag: string; level: number | null; line: string }
  | { kind: 'locked'; opensAt: number }
  /** With a tone the line stands in a pill. */
  | { kind: 'line'; line: string; tone?: Tone; yellow?: boolean }
);

export type PlateContext = EntranceContext & {
  ownState: LobbyState;
  stadium: StadiumEntry | null;
  boss: BossView | null;
  /** Whether the first lessons with the Coach are still going on. */
  firstRun: boolean;
  /**
   * While leagues are on, fans do not stand in for missing medals.
   */
  leagueOn: boolean;
};

/**
 * Any state but `available`, `busy` and `match` ends up as `offline`.
 */
const presenceClass = (state: LobbyState): PresenceState => {
  if (state === 'available') return 'free';
  return state === 'busy' || state === 'match' ? state : 'offline';
};

/** `league_5` is shown by its emblem, any other name as it is. */
const leagueIdOf = (league = '') => {
  // The match leaves `5` for `league_5`, which becomes the number 5. Even `league_0` gives 0,
  // because the step is still a non-empty string here. No name gives undefined.
  const [, step] = /^league_(\d+)$/.exec(league) ?? [];
  return step ? Number(step) : league || undefined;
};

/**
 * Medals come first, then trophies. Fans count when leagues are off and the person has no league
 * either.
 */
const personPlate = (person: LobbyPerson, leagueOn: boolean): FigurePlate => {
  const { name, nation, level, league, medals, trophies, fans } = person;
  // A robot has a null id and so is not shown as watching. Watching outweighs the person's own
  // state and is shown as `match` with its own words.
  const watching = person.watching && person.id !== null;
  return {
    kind: 'person',
    name,
    nation,
    level,
    league: leagueIdOf(league),
    medals: numberOr(medals ?? trophies ?? (leagueOn || league ? undefined : fans), undefined),
    state: watching ? 'match' : presenceClass(personState(person)),
    stateText: watching ? textCatalogue.spectate.watching : undefined,
  };
};

/**
 * Once there is a league record, its medals or else its points are taken, and trophies are not
 * consulted even if both are missing.
 */
const myMedals = ({ league, trophies, fans }: MeRecord, leagueOn: boolean) =>
  numberOr(
    league ? (league.medals ?? league.points) : (trophies ?? (leagueOn ? undefined : fans?.now)),
    undefined,
  );

const ownPlate = ({ me, leagueOn, firstRun, ownState }: PlateContext): FigurePlate => {
  const medals = me ? myMedals(me, leagueOn) : undefined;
  const who = { name: textCatalogue.lobbyHome.you, nation: me?.nation ?? null, level: me?.level ?? null };
  // During the first lessons the plate has no league, state or `you` mark, and an unknown level or
  // medal count reads 1 or 0.
  if (firstRun) return { kind: 'person', ...who, level: who.level ?? 1, medals: medals ?? 0 };
  return {
    kind: 'person',
    ...who,
    league: me?.league?.step,
    medals,
    state: presenceClass(ownState),
    you: true,
  };
};

const playPlate = ({ me, stadium }: PlateContext): FigurePlate => {
  const id = stadium?.id ?? '';
  // The top arena's streak counts just for the stadium it belongs to.
  const inTopArena = me?.toparena?.stadium === id ? me.toparena.streak : undefined;
  // The player's own streak here goes first, then the top arena's, then the stadium's. A streak of
  // 0 is an answer too, since `??` passes over null and undefined alone.
  return {
    kind: 'play',
    name: textCatalogue.lobbyHome.play,
    streak: me?.streaks?.[id]?.now ?? inTopArena ?? stadium?.streak ?? 0,
    streakOf: id,
    fee: stadium?.feeNow ?? null,
  };
};

const bossPlate = ({ firstRun, boss }: PlateContext): FigurePlate => {
  const words = textCatalogue.lobbyHome;
  // This stands before the boss, so a known boss stays hidden until the lessons are over.
  if (firstRun) return { kind: 'line', name: words.coachCorner, line: words.coachTap, yellow: true };
  return boss ? { kind: 'boss', ...bossPlateText(boss) } : { kind: 'line', ...words.boss };
};

/**
 * A person item whose place is empty gives null, as does an entrance with an unknown id.
 */
export const figurePlateModel = (
  { kind, id, person }: Pick<LobbyRowItem, 'kind' | 'id' | 'person'>,
  context: PlateContext,
): FigurePlate | null => {
  switch (kind) {
    case 'person':
      return person ? personPlate(person, context.leagueOn) : null;
    case 'you':
      return ownPlate(context);
    case 'play':
      return playPlate(context);
    case 'boss':
      return bossPlate(context);
    case 'market':
      return { kind: 'line', ...textCatalogue.lobbyHome.figures.market };
    case 'entrance':
      return entrancePlate(id, context);
  }
};
