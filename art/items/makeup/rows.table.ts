import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, ['Ruby Lips', 'رژ یاقوتی'], '', {}, ['A deep ruby lip colour for big nights.', 'رژ یاقوتی سیر برای شب‌های بزرگ.']],
  [2, ['Coral Lips', 'رژ مرجانی'], '', {}, ['A warm coral lip colour, fresh as summer.', 'رژ مرجانی گرم، به تازگی تابستان.']],
  [3, ['Plum Lips', 'رژ آلویی'], '', {}, ['A dark plum lip colour with a velvet finish.', 'رژ آلویی تیره با جلوهٔ مخملی.']],
  [4, ['Pink Gloss', 'برق لب صورتی'], '', {}, ['A pink lip gloss with a wet shine.', 'برق لب صورتی با درخششی خیس.']],
  [5, ['Blue Lips', 'رژ آبی'], '', {}, ['An electric blue lip colour that gets noticed.', 'رژ آبی برقی که به چشم می‌آید.']],
  [6, ['Peach Blush', 'رژگونهٔ هلویی'], '100 cash, 10 days, girls only', {}],
  [7, ['Violet Shadow', 'سایهٔ بنفش'], '100 cash, 10 days, girls only', {}],
  [8, ['Gold Shadow', 'سایهٔ طلایی'], '100 cash, 10 days, girls only', {}],
  [9, ['Evening Look', 'آرایش شب'], '100 cash, 10 days, girls only', {}],
  [10, ['Glitter Cheeks', 'گونهٔ اکلیلی'], '100 cash, 10 days, girls only', {}],
  [11, ['Neon Liner', 'خط چشم نئون'], '100 cash, 10 days, girls only', {}],
  [12, ['Gothic Look', 'آرایش گوتیک'], '100 cash, 10 days, girls only', {}],
];
