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

/** The keeper's collision shapes frame by frame, measured on his animations. */
export const keeperShapeClips = table as KeeperClipTable;

/** The animation that belongs to a clip id. */
export const keeperClipName = (id: KeeperClipId): string => keeperShapeClips.clips[id].clip;

/** Where a clip time falls: between frames `from` and `to`, `blend` of the way. */
export const framesAt = (count: number, time: number): { from: number; to: number; blend: number } => {
  const at = clamp(time * keeperShapeClips.fps, 0, count - 1);
  const from = Math.floor(at);
  return { from, to: Math.min(count - 1, from + 1), blend: at - from };
};
