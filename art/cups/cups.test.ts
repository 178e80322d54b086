/*
 * Checks the finished cup files, not the code that models them. Each listed model is loaded and
 * measured: foot, height, width, mesh names and number of triangles. For the turning strip one
 * league's cup stands for the others, and its transparency alone is read, to see whether the foot
 * keeps its height.
 */
import sharp from 'sharp';
import { Box3, Mesh, Vector3 } from 'three';
import { expect, it } from 'vitest';
import { weeklyCupModels } from '../../src/rules/competitions/cup.ts';
import { madeFile } from '../make.ts';
import { loadMade } from '../tools/made-model.ts';

/**
 * The numbers begin at 0, so the first is `cup-00`.
 */
const weekly = Array.from(
  { length: weeklyCupModels },
  (_, number) => `cup-${String(number).padStart(2, '0')}`,
);
const leagues = ['second', 'first', 'prime', 'master'].map(tier => `league-${tier}`);

it.concurrent.each([...weekly, ...leagues, 'champions-team', 'knockout-cup'])(
  '%s stands on its base, fits a pedestal and is light enough for the lobby',
  async id => {
    const { scene } = await loadMade(`cups/${id}/cup.glb`);
    const bounds = new Box3().setFromObject(scene);
    const { x, y, z } = bounds.getSize(new Vector3());
    expect(bounds.min.y).toBeCloseTo(0, 2);
    expect(Math.abs(y - 0.84)).toBeLessThan(0.1);
    expect(Math.max(x, z)).toBeLessThan(y);
    let triangles = 0;
    scene.traverse(node => {
      if (!(node instanceof Mesh)) return;
      // The game hides meshes by these names.
      expect(node.name).not.toMatch(/^(box|cup|worldcup)/i);
      // Every three indices make one triangle, so the meshes must be indexed.
      triangles += node.geometry.index.count / 3;
    });
    expect(triangles).toBeLessThan(9000);
  },
  120_000,
);

it('turns a league’s cup on the spot, in 36 frames', async () => {
  const strip = sharp(await madeFile('icons/cups/league-prime-turn.webp')).extractChannel('alpha');
  const { data, info } = await strip.raw().toBuffer({ resolveWithObject: true });
  expect([info.width, info.height]).toEqual([36 * 128, 128]);
  // Looks down the middle column of each frame, pixel 64 of 128, for the lowest row that is more
  // than half opaque: the foot of the cup.
  const lowestRows = Array.from(
    { length: 36 },
    (_, frame) => [...Array(128).keys()].findLast(row => data[row * info.width + frame * 128 + 64] > 128)!,
  );
  expect(Math.max(...lowestRows) - Math.min(...lowestRows)).toBeLessThanOrEqual(1);
}, 120_000);
