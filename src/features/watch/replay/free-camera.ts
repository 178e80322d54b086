/*
 * Turns drags, pinches and wheel turns on a host element into an orbit round a target point, and
 * places a three.js camera on that orbit. Input changes `wanted`; `apply`, meant to run once a
 * frame, moves `shown` towards it and sets the camera from `shown`, which smooths the motion.
 * `enable` reads both orbits from the camera's present pose before it starts to listen, so the
 * view carries on from there. The AbortController that holds the listeners also tells whether the
 * camera is active.
 */
import { Box3, type PerspectiveCamera, Vector3 } from 'three';
import { clamp } from '../../../base/numbers.ts';

/**
 * Pitch is in radians and fov in degrees. The highest pitch, 1.35, stays below a right angle
 * (about 1.57), so the camera never stands straight above its target, where `lookAt` has no clear
 * up direction.
 */
const FREE_CAM_LIMITS = {
  pitch: [0.06, 1.35],
  radius: [4, 42],
  fov: [28, 82],
  lowestY: 0.45,
  target: new Box3(new Vector3(-12, 0.5, -4), new Vector3(12, 4, 15)),
} as const;
const centre = new Vector3(0, 1.4, 5.5);
const secondaryButton = 2;
/** When two fingers are nearer to each other than this, their distance doesn't change the zoom. */
const leastPinchPx = 6;

type Orbit = { yaw: number; pitch: number; radius: number; target: Vector3 };
type Pointer = { x: number; y: number; pans: boolean };

const newOrbit = (): Orbit => ({ yaw: 0, pitch: 0.32, radius: 17, target: centre.clone() });

/** Drag to orbit, two fingers or Shift to pan, pinch or wheel to zoom. Presses on the HUD never reach its host. */
export class FreeOrbitCamera {
  private readonly host: HTMLElement;
  /**
   * Each orbit has its own target vector, because `newOrbit` clones `centre`. Panning changes
   * `wanted.target` in place and must touch neither `shown` nor `centre`.
   */
  private readonly wanted = newOrbit();
  private readonly shown = newOrbit();
  private readonly pointers = new Map<number, Pointer>();
  private listening: AbortController | null = null;
  private fov = 50;

  constructor(host: HTMLElement) {
    this.host = host;
  }

  get active() {
    return this.listening !== null;
  }

  /** Takes the camera over from where it stands. */
  enable(camera: PerspectiveCamera) {
    const { wanted, shown } = this;
    const forward = camera.getWorldDirection(new Vector3());
    // How far along the line of sight the point nearest to `centre` lies. A camera that looks away
    // from it gets a negative distance, which the clamp turns into 4, so the target is still in
    // front.
    const ahead = clamp(centre.clone().sub(camera.position).dot(forward), ...FREE_CAM_LIMITS.radius);
    FREE_CAM_LIMITS.target.clampPoint(camera.position.clone().addScaledVector(forward, ahead), wanted.target);
    const offset = camera.position.clone().sub(wanted.target);
    const far = offset.length();
    // If the clamped target falls on the camera itself there is no direction to measure, and the
    // division by `far` below would give NaN. Radius 15 and pitch 0.3 are used then.
    const apart = far >= 1e-4;
    wanted.radius = clamp(apart ? far : 15, ...FREE_CAM_LIMITS.radius);
    wanted.yaw = Math.atan2(offset.x, offset.z);
    wanted.pitch = clamp(apart ? Math.asin(offset.y / far) : 0.3, ...FREE_CAM_LIMITS.pitch);
    // `Object.assign` copies the reference to the target, so the last argument replaces it with a
    // clone. With one shared vector, panning would skip the smoothing.
    Object.assign(shown, wanted, { target: wanted.target.clone() });
    this.fov = camera.fov > 10 ? clamp(camera.fov, ...FREE_CAM_LIMITS.fov) : 50;
    this.goOn();
  }

  disable() {
    // All the listeners share this signal, so one abort removes them, those on the window too.
    this.listening?.abort();
    this.listening = null;
    this.pointers.clear();
  }

  orbitBy(dx: number, dy: number) {
    // Yaw isn't wrapped at a full circle: `apply` blends it as a plain number, and a jump of 2π
    // would spin the camera right round.
    this.wanted.yaw -= dx * 0.0062;
    this.wanted.pitch = clamp(this.wanted.pitch + dy * 0.0052, ...FREE_CAM_LIMITS.pitch);
  }

  zoomByScale(factor: number) {
    if (Number.isFinite(factor) && factor > 0)
      this.wanted.radius = clamp(this.wanted.radius * factor, ...FREE_CAM_LIMITS.radius);
  }

