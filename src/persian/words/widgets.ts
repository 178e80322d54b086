/*
 * Supplies the Persian wording for the shared building blocks: clocks, money, chat box, player
 * card, level gates, the 3D stage and flags. Most functions return one string, but `costs` and
 * `need` return a list of parts. Sign rules differ between the small number labels, so a caller
 * must know whether it passes a signed value or an amount. Club names come from a table in the
 * general text folder and are not translated here.
 */
import { twoDigits } from '../../text/digits.ts';
import type { TwinOf } from '../../text/twin.ts';
import { clubNames } from '../../text/words/club-names.ts';
import type * as english from '../../text/words/widgets.ts';
import { stadiumNoun } from '../common-words.ts';
import { closeWord } from './shell.ts';

/**
 * Texts for the basic parts: clock, money, presence, chat, card and input.
 */
export const base: TwinOf<typeof english.base> = {
  clock: {
    // The leading unit is written as it is, and only the units after it go through `twoDigits`.
    short: (minutes, seconds) => `${minutes}:${twoDigits(seconds)}`,
    long: (hours, minutes, seconds) => `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}`,
    // The no-break spaces hold days and hours on one line, so a number is not parted from its
    // unit.
    days: (days, hours) => `${days}\u00a0روز\u00a0${hours}\u00a0س`,
  },
  money: { gold: 'طلا', cash: 'پول نقد', getMore: 'بیشتر بگیر' },
  stat: {
    // Always puts a plus in front, so it suits amounts that are not negative.
    bonus: n => `+${n}`,
    // Adds a plus only above zero: 3 gives +3, 0 gives 0, and -2 brings its own minus.
    diff: n => (n > 0 ? `+${n}` : `${n}`),
  },
  presence: { free: 'در لابی', busy: 'مشغول', match: 'در مسابقه', offline: 'آفلاین' },
  chat: {
    title: { public: 'گفتگوی عمومی', team: 'گفتگوی تیم', private: 'گفتگوی خصوصی' },
    tabs: { public: 'عمومی', team: 'تیم', private: 'خصوصی', close: closeWord },
    sub: { public: 'بازیکن‌های استادیومت', team: 'فقط تیمت', private: 'فقط شما دو نفر' },
    write: 'پیامی بنویس',
    send: 'بفرست',
    max: n => `حداکثر ${n} حرف`,
    emptyPublic: 'اینجا ساکت است. سلام کن!',
    emptyTeam: 'به یک تیم بپیوند تا با هم‌تیمی‌هایت گپ بزنی.',
    findTeam: 'یک تیم پیدا کن',
    emptyPrivate: 'هنوز گفتگوی خصوصی نداری. روی اسم یک بازیکن بزن و برایش بنویس.',
    friends: 'دوستان',
    offline: 'گفتگو اینترنت می‌خواهد.',
    retry: 'دوباره امتحان کن',
    back: 'همه گفتگوها',
    you: 'شما',
    level: level => `سطح ${level}`,
    phrases: {
      gg: 'GG',
      luck: 'موفق باشی!',
      nice: 'مهار قشنگی بود',
      again: 'یک دست دیگر؟',
      thanks: 'ممنون!',
      hi: 'سلام!',
    },
  },
  card: {
    level: level => `سطح ${level}`,
    // A player without a rate is shown by `noWinRate` instead, so the number here must be a real
    // percentage.
    winRate: percent => `${percent}% برد`,
    noWinRate: 'بازیکن تازه',
    streak: n => `${n} برد پیاپی`,
    matches: 'مسابقه‌ها',
    wins: 'بردها',
    rate: 'درصد برد',
    message: 'پیام',
    profile: 'پروفایل',
    loading: 'در حال بارگذاری…',
    failed: 'این بازیکن بارگذاری نشد.',
    itsYou: 'این خودت هستی',
  },
  input: { clear: 'پاک کن' },
};

/**
 * Texts for the top bar, item tiles, prices and level gates. In `levelRequired`, each feature has
 * an `about` sentence, and some add a list of perks. The Top Arena entry writes its 360 gold as
 * fixed text in both places, whereas the stadium entry takes fee and prize as arguments, so a
 * changed Top Arena prize must be edited here.
 */
