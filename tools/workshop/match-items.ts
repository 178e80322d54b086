// Match items and the effects of costumes and balls on the game's own pitch, laid out on sheets.
import { Group, Vector3 } from 'three';
import { wait } from '../../src/base/wait.ts';
import { setGpuName } from '../../src/device/tier.ts';
import { makeRenderer, makeScene } from '../../src/engine/scene.ts';
import { loadItemFxAssets } from '../../src/features/match-items/effects/assets.ts';
import { itemFxFor } from '../../src/features/match-items/effects/item-fx.ts';
import { itemFitsRole } from '../../src/features/match-items/slots/loadout.ts';
import { ballEffects } from '../../src/items/effects/choice.ts';
import { loadItemEffects } from '../../src/items/effects/definitions.ts';
import { ItemEffect } from '../../src/items/effects/item-effect.ts';
import { loadPlayerModel } from '../../src/items/figure/player-models.ts';
import { loadGoalNet } from '../../src/match/kick/goal-net.ts';
import { OnlinePlay } from '../../src/match/online/online-play.ts';
import { Pitch } from '../../src/match/pitch/pitch.ts';
import { PracticeMatch } from '../../src/match/practice/practice-match.ts';
import {
  type MatchItemId,
  matchItemEffects,
  matchItemIds,
  matchItems,
} from '../../src/rules/items/match-items.ts';
import type { Role } from '../../src/rules/match/messages.ts';
import type { AppContext } from '../../src/shell/context.ts';
import {
  defaultStats,
  robotLevels,
  robotShooterSwipe,
  seededRandom,
  shotFromSwipe,
} from '../../src/sim/index.ts';
import { applyShadowCameraPreset } from '../../src/world/air/sun-shadows.ts';
import { loadPitchBundle } from '../../src/world/stadium/stadium.ts';

const canvas = document.createElement('canvas');
const renderer = makeRenderer(canvas, 'high');
// Makes the page forget that software draws here, for which it would show only a quarter of the particles.
setGpuName('');
const [width, height] = [innerWidth, innerHeight];
renderer.setSize(width, height);
const { scene, sun, camera } = makeScene();
applyShadowCameraPreset(sun, 'match');
const [pitch, playerModel] = await Promise.all([
  loadPitchBundle(loadGoalNet),
  loadPlayerModel(),
  loadItemFxAssets(),
]);
scene.add(pitch.stadium, pitch.net);
const place = new Pitch(scene);
place.show(true);
const parts = { ball: pitch.ball, playerModel, camera, canvas, pitch: place };
const play = new OnlinePlay({
  ...parts,
  practice: new PracticeMatch(parts),
} as Partial<AppContext> as AppContext);
const fx = itemFxFor(play, { renderer, scene, camera });
play.takePitch();
fx.mount(document.createElement('div'));

const newSheet = (columns: number, rows: number) => {
  const sheet = Object.assign(document.createElement('canvas'), {
    width: columns * width,
    height: rows * height,
  });
  const pen = sheet.getContext('2d', { willReadFrequently: true })!;
  let taken = 0;
  return {
    take(label: string) {
      const [x, y] = [(taken % columns) * width, Math.floor(taken++ / columns) * height];
      renderer.render(scene, camera);
      for (const layer of [canvas, fx.splats.el])
        if (!layer.hidden) pen.drawImage(layer, x, y, width - 2, height - 2);
      pen.fillStyle = '#fff';
      pen.font = '12px sans-serif';
      pen.fillText(label, x + 4, y + 13);
    },
    picture: () => sheet.toDataURL(),
  };
};

const frameSeconds = 1 / 30;
const kickFrame = 45;
const picturedFrames = [7, 24, 44, 53, 61, 72];
const roles = ['shooter', 'keeper'] as const;
let kick = 0;

const lineUp = (viewer: Role) => {
  fx.begin(++kick, 'home', viewer === 'shooter' ? 'home' : 'away');
  play.begin(viewer, { defence: defaultStats.defence, flyIn: false });
};

