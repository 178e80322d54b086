import { clamp } from '../base/numbers.ts';
import table from '../data/keeper-clips.json' with { type: 'json' };
import type { GatherClipId, KeeperClipId } from './keeper-types.ts';
import type { KeeperShapeId } from './tuning.ts';

/** Frame k of a clip belongs to the time k / fps. */
export type KeeperClip = { clip: string; duration: number; frames: number[][][] };
export type GatherClip = { clip: string; duration: number; frames: number[][] };

export type KeeperClipTable = {
  fps: number;
  /** The order of the shapes in every frame: four corners, then the depth of the contact plane. */
  shapes: KeeperShapeId[];
  frame: string;
  clips: Record<KeeperClipId, KeeperClip>;
  gather: Record<GatherClipId, GatherClip>;
};

/** The file stores how much each number changes from frame to frame, in millimetres, which halves the download. */
const addUp = (steps: number[][]): number[][] => {
  const sums: number[] = [];
  return steps.map(frame =>
    frame.map((step, at) => {
      sums[at] = (sums[at] ?? 0) + step;
      return sums[at] / 1000;
    }),
  );
};

const numbersOfShape = 9;
const byShape = (frame: number[]) =>
  table.shapes.map((_, shape) => frame.slice(shape * numbersOfShape, (shape + 1) * numbersOfShape));

const unpack = <Frame>(clips: Record<string, GatherClip>, cut: (frame: number[]) => Frame) =>
  Object.fromEntries(
    Object.entries(clips).map(([id, clip]) => [id, { ...clip, frames: addUp(clip.frames).map(cut) }]),
  );

/** The keeper's collision shapes frame by frame, measured on the animations. */
export const keeperShapeClips = {
  ...table,
  clips: unpack(table.clips, byShape),
  gather: unpack(table.gather, frame => frame),
} as KeeperClipTable;

/** The animation that belongs to a clip id. */
export const keeperClipName = (id: KeeperClipId): string => keeperShapeClips.clips[id].clip;

/** Where a clip time falls: between frames `from` and `to`, `blend` of the way. */
export const framesAt = (count: number, time: number): { from: number; to: number; blend: number } => {
  const at = clamp(time * keeperShapeClips.fps, 0, count - 1);
  const from = Math.floor(at);
  return { from, to: Math.min(count - 1, from + 1), blend: at - from };
};