export const kit: TwinOf<typeof english.kit> = {
  back: 'برگشت',
  level: 'سطح',
  fans: 'هوادار',
  fansLabel: 'هوادارها',
  medals: 'مدال',
  medalsLabel: 'مدال‌ها',
  leagueLabel: 'لیگ',
  // The isolate encloses the number sign together with the number, so the sign stays on the left
  // of it.
  league: league => `لیگ \u2066#${league}\u2069`,
  ping: ms => `${ms} ms`,
  offline: 'آفلاین',
  xp: 'تجربه تا سطح بعدی',
  // Gain and loss both take the plain amount and add the sign themselves.
  gain: n => `+${n}`,
  // Pass 5 for a loss of five. A negative number would show two signs.
  loss: n => `−${n}`,
  state: { free: 'آماده', busy: 'مشغول', match: 'در مسابقه', offline: 'آفلاین' },
  tile: {
    wearing: 'پوشیده',
    yours: 'مال شما',
    trying: 'در حال امتحان',
    fresh: 'جدید',
    level: level => `سطح ${level}`,
    free: 'رایگان',
    // Puts the multiplication sign before the number, as in ×3.
    count: n => `×${n}`,
  },
  badges: {
    short: { new: 'جدید', captain: 'C', legend: 'L', silver: 'S', og: 'OG' },
    full: {
      new: 'جدید',
      captain: 'پیراهن کاپیتان',
      legend: 'پیراهن افسانه',
      silver: 'پیراهن شماره‌دار نقره‌ای',
      star1: 'آیتم زورف پس',
      star2: 'دو ستاره',
      star3: 'یکی از یک',
      og: 'OG: چیزی که دیگر فروخته نمی‌شود',
    },
  },
  amount: {
    gold: amount => `${amount} طلا`,
    cash: amount => `${amount} پول نقد`,
    chips: n => `${n} ژتون`,
    coupons: n => `${n} کوپن`,
  },
  notEnough: {
    title: {
      gold: 'طلای کافی نداری',
      cash: 'پول نقد کافی نداری',
      chips: 'ژتون کافی نداری',
      coupons: 'کوپن کافی نداری',
    },
    // Returns three parts in reading order, with the amount alone in the middle, so the caller can
    // treat it apart from the words. The blanks and the full stop belong to the outer parts and
    // must stay there.
    costs: (thing, amount, have) => [`هزینه ${thing}: `, amount, `. تو ${have} داری.`],
    // The same three-part shape for when there is no named thing to buy.
    need: (amount, have) => ['به ', amount, ` نیاز داری. تو ${have} داری.`],
    gift: amount => `یک هدیه: ${amount}`,
    // Tells the daily allowance and what is left of it today; both come from the caller.
    giftRule: (perDay, left) => `روزی ${perDay} بار · امروز ${left} بار مانده`,
    takeGift: 'هدیه را بگیر',
    getMore: 'بیشتر بگیر',
    couponsWon: 'کوپن بردنی است، فروشی نیست.',
    ok: 'باشه',
  },
  levelRequired: {
    title: level => `در سطح ${level} باز می‌شود`,
    // Names the thing beside its level, where `title` gives the level alone.
    titleWith: (thing, level) => `${thing} · سطح ${level}`,
    yourLevel: level => `سطح تو: ${level}`,
    // Takes the difference that is still missing, not the level to reach.
    left: n => `${n} سطح دیگر مانده`,
    how: 'بازی کن و ببر تا تجربه بگیری و سطحت بالا برود.',
    playNow: 'بازی کن',
    gotIt: 'فهمیدم',
    bet: {
      about:
        'با پول نقد مسابقه‌ها را پیش‌بینی کن، میز خودت را با ضریب دلخواه بساز و در رده‌بندی هفتگی بالا برو.',
      perks: [
        'نتیجه مسابقه‌ها را با پول نقد حدس بزن',
        'میز خودت را با ضریب دلخواه بساز',
        'جوایز هفتگی جدول پیش‌بینی',
      ],
    },
    knockout: {
      about: 'در جدول‌های حذفی 8 نفره با هم‌سطح‌هایت بجنگ و پول نقد و وسایل حسابی ببر.',
      perks: ['جام‌های حذفی زنده 8 نفره', 'حریف‌هایی هم‌سطح خودت', 'جایزه‌های بزرگ پول نقد و وسایل'],
    },
    stadium: {
      // The stadium goes through `stadiumNoun` to fit the Persian phrase, while fee and prize are
      // inserted unchanged as amounts of gold.
      about: (stadium, fee, prize) =>
        `با ورودی ${fee} طلا در ${stadiumNoun(stadium)} بازی کن، هر مسابقه ${prize} طلا ببر و جایزه‌های بهتر لیگ را بگیر.`,
      perks: ['طلای بیشتر برای هر برد', 'حریف‌های قوی‌تر و تجربه بیشتر', 'جایزه‌های بزرگ‌تر لیگ'],
    },
    topArena: {
      about: 'به آرنای برتر بیا: 360 طلا برای هر برد، جدول‌های هفتگی و فصلی و تاج‌های ویژه نخبه‌ها.',
      perks: ['360 طلا برای هر برد', 'جدول‌های هفتگی و فصلی آرنای برتر', 'تاج‌های ویژه نخبه‌ها'],
    },
    cup: {
      about: cup => `در ${cup} شرکت کن، مسابقه جام بده، امتیاز بگیر و جام‌ها و جایزه‌های ویژه ببر.`,
      perks: ['برای امتیاز، مسابقه جام بده', 'در جدول جام بالا برو', 'جام‌ها و جایزه‌های ویژه ببر'],
    },
    teamCreate: {
      about: 'باشگاه خودت را بساز، نشانش را طراحی کن، دوستانت را دعوت کن و در مسابقات تیمی بجنگ.',
      perks: ['اسم و نشان دلخواه باشگاه', 'گفتگو و فهرست خصوصی تیم', 'تورنمنت قهرمانان و جایزه‌های تیمی'],
    },
    teamJoin: {
      // Names the team and its required level, and ends with the two ways on: levelling up or
      // choosing another team.
      about: (team, level) =>
        `برای پیوستن به ${team} دست‌کم سطح ${level} لازم است. سطحت را بالا ببر یا تیم باز دیگری انتخاب کن.`,
    },
    item: {
      about: (item, level) => `${item} در سطح ${level} باز می‌شود. به آن سطح برس تا از رختکن بخری یا بپوشی‌اش.`,
    },
    publicChat: {
      about: level => `گفتگوی عمومی در سطح ${level} باز می‌شود تا بازیکن‌ها گپ بزنند و با هم مسابقه پیدا کنند.`,
    },
    wheelBubble: {
      // The prize comes before the level here, unlike `title`, so the argument order matters.
      about: (prize, level) => `${prize} جایزه سطح‌های بالاتر این چرخ است و در سطح ${level} باز می‌شود.`,
    },
  },
  ok: 'باشه',
  cancel: 'لغو',
};

