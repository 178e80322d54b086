import type { Weight } from '../browser/memory.ts';

/**
 * By how much each may grow. What stays for good: the script and words of every screen that has come, the figures of a
 * match, the power-ups' pictures, and all that the lobby's people wear, who are still bare at the first weighing. Nodes
 * and listeners end where they began, but for one screen that was left while a picture was still on its way to it.
 */
const allowed = { heapKb: 20_000, nodes: 900, listeners: 400, textures: 70, geometries: 70 };
const measures = Object.keys(allowed) as (keyof typeof allowed)[];

export const hasGrown = (before: Weight, after: Weight) =>
  measures.some(name => after[name] - before[name] > allowed[name]);

export const compared = (before: Weight, after: Weight) =>
  measures.map(name => `${name} ${before[name]} → ${after[name]}`).join(', ');
