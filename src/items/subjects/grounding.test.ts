/*
 * Builds pairs of skinned boxes in place of gloves and sends them through the grounding steps in
 * the order that the stage uses: raise, pull together, ground.
 */
import { Bone, Box3, BoxGeometry, Float32BufferAttribute, Group, Skeleton, SkinnedMesh } from 'three';
import { expect, it } from 'vitest';
import { groundNormalise, pullPairTogether, raiseGloves } from './grounding.ts';

/** Two boxes, 1.2 m up, each on the bone of that number. */
const pairOf = (x: number, boneNumbers: number[], long = 0.2) => {
  const bones = [new Bone(), new Bone(), new Bone()];
  const model = new Group().add(bones[0].add(bones[1], bones[2]));
  for (const [side, bone] of boneNumbers.entries()) {
    // All 24 corners of a box hang on one bone with full weight.
    const each = (first: number) => new Float32BufferAttribute(Array(24).fill([first, 0, 0, 0]).flat(), 4);
    const geometry = new BoxGeometry(long, 0.2, 0.2).translate(side ? x : -x, 1.2, 0);
    const mesh = new SkinnedMesh(
      geometry.setAttribute('skinIndex', each(bone)).setAttribute('skinWeight', each(1)),
    );
    mesh.bind(new Skeleton(bones));
    model.add(mesh);
  }
  return model;
};

it.each([
  ['far apart is pulled together', 0.7, [1, 2], 0.24],
  ['near already stays', 0.2, [1, 2], 0.3],
  ['on one bone stays', 0.7, [0, 0], 0.8],
])('a pair that is %s, and stands on the floor', (_, x, bones, radius) => {
  const model = pairOf(x, bones);
  pullPairTogether(model);
  const grounded = groundNormalise(model);
  expect(grounded).toMatchObject({ height: expect.closeTo(0.2), radius: expect.closeTo(radius) });
  // Grounding moves the node after its matrices were worked out, and skinned corners are measured
  // through their bones' matrices.
  grounded.root.updateMatrixWorld(true);
  expect(new Box3().setFromObject(grounded.root, true).min.y).toBeCloseTo(0);
});

it('gloves that are made with their fingers out stand beside each other with their fingers up', () => {
  const gloves = pairOf(0.7, [1, 2], 0.4);
  raiseGloves(gloves);
  pullPairTogether(gloves);
  const { height, radius } = groundNormalise(gloves);
  expect(height).toBeCloseTo(0.4);
  // Pulled together without being raised, they would be 0.88 wide, a radius of 0.44.
  expect(radius).toBeLessThan(0.35);
});
