import type { Object3D } from 'three';
import type { PackAnswer } from '../../../net/content/assets.ts';
import { isBuiltInStadium } from '../../../rules/match/stadium-looks.ts';
import { classicStadiumModel, type StadiumLook, sameStadium } from '../looks.ts';
import type { SeatPaint } from '../seat-paint.ts';
import { announceSeatAreas, loadSeatAreas, type SeatArea } from '../seats.ts';
import { SHADOW_PLANE_NAME } from '../shadow-plane.ts';
import { disposeStadiumScene } from '../stadium.ts';

type Ground = { root: Object3D; model: string; seats: SeatArea[]; paint: SeatPaint | null };

export type SwitcherParts = {
  /** The scene that the stadium stands in. */
  parent: Object3D;
  load(model: string): Promise<Object3D>;
  paintClassic(root: Object3D): Promise<SeatPaint | null>;
  /** Steps that bring a stadium onto the GPU before it is shown, so that its first frame comes in time. */
  warmUps: ((root: Object3D) => Promise<unknown>)[];
  /** Gets a download, and gives up when it doesn't come in a moment. */
  ensure(pack: string): Promise<PackAnswer>;
  frame(): Promise<void>;
  /** Called when another stadium stands in the scene, or its seats have changed. */
  changed(model: string): void;
};

const free = ({ root, paint }: Ground) => {
  paint?.dispose();
  disposeStadiumScene(root);
};

/**
 * Changes the stadium while the game runs. The old one stays until the new one is complete. Of several changes in
 * a row only the last one is made.
 */
export class StadiumSwitcher {
  shown: StadiumLook;
  wanted: StadiumLook;
  /** The stadium that should be shown, while the classic one stands in for it. */
  standingIn: StadiumLook | null = null;
  private ground: Ground;
  /** The stadium that will be wanted next, and what of it is ready. */
  private expected: StadiumLook | null = null;
  private ahead: Ground | null = null;
  private queue = Promise.resolve();
  private readonly parts: SwitcherParts;

  constructor(parts: SwitcherParts, root: Object3D, look: StadiumLook) {
    this.parts = parts;
    this.ground = { root, model: look.model, seats: [], paint: null };
    this.shown = look;
    this.wanted = look;
  }

  /** Shows a stadium. Never fails: when it can't be shown, the scene stays as it was. */
  show(look: StadiumLook): Promise<void> {
    this.wanted = look;
    this.queue = this.queue
      .then(() => this.apply())
      .catch(error => console.warn('[stadiums] stadium switch failed', error));
    return this.queue;
  }

  /** Tries again to show the stadium that the classic one stands in for. */
  retry(): Promise<void> {
    return this.standingIn === this.wanted ? this.show(this.wanted) : this.queue;
  }

  /**
   * Makes a stadium ready while another one stands in the scene, so that it can be shown at once. null when none is
   * expected any more.
   */
  expect(look: StadiumLook | null): Promise<void> {
    this.expected = look;
    this.queue = this.queue
      .then(() => this.prepareAhead())
      .catch(error => console.warn('[stadiums] the next stadium is not ready', error));
    return this.queue;
  }

  private async prepareAhead() {
    const look = this.expected;
    if (this.ahead?.model !== look?.model) this.freeAhead();
    if (!look || this.ahead || look.model === this.ground.model) return;
    if ((await this.modelAtHand(look)) !== look.model) return;
    const isExpected = () => this.expected === look;
    this.ahead = await this.prepare(look.model, isExpected);
    if (!isExpected()) this.freeAhead();
  }

  private freeAhead() {
    if (this.ahead) free(this.ahead);
    this.ahead = null;
  }

  private async apply() {
    const look = this.wanted;
    const isWanted = () => this.wanted === look;
    if (!this.standingIn && sameStadium(this.shown, look)) return;

    const model = await this.modelAtHand(look);
    const next = await this.prepare(model, isWanted).catch(error => {
      if (model === classicStadiumModel) throw error;
      console.warn(`[stadiums] stadium model ${model} did not load`, error);
      return this.prepare(classicStadiumModel, isWanted);
    });
    if (next && isWanted()) this.putUp(next, look);
    else if (next && next !== this.ground) free(next);
    this.freeAhead();
  }

  private async modelAtHand({ model, pack }: StadiumLook) {
    if (model === this.ground.model || isBuiltInStadium(model)) return model;
    return (await this.parts.ensure(pack)) === 'ready' ? model : classicStadiumModel;
  }

  /** Loads a stadium and makes it ready to be seen. Returns null when it is no longer wanted. */
  private async prepare(model: string, isWanted: () => boolean): Promise<Ground | null> {
    if (!isWanted()) return null;
    if (model === this.ground.model) return this.ground;
    if (model === this.ahead?.model) {
      const { ahead } = this;
      this.ahead = null;
      return ahead;
    }
    const { load, paintClassic, warmUps, frame } = this.parts;
    const [root, seats] = await Promise.all([load(model), loadSeatAreas(model)]);
    const ground: Ground = { root, model, seats, paint: null };
    try {
      if (model === classicStadiumModel && isWanted()) ground.paint = await paintClassic(ground.root);
      for (const warmUp of warmUps) if (isWanted()) await warmUp(ground.root);
      await frame();
      return ground;
    } catch (error) {
      free(ground);
      throw error;
    }
  }

  /** Exchanges the stadiums in one go, so that no frame is drawn between them. */
  private putUp(next: Ground, look: StadiumLook) {
    const { parent, changed } = this.parts;
    const old = this.ground;
    const { root, model, seats, paint } = next;
    this.ground = next;
    this.standingIn = model === look.model ? null : look;
    this.shown = { ...look, model, seats: model === classicStadiumModel ? look.seats : null };
    paint?.set(this.shown.seats);
    if (next !== old) {
      const shadows = old.root.getObjectByName(SHADOW_PLANE_NAME);
      if (shadows) root.add(shadows);
      parent.remove(old.root);
      parent.add(root);
      announceSeatAreas(seats);
      free(old);
    }
    changed(model);
  }
}
