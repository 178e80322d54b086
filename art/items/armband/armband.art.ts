// The captain's armband, round the left sleeve. It is not skinned: the game hangs it on the upper arm.
import { sleeve, wrap } from '../../figure/body/forms.ts';
import { rect } from '../../tools/pen/marks.ts';
import { letters, svg, webpOfSvg } from '../../tools/picture.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { modelFile } from '../model-file.ts';

const armband = async () => {
  // Its edges go deep, so that it also meets the girl's slimmer sleeve.
  const { joints, weights, ...mesh } = wrap(sleeve.boy, {
    stations: [[0.272, -0.02], [0.272, 0.005], [0.28, 0.009], [0.338, 0.009], [0.346, 0.005], [0.346, -0.02]], // biome-ignore format: a table
    sides: 16,
  });
  const drawing = svg(
    { width: 512, height: 76 },
    rect('#e53935', 0, 0, 512, 76),
    rect('#ffd23d', 0, 0, 512, 11),
    rect('#ffd23d', 0, 65, 512, 11),
    ...[128, 256, 384].map(x => letters('C', { x, y: 59, size: 68, style: 'fill="#fff"' })),
  );
  const surface = {
    name: 'armband',
    roughness: 0.7,
    picture: { name: 'armband', bytes: await webpOfSvg(drawing) },
  };
  return modelFile({ parts: [{ name: 'armband', mesh, surface }] });
};

export default [oneFile('models/items/armband/armband.glb', armband)] satisfies Recipe;
