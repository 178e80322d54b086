import type { Weight } from '../browser/memory.ts';

/**
 * How much each may grow between the two weighings. What a screen loads on its first visit stays for good (its
 * script and words, the figures of a match, the pictures of match items), and some screens are first visited in
 * between.
 */
const allowed = { heapKb: 12_000, nodes: 500, listeners: 300, textures: 50, geometries: 50 };
const measures = Object.keys(allowed) as (keyof typeof allowed)[];

export const hasGrown = (before: Weight, after: Weight) =>
  measures.some(name => after[name] - before[name] > allowed[name]);

export const compared = (before: Weight, after: Weight) =>
  measures.map(name => `${name} ${before[name]} → ${after[name]}`).join(', ');
