import { degrees, radians } from '../base/numbers.ts';
import { type GoalPoint, penaltyDistance, penaltySpot, type ScreenPoint, type Vec3, vec3 } from './pitch.ts';
import { physicsTuning } from './tuning.ts';

/** What must be known of the camera behind the goal to turn a point of the screen into one of the goal plane. */
export type GoalCamera = {
  position: readonly [x: number, y: number, z: number];
  yawDeg: number;
  pitchDeg: number;
  lensDeg: number;
};

/** On screens wider than this the picture keeps its height and shows more at the sides. */
const widestAspect = 1.775;

/** Vertical field of view, in degrees, of a lens whose horizontal angle is given. */
export const simFovForAspect = (lensDeg: number, aspect: number): number =>
  degrees(2 * Math.atan(Math.tan(radians(lensDeg) / 2) / Math.min(aspect, widestAspect)));

/** The fixed camera behind the shooter, through which swipe angles become aiming angles. */
export const shooterCamera = {
  behindBall: 15.708,
  height: 2.87,
  tiltDeg: 6,
  lensDeg: 25,
  verticalFovDeg: simFovForAspect(25, widestAspect),
};

export const shooterFovForAspect = (aspect: number): number => simFovForAspect(shooterCamera.lensDeg, aspect);

export const shooterCameraPosition = (): Vec3 =>
  vec3(0, shooterCamera.height, penaltyDistance + shooterCamera.behindBall);

/** Points behind the camera aren't left out: they come out mirrored. */
export const projectFromShooterCamera = (point: Vec3, fovDeg: number): ScreenPoint => {
  const camera = shooterCameraPosition();
  const tilt = radians(shooterCamera.tiltDeg);
  const dx = point.x - camera.x;
  const dy = point.y - camera.y;
  const dz = point.z - camera.z;
  const depth = -dy * Math.sin(tilt) - dz * Math.cos(tilt);
  const up = dy * Math.cos(tilt) - dz * Math.sin(tilt);
  const k = 2 * Math.tan(radians(fovDeg) / 2);
  return { x: dx / depth / k, y: up / depth / k };
};

/** Screen heights per swipe unit: narrow screens measure swipes by their width. */
export const swipeUnit = (aspect: number): number => {
  const { unitsPerHeight, unitsPerWidth } = physicsTuning.swipe;
  return aspect >= unitsPerWidth / unitsPerHeight ? 1 / unitsPerHeight : aspect / unitsPerWidth;
};

let aimScale: number | undefined;

/** How many degrees the aim turns on the pitch for each degree that the swipe turns on the screen. */
export const aimAngleScale = (): number => {
  aimScale ??= measureAimScale();
  return aimScale;
};

const measureAimScale = (): number => {
  const halfGoal = physicsTuning.goal.right;
  const onScreen = (point: Vec3) => projectFromShooterCamera(point, shooterCamera.verticalFovDeg);
  const spot = onScreen(penaltySpot);
  const angleTo = (x: number) => {
    const post = onScreen(vec3(x, 0, 0));
    return Math.atan2(post.y - spot.y, post.x - spot.x);
  };
  const screenAngle = Math.abs(angleTo(-halfGoal) - angleTo(halfGoal));
  return (2 * Math.atan(halfGoal / penaltyDistance)) / screenAngle;
};

type Direction = [x: number, y: number, z: number];

/** The camera's own axes, turned in the same order as when the scene is drawn: pitch first, then yaw. */
export const cameraBasis = (
  camera: Pick<GoalCamera, 'yawDeg' | 'pitchDeg'>,
): { forward: Direction; right: Direction; up: Direction } => {
  const sinYaw = Math.sin(radians(camera.yawDeg));
  const cosYaw = Math.cos(radians(camera.yawDeg));
  const sinPitch = Math.sin(radians(camera.pitchDeg));
  const cosPitch = Math.cos(radians(camera.pitchDeg));
  return {
    forward: [-sinYaw * cosPitch, sinPitch, -cosYaw * cosPitch],
    right: [cosYaw, 0, -sinYaw],
    up: [sinYaw * sinPitch, cosPitch, cosYaw * sinPitch],
  };
};

const viewScale = (camera: GoalCamera, aspect: number): number =>
  2 * Math.tan(radians(simFovForAspect(camera.lensDeg, aspect)) / 2);

const dot = (d: Direction, x: number, y: number, z: number): number => x * d[0] + y * d[1] + z * d[2];

export const projectGoalPoint = (point: GoalPoint, camera: GoalCamera, aspect: number): ScreenPoint => {
  const { forward, right, up } = cameraBasis(camera);
  const k = viewScale(camera, aspect);
  const x = point.s - camera.position[0];
  const y = point.h - camera.position[1];
  const z = -camera.position[2];
  const depth = dot(forward, x, y, z);
  return { x: dot(right, x, y, z) / depth / k, y: dot(up, x, y, z) / depth / k };
};

/** Null when the line of sight never meets the goal plane. */
export const goalPointAtScreen = (
  point: ScreenPoint,
  camera: GoalCamera,
  aspect: number,
): GoalPoint | null => {
  const { forward, right, up } = cameraBasis(camera);
  const k = viewScale(camera, aspect);
  const ray = (axis: 0 | 1 | 2) => forward[axis] + k * point.x * right[axis] + k * point.y * up[axis];
  const rayZ = ray(2);
  if (Math.abs(rayZ) < 1e-9) return null;
  const t = -camera.position[2] / rayZ;
  if (t <= 0) return null;
  return { s: camera.position[0] + t * ray(0), h: camera.position[1] + t * ray(1) };
};

/** The square on the screen, standing on the keeper's feet, in which the keeper's swipe must begin. */
export const keeperStartBox = (
  camera: GoalCamera,
  aspect: number,
): { x0: number; x1: number; y0: number; y1: number } => {
  const feet = projectGoalPoint({ s: 0, h: 0 }, camera, aspect);
  const side = physicsTuning.keeper.startBox * swipeUnit(aspect);
  return { x0: feet.x - side / 2, x1: feet.x + side / 2, y0: feet.y, y1: feet.y + side };
};
