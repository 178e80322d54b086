import { type Material, MeshStandardMaterial, type Object3D } from 'three';
import { ensurePacks } from '../../net/content/assets.ts';
import { isFullBodyKit } from '../../rules/items/ids.ts';
import { isSameLook, type ShirtLook } from '../../rules/look.ts';
import { materialsOf, meshesOf } from '../../world/models/parts.ts';
import { disposeOwnMaterials, hasOwnMaterials, ownMaterials } from '../figure/materials.ts';
import type { PaintEntry } from '../paint/layers.ts';
import { loadedOnce, loadPaintPicture } from '../paint/pictures.ts';
import { hangArmband, loadArmband, readyArmband } from './armband.ts';
import { ownRimColour, tierRimColour } from './item-rims.ts';
import { applyRim } from './rim.ts';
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

/** Those of a look's marks whose pictures are at hand. */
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

/** The loads that a look still needs. */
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
  /** Raised by every `set`, and at the end: a load that finds it changed has been overtaken. */
  private stamp = 0;
  private complete = true;

  constructor(root: Object3D, wearer: MarksWearer) {
    this.root = root;
    this.wearer = wearer;
  }

  /** What is at hand shows at once. A mark that can't be had is left out, and tried again by the next call. */
  async set(look: ShirtLook | null, { restyle = true, notifySync = true } = {}): Promise<void> {
    if (this.complete && isSameLook(look, this.current)) return;
    const stamp = ++this.stamp;
    this.current = look;
    this.show();
    if (restyle) this.restyle();
    if (notifySync) this.wearer.changed();
    for (const load of lacking(look ?? {})) {
      await load();
      if (stamp !== this.stamp) return;
      this.show();
      this.wearer.changed();
    }
  }

  /** Gives every mesh the glow that is due to it now. */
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
    this.stamp += 1;
    this.hang(null);
    // The body outlives its marks. Its materials are compiled again should it be drawn once more.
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
