import {
  AnimationMixer,
  Matrix4,
  type Mesh,
  type MeshStandardMaterial,
  type Object3D,
  type Skeleton,
  SkinnedMesh,
  type Texture,
} from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { isLowGraphicsPage } from '../../device/tier.ts';
import type { BodyKind } from '../../rules/items/ids.ts';
import type { ItemModelEntry, ItemSlot } from '../../rules/items/models.ts';
import { paintSourceOf } from '../../world/models/paint-sources.ts';
import { materialsOf, meshesOf } from '../../world/models/parts.ts';
import { castsShadow, disposeOwnMaterials, ownMaterials, prepareFigureMesh } from '../body/materials.ts';
import { skinnedMeshesOf } from '../body/meshes.ts';
import type { ItemModel } from '../models/lease-pool.ts';
import { isLayerMesh, isPreviewMesh } from '../models/tidy.ts';
import { isLayerName, type PaintEntry, type Picture } from '../paint/layers.ts';
import { bindToPlayer, missingBone, skeletonOf } from './binding.ts';
import { disposeSkeletons } from './skeletons.ts';

export type WornItemOptions = {
  ownMaterials?: boolean;
  /** Leave normal maps off, whatever the graphics setting is. */
  stripNormals?: boolean;
  /** Called when the model is no longer needed. */
  releaseModel?(): void;
};

/** How far a pin moves towards the front, to touch the shirt of either body. */
const pinShifts: Record<string, Record<BodyKind, number>> = {
  'pin-001': { boy: -0.031, girl: 0 },
  'pin-002': { boy: -0.033, girl: 0 },
  'pin-003': { boy: -0.031, girl: -0.005 },
  'pin-004': { boy: -0.031, girl: 0 },
  'pin-005': { boy: -0.033, girl: -0.003 },
  'pin-006': { boy: -0.029, girl: 0 },
  'pin-007': { boy: 0.02, girl: 0.03 },
};

/** Whether a mesh is made for this body. A model may hold one for each, where one would not fit both. */
export const isCutFor = ({ userData }: Object3D, body: BodyKind) => (userData.body ?? body) === body;

const still = {};

const surfacesOf = (mesh: Mesh) => materialsOf(mesh) as MeshStandardMaterial[];

/** One copy of an item's model: on a figure, at its feet, or alone on the stage. */
export class WornItem {
  readonly entry: ItemModelEntry;
  readonly object: Object3D;
  /** The meshes that were moved onto a figure. */
  readonly parts: SkinnedMesh[] = [];
  /** The pictures that are painted onto that figure for it. */
  readonly layers: PaintEntry[] = [];
  readonly mixer: AnimationMixer | null = null;
  private readonly options: WornItemOptions;
  private readonly skeletons: Skeleton[] = [];
  /** Every mesh that is shown, with the normal maps that it came with. */
  private readonly shown = new Map<Mesh, (Texture | null)[]>();
  private readonly hued: MeshStandardMaterial[] = [];
  /** How far a padded costume stands out from each body's chest, where a badge is pinned. */
  private padding: Partial<Record<BodyKind, number>> = {};
  private clock = 0;
  private removed = false;

  constructor(entry: ItemModelEntry, { scene, animations }: ItemModel, options: WornItemOptions = {}) {
    this.entry = entry;
    this.options = options;
    this.object = clone(scene);
    this.object.name = `item:${entry.id}`;
    for (const mesh of meshesOf(this.object)) {
      if (isLayerMesh(mesh) || isPreviewMesh(mesh)) {
        mesh.visible = false;
        mesh.userData.canvasOnly = true;
        this.padding = mesh.userData.padding ?? this.padding;
        continue;
      }
      mesh.userData.item = entry.id;
      mesh.visible = isCutFor(mesh, 'boy');
      if (mesh instanceof SkinnedMesh) prepareFigureMesh(mesh);
      else mesh.castShadow = castsShadow(mesh);
      this.shown.set(
        mesh,
        surfacesOf(mesh).map(({ normalMap }) => normalMap ?? null),
      );
      if (options.ownMaterials || this.motion.hue) ownMaterials(mesh);
      if (this.motion.hue) this.hued.push(...surfacesOf(mesh));
    }
    this.syncGraphics(isLowGraphicsPage());
    const idle = animations.find(({ name }) => name === 'idle');
    if (!idle) return;
    this.mixer = new AnimationMixer(this.object);
    this.mixer.clipAction(idle).play();
  }

