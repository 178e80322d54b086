import type { Wear } from '../head/wear.ts';

/** The hair's own colour, and the palette of what is worn with it. */
export type Dyes = { hair: string; main: string; second: string; accent: string };
export type Design = (dyes: Dyes) => Wear;
