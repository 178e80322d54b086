import { applyFade } from '../items/figure/fade.ts';
import { feetBallItem } from '../items/figure/feet-ball.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import type { LobbyPerson } from '../rules/people/lobby.ts';
import { clipForPose, poseOf } from './people/person.ts';
import { StandingFigure } from './standing.ts';

const fadeSeconds = 0.45;

const clipOf = (person: LobbyPerson | null) => (person ? clipForPose(poseOf(person)) : 'idle');

/** A place for another person. Whoever leaves it fades out before the next one fades in. */
export class LobbyPlace extends StandingFigure {
  person: LobbyPerson | null;
  fade: number;
  /** Who comes next: null for nobody, undefined while no change is due. */
  private next: LobbyPerson | null | undefined;

  constructor(model: PlayerModel, index: number, id: string, person: LobbyPerson | null) {
    super(model, { index, kind: 'person', id, clip: clipOf(person) });
    this.person = person;
    this.fade = person ? 1 : 0;
    this.applyFade();
  }

  /** Who stands here once all fading is over. */
  get due() {
    return this.next === undefined ? this.person : this.next;
  }

  get isLeaving() {
    return this.next !== undefined;
  }

  get settled() {
    return this.next === undefined && (!this.person || this.fade >= 1);
  }

  /** Takes the same person, with something about them changed. */
  revise(person: LobbyPerson | null) {
    if (this.next === undefined) this.take(person);
    else this.next = person;
  }

  handOver(person: LobbyPerson | null) {
    if (this.person && this.fade > 0) this.next = person;
    else this.arrive(person);
  }

  /** Moves the fade on. Returns true when something has changed. */
  stepFade(dt: number): boolean {
    if (this.settled) return false;
    const step = dt / fadeSeconds;
    if (this.next === undefined) this.fade = Math.min(1, this.fade + step);
    else if (this.fade > step) this.fade -= step;
    else this.arrive(this.next);
    this.applyFade();
    return true;
  }

  /** Applies the fade to the whole figure. To be called again when something new has been put on. */
  applyFade() {
    applyFade(this.root, this.fade);
  }

  override stand() {
    super.stand();
    if (this.fade < 1) this.applyFade();
  }

  private arrive(person: LobbyPerson | null) {
    this.next = undefined;
    this.fade = 0;
    this.take(person);
  }

  private take(person: LobbyPerson | null) {
    this.person = person;
    this.base = clipOf(person);
    this.ball.set(feetBallItem(person?.outfit ?? []));
    this.stand();
  }
}
