/*
 * Shows a stadium's fans as moving cards and controls how full the stands look. `setModel` takes
 * the cards that `prepareCrowd` cut in advance, or cuts them on the spot, then hides the stadium's
 * own crowd meshes and builds a mesh for each group. From then on `update` advances the motion and
 * lets `shown` follow `target`, and `apply` copies that state into the uniforms. Code that sets
 * `hidden` or `shown` directly sees the effect only after the next `apply`.
 */
import { BufferAttribute, BufferGeometry, DoubleSide, Group, Mesh, type Object3D } from 'three';
import { runPlanInSlices } from '../models/plan.ts';
import { nextFrame } from '../models/warm-up.ts';
import { hideCrowdMeshes } from '../stadium/repairs/fix-ups.ts';
import { buildCrowdCards, type CrowdBuild, type CrowdGroup, crowdCardsPlan, totalFans } from './cards.ts';
import { type CrowdMaterial, crowdMaterial, whiteTexture } from './material.ts';
import { sharedFansTexture } from './shared-fans.ts';
import { type CrowdLook, readCrowdSources, usualAlphaTest } from './sources.ts';

/**
 * 30 frames a second at 10 frames a bob make 3 bobs a second.
 */
export const crowdMotion = { framesPerBob: 10, fps: 30 };
const swayPerSecond = 4.4;
/**
 * A hundred full turns of the sine, so starting again from 0 causes no jump in the sway.
 */
const swayWrap = 200 * Math.PI;
/**
 * Empty stands take 1 / 0.6, or about 1.7 seconds, to fill.
 */
const sharePerSecond = 0.6;
/** How far bobbing and swaying carry a card out of its bounds. */
const motionRoom = 0.25;
/** Fans of this material wear shirts of many colours. */
const shirtMaterial = 'mat_crowd';

const geometryOf = ({ position, picture, light, card, index }: CrowdGroup) => {
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(position, 3));
  geometry.setAttribute('crowdPicture', new BufferAttribute(picture, 2));
  // A group without light gets zeros, which do no harm because `meshOf` then gives it the plain
  // white texture.
  geometry.setAttribute('crowdLight', new BufferAttribute(light ?? new Float32Array(picture.length), 2));
  geometry.setAttribute('crowdCard', new BufferAttribute(card, 2));
  geometry.setIndex(new BufferAttribute(index, 1));
  geometry.computeBoundingSphere();
  // The shader moves vertices after culling has been decided, so without the extra room cards
  // could vanish at the edge of the picture.
  geometry.boundingSphere!.radius += motionRoom;
  return geometry;
};

type Fans = { build: CrowdBuild; looks: Map<string, CrowdLook> };
/**
 * Keyed weakly, so cards cut ahead don't keep a discarded stadium in memory.
 */
const fansAhead = new WeakMap<Object3D, Fans>();

/** Cuts a stadium's fans into cards while another stadium is still shown, so that the change holds up no frame. */
export const prepareCrowd = async (stadium: Object3D) => {
  const { sources, looks } = readCrowdSources(stadium);
  // The entry appears only when the last slice is done. If `setModel` comes earlier, it cuts the
  // cards itself in one go.
  fansAhead.set(stadium, { build: await runPlanInSlices(crowdCardsPlan(sources), nextFrame), looks });
};

const readFans = (stadium: Object3D): Fans => {
  const { sources, looks } = readCrowdSources(stadium);
  return { build: buildCrowdCards(sources), looks };
};

/**
 * The people in the stands, in one draw call for each material. The shader moves them and leaves out those who
 * aren't there.
 */
export class Crowd {
  readonly group = new Group();
  build: CrowdBuild | null = null;
  /** The share of the seats that should be taken, from 0 to 1. */
  target = 0;
  hidden = false;
  /**
   * The share that is drawn now. It glides towards `target`, and a change of stadium doesn't reset
   * it.
   */
  shown = 0;
  phase = 0;
  sway = 0;
  /**
   * Kept from one stadium to the next and matched to groups by place, so the list only grows.
   */
  readonly materials: CrowdMaterial[] = [];
  meshes: Mesh[] = [];

