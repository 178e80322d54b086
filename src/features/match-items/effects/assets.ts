// What the effects of match items are drawn with. Once loaded it stays. If something is missing, effects go on
// without it.
import type { AnimationClip, Group, Object3D, Texture } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { textureOfPicture } from '../../../items/effects/sprite-cloud.ts';
import { disposeSkeletons } from '../../../items/figure/skeletons.ts';
import { loadedOnce } from '../../../items/paint/pictures.ts';
import { ensurePacks } from '../../../net/content/assets.ts';
import { packOfPath } from '../../../net/content/lists/pack-rules.ts';
import { packJson, packPicture, packUrl } from '../../../net/content/pack-files.ts';
import { itemModelPath } from '../../../rules/items/places.ts';
import { gltfLoader } from '../../../world/models/gltf.ts';
import { type LoadedSplat, type SplatAnimation, splatQuads } from './splats/animation.ts';
import { type SplatName, splatNames } from './splats/placement.ts';

const firstPictures = [
  'fire',
  'fire-big',
  'spark',
  'hitball',
  'useitem',
  'head-fireball',
  'head-tomato',
  'head-snowball',
] as const;
const firstModels = [
  'bighand',
  'simple-gloves',
  'head-pumpkin',
  'bananaball',
  'rugbyball',
  'tomato',
  'snowball',
  'fakeball',
] as const;
export const fxPictureNames = [...firstPictures, 'drinks', 'mooncake'] as const;
export const fxModelNames = [...firstModels, 'fakeball-firecracker', 'gridiron'] as const;

export type FxPictureName = (typeof fxPictureNames)[number];
export type FxModelName = (typeof fxModelNames)[number];
export type FxModel = { scene: Object3D; animations: AnimationClip[] };

const borrowedModels: Partial<Record<FxModelName, string>> = {
  gridiron: 'ball-036',
  'simple-gloves': 'glove-002',
};

const modelPath = (name: FxModelName) => {
  const borrowed = borrowedModels[name];
  return borrowed ? itemModelPath(borrowed) : `models/items/matchitems/${name}.glb`;
};
const picturePath = (name: string) => `icons/itemfx/${name}.webp`;

/** A head's picture takes the place of that quarter of the body's picture which shows the face. */
const headPlaces: Partial<Record<FxPictureName, [repeat: number, x: number, y: number]>> = {
  'head-tomato': [1.9991, -0.005, -0.9893],
  'head-snowball': [1.9991, -0.005, -0.9893],
  'head-fireball': [1.9778, 0.0011, -0.9759],
};

const pictures = loadedOnce<FxPictureName, Texture>(async name => {
  const texture = textureOfPicture(await packPicture(picturePath(name)));
  const place = headPlaces[name];
  if (!place) return texture;
  texture.repeat.setScalar(place[0]);
  texture.offset.set(place[1], place[2]);
  texture.flipY = false;
  return texture;
});

const models = loadedOnce<FxModelName, FxModel>(async name => {
  await packUrl(modelPath(name));
  const { scene, animations } = await gltfLoader().loadAsync(`./${modelPath(name)}`);
  return { scene, animations };
});

const splats = loadedOnce<SplatName, LoadedSplat>(async name => {
  const [anim, page] = await Promise.all([
    packJson<SplatAnimation>(`icons/itemfx/${name}.json`),
    // This kind of picture is drawn fastest.
    packPicture(picturePath(name)).then(picture => createImageBitmap(picture)),
  ]);
  return { anim, quads: anim.shapes.map(splatQuads), page };
});

export const itemFxAssets = { pictures: pictures.ready, models: models.ready, splats: splats.ready };

export const itemFxAssetsMissing = () =>
  pictures.ready.size < fxPictureNames.length ||
  models.ready.size < fxModelNames.length ||
  splats.ready.size < splatNames.length;

/** Loads all that the effects need. It never fails: the next call asks again for whatever couldn't be loaded. */
export const loadItemFxAssets = async () => {
  await Promise.all([
    ...fxPictureNames.map(pictures.load),
    ...fxModelNames.map(models.load),
    ...splatNames.map(splats.load),
  ]);
};

/** Loads what is needed soonest, while nothing else is waiting for the connection. */
export const preloadItemFxAssets = async () => {
  const paths = [...firstPictures.map(picturePath), ...firstModels.map(modelPath)];
  const packs = new Set(paths.flatMap(path => packOfPath(path)?.pack ?? []));
  // If this fails, each file asks again.
  await ensurePacks([...packs], { priority: 'background' }).catch(() => {});
  await Promise.all([...firstPictures.map(pictures.load), ...firstModels.map(models.load)]);
};

/** A copy that shares geometry and materials with the loaded model. */
export const itemFxModel = (name: FxModelName): Group | null => {
  const model = models.ready.get(name);
  if (!model) return null;
  const group = itemFxGroup(name).add(clone(model.scene));
  group.traverse(({ userData }) => {
    userData.itemFx = true;
  });
  return group;
};

export const disposeItemFxModel = (object: Object3D) => {
  object.removeFromParent();
  disposeSkeletons(object);
};
