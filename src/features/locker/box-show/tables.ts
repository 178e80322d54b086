import type { Rarity } from '../../../rules/items/catalogue.ts';
import type { BoxColour } from '../../../rules/money/rewards.ts';

/** The notes of each tier's chime in hertz, played one after another as the lid opens. */
export const RARITY_CHIMES: Record<Rarity, number[]> = {
  common: [523.25, 659.25],
  rare: [523.25, 659.25, 783.99],
  epic: [587.33, 739.99, 880, 1174.66],
  legendary: [523.25, 659.25, 783.99, 1046.5, 1318.5],
  mythic: [261.63, 523.25, 659.25, 783.99, 1046.5, 1567.98],
};

export const RARITY_LIGHT: Record<Rarity, string> = {
  common: '#CBD5E1',
  rare: '#3D7BF2',
  epic: '#A855F7',
  legendary: '#F2B705',
  mythic: '#FF3B3B',
};

export const BOX_COLOURS: Record<BoxColour, Record<'body' | 'lid' | 'metal' | 'glow', string>> = {
  purple: { body: '#261547', lid: '#432382', metal: '#D4DEF2', glow: '#B968FF' },
  yellow: { body: '#3C270B', lid: '#C28516', metal: '#FFD54F', glow: '#FFE478' },
  red: { body: '#2C0A12', lid: '#7A1220', metal: '#FF9A62', glow: '#FF3B3B' },
};

/** When each part of the show begins, in seconds from its start. */
export const moments = { land: 0.06, insert: 0.52, turn: 0.78, burst: 1.06, settle: 1.68, end: 2.25 };

export const easeOutBack = (t: number) => 1 + 2.70158 * (t - 1) ** 3 + 1.70158 * (t - 1) ** 2;
export const easeOutCubic = (t: number) => 1 - (1 - t) ** 3;
export const easeInOutQuad = (t: number) => (t < 0.5 ? 2 * t * t : 1 - (2 - 2 * t) ** 2 / 2);
