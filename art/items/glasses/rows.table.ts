import { palettes } from '../palettes.table.ts';
import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, ['Round Glasses', 'عینک گرد'], '80 cash, 10 days', { colours: palettes.wizard }],
  [2, ['Black Shades', 'عینک دودی'], '150 gold, 30 days', {}],
  [3, ['Aviators', 'خلبانی'], '120 cash, 10 days', {}],
  [4, ['Heart Glasses', 'عینک قلبی'], '100 cash, 10 days', {}],
  [5, ['Sport Visor', 'نقاب ورزشی'], '150 cash, 10 days', {}],
  [6, ['Star Glasses', 'عینک ستاره‌ای'], '200 cash, 10 days', {}],
  [7, ['Monocle', 'تک‌چشمی'], '3500 gold, 30 days', {}],
  [8, ['Swim Goggles', 'عینک شنا'], '90 cash, 10 days', {}],
  [9, ['Cinema Glasses', 'عینک سه‌بعدی'], '300 cash, 10 days', {}, ['Cardboard glasses with one red and one blue lens.', 'عینکی مقوایی با یک شیشهٔ قرمز و یک شیشهٔ آبی.']],
];
