/*
 * Fades a figure to see-through while the camera looks past it at the ball. An update works out
 * whether the effect is wanted, moves `amount` towards 0 or 1 and writes it to uniforms that the
 * adopted materials share. Above 0, `dress` runs on every update, to catch parts and materials
 * that have changed; back at 0, `undress` restores render orders and material settings. Cloned
 * materials and their shader patches stay on the figure for the next time. The module-wide
 * registry leads from a material to the effect that holds it.
 */
import {
  Group,
  type IUniform,
  type Material,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  type PerspectiveCamera,
  SkinnedMesh,
  Vector3,
  Vector4,
} from 'three';
import { clamp } from '../../../base/numbers.ts';
import { materialsOf } from '../../../world/models/parts.ts';
import { CameraWatch, isShown } from '../camera/camera-watch.ts';
import {
  colourMapOf,
  drawAsBefore,
  drawSeeThrough,
  makeSeeThrough,
  type SeeBase,
  seeBaseOf,
  writesDepth,
} from './see-through-material.ts';

/**
 * `fade` is the time in seconds from 0 to 1. The `ro` values are render orders, and their sequence
 * matters: the twins' depth must be there before the colour is tested against it. Halfway up the
 * gradient, at height 1.365, the opacity is 0.35.
 */
export const seeThroughTuning = {
  bodyAlpha: 0.52,
  topAlpha: 0.18,
  /** Between these heights the opacity goes from `bodyAlpha` to `topAlpha`. */
  gradLowY: 0.95,
  gradHighY: 1.78,
  fade: 0.15,
  roDepthPrepass: 7,
  roKeeperColor: 8,
  roKeeperTrans: 9,
  roKeeperGlow: 10,
};

const tuning = seeThroughTuning;

type Held = { owner: KeeperSeeThrough; base: SeeBase };
type Twin = { mesh: Mesh; materials: Material[] };

const registry = new WeakMap<Material, Held>();
/**
 * Materials that belong to one figure alone, even if no effect holds them yet; `ownMaterials`
 * doesn't clone them again.
 */
const clones = new WeakSet<Material>();

/**
 * To be called when a material takes another one's place on a figure, so that it becomes see-through like that
 * one.
 */
export const adoptSeeThrough = (source: Material, material: Material) => {
  clones.add(material);
  const held = registry.get(source);
  held?.owner.adopt(material, held.base);
};

const ballSpot = new Vector3();
const toParent = new Matrix4();

/** Makes the keeper see-through, so that the player behind the goal sees the ball. */
export class KeeperSeeThrough {
  private readonly root: Object3D;
  private readonly depthGroup = new Group();
  private readonly watch = new CameraWatch();
  private readonly held = new Set<Material>();
  private readonly renderOrders = new Map<Mesh, number>();
  private readonly twins = new Map<Mesh, Twin>();
  /**
   * The same uniform objects go to all adopted materials, so one write here reaches them all.
   * `seeBall` holds the ball's projected x and y, its distance and the strength.
   */
  private readonly uniforms: { seeBall: IUniform<Vector4>; seeShape: IUniform<Vector4> } = {
    seeBall: { value: new Vector4(0, 0, 1, 0) },
    seeShape: {
      value: new Vector4(tuning.bodyAlpha, tuning.topAlpha, tuning.gradLowY, tuning.gradHighY),
    },
  };
  private amount = 0;
  /**
   * True from the first `dress` until `undress`: the held materials are then in their see-through
   * state.
   */
  private open = false;

  constructor(root: Object3D) {
    this.root = root;
    this.depthGroup.name = 'keeper-depth-prepass';
    this.depthGroup.visible = false;
  }

  get strength() {
    return this.amount;
  }

  update(enabled: boolean, camera: PerspectiveCamera, ball: Object3D | null, dt: number) {
    const cut = this.watch.look(camera);
    const wanted = enabled && isShown(ball) && this.watch.cameraBehind(this.root);
    // The ball is still followed during a fade-out, so that the shader's depth limit stays right
    // until the strength is 0.
    const aimed = ball !== null && (wanted || this.amount > 0) && this.aim(camera, ball);
    const goal = wanted && aimed ? 1 : 0;
    // After a cut, or with no ball to aim at, there is nothing to fade from, and the strength
    // jumps to its goal.
    if (cut || !aimed) {
      this.amount = goal;
    } else {
      const step = dt / tuning.fade;
      // With `dt` at 0.016 a step is about 0.107, so a full fade takes ten updates, the last one
      // cut short by the clamp.
      this.amount += clamp(goal - this.amount, -step, step);
    }
    // `aim` has written the strength from before this step, so the new one must follow it.
    this.uniforms.seeBall.value.w = this.amount;
    if (this.amount > 0) this.dress();
    else if (this.open) this.undress();
  }

