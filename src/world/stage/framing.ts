// Where the camera stands so that a subject fills a box of the page.
import { Vector3 } from 'three';
import { clamp, radians } from '../../base/numbers.ts';

export type Size = { width: number; height: number };
export type Box = Size & { x: number; y: number };

export type Framing = {
  /** `focusHeight`: metres above the foot that zooming in aims at. */
  subject: { foot: Vector3; height: number; radius: number; focusHeight: number };
  /** A level direction, of length 1. */
  toCamera: Vector3;
  tilt: number;
  zoom: number;
  fovDeg: number;
  viewport: Size;
  anchor: Box;
  margin?: number;
  panY?: number;
};

export const makeShot = () => ({
  position: new Vector3(),
  target: new Vector3(),
  distance: 0,
  /** By how many pixels the picture is shifted, so that the target is in the middle of the box. */
  offsetX: 0,
  offsetY: 0,
});

export type StageShot = ReturnType<typeof makeShot>;

const usualMargin = 0.06;
const lowestCamera = 0.12;

/** How far zooming in has moved the aim from the middle of the subject to its focus, from 0 to 1. */
export const zoomPull = (zoom: number) => (zoom <= 1 ? 0 : 1 - 1 / zoom ** 2);

/** The distance at which a length just covers some pixels. */
const coverDistance = (metres: number, pixels: number, fovDeg: number, viewport: Size, margin: number) =>
  (metres * viewport.height) / (2 * Math.tan(radians(fovDeg) / 2) * Math.max(1, pixels) * (1 - 2 * margin));

/**
 * How far the camera must be from the subject's axis to fit it into the box. The subject's near side is a radius
 * closer.
 */
export const fitDistance = (
  height: number,
  radius: number,
  fovDeg: number,
  viewport: Size,
  box: Size,
  margin = usualMargin,
) =>
  radius +
  Math.max(
    coverDistance(height, box.height, fovDeg, viewport, margin),
    coverDistance(2 * radius, box.width, fovDeg, viewport, margin),
  );

/**
 * How near the camera may come in a tall narrow box, before the subject is cut off at the sides. To see a head it
 * may come closer.
 */
const nearestDistance = ({ subject, fovDeg, viewport, anchor, margin = usualMargin }: Framing) => {
  const { height, radius, focusHeight } = subject;
  const narrow = viewport.width / viewport.height < 1.65 && anchor.width / anchor.height < 0.78;
  if (!narrow || radius <= 0) return 0;
  const atHead = height > 0 && focusHeight / height > 0.72;
  return (
    (coverDistance(2 * radius, anchor.width, fovDeg, viewport, margin) + radius) * (atHead ? 0.68 : 0.96)
  );
};

export const frameSubject = (framing: Framing, shot = makeShot()): StageShot => {
  const { subject, toCamera, tilt, fovDeg, viewport, anchor, margin, panY } = framing;
  const { foot, height, radius, focusHeight } = subject;
  const fitting = fitDistance(height, radius, fovDeg, viewport, anchor, margin);
  const zoom = clamp(framing.zoom, 0.5, Math.max(1, fitting / nearestDistance(framing)));
  const distance = fitting / zoom;
  const aim = height / 2 + (focusHeight - height / 2) * zoomPull(zoom);

  shot.distance = distance;
  shot.target.copy(foot).y += panY ? clamp(aim + panY, 0.04, 1.08 * height) : aim;
  shot.position.copy(shot.target).addScaledVector(toCamera, distance * Math.cos(tilt));
  shot.position.y = Math.max(foot.y + lowestCamera, shot.target.y + distance * Math.sin(tilt));
  shot.offsetX = viewport.width / 2 - (anchor.x + anchor.width / 2);
  shot.offsetY = viewport.height / 2 - (anchor.y + anchor.height / 2);
  return shot;
};
