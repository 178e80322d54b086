// What a match is played for, as its players read it beforehand and the settlement then pays it.
import { day } from '../../src/rules/calendar.ts';
import { now } from '../frame/clock.ts';
import { countOf } from '../players/counts.ts';
import { isPlayer } from './contestants.ts';
import { meetingsSince } from './history.ts';
import type { Entrant, Mode, Terms, Wish } from './mode.ts';

/** What a match costs one player, when it starts. */
export type Admission = { fee: number; ticket: boolean };

export const admissionOf = (
  player: string,
  { mode, stadium, stake = 1, pricedAt = now() }: Wish,
): Admission => {
  if (mode.ticket?.has(player)) return { fee: 0, ticket: true };
  const { fee } = mode.terms(stadium);
  const half = mode.paysHalf?.(player, stadium, pricedAt);
  return { fee: (half ? Math.floor(fee / 2) : fee) * stake, ticket: false };
};

/** Friends could win against each other all day, so more matches between them earn nothing. */
const earningMeetingsPerDay = 5;

/** Nor do more wins in a day against players who leave in the first half. */
const earningWalkoversPerDay = 5;

export const walkoversPay = (player: string) =>
  countOf(player, 'walkovers', day.at(now())) < earningWalkoversPerDay;

/** `samePair`: these two have met so often today that a win brings nothing but what the winner has put in. */
export type AgreedTerms = Terms & { samePair: boolean };

export const termsBetween = (mode: Mode, stadium: string, one: Entrant, other: Entrant): AgreedTerms => {
  const terms = mode.terms(stadium);
  const samePair =
    terms.counts &&
    isPlayer(one) &&
    isPlayer(other) &&
    meetingsSince(one, other, day.at(now()).startsAt) >= earningMeetingsPerDay;
  return { ...terms, samePair, prize: samePair ? 0 : terms.prize };
};
