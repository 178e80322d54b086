import { Group, Matrix3, type Object3D, Scene, Vector3 } from 'three';
import { type EmitterDefinition, loadItemEffects } from './definitions.ts';
import { EmitterSim, stepsPerSecond } from './emitter.ts';
import { effectThinning } from './quality.ts';
import { SpriteCloud } from './sprite-cloud.ts';
import { leaseFxTexture } from './textures.ts';

const mostStepsAFrame = 3;
const sweepsUntilHidden = 3;
const sweepsUntilForgotten = 600;
const drawOrder = 7;

const liveEffects = new Set<ItemEffect>();
let sweeps = 0;
let switchedOn = true;

export const itemEffectsOn = () => switchedOn;
export const setItemEffectsOn = (on: boolean) => {
  switchedOn = on;
};

/**
 * Hides the effects that are no longer updated. Called once in each drawn frame; `covered` while the stage hides
 * the scene.
 */
export const sweepItemEffects = (covered: boolean) => {
  sweeps += 1;
  for (const effect of liveEffects) effect.sweep(covered);
};

/** The scene in which a thing can be seen; null while it or anything above it is hidden. */
export const sceneShowing = (node: Object3D): Scene | null => {
  if (!node.visible) return null;
  if (node.parent) return sceneShowing(node.parent);
  return node instanceof Scene ? node : null;
};

/** Makes a group for effects. Shadows, fading and searches for a figure's parts leave such a group out. */
export const itemFxGroup = (name: string): Group => {
  const group = new Group();
  group.name = `itemfx-${name}`;
  group.userData.itemFx = true;
  return group;
};

export type EffectOptions = {
  /** Writes where in the world the effect is. Left out, it is where its target is. */
  follow?(out: Vector3): void;
  /** The effect is turned and scaled like this object. Left out, it is only scaled like its target. */
  turn?: Object3D;
  tint?: number | null;
};

const worldScale = new Vector3();
const basis = new Matrix3();

/** One effect of the effects file, shown wherever and whenever its target is. */
export class ItemEffect {
  readonly name: string;
  /** Resolves when everything that can be loaded is there. */
  readonly ready: Promise<void>;
  private readonly target: Object3D;
  private readonly options: EffectOptions;
  private readonly anchor: Group;
  private readonly trail: Group;
  private emitters: { sim: EmitterSim; view: SpriteCloud }[] = [];
  private releases: (() => void)[] = [];
  private colour: number | null;
  private stepsOwed = 0;
  private uploadedScale = 0;
  private seenAt = sweeps;
  private gone = false;

  constructor(name: string, target: Object3D, options: EffectOptions = {}) {
    this.name = name;
    this.target = target;
    this.options = options;
    this.colour = options.tint ?? null;
    this.anchor = itemFxGroup(`effect-${name}`);
    this.trail = itemFxGroup(`trail-${name}`);
    this.ready = this.build();
  }

  get alive() {
    return this.emitters.reduce((sum, { sim }) => sum + sim.alive, 0);
  }

  get tint() {
    return this.colour;
  }
  set tint(colour: number | null) {
    this.colour = colour;
    for (const { view } of this.emitters) view.setTint(colour);
  }

  update(dt: number) {
    if (this.emitters.length === 0) return;
    const { anchor, target } = this;
    const { follow, turn } = this.options;
    this.seenAt = sweeps;
    liveEffects.add(this);
    const scene = switchedOn ? sceneShowing(target) : null;
    if (anchor.parent !== scene) this.hide();
    if (!scene) return;
    if (!anchor.parent) scene.add(anchor, this.trail);

    if (follow) follow(anchor.position);
    else target.getWorldPosition(anchor.position);
    turn?.getWorldQuaternion(anchor.quaternion);
    const scale = (turn ?? target).getWorldScale(worldScale).x;
    anchor.scale.setScalar(scale);
    anchor.updateMatrixWorld();
    basis.setFromMatrix4(anchor.matrixWorld);

    this.stepsOwed = Math.min(this.stepsOwed + stepsPerSecond * dt, mostStepsAFrame);
    const steps = Math.floor(this.stepsOwed);
    this.stepsOwed -= steps;
    const changed = steps > 0 || Math.abs(scale - this.uploadedScale) >= 0.0001;
    if (changed) this.uploadedScale = scale;
    const thin = effectThinning();
    for (const { sim, view } of this.emitters) {
      view.mesh.layers.mask = target.layers.mask;
      sim.thin = thin;
      for (let step = 0; step < steps; step++) sim.frame(anchor.position, basis);
      if (changed) view.upload(scale);
    }
  }

  sweep(covered: boolean) {
    // While the stage hides the scene, nobody updates its effects. They stay for when it shows again.
    const waits =
      covered && switchedOn && this.anchor.parent && this.emitters[0].view.mesh.layers.isEnabled(0);
    if (waits && sceneShowing(this.target)) this.seenAt = sweeps;
    if (sweeps - this.seenAt > sweepsUntilHidden) this.hide();
    if (sweeps - this.seenAt > sweepsUntilForgotten) liveEffects.delete(this);
  }

  dispose() {
    this.gone = true;
    liveEffects.delete(this);
    this.hide();
    for (const { view } of this.emitters.splice(0)) view.dispose();
    for (const release of this.releases.splice(0)) release();
  }

  /** Takes the effect out of the scene. When it is shown again, it starts from nothing. */
  private hide() {
    if (!this.anchor.parent) return;
    this.anchor.removeFromParent();
    this.trail.removeFromParent();
    this.stepsOwed = 0;
    this.uploadedScale = 0;
    for (const { sim } of this.emitters) sim.clear();
  }

  /** Loads what the effect needs and makes its emitters. Whatever can't be loaded is left out. */
  private async build() {
    const effects = await loadItemEffects().catch(() => null);
    const definitions: readonly EmitterDefinition[] = effects?.[this.name]?.emitters ?? [];
    if (this.gone) return;
    const leases = definitions.map(({ texture }) => leaseFxTexture(texture));
    this.releases = leases.map(({ release }) => release);
    const textures = await Promise.all(leases.map(({ texture }) => texture.catch(() => null)));
    if (this.gone) return;
    this.emitters = definitions.flatMap((definition, place) => {
      const texture = textures[place];
      if (!texture) return [];
      const sim = new EmitterSim(definition);
      const look = { name: definition.texture, order: drawOrder, additive: definition.blend === 1 };
      const view = new SpriteCloud([sim.sprites], texture, look);
      view.setTint(this.colour);
      (definition.local ? this.anchor : this.trail).add(view.mesh);
      return [{ sim, view }];
    });
  }
}