/** Plays a kick in which one of the two uses these items, as `viewer` sees it. */
const playKick = (items: MatchItemId[], user: Role, viewer: Role, onFrame: (frame: number) => void) => {
  const { shot: changes, keeperScale } =
    user === 'shooter' ? matchItemEffects(items, []) : matchItemEffects([], items);
  const swipe = robotShooterSwipe(seededRandom(5), width / height, robotLevels.hard, defaultStats, 0, {
    item: items[0],
    mods: changes,
  });
  const shot = shotFromSwipe(swipe, defaultStats, { aspect: width / height }, seededRandom(5), changes)!;
  lineUp(viewer);
  play.setKeeperScale(keeperScale);
  for (const item of items) fx.used({ kick, side: user === 'shooter' ? 'home' : 'away', item });
  for (let frame = 0; frame <= picturedFrames.at(-1)!; frame++) {
    if (frame === kickFrame - 9) play.startRunUp(0, 9 * frameSeconds);
    if (frame === kickFrame) play.launch(shot, { woodwork3d: false });
    play.update(frameSeconds, frame * 33);
    fx.update(frameSeconds);
    onFrame(frame);
  }
};

/** A row for each item from each side. */
const filmItems = (items: MatchItemId[]) => {
  const sheet = newSheet(picturedFrames.length, items.length * 2);
  for (const item of items) {
    const user = matchItems[item].role === 'keeper' ? 'keeper' : 'shooter';
    for (const viewer of roles) {
      const uses = Array<MatchItemId>(item === 'firecracker' ? 6 : 1).fill(item);
      playKick(
        uses,
        user,
        viewer,
        frame => picturedFrames.includes(frame) && sheet.take(`${item}, ${viewer}`),
      );
    }
  }
  return sheet.picture();
};

const lookFrom = (from: Vector3, at: Vector3) => {
  camera.position.copy(at).add(from);
  camera.lookAt(at);
  Object.assign(camera, { fov: 35, near: 0.1 }).updateProjectionMatrix();
};

/** The keeper from near, under each face and with big hands. */
const showFaces = () => {
  const faces = ['tomato', 'snowball', 'pumpkin', 'fireball', null] as const;
  const sheet = newSheet(faces.length, 1);
  for (const face of faces) {
    playKick(face ? [] : ['bighand'], 'keeper', 'shooter', frame => {
      fx.figures.keeper.face = face;
      if (frame !== 35) return;
      lookFrom(new Vector3(0.6, 0.1, face ? 2 : 5), new Vector3(0, 1.3, 0));
      sheet.take(face ?? 'bighand');
    });
  }
  return sheet.picture();
};

const showEffects = async () => {
  const names = Object.keys(await loadItemEffects());
  const sheet = newSheet(7, Math.ceil(names.length / 7));
  const shownWhen = (phase: 'held' | 'flight', name: string) =>
    Object.values(ballEffects).some(ball => ball?.[phase]?.includes(name));
  const { root } = play.kicker.figure;
  const ball = new Group().add(play.ball.plainCopy());
  scene.add(ball);
  fx.reset();
  play.begin('shooter', { defence: defaultStats.defence, flyIn: false });
  play.update(frameSeconds, 0);
  const hips = root.getObjectByName('Bip01')!;
  for (const name of names) {
    const flies = !shownWhen('held', name) && shownWhen('flight', name);
    const onBall = flies || shownWhen('held', name);
    const tint = name === 'tier_mythic' ? 0x49e0ff : null;
    const effect = onBall
      ? new ItemEffect(name, ball)
      : new ItemEffect(name, root, { follow: out => hips.getWorldPosition(out), turn: root, tint });
    await effect.ready;
    for (let frame = -80; frame <= 0; frame++) {
      ball.position.set(4 + (flies ? frame * 0.15 : 0), flies ? 1.2 : 0.163, 8 + (flies ? frame * 0.55 : 0));
      effect.update(frameSeconds);
    }
    if (onBall)
      lookFrom(
        new Vector3(0, 0.25, 1).multiplyScalar(flies ? 4 : 1.7),
        ball.position.clone().add(new Vector3(flies ? -0.6 : 0, 0.12, 0)),
      );
    else lookFrom(new Vector3(1.2, 0.5, -4.2), root.getWorldPosition(new Vector3()).setY(1.05));
    sheet.take(name);
    effect.dispose();
  }
  return sheet.picture();
};

