/*
 * Holds one opened view: where its subjects stand, how they are turned, and what the camera should
 * frame. Gestures and handle calls change the orbit or set a focus goal. In each frame the host
 * calls `step` to move these on, `tellChange` to report them, then `frame` to make the camera's
 * shot. Closing goes through the host: a gentle close starts with `beginClosing` and keeps
 * stepping until `release` ends the view.
 */
import { type Object3D, Vector3 } from 'three';
import { clamp, radians } from '../../base/numbers.ts';
import { attachGestures, type Detach, type Point } from '../gestures.ts';
import { AnchorBox } from './anchor-box.ts';
import { StageCast, type Stand } from './cast.ts';
import {
  type Box,
  type Framing,
  frameSubject,
  makeShot,
  type Size,
  type StageShot,
  zoomPull,
} from './framing.ts';
import { type StageLook, stageLooks } from './looks.ts';
import { easeTo, StageOrbit, wrapAngle } from './orbit.ts';
import type { StageHandle, StageSide, StageState, StageView } from './view.ts';

/** What a view asks of the stage that shows it. */
export type ViewHost = {
  actors: Object3D;
  /** Where the camera stands in the scene. */
  home: Vector3;
  project(point: Vector3): Point | null;
  close(view: OpenStageView, immediate: boolean): void;
};

/**
 * Degrees. The framing reckons with it and the stage hands it to the camera, so both must share
 * one value or the subjects won't fit their box.
 */
export const stageFov = 30;

const mostActors = 3;
/** Where subjects stand if a view doesn't say: in the lobby, just in front of the row. */
const usualSpot = new Vector3(3.4, 0.009, 18.93);
const usualTilt = { start: 3, min: 3, max: 3 };
const farthestPan = 0.48;
const focusing = { rate: 10, within: 0.001 };

const focusShare = (share = 0.55) => clamp(share, 0.05, 1);

const standOf = ({ actors, spot: asked, set, facing }: StageView, home: Vector3): Stand => {
  const borrowed = actors.find(actor => actor.borrowed)?.object;
  const spot = (asked ?? borrowed?.getWorldPosition(new Vector3()) ?? usualSpot).clone();
  // A borrowed subject is seen from its own front in a room, or when `facing` asks for it.
  // Otherwise the direction runs to the home camera, laid flat.
  const toCamera =
    borrowed && (facing ? facing === 'actor' : set === 'room')
      ? new Vector3(Math.sin(borrowed.rotation.y), 0, Math.cos(borrowed.rotation.y))
      : home.clone().sub(spot).setY(0);
  // A camera within 1 cm of straight above the spot leaves no direction to normalise, so the x
  // axis is used.
  if (toCamera.lengthSq() < 1e-4) toCamera.set(1, 0, 0);
  const { x, z } = toCamera.normalize();
  // For a `toCamera` of (1, 0, 0), `right` is (0, 0, -1) and `front` is π/2.
  return { spot, toCamera, right: new Vector3(z, 0, -x), front: Math.atan2(x, z) };
};

/** One view from its opening to its release: its subjects, and how the viewer has turned them. */
export class OpenStageView implements StageHandle {
  readonly inRoom: boolean;
  readonly look: StageLook;
  readonly stand: Stand;
  readonly cast: StageCast[];
  /** The framed subjects taken together. */
  readonly group: { readonly foot: Vector3; readonly height: number; readonly radius: number };
  readonly orbit: StageOrbit;
  readonly box: AnchorBox;
  readonly request: StageView;
  closing = false;
  closed = false;
  private readonly host: ViewHost;
  private readonly turns: StageCast;
  private readonly framing: Framing;
  private readonly shot = makeShot();
  private focus: number;
  private focusGoal: number;
  private gestures: Detach | null = null;
  private told: StageState | null = null;

