import { clamp01 } from '../../../base/numbers.ts';

export type Box = { left: number; top: number; right: number; bottom: number };

/** The distances in pixels over which a plate fades: before an edge, into a panel, and into a neighbour. */
const beforeEdge = 16;
const intoPanel = 10;
const intoNeighbour = 24;

export const edgeFade = (box: Box, span: Pick<Box, 'left' | 'right'>, obstacles: readonly Box[]) => {
  let opacity = Math.min(box.left - span.left, span.right - box.right) / beforeEdge;
  for (const { left, top, right, bottom } of obstacles) {
    const apart = Math.max(left - box.right, box.left - right, top - box.bottom, box.top - bottom);
    opacity = Math.min(opacity, 1 + apart / intoPanel);
  }
  return clamp01(opacity);
};

/** When two plates overlap, the one further from the middle fades. This sorts the list. */
export const overlapFade = (plates: { box: Box; opacity: number }[], centre: number) => {
  const offCentre = ({ left, right }: Box) => Math.abs((left + right) / 2 - centre);
  plates.sort((a, b) => offCentre(a.box) - offCentre(b.box));
  for (const plate of plates) {
    for (const nearer of plates) {
      if (nearer === plate) break;
      if (nearer.opacity === 0) continue;
      const overlap = Math.min(plate.box.right, nearer.box.right) - Math.max(plate.box.left, nearer.box.left);
      plate.opacity = Math.min(plate.opacity, clamp01(1 - overlap / intoNeighbour));
    }
  }
};

/**
 * How far a plate hangs below its anchor, and how far above the floor it stays. A tablet has more room for both.
 */
export const plateMargins = (width: number, height: number, floor: number) => {
  const isTall = height >= 600 && width / height < 1.65;
  const atBottom = Math.abs(height - floor) <= 2;
  return {
    drop: isTall ? Math.round(height * 0.12) : 0,
    gap: isTall && atBottom ? Math.max(10, Math.round(height * 0.045)) : 10,
  };
};
