import { expect, it } from 'vitest';
import { pairingMoments } from '../../../rules/match/pairing.ts';
import { leagueChoice, matchTerms, pairingClock, type TermsInput } from './terms.ts';

it.each([
  [0, { flying: true, secs: 5, canRun: true }],
  [3000, { flying: false, secs: 4, canRun: true }],
  [5000, { secs: 2, canRun: true }],
  [5001, { secs: 2, canRun: false }],
  [9000, { left: 0, secs: 0 }],
])('%i ms into a pairing', (now, clock) => {
  expect(pairingClock(pairingMoments(0), now)).toMatchObject(clock);
});

const park = { id: 'park', home: false };

it.each([
  ['at home with an unknown count', park, 'park', undefined, true],
  ['at home without tickets', park, 'park', 0, false],
  ['away', park, 'pro', 5, false],
  ['in an unlisted stadium', undefined, 'pro', 5, false],
  ['in an unlisted stadium, without a home', undefined, undefined, 5, true],
])('a league match %s', (_, entry, home, left, allowed) => {
  expect(leagueChoice(entry, home, left).allowed).toBe(allowed);
});

it.each<[Partial<TermsInput>, string, string[]]>([
  [{ stadium: { streak: 2 } }, 'Counts', ['fee 10', 'winPays 18', 'streak 2']],
  [{ league: true, fee: 0 }, 'League Match', ['winPays 18', 'ticketCost 1 ticket']],
  [{ counts: false, stadium: {} }, 'Open Match', ['fee 10', 'winPays 18']],
  [{ counts: false, fee: 0, prize: 0 }, 'Friendly', ['winPays 0']],
  [{ prize: 0 }, 'Counts', ['fee 10', 'winPays your entry back']],
  [{ walkoverPaysNothing: true }, 'Counts', ['fee 10', 'winPays 18', 'walkover your entry back']],
  [{ coach: true }, 'Your first match', ['winPays 18']],
])('the terms of %j', (input, tag, rows) => {
  const terms = matchTerms({ kind: 'play', counts: true, fee: 10, prize: 18, ...input });
  expect([terms.tag, terms.rows.map(({ key, value }) => `${key} ${value}`)]).toEqual([tag, rows]);
});
