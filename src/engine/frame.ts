// What happens in each frame. This file imports nothing of the 3D engine, so any code may use it.
import { createSignal } from '../base/signal.ts';

/** Everything that is done in a frame, in this order. The scene is drawn after the last. */
const frameOrder = [
  'lobby', // the row of people
  'screens', // the kick on the pitch, cameras, name plates, the crowd, the stage
  'itemEffects',
  'air', // flakes and confetti
  'groundShadows',
  'boxShow', // paints a corner of the canvas, which the scene then covers
] as const;

export type FramePlace = (typeof frameOrder)[number];

export type Frame = {
  /** Seconds since the last drawn frame. */
  dt: number;
  /** The time of this frame, as the browser gives it. */
  timeMs: number;
  /** The stage hides the whole scene, so nothing behind it needs to move. */
  covered: boolean;
};

type Part = (frame: Frame) => void;

const parts = new Map<FramePlace, Set<Part>>(frameOrder.map(place => [place, new Set()]));

/** Calls `part` in every drawn frame, when its place comes: `inFrame('air', ({ dt }) => snow.update(dt))`. */
export const inFrame = (place: FramePlace, part: Part): (() => void) => {
  const taken = parts.get(place)!;
  taken.add(part);
  return () => void taken.delete(part);
};

/** Only the render loop calls this. */
export const runFrame = (frame: Frame) => {
  for (const taken of parts.values()) for (const part of taken) part(frame);
};

export const frameRequested = createSignal();

/** Asks for one frame, also while nothing moves. */
export const requestFrame = () => frameRequested.tell();
