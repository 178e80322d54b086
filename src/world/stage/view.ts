// What a screen hands to the stage, and what it gets back to steer with.
import type { Object3D, Vector3 } from 'three';
import type { Point } from '../gestures.ts';
import type { StageLook } from './looks.ts';

export type StageSide = 'front' | 'side' | 'back';

export type SubjectSize = { height: number; radius: number };

export type StageSubject = {
  object: Object3D;
  /** It stands in the scene already: the stage turns it, but never moves, removes or disposes it. */
  borrowed?: boolean;
  /** Measured when left out. Its height is read in each frame, and may change. */
  size?: SubjectSize;
  /** Metres from the spot: x to the viewer's right, z towards the viewer. */
  at?: { x?: number; z?: number };
  /** Degrees. */
  yaw?: number;
  update?(dt: number): void;
  /** Called when it leaves the stage. */
  dispose?(): void;
};

export type StageState = {
  /** Whole degrees, 0 to 359. */
  yaw: number;
  /** null between two sides. */
  side: StageSide | null;
  /** The zoom that the camera is moving to, not the present one. */
  zoom: number;
  zoomMin?: number;
  zoomMax: number;
  moving: boolean;
};

export type StageView = {
  /** At most three are shown. */
  actors: StageSubject[];
  /** The element whose box the subjects fill. */
  anchor: HTMLElement;
  /** `scene`: in front of the blurred scene. `room`: on the turntable of a studio. */
  set?: 'scene' | 'room';
  look?: Partial<StageLook>;
  spot?: Vector3;
  /** `actor`: the camera comes round to the front of a borrowed subject. */
  facing?: 'actor' | 'camera';
  /** The one that a drag turns; by default the first. */
  turns?: StageSubject;
  /** Those that must fit the box; by default all. */
  frames?: StageSubject[];
  /** The camera's elevation in degrees. */
  tilt?: { start: number; min: number; max: number };
  /** Degrees. */
  yaw?: number;
  zoomMin?: number;
  zoomMax?: number;
  pan?: boolean;
  /** What zooming in aims at, as a share of the turning subject's height. */
  focusHeight?: number;
  /** The share of the box kept clear on each side. */
  margin?: number;
  /** What takes the gestures: by default the anchor, null for none. */
  touch?: HTMLElement | null;
  onTap?(point: Point): void;
  onChange?(state: StageState): void;
  onClosed?(): void;
};

export type StageHandle = {
  readonly state: StageState;
  readonly closed: boolean;
  /** Degrees, or a side. */
  turnTo(to: number | StageSide): void;
  reset(): void;
  setZoom(zoom: number): void;
  zoomBy(factor: number): void;
  setFocus(height: number, zoom?: number, tiltDegrees?: number): void;
  /** By a share of the turning subject's height. */
  panBy(share: number): void;
  setTilt(degrees: number): void;
  /** Where a point of the world was last drawn; null when it is behind the camera or the view is closed. */
  project(point: Vector3): Point | null;
  /** Glides back to the scene, unless it is to end at once. */
  close(immediate?: boolean): void;
};
