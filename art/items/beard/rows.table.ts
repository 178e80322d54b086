import { palettes } from '../palettes.table.ts';
import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, 'Viking Beard', '30 cash, 10 days, boys only, 1/1/1', { colours: palettes.viking }],
  [2, 'Goatee', '10 cash, 30 days, boys only', {}],
  [3, ['Full Beard', 'ریش پر'], '20 cash, 30 days, boys only', {}],
  [4, ['Handlebar', 'سبیل تاب‌داده'], '25 cash, 30 days, boys only', {}],
  [5, 'Sideburns', '5 cash, 30 days, boys only', {}],
  [6, 'Moustache', '60 gold, boys only', {}],
  [7, ['Pencil Moustache', 'سبیل قیطانی'], '120 gold, boys only', {}],
  [8, 'Short Beard', '20 gold, boys only', {}],
  [9, ['Horseshoe', 'سبیل نعلی'], '15 cash, 30 days, boys only', {}],
  [10, 'Lumberjack Beard', '20 cash, 30 days, boys only', {}],
  [11, 'Sage Beard', '40 cash, 30 days, boys only', {}],
  [12, ['Soul Patch', 'ریش زیر لب'], '249 gold, boys only', {}],
  [13, 'Golden Beard', '9999 cash, boys only', {}],
  [14, 'Bubble Beard', '50 cash, 10 days, boys only', {}],
];
