import { PerspectiveCamera } from 'three';
import { expect, test } from 'vitest';
import { ApiError } from '../../../net/api.ts';
import { placeArrow } from './arrow-place.ts';
import { tutorialGate } from './gate.ts';
import { CoachHintPath, pointOnPage } from './hint-path.ts';
import { createLesson, type HudView } from './lesson-rules.ts';
import { coachPrize, type TutorialState, tutorialBackend, tutorialLocked, tutorialStore } from './state.ts';

test.each([
  ['shop', undefined, true, 'shut'],
  ['shop', { auto: true }, true, 'quiet'],
  ['settings', undefined, true, 'open'],
  ['daily', { auto: true }, true, 'open'],
  ['play', undefined, true, 'coach'],
  ['pairing', { mode: 'coach' }, true, 'open'],
  ['pairing', { mode: 'cup' }, true, 'coach'],
  ['shop', undefined, false, 'open'],
] as const)('opening %s %j while held=%s is %s', (feature, args, held, verdict) => {
  expect(tutorialGate(feature, args, held)).toBe(verdict);
});

test('the server says who is held; before it has, the player’s record does', () => {
  const record = { tutorial: { locked: true, reward: { gold: 10 } } };
  expect(tutorialLocked({ locked: false }, record)).toBe(false);
  expect(tutorialLocked({}, record)).toBe(true);
  expect(tutorialLocked(null, null)).toBe(false);
  expect([coachPrize(null), coachPrize({ reward: { gold: 25 } })]).toEqual([10, 25]);
});

test('of several loads only the newest counts, and a reset drops them all', async () => {
  const answers: ((state: TutorialState) => void)[] = [];
  const store = tutorialStore({ get: () => new Promise(resolve => answers.push(resolve)) });
  const loads = [store.load(), store.load()];
  answers[1]!({ locked: false });
  answers[0]!({ locked: true });
  await Promise.all(loads);
  expect(store.state).toEqual({ locked: false });

  const late = store.load();
  store.reset();
  answers[2]!({ locked: true });
  expect(await late).toBeNull();
});

test('an unreachable server is no state, any other fault leaves the old one', async () => {
  const failing = (error: Error) => tutorialBackend({ call: () => Promise.reject(error) }).get();
  expect(await failing(new ApiError(0, { error: 'noNetwork' }))).toBeNull();
  await expect(failing(new Error('bug'))).rejects.toThrow('bug');
});

test('a match teaches one kick and one save, and then keeps quiet', () => {
  const lesson = createLesson();
  const between: HudView = {
    role: 'shoot',
    turnOpen: false,
    flying: false,
    split: false,
    over: false,
    band: true,
    lesson: null,
  };
  const turn = (role: 'shoot' | 'keep', taught: HudView['lesson'] = null) => {
    const waiting: HudView = { ...between, role, turnOpen: true, band: false, lesson: taught };
    const before = lesson.follow(waiting);
    lesson.gotIt();
    const afterGotIt = lesson.follow(waiting);
    const flying: HudView = { ...waiting, role: role === 'keep' ? 'keep' : 'fly', flying: true };
    expect(lesson.follow(flying).step).toBeNull();
    lesson.follow({ ...flying, flying: false, band: true });
    lesson.follow({ ...between, role });
    return [before.step, before.mode, afterGotIt.mode];
  };
  expect(turn('shoot', 'shoot')).toEqual(['kick', 'shoot', 'shoot']);
  expect(turn('keep', 'keep')).toEqual(['save', 'keep', null]);
  expect(turn('shoot')).toEqual(['win', null, null]);
  expect(turn('keep')).toEqual(['win', null, null]);
});

test('the hand slides from the ball to the goal’s corner', () => {
  const view = Object.assign(globalThis, { innerWidth: 800, innerHeight: 400 });
  const camera = new PerspectiveCamera(25, 2, 1, 110);
  camera.position.set(0, 2.87, 29.68);
  camera.updateMatrixWorld();
  const path = new CoachHintPath();
  expect(path.handAt(camera)).toBeNull();
  path.show('kick');
  const start = path.handAt(camera)!;
  path.update(1.3);
  const end = path.handAt(camera)!;
  expect(start.x).toBeCloseTo(view.innerWidth / 2);
  expect(end.x).toBeGreaterThan(start.x + 40);
  expect(end.y).toBeLessThan(start.y);
  camera.rotation.y = Math.PI;
  camera.updateMatrixWorld();
  expect(path.handAt(camera)).toBeNull();
  expect(pointOnPage(path.position, camera, 1)).toBeNull();
  path.dispose();
});

test('the arrow stands over the Coach, or beside them where there is no room', () => {
  const coach = { head: { x: 300, y: 150 }, chest: { x: 300, y: 190 } };
  expect(placeArrow(coach, 60, 80)).toEqual({ x: 300, y: 146, side: false });
  expect(placeArrow(coach, 60, 90)).toEqual({ x: 278, y: 170, side: true });
});
