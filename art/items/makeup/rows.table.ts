import type { Row } from '../row.ts';
import type { MakeupLook } from './makeup.ts';

// biome-ignore format: a table
export const rows: Row<MakeupLook>[] = [
  [1, ['Ruby Lips', 'رژ یاقوتی'], '', { lips: '#c40f2e', lipShape: 'bow' }, ['A deep ruby lip colour for big nights.', 'رژ یاقوتی سیر برای شب‌های بزرگ.']],
  [2, ['Coral Lips', 'رژ مرجانی'], '', { lips: '#ff5f3a', lipShape: 'wide' }, ['A warm coral lip colour, fresh as summer.', 'رژ مرجانی گرم، به تازگی تابستان.']],
  [3, ['Plum Lips', 'رژ آلویی'], '', { lips: '#6a1a5c' }, ['A dark plum lip colour with a velvet finish.', 'رژ آلویی تیره با جلوهٔ مخملی.']],
  [4, ['Pink Gloss', 'برق لب صورتی'], '', { lips: '#ff5fb4', lipShape: 'full', wet: true }, ['A pink lip gloss with a wet shine.', 'برق لب صورتی با درخششی خیس.']],
  [5, ['Blue Lips', 'رژ آبی'], '', { lips: '#1f6fff', lipShape: 'bow', wet: true }, ['An electric blue lip colour that gets noticed.', 'رژ آبی برقی که به چشم می‌آید.']],
  [6, ['Peach Blush', 'رژگونهٔ هلویی'], '100 cash, 10 days, girls only', { blush: '#ff5f5a', lips: '#ff7a66' }],
  [7, ['Violet Shadow', 'سایهٔ بنفش'], '100 cash, 10 days, girls only', { shadow: '#8a35f0', lips: '#b85fb8' }],
  [8, ['Gold Shadow', 'سایهٔ طلایی'], '100 cash, 10 days, girls only', { shadow: '#ffd21f', lips: '#c9701f', wet: true }],
  [9, ['Evening Look', 'آرایش شب'], '100 cash, 10 days, girls only', { shadow: '#1f3a8f', liner: '#17131c', blush: '#f0506a', lips: '#d60f2a', lipShape: 'full' }],
  [10, ['Glitter Cheeks', 'گونهٔ اکلیلی'], '100 cash, 10 days, girls only', { blush: '#ff5fd0', glitter: '#7ff0ff' }],
  [11, ['Neon Liner', 'خط چشم نئون'], '100 cash, 10 days, girls only', { liner: '#5fff3d', shadow: '#12d6f0' }],
  [12, ['Gothic Look', 'آرایش گوتیک'], '100 cash, 10 days, girls only', { shadow: '#1d1626', liner: '#17131c', tears: '#17131c', lips: '#261a2e', lipShape: 'bow' }],
];
