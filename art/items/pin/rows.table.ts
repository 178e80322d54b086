import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, ['Star Pin', 'سنجاق ستاره'], '120 cash, 10 days', {}],
  [2, ['Heart Pin', 'سنجاق قلب'], '100 cash, 10 days', {}],
  [3, ['Rosette Pin', 'سنجاق روبان'], '100 cash, 10 days, hidden', {}],
  [4, ['Smiley Pin', 'سنجاق لبخند'], '150 cash, 10 days', {}],
  [5, ['Rose Pin', 'سنجاق گل رز'], '100 cash, 10 days', {}],
  [6, ['Trophy Pin', 'سنجاق جام'], '180 cash, 10 days, hidden', {}],
  [7, ['Little Wings', 'بال‌های کوچک'], '200 cash, 10 days', {}, ['A pair of small white wings for your back.', 'یک جفت بال کوچک سفید برای پشتت.']],
  [8, ['Hero Cape', 'شنل قهرمان'], '250 cash, 10 days', {}, ['A short red cape for last-minute heroes.', 'شنلی کوتاه و قرمز برای قهرمان‌های دقیقهٔ آخر.']],
];
