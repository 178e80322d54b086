/*
 * Turns what is known about a player (the server's record, the entry in the lobby, live presence)
 * into the small values that a card shows. The functions keep no state and change none of their
 * inputs. Records may be missing or partial, as the fields arrive bit by bit, so most results have
 * a null that means "not known yet" as distinct from zero or an empty list. A card begins with
 * cardSubject, whose result presenceState needs; the other functions can be called in any order.
 */
import { clamp } from '../base/numbers.ts';
import type { FormLetter, Profile } from '../rules/people/cards.ts';
import type { Progress } from '../rules/progress/levels.ts';
import { type StatKey, statKeys } from '../sim/player-stats.ts';
import type { PresenceState } from './nameplate.ts';
import type { CardPerson } from './player-card.ts';

/** What the server has told about a player so far. The card shows only the fields that are there. */
export type PlayerProfile = Partial<Profile>;

type Person = CardPerson & { state?: string; team?: { name?: string; role?: string } | null };
type Maybe<Value> = Value | null | undefined;

/**
 * cardExtras copies just these fields, so a new field of the profile must be added here to get
 * through. The `satisfies` makes a misspelt name a type error.
 */
const extraFields = [
  'skills',
  'recent',
  'podium',
  'trophies',
  'cupsWon',
  'achievements',
  'teamRole',
  'stats',
  'streaks',
  'fans',
  'worn',
  'team',
  'progress',
  'headToHead',
  'achievementsPct',
  'passBadges',
] as const satisfies readonly (keyof PlayerProfile)[];

/**
 * Lets only the three known letters through, so other values in a list of results are dropped and
 * not shown.
 */
const isResult = (result: unknown): result is FormLetter =>
  result === 'w' || result === 'l' || result === 'd';

/**
 * `person` stays null when only a seed was given, and then there is no lobby state to read.
 */
export type CardSubject = Omit<CardPerson, 'robotId' | 'robotSeed'> & {
  person: Person | null;
  self: boolean;
};

/** The person that a card is about, taken from the lobby or from what the opener knows. */
export const cardSubject = (
  { person, seed }: { person?: Person | null; seed?: CardPerson | null },
  myId: string | number | null,
): CardSubject => {
  // One source is used as a whole. A field that the person lacks, such as the nation, isn't filled
  // in from the seed.
  const known = person ?? seed;
  if (!known) throw new Error('a card needs a person or a seed');
  const { id = null, name, nation, level = null } = known;
  // The check for null matters: for a robot's card before the viewer's id is known, null === null
  // would make the robot the viewer.
  return { id, name, nation, level, person: person ?? null, self: id !== null && id === myId };
};

/** @public What a record says beyond who the player is. The people of the lobby have none of these fields. */
export const cardExtras = (record?: Maybe<PlayerProfile>): Partial<PlayerProfile> =>
  Object.fromEntries(
    extraFields
      .map(field => [field, record?.[field]])
      .filter(([, value]) => value !== undefined && value !== null),
  );

export type SkillBar = { key: StatKey; total: number; gear: number };

/** Each skill with the share that comes from gear. Returns null while the totals aren't known. */
export const skillBars = (record?: Maybe<PlayerProfile>): SkillBar[] | null => {
  const { total: totals, gear: gears } = record?.skills ?? {};
  // One missing or non-finite total is enough for null, so a caller never gets an incomplete set
  // of bars.
  if (!totals || !statKeys.every(key => Number.isFinite(totals[key]))) return null;
  return statKeys.map(key => {
    const total = Math.max(0, Math.round(totals[key]!));
    const gear = Number.isFinite(gears?.[key]) ? Math.round(gears![key]!) : 0;
    // The clamp comes after the rounding of both numbers, so the gear part never exceeds the bar:
    // a total of 60 with gear 99 gives 60, and negative gear gives 0.
    return { key, total, gear: clamp(gear, 0, total) };
  });
};

export const gearSkillMap = (bars: Maybe<SkillBar[]>): Record<StatKey, number> | null =>
  bars ? (Object.fromEntries(bars.map(({ key, gear }) => [key, gear])) as Record<StatKey, number>) : null;

export const teamLine = (
  record?: Maybe<PlayerProfile>,
  person?: Maybe<Person>,
): { name: string; role: string | null } | null => {
  // The server's record wins over the lobby. The role is looked up on its own, first in the
  // record's teamRole and then in the chosen team; a team without a name counts as no team.
  const team = record?.team ?? person?.team;
  return team?.name ? { name: team.name, role: record?.teamRole ?? team.role ?? null } : null;
};

const lobbyStates: Record<string, PresenceState> = {
  available: 'free',
  busy: 'busy',
  match: 'match',
  offline: 'offline',
};

/**
 * The order of the checks decides. The viewer's own card is always busy, and a person without an
 * id is always free, whatever the live state says.
 */
