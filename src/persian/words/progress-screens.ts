/*
 * Supplies the Persian wording for league caps, training, mail, tasks and the pass. Cap badges
 * share `isUncapped`, so they agree on when a league is free of a limit. Direction marks are
 * handled in two ways: number groups with signs or brackets are isolated, while the stadium badge
 * and note have such marks removed.
 */
import { isolateLtr, stripIsolates } from '../../text/marks.ts';
import type { TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/progress-screens.ts';
import { closeWord } from './shell.ts';

/**
 * The one threshold for this file's cap texts: 149 is still shown as a cap, 150 as free.
 */
const isUncapped = (cap: number) => cap >= 150;

/**
 * Steps, caps and names arrive from the caller; what is decided here is whether a cap is shown as
 * a number or as "free".
 */
export const leagueTexts: TwinOf<typeof english.leagueTexts> = {
  leagueCapBadge: (step, cap) => (isUncapped(cap) ? `لیگ ${step} آزاد (150)` : `سقف لیگ ${step}: ${cap}`),
  minLeagueBadge: step => `حداقل: لیگ ${step}`,
  minLeagueTitle: step => `کف لیگ شما بر اساس سطح و تمرین: لیگ ${step}`,
  stadiumLabelFallback: { park: 'پارک', pro: 'حرفه‌ای', champion: 'قهرمانان', top: 'آرنای برتر' },
  // The name may carry direction marks from an earlier step, and they are taken out before it
  // joins the badge.
  stadiumCapBadge: (name, cap) => `سقف ${stripIsolates(name)}: ${cap}`,
  // The marks are stripped from the finished sentence, so both stadium names are covered at once.
  // Only the home cap can read as "free"; the first cap is always written as its number.
  stadiumCapNote: (name, cap, homeName, homeCap) =>
    stripIsolates(
      `سقف پایه ${name} ${cap} (در برابر حریف قوی بالاتر می‌رود) · خانگی: ${homeName} (${isUncapped(homeCap) ? 'آزاد' : homeCap})`,
    ),
  trained: 'تمرین',
  gear: 'تجهیزات',
  seasonBadges: 'نشان‌های فصل',
  seasonBadgeCount: n => `${n} نشان`,
  // The `en-US` format groups with commas and Latin digits, so 1234 reads 1,234. The win rate is
  // left out at zero matches, where a percentage has no meaning.
  matchesAndRate: (matches, rate) =>
    `${matches.toLocaleString('en-US')} مسابقه${matches > 0 ? ` · ${rate}% برد` : ''}`,
};

export const trainingTexts: TwinOf<typeof english.trainingTexts> = {
  subHeader: `تمرین ${isolateLtr('(0–50)')} + تجهیزات`,
  ratio: (have, most) => `${have} / ${most}`,
  // Without a next step the current cap is called the highest. Otherwise both the next cap and the
  // level that brings it are named.
  levelCapNow: (cap, next) =>
    next ? `سقف سطح: ${cap} · بعدی: ${next.cap} در سطح ${next.level}` : `سقف سطح: ${cap} (بالاترین)`,
  // An uncapped league shows no number here, while `leagueCapBadge` adds a fixed 150.
  capLegend: (league, cap) => (isUncapped(cap) ? `لیگ ${league} آزاد` : `سقف لیگ ${league} (${cap})`),
  // Ends with a colon because it heads a line whose contents follow it.
  leagueLineHead: (league, cap) => `لیگ ${league} (${isUncapped(cap) ? 'آزاد' : `سقف ${cap}`}):`,
  gearPlus: n => `(+${n})`,
};

export const progressTexts: TwinOf<typeof english.progressTexts> = {
  mail: {
    readyChip: 'آماده گرفتن',
    claimedChip: 'گرفته شد ✓',
    expiredChip: 'تمام شده',
    rewardsLabel: 'جایزه‌ها',
    fromAll: 'نامه‌ها · گرفتن همه',
  },
  celebrate: { title: 'گرفتی!', ok: 'باشه', from: name => `از: ${name}` },
  tasks: {
    title: 'کارها',
    dailyTab: 'روزانه',
    weeklyTab: 'هفتگی',
    resetsIn: time => `${time} تا کارهای تازه`,
    dailyBonusKicker: 'پاداش روزانه',
    weeklyBonusKicker: 'پاداش هفتگی',
    claimBonus: 'گرفتن پاداش',
    bonusLeft: n => `${n} تا مانده`,
    claimed: 'گرفته شد ✓',
    goPlay: 'بازی کن',
    goShop: 'رختکن',
    claim: 'بگیر',
    collectAll: n => `گرفتن همه (${n})`,
    close: closeWord,
    // The gain and the bracketed count are isolated separately, so the plus sign and the brackets
    // stay on their proper sides: +5, then (20/50).
    passChip: (points, taken, most) =>
      `${isolateLtr(`+${points}`)} زورف پس ${isolateLtr(`(${taken}/${most})`)}`,
    // At the daily limit no gain is shown, only the count.
    passChipCapped: (taken, most) => `زورف پس ${isolateLtr(`${taken}/${most}`)}`,
    officialNote: 'مسابقه‌های رسمی حساب می‌شوند (استادیوم‌ها، لیگ، جام، حذفی). تفریحی و تمرینی حساب نیستند.',
    allDone: 'جایزه‌ی همه‌ی کارهای این دوره را گرفته‌ای!',
    empty: 'فعلاً کاری نیست.',
    fromDaily: 'کارهای روزانه',
    fromWeekly: 'کارهای هفتگی',
    fromDailyBonus: 'پاداش همه کارهای روز',
    fromWeeklyBonus: 'پاداش همه کارهای هفته',
  },
  left: {
    // Each form shows two neighbouring units. The caller chooses the form and splits the time, as
    // nothing is carried over here: 90 minutes must arrive as 1 hour and 30 minutes.
    days: (days, hours) => `${days} روز ${hours} ساعت`,
    hours: (hours, minutes) => `${hours} ساعت ${minutes} دقیقه`,
    minutes: (minutes, seconds) => `${minutes} دقیقه ${seconds} ثانیه`,
  },
  names: {
    gold: 'طلا',
    cash: 'پول نقد',
    coupons: 'کوپن',
    chips: 'ژتون',
    keys: 'کلید',
    leagueTickets: 'بلیت لیگ',
    trophies: 'جام',
    xp: 'XP',
    cupTickets: 'بلیت جام',
    item: 'آیتم',
  },
  boxNames: { purple: 'جعبه بنفش', yellow: 'جعبه زرد', red: 'جعبه قرمز' },
  shirtNames: { plain: 'پیراهن نقره‌ای', legend: 'پیراهن افسانه‌ای', captain: 'پیراهن کاپیتان' },
  coupons: n => `${n} کوپن`,
  chips: n => `${n} ژتون`,
  passThemes: { christmas: 'کریسمس', spring: 'بهار', summer: 'تابستان', autumn: 'پاییز' },
};
