import { createCleanups } from '../../../base/cleanups.ts';
import { textCatalogue } from '../../../text/index.ts';
import { capturePointer } from '../../../ui/capture-pointer.ts';
import { h } from '../../../ui/element.ts';
import { attachGestures } from '../../../world/gestures.ts';
import type { WalkPose } from '../../../world/walk/pose.ts';

/** As shares of the joystick's radius. */
const deadZone = 0.12;
const knobTravel = 0.62;

const keyDirections = new Map<string, [right: number, ahead: number]>([
  ['ArrowUp', [0, 1]],
  ['KeyW', [0, 1]],
  ['ArrowDown', [0, -1]],
  ['KeyS', [0, -1]],
  ['ArrowLeft', [-1, 0]],
  ['KeyA', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['KeyD', [1, 0]],
]);

const joystick = (walker: WalkPose) => {
  const { move } = textCatalogue.walk101;
  const knob = h('i', { class: 'wk-knob' });
  const el = h('div', { class: 'wk-stick', role: 'slider', 'aria-label': move }, knob, h('span', null, move));
  let finger: number | null = null;

  const follow = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (pointerId !== finger) return;
    const { left, top, width } = el.getBoundingClientRect();
    const radius = width / 2;
    const [dx, dy] = [clientX - left - radius, clientY - top - radius];
    const reach = Math.max(radius, Math.hypot(dx, dy));
    const [x, y] = [dx / reach, dy / reach];
    const travel = (share: number) => `${(share * radius * knobTravel).toFixed(1)}px`;
    knob.style.transform = `translate(${travel(x)}, ${travel(y)})`;
    walker.stick = Math.hypot(x, y) < deadZone ? { x: 0, y: 0 } : { x, y: -y };
  };
  const release = ({ pointerId }: PointerEvent) => {
    if (pointerId !== finger) return;
    finger = null;
    walker.stick = { x: 0, y: 0 };
    knob.style.transform = '';
    el.classList.remove('on');
  };
  el.addEventListener('pointerdown', event => {
    if (finger !== null) return;
    finger = event.pointerId;
    capturePointer(el, finger);
    el.classList.add('on');
    follow(event);
  });
  el.addEventListener('pointermove', follow);
  el.addEventListener('pointerup', release);
  el.addEventListener('pointercancel', release);
  return { el, held: () => finger !== null };
};

/** Joystick and keys walk. Fingers on the rest of the screen turn, tilt and fly. */
export const walkControls = (walker: WalkPose, host: HTMLElement) => {
  const cleanups = createCleanups();
  const stick = joystick(walker);
  const pad = h('div', { class: 'wk-pad' });
  const keys = new Set<string>();
  const listening = new AbortController();
  const { signal } = listening;

  const steer = () => {
    if (stick.held()) return;
    const directions = [...keys].map(key => keyDirections.get(key)!);
    const sum = (axis: 0 | 1) => directions.reduce((total, direction) => total + direction[axis], 0);
    walker.stick = { x: sum(0), y: sum(1) };
  };
  const press = (event: KeyboardEvent) => {
    if (host.hidden || !keyDirections.has(event.code)) return;
    event.preventDefault();
    if (keys.has(event.code)) return;
    keys.add(event.code);
    steer();
  };
  // A key that is released in another window sends no event here.
  const forgetKeys = () => {
    keys.clear();
    steer();
  };
  addEventListener('keydown', press, { signal });
  addEventListener('keyup', ({ code }) => keys.delete(code) && steer(), { signal });
  addEventListener('blur', forgetKeys, { signal });

  cleanups.add(
    () => listening.abort(),
    attachGestures(pad, {
      drag: (dx, dy) => walker.turn(dx, dy, innerWidth, innerHeight),
      dragEnd: vx => walker.fling(vx, innerWidth),
      pinch: (scale, twist, _dx, dy) => walker.pinch(scale, twist, dy),
      wheel: factor => walker.fly(factor),
    }),
  );
  return { pad, stick: stick.el, stop: cleanups.run };
};
