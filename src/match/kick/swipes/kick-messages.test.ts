import { expect, it } from 'vitest';
import { readShotSwipe } from './kick-messages.ts';

/** A swipe straight up from the ball. */
const swipe = (count: number, lengthMs = 200, height = 0.4) =>
  Array.from({ length: count }, (_, i) => ({
    x: 0,
    y: -0.25 + (height * i) / Math.max(1, count - 1),
    t: 1000 + (lengthMs * i) / Math.max(1, count - 1),
  }));

it('sends at most so many points, the first and the last among them', () => {
  const points = swipe(45);
  const { msg } = readShotSwipe(points, 1.8, 30);
  expect(msg?.points).toHaveLength(30);
  expect([msg?.points[0].t, msg?.points[29]]).toEqual([0, { ...points[44], t: 200 }]);
});

it('never sends a time that goes back', () => {
  const points = swipe(5, 200, 0.07);
  points[3].t = points[1].t;
  expect(readShotSwipe(points, 1.8, 30).msg?.points.map(({ t }) => t)).toEqual([0, 50, 100, 100, 200]);
});

it.each([
  ['tooFewPoints', swipe(1), 1.8],
  ['tooQuick', swipe(3, 10, 0.02), 1.8],
  ['tooFast', swipe(2, 20, 0.9), 1.8],
  ['offScreen', [...swipe(5), { x: 2.5, y: 0.3, t: 1600 }], 1.8],
  ['notAShot', swipe(5), 0.6],
  ['notAShot', swipe(5, 200, -0.2), 1.8],
])('refuses with the word %s', (word, points, aspect) => {
  expect(readShotSwipe(points, aspect, 30)).toEqual({ msg: null, word });
});
