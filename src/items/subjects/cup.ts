/*
 * Turns a cup's id into a subject for the stage. The model is loaded through a pool of leases, and
 * each subject shows its own clone of it, so that plinth, pose and scale can differ between
 * screens. The lease is kept until the subject is disposed of, or given back at once if building
 * it fails.
 */
import { AnimationMixer } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { ensurePacks } from '../../net/content/assets.ts';
import { gltfLoader } from '../../world/models/gltf.ts';
import { meshesOf } from '../../world/models/parts.ts';
import type { StageSubject } from '../../world/stage/view.ts';
import { disposeSkeletons, shareSkeletons } from '../figure/skeletons.ts';
import { applyGlowMaterials } from '../models/glow.ts';
import { type ItemModel, ModelLeasePool } from '../models/lease-pool.ts';
import { groundNormalise } from './grounding.ts';

export type CupSubjectOptions = Pick<StageSubject, 'at'> & {
  /** In metres. Left out, the cup has the size that it was made in. */
  height?: number;
  /** false leaves its plinth out. */
  stand?: boolean;
};

/** These cups come with the game, because they are also entrances of the lobby. */
const menuCups = new Map([
  ['cup', 'cup_icon'],
  ['champions', 'worldcup_icon'],
  ['knockout', 'knockout_icon'],
]);

const cups = new ModelLeasePool();

/**
 * Only a cup outside `menuCups` needs its pack first. If that isn't ready this throws, and so
 * `cupSubject` rejects.
 */
const loadCup = async (id: string): Promise<ItemModel> => {
  const shipped = menuCups.get(id);
  if (!shipped && (await ensurePacks([`cup.${id}`], { priority: 'screen' })) !== 'ready') {
    throw new Error(`cup ${id} not here`);
  }
  const path = shipped ? `./models/menu/${shipped}.glb` : `./models/cups/${id}/cup.glb`;
  const { scene, animations } = await gltfLoader().loadAsync(path);
  applyGlowMaterials(scene);
  return { scene, animations };
};

export const cupSubject = async (id: string, options: CupSubjectOptions = {}): Promise<StageSubject> => {
  const lease = cups.acquire(id, () => loadCup(id));
  try {
    const { scene, animations } = await lease.model;
    const cup = clone(scene);
    // The plinth goes before the cup is measured, or it would count towards the height and lift
    // the cup off the floor.
    const plinth = options.stand === false ? meshesOf(cup).filter(({ name }) => /^box/i.test(name)) : [];
    for (const mesh of plinth) mesh.removeFromParent();
    shareSkeletons(cup);
    const mixer = new AnimationMixer(cup);
    if (animations.length > 0) mixer.clipAction(animations[0]).play();
    // A step of 0 s puts the cup into the first frame of its clip before it is measured.
    mixer.update(0);

    const { root, height, radius } = groundNormalise(cup);
    // A cup 0.5 m high that is asked to be 1.5 m gets scale 3, and its radius grows from 0.2 to
    // 0.6. The floor of 0.01 keeps a flat model from dividing by zero.
    const scale = options.height ? options.height / Math.max(0.01, height) : 1;
    root.scale.setScalar(scale);
    return {
      object: root,
      at: options.at,
      size: { height: height * scale, radius: radius * scale },
      update: dt => mixer.update(dt),
      // The lease goes last, because the clone shares its geometry with the leased model.
      dispose() {
        mixer.stopAllAction().uncacheRoot(cup);
        disposeSkeletons(cup);
        lease.release();
      },
    };
  } catch (error) {
    lease.release();
    throw error;
  }
};
