import {
  InstancedMesh,
  type Material,
  Mesh,
  type Object3D,
  SkinnedMesh,
  type Texture,
  Vector3,
  Vector4,
} from 'three';
import { createLatest, type Turn } from '../../../base/latest.ts';
import { isLowGraphicsPage } from '../../../device/tier.ts';
import { copyMaterial } from '../../../items/body/materials.ts';
import { isBodyPart } from '../../../items/body/meshes.ts';
import { applyRim } from '../../../items/body/rim.ts';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { itemFxShadows } from '../../../items/effects/quality.ts';
import { SpriteCloud, spriteArrays } from '../../../items/effects/sprite-cloud.ts';
import { compileShaders, type OutfitView } from '../../../items/figure/uploads.ts';
import {
  drawAsBefore,
  drawSeeThrough,
  makeSeeThrough,
  seeBaseOf,
} from '../../../match/kick/figures/see-through-material.ts';
import { materialsOf, meshesOf } from '../../../world/models/parts.ts';
import { nextFrame } from '../../../world/models/warm-up.ts';
import { itemFxAssets } from './assets.ts';
import { isStandard } from './material-swaps.ts';

const drawnFrames = 2;
const metresAhead = 3;
const tiny = 0.001;
/** Strong enough to need the shader of a glow, but too faint to be seen. */
const faintestRim = 0x010101;

const ahead = new Vector3();

const sameKindOfMesh = (mesh: Mesh, material: Mesh['material']): Mesh => {
  if (mesh instanceof SkinnedMesh) return new SkinnedMesh(mesh.geometry, material);
  if (mesh instanceof InstancedMesh) return new InstancedMesh(mesh.geometry, material, 1);
  return new Mesh(mesh.geometry, material);
};

/** A second mesh with the same geometry and bones. */
const twinOf = (mesh: Mesh, material = mesh.material): Mesh => {
  const twin = sameKindOfMesh(mesh, material);
  if (twin instanceof SkinnedMesh && mesh instanceof SkinnedMesh) {
    twin.bindMode = 'detached'; // Otherwise it would stand where its bones are, in full size.
    twin.bind(mesh.skeleton, mesh.bindMatrix);
  }
  twin.userData.itemFx = true;
  return Object.assign(twin, { frustumCulled: false, receiveShadow: mesh.receiveShadow });
};

const withRim = (material: Material) => {
  applyRim(material, faintestRim);
  return material;
};

/**
 * Copies of a keeper's material in both ways in which it is drawn: as the shooter sees it, and see-through from
 * behind the goal.
 */
const bothWays = (material: Material) =>
  [drawAsBefore, drawSeeThrough].map(drawThisWay => {
    const [copy, base] = [copyMaterial(material), seeBaseOf(material)];
    makeSeeThrough(copy, base, { seeBall: { value: new Vector4() }, seeShape: { value: new Vector4() } });
    drawThisWay(copy, base);
    return copy;
  });

/**
 * Draws what the effects will need, too small to be seen. Its shaders and pictures are then ready, and the first
 * use of an item doesn't hold up a frame.
 */
export class WarmUp {
  readonly group = itemFxGroup('warm-up');
  private readonly view: OutfitView;
  private readonly isKicking: () => boolean;
  private readonly sprite = new SpriteCloud([spriteArrays(1)], null, { name: 'warm', order: 0 });
  private warmed = new WeakSet<object>();
  private glowing = new WeakSet<Material>();
  private seenThrough = new WeakSet<Material>();
  /** Kept, because a shader lives only as long as a material that uses it. */
  private readonly copies: Material[] = [];
  private readonly shown = new Map<Object3D, number>();
  private queue = Promise.resolve();
  /** Ends whatever is still being prepared when a match is over. */
  private readonly matches = createLatest();

  constructor(view: OutfitView, isKicking: () => boolean) {
    this.view = view;
    this.isKicking = isKicking;
    this.group.scale.setScalar(tiny);
  }

