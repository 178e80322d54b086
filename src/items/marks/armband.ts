import { Group, Mesh, type Object3D } from 'three';
import { ensurePacks } from '../../net/content/assets.ts';
import { armbandPack } from '../../rules/match/packs.ts';
import { gltfLoader } from '../../world/models/gltf.ts';
import { mainBodyMesh } from '../body/meshes.ts';
import { loadedOnce } from '../paint/pictures.ts';

const boneName = 'Bip01_L_UpperArm';

const models = loadedOnce(async (): Promise<Object3D | null> => {
  if ((await ensurePacks([armbandPack], { priority: 'screen' })) !== 'ready') return null;
  return (await gltfLoader().loadAsync('./models/items/armband/armband.glb')).scene;
});

export const readyArmband = () => models.ready.get(armbandPack) ?? null;
export const loadArmband = () => models.load(armbandPack);

/** Hangs a copy of the armband on the figure's left upper arm. The model is made for the figure's bind pose. */
export const hangArmband = (root: Object3D, model: Object3D): Object3D | null => {
  const body = mainBodyMesh(root);
  const place = body?.skeleton.bones.findIndex(({ name }) => name === boneName) ?? -1;
  if (!body || place < 0) return null;
  const band = Object.assign(new Group(), { name: 'armband' });
  model.updateMatrixWorld(true);
  for (const child of model.children) {
    const piece = child.clone();
    piece.matrixAutoUpdate = false;
    piece.matrix
      .multiplyMatrices(body.skeleton.boneInverses[place], body.bindMatrix)
      .multiply(child.matrixWorld);
    band.add(piece);
  }
  band.traverse(node => {
    node.userData.armband = true;
    node.castShadow = node instanceof Mesh;
  });
  body.skeleton.bones[place].add(band);
  return band;
};
