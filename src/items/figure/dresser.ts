import type { Object3D } from 'three';
import { createLatest, type Turn } from '../../base/latest.ts';
import { createSignal } from '../../base/signal.ts';
import { ensurePacks } from '../../net/content/assets.ts';
import { itemPackId } from '../../rules/items/ids.ts';
import { isSameLook, normaliseLook, type ShirtLook, splitLook } from '../../rules/items/look.ts';
import type { ItemModelEntry, ItemSlot } from '../../rules/items/models.ts';
import { SLICE_MS } from '../../world/models/warm-up.ts';
import { hasGirlBody } from '../body/meshes.ts';
import { FigureEffects } from '../effects/figure-effects.ts';
import { ShirtMarks } from '../marks/shirt-marks.ts';
import {
  fetchItemModel,
  leaseItemModel,
  modelUsers,
  readyItemModel,
  trimModelCache,
} from '../models/cache.ts';
import { loadItemModelCatalogue } from '../models/catalogue.ts';
import { type ItemModel, once } from '../models/lease-pool.ts';
import { PageCache } from '../models/page-cache.ts';
import type { Priority } from '../models/priority.ts';
import { tryLater } from '../models/try-later.ts';
import { girlModelFor } from './girl-body.ts';
import { dropJobs, inTurn, whenFrameAllows } from './jobs.ts';
import { Outfit, type OutfitOptions } from './outfit.ts';
import type { PlayerModel } from './player-models.ts';
import {
  compileShaders,
  drawBodyAhead,
  type OutfitView,
  shownTextures,
  uploadBodyTextures,
  uploadTextures,
} from './uploads.ts';
import { idsForBody, wantedItems } from './wanted.ts';
import type { WornItem } from './worn-item.ts';

export type DresserOptions = Omit<OutfitOptions, 'onSkinReady'> & {
  priority?: Priority;
  /** With a view, new items are made ready on the GPU before they are seen. */
  view?(): OutfitView | null;
  /** Dress the figure with its ball too. `onBall` gets the ball to show, and null when it is taken off. */
  ball?: boolean;
  onBall?(ball: WornItem | null): void;
  /** Called after every change that can be seen. */
  onChange?(dresser: FigureDresser): void;
};

/** Items are made ready on this layer, which no camera sees. */
const stagingLayer = 31;
const longestDressingMs = 8000;
const usualWaitMs = 2500;

const dressers = new WeakMap<Object3D, FigureDresser>();

/** Figures that are hidden until they are dressed: whoever shows and hides figures leaves these alone. */
export const figuresDressing = new WeakSet<Object3D>();
export const figuresDressed = new WeakSet<Object3D>();
/** Told when a figure is hidden to be dressed, and when it is dressed. */
export const dressingChanged = createSignal();

export const dresserOf = (root: Object3D): FigureDresser | null => {
  const dresser = dressers.get(root);
  return dresser && !dresser.disposed ? dresser : null;
};
export const dressedLook = (root: Object3D): ShirtLook | null => dressers.get(root)?.look ?? null;
export const dressedItemIds = (root: Object3D): readonly string[] => dressers.get(root)?.asked ?? [];

const warnOf = ({ id }: ItemModelEntry, error: unknown) =>
  console.warn(`outfit: ${id} could not be worn`, error);

/**
 * Dresses a figure: `await dresser.set(['kit-061', 'hair-040'])` loads the items and puts them on. The list may
 * also hold a `look:` entry for skin, number and name.
 */
export class FigureDresser {
  readonly root: Object3D;
  readonly outfit: Outfit;
  readonly effects: FigureEffects;
  /** The ids of the last dressing, in their versions for the boy's or the girl's body. */
  asked: readonly string[] = [];
  /** The last list that was set, in a form to compare. */
  appliedKey = '';
  /** How many models are still loading. */
  pending = 0;
  disposed = false;
  private readonly options: DresserOptions;
  private readonly priority: Priority;
  private readonly marks: ShirtMarks;
  private readonly pageCache = new PageCache(id => this.usesItem(id));
  private want = new Map<ItemSlot, ItemModelEntry>();
  private readonly staged = new Map<ItemSlot, WornItem>();
  /**
   * Items on their way. They are kept even when they are no longer wanted, since they may be wanted again on
   * arrival.
   */
  private readonly coming = new Set<{ id: string }>();
  private readonly work = new Set<Promise<unknown>>();
  private readonly waiters = new Set<() => void>();
  private readonly sets = createLatest();
  private hidesRoot: boolean;
  private transientDepth = 0;

