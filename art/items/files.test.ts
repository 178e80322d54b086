// Loads items as the game does: a few of each category, and with EVERY_ITEM=1, as in CI, every one.
import { existsSync, statSync } from 'node:fs';
import sharp from 'sharp';
import { Box3, Mesh, SkinnedMesh } from 'three';
import { describe, expect, it } from 'vitest';
import models from '../../src/data/item-models.json' with { type: 'json' };
import { ballFit } from '../../src/rules/items/ball-fits.ts';
import { isFullBodyKit, isIconPowerup } from '../../src/rules/items/ids.ts';
import { boneIndex } from '../figure/skeleton.ts';
import { madeFile } from '../make.ts';
import { loadMade } from '../tools/made-model.ts';
import { itemBudget } from './model-file.ts';
import { allItems, type Item } from './tables/all-items.ts';

/**
 * Any value that isn't empty counts, so EVERY_ITEM=0 turns the full run on too.
 */
const everyOne = Boolean(process.env.EVERY_ITEM);
const samples = 6;

/**
 * Maps a category to the ending of the `layer_` node its model must hold. A category without an
 * entry skips that check.
 */
const layers: Record<string, string> = {
  kit: 'cloth',
  eyes: 'eyes',
  mouth: 'mouth',
  makeup: 'makeup',
  face: 'face',
};

const check = async ({ id, category, terms }: Item) => {
  const path = `items/${category}/${id}`;
  const { scene, animations } = await loadMade(`${path}.glb`);
  const meshes = scene.getObjectsByProperty('isMesh', true).filter(node => node instanceof Mesh);
  // Three indices make a triangle. A mesh without an index would throw here, which fails the test
  // as well.
  const triangles = meshes.reduce((sum, { geometry }) => sum + geometry.index.count / 3, 0);
  const { size } = statSync(await madeFile(`models/${path}.glb`));

  for (const mesh of meshes) {
    expect(mesh.geometry.attributes.position.array.every(Number.isFinite), mesh.name).toBe(true);
    if (category === 'powerup')
      expect(mesh.userData.bone ?? mesh.parent?.userData.bone).toMatch(/^Bip01_[LR]_Hand$/);
    else if (category !== 'ball') {
      // A mesh without a skin gives an empty list and so fails. The order counts too, since skin
      // weights name bones by their place in this list.
      const bones = mesh instanceof SkinnedMesh ? mesh.skeleton.bones.map(({ name }) => name) : [];
      expect(bones, `${mesh.name} hangs on the figure's rig`).toEqual([...boneIndex.keys()]);
    }
  }
  if (layers[category] && !isFullBodyKit(id))
    expect(scene.getObjectByName(`layer_${layers[category]}`)).toBeDefined();
  const fit = ballFit[id];
  if (fit) {
    // With `true` the box is measured from the vertices themselves. `fit.low` is how far the
    // lowest point lies under the origin, so the two cancel out.
    const { min } = new Box3().setFromObject(scene, true);
    expect(Math.abs(min.y + fit.low), 'it lies on the grass').toBeLessThan(0.015);
  }
  if (terms.animated) expect(animations.map(({ name }) => name)).toContain('idle');
  if (category !== 'powerup') {
    expect(triangles).toBeLessThanOrEqual(itemBudget.triangles);
    expect(size).toBeLessThanOrEqual(itemBudget.bytes);
  }
  const record = models.items.find(model => model.id === id);
  // The size may be off by a tenth and 2 kB more: a record of 100 kB allows just under 12.
  if (record && everyOne) {
    const stale = `run \`npm run items -- ${category}\``;
    expect(record.tri, stale).toBe(triangles);
    // Encoders of pictures differ a little from machine to machine.
    expect(Math.abs(record.kb - size / 1024), stale).toBeLessThan(record.kb * 0.1 + 2);
  }
  for (const picture of terms.girlCut ? [path, `${path}-girl`] : [path]) {
    const { channels } = await sharp(await madeFile(`models/${picture}.webp`)).stats();
    // Channel 3 is alpha, from 0 to 255, so a blank transparent picture has a mean of 0.
    expect(channels[3].mean, `${picture} shows something`).toBeGreaterThan(20);
  }
};

const modelled = allItems.filter(
  ({ id, category }) => category !== 'sticker' && (category !== 'powerup' || isIconPowerup(id)),
);

for (const [category, items] of Map.groupBy(modelled, item => item.category)) {
  const hasRecipe = existsSync(new URL(`${category}/${category}.art.ts`, import.meta.url));
  // Rounding up keeps the sample at six or fewer: 20 items give a step of 4, and items 0, 4, 8, 12
  // and 16 are tested.
  const apart = everyOne ? 1 : Math.ceil(items.length / samples);
  describe.runIf(hasRecipe || everyOne)(category, () => {
    it.concurrent.each(items.filter((_, k) => k % apart === 0))(
      '$id is what its record says',
      check,
      120_000,
    );
  });
}
