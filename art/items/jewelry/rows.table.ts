import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, ['Gold Chain', 'زنجیر طلا'], '250 cash, 10 days, girl cut', {}],
  [2, ['Pearl Necklace', 'گردنبند مروارید'], '100 cash, 10 days, girl cut', {}],
  [3, ['Winner Medal', 'مدال قهرمانی'], '100 cash, 10 days, hidden, girl cut', {}],
  [4, ['Shark Tooth', 'گردنبند دندان کوسه'], '150 cash, 10 days', {}],
  [5, ['Flower Garland', 'حلقهٔ گل'], '100 cash, 10 days', {}],
  [6, ['Whistle', 'سوت گردنی'], '180 cash, 10 days', {}],
  [7, ['Paisley Shawl', 'شال بته‌جقه'], '200 cash, 10 days', {}, ['A warm red shawl with a paisley border.', 'شالی گرم و قرمز با حاشیهٔ بته‌جقه.']],
];
