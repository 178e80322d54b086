/*
 * Holds the Persian wording for chat, the friends list, the news ticker and the news hub. Each
 * table takes its type from the English one through a type-only import, so no English text is
 * loaded from there. Most entries are plain strings or templates. The ticker entries instead
 * receive a loose record of fields, so they pass names through `name` or `event`, scores through
 * `isolateLtr`, and supply a fallback where a field may be absent.
 */
import { asTheWinnerTells } from '../../text/fun-result.ts';
import { isolateLtr, isolateUnlessPersian } from '../../text/marks.ts';
import { nameForText } from '../../text/names.ts';
import { told } from '../../text/told.ts';
import type { Fields, TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/chat-friends-news.ts';
import { rarityNames } from '../common-words.ts';
import { fun } from './fun.ts';
import { closeWord } from './shell.ts';

/**
 * The number templates need no plural forms, because a Persian noun stays singular after a number:
 * 1 and 5 share one sentence.
 */
export const chat101: TwinOf<typeof english.chat101> = {
  tabs: {
    public: 'عمومی',
    team: 'تیم',
    private: 'خصوصی',
    close: closeWord,
  },
  title: {
    public: 'عمومی',
    team: 'تیم',
    private: 'خصوصی',
  },
  sub: {
    public: 'همه بازیکن‌های بازی',
    team: 'فقط تیم خودت',
    private: 'فقط شما دو نفر',
  },
  hint: 'روی شکلک یا استیکر بزنی، فرستاده می‌شود',
  sentFace: 'یک شکلک فرستاد',
  sentSticker: 'یک استیکر فرستاد',
  menu: {
    reply: 'پاسخ',
    profile: 'پروفایل',
    report: 'گزارش',
    why: 'چرا این پیام را گزارش می‌کنی؟',
    reasons: {
      abuse: 'حرف زشت',
      spam: 'اسپم',
      cheat: 'تقلب',
      other: 'دلیل دیگر',
    },
    done: 'ممنون. بررسی‌اش می‌کنیم.',
  },
  reply: {
    to: author => `پاسخ به ${author}`,
    cancel: 'لغو پاسخ',
    hidden: 'پیام پنهان',
    face: 'شکلک',
    sticker: 'استیکر',
    you: 'شما',
    jump: 'برو به پیام اصلی',
  },
  faces: 'شکلک‌ها',
  free: 'رایگان',
  yours: 'مال تو',
  emptyPublic: 'هنوز پیامی نیست. سلام کن، یا روی یک شکلک بزن.',
  emptyTeam: 'هنوز پیامی نیست. به تیمت سلام کن.',
  emptyTalk: 'هنوز پیامی نیست. سلام کن.',
  level: n => `سطح ${n}`,
  faceNames: ['لبخند', 'عصبانی', 'گریه', 'مغرور'],
  // The index counts from zero and the label from one, so index 0 reads as sticker 1.
  stickerName: index => `استیکر ${index + 1}`,
  ago: {
    now: 'الان',
    min: n => `${n} دقیقه`,
    hours: n => `${n} ساعت`,
    days: n => `${n} روز`,
  },
  open: 'باز کردن گفتگو',
  game: {
    badge: 'بازی',
    label: 'پیامی از طرف بازی',
  },
};

export const friends101: TwinOf<typeof english.friends101> = {
  title: 'فهرست دوستان',
  // Shows how many friends there are against the limit, as in 12 / 50.
  count: (n, limit) => `${n} / ${limit}`,
  // One person needs a sentence of its own because the verb changes with the number, not just the
  // digit. Zero takes the plural sentence.
  canPlay: n => (n === 1 ? 'یک نفر الان می‌تواند بازی کند' : `${n} نفر الان می‌توانند بازی کنند`),
  rail: {
    friends: 'دوستان',
    requests: 'درخواست‌ها',
    recent: 'اخیر',
    blocked: 'مسدود',
  },
  state: {
    free: 'آماده',
    busy: 'مشغول',
    match: 'مشغول',
    offline: 'آفلاین',
  },
  inMatch: 'در مسابقه',
  busy: 'سرش شلوغ است',
  challenge: 'چالش',
  open: 'باز کردن کارت',
  idPlaceholder: 'شناسه',
  addId: 'افزودن',
  // The two marks around the id isolate it as left-to-right text, so its characters keep their
  // order inside the Persian line.
  myId: id => `شناسه‌ام \u2066${id}\u2069`,
  copied: 'شناسه‌ات کپی شد.',
  noId: 'اول شناسه دوستت را بنویس.',
  yourOwnId: 'این شناسه خودت است.',
  you: 'شما',
  id: id => `شناسه ${id}`,
  empty: 'هنوز دوستی نداری. پایین همین صفحه با شناسه اضافه کن.',
  emptyRequests: 'الان درخواست دوستی نداری.',
  emptyRecent: 'هنوز بازیکنی اینجا نیست. اول یک مسابقه بازی کن.',
  emptyBlocked: 'کسی را مسدود نکرده‌ای.',
  incoming: 'می‌خواهد دوستت شود',
  outgoing: 'منتظر جواب',
};

/** Counted back from the final. */
const cupStages = [
  'یک دور',
  'فینال',
  'نیمه‌نهایی',
  'یک‌چهارم نهایی',
  'یک‌هشتم نهایی',
  'دور 32 نفره',
  'دور 64 نفره',
];

/** The name of a player or an item. */
const name = (value: unknown) => isolateUnlessPersian(value ?? '?');

/** The name of a cup or a league. */
const event = (value: unknown) => nameForText(value ?? '?');

/**
 * The wider type lets any string be looked up and makes the compiler treat a miss as undefined,
 * which `funRules` relies on.
 */
const variants: Record<string, { name: string } | undefined> = fun.variants;

/**
 * Builds the bracketed part of the fun results: the format, a dot and the rules' name, or the
 * rules' name alone when the format is empty.
 */
const funRules = ({ format, variant }: Fields): string => {
  // An unknown variant shows its raw value, and an absent one gives an empty string, so
  // "undefined" never reaches the reader.
  const rules = variants[String(variant)]?.name ?? variant ?? '';
  return format ? `${isolateLtr(String(format))} · ${rules}` : `${rules}`;
};

/**
 * The keys under `game` are message ids, and each function turns that message's fields into one
 * sentence. Fields are untyped here, so numbers are converted with `Number` and texts with
 * `String` before they are compared or used as keys.
 */
export const news101: TwinOf<typeof english.news101> = {
  sub: 'هر چه از نوار خبر لابی می‌گذرد · تازه‌ها بالا',
  tag: 'خبر Zorv',
  title: 'خبرها',
  open: 'باز کن',
  openPlayer: 'بازیکن را ببین',
  mail: 'نامه‌ها',
  news: 'خبرها',
  game: {
    'news.game.cupSoon': news =>
      told`${event(news.cup)} ${news.minutes} دقیقه دیگر شروع می‌شود. همین الان بیا!`,
    'news.game.cupCancelled': news =>
      `${event(news.cup)} لغو شد${Number(news.few) === 1 ? ': بازیکن کم بود' : ''}.`,
    'news.game.cupFinal': news => `فینال ${event(news.cup)}: ${name(news.a)} مقابل ${name(news.b)}.`,
    'news.game.cupResult': news => {
      // The round is the index: 1 is the final, 2 the semi-final, 6 the round of 64. Index 0, a
      // missing round and a round past the table all read as "one round".
      const stage = cupStages[Number(news.round)] ?? 'یک دور';
      // The score is isolated as a whole. Otherwise the right-to-left sentence could show 3–1 with
      // its two sides swapped.
      const score = isolateLtr(told`${news.goals}–${news.against}`);
      return `${event(news.cup)}، ${stage}: ${name(news.winner)} با نتیجه ${score} ${name(news.loser)} را برد.`;
    },
    'news.game.cupSudden': news => `فینال ${event(news.cup)} به مرگ ناگهانی کشید!`,
    'news.game.cupChampion': news =>
      news.winner
        ? `${name(news.winner)} قهرمان ${event(news.cup)} شد!`
        : `${event(news.cup)} بدون قهرمان تمام شد.`,
    'news.game.leagueWinner': news => `${name(news.winner)} این هفته قهرمان ${event(news.league)} شد.`,
    'news.game.topArenaStreak': news =>
      told`${name(news.player)} در آرنای برتر ${news.wins} بار پشت سر هم برد.`,
    'news.collectionFind': news => {
      // Without an item name the sentence cannot be built, so the message's own text is shown, or
      // nothing if it has none.
      if (!news.itemName) return String(news.text ?? '');
      // The look brings its own leading blank and brackets, so leaving it out leaves no gap.
      const look = news.look ? ` (${news.look})` : '';
      // A tier without a Persian name appears as it was sent.
      const tier = rarityNames[String(news.tier)] ?? news.tier;
      // The finder is tested with `||`, so an empty name also becomes "a player"; `??` would let
      // the empty string through.
      return told`${name(news.who || 'یک بازیکن')} آیتم ${name(news.itemName)}${look} (${tier}) شماره ${news.serial} را پیدا کرد!`;
    },
    'news.knockoutChampion': news =>
      `${name((news.winner ?? news.name ?? news.player) || 'یک بازیکن')} قهرمان جام حذفی شد!`,
    'fun.teamResultWin': news => {
      // The sentence has the winner as its subject, so names and score come from the winner's
      // telling and not from the home and away fields.
      const { winner, rival, score } = asTheWinnerTells(news);
      return `${name(winner)} با نتیجه ${isolateLtr(score)} مقابل ${name(rival)} برد (${funRules(news)})`;
    },
    'fun.teamResultLeft': news => {
      // Here the one who left is the subject, so the score is the rival's telling of it. Using
      // `score` would turn the result round for the player named first.
      const { winner, rival, rivalScore } = asTheWinnerTells(news);
      return `${name(rival)} با نتیجه ${isolateLtr(rivalScore)} از مسابقه مقابل ${name(winner)} رفت (${funRules(news)})`;
    },
    'fun.teamResultDraw': news =>
      `تساوی ${isolateLtr(told`${news.homeScore}–${news.awayScore}`)}: ${name(news.home)} مقابل ${name(news.away)} (${funRules(news)})`,
  },
};

/**
 * The hub's `rounds` start with the final at index 0, while `cupStages` has it at index 1. An
 * index for one list therefore points one round off in the other.
 */
export const newsHubTexts: TwinOf<typeof english.newsHubTexts> = {
  sub: 'رویدادها، جام‌ها و به‌روزرسانی‌ها',
  featured: 'ویژه',
  tabs: { all: 'همه', events: 'رویدادها', matches: 'جام‌ها و بازی‌ها', updates: 'به‌روزرسانی‌ها' },
  catBadge: { events: 'رویداد', matches: 'جام', updates: 'به‌روزرسانی' },
  emptyFilter: 'هنوز خبری در این دسته نیست.',
  showAll: 'نمایش همهٔ خبرها',
  cta: {
    cup: 'رفتن به جام',
    knockout: 'رفتن به جام حذفی',
    locker: 'رفتن به رختکن',
    pass: 'رفتن به رویداد',
    league: 'دیدن لیگ',
    ranks: 'دیدن رده‌بندی',
  },
  rounds: ['فینال', 'نیمه‌نهایی', 'یک‌چهارم نهایی', 'یک‌هشتم نهایی', 'دور 32 نفره', 'دور 64 نفره'],
  headlines: {
    // The headline functions insert the cup or league name exactly as they get it. Any direction
    // marks have to be in the argument already.
    cupSoon: cup => `${cup} به‌زودی شروع می‌شود`,
    cupCancelled: cup => `خبر تازه از ${cup}`,
    cupFinal: cup => `فینال بزرگ ${cup}`,
    // The round stands before the cup, as Persian word order asks: "semi-final" and then the cup's
    // name.
    cupResult: (cup, round) => `${round} ${cup}`,
    cupSudden: cup => `مرگ ناگهانی در ${cup}!`,
    cupChampion: cup => `نتیجهٔ نهایی ${cup}`,
    leagueWinner: league => `قهرمان هفتهٔ ${league}`,
    topArenaStreak: 'بردهای پیاپی در آرنای برتر',
  },
  context: {
    cupSoon: 'پیش از سوت شروع به استادیوم جام برو تا در قرعه‌کشی باشی.',
    cupCancelled: 'این بار بازیکن کافی نبود. چشم‌به‌راه جام بعدی باش.',
    cupFinal: 'فقط دو فینالیست مانده‌اند. جدول را باز کن و مسیرشان را ببین.',
    cupResult: 'تکلیف یک بازی دیگر جدول روشن شد. ببین چه کسی بالا رفت.',
    cupSudden: 'فینال به مرگ ناگهانی کشید: یک ضربهٔ ازدست‌رفته می‌تواند کار را تمام کند.',
    cupChampionWin: 'قهرمان تازه جام را بالای سر برد. بعدی می‌تواند مال تو باشد.',
    cupChampionNone: 'این دوره بدون قهرمان تمام شد. دورهٔ بعد از نو شروع می‌شود.',
    leagueWinner: 'جدول‌های هفته بسته شد و هفتهٔ تازهٔ لیگ شروع شده است.',
    topArenaStreak: 'یک نفر در آرنای برتر پشت سر هم می‌برد. چه کسی جلویش را می‌گیرد؟',
    updateLocker: 'برای دیدن تجهیزات تازه به رختکن سر بزن.',
    defaultEvent: 'رویدادهای رسمی تاولو Zorv، جام‌های هفتگی و به‌روزرسانی‌های مهم بازی را همین‌جا دنبال کن.',
  },
  lockerStory: { title: 'تازه‌های رختکن', text: 'گزیده‌های این هفته رسیدند و بعضی‌هایشان تخفیف دارند.' },
};
