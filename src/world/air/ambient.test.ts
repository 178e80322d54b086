/*
 * Checks the particle cloud from outside, through its position buffer and the range of points that
 * it draws. The tests cover the count for each quality, the same start each time, the room that
 * particles keep to, and how time steps are limited or gathered. They rely on the fixed default
 * seed: two clouds with the same model and the same steps must match exactly.
 */
import { describe, expect, it } from 'vitest';
import { StadiumAmbientFx } from './ambient.ts';

const eye = { x: 0, y: 2, z: 16 };
/**
 * Copies the buffer, which later steps overwrite in place. Without a copy, the places before and
 * after a step would be the same array.
 */
const places = ({ points }: StadiumAmbientFx) => Array.from(points.geometry.attributes.position.array);
const drawn = ({ points }: StadiumAmbientFx) => (points.visible ? points.geometry.drawRange.count : 0);

const airOf = (model: string) => {
  const air = new StadiumAmbientFx();
  air.setModel(model);
  return air;
};

describe('what is in the air', () => {
  // Modest devices get 35%, rounded, and at most 160. So 680 gives 238 and is cut to 160, 190
  // gives 66.5 and becomes 67, and 384 gives 134.
  it.each([
    ['christmas', 680, 160],
    ['shrine', 190, 67],
    ['fireworks', 384, 134],
    ['classic', 0, 0],
  ])('%s has %i particles, and %i on modest devices', (model, full, few) => {
    const air = airOf(model);
    expect(drawn(air)).toBe(full);
    air.setQuality('lite');
    expect(drawn(air)).toBe(few);
    air.setQuality('off');
    expect(drawn(air)).toBe(0);
  });

  it('begins the same each time, and leaves particles be when nothing changes', () => {
    const air = airOf('christmas');
    expect(places(air)).toEqual(places(airOf('christmas')));
    air.update(0.05, eye);
    const moved = places(air);
    expect(moved).not.toEqual(places(airOf('christmas')));
    // Setting the same model must not scatter the particles again, which would undo the step
    // above.
    air.setModel('christmas');
    expect(places(air)).toEqual(moved);
  });

  it.each(['christmas', 'toparena', 'fireworks'])('%s stays in its room and out of the lens', model => {
    const air = airOf(model);
    const camera = { x: 3, y: 14, z: 40 };
    // Each step of 0.5 is cut to 0.1, so these 400 frames make up 40 seconds.
    for (let frame = 0; frame < 400; frame++) air.update(0.5, camera);
    const all = places(air);
    for (let at = 0; at < drawn(air) * 3; at += 3) {
      const [x, y, z] = all.slice(at, at + 3);
      expect(Math.hypot(x - camera.x, y - camera.y, z - camera.z)).toBeGreaterThan(2.79);
      expect(y).toBeGreaterThanOrEqual(0.15);
      expect(y).toBeLessThan(45);
    }
  });

  it('takes a long pause for a short one', () => {
    const [long, short] = [airOf('firn'), airOf('firn')];
    long.update(0.5, eye);
    short.update(0.1, eye);
    expect(places(long)).toEqual(places(short));
  });

  it('moves half as often on modest devices, and as far', () => {
    const air = airOf('firn');
    air.setQuality('lite');
    // The first step in lite quality is taken at once. The second frame has gathered only 1/60 s
    // and waits, and the third makes it 1/30 s and moves.
    air.update(1 / 60, eye);
    const first = places(air);
    air.update(1 / 60, eye);
    expect(places(air)).toEqual(first);
    air.update(1 / 60, eye);
    expect(places(air)).not.toEqual(first);
  });
});
