/*
 * Holds the records of match items as plain data in two lists under one run of numbers: 1 to 7
 * have an empty design and no model, 8 to 27 are looks for the big hands. The recipe in
 * powerup.art.ts takes only `bigHands`, and hands each look to `bigHandParts`. There `form` picks
 * the shape of the hand and the first colour, darkened, closes the cuff: row 8 gets the `keeper`
 * shape and a lid in a darker #4fae3d. The joined `rows` carries both lists, so a new entry needs
 * a number that neither of them uses.
 */
import type { GloveLook } from '../glove/glove.ts';
import type { Row } from '../row.ts';

/**
 * Old records of match items, which have no model. The prices only complete the records. What a match item costs stands
 * in server/locker/shop/supplies.ts, and what it does in src/rules/items/match-items.ts.
 */
// biome-ignore format: a table
const supplies: Row[] = [
  [1, 'Banana Ball', '2 cash, key bananaball', {}],
  [2, 'Distraction', '4 gold, key fakeball', {}],
  [3, ['Winter Distraction', 'حواس‌پرتی زمستانی'], '2 gold, level 3, key fakeball_xmas', {}],
  [4, ['Spring Distraction', 'حواس‌پرتی بهاری'], '5 gold, level 5, key fakeball_spring', {}],
  [5, 'Rugby Ball', '3 cash, level 8, key rugbyball', {}],
  [6, 'Snowball', 'key snowball', {}],
  [7, 'Tomato', 'key tomato', {}],
];

