import type { Room } from '@colyseus/core';
import type { Profile } from '../../src/rules/people/cards.ts';
import type { HubHello, Unread } from '../../src/rules/people/hub.ts';
import type { MeRecord } from '../../src/rules/people/me.ts';
import type { NewsItem } from '../../src/rules/people/news.ts';
import type { StatusRecord } from '../../src/rules/status.ts';
import type { HubSends } from '../../src/rules/wire.ts';
import type { Mode } from '../play/mode.ts';
import type { Player } from '../players/players.ts';
import type { CallTable } from './calls.ts';
import type { Done, TableStep } from './database.ts';
import type { Fields, Unchecked } from './fields.ts';
import type { Happenings } from './happenings.ts';
import type { Job } from './jobs.ts';

/** A family's part of a record that many fill: any of its fields, at any depth. */
export type Share<Whole> = Whole extends readonly unknown[]
  ? Whole
  : Whole extends object
    ? { [Field in keyof Whole]?: Share<Whole[Field]> }
    : Whole;

/** One subject of the game, whole. It joins the server with one line in `main.ts`. */
export type Family = {
  /** Its table steps are counted under this name, so it never changes. */
  name: string;
  /** The steps that lead to its tables, which it alone writes to. A released step never changes: add one. */
  tables?: TableStep[];
  calls?: CallTable;

  /** Its shares of the records that gather from everybody. */
  me?: (player: Player) => Share<MeRecord>;
  status?: () => Share<StatusRecord>;
  unread?: (player: Player) => Share<Unread>;
  hello?: (player: Player) => Share<HubHello>;
  /** On the card of a player or a resident. */
  profile?: (who: string) => Share<Profile>;
  /** This week's place of a player or a resident among all others. */
  rank?: (who: string) => number | undefined;
  /** The news that its calendar makes between two moments, on the hour. Those about players are `newsworthy`. */
  stories?: (from: number, to: number) => NewsItem[];

  /** Runs in the transaction of whoever says what happened. */
  hears?: { [Kind in keyof Happenings]?: (what: Happenings[Kind]) => Done };
  jobs?: Job[];
  /** A hub message runs like a call, in every family that names it; a refusal goes back as `refused`. */
  hub?: { [Kind in keyof HubSends]?: (ask: { player: Player; body: Unchecked<HubSends[Kind]> }) => Done };
  /** A room that isn't `byName` is only entered with a seat that the server gave out. Those with one key share a room. */
  rooms?: Record<string, { room: new () => Room; byName?: boolean; keyOf?: (options: Fields) => string }>;
  /** Its kinds of match that the queue offers, or that are paid with tickets. */
  modes?: Mode[];
  /** In one transaction before the first call: for what a restart has cut off, and for `every`. */
  starts?: () => Done;
};

let joined: Family[] = [];

/** All families of the running game, in the order of `main.ts`. */
export const allFamilies = () => joined;

export const joinFamilies = (families: Family[]) => {
  const twice = families.find(({ name }, index) => families.findIndex(other => other.name === name) < index);
  if (twice) throw new Error(`Two families are called "${twice.name}": give one of them another name.`);
  joined = families;
};
