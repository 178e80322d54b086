import table from '../../data/crowd-layouts.json' with { type: 'json' };

/** Ground plans of the stands: flat triples of a card's number and one of its points (x, z). */
export const crowdLayouts: Readonly<Record<string, readonly number[]>> = table.layouts;

/** How high a card bobs, in metres, by its number. */
export const crowdCardPeaks: readonly number[] = table.peaks;
export const crowdCardNames: readonly string[] = table.names;

export type GroundPoint = readonly [x: number, z: number];

/** The card of a ground plan on which a card's corners lie best. */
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

const nearestPoint = (layout: readonly number[], [x, z]: GroundPoint, onlyCard?: number) => {
  let nearest = { card: -1, distance: Infinity };
  for (let at = 0; at < layout.length; at += 3) {
    const card = layout[at];
    if (onlyCard !== undefined && card !== onlyCard) continue;
    const distance = Math.hypot(layout[at + 1] - x, layout[at + 2] - z);
    if (distance < nearest.distance) nearest = { card, distance };
  }
  return nearest;
};

const mostError = 5;

/** The ground plan that a stadium's stands follow, or null when it has no fans. */
export const chooseLayout = (cards: readonly (readonly GroundPoint[])[]): string | null => {
  let best: { name: string | null; score: number } = { name: null, score: Infinity };
  if (cards.length === 0) return best.name;
  for (const [name, layout] of Object.entries(crowdLayouts)) {
    const score = cards.reduce(
      (sum, corners) => sum + Math.min(mostError, matchCardToLayout(layout, corners).error),
      0,
    );
    if (score < best.score) best = { name, score };
  }
  return best.name;
};
