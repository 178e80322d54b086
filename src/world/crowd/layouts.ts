import table from '../../data/crowd-layouts.json' with { type: 'json' };
import type { Plan } from '../models/plan.ts';

/** Ground plans of the stands: flat triples of a card's number and one of its points (x, z). */
export const crowdLayouts: Readonly<Record<string, readonly number[]>> = table.layouts;

/** How high a card bobs, in metres, by its number. */
export const crowdCardPeaks: readonly number[] = table.peaks;
export const crowdCardNames: readonly string[] = table.names;

export type GroundPoint = readonly [x: number, z: number];

/** The card of a ground plan that lies closest to a card's corners. */
export const matchCardToLayout = (
  layout: readonly number[],
  corners: readonly GroundPoint[],
): { card: number; error: number } => {
  const candidates = new Set<number>();
  for (const corner of corners) {
    const nearest = nearestPoint(layout, corner);
    if (nearest.card >= 0) candidates.add(nearest.card);
  }
  let best = { card: -1, error: Infinity };
  for (const card of candidates) {
    const error = Math.max(...corners.map(corner => nearestPoint(layout, corner, card).distance));
    if (error < best.error) best = { card, error };
  }
  return best;
};

/** Compares squared distances, which is quicker: this runs a million times for each stadium. */
const nearestPoint = (layout: readonly number[], [x, z]: GroundPoint, onlyCard?: number) => {
  let card = -1;
  let square = Infinity;
  for (let at = 0; at < layout.length; at += 3) {
    if (onlyCard !== undefined && layout[at] !== onlyCard) continue;
    const dx = layout[at + 1] - x;
    const dz = layout[at + 2] - z;
    const other = dx * dx + dz * dz;
    if (other >= square) continue;
    card = layout[at];
    square = other;
  }
  return { card, distance: Math.sqrt(square) };
};

const mostError = 5;

/** The ground plan that a stadium's stands follow, or null when it has no fans. */
export function* chooseLayout(cards: readonly (readonly GroundPoint[])[]): Plan<string | null> {
  let best: { name: string | null; score: number } = { name: null, score: Infinity };
  if (cards.length === 0) return best.name;
  for (const [name, layout] of Object.entries(crowdLayouts)) {
    const score = cards.reduce(
      (sum, corners) => sum + Math.min(mostError, matchCardToLayout(layout, corners).error),
      0,
    );
    if (score < best.score) best = { name, score };
    yield;
  }
  return best.name;
}
