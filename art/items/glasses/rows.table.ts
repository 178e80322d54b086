import type { Row } from '../row.ts';
import type { GlassesLook } from './glasses.ts';

// biome-ignore format: a table
export const rows: Row<GlassesLook>[] = [
  [1, ['Round Glasses', 'عینک گرد'], '80 cash, 10 days', { frame: 'round' }],
  [2, ['Black Shades', 'عینک دودی'], '150 gold, 30 days', { frame: 'shades' }],
  [3, ['Aviators', 'خلبانی'], '120 cash, 10 days', { frame: 'aviators' }],
  [4, ['Heart Glasses', 'عینک قلبی'], '100 cash, 10 days', { frame: 'hearts' }],
  [5, ['Sport Visor', 'نقاب ورزشی'], '150 cash, 10 days', { frame: 'visor' }],
  [6, ['Star Glasses', 'عینک ستاره‌ای'], '200 cash, 10 days', { frame: 'stars' }],
  [7, ['Monocle', 'تک‌چشمی'], '3500 gold, 30 days', { frame: 'monocle' }],
  [8, ['Swim Goggles', 'عینک شنا'], '90 cash, 10 days', { frame: 'goggles' }],
  [9, ['Cinema Glasses', 'عینک سه‌بعدی'], '300 cash, 10 days', { frame: 'cinema' }, ['Cardboard glasses with one red and one blue lens.', 'عینکی مقوایی با یک شیشهٔ قرمز و یک شیشهٔ آبی.']],
];
