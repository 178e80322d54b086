import { AnimationMixer, Mesh, type Object3D } from 'three';
import { applyRim } from '../../../items/body/rim.ts';
import { type BallPhase, isBallId } from '../../../items/effects/choice.ts';
import { ballEffectsFor } from '../../../items/effects/figure-effects.ts';
import type { ItemEffect } from '../../../items/effects/item-effect.ts';
import { itemFxShadows } from '../../../items/effects/quality.ts';
import { dressedItemIds } from '../../../items/figure/dresser.ts';
import { meshesOf } from '../../../world/models/parts.ts';
import { disposeItemFxModel, type FxModelName, itemFxAssets, itemFxModel } from './assets.ts';
import { MaterialSwaps } from './material-swaps.ts';
import type { BallLookName, MatchItemRecipe } from './recipes.ts';
import { type BallRim, ballRimAt } from './tuning.ts';

/**
 * Shows what the items of a kick hang on the ball or put in its place, and the effects of the shooter's own ball.
 */
export class BallLooks {
  look: BallLookName | null = null;
  oval = false;
  private readonly ball: Object3D;
  private readonly changes = new MaterialSwaps();
  private rim: { name: BallRim; seconds: number } | null = null;
  private ovalOn = false;
  private mixer: AnimationMixer | null = null;
  private own: { id: string; phase: BallPhase; effects: ItemEffect[] } | null = null;

  constructor(ball: Object3D) {
    this.ball = ball;
  }

  take({ ball, ballRim, ballModel }: MatchItemRecipe) {
    this.look = ball ?? this.look;
    if (ballRim) this.rim ??= { name: ballRim, seconds: 0 };
    if (ballModel) this.oval = true;
  }

  /** Called on every frame, so that a model that is still loading is put on when it comes. */
  update(dt: number) {
    const { look, rim } = this;
    if (look && look !== 'fire' && !this.mixer) this.hangOn(look);
    if (this.oval && !this.ovalOn) this.makeOval();
    this.mixer?.update(dt);
    if (rim) rim.seconds += dt;
    if (!rim && !this.ovalOn) return;
    for (const skin of this.ball.children) {
      if (skin.userData.itemFx) continue;
      if (this.ovalOn) this.changes.hide(skin);
      else skin.traverse(this.lightEdges);
    }
  }

  /** `phase` is null for a player who wants a plain ball. */
  updateOwnEffects(dt: number, shooter: Object3D, phase: BallPhase | null) {
    const id = phase && dressedItemIds(shooter).find(isBallId);
    if (this.own?.id !== id || this.own?.phase !== phase) this.dropOwnEffects();
    if (!id) return;
    this.own ??= { id, phase, effects: ballEffectsFor(id, phase, this.ball) };
    for (const effect of this.own.effects) effect.update(dt);
  }

  clear() {
    this.dropOwnEffects();
    this.changes.undo();
    // A skin that came while the ball was oval has been hidden from the start, so `undo` doesn't show it.
    if (this.ovalOn) for (const skin of this.ball.children) skin.visible = true;
    this.look = this.rim = this.mixer = null;
    this.oval = this.ovalOn = false;
  }

  private dropOwnEffects() {
    for (const effect of this.own?.effects ?? []) effect.dispose();
    this.own = null;
  }

  private attach(name: FxModelName) {
    const model = itemFxModel(name);
    if (!model) return null;
    this.ball.add(model);
    this.changes.later(() => disposeItemFxModel(model));
    return model;
  }

  private hangOn(name: FxModelName) {
    const model = this.attach(name);
    if (!model) return;
    const [clip] = itemFxAssets.models.get(name)!.animations;
    this.mixer = new AnimationMixer(model);
    if (clip) this.mixer.clipAction(clip).play();
  }

  private makeOval() {
    const model = this.attach('gridiron');
    if (!model) return;
    for (const mesh of meshesOf(model)) mesh.castShadow = itemFxShadows();
    this.ovalOn = true;
  }

  private readonly lightEdges = (mesh: Object3D) => {
    if (!this.rim || !(mesh instanceof Mesh)) return;
    const { colour, threshold } = ballRimAt(this.rim.name, this.rim.seconds);
    this.changes.material(mesh, material => applyRim(material, colour, threshold));
  };
}
