/*
 * Gives a figure the particle effects that suit its items, and others for the ball among its
 * children. `wear` swaps the body's effect when the chosen name changes. `update` has to run each
 * frame: it looks for a new ball when the children have changed, then moves the effects on.
 * `dispose` ends both kinds.
 */
import { Bone, type Object3D, SkinnedMesh } from 'three';
import { meshesOf } from '../../world/models/parts.ts';
import { itemOfMesh } from '../body/meshes.ts';
import { itemRimColour } from '../marks/item-rims.ts';
import { type BallPhase, ballEffects, chooseFigureEffects, isBallId } from './choice.ts';
import { ItemEffect } from './item-effect.ts';

/** Makes the effects that follow a ball. The caller has to update and dispose them. */
export const ballEffectsFor = (id: string, phase: BallPhase, ball: Object3D, turn?: Object3D): ItemEffect[] =>
  (ballEffects[id]?.[phase] ?? []).map(name => new ItemEffect(name, ball, { turn }));

/**
 * Bones, skinned meshes and effect groups are passed over whole, so a ball hung on a bone isn't
 * found. Otherwise the first mesh with a ball's id decides.
 */
const ballIdOf = (node: Object3D) =>
  node instanceof Bone || node instanceof SkinnedMesh || node.userData.itemFx
    ? undefined
    : meshesOf(node).map(itemOfMesh).find(isBallId);

/** The effects of one dressed figure: its costume's or kit's, and those of the ball at its feet. */
export class FigureEffects {
  private readonly root: Object3D;
  private readonly onGlowingBall: () => void;
  private body: ItemEffect | null = null;
  private ball: Object3D | null = null;
  private held: ItemEffect[] = [];
  /** What the figure held when its ball was last looked for. It is looked for again only after a change. */
  private childrenSeen = -1;
  /**
   * The count alone would miss a child that is swapped for another between two updates.
   */
  private newestSeen: Object3D | undefined;

  constructor(root: Object3D, onGlowingBall = () => {}) {
    this.root = root;
    this.onGlowingBall = onGlowingBall;
  }

  get names() {
    const { body, held } = this;
    return { body: body?.name ?? null, held: held.map(({ name }) => name), tint: body?.tint ?? null };
  }

  wear(ids: readonly string[]) {
    const { root } = this;
    const { body, tint } = chooseFigureEffects(ids);
    // The same effect keeps its living particles and only changes colour.
    if (this.body?.name === body) {
      this.body.tint = tint;
      return;
    }
    this.body?.dispose();
    this.body = null;
    if (!body) return;
    // The effect's place follows the hips, while its rotation and scale come from the root.
    const hips = root.getObjectByName('Bip01') ?? root.getObjectByName('Bip01_Pelvis') ?? root;
    this.body = new ItemEffect(body, root, { follow: out => hips.getWorldPosition(out), turn: root, tint });
  }

  update(dt: number) {
    const { children } = this.root;
    if (children.length !== this.childrenSeen || children.at(-1) !== this.newestSeen) this.findBall();
    this.body?.update(dt);
    for (const effect of this.held) effect.update(dt);
  }

  dispose() {
    this.wear([]);
    for (const effect of this.held.splice(0)) effect.dispose();
  }

  private findBall() {
    const { root } = this;
    this.childrenSeen = root.children.length;
    this.newestSeen = root.children.at(-1);
    const ball = root.children.find(ballIdOf) ?? null;
    // Some other child came or went, so the ball's effects run on undisturbed.
    if (ball === this.ball) return;
    this.ball = ball;
    for (const effect of this.held.splice(0)) effect.dispose();
    const id = ball && ballIdOf(ball);
    if (!id) return;
    this.held = ballEffectsFor(id, 'held', ball, root);
    if (itemRimColour(id) !== null) this.onGlowingBall();
  }
}
