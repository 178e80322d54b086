// The lobby measures the entrances, swaps their trophies and hangs pompoms on them: what it looks for must be there.
import { type AnimationClip, AnimationMixer, Box3, type Mesh, type Object3D, Vector3 } from 'three';
import { describe, expect, it } from 'vitest';
import { meshesOf } from '../../src/world/models/parts.ts';
import { loadMade, picturesOf } from '../tools/made-model.ts';

/**
 * Joins the boxes of all the things before measuring, so it gives the size of the group. With no
 * things the box stays empty and the size is zero.
 */
const sizeOf = (...things: Object3D[]) =>
  things.reduce((box, thing) => box.expandByObject(thing), new Box3()).getSize(new Vector3());
const named = (scene: Object3D, pattern: RegExp): Mesh[] =>
  meshesOf(scene).filter(({ name }) => pattern.test(name));
/**
 * Neither pattern has the g flag, so `test` keeps no position between calls and can be used again
 * and again.
 */
const trophy = /^(cup|worldcup)/i;
const pedestal = /^box/i;

const cups = ['cup_icon', 'worldcup_icon', 'knockout_icon'];
const entrances = [...cups, 'history_match_icon', 'slotmachine', 'betting'];
describe.each(entrances)('entrance %s', name => {
  it('fits its place in the row, and only cups have a trophy to swap', async () => {
    const { scene } = await loadMade(`menu/${name}.glb`);
    const size = sizeOf(scene);
    expect(size.x).toBeLessThan(1.35);
    expect(size.y).toBeGreaterThan(1.6);
    expect(size.y).toBeLessThan(2.2);
    // Counting both kinds at once checks that a cup has exactly one of each, and that the other
    // entrances have neither.
    const parts = [named(scene, pedestal).length, named(scene, trophy).length];
    expect(parts).toEqual(cups.includes(name) ? [1, 1] : [0, 0]);
    if (!cups.includes(name)) return;
    const cup = sizeOf(...named(scene, trophy));
    expect(cup.y).toBeGreaterThan(0.3);
    expect(Math.max(cup.x, cup.z)).toBeLessThan(0.95);
  });

  it('ends its clip where it begins', async () => {
    const { animations } = await loadMade(`menu/${name}.glb`);
    // Only the first clip is looked at. A model without clips runs through no loop and passes.
    for (const { tracks } of animations.slice(0, 1) as AnimationClip[]) {
      for (const { name: track, values, times } of tracks) {
        // Numbers per key: 3 for a place, 4 for a quaternion. In a track of 49 keys, 196 values
        // give 4.
        const width = values.length / times.length;
        const [first, last] = [values.slice(0, width), values.slice(-width)];
        // A turn and its opposite quaternion are the same turn.
        const sign = width === 4 && first.reduce((sum, value, k) => sum + value * last[k], 0) < 0 ? -1 : 1;
        const apart = Math.max(...first.map((value, k) => Math.abs(value - last[k] * sign)));
        expect(apart, track).toBeLessThan(0.02);
      }
    }
  });
});

it('all are painted with the same picture, which the game loads onto the GPU once', async () => {
  const models = await Promise.all(entrances.map(name => loadMade(`menu/${name}.glb`)));
  // The first model is the yardstick for the others, so one differing picture is enough to fail.
  const [first, ...others] = await Promise.all(models.map(picturesOf));
  for (const { paint } of others) expect(paint).toEqual(first.paint);
});

it('each pompom hangs in a hand that moves', async () => {
  const { scene, animations } = await loadMade('menu/betting.glb');
  // Takes the pompoms' parents, the joints of the hands, because a pompom's own place there is
  // fixed. A missing name throws here.
  const hands = ['Plane001', 'Plane002'].map(name => scene.getObjectByName(name)!.parent!);
  expect(hands[0]).not.toBe(hands[1]);
  const mixer = new AnimationMixer(scene);
  mixer.clipAction(animations[0]).play();
  // setTime takes a time from the clip's start, not a step, so one sample does not depend on the
  // one before.
  const placesAt = (seconds: number) => {
    mixer.setTime(seconds);
    scene.updateMatrixWorld(true);
    return hands.map(hand => hand.getWorldPosition(new Vector3()));
  };
  // A quarter and three quarters of the 2.4 second clip, where the sway is at its two extremes.
  // Samples half a beat closer could catch the hands in nearly the same place.
  const [before, after] = [placesAt(0.6), placesAt(1.8)];
  for (const hand of [0, 1]) {
    expect(before[hand].y).toBeGreaterThan(0.9);
    expect(before[hand].distanceTo(after[hand])).toBeGreaterThan(0.08);
  }
});