  panBy(dx: number, dy: number) {
    const { yaw, radius, target } = this.wanted;
    // Panning grows with the distance. At radius 17 the speed is 0.0408, so a sideways drag of 100
    // px moves the target 4.08 units, and one downwards moves it 3.06 units away from the viewer
    // and 1.43 up, before the limits.
    const speed = 0.0024 * radius;
    const [right, forward] = [-dx * speed, dy * speed * 0.75];
    target.x += right * Math.cos(yaw) - forward * Math.sin(yaw);
    target.z -= right * Math.sin(yaw) + forward * Math.cos(yaw);
    target.y += dy * speed * 0.35;
    FREE_CAM_LIMITS.target.clampPoint(target, target);
  }

  apply(camera: PerspectiveCamera, aspect: number, dt: number) {
    const { wanted, shown } = this;
    // The exponential makes the smoothing independent of the frame rate: a step of 1/60 s covers
    // about 23% of what is left. Without a usable step, or after half a second or more, the camera
    // goes straight to the wanted place.
    const blend = dt <= 0 || dt >= 0.5 ? 1 : 1 - Math.exp(-16 * dt);
    shown.yaw += (wanted.yaw - shown.yaw) * blend;
    shown.pitch += (wanted.pitch - shown.pitch) * blend;
    shown.radius += (wanted.radius - shown.radius) * blend;
    shown.target.lerp(wanted.target, blend);
    // Pitch is measured up from the horizon, but three.js wants the angle down from the vertical
    // axis, hence π/2 minus the pitch.
    camera.position
      .setFromSphericalCoords(shown.radius, Math.PI / 2 - shown.pitch, shown.yaw)
      .add(shown.target);
    // Must come before `lookAt`, so that a camera that was lifted still faces its target.
    camera.position.y = Math.max(FREE_CAM_LIMITS.lowestY, camera.position.y);
    camera.up.set(0, 1, 0);
    camera.lookAt(shown.target);
    camera.fov = this.fov;
    camera.aspect = aspect;
    camera.near = 0.35;
    camera.far = 450;
    camera.updateProjectionMatrix();
  }

  /** Takes the camera over again, to where it was when this was disabled. */
  goOn() {
    // Clears earlier listeners first, so that a second call can't make each drag count twice.
    this.disable();
    this.listening = new AbortController();
    const { host, pointers } = this;
    const { signal } = this.listening;
    const press = ({ pointerId, pointerType, button, shiftKey, clientX: x, clientY: y }: PointerEvent) => {
      if (pointerType === 'mouse' && button !== 0 && button !== secondaryButton) return;
      pointers.set(pointerId, { x, y, pans: shiftKey || button === secondaryButton });
    };
    const lift = ({ pointerId }: PointerEvent) => pointers.delete(pointerId);
    const turnWheel = (event: WheelEvent) => {
      event.preventDefault();
      // One wheel event scales the radius by 0.72 to 1.28; a `deltaY` of 100 gives 1.14, which
      // moves the camera further out.
      this.zoomByScale(1 + clamp(event.deltaY * 0.0014, -0.28, 0.28));
    };
    host.addEventListener('pointerdown', press, { signal });
    // Has to be non-passive, or the browser would ignore `preventDefault` and scroll the page.
    host.addEventListener('wheel', turnWheel, { signal, passive: false });
    host.addEventListener('contextmenu', event => event.preventDefault(), { signal });
    // Moves and releases are heard on the window, so a drag goes on and ends properly outside the
    // host. `move` skips pointers that weren't pressed on the host.
    addEventListener('pointermove', event => this.move(event), { signal });
    addEventListener('pointerup', lift, { signal });
    addEventListener('pointercancel', lift, { signal });
  }

  private move({ pointerId, clientX: x, clientY: y, shiftKey, buttons }: PointerEvent) {
    const held = this.pointers.get(pointerId);
    if (!held) return;
    const [dx, dy] = [x - held.x, y - held.y];
    const partner = [...this.pointers.values()].find(other => other !== held);
    if (partner) {
      const [before, after] = [
        Math.hypot(held.x - partner.x, held.y - partner.y),
        Math.hypot(x - partner.x, y - partner.y),
      ];
      // Fingers that go from 100 to 125 px apart give a factor of 0.8, which brings the camera
      // nearer.
      if (Math.min(before, after) > leastPinchPx) this.zoomByScale(before / after);
      // Each finger sends its own moves, so half of each is taken: two fingers that both go 10 px
      // pan by 10, not 20.
      this.panBy(dx / 2, dy / 2);
    } else if (held.pans || shiftKey || buttons & secondaryButton) {
      this.panBy(dx, dy);
    } else {
      this.orbitBy(dx, dy);
    }
    held.x = x;
    held.y = y;
  }
}