export const presenceState = (
  subject: CardSubject,
  live?: Maybe<{ state: string }>,
): PresenceState | null => {
  if (subject.self) return 'busy';
  if (subject.id === null) return 'free';
  if (live) {
    const { state } = live;
    // A live state outside these three counts as busy, so 'searching' gives 'busy'.
    return state === 'free' || state === 'match' || state === 'offline' ? state : 'busy';
  }
  // An unknown or missing lobby state gives null, which leaves the presence open and doesn't claim
  // that the player is offline.
  return lobbyStates[subject.person?.state ?? ''] ?? null;
};

export type ChallengeBar = 'offline' | 'blocked' | 'noStadium' | 'hisOffline' | 'match' | 'busy';

/** Why this player can't be challenged now; null when they can. */
export const challengeState = (friend: {
  online: boolean;
  relation?: string;
  stadium?: string | null;
  state?: string | null;
}): ChallengeBar | null => {
  // The first reason that applies is returned, so these checks stand in order of precedence: the
  // viewer's own connection, the block, the stadium, then the friend's state.
  if (!friend.online) return 'offline';
  if (friend.relation === 'blocked') return 'blocked';
  if (!friend.stadium) return 'noStadium';
  if (friend.state === 'offline') return 'hisOffline';
  // A state that is free, missing or unknown doesn't stand in the way of a challenge.
  return friend.state === 'match' || friend.state === 'busy' ? friend.state : null;
};

const resultOf = ({ me, them }: { me: number; them: number }): FormLetter => {
  if (me === them) return 'd';
  return me > them ? 'w' : 'l';
};

export const headToHeadSummary = (record?: Maybe<PlayerProfile>) => {
  if (!record?.headToHead) return null;
  const { wins, losses, draws, recent, last } = record.headToHead;
  const known = (recent ?? []).filter(isResult);
  // The last score is used only when no valid letter is left. A last match of 2 to 2 then gives
  // ['d'].
  const results = known.length === 0 && last ? [resultOf(last)] : known;
  return { wins, losses, draws, recent: results.slice(0, 3) };
};

export const levelProgress = (progress?: Maybe<Progress>) => {
  if (!progress) return null;
  const { level, xp, levelStartXp, nextLevelXp } = progress;
  const span = nextLevelXp - levelStartXp;
  // With no room between the two thresholds, the level has no next one to reach. Returning here
  // also avoids a division by zero.
  if (span <= 0) return { level, share: 1, left: null };
  // From 100 to 300 with 150 xp, the span is 200 and 50 are done, so the share is 0.25 and 150 are
  // left. The clamp keeps the share between 0 and 1 when xp lies outside the level.
  const done = clamp(xp - levelStartXp, 0, span);
  return { level, share: done / span, left: span - done };
};

export const statsSummary = (record?: Maybe<PlayerProfile>) => {
  if (!record?.stats) return null;
  const { matches, wins, losses, winRate, totalCoinsWon } = record.stats;
  // Draws are left out: 3 wins, 1 loss and 6 draws give a wonShare of 0.75. The server's winRate
  // is passed on as it is.
  const decided = wins + losses;
  return {
    matches,
    wins,
    losses,
    winRate,
    wonShare: decided > 0 ? wins / decided : 0,
    ...(typeof totalCoinsWon === 'number' && { totalCoinsWon }),
  };
};

export const stadiumStreaks = (
  record: Maybe<PlayerProfile>,
  stadiums: readonly { id: string; name: string }[],
) =>
  stadiums.map(({ id, name }) => {
    // Each stadium keeps its row. A best of 0 becomes null, just like a stadium without a streak.
    const best = record?.streaks?.[id]?.best ?? 0;
    return { stadium: id, name, best: best > 0 ? best : null };
  });

/**
 * Null means that no list has come; an empty list means that it holds no valid result. The filter
 * runs before the cut, so invalid entries don't use up the ten places.
 */
export const recentForm = (record?: Maybe<PlayerProfile>): FormLetter[] | null =>
  Array.isArray(record?.recent) ? record.recent.filter(isResult).slice(0, 10) : null;

/** All achievements, those that the player has first. */
export const achievementRows = <Achievement extends { id: string }>(
  record: Maybe<PlayerProfile>,
  achievements: Maybe<readonly Achievement[]>,
) => {
  // Until the record tells what is done, `done` is null in each row and the given order stays.
  // Afterwards the rows are split in two, and each part keeps its order.
  const known = record?.achievements;
  const rows = (achievements ?? []).map(achievement => ({
    ...achievement,
    done: known ? known.done.includes(achievement.id) : null,
  }));
  return {
    rows: known ? [...rows.filter(({ done }) => done), ...rows.filter(({ done }) => !done)] : rows,
    done: known?.done.length ?? null,
    total: known?.total ?? achievements?.length ?? null,
    pct: typeof record?.achievementsPct === 'number' ? record.achievementsPct : null,
  };
};
