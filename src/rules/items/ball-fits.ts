// The size of each ball's model, by which a figure puts its foot on the ball and a match scales it.
import { ballRadius } from '../../sim/pitch.ts';
import { itemIdRange } from './ids.ts';

/** Distances in metres from the model's origin: `low` to its lowest point, `h` to its top, `d` to its front. */
export type BallFit = {
  low: number;
  h: number;
  d: number;
  onGround: boolean;
  /** Whether a figure stands with its foot on the ball. */
  underFoot: boolean;
  /** Whether the model has an animation of its own. */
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

export type BallSkinFit = { scale: number; center: [x: number, y: number, z: number] };

/** A match shows these models as scale × (point - center), so that their round part is as large as the ball. */
export const ballSkinFits: Readonly<Record<string, BallSkinFit>> = {
  'ball-035': { scale: 0.988, center: [0, 0, 0.0604] },
  'ball-036': { scale: 1, center: [0, 0, 0] },
  'ball-038': { scale: 0.988, center: [0, -0.0465, 0.0158] },
  'ball-042': { scale: 0.991, center: [-0.0201, -0.0414, 0.0019] },
  'ball-046': { scale: 0.998, center: [0.0006, 0.0461, 0] },
  'ball-047': { scale: 1.07, center: [0, 0, 0] },
  'ball-048': { scale: 1, center: [0, -0.0317, 0] },
  'ball-049': { scale: 0.849, center: [-0.0026, 0.0021, 0.0263] },
  'ball-050': { scale: 0.937, center: [0.0046, 0.017, -0.0011] },
  'ball-052': { scale: 0.996, center: [0, -0.038, -0.0787] },
  'ball-053': { scale: 0.977, center: [0.0011, 0.0309, 0] },
  'ball-054': { scale: 0.942, center: [0, -0.0303, -0.0004] },
  'ball-059': { scale: 0.903, center: [0, 0, -0.0245] },
};
