/*
 * Supplies the Persian labels for league cards, caps, prize progress, zones and seasons. Number
 * pairs go through `outOf` or `range`, which isolate them as left-to-right text; the templates
 * then wrap words around the result.
 */
import { isolateLtr } from '../../text/marks.ts';
import type { TwinOf, Value } from '../../text/twin.ts';
import type * as english from '../../text/words/league-screens.ts';

/**
 * Progress such as 3/5. Isolating the whole pair keeps the first number on the left within
 * right-to-left text.
 */
const outOf = (have: Value, need: Value) => isolateLtr(`${have}/${need}`);
const range = (from: Value, to: Value) => isolateLtr(`${from}–${to}`);

export const leagueScreenTexts: TwinOf<typeof english.leagueScreenTexts> = {
  stadiums: { park: 'پارک', pro: 'حرفه‌ای', champion: 'قهرمانان', top: 'آرنای برتر' },
  // A band without an upper end, or one reaching 99 or more, is open: (40, null) gives 40+, while
  // (10, 19) gives 10–19.
  levelBand: (from, to) => `سطح ${to === null || to >= 99 ? isolateLtr(`${from}+`) : range(from, to)}`,
  // A cap of 150 or more counts as no limit, and the label then shows a fixed 150.
  statCapChip: cap => (cap >= 150 ? 'آزاد (150)' : `سقف مهارت: ${cap}`),
  ticketsPerDayChip: n => `${n} در روز`,
  capStatusFull: 'قدرت کامل ✓',
  capStatusCapped: 'محدود · جزئیات',
  capRule:
    'در این لیگ هر مهارت به اندازه‌ی تمرین به‌علاوه‌ی تجهیزات، و حداکثر تا سقف حساب می‌شود. مهارت تمرین‌شده (تا 50) همیشه 100% فعال می‌ماند.',
  stats: { attack: 'قدرت', defence: 'دفاع', curve: 'کات' },
  legendTrained: 'تمرین',
  legendGear: 'تجهیزات',
  legendCapped: 'بالای سقف',
  legendCap: n => `سقف ${n}`,
  strengthFallback: (raw, active) => `مجموع: ${raw} · فعال در لیگ: ${active}`,
  // The rivals' part appears only if the league asks for rivals. With (5, 5, 2, 0) just 5/5 is
  // shown.
  prizeReady: (matches, needMatches, rivals, needRivals) =>
    `جایزه آماده ✓ · ${outOf(matches, needMatches)}${needRivals > 0 ? ` · ${outOf(rivals, needRivals)}` : ''}`,
  prizeNeed: (matches, needMatches, rivals, needRivals) =>
    `جایزه: ${outOf(matches, needMatches)} بازی${needRivals > 0 ? ` · ${outOf(rivals, needRivals)} حریف` : ''}`,
  promoZone: n => `↑ منطقه‌ی صعود (${n} نفر اول)`,
  relegZone: n => `↓ منطقه‌ی سقوط (${n} نفر آخر)`,
  topPrizeLabel: 'جایزه‌ی نفر اول',
  allPrizesBtn: 'همه‌ی جایزه‌ها ›',
  prizesSheetNote: 'در پایان هفته با نامه فرستاده می‌شود.',
  unlockAtLevel: n => `از سطح ${n}`,
  opensAtPlayers: n => `با ${n} بازیکن باز می‌شود`,
  // A tier of one place reads as "rank 1", a wider one as "ranks 2–5".
  prizeTierHeading: (from, to) => (from === to ? `رتبه‌ی ${from}` : `رتبه‌های ${range(from, to)}`),
  hereShort: 'اینجا',
  arenaOpenPill: 'ورود آزاد',
  arenaLockedPill: level => `قفل · سطح ${level}`,
  arenaSeasonPill: 'فصل 4 هفته‌ای',
  winCoinBadge: 'بازی‌های آزاد',
  hofWeightsBadge: 'ضریب‌های تالار',
  pastSeasonsBadge: 'سکوهای فصل',
  seasonWeeks: (count, first, last) => `${count} هفته · هفته‌های ${first} تا ${last}`,
  medalsBreakdownAria: (gold, silver, bronze) => `${gold} طلا، ${silver} نقره، ${bronze} برنز`,
};