  /**
   * Ends the effect without a fade; a second call changes nothing more. As the camera is
   * forgotten, the next update counts as a cut and can bring the effect back at full strength.
   */
  close() {
    this.amount = 0;
    this.uniforms.seeBall.value.w = 0;
    this.watch.forget();
    if (this.open) this.undress();
  }

  /**
   * To be called before the figure is drawn in anything new, so that no shader is made in the middle of a match.
   */
  prepare() {
    // The root should already have a parent here; otherwise the depth group joins the scene only
    // in `dress`.
    this.root.parent?.add(this.depthGroup);
    const parts = this.parts();
    for (const part of parts) this.dressPart(part);
    for (const [mesh] of this.twins) if (!parts.has(mesh)) this.dropTwin(mesh);
    // `dressPart` has set see-through orders, which mustn't stay while the effect is off.
    this.restoreOrders();
  }

  /** Makes a material part of the effect until it is disposed. */
  adopt(material: Material, given: SeeBase | null = null) {
    // A clone takes `userData` along but has no registry entry, so it passes this check and is
    // patched with this effect's uniforms.
    if (registry.get(material)?.owner === this) return;
    const base = given ?? seeBaseOf(material);
    material.userData.seeBase = base;
    registry.set(material, { owner: this, base });
    makeSeeThrough(material, base, this.uniforms);
    this.held.add(material);
    // `held` and `registry` must lose the material together, because `dress` and `undress` look up
    // what is held without a check for a missing entry.
    const gone = () => {
      material.removeEventListener('dispose', gone);
      this.held.delete(material);
      registry.delete(material);
    };
    material.addEventListener('dispose', gone);
    // `dress` switches the held materials only at the moment it opens, so one that joins later is
    // switched here.
    if (this.open) drawSeeThrough(material, base);
  }

  /** Returns false when the ball isn't in front of the camera. */
  private aim(camera: PerspectiveCamera, ball: Object3D): boolean {
    ball.getWorldPosition(ballSpot).applyMatrix4(camera.matrixWorldInverse);
    // A camera looks along its negative z axis, so a ball in front of it has a negative z and a
    // positive distance.
    const distance = -ballSpot.z;
    if (distance <= camera.near) return false;
    ballSpot.applyMatrix4(camera.projectionMatrix);
    this.uniforms.seeBall.value.set(ballSpot.x, ballSpot.y, distance, this.amount);
    return true;
  }

  // --- Drawing ------------------------------------------------------------------------------------------------

  private dress() {
    const { parent } = this.root;
    if (parent && this.depthGroup.parent !== parent) parent.add(this.depthGroup);
    const parts = this.parts();
    for (const part of parts) this.dressPart(part);
    for (const [mesh] of this.twins) if (!parts.has(mesh)) this.dropTwin(mesh);
    // A mesh that was hidden or taken off gets its own order back and is forgotten, to be recorded
    // afresh if it returns.
    for (const [mesh, order] of this.renderOrders) {
      if (parts.has(mesh)) continue;
      mesh.renderOrder = order;
      this.renderOrders.delete(mesh);
    }
    this.depthGroup.visible = isShown(this.root);
    if (this.open) return;
    this.open = true;
    // Materials adopted in the loop above came in while `open` was still false, so they are
    // switched here.
    for (const material of this.held) drawSeeThrough(material, registry.get(material)!.base);
  }

  private undress() {
    this.open = false;
    for (const material of this.held) drawAsBefore(material, registry.get(material)!.base);
    this.restoreOrders();
    for (const [mesh] of this.twins) this.dropTwin(mesh);
    this.depthGroup.visible = false;
    this.depthGroup.removeFromParent();
  }

  private restoreOrders() {
    for (const [mesh, order] of this.renderOrders) mesh.renderOrder = order;
    this.renderOrders.clear();
  }

  /**
   * Empty while the root isn't shown, which makes `dress` drop all twins and restore all orders.
   * Depth twins, effects and blob shadows are left out.
   */
  private parts(): Set<Mesh> {
    const parts = new Set<Mesh>();
    if (!isShown(this.root)) return parts;
    this.root.traverseVisible(node => {
      const { itemFx, depthTwin, blobShadow } = node.userData;
      if (node instanceof Mesh && !itemFx && !depthTwin && !blobShadow) parts.add(node);
    });
    return parts;
  }

  private dressPart(mesh: Mesh) {
    // Recorded once only: on later updates the mesh already carries its see-through order.
    if (!this.renderOrders.has(mesh)) this.renderOrders.set(mesh, mesh.renderOrder);
    const bases = this.ownMaterials(mesh).map(material => {
      this.adopt(material);
      return registry.get(material)!.base;
    });
    // One solid material is enough for a twin and order 8, even beside additive ones. A mesh that
    // is additive throughout gets 10, and other meshes without a solid material get 9.
    const solid = bases.some(writesDepth);
    const clothOrder = solid ? tuning.roKeeperColor : tuning.roKeeperTrans;
    mesh.renderOrder = bases.every(({ additive }) => additive) ? tuning.roKeeperGlow : clothOrder;
    if (solid) this.refreshTwin(mesh, bases);
    else if (this.twins.has(mesh)) this.dropTwin(mesh);
  }

