// The basic shirts, a few old ones, and dresses.
import type { KitRow } from '../kit.ts';

// biome-ignore format: a table
export const plainKits: KitRow[] = [
  [1, ['Practice Jersey', 'پیراهن تمرین'], 'free', { colours: ['#f4f7fb', '#2f7de0', '#cfe0f5'], paint: 'yoke:3,2 trim shorts piping:3 badge:2,1' }],
  [2, ['Green Jersey', 'پیراهن سبز'], '10 gold, 1/1/1, brand', { colours: ['#2fb55a', '#ffffff', '#17753a'], paint: 'chevron:2,3 sleeves:3 trim shorts piping:3 badge:2,3' }],
  [3, ['Blue Jersey', 'پیراهن آبی'], '10 gold, 1/1/1, brand', { colours: ['#2277ff', '#ffffff', '#17357f'], paint: 'band:3,2 trim shorts:3 piping badge:2,3' }],
  [4, ['Violet Jersey', 'پیراهن بنفش'], '10 gold, girls only, 1/1/1', { colours: ['#9a55ea', '#ffffff', '#ffb3e0'], paint: 'swoosh trim shorts piping:1 badge:2,1' }],
  [5, ['Orange Jersey', 'پیراهن نارنجی'], '1 gold, level 2, 2/2/2', { colours: ['#ff8a1f', '#23263a', '#ffffff'], paint: 'sides trim shorts piping:1 badge:2,3' }],
  [6, ['Red Jersey', 'پیراهن قرمز'], '100 gold, level 3, 4/3/3', { colours: ['#ee2b2b', '#ffffff', '#a8141f'], paint: 'sash trim shorts piping:1 badge:2,1' }],
  [20, ['League Stars Home', 'پیراهن ستارگان لیگ (میزبان)'], '150 gold, 10 days, hidden, 6/6/6, brand', { colours: ['#1733a8', '#ffd23d', '#ffffff'], paint: 'rays:#2447c9 bigStar trim:3 shorts:3 piping' }],
  [21, ['League Stars Away', 'پیراهن ستارگان لیگ (میهمان)'], '150 gold, 10 days, hidden, 6/6/6, brand', { colours: ['#ffffff', '#e0262f', '#1733a8'], paint: 'stars+ trim shorts:3 piping' }],
  [22, ['Pink Practice Jersey', 'پیراهن تمرین صورتی'], 'free, girls only', { colours: ['#ff7fb6', '#ffffff', '#ffa9cd'], paint: 'yoke:3,2 trim shorts piping:3 badge:2,1' }],
  [44, 'Black Jersey', '300 gold, level 4, 5/5/4', { colours: ['#22222c', '#ffd23d', '#3c3c4c'], paint: 'pinstripes+:3 chevron trim piping badge:2,1' }],
  [67, 'Polka Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#e0262f', '#ffffff', '#1d1c24'], paint: 'dots+ trim socks', wear: 'skirt:print,2 sash:2 puffs:print', cut: 'girl' }],
  [68, 'Tennis Dress', '300 gold, 30 days, girls only, 7/7/7', { colours: ['#fbfbf8', '#1f8f5a', '#d6f02a'], paint: 'vee polo:2,3 trim piping', wear: 'skirt:1,2', cut: 'girl' }],
  [69, 'Cheerleader Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#1f4fd1', '#ffffff', '#ffd23d'], paint: 'chevron word_ZORV:3,1 trim:3 socks', wear: 'skirt:2,3 cuffs:3', cut: 'girl' }],
  [70, 'Ballet Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#ffc2d9', '#ffffff', '#ff8fb8'], paint: 'sparkles+:2,2 laces:3 socks', wear: 'tutu:1,2 puffs:2', cut: 'girl' }],
  [71, 'Sunflower Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#4aa8e8', '#ffd21f', '#5a3620'], paint: 'sunflowers+ trim socks:white', wear: 'skirt:print,2', cut: 'girl' }],
  [72, 'Denim Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#3f6fb5', '#ffffff', '#f0a03a'], paint: 'plain:2 breton+:red overalls:1,3 socks', wear: 'skirt:1,#6a96d6', cut: 'girl' }],
  [74, 'Tartan Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#b81f2d', '#143a2a', '#ffd23d'], paint: 'tartan+ polo:white,2 socks', wear: 'skirt:print,2 sleeves:print bowTie:2', cut: 'girl' }],
  [75, 'Party Dress', '20 cash, 30 days, girls only, 7/7/7', { colours: ['#5a1f9a', '#ffd23d', '#ff9fe0'], paint: 'sparkles+ trim socks:1', wear: 'gown:print,2 sash:3', cut: 'girl' }],
  [76, 'Hoodie', '300 gold, 30 days, 7/7/7', { colours: ['#8f98ab', '#ffffff', '#2a3046'], paint: 'pouch word_ZORV:2,3 shorts:3 socks', wear: 'sleeves:1 hood:1' }],
  [144, 'Founders Home', '', { colours: ['#efe4c8', '#1f4a36', '#b08a3a'], paint: 'hoops+ laces:brown trim shorts piping:3 badge:3,2', wear: 'sleeves:print' }],
  [145, 'Founders Away', '', { colours: ['#1f4a36', '#efe4c8', '#b08a3a'], paint: 'halves:#7a2a26 laces trim shorts piping:3 badge:3,2', wear: 'sleeves:1 cuffs:2' }],
  [182, 'Academy Jersey', '1000 gold, level 5, 6/6/6', { colours: ['#f6f1e2', '#7a1830', '#d9a93a'], paint: 'quarters polo:3,2 trim shorts piping:3 badge:3,2' }],
];
