// The files of what lands on the player's screen, and drawing one frame of them. `art/match-items/splats.art.ts` makes
// them, with their movement.
import { clamp } from '../../../../base/numbers.ts';
import type { SplatFit } from './placement.ts';

type Point = [x: number, y: number];

/** Every four points are a rectangle: `xy` in the animation, `uv` on its page. */
export type SplatShape = { xy: Point[]; uv: Point[] };
export type SplatMatrix = [
  scaleX: number,
  scaleY: number,
  skew0: number,
  skew1: number,
  x: number,
  y: number,
];
export type SplatPiece = [shape: number, matrix?: SplatMatrix, rgba?: [number, number, number, number]];

export type SplatAnimation = { fps: number; pageSize: Point; shapes: SplatShape[]; frames: SplatPiece[][] };

/** A rectangle of the animation, and its place on the page. One that has no area on the page is filled black. */
export type SplatQuad = Record<'x' | 'y' | 'w' | 'h' | 'u' | 'v' | 'uw' | 'vh', number>;
export type LoadedSplat = { anim: SplatAnimation; quads: SplatQuad[][]; page: ImageBitmap };

const unmoved: SplatMatrix = [1, 1, 0, 0, 0, 0];

const boxOf = (points: Point[]) => {
  const [xs, ys] = [0, 1].map(axis => points.map(point => point[axis]));
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  return [left, top, Math.max(...xs) - left, Math.max(...ys) - top];
};

export const splatQuads = ({ xy, uv }: SplatShape): SplatQuad[] =>
  Array.from({ length: Math.floor(xy.length / 4) }, (_, quad) => {
    const [[x, y, w, h], [u, v, uw, vh]] = [xy, uv].map(points =>
      boxOf(points.slice(quad * 4, quad * 4 + 4)),
    );
    return { x, y, w, h, u, v, uw, vh };
  }).filter(({ w, h }) => w > 0 && h > 0);

export const splatDuration = ({ frames, fps }: SplatAnimation) => frames.length / fps;

export const splatFrameIndex = ({ frames, fps }: SplatAnimation, seconds: number, loops = false): number => {
  if (frames.length === 0) return 0;
  const frame = Math.floor(Math.max(0, seconds) * fps);
  return loops ? frame % frames.length : Math.min(frames.length - 1, frame);
};

/** The largest scale at which anything of its page is ever drawn. */
export const splatMaxScale = ({ frames }: SplatAnimation): number =>
  frames
    .flat()
    .reduce((most, [, [a, d, b, c] = unmoved]) => Math.max(most, Math.hypot(a, b), Math.hypot(d, c)), 0) || 1;

export type SplatPage = { picture: CanvasImageSource; scale: number };

/**
 * Whether a piece reaches into the picture. A screen shows about a quarter of an animation, so the rest needn't be
 * drawn.
 */
const reaches = (width: number, height: number, quads: SplatQuad[], matrix: SplatMatrix, fit: SplatFit) => {
  const { 0: a, 1: d, 2: b, 3: c, 4: e, 5: f } = matrix;
  const { scale } = fit;
  for (const { x, y, w, h } of quads) {
    const middleX = (a * (x + w / 2) + c * (y + h / 2) + e) * scale + fit.x;
    const middleY = (b * (x + w / 2) + d * (y + h / 2) + f) * scale + fit.y;
    // A blot is round, and leaves the corners of its quad empty.
    const across =
      (quads.length > 1 ? Math.abs(a) * w + Math.abs(c) * h : Math.sqrt((a * w) ** 2 + (c * h) ** 2)) * scale;
    const down =
      (quads.length > 1 ? Math.abs(b) * w + Math.abs(d) * h : Math.sqrt((b * w) ** 2 + (d * h) ** 2)) * scale;
    if (Math.abs(2 * middleX - width) <= width + across && Math.abs(2 * middleY - height) <= height + down)
      return true;
  }
  return false;
};

const drawQuads = (
  context: CanvasRenderingContext2D,
  quads: SplatQuad[],
  { 0: a, 1: d, 2: b, 3: c, 4: e, 5: f }: SplatMatrix,
  { picture, scale }: SplatPage,
  fit: SplatFit,
) => {
  const s = fit.scale;
  context.setTransform(a * s, b * s, c * s, d * s, e * s + fit.x, f * s + fit.y);
  // Each quad is drawn half a pixel larger on every side. Otherwise the picture behind would show in the seams.
  const px = 0.5 / Math.max(1e-6, s * Math.sqrt(a * a + b * b));
  const py = 0.5 / Math.max(1e-6, s * Math.sqrt(c * c + d * d));
  for (const { x, y, w, h, u, v, uw, vh } of quads) {
    if (uw <= 0 || vh <= 0) context.fillRect(x - 2 * px, y - 2 * py, w + 4 * px, h + 4 * py);
    else
      context.drawImage(
        picture,
        u * scale,
        v * scale,
        uw * scale,
        vh * scale,
        x - px,
        y - py,
        w + 2 * px,
        h + 2 * py,
      );
  }
};

/**
 * Draws one frame of an animation. `scratch` gives an empty canvas of the same size, which a see-through piece
 * needs when its quads overlap.
 */
export const drawSplatFrame = (
  context: CanvasRenderingContext2D,
  { anim, quads }: LoadedSplat,
  index: number,
  { page, fit, scratch }: { page: SplatPage; fit: SplatFit; scratch(): CanvasRenderingContext2D | null },
) => {
  const { width, height } = context.canvas;
  let opacitySet = 1;
  for (const { 0: shape, 1: matrix = unmoved, 2: rgba } of anim.frames[
    clamp(index, 0, anim.frames.length - 1)
  ] ?? []) {
    const opacity = Math.min(1, rgba?.[3] ?? 1);
    const parts = quads[shape] ?? [];
    if (opacity <= 0.003 || !reaches(width, height, parts, matrix, fit)) continue;
    const apart = parts.length > 1 && opacity < 0.999 ? scratch() : null;
    if (opacity !== opacitySet) context.globalAlpha = opacity;
    opacitySet = opacity;
    drawQuads(apart ?? context, parts, matrix, page, fit);
    if (!apart) continue;
    context.resetTransform();
    context.drawImage(apart.canvas, 0, 0);
  }
  context.resetTransform();
  context.globalAlpha = 1;
};