  constructor(root: Object3D, options: DresserOptions = {}) {
    this.root = root;
    this.options = options;
    this.priority = options.priority ?? 'screen';
    const before = dressers.get(root);
    this.hidesRoot = before?.hidesRoot ?? false;
    before?.dispose();
    this.outfit = new Outfit(root, {
      ...options,
      onGraphicsRefresh: () => {
        this.marks.restyle();
        options.onGraphicsRefresh?.();
      },
      onSkinReady: () => this.changed(),
    });
    this.marks = new ShirtMarks(root, {
      repaint: marks => this.outfit.setMarks(marks),
      changed: () => this.changed(),
      kitOf: () => this.outfit.idIn('kit'),
    });
    this.effects = new FigureEffects(root, () => this.marks.restyle());
    dressers.set(root, this);
    modelUsers.add(this);
  }

  get readyNow() {
    return this.disposed || this.work.size === 0;
  }

  get look(): ShirtLook | null {
    const { current } = this.marks;
    return current?.girl && !hasGirlBody(this.root) ? normaliseLook({ ...current, girl: false }) : current;
  }

  usesItem(id: string): boolean {
    const held = [
      ...this.want.values(),
      ...this.coming,
      ...[...this.staged.values()].map(({ entry }) => entry),
    ];
    return (
      this.asked.includes(id) ||
      held.some(entry => entry.id === id) ||
      [...this.outfit.ids().values()].includes(id)
    );
  }

  /**
   * Puts on an outfit. Never fails: an item that can't be loaded leaves its slot as it was. A figure that was
   * hidden for this shows itself after `withinMs` at the latest, and late items are put on when they come. Also
   * waits for what earlier calls have begun.
   *
   * `atACut`, an outfit that is all at hand is put on before the next frame is drawn: nobody notices a longer frame
   * there, but everybody notices two players who wear the same for a moment.
   */
  async set(outfit: readonly string[], withinMs = longestDressingMs, atACut = false): Promise<void> {
    if (this.disposed) return;
    const { root } = this;
    const mine = this.sets.begin();
    const { ids, look } = splitLook(outfit);
    this.appliedKey = outfit.filter(Boolean).sort().join();
    if (!figuresDressed.has(root) || Boolean(look?.girl) !== hasGirlBody(root) || this.hidesRoot) {
      figuresDressing.add(root);
      this.hidesRoot ||= root.visible;
      root.visible = false;
      dressingChanged.tell();
    }
    try {
      await this.track(this.setUp(ids, look, mine, atACut));
      const stillAtCut = atACut && this.readyNow;
      if (!this.readyNow) await this.dressed(withinMs);
      if (mine.isLatest && figuresDressing.has(root)) {
        this.wearStandIns();
        await this.track(this.paintUnseen(stillAtCut));
      }
    } catch (error) {
      console.warn('outfit: the figure could not be dressed', error);
      this.setLater(outfit, withinMs, mine);
    }
    if (!mine.isLatest || this.disposed) return;
    figuresDressing.delete(root);
    figuresDressed.add(root);
    if (this.hidesRoot) root.visible = true;
    this.hidesRoot = false;
    dressingChanged.tell();
  }

  /** Waits for the table of models first: a figure that changes its body would be hidden as long as that takes. */
  private setLater(outfit: readonly string[], withinMs: number, mine: Turn) {
    const isWanted = () => mine.isLatest && !this.disposed;
    void tryLater(isWanted, () =>
      loadItemModelCatalogue().then(
        () => void (isWanted() && this.set(outfit, withinMs)),
        () => this.setLater(outfit, withinMs, mine),
      ),
    );
  }

  /**
   * To be called before `set` when the figure becomes somebody else: it hides until that outfit is on, so that
   * nobody is seen in another's clothes.
   */
  beginAnew() {
    figuresDressed.delete(this.root);
  }

  /** Resolves when nothing is left to do, or when the time is up. */
  dressed(withinMs = usualWaitMs): Promise<void> {
    if (this.readyNow) return Promise.resolve();
    return new Promise(resolve => {
      const done = () => {
        clearTimeout(timer);
        this.waiters.delete(done);
        resolve();
      };
      const timer = setTimeout(done, withinMs);
      this.waiters.add(done);
    });
  }

  update(dt: number) {
    this.outfit.update(dt);
    if (!this.disposed) this.effects.update(dt);
  }

  syncVisibility() {
    this.outfit.syncVisibility();
  }