/** Looks of the match item `bighand`. */
// biome-ignore format: a table
export const bigHands: Row<GloveLook>[] = [
  [8, ['Street Turf', 'چمن خیابانی'], 'common', { colours: ['#4fae3d', '#fbfbf8', '#2f7f2a'], form: 'keeper', paint: 'hoops:#43a035 specks:3,#8fd86a joints:2 cuff:steel', wear: 'strap:steel,2 ruff_leaf:3 big_football:white,black' }],
  [9, ['Foam Finger', 'انگشت اسفنجی'], 'common', { colours: ['#ffd21f', '#1f55d1', '#e5333a'], form: 'mitten', paint: 'mesh:#d9a80f one:2,white cuffBands:2,3', wear: 'pointer:1' }],
  [10, ['Cardboard Box', 'جعبهٔ مقوایی'], 'common', { colours: ['#c99a5f', '#8f6434', '#e8d6a8'], form: 'mitten', paint: 'ribs:#b5854a pillar:3,2 tips:2 cuff:2', wear: 'strap:3,red back_card:red' }],
  [11, ['Rubber Duck', 'اردک پلاستیکی'], 'common', { colours: ['#ffdf2f', '#ff8a1f', '#4fb5f0'], form: 'puffy', finish: 'gloss', paint: 'cuff:3', wear: 'duck:1,2 webs:2 round_puff:white' }],
  [12, ['Brick Wall', 'دیوار آجری'], 'common', { colours: ['#c2532f', '#f0dcc0', '#7a7f8a'], form: 'puffy', paint: 'bricks:2 cuff:3', wear: 'knuckles_rock:#a8442a trim:3' }],
  [13, ['Candy Stripe', 'نوار آب‌نباتی'], 'rare', { colours: ['#fdfdfd', '#e5232d', '#1f9e4f'], form: 'puffy', finish: 'gloss', paint: 'candy:2,3', wear: 'roll:2 wrist_bow:3' }],
  [14, ['Jungle Vine', 'پیچک جنگلی'], 'rare', { colours: ['#2f7f3a', '#8fd13d', '#6b4024'], form: 'long', paint: 'leaves:2,#1a5a2a cuff:3', wear: 'vine:2 ruff_leaf:2 back_flower:#ff5f8f,gold' }],
  [15, ['Ocean Wave', 'موج اقیانوس'], 'rare', { colours: ['#1260c9', '#5fd8ff', '#ffffff'], form: 'keeper', finish: 'gloss', paint: 'blend:3,2,1 waves:3,2', wear: 'round_puff:3 crest_fin:2 wrist_star:#ff8a5a' }],
  [16, ['Tiger Paw', 'پنجهٔ ببر'], 'rare', { colours: ['#ff8a1f', '#1d1c24', '#fff4e0'], form: 'puffy', paint: 'tiger:2 palm:3 paw:pink', wear: 'tips_claw:3 roll:3' }],
  [17, ['Pixel Arcade', 'بازی پیکسلی'], 'rare', { colours: ['#22184f', '#2fe0c8', '#ff4f9a'], form: 'keeper', finish: 'glow', paint: 'squares:2,3', wear: 'strap:black,gold big_heart:red' }],
  [18, ['Toxic Slime', 'لجن سمی'], 'epic', { colours: ['#7dff2f', '#2f9a14', '#5a1f8f'], form: 'puffy', finish: 'glow', paint: 'holes:2,#d6ff7a cuff:3', wear: 'tips_drop:1 round_drop:1 back_skull:white,3' }],
  [19, ['Neon Circuit', 'مدار نئونی'], 'epic', { colours: ['#101226', '#2fe8ff', '#ff2fc8'], form: 'padded', finish: 'glow', paint: 'circuit:2,3 lights:2', wear: 'strap:1,3 halo:3 back_lamp:2,steel' }],
  [20, ['Frost Crystal', 'بلور یخ'], 'epic', { colours: ['#8fd8ff', '#f2fcff', '#2f7fe0'], form: 'gauntlet', finish: 'gloss', paint: 'facets:2,3', wear: 'tips_crystal:2 rim_crystal:1 big_snowflake:white' }],
  [21, ['Stone Golem', 'غول سنگی'], 'epic', { colours: ['#858a86', '#4a4f4c', '#5fa845'], form: 'puffy', paint: 'rock:2 patches:3', wear: 'knuckles_rock:#a5aaa5 round_rock:1 nails_rock:1 back_gem:#2fe0d0,2' }],
  [22, ['Molten Core', 'هستهٔ مذاب'], 'legendary', { colours: ['#2a1618', '#ff5a14', '#ffd23d'], form: 'puffy', finish: 'glow', paint: 'rock:2', wear: 'rim_flame:2,3 big_sun:3,2 nails_rock:1' }],
  [23, ['Royal Gold', 'طلای شاهانه'], 'legendary', { colours: ['#ffc629', '#fff0a8', '#8f1230'], form: 'gauntlet', finish: 'metal', paint: 'blend:2,1,#d99a14 cuff:3', wear: 'roll:white big_crown:2,blue sides_leaf:1' }],
  [24, ['Steel Mecha', 'ربات فولادی'], 'legendary', { colours: ['#aab6c9', '#2a3247', '#ff4a2f'], form: 'gauntlet', finish: 'metal', paint: 'plates:2,2 joints:2 cuffBands:2,gold', wear: 'back_lamp:3,2 sides_pipe:silver,3 knuckles_stud:2 wrist_gear:gold,2' }],
  [25, ['Thunder Storm', 'توفان تندر'], 'legendary', { colours: ['#2a3a7a', '#ffe94a', '#8f9ac4'], form: 'padded', finish: 'glow', paint: 'mist:3,#141a3a lights:2', wear: 'strap:3,2 round_puff:#c4cbe8 big_bolt:2 sides_bolt:2' }],
  [26, ['Cosmic Void', 'خلأ کیهانی'], 'mythic', { colours: ['#0e0826', '#8a2ff0', '#ff4fc8'], form: 'puffy', finish: 'glow', paint: 'nebula:2,3', wear: 'halo:3 big_planet:#2fd0ff,gold tips_sparkle:white rim_crystal:2' }],
  [27, ['Dragon Fire', 'آتش اژدها'], 'mythic', { colours: ['#c4141f', '#4a0810', '#ffc933'], form: 'gauntlet', finish: 'glow', paint: 'scales:2,#ff8a1f', wear: 'tips_claw:3 sides_batWing:#8f1220 rim_flame:#ff6a14,3 back_gem:#ffb01f,3 crest_spike:3' }],
];

/**
 * The supplies can be reached only through this list, as they aren't exported by themselves. The
 * numbers stay in rising order because the supplies come first. The list has the general `Row`
 * type, which no longer says that a design is a glove's look, so code that builds models should
 * take `bigHands`. A look added there shows up here as well and also gets a model, while a supply
 * added above gets a record only.
 */
export const rows: Row[] = [...supplies, ...bigHands];
