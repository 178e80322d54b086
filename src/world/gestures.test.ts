/*
 * Plays scripted finger movements into a recognizer and compares everything it tells, in order,
 * with one line of text. The recognizer gets its times from the steps, so no test has to wait. The
 * steps run along x only; y stays 0.
 */
import { describe, expect, it } from 'vitest';
import { type GestureOptions, GestureRecognizer } from './gestures.ts';

/**
 * The numbers after `up` and `cancel` are the finger's id and the time in milliseconds.
 */
type Step = [kind: 'down' | 'move', id: number, x: number, atMs: number] | ['up' | 'cancel', number, number];

/**
 * The last word of the result is the recognizer's state after the last step, so a phase that fails
 * to end shows up too.
 */
const told = (steps: Step[], options?: GestureOptions) => {
  const log: string[] = [];
  const gestures = new GestureRecognizer(
    {
      tap: ({ x }) => log.push(`tap ${x}`),
      dragStart: ({ x }) => log.push(`start ${x}`),
      drag: dx => log.push(`drag ${dx}`),
      dragEnd: vx => log.push(`end ${Math.round(vx)}`),
      pinchStart: ({ x }) => log.push(`pinch at ${x}`),
      pinch: scale => log.push(`scale ${scale.toFixed(2)}`),
      pinchEnd: () => log.push('pinched'),
    },
    options,
  );
  for (const step of steps) {
    if (step[0] === 'down' || step[0] === 'move') gestures[step[0]](step[1], step[2], 0, step[3]);
    else gestures[step[0]](step[1], step[2]);
  }
  return [...log, gestures.state].join(', ');
};

// In the fling, 9 pixels exceed the slop of 8 and start the drag. The next 10 pixels in 10 ms are
// 1000 a second, of which the smoothing takes 0.3: 300. The lift comes 10 ms later, within the 90
// allowed; in the resting case it comes 100 ms later, so the speed is 0.
describe('gestures', () => {
  it.each<[string, Step[], string, GestureOptions?]>([
    [
      'a shaky touch is a tap',
      [
        ['down', 1, 0, 0],
        ['move', 1, 7, 90],
        ['up', 1, 500],
      ],
      'tap 7, idle',
    ],
    [
      'a long touch is nothing',
      [
        ['down', 1, 0, 0],
        ['up', 1, 650],
      ],
      'idle',
    ],
    [
      'a cancelled touch is nothing',
      [
        ['down', 1, 0, 0],
        ['cancel', 1, 50],
      ],
      'idle',
    ],
    [
      'a drag flings with its smoothed speed',
      [
        ['down', 1, 0, 0],
        ['move', 1, 9, 10],
        ['move', 1, 19, 20],
        ['up', 1, 30],
      ],
      'start 9, drag 10, end 300, idle',
    ],
    [
      'a finger that rests before it lifts does not fling',
      [
        ['down', 1, 0, 0],
        ['move', 1, 9, 10],
        ['move', 1, 19, 20],
        ['up', 1, 120],
      ],
      'start 9, drag 10, end 0, idle',
    ],
    [
      'a second finger ends the drag, and the one that stays waits',
      [
        ['down', 1, 0, 0],
        ['move', 1, 20, 10],
        ['down', 2, 120, 20],
        ['move', 2, 220, 30],
        ['up', 2, 40],
        ['move', 1, 90, 50],
      ],
      'start 20, end 0, pinch at 70, scale 2.00, pinched, wait',
    ],
    [
      'the finger that stays may drag on',
      [
        ['down', 1, 0, 0],
        ['down', 2, 100, 5],
        ['up', 1, 10],
        ['move', 2, 120, 20],
        ['up', 2, 200],
      ],
      'pinch at 50, pinched, start 120, end 0, idle',
      { afterPinch: 'drag' },
    ],
    [
      'a third finger ends the pinch until all are lifted',
      [
        ['down', 1, 0, 0],
        ['down', 2, 50, 0],
        ['down', 3, 90, 0],
        ['up', 1, 5],
        ['up', 2, 5],
        ['move', 3, 0, 6],
      ],
      'pinch at 25, pinched, wait',
    ],
    [
      'fingers that start too close tell no scale',
      [
        ['down', 1, 0, 0],
        ['down', 2, 3, 0],
        ['move', 2, 60, 10],
      ],
      'pinch at 1.5, scale 1.00, pinch',
    ],
  ])('%s', (_, steps, expected, options) => {
    expect(told(steps, options)).toBe(expected);
  });
});
