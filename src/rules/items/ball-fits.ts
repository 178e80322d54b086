// How large each ball's model is, so that a figure can put its foot on it and a match can scale it.
import { ballRadius } from '../../sim/pitch.ts';
import { itemIdRange } from './ids.ts';

/** Metres from the model's origin: down to its lowest point, up to its top, forward to its front. */
export type BallFit = {
  low: number;
  h: number;
  d: number;
  onGround: boolean;
  /** A figure stands with its sole on it. */
  underFoot: boolean;
  /** It moves by itself. */
  moves: boolean;
};

const fitOf = (low: number, h: number, d: number, underFoot: boolean, moves = false): BallFit => ({
  low,
  h,
  d,
  onGround: true,
  underFoot,
  moves,
});

export const defaultBallFit: Readonly<BallFit> = fitOf(ballRadius, ballRadius, ballRadius, true);

const plainBalls = [...itemIdRange('ball', 1, 141), 'ball-901', 'ball-911', 'ball-921'];

export const ballFit: Readonly<Partial<Record<string, Readonly<BallFit>>>> = {
  ...Object.fromEntries(plainBalls.map(id => [id, defaultBallFit])),
  'ball-035': fitOf(0.165, 0.205, 0.223, false, true),
  'ball-036': fitOf(0.3, 0.3, 0.169, false),
  'ball-038': fitOf(0.217, 0.214, 0.177, false),
  'ball-039': fitOf(0.16, 0.16, 0.16, true),
  'ball-041': fitOf(0.163, 0.163, 0.162, true),
  'ball-042': fitOf(0.204, 0.204, 0.177, false),
  'ball-043': fitOf(0.157, 0.157, 0.196, true),
  'ball-045': fitOf(0.163, 0.163, 0.162, true),
  'ball-046': fitOf(0.209, 0.209, 0.163, false),
  'ball-047': fitOf(0.164, 0.164, 0.146, true),
  'ball-048': fitOf(0.197, 0.197, 0.162, false),
  'ball-049': fitOf(0.19, 0.19, 0.279, false),
  'ball-050': fitOf(0.183, 0.183, 0.179, false),
  'ball-052': fitOf(0.201, 0.201, 0.242, false),
  'ball-053': fitOf(0.231, 0.231, 0.207, false),
  'ball-054': fitOf(0.178, 0.178, 0.195, true),
  'ball-055': fitOf(0.16, 0.16, 0.16, true),
  'ball-056': fitOf(0.161, 0.161, 0.161, true),
  'ball-057': fitOf(0.16, 0.16, 0.16, true),
  'ball-059': fitOf(0.183, 0.183, 0.212, false),
  'ball-931': fitOf(0.161, 0.161, 0.161, true),
};
