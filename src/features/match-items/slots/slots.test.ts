import { expect, it } from 'vitest';
import { DraftHistory, draftOf } from '../layout/drafts.ts';
import {
  alignSlots,
  distributeSlots,
  faultsOf,
  nudgeSlots,
  presetNames,
  presetSlots,
  snapSlot,
} from '../layout/tools.ts';
import { checkSlot, normalizeSlot, type SlotField, slotIndices, slotRect } from './geometry.ts';
import {
  defaultLoadout,
  LOADOUT_ROLES,
  loadoutForRole,
  neighbourSlot,
  putInLoadout,
  setLoadout,
} from './loadout.ts';
import { placeSlotNear } from './placement.ts';
import { metricsFor, slotObstacles } from './zones.ts';

const empty: SlotField = { metrics: metricsFor(800, 380, 16), obstacles: [], compact: false };
/** Buttons of 84 by 70 pixels, given by their upper left corners. */
const at = (...corners: number[][]) => corners.map(([x, y]) => normalizeSlot(x + 42, y + 35, 1, empty));
const cornersOf = (slots: ReturnType<typeof at>) =>
  slots.map(slot => slotRect(slot, empty)).map(({ x, y }) => [x, y]);

it.each([
  [640, 320],
  [640, 360],
  [844, 390],
  [1024, 768],
  [1920, 1080],
])('every preset keeps clear of goal, ball, HUD and itself at %i by %i', (width, height) => {
  const metrics = metricsFor(width, height);
  for (const role of LOADOUT_ROLES) {
    const field = { metrics, obstacles: slotObstacles(role, metrics, null), compact: false };
    expect(field.obstacles[0].kind).toBe('goal');
    for (const name of presetNames) {
      expect([...faultsOf(presetSlots(name, role, field), slotIndices, field)], `${role} ${name}`).toEqual(
        [],
      );
    }
  }
});

it('the keeper’s usual slots are two columns on a 16:9 phone, though its goal is nearly as wide as the screen', () => {
  const metrics = metricsFor(640, 360);
  const field = { metrics, obstacles: slotObstacles('keeper', metrics, null), compact: false };
  const across = presetSlots('classic', 'keeper', field).map(({ x }) => x);
  expect(new Set(across).size).toBe(2);
});

it('keeps a button on the safe screen, and four pixels from the next', () => {
  expect([normalizeSlot(900, 100, 1, empty).x, normalizeSlot(-5, 100, 2, empty).scale]).toEqual([
    0.9466, 1.35,
  ]);
  const [first, free, close] = at([100, 100], [188, 100], [187, 100]);
  expect([checkSlot(1, free, [first], empty), checkSlot(1, close, [first], empty)]).toEqual([
    null,
    'overlap',
  ]);
});

it('leaves a button where it wants to be, at its smallest, when nothing is free', () => {
  const full: SlotField = { ...empty, obstacles: [{ kind: 'goal', rect: { x: 0, y: 0, w: 800, h: 380 } }] };
  const [wanted] = at([100, 100]);
  expect(slotRect(placeSlotNear(0, wanted, [], full), full)).toEqual({ x: 111, y: 108, w: 63, h: 53 });
});

it('snaps, nudges, aligns and stacks', () => {
  const slots = at([100, 100], [188, 100], [400, 250]);
  expect(snapSlot(2, 142 - 8.5, 301, slots, empty)).toEqual({
    cx: 142,
    cy: 304,
    guides: [{ axis: 'x', pos: 100 }],
  });
  expect(snapSlot(2, 142 - 9, 301, slots, empty).cx).toBe(136);
  expect(nudgeSlots(slots, [0], 4, 0, empty)).toBe('overlap');
  expect(nudgeSlots(slots, [0, 1], 4, 0, empty)).toEqual(at([104, 100], [192, 100], [400, 250]));
  expect(nudgeSlots(at([709, 100]), [0], 4, 0, empty)).toBe('bounds');
  expect(cornersOf(alignSlots(slots, [0, 2], 'bottom', empty))).toEqual([
    [100, 250],
    [188, 100],
    [400, 250],
  ]);
  expect(cornersOf(distributeSlots(slots, [0, 1, 2], 'horizontal', empty))).toEqual([
    [100, 100],
    [191, 100],
    [282, 100],
  ]);
});

it('remembers forty steps, and none to redo after a new one', () => {
  const history = new DraftHistory(draftOf(undefined, 'shooter', empty));
  for (let step = 1; step <= 41; step++) history.change({ opacity: 1 - step / 100 });
  while (history.canUndo) history.undo();
  expect([history.now.opacity, history.changed, history.canRedo]).toEqual([0.99, true, true]);
  history.change({ compact: true });
  expect(history.canRedo).toBe(false);
});

it('cleans a stored loadout, and moves within its two columns', () => {
  const saved = {
    shooter: ['tomato', 'bighand', 'tomato', 'nonsense', 'dope', null, null, null, 'fireball'],
  };
  expect(loadoutForRole(saved, 'shooter')).toEqual(['tomato', null, null, null, 'dope', null, null, null]);
  expect(setLoadout(saved, 'shooter', null)).toBeUndefined();
  expect(putInLoadout(defaultLoadout('shooter'), 'mooncake', null)).toBeNull();
  expect([
    neighbourSlot(3, 'down'),
    neighbourSlot(4, 'up'),
    neighbourSlot(2, 'right'),
    neighbourSlot(1, 'left'),
  ]).toEqual([null, null, 6, null]);
});
