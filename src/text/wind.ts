import { clamp } from '../base/numbers.ts';

/** How many triangles show the wind: one to three. */
export const windStrength = (strength: number): number => clamp(Math.trunc(strength) || 1, 1, 3);

/** The wind on a scale of one to ten. */
export const windLevel = (level: number): number => clamp(Math.round(level) || 1, 1, 10);
