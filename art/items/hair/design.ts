import type { Wear } from '../wear.ts';

/** The hair's own colour, and the palette of what is worn with it. */
export type Dyes = { hair: string; main: string; second: string; accent: string };
export type Design = (dyes: Dyes) => Wear;

export const rainbow = ['#f0353f', '#ff8a1f', '#ffd91f', '#3fc94f', '#1fa8f0', '#4a4fe0', '#b04fe0'];
