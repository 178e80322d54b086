import type { PlayerStats } from '../../sim/stat-curves.ts';
import type { BodyKind } from '../items/ids.ts';
import type { ShirtLabel } from '../items/tiers.ts';

export type Body = BodyKind;
export const bodies = ['boy', 'girl'] as const satisfies Body[];

/** The game calls them Power, Curve and Defence. */
export type Stats = PlayerStats;

/** The number on the back of a shirt, and its tier. */
export type ShirtMark = { number: number; tier: ShirtLabel };

/** How a player looks, apart from the items they wear. */
export type Look = {
  shirt?: {
    skin?: string;
    underlyingTier?: string;
    mark?: ShirtMark;
    numberStyle?: 'holo';
    text?: string;
    colour?: number;
  };
  body?: Body;
  skin?: number;
  bighandSkin?: string;
};

/** A player or a resident, as everybody sees them. */
export type Person = {
  id: string;
  name: string;
  nation: string | null;
  level: number;
  /** The items that they wear. Empty = what everybody starts with. */
  outfit: string[];
  look: Look;
  /** The stats that count in a match. */
  stats: Stats;
  /** The stats before the league's cap. */
  totalStats: Stats;
};

/** Residents are players that the server invents. A player's id never begins with a small letter. */
export const residentId = (number: number) => `r${number}`;

/** Returns null for the id of a real player. */
export const residentNumber = (id: string) => (/^r[1-9]\d{0,5}$/.test(id) ? Number(id.slice(1)) : null);

export const isResident = (id: string) => residentNumber(id) !== null;

/** A player's id as seats and lobbies have it: a resident has no id there, but a number. */
export const seatIdOf = (id: string): { id: string | null; robotId?: number } => {
  const robotId = residentNumber(id);
  return robotId === null ? { id } : { id: null, robotId };
};

/** The other way round; null for somebody made up for a single match, such as the Coach or a boss. */
export const idOfSeat = ({ id, robotId }: ReturnType<typeof seatIdOf>) =>
  id ?? (robotId ? residentId(robotId) : null);
