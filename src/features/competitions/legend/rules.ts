// What the legend screens work out from the server's view. The price and the other figures stand in
// src/rules/competitions/legend.ts, the teams in server/competitions/legend-finals.ts.
import type { LegendTeam, LegendView } from '../../../rules/competitions/legend.ts';
import type { LockerCopy } from '../../../rules/items/locker.ts';
import type { RewardItem } from '../../../rules/money/rewards.ts';
import type { ChancePlace } from '../../../rules/money/wheels.ts';

export const openRematch = ({ rematch }: LegendView, now: number) =>
  rematch && rematch.until > now ? rematch : null;

/**
 * The team that the player chose, if it is in the final. Otherwise the one they can take revenge with, the one
 * whose shirt they wear, or one whose shirt they own.
 */
export const teamToPlay = (view: LegendView, chosen: string | null, now: number): LegendTeam => {
  const { teams } = view.final;
  const withId = (id?: string | null) => teams.find(team => team.id === id);
  return (
    withId(chosen) ??
    withId(openRematch(view, now)?.team) ??
    teams.find(({ worn }) => worn) ??
    teams.find(({ owned }) => owned) ??
    teams[0]
  );
};

export const legendAction = (view: LegendView, team: LegendTeam, now: number) => {
  if (view.mustWear && !team.worn) return 'wear';
  if (openRematch(view, now)?.team === team.id) return 'revenge';
  return view.badges < view.price ? 'short' : 'go';
};

/**
 * What a player's badges are counted up to: those that one match costs, and with more than that, the most that they can
 * hold.
 */
export const badgesCountedTo = (
  badges: number,
  { price, maxBadges }: Pick<LegendView, 'price' | 'maxBadges'>,
) => (badges > price ? (maxBadges ?? badges) : price);

export const wheelKinds = ['armband', 'legend', 'plain', 'pack'] as const;

export const wheelPlaceKind = ({ kind, mystery }: ChancePlace): (typeof wheelKinds)[number] =>
  kind === 'armband' || kind === 'pack' ? kind : (mystery ?? 'plain');

/**
 * The newest copy of a won shirt that hasn't expired. If there are several, one with the won number and then one
 * that isn't worn is preferred.
 */
export const findWonCopy = (copies: readonly LockerCopy[], { item, number }: RewardItem) => {
  const preferring = (some: LockerCopy[], test: (copy: LockerCopy) => boolean) =>
    some.some(test) ? some.filter(test) : some;
  const live = copies.filter(copy => copy.item === item && !copy.expired);
  const numbered = preferring(live, ({ mark }) => number !== undefined && mark?.number === number);
  return preferring(numbered, ({ worn }) => !worn).at(-1) ?? null;
};
