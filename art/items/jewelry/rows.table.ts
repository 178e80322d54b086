import type { Row } from '../row.ts';
import type { Design } from './designs.ts';

// biome-ignore format: a table
export const rows: Row<Design>[] = [
  [1, ['Gold Chain', 'زنجیر طلا'], '250 cash, 10 days, girl cut', 'chain'],
  [2, ['Pearl Necklace', 'گردنبند مروارید'], '100 cash, 10 days, girl cut', 'pearls'],
  [3, ['Winner Medal', 'مدال قهرمانی'], '100 cash, 10 days, hidden, girl cut', 'medal'],
  [4, ['Shark Tooth', 'گردنبند دندان کوسه'], '150 cash, 10 days', 'tooth'],
  [5, ['Flower Garland', 'حلقهٔ گل'], '100 cash, 10 days', 'garland'],
  [6, ['Whistle', 'سوت گردنی'], '180 cash, 10 days', 'whistle'],
  [7, ['Paisley Shawl', 'شال بته‌جقه'], '200 cash, 10 days', 'shawl', ['A warm red shawl with a paisley border.', 'شالی گرم و قرمز با حاشیهٔ بته‌جقه.']],
];