  private get motion(): { spin?: number; hue?: number } {
    return this.entry.motion ?? still;
  }

  /** Moves its skinned meshes onto a figure's bones and collects its pictures. */
  attachParts(player: Object3D, body: BodyKind) {
    const skeleton = skeletonOf(player);
    for (const mesh of skinnedMeshesOf(this.object)) {
      if (!this.shown.has(mesh)) {
        this.collectLayer(mesh);
        continue;
      }
      const missing = missingBone(mesh, skeleton);
      if (missing) throw new Error(`wear: ${this.entry.id}: the player has no bone ${missing}`);
      const shifts = this.entry.id in pinShifts;
      const made = bindToPlayer(mesh, player, shifts);
      if (made) this.skeletons.push(made);
      if (shifts) mesh.userData.baseBoneInverses = mesh.skeleton.boneInverses.map(inverse => inverse.clone());
      this.parts.push(mesh);
    }
    // From now on the figure's bones move the item. The ones that it came with take most of its memory, so they
    // go.
    if (!this.mixer) this.object.clear();
    this.fitTo(body);
  }

  /** Moves a pin to the shirt of this body, and a badge onto the padding of the kit worn with it. */
  fitTo(body: BodyKind, kit?: WornItem) {
    const shift = pinShifts[this.entry.id]?.[body];
    if (shift === undefined) return;
    for (const { skeleton, userData } of this.parts) {
      const padding = (userData.onChest && kit?.padding[body]) || 0;
      const move = new Matrix4().makeTranslation(0, 0, shift + padding);
      for (const [place, inverse] of skeleton.boneInverses.entries()) {
        inverse.multiplyMatrices(userData.baseBoneInverses[place], move);
      }
    }
  }

  /** Whether it covers what is worn in that slot, as a mask covers a beard. */
  covers(slot: ItemSlot): boolean {
    return this.parts.some(({ userData }) => userData.covers?.includes(slot));
  }

  /** What is drawn of it: all of a ball, and of anything else the parts. */
  get drawn(): Object3D[] {
    return this.entry.slot === 'ball' ? [this.object] : this.parts;
  }

  setLayer(layer: number) {
    for (const object of this.drawn) object.traverse(node => node.layers.set(layer));
  }

  syncGraphics(lowGraphics: boolean) {
    const strip = lowGraphics || this.options.stripNormals;
    for (const [mesh, loaded] of this.shown) {
      const wanted = loaded.map(map => (strip ? null : map));
      if (surfacesOf(mesh).every(({ normalMap = null }, place) => normalMap === wanted[place])) continue;
      for (const [place, material] of ownMaterials(mesh).entries()) {
        Object.assign(material, { normalMap: wanted[place], needsUpdate: true });
      }
    }
  }

  update(dt: number) {
    this.mixer?.update(dt);
    this.clock += dt;
    const { spin, hue } = this.motion;
    if (spin) this.object.rotation.y += (dt * 2 * Math.PI) / spin;
    if (hue) for (const { color } of this.hued) color.setHSL((this.clock / hue) % 1, 0.55, 0.72);
  }

  remove() {
    if (this.removed) return;
    this.removed = true;
    this.mixer?.stopAllAction();
    this.mixer?.uncacheRoot(this.object);
    for (const node of [this.object, ...this.parts]) node.removeFromParent();
    for (const skeleton of this.skeletons) skeleton.dispose();
    disposeSkeletons(this.object);
    for (const mesh of this.shown.keys()) disposeOwnMaterials(mesh);
    this.options.releaseModel?.();
  }

  private collectLayer(mesh: Mesh) {
    const [{ map, normalMap, normalScale }] = surfacesOf(mesh);
    if (!isLayerName(mesh.name) || !map) return;
    const relief = normalMap && {
      normalImg: paintSourceOf(normalMap) as Picture,
      normalScale: normalScale.clone(),
    };
    this.layers.push({ name: mesh.name, id: this.entry.id, img: paintSourceOf(map) as Picture, ...relief });
  }
}
