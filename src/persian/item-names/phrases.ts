// Names of several words that are translated as a whole. They are applied in this order, so the earlier of two
// that overlap is used.
import { clubNamesFa } from '../club-names.ts';

type Phrase = [english: string, persian: string];

/**
 * A name with an accent or an apostrophe is matched letter by letter, so the spellings with and
 * without the circumflex each need an entry.
 */
const countries: Phrase[] = [
  ['South Korea', 'کرهٔ جنوبی'],
  ['United States', 'ایالات متحده'],
  ["Côte d'Ivoire", 'ساحل عاج'],
  ["Cote d'Ivoire", 'ساحل عاج'],
  ['South Africa', 'آفریقای جنوبی'],
  ['Saudi Arabia', 'عربستان سعودی'],
  ['United Arab Emirates', 'امارات متحدهٔ عربی'],
  ['New Zealand', 'نیوزیلند'],
  ['Costa Rica', 'کاستاریکا'],
  ['Northern Ireland', 'ایرلند شمالی'],
];

/**
 * The clubs keep the order of their table, so there a longer name has to stand before a shorter
 * one that it contains.
 */
const clubs: Phrase[] = Object.entries(clubNamesFa);

/**
 * The order counts within this list too: in "Cracked Ice King", "Ice King" comes first and takes
 * the word "Ice", so "Cracked Ice" no longer matches. A hyphen and a space are different
 * characters here, which is why "Tie-Dye" and "Tie Dye" both appear.
 */
const things: Phrase[] = [
  ['God of Wealth', 'خدای ثروت'],
  ['God Erlang', 'ایزد ارلانگ'],
  ['Plague Doctor', 'پزشک طاعون'],
  ['Young Wizard', 'جادوگر جوان'],
  ['Ice King', 'شاه یخی'],
  ['Frost Giant', 'غول یخی'],
  ['Big Bear', 'خرس بزرگ'],
  ['Christmas Bear', 'خرس کریسمس'],
  ['Peking Opera', 'اپرای پکن'],
  ['Santa Claus', 'بابانوئل'],
  ['China Doll', 'عروسک چینی'],
  ['Lion Dance', 'رقص شیر'],
  ['Pink Rabbit', 'خرگوش صورتی'],
  ['Blue Bunny', 'خرگوش آبی'],
  ['Punk Pig', 'خوک پانک'],
  ['Battle Armor', 'زره نبرد'],
  ['Chemical Soldier', 'سرباز شیمیایی'],
  ['Forest Spirit', 'روح جنگل'],
  ['Tomb Mummy', 'مومیایی مقبره'],
  ['Golden Glory', 'شکوه طلایی'],
  ['Bare Skinned', 'بی‌پیراهن'],
  ['Night Runner', 'دونده شب'],
  ['Training Stripes', 'تمرین راه‌راه'],
  ['Basic Grip', 'ساده'],
  ['Street Sneakers', 'کتانی خیابانی'],
  ['Dragon Claws', 'پنجهٔ اژدها'],
  ['Golden Lion', 'شیر طلایی'],
  ['Mary Janes', 'کفش مری جین'],
  ['Go-Go Boots', 'چکمه گوگو'],
  ['Jack-o-Lantern', 'کدوی هالووین'],
  ['Tic-Tac-Toe', 'دوز'],
  ['Ping Pong', 'پینگ‌پنگ'],
  ['Yin Yang', 'یین و یانگ'],
  ['X-Ray', 'اشعه ایکس'],
  ['Cotton Candy', 'پشمک'],
  ['Hot Air', 'بالنی'],
  ['Lava Lamp', 'چراغ گدازه'],
  ['Stained Glass', 'شیشه‌رنگی'],
  ['Snow Globe', 'گوی برفی'],
  ['Crystal Ball', 'گوی بلورین'],
  ['Choc Chip', 'کلوچهٔ شکلاتی'],
  ['Eight Ball', 'توپ هشت'],
  ['Full Moon', 'ماه کامل'],
  ['Sugar Skull', 'جمجمهٔ شکری'],
  ['Cracked Ice', 'یخ ترک‌خورده'],
  ['Tie-Dye', 'رنگین‌کمانی'],
  ['Tie Dye', 'رنگین‌کمانی'],
  ['Flip Flops', 'دمپایی لاانگشتی'],
  ['High Tops', 'کتانی ساق‌دار'],
  ['All Star', 'ستارگان'],
  ['T-Shirt', 'تی‌شرت'],
  ['Oil Slick', 'لکهٔ نفت'],
  ['Eye of Horus', 'چشم هوروس'],
  ['Moon and Star', 'ماه و ستاره'],
  ['Nesting Doll', 'عروسک تودرتو'],
  ['Candy Cane', 'عصای آب‌نباتی'],
];

/** These names have accents, which the dictionary doesn't know. */
const accentedCountries: Phrase[] = [
  ['Curaçao', 'کوراسائو'],
  ['Türkiye', 'ترکیه'],
];

/**
 * The word boundaries keep "Ice King" from matching inside "Nice King". They know only ASCII
 * letters, so a name that begins or ends with an accented letter would not match. The first
 * apostrophe of a name matches straight or curly. Names go into the pattern unescaped, so a new
 * one must not contain characters with a meaning in regular expressions. With the g flag, test and
 * exec would remember their position between calls; replace starts afresh.
 */
export const phraseRulesFa = [...countries, ...clubs, ...things, ...accentedCountries].map(
  ([english, persian]) => [new RegExp(`\\b${english.replace("'", "['’]")}\\b`, 'gi'), persian] as const,
);