  /** The mesh's materials. Those that other figures wear too are cloned first. */
  private ownMaterials(mesh: Mesh): Material[] {
    const materials = materialsOf(mesh);
    const isOwn = (material: Material) => registry.get(material)?.owner === this || clones.has(material);
    const keeps =
      mesh.userData.ownMaterial ||
      mesh.userData.paintMaterial ||
      materials.some(({ userData }) => userData.paintMaterial) ||
      materials.every(isOwn);
    if (keeps) return materials;
    // If even one material isn't the figure's own, the whole set is cloned, so that nobody else
    // who wears it turns see-through.
    const own = materials.map(material => material.clone());
    mesh.material = Array.isArray(mesh.material) ? own : own[0];
    mesh.userData.ownMaterial = true;
    return own;
  }

  // --- Depth twins: the solid parts, drawn first without colour, so that the keeper hides their own far side ---

  private refreshTwin(part: Mesh, bases: SeeBase[]) {
    let twin = this.twins.get(part);
    // A twin is kept between updates, and only its pose is renewed, until the part's geometry or
    // number of materials changes.
    if (!twin || twin.mesh.geometry !== part.geometry || twin.materials.length !== bases.length) {
      if (twin) this.dropTwin(part);
      twin = makeTwin(part, bases);
      this.twins.set(part, twin);
      this.depthGroup.add(twin.mesh);
    }
    const { mesh } = twin;
    // Twin and part share a skeleton, so the twin follows the animation without a mixer of its
    // own.
    if (part instanceof SkinnedMesh && mesh instanceof SkinnedMesh && mesh.skeleton !== part.skeleton) {
      mesh.bind(part.skeleton, part.bindMatrix.clone());
    }
    mesh.morphTargetInfluences = part.morphTargetInfluences;
    part.updateWorldMatrix(true, false);
    const { parent } = this.depthGroup;
    if (parent) toParent.copy(parent.matrixWorld).invert();
    else toParent.identity();
    // The twin hangs beside the figure and not under the part, so the part's world matrix is
    // brought into the parent's space. With the parent at x 3 and the part at x 5, the twin gets x
    // 2.
    mesh.matrix.multiplyMatrices(toParent, part.matrixWorld);
    mesh.matrixWorldNeedsUpdate = true;
  }

  /**
   * The twin's materials aren't disposed of: their shader would go with them, and be made anew at the next kick.
   */
  private dropTwin(part: Mesh) {
    this.twins.get(part)?.mesh.removeFromParent();
    this.twins.delete(part);
  }
}

const makeTwin = (part: Mesh, bases: SeeBase[]): Twin => {
  const materials = materialsOf(part).map((material, i) => makeDepthMaterial(material, bases[i]));
  // An array stays an array, because geometry groups pick their material by index.
  const material = Array.isArray(part.material) ? materials : materials[0];
  let mesh: Mesh;
  if (part instanceof SkinnedMesh) {
    const skinned = new SkinnedMesh(part.geometry, material);
    skinned.bindMode = part.bindMode;
    skinned.bind(part.skeleton, part.bindMatrix.clone());
    mesh = skinned;
  } else {
    mesh = new Mesh(part.geometry, material);
  }
  mesh.name = `see-depth-twin:${part.name}`;
  mesh.userData.depthTwin = true;
  mesh.renderOrder = tuning.roDepthPrepass;
  mesh.castShadow = false;
  mesh.receiveShadow = false;
  // If the twin were culled while its part is still drawn, the part's far side would show through.
  mesh.frustumCulled = false;
  mesh.matrixAutoUpdate = false;
  return { mesh, materials };
};

/**
 * Writes depth but no colour. Being transparent puts it after the opaque objects, so an opaque
 * ball behind the keeper is already drawn when this depth arrives. The polygon offset pushes that
 * depth slightly back, so that the part itself passes the test against it. Holes are cut only
 * where there is both a map and an alpha test.
 */
const makeDepthMaterial = (source: Material, base: SeeBase): MeshBasicMaterial => {
  const map = colourMapOf(source);
  const cutOut = base.alphaTest > 0 && map !== null;
  return new MeshBasicMaterial({
    name: `see-depth:${source.name || 'mat'}`,
    colorWrite: false,
    depthWrite: writesDepth(base),
    transparent: true,
    side: source.side,
    alphaTest: cutOut ? base.alphaTest : 0,
    map: cutOut ? map : null,
    polygonOffset: true,
    polygonOffsetFactor: 0.5,
    polygonOffsetUnits: 1,
    fog: false,
  });
};
