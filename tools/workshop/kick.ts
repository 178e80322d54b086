// Plays scripted penalties through the game's own stage and lays their frames out on one sheet.
//   ?stadium=classic   &boxes=1 what the ball can meet   &noball=1 without the ball's model
// The page then films any scene:
//   await dress('goal-top-left'); film('goal-top-left', { from: 1.2, to: 3, rate: 10 })
import * as THREE from 'three';
import { makeScene } from '../../src/engine/scene.ts';
import { loadPlayerModel } from '../../src/items/figure/player-models.ts';
import { pinWornModels } from '../../src/items/models/cache.ts';
import { loadGoalNet, setNetStadium } from '../../src/match/kick/goal-net.ts';
import { OnlinePlay } from '../../src/match/online/online-play.ts';
import { Pitch } from '../../src/match/pitch/pitch.ts';
import { dressPractice } from '../../src/match/practice/outfits.ts';
import { PracticeMatch } from '../../src/match/practice/practice-match.ts';
import { inAppLookItems, starterGearItems } from '../../src/net/content/lists/item-tables.ts';
import type { AppContext } from '../../src/shell/context.ts';
import {
  closestOnShape,
  keeperInPlay,
  keeperShapesAt,
  simTickSeconds,
  simulateShot,
} from '../../src/sim/index.ts';
import { applyShadowCameraPreset } from '../../src/world/air/sun-shadows.ts';
import { applyStadiumFog } from '../../src/world/stadium/fog.ts';
import { makeShadowPlane } from '../../src/world/stadium/shadow-plane.ts';
import { loadPitchBundle, loadStadiumScene } from '../../src/world/stadium/stadium.ts';
import { findKick, scenes } from './kick-scenes.ts';

const asked = new URLSearchParams(location.search);
const stadiumName = asked.get('stadium') ?? 'classic';

const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = THREE.PCFShadowMap;

const { scene, sun, camera } = makeScene();
applyShadowCameraPreset(sun, 'match');
applyStadiumFog(scene, stadiumName);

const [pitch, player] = await Promise.all([loadPitchBundle(loadGoalNet), loadPlayerModel()]);
/**
 * The pitch bundle already carries one stadium, which serves 'christmas'. For another name only
 * the stadium is replaced: the ball and the net still come from the bundle, and the shadow plane
 * is added to the newcomer alone.
 */
const stadium = stadiumName === 'christmas' ? pitch.stadium : await loadStadiumScene(stadiumName);
setNetStadium(stadiumName);
scene.add(stadium, pitch.net);
if (stadium !== pitch.stadium) stadium.add(makeShadowPlane());

const ball = asked.has('noball') ? null : pitch.ball;
const place = new Pitch(scene);
const parts = { ball, playerModel: player, camera, canvas: renderer.domElement, pitch: place };
const match = new PracticeMatch(parts);
const online = new OnlinePlay({ ...parts, practice: match } as Partial<AppContext> as AppContext);
place.show(true);
match.takePitch();
await pinWornModels([...starterGearItems, ...inAppLookItems]);
const outfits = dressPractice(match, {
  renderer,
  scene,
  camera,
  prefs: { plainBall: false },
  onFrame: () => () => {},
});
outfits.dress('shooter');
await outfits.dressed(60_000);
if (asked.has('boxes')) match.showBoxes();

/**
 * Milliseconds, shared by film and measure and never set back, so a match that stores times from
 * one run does not see the clock go backwards in the next.
 */
let clockMs = 1000;
const { now } = performance;

/**
 * Runs a function while the page's clock counts only the frames that are played, so that every film is the same.
 */
const byOwnClock =
  <Args extends unknown[], Result>(play: (...args: Args) => Result) =>
  (...args: Args): Result => {
    // The arrow reads clockMs at each call, so a step made inside play is seen at once. play must
    // be synchronous: an async one would return its promise at the first await, and finally would
    // put the real clock back too early.
    performance.now = () => clockMs;
    try {
      return play(...args);
    } finally {
      performance.now = now;
    }
  };

/**
 * from and to are seconds of play, rate is pictures per second, and width is the size of one
 * picture in pixels.
 */
type Film = { from?: number; to?: number; rate?: number; columns?: number; width?: number };

const film = (name: string, { from = 0, to = 6, rate = 10, columns = 5, width = 384 }: Film = {}) => {
  const kick = findKick(scenes[name], innerWidth / innerHeight);
  const told: unknown[] = [{ name, ...kick.about }];
  match.events = {
    dived: () => told.push('dived'),
    kicked: () => {},
    outcome: (outcome, { replay, ...info }) => {
      told.push({ outcome, ...info });
      const host = document.createElement('div');
      if (info.varCheck) match.review.start({ check: info.varCheck, replay, host, onOver() {} });
    },
    done: () => match.stop(),
  };
  match.active = true;
  match.autoKeeper = kick.ownKeeper;
  match.begin(kick.who, kick.difficulty);

  const pictures: HTMLCanvasElement[] = [];
  const height = Math.round((width * innerHeight) / innerWidth);
  // One step is 1/60 s, so rate 10 gives a picture every 6 steps, and rate 25 rounds 2.4 to 2,
  // which is 30 a second. The rate must not exceed 120, because a quotient rounded to 0 would let
  // no picture through.
  const stepsPerPicture = Math.round(60 / rate);
  let kicked = false;
  for (let step = 0; match.active && step / 60 <= to; step++) {
    clockMs += 1000 / 60;
    // With 'you' as the kicker the shot has to wait until the match is ready for it; otherwise it
    // goes off at step 40, two thirds of a second in.
    const ready = kick.who === 'you' ? match.waitingForYou : step >= 40;
    if (ready && !kicked) {
      kicked = true;
      kick.shoot(match);
    }
    kick.dive(match, clockMs);
    match.update(1 / 60, clockMs);
    // Steps without a picture are still simulated, and only the rendering is left out. With from
    // 1.2, to 3 and rate 10, steps 72, 78 and so on up to 180 are drawn: 19 pictures, or four rows
    // of five columns.
    if (step / 60 < from || step % stepsPerPicture !== 0) continue;
    renderer.render(scene, camera);
    const picture = document.createElement('canvas');
    Object.assign(picture, { width, height });
    const pen = picture.getContext('2d')!;
    // Each frame needs its own copy, since the next render overwrites the renderer's canvas.
    pen.drawImage(renderer.domElement, 0, 0, width, height);
    pen.font = '12px sans-serif';
    pen.fillStyle = '#fff';
    pen.fillText((step / 60).toFixed(2), 4, 13);
    pictures.push(picture);
  }
  match.stop();

  const sheet = document.createElement('canvas');
  sheet.width = columns * (width + 2);
  sheet.height = Math.ceil(pictures.length / columns) * (height + 2);
  // The processor draws this canvas, because the GPU would leave one of this size dark.
  const pen = sheet.getContext('2d', { willReadFrequently: true })!;
  pictures.forEach((picture, i) => {
    pen.drawImage(picture, (i % columns) * (width + 2), Math.floor(i / columns) * (height + 2));
  });
  document.body.replaceChildren(sheet);
  return { told, width: sheet.width, height: sheet.height };
};