  /** Prepares all files that are loaded by now, the lights' `sheet`, and `others`. */
  files(sheet: Texture, others: readonly Object3D[]) {
    const { renderer } = this.view;
    renderer.initTexture(sheet);
    for (const [name, texture] of itemFxAssets.pictures)
      if (name.startsWith('head-')) renderer.initTexture(texture);
    this.model(this.sprite.mesh);
    for (const object of others) this.model(object);
    for (const [name, { scene }] of itemFxAssets.models) {
      if (!name.startsWith('fakeball')) this.model(scene); // These are only ever drawn as batches.
      if (name === 'bighand' || name === 'head-pumpkin') this.rims(scene);
    }
  }

  model(model: Object3D) {
    if (this.warmed.has(model)) return;
    this.warmed.add(model);
    this.draw(meshesOf(model).map(mesh => Object.assign(twinOf(mesh), { castShadow: itemFxShadows() })));
  }

  /** Prepares the shaders that a figure or ball needs once it glows. */
  rims(root: Object3D) {
    this.drawCopies(root, this.glowing, material => [withRim(copyMaterial(material))]);
  }

  /**
   * Prepares the keeper's shaders, for both ways in which the keeper is drawn. The head needs them without a glow
   * as well.
   */
  keeper(root: Object3D) {
    this.drawCopies(root, this.seenThrough, (material, mesh) => [
      ...bothWays(material).map(withRim),
      ...(isBodyPart(mesh, 'head') ? bothWays(material) : []),
    ]);
  }

  update() {
    if (this.shown.size === 0) return;
    const { camera } = this.view;
    this.group.position.copy(camera.position).addScaledVector(camera.getWorldDirection(ahead), metresAhead);
    for (const [batch, left] of this.shown) {
      this.shown.set(batch, left - 1);
      if (left > 0) continue;
      this.shown.delete(batch);
      batch.removeFromParent();
    }
  }

  stop() {
    this.matches.drop();
    this.group.clear();
    this.shown.clear();
    for (const copy of this.copies.splice(0)) copy.dispose();
    this.warmed = new WeakSet();
    this.glowing = new WeakSet();
    this.seenThrough = new WeakSet();
  }

  private drawCopies(
    root: Object3D,
    done: WeakSet<Material>,
    copiesOf: (material: Material, mesh: Mesh) => Material[],
  ) {
    if (isLowGraphicsPage()) return;
    const twins: Mesh[] = [];
    root.traverse(mesh => {
      if (!(mesh instanceof Mesh) || !mesh.visible || mesh.userData.itemFx) return;
      const materials = materialsOf(mesh);
      if (!materials.every(isStandard) || materials.every(material => done.has(material))) return;
      for (const material of materials) done.add(material);
      for (const copy of materials.flatMap(material => copiesOf(material, mesh))) {
        this.copies.push(Object.assign(copy, { colorWrite: false, depthWrite: false }));
        twins.push(twinOf(mesh, copy));
      }
    });
    this.draw(twins);
  }

  /**
   * Waits until no kick is under way. A new shader stops the page for longer than a dive may be late, and the
   * shooter would then be shown the kick again.
   */
  private async betweenKicks(match: Turn) {
    while (match.isLatest && this.isKicking()) await nextFrame();
  }

  /** Draws one batch a frame, each only when its shaders are ready. */
  private draw(twins: Mesh[]) {
    if (twins.length === 0) return;
    const match = this.matches.current();
    const batch = itemFxGroup('warming').add(...twins);
    this.queue = this.queue.then(async () => {
      await this.betweenKicks(match);
      if (match.isLatest && !isLowGraphicsPage()) await compileShaders(this.view, batch);
      await this.betweenKicks(match);
      if (!match.isLatest) return;
      this.group.add(batch);
      this.shown.set(batch, drawnFrames);
      await nextFrame();
    });
  }
}
