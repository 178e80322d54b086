/*
 * Chooses and places cameras for people who look on at an online match: a spectator, or a player
 * whose teammate kicks. `watchCameraMode` and `sidelineCamera` only name a view, from the viewer's
 * choice and the step of play. The caller then poses the camera with `placeWatchCamera` or
 * `poseShooterEnd`, or leaves it to the play when the answer is 'play' or null.
 */
import { Box3, type PerspectiveCamera, Vector3 } from 'three';
import { fovForAspect, keeperView } from '../../world/camera/presets.ts';
import { applyPose } from '../kick/camera/camera-player.ts';
import { introShot, shotPose, tvCameraMove } from '../kick/camera/camera-shots.ts';
import { netLayout } from '../kick/net-shape.ts';
import type { OnlinePlay } from './online-play.ts';
import type { PlayStep } from './play-events.ts';

type Triple = readonly [x: number, y: number, z: number];
type WatchCamera = { position: Triple; lookAt: Triple; lensDeg: number };

/** Where the cameras stand for those who only look on. */
export const watchCameras = {
  goal: { position: [0, 6.4, -11], lookAt: [0, 0.8, 6], lensDeg: keeperView.lensDeg },
  stands: { position: [-22, 11, 9], lookAt: [0, 0.6, 6.5], lensDeg: 50 },
  tv: { position: tvCameraMove.points[0], lookAt: tvCameraMove.lookAt[0], lensDeg: tvCameraMove.lensDeg },
} as const satisfies Record<string, WatchCamera>;

/**
 * The views with a fixed place. 'shooter' isn't among them, because its pose comes from the intro
 * shot, so it can't be looked up in `watchCameras`.
 */
export type HeldView = keyof typeof watchCameras;

/**
 * Sets everything it relies on, `up` included, since `lookAt` turns the camera by it and an
 * earlier shot may have left it tilted. The lens values count only after the projection matrix is
 * updated.
 */
export const placeWatchCamera = (camera: PerspectiveCamera, view: WatchCamera, aspect: number) => {
  camera.position.set(...view.position);
  camera.up.set(0, 1, 0);
  camera.lookAt(...view.lookAt);
  camera.fov = fovForAspect(view.lensDeg, aspect);
  camera.aspect = aspect;
  camera.near = 0.5;
  camera.far = 400;
  camera.updateProjectionMatrix();
};

/**
 * Reaches from the goal line at z = 0 back to the depth of the net. A point inside has distance 0,
 * so it counts as near; straight in front of the goal, z = 0.4 is near and z = 0.6 isn't.
 */
const goalFrameBox = new Box3(new Vector3(-3.656, 0, -netLayout.depth), new Vector3(3.656, 3.019, 0));

/** A camera this near would see little but net and posts. */
export const nearGoalFrame = (point: Vector3, margin = 0.5) => goalFrameBox.distanceToPoint(point) <= margin;

// --- A spectator ----------------------------------------------------------------------------------------------

export const watchViews = ['goal', 'shooter', 'stands', 'tv'] as const;

export type WatchView = (typeof watchViews)[number];

/**
 * Past the last view the lookup gives undefined, so 'tv' leads back to 'goal'.
 */
export const nextWatchCamera = (view: WatchView): WatchView =>
  watchViews[watchViews.indexOf(view) + 1] ?? watchViews[0];

const standingSteps: readonly PlayStep[] = ['aim', 'runUp', 'hold'];

/** The view that a spectator gets; `play` leaves the camera to the play. */
export const watchCameraMode = (
  view: WatchView,
  { playStep, role, cameraMoving }: Pick<OnlinePlay, 'playStep' | 'role' | 'cameraMoving'>,
): WatchView | 'play' => {
  // Comes first, so that reactions and the end overrule any chosen view.
  if (playStep === 'reaction' || playStep === 'end') return 'play';
  // With the role 'keeper' even 'shooter' is held through flight and replay. Otherwise it lasts
  // only while the play's camera rests before the flight.
  if (view !== 'shooter' || role === 'keeper') return view;
  return !cameraMoving && standingSteps.includes(playStep) ? 'shooter' : 'play';
};

/**
 * The intro's pose at its very last moment, worked out once when the module loads.
 */
const shooterEnd = shotPose(introShot('shooter'), introShot('shooter').duration);

/** Poses the camera behind the shooter, where the fly-in ends. */
export const poseShooterEnd = (camera: PerspectiveCamera, aspect: number) =>
  applyPose(camera, shooterEnd, aspect);

// --- A player whose teammate has the ball ---------------------------------------------------------------------

export type SidelineMode = 'auto' | HeldView;

/**
 * The order in which the viewer steps through the modes; the automatic order below is a different
 * one.
 */
const sidelineCameraModes: readonly SidelineMode[] = ['auto', 'tv', 'goal', 'stands'];
const sidelineAutoViews: readonly HeldView[] = ['tv', 'stands', 'goal'];

export const nextSidelineCamera = (mode: SidelineMode): SidelineMode =>
  sidelineCameraModes[(sidelineCameraModes.indexOf(mode) + 1) % sidelineCameraModes.length];

/** The view that the player gets; null leaves the camera to the play. */
export const sidelineCamera = (mode: SidelineMode, step: PlayStep, kick: number): HeldView | null => {
  // Checked before the mode, so a view picked by hand gives way here too, though it stays during a
  // replay.
  if (step === 'reaction' || step === 'end') return null;
  if (mode !== 'auto') return mode;
  // Kick 4 gives 4 % 3 = 1, 'stands'. A fraction is dropped, and `at` counts a negative remainder
  // from the end, so a view is found for any finite number.
  return step === 'replay' ? null : sidelineAutoViews.at(Math.floor(kick) % sidelineAutoViews.length)!;
};