type Moment = { t: number; ball: THREE.Vector3; hands: Record<'leftHand' | 'rightHand', THREE.Vector3> };

const handBones = {
  leftHand: ['Bip01_L_Hand', 'Bip01_L_Finger1'],
  rightHand: ['Bip01_R_Hand', 'Bip01_R_Finger1'],
};

/**
 * The point halfway between the wrist and the first finger bone stands for the hand. lerp changes
 * wrist in place, so each position is read into a vector of its own.
 */
const handAt = (id: keyof typeof handBones) => {
  const [wrist, finger] = handBones[id].map(name =>
    match.keeper.figure.bone(name)!.getWorldPosition(new THREE.Vector3()),
  );
  return wrist.lerp(finger, 0.5);
};

/**
 * Plays a kick with uneven frames. Tells how far, in metres, the picture was from a simulation of the kick's
 * record.
 */
const measure = (name: string) => {
  const kick = findKick(scenes[name], innerWidth / innerHeight);
  const shown: Moment[] = [];
  let told: { outcome: string; ball: number; hands: number; frames: number } | null = null;
  let finished = false;
  match.events = {
    ...match.events,
    outcome: (outcome, { replay }) => {
      const { dive, keeperDefence, shot } = replay;
      // Simulates the shot again from what the replay recorded, with the keeper's dive, to get the
      // ball's path by tick.
      const { path } = simulateShot(shot, keeperInPlay(dive, keeperDefence), undefined, true);
      const far = { ball: 0, hands: 0 };
      for (const { t, ball, hands } of shown) {
        // A shown time can fall between two ticks: at 12.25 the expected ball lies a quarter of
        // the way from path[12] to path[13]. The upper index is clamped, so the last point blends
        // with itself.
        const at = t / simTickSeconds;
        const from = path[Math.floor(at)];
        const to = path[Math.min(path.length - 1, Math.floor(at) + 1)];
        const simulated = new THREE.Vector3().copy(from).lerp(new THREE.Vector3().copy(to), at % 1);
        far.ball = Math.max(far.ball, simulated.distanceTo(ball));
        for (const shape of keeperShapesAt(dive, t, keeperDefence)) {
          if (shape.id !== 'leftHand' && shape.id !== 'rightHand') continue;
          // Depth is ignored: the gap is measured in x and y, from the drawn hand to the nearest
          // point of its simulated shape, and the largest gap is kept.
          const { x, y } = hands[shape.id];
          const { cx, cy } = closestOnShape(shape, x, y);
          far.hands = Math.max(far.hands, Math.hypot(x - cx, y - cy));
        }
      }
      // Once told is set, the loop records nothing more. Without an outcome measure returns null.
      told = { outcome, ...far, frames: shown.length };
    },
    done: () => {
      finished = true;
    },
  };
  match.active = true;
  match.autoKeeper = kick.ownKeeper;
  match.begin(kick.who, kick.difficulty);
  let kicked = false;
  for (let step = 0; !finished && step < 3000; step++) {
    // Five steps add up to 0.114 s, so the limit of 3000 steps ends a kick that never finishes
    // after about 68 s of play.
    const dt = [0.004, 0.016, 0.033, 0.011, 0.05][step % 5];
    clockMs += dt * 1000;
    if (!kicked && (kick.who === 'you' ? match.waitingForYou : step >= 30)) {
      kicked = true;
      kick.shoot(match);
    }
    kick.dive(match, clockMs);
    match.update(dt, clockMs);
    const t = match.flightTime;
    if (t === null || told) continue;
    match.group.updateMatrixWorld(true);
    shown.push({
      t,
      ball: match.ball.mesh.position.clone(),
      hands: { leftHand: handAt('leftHand'), rightHand: handAt('rightHand') },
    });
  }
  match.stop();
  return told;
};

Object.assign(window, {
  film: byOwnClock(film),
  /** Dresses the figures before a film, since nobody can change clothes while it is made. */
  async dress(name: string) {
    const { who, difficulty = 'medium' } = scenes[name];
    match.begin(who, difficulty);
    await new Promise(requestAnimationFrame);
  },
  measure: byOwnClock(measure),
  scenes: Object.keys(scenes),
  match,
  online,
  scene,
  camera,
  renderer,
  done: true,
});
