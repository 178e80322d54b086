import type { Row } from '../row.ts';
import type { BeardLook } from './beards.ts';

// biome-ignore format: a table
export const rows: Row<BeardLook>[] = [
  [1, 'Viking Beard', '30 cash, 10 days, boys only, 1/1/1', { cut: 'viking', hair: '#d9731f' }],
  [2, 'Goatee', '10 cash, 30 days, boys only', { cut: 'goatee', hair: '#33200f' }],
  [3, ['Full Beard', 'ریش پر'], '20 cash, 30 days, boys only', { cut: 'full', hair: '#26191a' }],
  [4, ['Handlebar', 'سبیل تاب‌داده'], '25 cash, 30 days, boys only', { cut: 'handlebar', hair: '#7a3a14' }],
  [5, 'Sideburns', '5 cash, 30 days, boys only', { cut: 'sideburns', hair: '#5a2a10' }],
  [6, 'Moustache', '60 gold, boys only', { cut: 'moustache', hair: '#3a1e0e' }],
  [7, ['Pencil Moustache', 'سبیل قیطانی'], '120 gold, boys only', { cut: 'pencil', hair: '#17121a' }],
  [8, 'Short Beard', '20 gold, boys only', { cut: 'short', hair: '#4e260f' }],
  [9, ['Horseshoe', 'سبیل نعلی'], '15 cash, 30 days, boys only', { cut: 'horseshoe', hair: '#8f8a94' }],
  [10, 'Lumberjack Beard', '20 cash, 30 days, boys only', { cut: 'lumberjack', hair: '#9a3c14' }],
  [11, 'Sage Beard', '40 cash, 30 days, boys only', { cut: 'sage', hair: '#eeeef5' }],
  [12, ['Soul Patch', 'ریش زیر لب'], '249 gold, boys only', { cut: 'soulPatch', hair: '#33200f' }],
  [13, 'Golden Beard', '9999 cash, boys only', { cut: 'golden', hair: '#ffc533' }],
  [14, 'Bubble Beard', '50 cash, 10 days, boys only', { cut: 'bubbles', hair: '#eaf6ff' }],
];