  /** For trying things on: until the returned function is called, models are borrowed, not kept. */
  beginTransientSession(): () => void {
    this.transientDepth += 1;
    return once(() => {
      if (--this.transientDepth === 0) this.dropIdlePageCache();
    });
  }

  dropIdlePageCache(): number {
    return this.pageCache.dropIdle();
  }

  dispose() {
    if (this.disposed) return;
    this.disposed = true;
    modelUsers.delete(this);
    figuresDressed.delete(this.root);
    figuresDressing.delete(this.root);
    this.effects.dispose();
    dropJobs(this);
    for (const slot of this.staged.keys()) this.unstage(slot);
    this.outfit.dispose();
    this.marks.dispose();
    this.pageCache.clear();
    trimModelCache();
    for (const done of this.waiters) done();
  }

  /** Counts a task as unfinished until it ends. The dresser isn't ready meanwhile. */
  private async track<Result>(task: Promise<Result>): Promise<Result> {
    this.work.add(task);
    try {
      return await task;
    } finally {
      this.work.delete(task);
      if (this.readyNow) for (const done of this.waiters) done();
    }
  }

  /** Resolves when the outfit is begun. Loading the items for it is tracked separately. */
  private async setUp(ids: string[], look: ShirtLook | null, mine: Turn, atACut: boolean) {
    const [girl] = await Promise.all([
      look?.girl ? girlModelFor(this.options) : null,
      loadItemModelCatalogue(),
    ]);
    const asked = await idsForBody(ids, girl ? 'girl' : 'boy');
    const change = () => {
      if (mine.isLatest && !this.disposed) this.change(asked, look, girl);
    };
    await (atACut ? change() : whenFrameAllows(change));
  }

  /** Puts the new items on at once if all are loaded. Otherwise each is put on when it is ready. */
  private change(asked: string[], look: ShirtLook | null, girl: PlayerModel | null) {
    const { outfit } = this;
    const lookChanged = !isSameLook(look, this.marks.current);
    this.asked = asked;
    this.effects.wear(asked);
    this.want = wantedItems(this.asked, { ...this.options, girl: look?.girl });
    for (const [slot, { entry }] of this.staged) if (!this.wants(entry)) this.unstage(slot);
    const worn = [...outfit.ids().keys()];
    const unwanted = worn.filter(slot => !this.want.has(slot));
    const changes = [...this.want.values()].filter(({ slot, id }) => outfit.idIn(slot) !== id);
    const models = changes.map(({ id }) => this.pageCache.get(id) ?? readyItemModel(id));
    const atOnce = models.every(Boolean);

    const added = outfit.batch(() => {
      void this.track(outfit.setBody(girl, look?.skin));
      void this.marks.set(look, { restyle: !atOnce, notifySync: !atOnce });
      if (!atOnce) return [];
      for (const slot of unwanted) this.takeOff(slot);
      return changes.flatMap((entry, place) => this.wear(entry, models[place]!));
    });
    if (atOnce) {
      if (changes.length > 0 || worn.length > 0 || lookChanged) this.changed(added);
      return;
    }
    for (const slot of unwanted) {
      void this.track(
        this.job(() => {
          this.takeOff(slot);
          this.changed();
        }),
      );
    }
    for (const entry of changes) void this.track(this.bring(entry));
  }

  /**
   * Puts the starter's kit, boots and gloves on where the chosen ones are late, until those come. What was worn
   * before goes, since it may be somebody else's or cut for another body.
   */
  private wearStandIns() {
    const { outfit } = this;
    for (const [slot, id] of outfit.ids()) {
      if (slot !== 'ball' && this.want.get(slot)?.id !== id) outfit.take(slot);
    }
    const added = [...wantedItems([], { girl: outfit.body === 'girl' }).values()].flatMap(entry => {
      const model = outfit.idIn(entry.slot) ? null : readyItemModel(entry.id);
      return model ? this.putOn(outfit.prepare(entry, model)) : [];
    });
    if (added.length > 0) this.changed(added);
  }

  private wants({ slot, id }: ItemModelEntry) {
    return !this.disposed && this.want.get(slot)?.id === id;
  }

  private lacks(entry: ItemModelEntry) {
    return this.wants(entry) && this.outfit.idIn(entry.slot) !== entry.id;
  }

  private job(run: () => void) {
    return inTurn(this, this.priority, run);
  }

  private takeOff(slot: ItemSlot) {
    if (this.want.has(slot)) return;
    if (slot === 'ball') this.options.onBall?.(null);
    this.outfit.take(slot);
  }

