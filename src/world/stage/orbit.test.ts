/*
 * Checks the orbit by stepping it with fixed times, and the framing and capture size by calling
 * them with plain numbers. Nothing is rendered.
 */
import { Vector3 } from 'three';
import { expect, it } from 'vitest';
import { radians } from '../../base/numbers.ts';
import { captureSize } from './blur.ts';
import { type Framing, fitDistance, frameSubject } from './framing.ts';
import { StageOrbit } from './orbit.ts';

/**
 * The orbit raises the 0.3 to its own floor of 0.5, which the fling test below relies on.
 */
const orbitAt = (yawDegrees: number) =>
  new StageOrbit(
    { zoomMin: 0.3, zoomMax: 3, tiltMin: 0, tiltMax: 1, panMin: -1, panMax: 1 },
    { yaw: radians(yawDegrees) },
  );

const settle = (orbit: StageOrbit) => {
  // Five seconds; the fastest spin rests after about 1.6.
  for (let frame = 0; frame < 300; frame++) orbit.step(1 / 60);
};

it.each([
  [-0.4, 0, 'front'],
  [-1, 359, 'front'],
  [45, 45, null],
  [70, 70, 'side'],
  [110, 110, 'side'],
  [-45, 315, null],
  [-90, 270, 'side'],
  [-160, 200, 'back'],
])('a turn of %d° is told as %d°, %s', (yaw, degrees, side) =>
  expect(orbitAt(yaw)).toMatchObject({ degrees, side }),
);

it('turns the short way round', () => {
  const orbit = orbitAt(-170);
  orbit.turnTo('back');
  settle(orbit);
  // -170° goes 10° on to -180°, not 350° back to 180°.
  expect(orbit.yaw).toBeCloseTo(-Math.PI);
});

it('spins after a fling until it rests or is caught, and finds its way back', () => {
  const orbit = orbitAt(0);
  orbit.release(1000);
  orbit.step(0.1);
  // 1000 pixels a second would be 12 radians, cut to 9; a tenth of a second makes 0.9.
  expect(orbit.yaw).toBeCloseTo(0.9);
  orbit.grab();
  expect(orbit.step(0.1)).toBe(false);
  orbit.drag(10, 500);
  orbit.panBy(0.4);
  orbit.zoomBy(0.01);
  orbit.release(-400);
  settle(orbit);
  expect(orbit).toMatchObject({ tilt: 1, zoom: 0.5, pan: 0.4, moving: false });
  orbit.reset();
  expect(orbit.moving).toBe(true);
  settle(orbit);
  expect(orbit).toMatchObject({ degrees: 0, tilt: 0, zoom: 1, pan: 0, moving: false });
});

const viewport = { width: 800, height: 600 };
const figure: Framing = {
  subject: { foot: new Vector3(3, 0, 19), height: 2.1, radius: 0.56, focusHeight: 1.85 },
  toCamera: new Vector3(1, 0, 0),
  tilt: 0,
  zoom: 1,
  fovDeg: 30,
  viewport,
  anchor: { x: 0, y: 0, ...viewport },
};

it('fits a figure into its box, and aims at the focus as it comes closer', () => {
  // The figure fills 0.88 of the box's height, and its radius is added: about 4.45 + 0.56 = 5.01
  // metres.
  const whole = 2.1 / (2 * Math.tan(radians(15)) * 0.88) + 0.56;
  expect(frameSubject(figure)).toMatchObject({
    distance: expect.closeTo(whole),
    offsetX: 0,
    target: { y: 1.05 },
  });
  // Half the distance, and an aim three quarters of the way from the middle, 1.05, to the focus,
  // 1.85.
  expect(frameSubject({ ...figure, zoom: 2 })).toMatchObject({
    position: { x: expect.closeTo(3 + whole / 2) },
    target: { y: expect.closeTo(1.65) },
  });
});

it('stops zooming in where a narrow box would cut the head off at the sides', () => {
  const anchor = { x: 0, y: 0, width: 300, height: 600 };
  const { distance, offsetX } = frameSubject({ ...figure, anchor, zoom: 4 });
  expect(distance).toBeCloseTo(0.68 * fitDistance(0, 0.56, 30, viewport, anchor));
  // The box's centre is at 150 pixels, the viewport's at 400.
  expect(offsetX).toBe(250);
});

it('captures the scene small', () => {
  expect([1080, 600, 300, 2].map(height => captureSize(height, height)[1])).toEqual([432, 420, 300, 8]);
});
