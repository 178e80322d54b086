import { Box3, type Object3D, SkinnedMesh, Vector3 } from 'three';
import { ensurePacks } from '../../net/content/assets.ts';
import { type BallFit, ballFit, defaultBallFit } from '../../rules/items/ball-fits.ts';
import { itemPackId } from '../../rules/items/ids.ts';
import { meshesOf } from '../../world/models/parts.ts';
import { loadPlainBall } from '../../world/models/plain-ball.ts';
import { fetchItemModel, holdItemModel, leaseItemModel } from '../models/cache.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../models/catalogue.ts';
import type { Priority } from '../models/priority.ts';
import { tryLater } from '../models/try-later.ts';
import { WornItem } from './worn-item.ts';

const standardBall = 'ball-001';

/** The ball in an outfit. The standard one, which everybody has, counts only with `standardToo`. */
export const feetBallItem = (items: readonly string[], standardToo = false): string | null => {
  const ball = items.findLast(id => id.startsWith('ball-'));
  return ball && (standardToo || ball !== standardBall) ? ball : null;
};

export const isIdleClip = (clip: string) => clip === 'idle' || clip === 'idle_with_ball';

export const clipWithBall = (clip: string, underFoot: boolean) =>
  clip === 'idle' && underFoot ? 'idle_with_ball' : clip;

/** Heel and toe of the raised foot, in the clips that rest it on a ball. */
const soles = new Map([
  ['idle_with_ball', [new Vector3(-0.34, 0.167, 0.414), new Vector3(-0.354, 0.272, 0.541)]],
  ['random_challenge', [new Vector3(-0.34, 0.18, 0.414), new Vector3(-0.354, 0.285, 0.541)]],
]);

const putBall = (position: Vector3, clip: string, { low, h, d, underFoot }: BallFit) => {
  const sole = underFoot && soles.get(clip);
  if (!sole)
    return clip === 'player_no_medal'
      ? position.set(-0.42 - h, low, 0.25)
      : position.set(-0.32, low, 0.17 + d);
  // The ball lies on the ground, as far back as it can go before it touches the sole.
  const [heel, toe] = sole;
  const length = Math.hypot(toe.z - heel.z, toe.y - heel.y);
  const [dz, dy] = [(toe.z - heel.z) / length, (toe.y - heel.y) / length];
  return position.set((heel.x + toe.x) / 2, low, heel.z + (h + (low - heel.y) * dz) / dy);
};

/** Measures a ball that the table of fits doesn't have yet. */
const measuredFit = (ball: Object3D, moves: boolean): BallFit => {
  const bounds = new Box3();
  ball.updateMatrixWorld(true);
  for (const mesh of meshesOf(ball)) {
    const box = new Box3().setFromObject(mesh, mesh instanceof SkinnedMesh);
    if (Math.min(...box.getSize(new Vector3())) >= 0.001) bounds.union(box);
  }
  if (bounds.isEmpty()) return { ...defaultBallFit, moves, underFoot: !moves };
  const [low, h, d] = [-bounds.min.y, bounds.max.y, bounds.max.z].map(reach => Math.max(0.05, reach));
  return { low, h, d, onGround: true, moves, underFoot: !moves && Math.max(low, h) <= 0.18 };
};

type Shown = { object: Object3D; fit: BallFit; worn?: WornItem };

type FeetBallOptions = {
  /** The ball gets materials of its own, so that it can fade. */
  own?: boolean;
  priority?: Priority;
  /** Borrow the model only for as long as the ball is shown. */
  releaseOnClose?: boolean;
  /** Called when a ball has appeared or gone. */
  onChange?(): void;
};

/** The ball that a figure wears, lying at its feet. */
export class FeetBall {
  private readonly root: Object3D;
  private readonly options: FeetBallOptions;
  /** Each call of `set` makes a new record, by which a load can tell whether it is still wanted. */
  private want: { id: string } | null = null;
  private shown: Shown | null = null;
  private clip = 'idle';
  private transientDepth = 0;

  constructor(root: Object3D, options: FeetBallOptions = {}) {
    this.root = root;
    this.options = options;
  }

  get underFoot() {
    return this.shown?.fit.underFoot ?? false;
  }

  /** An item id, `plain` for the match ball, or null for none. */
  set(id: string | null) {
    if (id === (this.want?.id ?? null)) return;
    const hadBall = this.shown !== null;
    this.dispose();
    if (hadBall) this.options.onChange?.();
    if (id === null) return;
    this.want = { id };
    void this.bring(this.want);
  }

  /** Moves it to where the figure's feet are in this clip. */
  place(clip: string) {
    this.clip = clip;
    if (this.shown) putBall(this.shown.object.position, clip, this.shown.fit);
  }

  /** For trying things on: until the returned function is called, models are borrowed, not kept. */
  beginTransientSession() {
    let open = true;
    this.transientDepth += 1;
    return () => {
      if (open) this.transientDepth -= 1;
      open = false;
    };
  }

  update(dt: number) {
    this.shown?.worn?.update(dt);
  }

  dispose() {
    this.want = null;
    this.shown?.worn?.remove();
    this.shown?.object.removeFromParent();
    this.shown = null;
  }

  private async bring(want: { id: string }): Promise<void> {
    const isWanted = () => this.want === want;
    try {
      await this.load(want, isWanted);
    } catch (error) {
      console.warn('feet ball:', want.id, 'could not be shown', error);
      void tryLater(isWanted, () => this.bring(want));
    }
  }

  private async load({ id }: { id: string }, isWanted: () => boolean) {
    if (id === 'plain') {
      const object = await loadPlainBall();
      if (isWanted()) this.put({ object, fit: defaultBallFit }, standardBall);
      return;
    }
    await loadItemModelCatalogue();
    const entry = itemModelEntry(id);
    if (entry?.slot !== 'ball' || !isWanted()) return;
    // The pack is asked for once. If it is late or can't be had, the model's file is loaded by itself.
    await ensurePacks([itemPackId(id)], { priority: 'background' });
    if (!isWanted()) return;
    const { model, release } =
      this.options.releaseOnClose || this.transientDepth > 0
        ? leaseItemModel(id)
        : { release: holdItemModel(id), model: fetchItemModel(id, this.options.priority) };
    try {
      const loaded = await model;
      if (!isWanted()) return release();
      const worn = new WornItem(entry, loaded, { ownMaterials: this.options.own, releaseModel: release });
      const moves = loaded.animations.some(({ name }) => name === 'idle');
      this.put({ object: worn.object, worn, fit: ballFit[id] ?? measuredFit(worn.object, moves) }, id);
    } catch (error) {
      release();
      throw error;
    }
  }

  private put(shown: Shown, item: string) {
    for (const mesh of meshesOf(shown.object)) {
      mesh.castShadow = true;
      mesh.userData.item = item;
    }
    this.shown = shown;
    this.place(this.clip);
    this.root.add(shown.object);
    this.options.onChange?.();
  }
}
