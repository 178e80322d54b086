import type { LegendTeam, LegendView } from '../../../rules/legend.ts';
import type { LockerCopy } from '../../../rules/locker.ts';
import type { RewardItem } from '../../../rules/rewards.ts';
import type { ChancePlace } from '../../../rules/wheels.ts';

export const secondsUntil = (until: number, now: number) => Math.max(0, Math.ceil((until - now) / 1000));

export const openRematch = ({ rematch }: LegendView, now: number) =>
  rematch && rematch.until > now ? rematch : null;

/** The one he chose while it is in the final; else the one he can take revenge with, wears, or owns a shirt of. */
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

export const wheelKinds = ['armband', 'legend', 'plain', 'pack'] as const;

export const wheelPlaceKind = ({ kind, mystery }: ChancePlace): (typeof wheelKinds)[number] =>
  kind === 'armband' || kind === 'pack' ? kind : (mystery ?? 'plain');

/** The newest live copy of a shirt: one with the won number and not yet worn, as far as there is one. */
export const findWonCopy = (copies: readonly LockerCopy[], { item, number }: RewardItem) => {
  const preferring = (some: LockerCopy[], test: (copy: LockerCopy) => boolean) =>
    some.some(test) ? some.filter(test) : some;
  const live = copies.filter(copy => copy.item === item && !copy.expired);
  const numbered = preferring(live, ({ mark }) => number !== undefined && mark?.number === number);
  return preferring(numbered, ({ worn }) => !worn).at(-1) ?? null;
};
