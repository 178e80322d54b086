/*
 * Supplies the Persian wording for the weekly league, its tickets, the strength window, the ladder
 * and the boards. Entries are fixed strings or functions that place the caller's values into a
 * sentence. They keep no state and calculate nothing, so counts, windows and bonuses must arrive
 * ready. Many choose a shorter sentence when a value is missing or zero.
 */
import type { TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/league.ts';

export const league: TwinOf<typeof english.league> = {
  rail: { league: 'لیگ من', ladder: 'نردبان', ranks: 'لیگ برتر', cups: 'جام‌ها' },
  weekEnds: 'پایان هفته',
  loading: 'در حال بارگذاری…',
  retry: 'دوباره امتحان کن',
  offline: 'لیگ اینترنت می‌خواهد. تمرین آفلاین هم کار می‌کند.',
  failed: 'لیگ بارگذاری نشد. دوباره امتحان کن.',
  play: 'یک مسابقه لیگ بازی کن',
  title: 'لیگ هفتگی',
  // A missing or zero group size drops the group phrase instead of printing an empty number.
  sub: (league, size) =>
    size ? `${league} · گروه ${size} نفره · جام فقط از مسابقه لیگ` : `${league} · جام فقط از مسابقه لیگ`,
  noGroup: 'گروهت با اولین مسابقه لیگ این هفته ساخته می‌شود.',
  // Without a league name the sentence still says how many go up, but not where to.
  upZone: (n, league) => (league ? `${n} نفر اول به ${league} صعود می‌کنند` : `${n} نفر اول صعود می‌کنند`),
  downZone: (n, league) => (league ? `${n} نفر آخر به ${league} سقوط می‌کنند` : `${n} نفر آخر سقوط می‌کنند`),
  noMoves: 'این هفته کسی از این گروه صعود یا سقوط نمی‌کند.',
  trophies: n => `${n} جام`,
  played: n => `${n} مسابقه`,
  you: 'شما',
  place: n => `${n}ام`,
  level: n => `★${n}`,
  // No place, or a place of 0, leaves just the trophies: the player then has no rank to show.
  myPlace: (place, won) => (place ? `تو: ${place} · ${won} جام` : `تو · ${won} جام`),
  myCounts: (played, met) => `${played} مسابقه · ${met} حریف`,
  prizeReady: 'جایزه رتبه: آماده',
  // Lists only what is still lacking. (2, 0) names two matches, (2, 1) joins both needs with
  // "and", and (0, 0) says the prize is ready.
  prizeNeeds: (moreMatches, moreOpponents) => {
    // A need that is zero or below becomes `false`, and the filter removes it before the parts are
    // joined.
    const needs = [
      moreMatches > 0 && `${moreMatches} مسابقه دیگر`,
      moreOpponents > 0 && `${moreOpponents} حریف دیگر`,
    ].filter(Boolean);
    // The ready text equals `prizeReady` above, so a change to one should be made to both.
    return needs.length ? `جایزه رتبه به ${needs.join(' و ')} نیاز دارد` : 'جایزه رتبه: آماده';
  },
  prizeNeedsPlain: 'برای جایزه رتبه، این هفته با حریف‌های مختلف بیشتر مسابقه لیگ بده.',
  tickets: 'بلیت‌های لیگ امروز',
  ticketsLeft: (n, of) => `${n} از ${of} مانده`,
  ticketsNote: 'همه به یک اندازه بلیت می‌گیرند. مسابقه‌های دیگر هم XP و طلا می‌دهند.',
  bonusToday: n => `+${n} بلیت جایزه امروز`,
  // Counts the matches without a ticket that are still to play before a bonus ticket comes.
  bridge: n => `${n} مسابقه دیگر بدون بلیت، یک بلیت جایزه می‌دهد`,
  bridgeDone: 'امروز دیگر بلیت جایزه نیست',
  newTickets: 'بلیت تازه پس از',
  strength: 'قدرت در این لیگ',
  window: (low, high) => `بازه ${low} – ${high}`,
  // Three sentences cover a strength below, above or inside the league's window, and the caller
  // picks. Here a strength of 80 counted as 100 is explained as being raised to the floor.
  strengthBelow: (yours, countedAs) =>
    `قدرت تو: ${yours}. اینجا ${countedAs} حساب می‌شود: همه تا کف لیگ بالا می‌آیند.`,
  // Takes both the cap and the strength that is counted, since the sentence names each of them.
  strengthAbove: (yours, cap, countedAs) =>
    `قدرت تو: ${yours}. بالای ${cap} اینجا حساب نیست: ${countedAs} حساب می‌شود.`,
  strengthInside: yours => `قدرت تو: ${yours}. همه‌اش اینجا حساب می‌شود.`,
  // The trophy bonus is mentioned only above zero, so a streak that earns nothing shows no "+0%".
  streak: (n, bonus) => (bonus > 0 ? `${n} برد پیاپی: +${bonus}% جام` : `${n} برد پیاپی`),
  kit: n => `کیت رایگان لیگ: ${n} آیتم در رختکنت`,
  lockNextWeek: 'سطحت تو را به استادیوم تازه‌ای برد. لیگ آنجا برایت از هفته بعد شروع می‌شود.',
  ladderTitle: 'نردبان لیگ‌ها',
  ladderSub: 'سطحت استادیوم را تعیین می‌کند. هفته‌ات لیگ داخلش را.',
  levels: (low, high) => `سطح ${low}–${high}`,
  levelsUp: level => `سطح ${level} به بالا`,
  players: n => `${n} بازیکن`,
  opensAt: n => `با ${n} نفر فعال باز می‌شود`,
  closedLeague: 'هنوز باز نیست',
  // An unknown or zero player count gives the plain "not open yet" sentence.
  closedWhy: n =>
    n ? `این لیگ وقتی باز می‌شود که ${n} بازیکن در استادیومش فعال باشند.` : 'این لیگ هنوز باز نیست.',
  floor: n => `لیگ پایه: ${n}`,
  yours: 'لیگ تو',
  yoursWhy: 'این هفته اینجا بازی می‌کنی.',
  otherWhy: (league, window) => `${league}: ${window}، قدرتی که آنجا حساب می‌شود.`,
  noteMoves: 'هر هفته بالا و پایین، داخل استادیوم خودت',
  noteLevel: 'سطح تازه، آخر هفته تو را به لیگ پایه استادیوم بعدی می‌برد',
  noteWindow: 'بازه = قدرتی که در آن لیگ حساب می‌شود',
  ladderEmpty: 'نردبان هنوز برپا نشده. زود برگرد.',
  ranksTitle: { top: 'رده‌بندی لیگ برتر', league: 'رده‌بندی لیگ من' },
  // Composes the line under a board from the league, the week and the circle of players.
  ranksSub: (league, period, friends) => {
    // Anything other than `week` reads as last week.
    const when = period === 'week' ? 'این هفته' : 'هفته قبل';
    // With a league, the line names who, where and when. Without one, it is either the friends
    // line or the week's trophies.
    if (league) return `${friends ? 'دوستانت' : 'همه'} در ${league} · جام‌های ${when}`;
    return friends ? 'دوستانت · جام‌ها' : `جام‌های ${when}`;
  },
  boardType: { top: 'لیگ برتر', league: 'لیگ من' },
  period: { week: 'این هفته', lastWeek: 'هفته قبل' },
  who: { all: 'همه', friends: 'دوستان' },
  boardEmpty: 'هنوز کسی در این جدول نیست. اولین نفر باش!',
  boardEmptyFriends: 'هنوز هیچ‌کدام از دوستانت در این جدول نیست.',
  friendsAction: 'دوست پیدا کن',
  notRanked: {
    top: 'در لیگ برتر نیستی. از نردبان بالا برو تا به این جدول برسی.',
    league: 'هنوز در این جدول نیستی. یک مسابقه لیگ تو را می‌آورد.',
  },
  more: 'بیشتر نشان بده',
};
