import type { Mesh, Object3D } from 'three';
import { itemOfMesh } from '../../../items/body/meshes.ts';
import {
  attachBoneMeshes,
  attachSkinnedItem,
  gloveMeshes,
  type SceneChanges,
} from '../../../items/figure/bone-items.ts';
import { cachedPowerupModel, holdPowerupModel, loadPowerupModel } from '../../../items/models/powerups.ts';
import { itemFxAssets } from './assets.ts';
import { matchItemTuning } from './tuning.ts';

const { simpleGloveSeconds } = matchItemTuning;
const emptyHand = 'glove-001';

export const hasBareGloves = (figure: Object3D) =>
  gloveMeshes(figure).every(mesh => (itemOfMesh(mesh) ?? emptyHand) === emptyHand);

export type HandsOptions = {
  /** Skips the moment in which bare hands pull on gloves. */
  atOnce: boolean;
  /** Called when the gloves have grown into the big hands. */
  onGrown(): void;
};

/** A keeper's big hands, for one kick. */
export class BigHands {
  private readonly figure: Object3D;
  private readonly changes: SceneChanges;
  private readonly onGrown: () => void;
  private seconds: number;
  private gloves: Mesh[] | null = null;
  private hands: Mesh[] = [];
  private model: Object3D | null = null;
  private askedFor: string | null = null;

  constructor(figure: Object3D, changes: SceneChanges, { atOnce, onGrown }: HandsOptions) {
    this.figure = figure;
    this.changes = changes;
    this.onGrown = onGrown;
    this.seconds = atOnce || !hasBareGloves(figure) ? simpleGloveSeconds : 0;
  }

  /**
   * Moves the hands on. Returns whether they have taken the place of the figure's own yet. Plain ones show until
   * those of `skin` are loaded.
   */
  update(dt: number, skin: string | null): boolean {
    this.seconds += dt;
    if (this.seconds < simpleGloveSeconds) this.pullOnGloves();
    if (this.seconds >= simpleGloveSeconds) this.grow(skin);
    return this.hands.length > 0 || Boolean(this.gloves?.length);
  }

  private pullOnGloves() {
    const model = itemFxAssets.models.get('simple-gloves');
    this.gloves ??= model ? attachSkinnedItem(this.figure, model.scene, this.changes) : [];
    if (this.gloves.length === 0) this.seconds = simpleGloveSeconds;
  }

  private grow(skin: string | null) {
    const own = skin ? cachedPowerupModel(skin) : null;
    if (skin && !own && this.askedFor !== skin) void loadPowerupModel(skin);
    this.askedFor = skin;
    const model = own ?? itemFxAssets.models.get('bighand')?.scene;
    if (!model || model === this.model) return;
    this.model = model;
    for (const hand of this.hands) hand.removeFromParent();
    this.hands = attachBoneMeshes(this.figure, model, this.changes);
    this.changes.later(holdPowerupModel(model));
    if (this.hands.length === 0 || !this.gloves?.length) return;
    for (const glove of this.gloves.splice(0)) glove.removeFromParent();
    this.onGrown();
  }
}
