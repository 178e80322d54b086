import type { PlayerStats } from '../sim/stat-curves.ts';
import type { BodyKind } from './items/ids.ts';
import type { ShirtLabel } from './items/tiers.ts';

export type Body = BodyKind;
export const bodies = ['boy', 'girl'] as const satisfies Body[];

/** Shown as Power, Curve and Defence. */
export type Stats = PlayerStats;

/** What a numbered shirt carries on its back. */
export type ShirtMark = { number: number; tier: ShirtLabel };

/** How a player looks beyond the items he wears. */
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

/** A player or a resident, the same for whoever looks. */
export type Person = {
  id: string;
  name: string;
  nation: string | null;
  level: number;
  /** The items he wears. Empty = what everybody starts with. */
  outfit: string[];
  look: Look;
  /** What counts in a match. */
  stats: Stats;
  /** Before his league has cut anything off. */
  totalStats: Stats;
};

/** Residents are the made-up players of a server. No player's id begins with a small letter. */
export const residentId = (number: number) => `r${number}`;

/** null for the id of a player. */
export const residentNumber = (id: string) => (/^r[1-9]\d{0,5}$/.test(id) ? Number(id.slice(1)) : null);

export const isResident = (id: string) => residentNumber(id) !== null;

/** In seats and lobbies a resident has a number in the place of an id. */
export const seatIdOf = (id: string): { id: string | null; robotId?: number } => {
  const robotId = residentNumber(id);
  return robotId === null ? { id } : { id: null, robotId };
};
