import type { Object3D, Skeleton, SkinnedMesh } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { isLowGraphicsPage } from '../../device/tier.ts';
import { bindToPlayer, missingBone, skeletonOf } from './binding.ts';
import { isBodyPart, skinnedMeshesOf } from './body-meshes.ts';
import { disposeOwnMaterials, ownMaterials, prepareFigureMesh } from './materials.ts';
import { loadGirlLodModel, loadGirlModel, type PlayerModel } from './player-models.ts';

/** The girl's model for a figure of this detail; null when there is none to be had. */
export const girlModelFor = async ({ lod = false, paint = Infinity }): Promise<PlayerModel | null> => {
  const lowDetail = lod || paint <= 512 || isLowGraphicsPage();
  return (lowDetail && (await loadGirlLodModel())) || loadGirlModel().catch(() => null);
};

/** Every figure is made as a boy. A girl's body, head and hair are laid over his bones. */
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
