// The kits that everybody has from the start: what each body wears when nothing else is put on, and the default look.
import type { BodyKind } from '../figure/body/forms.ts';
import { kitPicture } from '../figure/picture/body-picture.ts';
import { type Kit, kits } from '../figure/picture/kit.ts';
import { bones } from '../figure/skeleton.ts';
import { writeGlb } from '../tools/gltf.ts';
import type { Mesh } from '../tools/mesh.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { grid } from '../tools/solids.ts';

// Digits are painted over a kit by themselves.
const firstKits: Record<string, { body: BodyKind; kit: Kit }> = {
  'kit-001': {
    body: 'boy',
    kit: { shirt: '#f4f7fb', trim: '#2f7de0', second: '#cfe0f5', pattern: 'yoke', shorts: '#2f7de0', shortsTrim: '#f4f7fb', socks: '#f4f7fb', socksTrim: '#2f7de0', mark: '#2f7de0' },
  },
  'kit-022': {
    body: 'girl',
    kit: { shirt: '#ff7fb6', trim: '#ffffff', second: '#ffa9cd', pattern: 'yoke', shorts: '#ffffff', shortsTrim: '#ff7fb6', socks: '#ff7fb6', socksTrim: '#ffffff', mark: '#ffffff' },
  },
  'kit-006': { body: 'boy', kit: { ...kits.home, number: undefined } },
}; // biome-ignore format: a table

/** Only carries the picture: it is never seen, but like everything worn it hangs on the rig. */
const carrier = (): Mesh => {
  const sheet = grid(
    [
      [-0.1, 1.1, 0],
      [0.1, 1.1, 0],
      [-0.1, 0.9, 0],
      [0.1, 0.9, 0],
    ],
    2,
  );
  const chest = bones.findIndex(({ name }) => name === 'Bip01_Spine1');
  const perVertex = sheet.positions.length / 3;
  return {
    ...sheet,
    joints: Array.from({ length: perVertex }, () => [chest, 0, 0, 0]).flat(),
    weights: Array.from({ length: perVertex }, () => [1, 0, 0, 0]).flat(),
  };
};

export default Object.entries(firstKits).map(([id, { kit }]) =>
  oneFile(`models/items/kit/${id}.glb`, async () => {
    const picture = { name: id, bytes: await kitPicture(kit) };
    const part = {
      name: 'layer_cloth',
      mesh: carrier(),
      surface: { name: 'cloth', picture },
      skinned: true,
    };
    return writeGlb({ rig: jointsOf(bones), parts: [part] });
  }),
) satisfies Recipe;
