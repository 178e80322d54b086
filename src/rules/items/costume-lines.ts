// The costumes: how each is unlocked, and which kind of player it suits.
import { boyVariantOf, itemId } from './ids.ts';
import { type ItemStats, itemStats } from './stats.ts';

export type Archetype = 'power' | 'curve' | 'defence' | 'balanced';
export type ItemAchievement = 'legend_victor' | 'cup_champion' | 'boss_slayer' | 'wins_milestone';
export type ClassicSeason = 'halloween' | 'christmas';

export type CostumeLine = {
  /** The id of the costume's kit. */
  id: string;
  /**
   * Taken from the list a row stands in, not from the row itself.
   */
  archetype: Archetype;
  unlockChannel: 'shop' | 'luckyBox' | 'wheel' | 'league' | 'level' | 'achievement';
  minLevel: number;
  minLeague?: number;
  outfitId?: string;
  classicSeasonal?: ClassicSeason;
  achievement?: ItemAchievement;
  wholeSetUnlock: boolean;
  bannedFromLuckyBox: boolean;
};

/**
 * Each archetype shares out the same total of 24, such as 11 + 7 + 6 or 3 × 8, in the order
 * attack, curve, defence. Raising one number without lowering another breaks that balance.
 */
export const archetypeStats: Readonly<Record<Archetype, Readonly<ItemStats>>> = {
  power: itemStats(11, 7, 6),
  curve: itemStats(7, 11, 6),
  defence: itemStats(6, 7, 11),
  balanced: itemStats(8, 8, 8),
};

/**
 * The fields a row may set for itself. All are optional and tied to no channel, so the types don't
 * notice a 'league' row that lacks minLeague.
 */
type Terms = Partial<Pick<CostumeLine, 'minLevel' | 'minLeague' | 'classicSeasonal' | 'achievement'>>;
/**
 * Kit and outfit are bare numbers that lineOf turns into ids. A null outfit gives a line without
 * outfitId.
 */
type Row = [channel: CostumeLine['unlockChannel'], kit: number, outfit: number | null, terms?: Terms];

/**
 * Of twin kits only the boy's number may stand here, because costumeLineOf turns an id into the
 * boy's before it searches. A row with 199 serves both twins, but one with 200 would never be
 * found.
 */
const rows: Record<Archetype, Row[]> = {
  power: [
    ['shop', 117, 59],
    ['shop', 119, null, { minLevel: 3 }],
    ['shop', 137, 64, { minLevel: 5 }],
    ['shop', 134, 61, { minLevel: 8 }],
    ['shop', 140, 67, { minLevel: 10 }],
    ['shop', 146, 71, { minLevel: 12 }],
    ['shop', 157, 79, { minLevel: 18, minLeague: 3 }],
    ['shop', 158, 80, { minLevel: 22, minLeague: 4 }],
    ['luckyBox', 156, 78],
    ['luckyBox', 171, 92],
    ['wheel', 205, 5],
    ['wheel', 201, 48],
    ['league', 211, 2, { minLeague: 5 }],
    ['level', 151, 73, { minLevel: 15 }],
    ['achievement', 162, 84, { achievement: 'legend_victor' }],
  ],
  curve: [
    ['shop', 77, 52],
    ['shop', 99, 54, { minLevel: 3 }],
    ['shop', 114, 57, { minLevel: 5 }],
    ['shop', 133, 60, { minLevel: 8 }],
    ['shop', 143, 70, { minLevel: 10 }],
    ['shop', 152, 74, { minLevel: 12 }],
    ['shop', 154, 76, { minLevel: 16, minLeague: 3 }],
    ['shop', 98, 53, { minLevel: 20, minLeague: 3 }],
    ['luckyBox', 116, null],
    ['luckyBox', 142, 69],
    ['luckyBox', 170, 91],
    ['luckyBox', 176, null],
    ['wheel', 209, 3],
    ['wheel', 174, 95],
    ['league', 113, 56, { minLeague: 4 }],
    ['level', 166, 87, { minLevel: 25 }],
    ['achievement', 138, 65, { achievement: 'cup_champion' }],
  ],
  defence: [
    ['shop', 136, 63],
    ['shop', 139, 66, { minLevel: 3 }],
    ['shop', 148, 72, { minLevel: 6 }],
    ['shop', 153, 75, { minLevel: 8 }],
    ['shop', 155, 77, { minLevel: 10 }],
    ['shop', 159, 81, { minLevel: 14, minLeague: 2 }],
    ['shop', 167, 88, { minLevel: 18, minLeague: 3, classicSeasonal: 'halloween' }],
    ['shop', 165, 86, { minLevel: 24, minLeague: 4 }],
    ['luckyBox', 183, null],
    ['luckyBox', 177, null],
    ['luckyBox', 161, 83],
    ['wheel', 207, 4],
    ['wheel', 172, 93],
    ['league', 164, 85, { minLeague: 5 }],
    ['level', 173, 94, { minLevel: 35 }],
    ['achievement', 160, 82, { achievement: 'boss_slayer' }],
  ],
  balanced: [
    ['shop', 118, null],
    ['shop', 65, 49],
    ['shop', 66, 50],
    ['shop', 100, 55, { minLevel: 5 }],
    ['shop', 73, 51, { minLevel: 8 }],
    ['shop', 135, 62, { minLevel: 12, classicSeasonal: 'christmas' }],
    ['shop', 168, 89, { minLevel: 16, minLeague: 2, classicSeasonal: 'christmas' }],
    ['shop', 175, 96, { minLevel: 20, minLeague: 3 }],
    ['luckyBox', 105, null],
    ['luckyBox', 141, 68],
    ['luckyBox', 169, 90],
    ['wheel', 199, 47],
    ['wheel', 198, 46],
    ['league', 213, 1, { minLeague: 6 }],
    ['level', 203, 6, { minLevel: 40 }],
    ['achievement', 115, 58, { achievement: 'wins_milestone' }],
  ],
};

/**
 * Turns a row into a full line. In the power list, ['level', 151, 73, { minLevel: 15 }] becomes
 * kit-151 with outfit-073, minLevel 15 and both flags true.
 */
const lineOf = (archetype: Archetype, [unlockChannel, kit, outfit, terms]: Row): CostumeLine => {
  // A costume that is earned is unlocked as a whole, and can't be won by luck instead.
  const earned = unlockChannel === 'level' || unlockChannel === 'achievement';
  // The terms come after the default minLevel so that a row's own level replaces the 1. Missing
  // terms and a null outfit spread nothing, so those keys are absent rather than undefined.
  return {
    id: itemId('kit', kit),
    archetype,
    unlockChannel,
    minLevel: 1,
    ...terms,
    ...(outfit !== null && { outfitId: itemId('outfit', outfit) }),
    wholeSetUnlock: earned,
    bannedFromLuckyBox: earned,
  };
};

export const costumeLines: readonly Readonly<CostumeLine>[] = (Object.keys(rows) as Archetype[]).flatMap(
  archetype => rows[archetype].map(row => lineOf(archetype, row)),
);

/**
 * A kit may appear only once across the four lists: of two lines with the same id, the map would
 * keep the later one.
 */
const lineByKit = new Map(costumeLines.map(line => [line.id, line]));

/**
 * Accepts either twin: kit-200 is looked up as kit-199, and kit-210 as kit-209. An id that isn't a
 * costume's kit, such as a glove's, gives null.
 */
export const costumeLineOf = (id: string): Readonly<CostumeLine> | null =>
  lineByKit.get(boyVariantOf(id)) ?? null;
