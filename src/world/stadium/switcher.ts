import type { Object3D } from 'three';
import type { PackAnswer } from '../../net/content/assets.ts';
import { isBuiltInStadium } from '../../rules/stadium-looks.ts';
import { announceSeatAreas } from './current.ts';
import { classicStadiumModel, type StadiumLook, sameStadium } from './looks.ts';
import type { SeatPaint } from './seat-paint.ts';
import { loadSeatAreas, type SeatArea } from './seats.ts';
import { SHADOW_PLANE_NAME } from './shadow-plane.ts';
import { disposeStadiumScene } from './stadium.ts';

type Ground = { root: Object3D; model: string; seats: SeatArea[]; paint: SeatPaint | null };

export type SwitcherParts = {
  /** The scene that the stadium stands in. */
  parent: Object3D;
  load(model: string): Promise<Object3D>;
  paintClassic(root: Object3D): Promise<SeatPaint | null>;
  /** Each brings a part of a stadium onto the GPU, so that its first frame comes in time. */
  warmUps: ((root: Object3D) => Promise<unknown>)[];
  /** Whether a download is there, or comes in a moment. */
  ensure(pack: string): Promise<PackAnswer>;
  frame(): Promise<void>;
  /** Another stadium stands in the scene, or other seats do. */
  changed(model: string): void;
};

const free = ({ root, paint }: Ground) => {
  paint?.dispose();
  disposeStadiumScene(root);
};

/**
 * Changes the stadium under the running game. The old one stays until the new one is complete, and of several asked
 * for in a row only the last one comes.
 */
export class StadiumSwitcher {
  shown: StadiumLook;
  wanted: StadiumLook;
  /** The stadium that should be here, while the classic one is in its place. */
  standingIn: StadiumLook | null = null;
  private ground: Ground;
  private queue = Promise.resolve();
  private readonly parts: SwitcherParts;

  constructor(parts: SwitcherParts, root: Object3D, look: StadiumLook) {
    this.parts = parts;
    this.ground = { root, model: look.model, seats: [], paint: null };
    this.shown = look;
    this.wanted = look;
  }

  /** Never fails: what can't be shown leaves the scene as it was. */
  show(look: StadiumLook): Promise<void> {
    this.wanted = look;
    this.queue = this.queue
      .then(() => this.apply())
      .catch(error => console.warn('[stadiums] stadium switch failed', error));
    return this.queue;
  }

  /** Tries once more for the stadium that the classic one stands in for. */
  retry(): Promise<void> {
    return this.standingIn === this.wanted ? this.show(this.wanted) : this.queue;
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
  }

  private async modelAtHand({ model, pack }: StadiumLook) {
    if (model === this.ground.model || isBuiltInStadium(model)) return model;
    return (await this.parts.ensure(pack)) === 'ready' ? model : classicStadiumModel;
  }

  /** The stadium, ready to be seen; null when nobody waits for it any more. */
  private async prepare(model: string, isWanted: () => boolean): Promise<Ground | null> {
    if (!isWanted()) return null;
    if (model === this.ground.model) return this.ground;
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

  /** All in one go: no frame is drawn between two stadiums. */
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
