import { expect, it, vi } from 'vitest';
import { on } from './taps.ts';

it.each([
  [':disabled', 0],
  [':enabled', 1],
])('a button that is %s hears %i taps', (state, taps) => {
  const button = Object.assign(new EventTarget(), {
    hasAttribute: () => false,
    closest: () => null,
    matches: (selector: string) => selector === state,
  });
  const heard = vi.fn();
  on(button as unknown as Element, 'tap', heard);
  for (const kind of ['pointerdown', 'pointerup']) button.dispatchEvent(new Event(kind));
  expect(heard).toHaveBeenCalledTimes(taps);
});
