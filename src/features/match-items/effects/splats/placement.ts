import type { Side } from '../../../../rules/match/seats.ts';

export const splatNames = ['tomato', 'snowball', 'pumpkin'] as const;
export type SplatName = (typeof splatNames)[number];

/**
 * `layers` is how many may lie on the screen at once, though a kick has only one so far (`perKick`,
 * rules/items/match-items.ts). One without `spot` always covers the screen in the same way.
 */
export const splatStyles = {
  tomato: { spot: true, layers: 1 },
  snowball: { spot: true, layers: 3 },
  pumpkin: { spot: false, layers: 1 },
};

type Size = { w: number; h: number };

/** The part of an animation that a screen shows, in that animation's pixels. */
const usualSize: Size = { w: 960, h: 640 };
export const splatSizes = { tomato: usualSize, snowball: usualSize, pumpkin: usualSize };

/**
 * Where that part lies: `u` and `v` are its distance from the corner, in its own widths and heights. With a
 * `focus`, that point is in the middle instead.
 */
export type SplatSpot = { u: number; v: number; zoom?: number; focus?: [x: number, y: number] };

export type SplatUse = { match: string; kick: number; side: Side; item: string; nth: number };

const hashOf = (text: string) => {
  let hash = 2166136261;
  for (let unit = 0; unit < text.length; unit++) hash = Math.imul(hash ^ text.charCodeAt(unit), 16777619);
  return hash;
};

const mix = (hash: number) => {
  const once = Math.imul(hash ^ (hash >>> 16), 2146121005);
  const twice = Math.imul(once ^ (once >>> 15), 2221713035);
  return ((twice ^ (twice >>> 16)) >>> 0) / 2 ** 32;
};

/** Views of the snow's thickest places: [x, y, how far the view may wander across, and up and down]. */
const closeUps = [[845, 1052, 170, 110], [1335, 265, 150, 50]]; // biome-ignore format: a table
const wideViews = [[1335, 310, 380, 200], [845, 1052, 380, 200], [1680, 1024, 380, 200]]; // biome-ignore format: a table

/** The same use always lands in the same place: after a reconnection, and on any screen. */
export const splatPlacement = ({ match, kick, side, item, nth }: SplatUse): SplatSpot => {
  const hash = hashOf([match, kick, side, item, nth].join('|'));
  const [u, v, kind, which] = [0, 2654435769, 2246822507, 3266489909].map(salt => mix(hash ^ salt));
  if (item !== 'snowball' || kind >= 0.22) return { u, v };
  const close = kind < 0.06;
  const [x, y, across, down] = close ? closeUps[which < 0.65 ? 0 : 1] : wideViews[Math.floor(3 * which)];
  const focus: SplatSpot['focus'] = [Math.round(x + (u - 0.5) * across), Math.round(y + (v - 0.5) * down)];
  return { u, v, zoom: close ? 1.4 : 1.04, focus };
};

export type SplatFit = { scale: number; x: number; y: number };

/** Puts a picture in the middle, just large enough to leave no edge free. */
export const coverFit = ({ w, h }: Size, width: number, height: number): SplatFit => {
  const scale = Math.max(width / w, height / h);
  return { scale, x: (width - w * scale) / 2, y: (height - h * scale) / 2 };
};

/** How an animation's pixels are placed on a canvas. */
export const placeSplat = (size: Size, width: number, height: number, spot: SplatSpot | null): SplatFit => {
  const cover = coverFit(size, width, height);
  if (!spot) return cover;
  const { u, v, zoom = 1, focus } = spot;
  const scale = cover.scale * zoom;
  if (!focus) return { scale, x: -u * width, y: -v * height };
  return { scale, x: width / 2 - focus[0] * scale, y: height / 2 - focus[1] * scale };
};