  /** Puts an item on and returns the objects that are drawn for it. */
  private wear(entry: ItemModelEntry, model: ItemModel): Object3D[] {
    try {
      this.unstage(entry.slot);
      return this.putOn(this.outfit.prepare(entry, model));
    } catch (error) {
      warnOf(entry, error);
      return [];
    }
  }

  private putOn(item: WornItem): Object3D[] {
    this.outfit.commit(item);
    if (item.entry.slot === 'ball') this.options.onBall?.(item);
    return item.drawn;
  }

  private unstage(slot: ItemSlot) {
    this.staged.get(slot)?.remove();
    this.staged.delete(slot);
  }

  private changed(added: readonly Object3D[] = []) {
    if (this.disposed) return;
    this.marks.restyle();
    const view = this.options.view?.();
    if (view) uploadTextures(view, added);
    // A hidden figure is painted once, at the end, instead of after every piece.
    if (!figuresDressing.has(this.root)) this.uploadBody();
    this.options.onChange?.(this);
  }

  private async paintUnseen(atOnce: boolean) {
    if (atOnce) return this.uploadBody();
    if (this.options.view?.()) await drawBodyAhead(this.root);
    await whenFrameAllows(() => this.uploadBody());
  }

  private uploadBody() {
    const view = this.options.view?.();
    if (view && !this.disposed) uploadBodyTextures(view, this.root);
  }

  private async bring(entry: ItemModelEntry) {
    const { want } = this;
    const coming = { id: entry.id };
    const arrived = () => this.coming.delete(coming);
    this.coming.add(coming);
    this.pending += 1;
    const model = await this.load(entry).catch(error => {
      warnOf(entry, error);
      const isWanted = () => this.want === want && this.lacks(entry); // A later dressing brings it by itself.
      void tryLater(isWanted, () => this.track(this.bring(entry)));
    });
    this.pending -= 1;
    const staging = model ? this.stage(entry, model) : Promise.resolve();
    void this.track(staging.catch(error => warnOf(entry, error)).finally(arrived));
  }

  /** Loads an item's model; null when the item is no longer wanted. */
  private async load(entry: ItemModelEntry): Promise<ItemModel | null> {
    const { id } = entry;
    const borrowed = this.pageCache.get(id);
    if (borrowed) return borrowed;
    // The pack is asked for once. If it is late or can't be had, the model's file is loaded by itself.
    if (!readyItemModel(id)) await ensurePacks([itemPackId(id)], { priority: this.priority });
    if (!this.wants(entry)) return null;
    const leases = this.options.releaseOnClose || this.transientDepth > 0;
    const lease = leases ? leaseItemModel(id, this.priority) : null;
    let kept = false;
    try {
      const model = await (lease?.model ?? fetchItemModel(id, this.priority));
      kept = this.wants(entry);
      if (!kept) return null;
      return lease ? this.pageCache.remember(id, model, lease.release) : model;
    } finally {
      if (!kept) lease?.release();
    }
  }

  /** Attaches an item where no camera sees it, makes it ready on the GPU a step a frame, and then shows it. */
  private async stage(entry: ItemModelEntry, model: ItemModel) {
    const { slot } = entry;
    const view = this.options.view?.();
    let item: WornItem | undefined;
    const whileStaged = (step: () => void) => this.job(() => this.staged.get(slot) === item && step());
    const show = () => {
      this.staged.delete(slot);
      this.putOn(item!);
      this.changed();
    };

    const compiling: Promise<unknown>[] = [];
    // Most shaders are there already and take no time. A new one may need the whole frame.
    const compileSome = (began = performance.now()) => {
      const { drawn } = item!;
      while (compiling.length < drawn.length && performance.now() - began < SLICE_MS) {
        compiling.push(compileShaders(view!, drawn[compiling.length]));
      }
    };

    await this.job(() => {
      if (!this.lacks(entry) || this.staged.has(slot)) return;
      const began = performance.now();
      item = this.outfit.prepare(entry, model, stagingLayer);
      this.staged.set(slot, item);
      if (!view || item.drawn.length === 0) return show();
      this.marks.restyle();
      compileSome(began);
    });
    if (!view || !item || this.staged.get(slot) !== item) return;
    const { drawn } = item;
    while (compiling.length < drawn.length && this.staged.get(slot) === item) await whileStaged(compileSome);
    await Promise.all(compiling);
    if (shownTextures(drawn).length > 0) await whileStaged(() => uploadTextures(view, drawn));
    await whileStaged(show);
  }
}
