import { clamp } from '../../../base/numbers.ts';
import {
  type BallState,
  cloneBallState,
  crossbarCentreY,
  type KeeperShapesAt,
  type KickOutcome,
  pipeRadius,
  postCentreX,
  replayShot,
  type ShotReplay,
  simTickSeconds,
  stepBall,
  type Vec3,
  type WoodworkContact,
  type WoodworkPart,
  woodworkContacts,
} from '../../../sim/index.ts';
import type { SoundId } from '../../../sound/sounds.ts';

export type WoodworkMoment = 'postIn' | 'barIn' | 'cornerIn' | 'cornerOut';

type MomentLook = {
  crowd: { happy: SoundId; unhappy: SoundId };
  /** How fast time runs while the moment lasts, where 1 is normal. */
  slow: number;
  colour: string;
  secondTouchMs: number;
};

const [gold, pale] = ['#FFD84A', '#CFEEFF'];
const wow = { happy: 'crowdWow', unhappy: 'crowdOoh' } as const;

/** How the game shows a kick in which the ball touched the woodwork. */
export const woodworkMoments: Readonly<Record<WoodworkMoment, MomentLook>> = {
  postIn: { crowd: wow, slow: 0.3, colour: gold, secondTouchMs: 0 },
  barIn: { crowd: wow, slow: 0.3, colour: gold, secondTouchMs: 0 },
  cornerIn: { crowd: wow, slow: 0.25, colour: gold, secondTouchMs: 160 },
  cornerOut: {
    crowd: { happy: 'crowdOoh', unhappy: 'crowdOoh' },
    slow: 0.3,
    colour: pale,
    secondTouchMs: 160,
  },
};

export const woodworkMoment = (
  outcome: KickOutcome,
  touches: readonly Pick<WoodworkContact, 'part'>[],
): WoodworkMoment | null => {
  const bar = touches.some(({ part }) => part === 'crossbar');
  const post = touches.some(({ part }) => part !== 'crossbar');
  const goal = outcome === 'goal';
  if (post && bar) return goal ? 'cornerIn' : 'cornerOut';
  if (!goal || !(post || bar)) return null;
  return post ? 'postIn' : 'barIn';
};

export const woodworkCrowdSound = (moment: WoodworkMoment, happy: boolean): SoundId =>
  woodworkMoments[moment].crowd[happy ? 'happy' : 'unhappy'];

/** The touches of the woodwork in one kick. Older results don't list them, so their shot is flown again. */
export const roundWoodwork = (result: {
  woodwork?: WoodworkContact[];
  replay: ShotReplay;
}): WoodworkContact[] => result.woodwork ?? replayShot(result.replay).woodwork;

export type WoodworkForecast = {
  moment: WoodworkMoment;
  touches: WoodworkContact[];
  /** Seconds until the first touch. */
  inSeconds: number;
};

/**
 * How many seconds after the first touch the outcome may come, in the detailed and in the simple model of the
 * woodwork.
 */
const outcomeSeconds = { detailed: 1.6, simple: 0.5 };

/** Flies a copy of the ball ahead, to see whether it is about to touch the woodwork and what will come of it. */
export const predictWoodwork = (
  ball: BallState,
  keeperShapes: KeeperShapesAt,
  leadSeconds: number,
): WoodworkForecast | null => {
  if (ball.outcome || ball.finished || ball.caught) return null;
  const ahead = cloneBallState(ball);
  const lead = Math.max(1, Math.ceil(leadSeconds / simTickSeconds));
  const after = Math.round(
    (ball.woodwork3d ? outcomeSeconds.detailed : outcomeSeconds.simple) / simTickSeconds,
  );
  const touches: WoodworkContact[] = [];
  for (let tick = 1; tick <= lead + after && !ahead.finished && !ahead.caught; tick++) {
    touches.push(...woodworkContacts(stepBall(ahead, keeperShapes)));
    if (touches.length === 0 && (tick >= lead || ahead.outcome)) return null;
    if (ahead.outcome) break;
  }
  const moment = touches.length > 0 ? woodworkMoment(ahead.outcome ?? 'wide', touches) : null;
  return moment && { moment, touches, inSeconds: touches[0].t - ball.tick * simTickSeconds };
};

/** The spot on the pipe where a touch is shown. */
export const woodworkRingSpot = (part: WoodworkPart, { x, y }: Pick<Vec3, 'x' | 'y'>): Vec3 => {
  if (part === 'crossbar') {
    const side = y < crossbarCentreY ? -1 : 1;
    return { x: clamp(x, -postCentreX, postCentreX), y: crossbarCentreY + side * pipeRadius, z: 0 };
  }
  const centre = part === 'post-left' ? -postCentreX : postCentreX;
  const side = x < centre ? -1 : 1;
  return { x: centre + side * pipeRadius, y: clamp(y, 0, crossbarCentreY), z: 0 };
};