  constructor() {
    this.group.name = 'crowd';
    // The corners are already in world coordinates, so the matrix stays the identity. Moving the
    // group would need an explicit `updateMatrix`.
    this.group.matrixAutoUpdate = false;
  }

  get share() {
    return this.shown;
  }
  get fans() {
    // An expected number: the shader draws lots for each fan, so the count on screen can differ a
    // little.
    return this.build ? Math.round(totalFans(this.build) * this.shown) : 0;
  }
  get draws() {
    return this.meshes.length;
  }

  /** Fills the stands of another stadium. */
  setModel(stadium: Object3D | null) {
    for (const mesh of this.meshes) {
      mesh.removeFromParent();
      // Only the geometry is freed, as the materials are used again.
      mesh.geometry.dispose();
    }
    this.meshes = [];
    this.build = null;
    if (!stadium) return;

    const { build, looks } = fansAhead.get(stadium) ?? readFans(stadium);
    hideCrowdMeshes(stadium);
    this.build = build;
    this.meshes = this.build.groups.map((group, place) =>
      this.meshOf(group, place, looks.get(group.material)),
    );
    if (this.meshes.length > 0) this.group.add(...this.meshes);
    // Materials left over from a stadium with more groups let go of its textures. Clearing
    // `uShirts` also makes a late shared picture pass them by.
    for (const { uniforms } of this.materials.slice(this.meshes.length)) {
      uniforms.uPicture.value = null;
      uniforms.uLight.value = whiteTexture;
      uniforms.uShirts.value = 0;
    }
    this.apply();
  }

  private meshOf(group: CrowdGroup, place: number, look: CrowdLook | undefined) {
    this.materials[place] ??= crowdMaterial();
    const material = this.materials[place];
    const { uniforms } = material;
    const hasShirts = group.material === shirtMaterial;
    uniforms.uShirts.value = hasShirts ? 1 : 0;
    uniforms.uPicture.value = look?.picture ?? null;
    // Light needs both the coordinates from the cards and a texture from the look; if either is
    // missing, white leaves the colours unchanged.
    uniforms.uLight.value = (group.light && look?.light) || whiteTexture;
    uniforms.uAlphaTest.value = look?.alphaTest ?? usualAlphaTest;
    material.side = look?.side ?? DoubleSide;
    if (hasShirts) {
      // The stadium's own picture shows until the shared one has loaded.
      const shared = sharedFansTexture(texture => {
        // By now the material may have gone to another stadium.
        if (uniforms.uShirts.value && uniforms.uPicture.value) uniforms.uPicture.value = texture;
      });
      if (shared) uniforms.uPicture.value = shared;
    }
    const mesh = new Mesh(geometryOf(group), material);
    mesh.name = `crowd:${group.material}`;
    mesh.matrixAutoUpdate = false;
    return mesh;
  }

  update(dt: number) {
    // With dt = 0.1 the phase gains 0.3. The remainder keeps it below 1 even after a long frame.
    this.phase = (this.phase + (dt * crowdMotion.fps) / crowdMotion.framesPerBob) % 1;
    this.sway = (this.sway + swayPerSecond * dt) % swayWrap;
    const step = sharePerSecond * dt;
    // The step is limited both ways, so `shown` can't overshoot. At dt = 0.1 it moves by at most
    // 0.06, and from 0.5 to a target of 0.53 it moves just 0.03.
    this.shown += Math.max(-step, Math.min(step, this.target - this.shown));
    this.apply();
  }

  snap() {
    this.shown = this.target;
    this.apply();
  }

  empty() {
    // `target` stays as it is, so the next `update` starts to fill the stands again.
    this.shown = 0;
    this.apply();
  }

  apply() {
    // A triangle wave: 0 at phase 0, 1 at 0.5 and 0.5 at 0.75. The shader's `wave` has the same
    // shape.
    const bob = 1 - Math.abs(1 - 2 * this.phase);
    for (const { uniforms } of this.materials) {
      uniforms.uBob.value = bob;
      uniforms.uPhase.value = this.phase;
      uniforms.uSway.value = this.sway;
      uniforms.uShare.value = this.shown;
    }
    // With nobody to show, the group is skipped entirely instead of having every pixel discarded.
    this.group.visible = !this.hidden && this.shown > 0 && this.meshes.length > 0;
  }
}
