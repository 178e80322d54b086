/*
 * Holds the short labels of the league screens: level bands, stat caps, prize progress, zones and
 * season figures. The functions only format what they are given, and a few choose a shorter form
 * when a bound is open or a requirement is zero.
 */
import { ordinal } from '../ordinal.ts';
import type { Value } from '../twin.ts';

export const leagueScreenTexts = {
  stadiums: { park: 'Park', pro: 'Pro', champion: 'Champion', top: 'Top Arena' },
  // A band without an upper end, or one that reaches 99, is shown as open: 40 and null give "Lv
  // 40+", 10 and 19 give "Lv 10–19".
  levelBand: (from: number, to: number | null) =>
    to === null || to >= 99 ? `Lv ${from}+` : `Lv ${from}–${to}`,
  // From 150 up the label is fixed, so a cap of 200 also reads "Open (150)"; 80 gives "Stat Cap:
  // 80".
  statCapChip: (cap: number) => (cap >= 150 ? 'Open (150)' : `Stat Cap: ${cap}`),
  ticketsPerDayChip: (n: Value) => `${n} / day`,
  capStatusFull: 'Full Power ✓',
  capStatusCapped: 'Capped · Details',
  capRule:
    'In this league, each skill plays at min(Trained + Gear, Cap). Trained skills (max 50) always stay 100% active.',
  stats: { attack: 'Power', defence: 'Defence', curve: 'Curve' },
  legendTrained: 'Trained',
  legendGear: 'Gear',
  legendCapped: 'Above cap',
  legendCap: (n: Value) => `Cap ${n}`,
  strengthFallback: (raw: Value, active: Value) => `Raw total: ${raw} · Active in league: ${active}`,
  // The rivals part disappears when none are required: 5, 5, 3, 3 gives "5/5 · 3/3", but with
  // `needRivals` 0 only "5/5" remains.
  prizeReady: (matches: Value, needMatches: Value, rivals: Value, needRivals: number) =>
    `Prize Ready ✓ · ${matches}/${needMatches}${needRivals > 0 ? ` · ${rivals}/${needRivals}` : ''}`,
  // Same rule as `prizeReady`, with the units written out because the player still has to reach
  // them.
  prizeNeed: (matches: Value, needMatches: Value, rivals: Value, needRivals: number) =>
    `Prize: ${matches}/${needMatches} Matches${needRivals > 0 ? ` · ${rivals}/${needRivals} Rivals` : ''}`,
  promoZone: (n: Value) => `↑ Promotion Zone (Top ${n})`,
  relegZone: (n: Value) => `↓ Relegation Zone (Bottom ${n})`,
  topPrizeLabel: '#1 Prize',
  allPrizesBtn: 'All Prizes ›',
  prizesSheetNote: 'Delivered by mail at weekly reset.',
  unlockAtLevel: (n: Value) => `Unlock Lv ${n}`,
  opensAtPlayers: (n: Value) => `Opens at ${n} players`,
  // Places 4 to 10 become "Places 4–10". A single place goes on to the next choice.
  prizeTierHeading: (from: number, to: number) => {
    if (from !== to) return `Places ${from}–${to}`;
    // Only the first three places are worded through `ordinal`; a single fifth place reads "Place
    // 5".
    return from <= 3 ? `${ordinal(from)} Place` : `Place ${from}`;
  },
  hereShort: 'HERE',
  arenaOpenPill: 'Entry Open',
  arenaLockedPill: (level: Value) => `Locked · Lv ${level}`,
  arenaSeasonPill: '4-Week Season',
  winCoinBadge: 'Open Matches',
  hofWeightsBadge: 'Hall Weights',
  pastSeasonsBadge: 'Season Podiums',
  // The count is not worked out from the two weeks, so the caller must keep them in step: 4, 31
  // and 34 give "4w · W31–W34".
  seasonWeeks: (count: Value, first: Value, last: Value) => `${count}w · W${first}–W${last}`,
  medalsBreakdownAria: (gold: Value, silver: Value, bronze: Value) =>
    `${gold} Gold, ${silver} Silver, ${bronze} Bronze`,
};
