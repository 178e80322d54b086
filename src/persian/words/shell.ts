/*
 * Supplies the Persian wording for the game's frame: common buttons, title screen, settings,
 * connection, downloads and account. The tables are independent of each other and mostly fixed
 * strings, with functions where a number, size or name goes in. Sizes with Latin units are
 * isolated as left-to-right text so that number and unit keep their order. `closeWord` is also
 * used by the chat, progress and widget texts, so changing it changes them all.
 */
import { isolateLtr } from '../../text/marks.ts';
import type { TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/shell.ts';

/** Stands in several sections. */
export const closeWord = 'بستن';

/**
 * General words and short notices that are not tied to one screen.
 */
export const ui: TwinOf<typeof english.ui> = {
  close: closeWord,
  back: 'برگشت',
  help: 'راهنما',
  chat: 'گفتگو',
  noAnswer: 'جوابی نیامد. دوباره امتحان کن.',
  failed: 'مشکلی پیش آمد. دوباره امتحان کن.',
  empty: 'هنوز چیزی اینجا نیست.',
  soon: 'به‌زودی',
  online: 'با بازی آنلاین می‌آید',
  later: 'بعداً می‌آید',
  rotate: 'گوشی‌ات را بچرخان',
  connectionLost: 'اتصال قطع شد · در حال اتصال دوباره…',
  connectionRetry: 'تلاش مجدد',
  connectionBack: 'اتصال برقرار شد',
};

/**
 * A bare string and not a table, as its type follows the English `loading`.
 */
export const loading: TwinOf<typeof english.loading> = 'در حال بارگذاری…';

/**
 * The loading step and the failures have separate sentences, so a browser without 3D graphics gets
 * its own advice instead of the general failure.
 */
export const title: TwinOf<typeof english.title> = {
  logoHere: 'جای لوگو',
  loading: 'استادیوم در حال بارگذاری است…',
  // The percent sign is added here, so the caller passes the bare number.
  percent: percent => `${percent}%`,
  tip: 'نکته: هرچه بلندتر و سریع‌تر بکشی، شوتت محکم‌تر است.',
  play: 'بازی',
  failed: 'بازی بارگذاری نشد.',
  noGraphics: 'این مرورگر گرافیک سه‌بعدی نشان نمی‌دهد. بازی را در مرورگر دیگری باز کن.',
  retry: 'دوباره امتحان کن',
  version: version => `نسخه ${version}`,
  language: language => `زبان: ${language}`,
  haveAccount: 'حساب دارم',
};

/**
 * The language names are each written in their own language, so that a player can find theirs
 * whichever one is active.
 */
export const settings: TwinOf<typeof english.settings> = {
  title: 'تنظیمات',
  sound: 'صدا',
  music: 'موسیقی',
  effects: 'افکت‌ها',
  vibration: 'لرزش',
  game: 'بازی',
  graphics: 'گرافیک',
  low: 'پایین',
  high: 'بالا',
  language: 'زبان',
  // Names the language that the automatic choice leads to, in brackets.
  auto: language => `خودکار (${language})`,
  english: 'English',
  persian: 'فارسی',
  // Returns the number as text without a sign, unlike the `percent` entries of `title` and
  // `content`.
  percent: value => `${value}`,
  textSize: 'اندازه متن',
  textSizes: { 90: '90%', 100: '100%', 115: '115%' },
  persianNote: 'فارسی فقط کلمه‌ها را عوض می‌کند. همه‌چیز سر جایش می‌ماند.',
  graphicsNote: 'پایین، پیکسل کمتری می‌کشد و سایه ندارد: برای گوشی‌های قدیمی‌تر بهتر است.',
  // Shows both version and build, while the title screen shows the version alone.
  version: (version, build) => `نسخه ${version} (ساخت ${build})`,
};

export const platform: TwinOf<typeof english.platform> = {
  leaveTitle: 'از بازی بیرون می‌روی؟',
  leave: 'خروج',
  stay: 'بمان',
};

/**
 * Covers reconnecting and its failure, where offline practice is offered as the other way on.
 */
export const connect: TwinOf<typeof english.connect> = {
  connecting: 'در حال اتصال…',
  connectingText: 'داریم دوباره آنلاینت می‌کنیم.',
  failedTitle: 'اتصال نیست',
  failedText: 'اینترنتت را بررسی کن و دوباره امتحان کن. تمرین آفلاین هم کار می‌کند.',
  retry: 'تلاش مجدد',
  practice: 'تمرین آفلاین',
};

/**
 * The hints are an ordered list of whole sentences, and each must make sense alone.
 */
export const connecting: TwinOf<typeof english.connecting> = {
  title: 'در حال اتصال…',
  hints: [
    'گوشه‌ها را بزن: وسط دروازه مال دروازه‌بان است.',
    'یک کشیدن سریع و بلند از صد کشیدن بااحتیاط بهتر است.',
    'در دروازه، از روی دروازه‌بان شروع کن و او را به طرف توپ بکش.',
    'اینترنت نداری؟ تمرین با ربات‌ها همه‌جا کار می‌کند.',
    'کارهای روزانه طلا می‌دهند. پیش از بازی نگاهی بهشان بینداز.',
    'کفش تازه می‌خواهی؟ فروشگاه پیش از خرید می‌گوید چه چیزی اضافه می‌کند.',
  ],
  failed: 'اتصال برقرار نشد',
  retry: 'دوباره امتحان کن',
  offline: 'بازی آفلاین',
  back: 'برگشت',
};

/**
 * Texts for downloads kept on the device, from progress to clearing. The storage limit of 200 MB
 * is written into the `full` sentence, so it has to be changed there if the limit changes.
 */
export const content: TwinOf<typeof english.content> = {
  // Every value other than `stadium` reads as clothes, so a new kind of download needs a branch of
  // its own.
  downloading: (what, percent) => `در حال دانلود ${what === 'stadium' ? 'استادیوم' : 'لباس‌ها'}… ${percent} %`,
  percent: percent => `${percent} %`,
  loadingPreview: 'پیش‌نمایش در حال بارگذاری است…',
  // An unknown percentage leaves just the word for downloading. The test is against undefined and
  // null, not for falsiness, so 0 still shows as 0.
  loadingItem: percent =>
    percent === undefined || percent === null ? 'در حال دانلود…' : `در حال دانلود… ${percent}٪`,
  storageTitle: 'فضای ذخیره',
  // The marks isolate the size, so that "12 MB" stays in order before the arrow.
  storageLink: size => `فضای ذخیره: \u2066${size}\u2069 ‹`,
  space: 'فضای استفاده‌شده',
  // Each size is isolated separately because the Persian word between them must keep the
  // sentence's own direction.
  used: (used, total) => `${isolateLtr(used)} از ${isolateLtr(total)}`,
  // The counts say how many downloads are on the phone; the size in brackets belongs to all of
  // them, not to those already there.
  packs: (onPhone, all, size) => `${onPhone} از ${all} دانلود روی این گوشی است (همه: ${isolateLtr(size)}).`,
  downloadingAll: (onPhone, all) => `در حال دانلود… ${onPhone} از ${all}`,
  allOnPhone: 'همه‌چیز روی این گوشی است.',
  noContent: 'چیزی برای دانلود نیست: همه‌چیز در خود بازی است.',
  notLasting: 'این صفحه دانلودها را فقط تا بسته شدنش نگه می‌دارد.',
  downloadAll: 'دانلود همه',
  clear: 'پاک کردن دانلودها',
  clearTitle: 'دانلودها پاک شوند؟',
  clearText:
    'آنچه پوشیده‌ای، استادیوم خانگی‌ات و مسابقه در جریان می‌مانند. بقیه هر وقت لازم شد دوباره دانلود می‌شود.',
  clearYes: 'پاک کن',
  cancel: 'لغو',
  cleared: 'دانلودها پاک شد',
  allDone: 'همه‌چیز دانلود شد',
  full: 'فضای ذخیره پر است (\u2066200 MB\u2069). دانلودها را پاک کن تا جا باز شود.',
  failed: 'بعضی دانلودها انجام نشد. بعداً دوباره امتحان کن.',
};

/**
 * Serves both the first welcome and later changes in the settings.
 */
export const account: TwinOf<typeof english.account> = {
  welcome: 'خوش آمدی!',
  welcomeSub: 'یک اسم و یک پرچم انتخاب کن و برو تو.',
  title: 'اسم و پرچم',
  sub: 'بقیه بازیکن‌ها تو را این‌طور می‌بینند',
  name: 'اسمت',
  namePlaceholder: 'اسمت',
  country: 'کشورت',
  search: 'جستجوی کشور',
  noCountry: 'کشوری با این اسم نیست.',
  checking: 'در حال بررسی…',
  free: 'رایگان ✓',
  fine: 'خوب است ✓',
  firstFree: 'اولین تغییر اسم رایگان است.',
  // Only states the limits it is given, and the check itself is not made here: (3, 16) reads as
  // "between 3 and 16". The permitted signs are fixed words in the sentence.
  nameRules: (min, max) => `بین ${min} تا ${max} حرف، رقم، فاصله یا _ . - بنویس`,
  costs: 'تغییر اسم بعدی طلا می‌خواهد.',
  // Expects a finished duration with its unit, such as "3 days" in Persian, and not a number.
  nextChange: time => `تغییر اسم بعدی تا ${time} دیگر.`,
  guestTitle: 'الان مهمان، بعداً حساب',
  guestText: 'مهمان فقط روی همین گوشی است. هر وقت خواستی در تنظیمات حساب بساز تا بازیکنت امن بماند.',
  start: 'شروع',
  save: 'ذخیره',
  saved: 'ذخیره شد',
  offline: 'اتصال نیست: وقتی آنلاین شدی می‌توانی اسم و پرچمت را انتخاب کنی.',
  settingsGroup: 'بازیکن',
  settingsName: 'اسم و پرچم',
  change: 'تغییر',
  guestLine: 'مهمان بازی می‌کنی',
  accountButton: 'ورود یا ساخت حساب',
  offlineLine: 'آفلاین: وقتی وصل شدی بازیکنت اینجا می‌آید.',
  // Inserts the account name without direction marks of its own.
  accountLine: name => `حساب: ${name}`,
  accountText: 'بازیکنت در حسابت امن است. روی هر گوشی‌ای با آن وارد شو.',
};
