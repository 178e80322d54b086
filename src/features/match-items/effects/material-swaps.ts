import { type Material, type Mesh, MeshStandardMaterial } from 'three';
import { copyMaterial } from '../../../items/body/materials.ts';
import { SceneChanges } from '../../../items/figure/bone-items.ts';
import { adoptSeeThrough } from '../../../match/kick/figures/see-through.ts';
import { materialsOf } from '../../../world/models/parts.ts';

type Swap = { own: Mesh['material']; put: Mesh['material']; pairs: { source: Standard; copy: Standard }[] };
type Standard = MeshStandardMaterial;

export const isStandard = (material: Material) => material instanceof MeshStandardMaterial;

/** Changes to figures and ball that one call takes back. Materials are changed on a copy. */
export class MaterialSwaps extends SceneChanges {
  private readonly swaps = new Map<Mesh, Swap>();

  /**
   * Changes a mesh's material on a copy. It can be called on every frame, since only the first call makes the
   * copy. Returns false for a mesh whose kind of material can't be changed.
   */
  material(mesh: Mesh, change: (material: Standard) => void): boolean {
    const known = this.swaps.get(mesh);
    const swap = known?.put === mesh.material ? known : this.swap(mesh);
    for (const { copy } of swap?.pairs ?? []) change(copy);
    return swap !== null;
  }

  /**
   * Takes over the pictures that have been painted since. A figure that is still getting its clothes paints them
   * on the materials that were replaced here.
   */
  takeOverPictures() {
    for (const { pairs } of this.swaps.values()) {
      for (const { source, copy } of pairs) {
        if (Boolean(copy.normalMap) !== Boolean(source.normalMap)) copy.needsUpdate = true;
        copy.normalMap = source.normalMap;
        if (source.map) copy.map = source.map;
      }
    }
  }

  override undo() {
    for (const [mesh, { own, put }] of this.swaps) if (mesh.material === put) mesh.material = own;
    this.swaps.clear();
    super.undo();
  }

  private swap(mesh: Mesh): Swap | null {
    const sources = materialsOf(mesh);
    if (!sources.every(isStandard)) return null;
    const pairs = sources.map(source => {
      const copy = copyMaterial(source);
      adoptSeeThrough(source, copy);
      delete copy.userData.paintMaterial;
      this.later(() => copy.dispose());
      return { source, copy };
    });
    const own = mesh.material;
    const put = Array.isArray(own) ? pairs.map(({ copy }) => copy) : pairs[0].copy;
    const swap = { own, put, pairs };
    mesh.material = put;
    this.swaps.set(mesh, swap);
    return swap;
  }
}