  constructor(request: StageView, host: ViewHost) {
    const { set = 'scene', tilt = usualTilt, anchor, touch = anchor } = request;
    this.request = request;
    this.host = host;
    this.inRoom = set === 'room';
    // Merged one level deep: a `floor` in the request replaces the whole preset floor.
    this.look = { ...stageLooks[set], ...request.look };
    this.stand = standOf(request, host.home);
    this.cast = request.actors
      .slice(0, mostActors)
      .map(actor => new StageCast(actor, this.stand, host.actors));
    // Matched by identity among the subjects kept above; a `turns` that was cut off or is unknown
    // falls back to the first.
    this.turns = this.cast.find(({ actor }) => actor === request.turns) ?? this.cast[0];
    this.group = this.groupOf(this.cast.filter(({ actor }) => request.frames?.includes(actor)));
    this.focus = this.focusGoal = focusShare(request.focusHeight);

    const pan = request.pan ? farthestPan : 0;
    const { actor, restYaw } = this.turns;
    // Zoom 1 stays within reach whatever minimum is asked. A borrowed subject starts at the yaw
    // that gives `restYaw` once `step` adds `front`, so opening doesn't make it jump.
    this.orbit = new StageOrbit(
      {
        zoomMin: Math.min(1, request.zoomMin ?? 1),
        zoomMax: request.zoomMax ?? 1,
        tiltMin: radians(tilt.min),
        tiltMax: radians(tilt.max),
        panMin: -pan,
        panMax: pan,
      },
      {
        yaw: actor.borrowed ? wrapAngle(restYaw - this.stand.front) : radians(request.yaw ?? 0),
        tilt: radians(tilt.start),
      },
    );
    this.box = new AnchorBox(anchor);
    // Reused for each frame. The spread reads the group's `height` getter just once, so `frame`
    // must copy it again, and `foot` is a vector of its own so that `frame` doesn't overwrite the
    // group's.
    this.framing = {
      subject: { ...this.group, foot: new Vector3(), focusHeight: 0 },
      toCamera: this.stand.toCamera,
      tilt: 0,
      zoom: 1,
      fovDeg: stageFov,
      viewport: { width: 0, height: 0 },
      anchor: { x: 0, y: 0, width: 0, height: 0 },
      margin: request.margin,
    };
    if (touch) this.gestures = this.listenTo(touch);
  }

  // --- The handle ---------------------------------------------------------------------------------------------

  get state(): StageState {
    const { degrees, side, zoomTarget, zoomMin, zoomMax, moving } = this.orbit;
    return { yaw: degrees, side, zoom: zoomTarget, ...(zoomMin !== 1 && { zoomMin }), zoomMax, moving };
  }

  turnTo(to: number | StageSide) {
    this.orbit.turnTo(typeof to === 'number' ? radians(to) : to);
  }

  reset() {
    this.orbit.reset();
    this.focusGoal = focusShare(this.request.focusHeight);
  }

  setZoom(zoom: number) {
    this.orbit.setZoom(zoom);
  }

  zoomBy(factor: number) {
    this.orbit.zoomBy(factor);
  }

  setFocus(height: number, zoom?: number, tiltDegrees?: number) {
    this.focusGoal = focusShare(height);
    // A pan left from before would shift the picture away from the new focus.
    this.orbit.setPan(0);
    if (zoom !== undefined) this.setZoom(zoom);
    if (tiltDegrees !== undefined) this.setTilt(tiltDegrees);
  }

  panBy(share: number) {
    this.orbit.panBy(share);
  }

  setTilt(degrees: number) {
    this.orbit.setTilt(radians(degrees));
  }

  project(point: Vector3) {
    return this.closed ? null : this.host.project(point);
  }

  close(immediate = false) {
    this.host.close(this, immediate);
  }

  // --- For the stage ------------------------------------------------------------------------------------------

  get moving(): boolean {
    // A resting finger counts as movement too. The focus can be compared exactly because `easeTo`
    // lands on its goal.
    return this.orbit.moving || this.focus !== this.focusGoal || (this.gestures?.held() ?? false);
  }

