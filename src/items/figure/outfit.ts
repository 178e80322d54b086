import type { BufferGeometry, MeshStandardMaterial, Object3D } from 'three';
import { isLowGraphicsPage } from '../../device/tier.ts';
import type { BodyKind } from '../../rules/items/ids.ts';
import { isFullBodyKit, kitCompanions } from '../../rules/items/ids.ts';
import { isSkinTone } from '../../rules/items/look.ts';
import type { ItemModelEntry, ItemSlot } from '../../rules/items/models.ts';
import { ownMaterials } from '../body/materials.ts';
import { isBodyPart, isBoyMesh, isGirlMesh, itemOfMesh, skinnedMeshesOf } from '../body/meshes.ts';
import type { ItemModel } from '../models/lease-pool.ts';
import { BodyPaint, type PaintOptions } from '../paint/body-paint.ts';
import { entriesKey, type PaintEntry } from '../paint/layers.ts';
import { loadSkinTone, skinKey, skinTonePicture } from '../paint/skin-tones.ts';
import { tintHand } from './bare-hands.ts';
import { GirlBody } from './girl-body.ts';
import { OneShadow } from './one-shadow.ts';
import type { PlayerModel } from './player-models.ts';
import { isCutFor, WornItem } from './worn-item.ts';

export type OutfitOptions = PaintOptions & {
  /** The figure is seen from afar and needs less detail. */
  lod?: boolean;
  /**
   * Draw one shadow for the whole figure. Only for figures whose parts are shown and hidden by their outfit alone.
   */
  oneShadow?: boolean;
  /** Its items share no material with another figure's. */
  ownMaterials?: boolean;
  onGraphicsRefresh?(): void;
  /** Called when a skin tone that had to be loaded first is on. */
  onSkinReady?(): void;
};

const bareHands = 'glove-001';

const topOf = (geometry: BufferGeometry) => {
  if (!geometry.boundingBox) geometry.computeBoundingBox();
  return geometry.boundingBox!.max.y;
};

const liveOutfits = new Map<Object3D, Outfit>();

/** Called after a change of the graphics setting, and when the GPU has lost everything. */
export const refreshOutfitGraphics = () => {
  for (const outfit of liveOutfits.values()) outfit.refreshGraphics();
};

export const activeSkinKeys = (): Set<string> =>
  new Set([...liveOutfits.values()].flatMap(({ activeSkinKey }) => activeSkinKey ?? []));

/** Everything that one figure wears, an item a slot. */
export class Outfit {
  private readonly player: Object3D;
  private readonly options: OutfitOptions;
  private readonly worn = new Map<ItemSlot, WornItem>();
  private readonly paint: BodyPaint;
  private readonly shadow: OneShadow | null;
  private marks: readonly PaintEntry[] = [];
  private girl: GirlBody | null = null;
  private skin = 0;
  private skinArrival = Promise.resolve();
  private retired = false;
  private batchDepth = 0;
  private readonly due = { visibility: false, paint: false };

  constructor(player: Object3D, options: OutfitOptions = {}) {
    this.player = player;
    this.options = options;
    this.paint = new BodyPaint(player, options);
    liveOutfits.get(player)?.dispose();
    liveOutfits.set(player, this);
    this.shadow = options.oneShadow ? new OneShadow(player) : null;
  }

  get body(): BodyKind {
    return this.girl ? 'girl' : 'boy';
  }
  get isFullBody() {
    return isFullBodyKit(this.idIn('kit'));
  }
  get activeSkinKey(): string | null {
    return this.skin === 0 || this.retired ? null : skinKey(this.body, this.skin);
  }

  get(slot: ItemSlot): WornItem | undefined {
    return this.worn.get(slot);
  }
  idIn(slot: ItemSlot): string | undefined {
    return this.worn.get(slot)?.entry.id;
  }
  ids(): Map<ItemSlot, string> {
    return new Map([...this.worn].map(([slot, { entry }]) => [slot, entry.id]));
  }

  /** How high it reaches on a figure that stands upright, in metres. */
  get top(): number {
    const shown = [...this.worn.values()].flatMap(({ parts }) => parts.filter(({ visible }) => visible));
    return Math.max(0, ...shown.map(({ geometry }) => topOf(geometry)));
  }

  /** Makes several changes and paints the body only once. */
  batch<Result>(change: () => Result): Result {
    this.batchDepth += 1;
    try {
      return change();
    } finally {
      this.batchDepth -= 1;
      if (this.due.visibility) this.syncVisibility();
      if (this.due.paint) this.repaint();
    }
  }

  /** Puts an item on at once. One that doesn't fit throws, and leaves the slot as it was. */
  wear(entry: ItemModelEntry, model: ItemModel): WornItem {
    this.refuseRetired('wear', entry);
    return this.commit(this.prepare(entry, model));
  }

  /** Attaches an item on a render layer without wearing it yet: commit it or remove it. */
  prepare(entry: ItemModelEntry, model: ItemModel, layer = 0): WornItem {
    this.refuseRetired('prepare', entry);
    const { ownMaterials, lod, paint = Infinity } = this.options;
    const item = new WornItem(entry, model, { ownMaterials, stripNormals: lod || paint <= 512 });
    try {
      if (entry.slot !== 'ball') item.attachParts(this.player, this.body);
    } catch (error) {
      item.remove();
      throw error;
    }
    item.setLayer(layer);
    this.tintHands(item);
    return item;
  }

