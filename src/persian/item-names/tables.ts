/*
 * Holds the tables for putting item names into Persian, from the most exact to the most general:
 * by item id, by the whole English name, by the variant in brackets and by the noun at the end.
 * The names of sold sticker packs are joined to the names by id and win over an entry with the
 * same id. The tables are built once, when the module loads.
 */
import byId from '../../data/item-names-fa.json' with { type: 'json' };
import { soldStickerPacks } from '../../rules/items/stickers.ts';
import { stickerPackNames } from '../sticker-packs.ts';

/** Names that were written by hand, each in its item's row under art/items/. */
export const faItemNames: Record<string, string> = {
  ...byId,
  ...Object.fromEntries(soldStickerPacks.map(({ id, name }) => [id, stickerPackNames[name]])),
};

/**
 * The keys are whole names, and capitals count. The sticker packs are spread in the middle, so
 * they replace an equal key above them and are replaced by one below.
 */
export const exactNameFa: Record<string, string> = {
  'Skin Tone 1': 'رنگ پوست ۱',
  'Skin Tone 2': 'رنگ پوست ۲',
  'Skin Tone 3': 'رنگ پوست ۳',
  'Skin Tone 4': 'رنگ پوست ۴',
  'Skin Tone 5': 'رنگ پوست ۵',
  'Skin Tone 6': 'رنگ پوست ۶',
  'Skin Tone 7': 'رنگ پوست ۷',
  'Skin Tone 8': 'رنگ پوست ۸',
  'Skin Tone 9': 'رنگ پوست ۹',
  'Death Grey': 'خاکستری مرگ',
  'Frost Giant Skin': 'پوست غول یخی',
  'Big Bear Skin': 'پوست خرس بزرگ',
  'Mummy Skin': 'پوست مومیایی',
  ...stickerPackNames,
  'Lucky Box': 'جعبه شانس',
  "Captain's Armband": 'بازوبند کاپیتانی',
  Booster: 'بوستر',
  Android: 'اندروید',
  'Robot Costume': 'لباس ربات',
  'Armadillo Shirt': 'پیراهن آرمادیلو',
  Gridiron: 'فوتبال آمریکایی',
  'Riding Coat': 'کت سوارکاری',
  'Glazed Donut': 'دونات لعابی',
  'Fresh Orange': 'پرتقال تازه',
  'Iron Shot': 'توپ آهنین',
  'Crystal Ball': 'گوی بلورین',
};

/** What stands in brackets at the end of a name. */
export const variantWordsFa: Record<string, string> = {
  fade: 'محوشونده',
  lime: 'لیمویی',
  crimson: 'زرشکی',
  emerald: 'زمردی',
  sky: 'آبی آسمانی',
  pink: 'صورتی',
  silver: 'نقره‌ای',
  carbon: 'کربنی',
  sunset: 'غروب',
  scarlet: 'مخملی قرمز',
  frost: 'یخی',
  girl: 'دخترانه',
  girls: 'دخترانه',
  boy: 'پسرانه',
  boys: 'پسرانه',
  home: 'میزبان',
  away: 'میهمان',
  gk: 'دروازه‌بان',
  keeper: 'دروازه‌بان',
  goalkeeper: 'دروازه‌بان',
};

/**
 * Each noun becomes a rule that needs a space before it and the end of the name after it. So
 * "Dragon Boots" matches only "Boots", "Goalkeeper" is not taken for "Keeper", and a name that is
 * just "Boots" matches nothing. The Persian words for Robe, Hair and Eyes already carry the ending
 * that links them to the word that follows.
 */
const typeNouns = {
  Kit: 'ست',
  Jersey: 'پیراهن',
  Shirt: 'پیراهن',
  Goalkeeper: 'دروازه‌بان',
  Keeper: 'دروازه‌بان',
  Gloves: 'دستکش',
  Glove: 'دستکش',
  Boots: 'کفش',
  Boot: 'کفش',
  Shoes: 'کفش',
  Ball: 'توپ',
  Mask: 'ماسک',
  Coat: 'کت',
  Suit: 'لباس',
  Costume: 'لباس',
  Dress: 'لباس',
  Robe: 'ردای',
  Tunic: 'لباس',
  Cloth: 'لباس',
  Hat: 'کلاه',
  Cap: 'کلاه',
  Helmet: 'کلاه‌خود',
  Beard: 'ریش',
  Hair: 'موی',
  Eyes: 'چشم‌های',
};

/** An English name ends with its noun, and the Persian one begins with it. */
export const typeNounRulesFa = Object.entries(typeNouns).map(
  ([english, persian]) => [new RegExp(`\\s+${english}$`, 'i'), persian] as const,
);
