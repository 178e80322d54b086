import { expect, it, vi } from 'vitest';
import { betweenPresses, blockTapsUntilPause, on } from './taps.ts';

vi.useFakeTimers({ toFake: ['performance'] });
const page = vi.hoisted(() => Object.assign(globalThis, { document: new EventTarget() }).document);

const buttonThatIs = (state: string) => {
  const button = Object.assign(new EventTarget(), {
    hasAttribute: () => false,
    closest: () => null,
    matches: (selector: string) => selector === state,
  });
  const heard = vi.fn();
  on(button as unknown as Element, 'tap', heard);
  const tap = () => {
    for (const kind of ['pointerdown', 'pointerup'])
      button.dispatchEvent(Object.defineProperty(new Event(kind), 'timeStamp', { value: performance.now() }));
  };
  return { tap, heard };
};

it.each([
  [':disabled', 0],
  [':enabled', 1],
])('a button that is %s hears %i taps', (state, taps) => {
  const { tap, heard } = buttonThatIs(state);
  tap();
  expect(heard).toHaveBeenCalledTimes(taps);
});

it.each([
  ['a finger that has gone on tapping', [100, 300, 500, 700], 0],
  ['the same finger after a pause', [100, 300, 600], 1],
  ['a player who looked first', [300], 1],
])('what has appeared by itself: %s', (_, tapsAtMs, taps) => {
  vi.advanceTimersByTime(1000);
  const { tap, heard } = buttonThatIs(':enabled');
  blockTapsUntilPause();
  const appearedAt = performance.now();
  for (const atMs of tapsAtMs) {
    vi.advanceTimersByTime(appearedAt + atMs - performance.now());
    tap();
  }
  expect(heard).toHaveBeenCalledTimes(taps);
});

it.each([
  ['waits for a finger', 0, 0],
  ["does not wait for a right click, which may end in the browser's menu", 2, 1],
])('a page that changes %s', (_, button, drawnAtOnce) => {
  const draw = vi.fn();
  page.dispatchEvent(Object.assign(new Event('pointerdown'), { button }));
  betweenPresses(draw)();
  expect(draw).toHaveBeenCalledTimes(drawnAtOnce);
  page.dispatchEvent(new Event('pointerup'));
});

it.each([
  ['draws only the newest of its changes', () => {}, [['second']]],
  ['draws nothing if it has closed', (screen: { done: boolean }) => (screen.done = true), []],
  [
    'is drawn once if the tap changes it',
    (_: unknown, change: (to: string) => void) => change('tab'),
    [['tab']],
  ],
])('after a press, a page %s', async (_, tapped, drawn) => {
  const draw = vi.fn();
  const screen = { done: false };
  const change = betweenPresses(draw, screen);
  page.dispatchEvent(new Event('pointerdown'));
  change('first');
  change('second');
  page.dispatchEvent(new Event('pointerup'));
  tapped(screen, change);
  await new Promise(resolve => setTimeout(resolve));
  expect(draw.mock.calls).toEqual(drawn);
});
