/*
 * Gathers the constants of the kick simulation in one shared object, with the frame rectangles and
 * the keeper's check order built first and put in by reference. Pairs such as capAt0 and capPer99
 * describe a straight line over a stat: attack 50 gives 13 + 4 × 50 / 99, about 15.02 m/s. Other
 * modules pick out groups, or work out sums such as goal.right + 1, once when they load, so a
 * number changed while the program runs would reach some readers and not others.
 */
import { ballRadius, penaltyDistance } from './pitch.ts';

export type KeeperShapeId =
  'body' | 'head' | 'leftHand' | 'rightHand' | 'leftArm' | 'rightArm' | 'leftLeg' | 'rightLeg';

/**
 * These names are also the keys of pipeCooldown in a new woodwork state and the ids in
 * pipeSegments, so another part needs an entry in both.
 */
export type WoodworkPart = 'post-left' | 'post-right' | 'crossbar';

/**
 * Metres, with x0 below x1 and y0 below y1. There is no depth here because the rectangles share
 * the single frame.z of the table.
 */
type FrameRect = { id: WoodworkPart; x0: number; x1: number; y0: number; y1: number };

/**
 * The posts reach up to 2.846 while the crossbar starts at 2.832, so the rectangles overlap by 14
 * mm at the corners and one point there can lie in two of them. The two sides aren't mirror
 * images, so neither can be derived from the other.
 */
const frameRects: FrameRect[] = [
  { id: 'post-left', x0: -3.615, x1: -3.427, y0: -0.09, y1: 2.846 },
  { id: 'post-right', x0: 3.433, x1: 3.62, y0: -0.09, y1: 2.846 },
  { id: 'crossbar', x0: -3.653, x1: 3.656, y0: 2.832, y1: 3.019 },
];

/**
 * Limbs come before body and head. The type accepts a list with a shape left out or named twice,
 * so a new KeeperShapeId has to be added here by hand.
 */
const keeperCheckOrder: KeeperShapeId[] = [
  'leftLeg',
  'rightLeg',
  'leftHand',
  'leftArm',
  'rightHand',
  'rightArm',
  'body',
  'head',
];

/**
 * The one table of numbers behind a kick. Page and server must hold the same values, or replays disagree
 * with verdicts. Swipe lengths are in units of a 480 × 320 screen (`swipeUnit`).
 */
export const physicsTuning = {
  gravity: { shot: 4.905, chip: 8.829, keeper: 15 },
  speed: { min: 11, capAt0: 13, capPer99: 4 },
  curve: { at0: 0.1, per99: 0.35, speedCost: 0.1, minDeg: 15, maxDeg: 90 },
  swipe: {
    unitsPerHeight: 320,
    unitsPerWidth: 480,
    minSpeedLength: 40,
    maxSpeedLength: 95,
    minHeightLength: 100,
    maxHeightLength: 250,
    firstLegMin: 20,
    minUp: 10,
    touchRadius: 60,
    maxTimeMs: 500,
    secondLegTurnDeg: 90,
    overBar: 0.5,
  },
  chip: { shortestLanding: 3, heightAt0: 0.1, heightPer99: 3.313, heightJitterCm: 30 },
  jitter: { perMs: 0.01, base: 0.03, steps: 100 },
  swipeSpeed: {
    minVel: 300,
    capVel: 1400,
    overdriveVel: 2400,
    overdriveBonus: 0.15,
    overdriveTremble: 0.045,
    maxSpeed: 22,
    minDtMs: 25,
  },
  items: {
    fireballTremble: 0.145,
    fireballBaseSpeed: 20.4,
    fireballAttackSpeedBonus: 1.1,
    fireballSpeedJitterMin: -0.4,
    fireballSpeedJitterMax: 0.7,
    fireballSuperChance: 0.15,
    fireballSuperMin: 23,
    fireballSuperMax: 24,
    fireballTrembleAt0: 0.175,
    fireballTrembleAt100: 0.115,
    fireballUpwardScale: 0.55,
    pumpkin: { baseTremble: 0.008, outerTremble: 0.018, robotBaseAimCm: 4, robotOuterAimCm: 8 },
    tiredBase: 0.12,
    tiredPerMs: 0.045,
    tiredCurve: 0,
    tiredCurveScale: 0.15,
    tiredSpeedScale: 0.86,
    tiredSpeedMin: 9.5,
    snowPerMs: 0.06,
    snowChancePct: 15,
    snowMaxUses: 3,
    bananaSide: 1,
    rugbyPush: 5,
    rugbySteps: 1000,
  },
  bounce: { ground: 0.75, block: 0.45, graze: 0.9, netSide: 0.5, edgeSplit: 0.5 },
  ballCol: { at0: 1, per99: -0.2 },
  checkDistance: 3,
  closeToGoal: 3,
  oldGameFrame: 1 / 60,
  /** Not symmetric: the left bound lies 11 mm farther out than the right one. */
  goal: { left: -3.531, right: 3.52, top: 2.913, depth: 1.861 },
  frame: { z: 0.261, rects: frameRects },
  keeper: {
    leapAt0: 5.5,
    leapPer99: 2.5,
    shapeAt0: 0.9,
    shapePer99: 0.3,
    fullDiveFrom: 1.5,
    push: 0.5,
    targetX: 3.3,
    targetMinY: 0.2,
    targetMaxY: 2.3,
    reachMin: 1.5,
    reachMax: 1.75,
    liftOff: 0.1,
    turnTime: 0.167,
    takeoffTimes: { Left: 0.167, Right: 0.166, Up: 0.167 },
    checkOrder: keeperCheckOrder,
    rollLandingTop: 0.8,
    rollLandingSpeed: 3,
    gatherHide: 0.85,
    stepSide: 0.5,
    stepUpFrom: 0.75,
    stepNear: 0.91,
    stepTimes: [0.158, 0.258] as [near: number, far: number],
    slideMin: 2,
    slideMax: 3.2,
    slideScale: 1.2,
    startBox: 150,
    tapMax: 6,
  },
  robot: {
    reflex: { at0: 900, perLevel: -16, best: 100 },
    accuracy: { at0: 150, perLevel: -2, best: 20 },
    timing: { at0: 300, perLevel: -5, best: 50 },
    plane: 0.5,
  },
  /** From the start of run-up clip 0, 1 or 2 to the moment the foot meets the ball. */
  contactTimes: [1.467, 1.5, 1.433],
  ballRadius,
  distance: penaltyDistance,
};
