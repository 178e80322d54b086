import { type Material, MeshStandardMaterial, type Object3D } from 'three';
import { createLatest } from '../../base/latest.ts';
import { ensurePacks } from '../../net/content/assets.ts';
import { isFullBodyKit } from '../../rules/items/ids.ts';
import { isSameLook, type ShirtLook } from '../../rules/items/look.ts';
import { materialsOf, meshesOf } from '../../world/models/parts.ts';
import { disposeOwnMaterials, hasOwnMaterials, ownMaterials } from '../body/materials.ts';
import { applyRim } from '../body/rim.ts';
import type { PaintEntry } from '../paint/layers.ts';
import { loadedOnce, loadPaintPicture } from '../paint/pictures.ts';
import { hangArmband, loadArmband, readyArmband } from './armband.ts';
import { ownRimColour, tierRimColour } from './item-rims.ts';
import { shirtTextCanvas } from './shirt-text.ts';

export type MarksWearer = {
  repaint(marks: PaintEntry[]): void;
  changed(): void;
  kitOf(): string | undefined;
};

const decals = loadedOnce(async (number: number) => {
  if ((await ensurePacks(['icons.numbers'], { priority: 'screen' })) !== 'ready') return null;
  return loadPaintPicture(`icons/numbers/number-${String(number).padStart(2, '0')}.webp`);
});

export const numberDecal = decals.load;

/** The marks of a look whose pictures are loaded. */
const marksOf = ({ number, numberStyle, text, colour = 0 }: ShirtLook): PaintEntry[] => {
  const marks: PaintEntry[] = [];
  const decal = number === undefined ? undefined : decals.ready.get(number);
  if (decal)
    marks.push({ name: 'layer_number', id: `number-${numberStyle ? 'holo-' : ''}${number}`, img: decal });
  if (text) {
    marks.push({
      name: 'layer_text',
      id: `text-${colour}-${text}`,
      // Asked for at each painting, since the canvas may have been freed in between.
      get img() {
        return shirtTextCanvas(text, colour);
      },
    });
  }
  return marks;
};

/** What still has to be loaded for a look. */
const lacking = ({ number, tier }: ShirtLook): (() => Promise<unknown>)[] => [
  ...(number !== undefined && !decals.ready.has(number) ? [() => numberDecal(number)] : []),
  ...(tier === 'captain' && !readyArmband() ? [loadArmband] : []),
];

const canGlow = (material: Material) => material instanceof MeshStandardMaterial;

/** Number, name, armband and edge glow of one figure. */
export class ShirtMarks {
  current: ShirtLook | null = null;
  private readonly root: Object3D;
  private readonly wearer: MarksWearer;
  private band: Object3D | null = null;
  private readonly sets = createLatest();
  private complete = true;

  constructor(root: Object3D, wearer: MarksWearer) {
    this.root = root;
    this.wearer = wearer;
  }

  /**
   * Shows at once what is loaded, and the rest as it comes. A mark that can't be loaded is tried again by the next
   * call.
   */
  async set(look: ShirtLook | null, { restyle = true, notifySync = true } = {}): Promise<void> {
    if (this.complete && isSameLook(look, this.current)) return;
    const mine = this.sets.begin();
    this.current = look;
    this.show();
    if (restyle) this.restyle();
    if (notifySync) this.wearer.changed();
    for (const load of lacking(look ?? {})) {
      await load();
      if (!mine.isLatest) return;
      this.show();
      this.wearer.changed();
    }
  }

  /** Gives every mesh the glow that belongs to what is worn now. */
  restyle() {
    const kit = this.wearer.kitOf();
    if (this.band) this.band.visible = !isFullBodyKit(kit);
    for (const mesh of meshesOf(this.root)) {
      if (mesh.userData.canvasOnly || !materialsOf(mesh).every(canGlow)) continue;
      const colour = tierRimColour(mesh, this.current?.tier) ?? ownRimColour(mesh, kit);
      if (colour || hasOwnMaterials(mesh))
        for (const material of ownMaterials(mesh)) applyRim(material, colour);
    }
  }

  dispose() {
    this.sets.drop();
    this.hang(null);
    // The body may be drawn again without its marks. The engine then compiles its materials anew.
    for (const mesh of meshesOf(this.root).filter(hasOwnMaterials)) {
      for (const material of materialsOf(mesh)) applyRim(material, null);
      disposeOwnMaterials(mesh);
    }
  }

  private show() {
    const look = this.current ?? {};
    this.complete = lacking(look).length === 0;
    this.wearer.repaint(marksOf(look));
    this.hang(look.tier === 'captain' ? readyArmband() : null);
  }

  private hang(model: Object3D | null) {
    if (model && this.band) return;
    if (this.band) for (const mesh of meshesOf(this.band.removeFromParent())) disposeOwnMaterials(mesh);
    this.band = model && hangArmband(this.root, model);
    if (this.band) this.band.visible = !isFullBodyKit(this.wearer.kitOf());
  }
}
