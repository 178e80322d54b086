// The records that gather from every family.

import type { Profile } from '../../src/rules/people/cards.ts';
import { publicChannel } from '../../src/rules/people/chat.ts';
import type { HubHello, Unread } from '../../src/rules/people/hub.ts';
import type { MeRecord } from '../../src/rules/people/me.ts';
import type { StatusRecord } from '../../src/rules/status.ts';
import type { Player } from '../players/players.ts';
import { now } from './clock.ts';
import { allFamilies, type Family, type Share } from './family.ts';
import { isRecord } from './fields.ts';
import { minClient } from './version.ts';

/** Records are laid over each other field by field; anything else takes the other's place. */
const merged = (under: unknown, over: unknown): unknown => {
  if (!isRecord(under) || !isRecord(over)) return over === undefined ? under : over;
  const whole = { ...under };
  for (const [field, value] of Object.entries(over)) whole[field] = merged(under[field], value);
  return whole;
};

const gathered = <Whole>(start: Whole, shareOf: (family: Family) => Share<Whole> | undefined) =>
  allFamilies().map(shareOf).reduce<unknown>(merged, start) as Whole;

export const statusRecord = () =>
  gathered<StatusRecord>(
    { serverTime: now(), maintenance: { on: false }, minClient, flags: {}, config: {} },
    family => family.status?.(),
  );

export const meOf = (player: Player) => {
  const { id, name, nation, level } = player;
  const badges = { inbox: 0, tasks: 0, achievements: 0, daily: false };
  return gathered<MeRecord>({ id, name, nation, level, friendRequests: 0, badges }, family =>
    family.me?.(player),
  );
};

export const unreadOf = (player: Player) =>
  gathered<Unread>({ chat: { public: 0, team: 0, private: 0 }, friends: 0, news: 0, inbox: 0 }, family =>
    family.unread?.(player),
  );

export const withProfileShares = (who: string, profile: Profile) =>
  gathered<Profile>(profile, family => family.profile?.(who));

export const helloOf = (player: Player) =>
  gathered<HubHello>({ unread: unreadOf(player), publicChannel, chat: {} }, family => family.hello?.(player));