  commit(item: WornItem): WornItem {
    if (this.retired) item.remove();
    this.refuseRetired('commit', item.entry);
    return this.batch(() => {
      this.take(item.entry.slot);
      this.worn.set(item.entry.slot, item);
      item.setLayer(0);
      // Body and tone may have changed while it waited.
      this.syncBodyFit();
      this.tintHands(item);
      this.syncVisibility();
      if (item.layers.length > 0) this.repaint();
      return item;
    });
  }

  take(slot: ItemSlot) {
    const item = this.worn.get(slot);
    if (!item) return;
    item.remove();
    this.worn.delete(slot);
    this.syncBodyFit();
    this.syncVisibility();
    if (item.layers.length > 0) this.repaint();
  }

  /** Resolves when the skin tone is on, or when it can't be loaded. */
  setBody(girl: PlayerModel | null, tone: number | undefined): Promise<void> {
    const skin = isSkinTone(tone) ? tone : 0;
    const isOther = !this.retired && Boolean(girl) !== Boolean(this.girl);
    if (isOther) {
      this.paint.reset();
      this.girl?.remove();
      this.girl = girl && new GirlBody(this.player, girl);
      this.syncBodyFit();
      this.syncVisibility();
    }
    // Once for both: the old tone on the new body would be a picture to load that nobody ever sees.
    if (isOther || skin !== this.skin) {
      this.skin = skin;
      this.applySkin();
    }
    return this.skinArrival;
  }

  /**
   * Moves pins to where they touch the chest: a boy's and a girl's are not equally deep, and some kits are padded.
   */
  syncBodyFit() {
    for (const item of this.worn.values()) item.fitTo(this.body, this.worn.get('kit'));
  }

  setMarks(marks: readonly PaintEntry[]) {
    if (entriesKey(marks) === entriesKey(this.marks)) return;
    this.marks = [...marks];
    this.repaint();
  }

  update(dt: number) {
    for (const item of this.worn.values()) item.update(dt);
  }

  /** Hides the parts of the body that are covered, which under a full-body kit is nearly everything. */
  syncVisibility() {
    this.due.visibility = this.batchDepth > 0;
    if (this.due.visibility) return;
    const { isFullBody: covered, worn } = this;
    /** Whether a worn item or the other body takes its place. Returns null for what is no part of the body. */
    const isReplaced = (node: Object3D) => {
      if (itemOfMesh(node)) return null;
      if (node.userData.armband) return false;
      if (isBodyPart(node, 'glove')) return worn.has('gloves');
      if (isBodyPart(node, 'boot')) return worn.has('boots');
      if (!isBoyMesh(node) && !isGirlMesh(node)) return null;
      return (isBodyPart(node, 'hair') && worn.has('hair')) || isGirlMesh(node) !== Boolean(this.girl);
    };
    this.player.traverse(node => {
      const replaced = isReplaced(node);
      if (replaced !== null) node.visible = !covered && !replaced;
    });
    const companions = kitCompanions(this.idIn('kit'));
    for (const [slot, { entry, parts }] of worn) {
      const shown = covered
        ? slot === 'kit' || companions.includes(entry.id)
        : !worn.get('hair')?.covers(slot);
      for (const part of parts) part.visible = shown && isCutFor(part, this.body);
    }
    this.syncShadow();
  }

  repaint() {
    this.due.paint = this.batchDepth > 0;
    if (this.due.paint || this.retired) return;
    const layers = [...[...this.worn.values()].flatMap(({ layers }) => layers), ...this.marks];
    this.paint.paint([...new Map(layers.map(layer => [layer.name, layer])).values()]);
  }

  refreshGraphics() {
    this.repaint();
    for (const item of this.worn.values()) item.syncGraphics(isLowGraphicsPage());
    this.syncShadow();
    this.options.onGraphicsRefresh?.();
  }

  dispose() {
    if (this.retired) return;
    this.retired = true;
    liveOutfits.delete(this.player);
    for (const item of this.worn.values()) item.remove();
    this.worn.clear();
    this.paint.reset();
    this.girl?.remove();
    this.girl = null;
    this.syncVisibility();
    this.shadow?.dispose();
  }

  private syncShadow() {
    // Low graphics have no real shadows.
    if (!this.shadow || this.retired || isLowGraphicsPage()) return this.shadow?.cover([]);
    const body = skinnedMeshesOf(this.player).filter(
      mesh => !itemOfMesh(mesh) && mesh.name.startsWith('mesh_'),
    );
    const parts = [...this.worn.values()].flatMap(({ parts }) => parts);
    this.shadow.cover([...body, ...parts].filter(({ visible }) => visible));
  }

  private refuseRetired(step: string, { id }: ItemModelEntry) {
    if (this.retired) throw new Error(`${step}: ${id}: a newer outfit dresses this figure`);
  }

  private tintHands(item: WornItem | undefined) {
    if (item?.entry.id !== bareHands) return;
    for (const material of item.parts.flatMap(ownMaterials) as MeshStandardMaterial[])
      tintHand(material, this.skin);
  }

  private applySkin() {
    const { body, skin } = this;
    const img = skin === 0 ? null : skinTonePicture(body, skin);
    this.tintHands(this.worn.get('gloves'));
    this.paint.setTone(img && { key: `${body}-${skin}`, img });
    this.repaint();
    this.skinArrival = Promise.resolve();
    if (img || skin === 0) return;
    this.skinArrival = loadSkinTone(body, skin).then(arrived => {
      if (!arrived || this.activeSkinKey !== skinKey(body, skin)) return;
      this.applySkin();
      this.options.onSkinReady?.();
    });
  }
}
