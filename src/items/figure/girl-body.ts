import type { Object3D, Skeleton, SkinnedMesh } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { isLowGraphicsPage } from '../../device/tier.ts';
import { disposeOwnMaterials, ownMaterials, prepareFigureMesh } from '../body/materials.ts';
import { isBodyPart, skinnedMeshesOf } from '../body/meshes.ts';
import { bindToPlayer, missingBone, skeletonOf } from './binding.ts';
import { loadGirlLodModel, loadGirlModel, type PlayerModel } from './player-models.ts';

/** The girl's model for a figure of this detail; null when there is none to be had. */
export const girlModelFor = async ({ lod = false, paint = Infinity }): Promise<PlayerModel | null> => {
  const lowDetail = lod || paint <= 512 || isLowGraphicsPage();
  return (lowDetail && (await loadGirlLodModel())) || loadGirlModel().catch(() => null);
};

/**
 * Puts a girl's body, head and hair on a figure. Every figure is made as a boy, and its bones move these parts
 * too.
 */
export class GirlBody {
  private readonly parts: SkinnedMesh[] = [];
  private readonly skeletons: Skeleton[] = [];

  constructor(player: Object3D, { scene }: PlayerModel) {
    const skeleton = skeletonOf(player);
    for (const mesh of skinnedMeshesOf(clone(scene))) {
      if (isBodyPart(mesh, 'glove') || isBodyPart(mesh, 'boot') || missingBone(mesh, skeleton)) continue;
      mesh.userData.girlBody = true;
      ownMaterials(mesh);
      prepareFigureMesh(mesh);
      const made = bindToPlayer(mesh, player);
      if (made) this.skeletons.push(made);
      this.parts.push(mesh);
    }
  }

  remove() {
    for (const mesh of this.parts) {
      mesh.removeFromParent();
      disposeOwnMaterials(mesh);
    }
    for (const skeleton of this.skeletons) skeleton.dispose();
  }
}