  step(dt: number) {
    this.orbit.step(dt);
    this.focus = easeTo(this.focus, this.focusGoal, dt, focusing);
    // At yaw 0 the subject faces the camera. Set before the casts update, so that they run with
    // this frame's turn.
    this.turns.actor.object.rotation.y = this.stand.front + this.orbit.yaw;
    for (const cast of this.cast) cast.update(dt);
  }

  tellChange() {
    const { told, orbit } = this;
    // Before the first report `told` is null, so that one is always sent. Later, a turn within the
    // same whole degree or a zoom change that rounds to the same thousandth stays quiet.
    const same = told?.yaw === orbit.degrees && told.side === orbit.side && told.moving === orbit.moving;
    if (same && Math.round(told.zoom * 1000) === Math.round(orbit.zoomTarget * 1000)) return;
    this.told = this.state;
    this.request.onChange?.(this.told);
  }

  frame(viewport: Size, anchor: Box): StageShot {
    const { framing, orbit, turns } = this;
    // Zooming in draws the aim from the middle of the group to the turning subject, by the share
    // that `zoomPull` gives.
    framing.subject.foot.lerpVectors(this.group.foot, turns.place, zoomPull(orbit.zoom));
    framing.subject.height = this.group.height;
    framing.subject.focusHeight = turns.height * this.focus;
    framing.tilt = orbit.tilt;
    framing.zoom = orbit.zoom;
    framing.panY = orbit.pan * turns.height;
    framing.viewport = viewport;
    framing.anchor = anchor;
    return frameSubject(framing, this.shot);
  }

  beginClosing() {
    this.closing = true;
    this.stopListening();
    // If a finger still held the orbit, the goals set by `reset` would wait and the subject
    // wouldn't turn back.
    this.orbit.release(0);
    this.orbit.reset();
  }

  release() {
    this.closed = true;
    this.stopListening();
    this.box.dispose();
    for (const cast of this.cast) cast.release();
  }

  private groupOf(chosen: StageCast[]) {
    const { spot, right } = this.stand;
    const framed = chosen.length > 0 ? chosen : this.cast;
    // Subjects at -0.5 and 1 across, each with a radius of 0.5, reach from -1 to 1.5: the foot
    // lies 0.25 to the right and the radius is 1.25.
    const low = Math.min(...framed.map(({ across, radius }) => across - radius));
    const high = Math.max(...framed.map(({ across, radius }) => across + radius));
    return {
      foot: spot.clone().addScaledVector(right, (low + high) / 2),
      /** Read in each frame: a figure grows with what it puts on its head. */
      get height() {
        return Math.max(...framed.map(({ place, height }) => place.y + height - spot.y));
      },
      radius: (high - low) / 2,
    };
  }

  private listenTo(element: HTMLElement): Detach {
    const { orbit, request } = this;
    const panByPixels = (dy: number) => {
      // 60 pixels in a box 600 high at zoom 2 pan by 0.05 of the height. Without `pan` in the
      // request both limits are 0, so a pinch moves nothing here.
      if (this.box.last) orbit.panBy(dy / this.box.last.height / Math.max(0.8, orbit.zoom));
    };
    return attachGestures(
      element,
      {
        dragStart: () => orbit.grab(),
        drag: (dx, dy) => orbit.drag(dx, dy),
        dragEnd: speed => orbit.release(speed),
        pinchStart() {
          // Together these stop the spin and drop the yaw and tilt goals, without leaving the
          // orbit held.
          orbit.grab();
          orbit.release(0);
        },
        pinch(scale, _turn, _dx, dy) {
          orbit.zoomBy(scale);
          panByPixels(dy);
        },
        ...(request.pan && { pan: (_dx: number, dy: number) => panByPixels(dy) }),
        wheel: factor => orbit.zoomBy(factor),
        tap: point => request.onTap?.(point),
      },
      { resetOnBlur: true },
    );
  }

  private stopListening() {
    this.gestures?.();
    this.gestures = null;
  }
}
