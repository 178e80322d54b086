import type { Row } from '../row.ts';
import type { Design } from './designs.ts';

// biome-ignore format: a table
export const rows: Row<Design>[] = [
  [1, ['Star Pin', 'سنجاق ستاره'], '120 cash, 10 days', 'star'],
  [2, ['Heart Pin', 'سنجاق قلب'], '100 cash, 10 days', 'heart'],
  [3, ['Rosette Pin', 'سنجاق روبان'], '100 cash, 10 days, hidden', 'rosette'],
  [4, ['Smiley Pin', 'سنجاق لبخند'], '150 cash, 10 days', 'smiley'],
  [5, ['Rose Pin', 'سنجاق گل رز'], '100 cash, 10 days', 'rose'],
  [6, ['Trophy Pin', 'سنجاق جام'], '180 cash, 10 days, hidden', 'trophy'],
  [7, ['Little Wings', 'بال‌های کوچک'], '200 cash, 10 days', 'wings', ['A pair of small white wings for your back.', 'یک جفت بال کوچک سفید برای پشتت.']],
  [8, ['Hero Cape', 'شنل قهرمان'], '250 cash, 10 days', 'cape', ['A short red cape for last-minute heroes.', 'شنلی کوتاه و قرمز برای قهرمان‌های دقیقهٔ آخر.']],
];
