/*
 * Lets the player walk and look around the stadium through the game's own camera. Mounting reads
 * the camera's present view into a walker, which the controls are given to steer. On each frame
 * the walker's pose is copied back to the camera and the map, and a change of edge switches the
 * glow and the notice. The cleanup stops the controls and the frame step, then unmasks the row,
 * resizes it and removes the ground.
 */
import './walk.css';
import { Euler, type PerspectiveCamera } from 'three';
import { createCleanups } from '../../../base/cleanups.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { isolateRtlLines, stripIsolates, textCatalogue } from '../../../text/index.ts';
import { backTab, button, h, icon, pill, raw } from '../../../ui/index.ts';
import { fovForAspect, lineupView } from '../../../world/camera/presets.ts';
import { disposeScene } from '../../../world/models/dispose.ts';
import { stadiumChoice } from '../../../world/stadium/choice/choice.ts';
import { currentStadium } from '../../../world/stadium/choice/current.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { groundUnderFloor } from '../../../world/walk/floor.ts';
import { walkLimitsFor } from '../../../world/walk/limits.ts';
import { type Eye, WalkPose } from '../../../world/walk/pose.ts';
import { walkControls } from './controls.ts';
import { walkMap } from './map.ts';

/**
 * After a stall the walker moves on by a quarter of a second at most: a frame of 2 s counts as
 * 0.25 s.
 */
const longestStepSeconds = 0.25;

const eyeOf = ({ position, quaternion }: PerspectiveCamera): Eye => {
  // The order YXZ must match the one in lookThrough, or yaw and pitch would mix. Roll is dropped
  // here and set to 0 there.
  const { x: pitch, y: yaw } = new Euler().setFromQuaternion(quaternion, 'YXZ');
  return { x: position.x, y: position.y, z: position.z, yaw, pitch };
};

const lookThrough = (camera: PerspectiveCamera, { x, y, z, yaw, pitch }: Eye) => {
  camera.position.set(x, y, z);
  camera.rotation.set(pitch, yaw, 0, 'YXZ');
  camera.fov = fovForAspect(lineupView.lensDeg, camera.aspect);
  camera.near = 0.1;
  camera.far = 420;
  // In three.js this also rebuilds the projection matrix, so the lens, near and far must be set
  // before it.
  camera.clearViewOffset();
  camera.updateMatrixWorld();
};

const title = (name: string) => {
  // A text such as "· Look" is split, so that the dot gets its own span, hidden from screen
  // readers. Without a leading dot, rest is undefined and the whole text is shown.
  const { lookAround } = textCatalogue.walk101;
  // The dot stands between the two texts in both languages, whichever way the words run.
  const [, rest] = /^\s*·\s*(.*)/.exec(stripIsolates(lookAround)) ?? [];
  return h(
    'div',
    { class: 'wk-title es-run' },
    h('span', { class: 'wk-mark' }, raw(icon('shield'))),
    h('b', null, name),
    rest !== undefined && h('span', { class: 'wk-sep', 'aria-hidden': 'true' }, '·'),
    h('span', { class: 'soft' }, rest === undefined ? lookAround : isolateRtlLines(rest)),
  );
};

/** A free look round the stadium, without the row. */
export const walkScreen = ({ camera, scene, row, router, onFrame }: AppContext): Screen => ({
  id: 'walk',
  backdrop: 'clear',
  chat: false,
  quiet: true,
  mount(host) {
    const words = textCatalogue.walk101;
    const cleanups = createCleanups();
    const name = stadiumName(currentStadium());
    const limits = walkLimitsFor(stadiumChoice.shown.model);
    // The walk starts from where the camera is now, so this must come before the first step writes
    // to the camera.
    const walker = new WalkPose(limits, eyeOf(camera));
    const ground = groundUnderFloor(limits);
    scene.add(...ground);

    const controls = walkControls(walker, host);
    const map = walkMap(limits.area);
    const glow = h('div', { class: 'wk-glow' });
    const notice = h('div', { class: 'wk-edge', hidden: true }, pill(words.edge, { icon: 'block' }));
    const back = backTab(() => router.back(), words.back);
    const reset = button(words.reset, { icon: 'again', onTap: () => walker.reset() });
    const hint = h(
      'div',
      { class: 'wk-hint' },
      h('i', { class: 'wk-finger' }, raw(icon('hand'))),
      words.hint,
    );
    back.classList.add('wk-back');
    reset.classList.add('wk-reset');
    host.classList.add('wk');
    host.setAttribute('aria-label', words.view(name));
    host.append(controls.pad, glow, back, title(name), reset, map.el, controls.stick, hint, notice);

    let shownEdge = walker.edge;
    const step = (dt: number) => {
      if (host.hidden) return;
      walker.update(Math.min(dt, longestStepSeconds));
      const { pose, edge } = walker;
      lookThrough(camera, pose);
      map.show(pose);
      // The elements below are touched only when the edge changes, not on every frame.
      if (edge === shownEdge) return;
      shownEdge = edge;
      // On leaving an edge the side keeps its last value; only the class is taken off.
      if (edge) glow.dataset.side = edge;
      glow.classList.toggle('on', edge !== null);
      notice.hidden = edge === null;
    };
    // Sets the camera and the map's dot at once, without waiting for a frame.
    step(0);

    cleanups.add(controls.stop, onFrame(step), () => {
      row.setHideMask(null);
      row.resize(innerWidth / innerHeight);
      for (const mesh of ground) disposeScene(mesh.removeFromParent());
    });
    return cleanups.run;
  },
  /** Hides the row again, also when a pairing that lay over this screen has brought it back. */
  shown: () => row.setHideMask(() => true),
});
