import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorkshop, type Workshop } from '../tools/workshop/server.ts';

let workshop: Workshop;
let page: Page;
beforeAll(async () => {
  workshop = await openWorkshop('kick');
  page = await workshop.open('kick.html', { width: 844, height: 390 });
});
afterAll(() => workshop?.close());

type Measured = { outcome: string; ball: number; hands: number; frames: number };

it('shows every kick as it is simulated: the ball within 2 cm, the keeper’s hands where they catch', async () => {
  const kicks: [string, Measured][] = await page.evaluate('scenes.map(name => [name, measure(name)])');
  expect(kicks.length).toBeGreaterThan(20);
  for (const [name, { ball, hands, frames }] of kicks) {
    expect(frames, name).toBeGreaterThan(30);
    expect(ball, name).toBeLessThan(0.02);
    expect(hands, name).toBeLessThan(0.03);
  }
});

it('keeps the time of a kick: the robot’s wait, the dive, the outcome and a review of it', async () => {
  const log = await page.evaluate(`(() => {
    const log = [];
    let seconds = 0;
    const note = (what, ...more) => log.push([what, seconds, ...more]);
    const play = (until) => {
      while (!until() && seconds < 20) {
        seconds += 1 / 60;
        match.update(1 / 60, seconds * 1000);
      }
    };
    const fromKeeper = [{ x: 0, y: -0.2, t: seconds * 1000 }, { x: 0.2, y: 0, t: seconds * 1000 }];
    match.events = {
      kicked: () => note('kicked', match.highAction),
      dived: () => note('dived'),
      outcome: (_, { replay }) => {
        note('outcome');
        const check = { isGoal: true, clearanceCm: 1, tVar: 0.5, atVar: { x: 0, y: 0.2, z: 0 } };
        match.review.start({ check, replay, host: document.createElement('div'), onOver: () => note('let go') });
      },
      done: () => note('done', match.highAction),
    };
    match.active = true;
    match.autoKeeper = false;
    match.begin('robot', 'easy');
    match.autoShoot();
    play(() => log.length > 0);
    match.keeperSwipe(fromKeeper);
    play(() => match.flightTime !== null);
    note('struck');
    match.keeperSwipe(fromKeeper);
    match.keeperSwipe(fromKeeper);
    play(() => log.length > 5);
    match.stop();
    return log;
  })()`);
  const [kicked, struck, dived, outcome, letGo, done] = log as [string, number, boolean?][];
  expect(kicked).toEqual(['kicked', expect.closeTo(1.1, 1), true]);
  expect([struck[0], dived[0], outcome[0], letGo[0], done[0]]).toEqual([
    'struck',
    'dived',
    'outcome',
    'let go',
    'done',
  ]);
  expect(struck[1] - kicked[1]).toBeCloseTo(1.5, 0);
  expect(done[1] - letGo[1]).toBeCloseTo(2.4, 1);
  expect(done[2]).toBe(false);
});

it('meets the ball with the foot after a look at the keeper’s view', async () => {
  const gap = await page.evaluate(`(() => {
    match.previewRole('keeper');
    match.active = true;
    match.begin('robot', 'easy');
    for (let frame = 0; match.flightTime === null; frame++) match.update(1 / 60, frame * 17);
    match.group.updateMatrixWorld(true);
    const ball = match.ball.mesh.position;
    const feet = ['Bip01_L_Foot', 'Bip01_R_Foot'].map(name => match.kicker.figure.bone(name).getWorldPosition(ball.clone()));
    match.stop();
    return Math.min(...feet.map(foot => foot.distanceTo(ball)));
  })()`);
  expect(gap).toBeLessThan(0.7);
});

it('dives where the finger points on a tablet too, also in a kick that is joined on its way', async () => {
  await page.setViewportSize({ width: 800, height: 600 });
  const reached = await page.evaluate(`[true, false].map(flyIn => {
    online.takePitch();
    online.begin('keeper', { defence: 50, flyIn });
    online.update(2, 0);
    online.keeperOpen = true;
    camera.updateMatrixWorld();
    const fingerAt = (x, y) => {
      const seen = camera.position.clone().set(x, y, 0).project(camera);
      return { x: (seen.x / 2) * camera.aspect, y: seen.y / 2, t: 0 };
    };
    let target;
    online.events = { ...online.events, keeperSwipe: swiped => { target = swiped; } };
    online.keeperSwipe([fingerAt(0, 0.9), fingerAt(2, 0.9)]);
    match.takePitch();
    return target.s;
  })`);
  await page.setViewportSize({ width: 844, height: 390 });
  expect(reached).toEqual([expect.closeTo(2, 1), expect.closeTo(2, 1)]);
});

it('leaves nothing behind after 20 kicks, some of them broken off in the air', async () => {
  const { before, after }: Record<string, object> = await page.evaluate(`(() => {
    const held = () => {
      film('save', { from: 3, to: 3.1 });
      let nodes = 0;
      scene.traverse(() => nodes++);
      return { nodes, ...renderer.info.memory, listeners: match.keeper.clips.playing };
    };
    film('keeper-save', { from: 3, to: 3.1 });
    const before = held();
    for (let kick = 0; kick < 10; kick++) {
      film(scenes[kick], { from: 3, to: 3.4, rate: 5 });
      film(scenes[scenes.length - 1 - kick], { from: 3, to: 7, rate: 1 });
    }
    return { before, after: held() };
  })()`);
  expect(after).toEqual(before);
});

it('plays a kick to its outcome without the ball’s model, and through a turn of the phone', async () => {
  const bare = await workshop.open('kick.html?noball=1', { width: 844, height: 390 });
  expect(await bare.evaluate(`measure('goal-low-left').outcome`)).toBe('goal');
  await bare.evaluate(`match.active = true; match.begin('robot', 'easy'); match.update(1.2, 0)`);
  await bare.setViewportSize({ width: 390, height: 700 });
  await bare.evaluate(`match.resize()`);
  expect(await bare.evaluate('camera.aspect')).toBeCloseTo(390 / 700);
  await bare.setViewportSize({ width: 844, height: 390 });
  expect(await bare.evaluate(`match.resize(); match.stop(); measure('save').outcome`)).toBe('saved');
  await bare.close();
});