/** How long the scripts of each frame of a flight take. */
const timeFlight = (items: MatchItemId[]) => {
  const spent: number[] = [];
  let since = 0;
  playKick(items, 'shooter', 'keeper', frame => {
    if (frame < kickFrame - 1) return;
    renderer.render(scene, camera);
    if (frame >= kickFrame) spent.push(performance.now() - since);
    renderer.getContext().finish();
    since = performance.now();
  });
  return spent;
};

/** The mean of the frames, each with its best time. Other work on the machine only ever makes a time longer. */
const scriptMs = (flights: number[][]) =>
  flights[0].reduce((sum, _, frame) => sum + Math.min(...flights.map(spent => spent[frame])), 0) /
  flights[0].length;

/** Every shader that has been made, also those that are gone with their last material. */
const shaders = new Set<object>();

const draw = () => {
  renderer.render(scene, camera);
  for (const program of renderer.info.programs!) shaders.add(program);
  return renderer.info.render.calls;
};

/** Waits until all effects are warmed up, which happens only while a kick waits to be taken. */
const waitOnTheSpot = async (viewer: Role) => {
  const warming = fx.group.getObjectByName('itemfx-warm-up')!.children;
  lineUp(viewer);
  for (let quietFrames = 0; quietFrames < 20; quietFrames = warming.length > 0 ? 0 : quietFrames + 1) {
    play.update(0, 0);
    fx.update(0);
    draw();
    await wait(20);
  }
};

/** The most draw calls of a frame. */
const drawKick = (items: MatchItemId[], user: Role, viewer: Role, frames = picturedFrames) => {
  let calls = 0;
  playKick(items, user, viewer, frame => {
    if (frames.includes(frame)) calls = Math.max(calls, draw());
  });
  return calls;
};

/**
 * Measures what the GPU holds after the warm-up, after every item and after fifty more kicks, and the script's
 * time for a frame.
 */
const measure = async () => {
  const busiest: MatchItemId[] = [
    'fireball',
    'fakeball',
    'tomato',
    'snowball',
    ...Array(10).fill('firecracker'),
  ];
  const held = () => ({ programs: shaders.size, ...renderer.info.memory });
  const [, plainCalls] = roles.map(viewer => drawKick([], 'shooter', viewer));
  for (const viewer of roles) await waitOnTheSpot(viewer);
  const warm = held();
  const uses = roles.flatMap(user =>
    matchItemIds.filter(item => itemFitsRole(item, user)).map(item => ({ item, user })),
  );
  for (const { item, user } of uses) for (const viewer of roles) drawKick([item], user, viewer);
  const busiestCalls = drawKick(busiest, 'shooter', 'keeper');
  const used = held();
  for (let kicks = 0; kicks < 50; kicks++) {
    const { item, user } = uses[kicks % uses.length];
    drawKick(user === 'shooter' && kicks % 5 === 0 ? busiest : [item], user, 'keeper', [55]);
  }
  const after = held();
  const turns = Array.from({ length: 8 }, () => [timeFlight([]), timeFlight(busiest)]);
  const [plainMs, busiestMs] = [0, 1].map(kind => scriptMs(turns.map(turn => turn[kind])));
  return { warm, used, after, plainCalls, busiestCalls, plainMs, busiestMs };
};

export type Measured = Awaited<ReturnType<typeof measure>>;

Object.assign(window, { filmItems, showFaces, showEffects, measure, done: true });