/**
 * Texts for the turntable view of an item, with and without the zoom gesture.
 */
export const stage: TwinOf<typeof english.stage> = {
  // The label contains the instruction to drag, so it explains the view even where no hint is
  // shown.
  view: name => `${name} سه‌بعدی: بکش تا بچرخد`,
  hintTurn: 'بکش تا بچرخد',
  hintZoom: 'بکش تا بچرخد · با دو انگشت بزرگ کن',
  // Inserts the degrees unrounded, so the caller decides how precise they look.
  turning: degrees => `چرخش · ${degrees}°`,
  front: 'جلو',
  side: 'پهلو',
  back: 'پشت',
  sides: 'از کدام طرف ببینی',
  reset: 'از نو',
  zoom: 'بزرگ‌نمایی',
  zoomIn: 'بزرگ‌تر',
  zoomOut: 'کوچک‌تر',
};

/**
 * Holds Persian names for a small set of flag codes, so a caller needs another source for the
 * rest. `clubs` is the very table from the text folder, not a copy: an edit there shows here too.
 */
export const flags: TwinOf<typeof english.flags> = {
  names: {
    xe: 'انگلستان',
    xs: 'اسکاتلند',
    xw: 'ولز',
    xi: 'ایرلند شمالی',
    hk: 'هنگ‌کنگ',
    mo: 'ماکائو',
    pf: 'تاهیتی',
    cd: 'کنگو دموکراتیک',
    cg: 'کنگو',
    mm: 'میانمار',
    ps: 'فلسطین',
  },
  clubs: clubNames,
};
