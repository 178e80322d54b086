import { firstStadium, lookOf, type StadiumLook } from '../looks.ts';
import type { StadiumSwitcher } from './switcher.ts';

/**
 * Knows which stadium stands in the scene, and for whom. That is the stadium of the lobby's room, unless a screen
 * plays in another one.
 */
class StadiumChoice {
  private room = lookOf(firstStadium);
  /** The stadiums that screens play in; the last one is shown. */
  private readonly played: { look: StadiumLook }[] = [];
  private holds = 0;
  private switcher: StadiumSwitcher | null = null;

  /** Hands over what exchanges the stadiums. Until then the first one stands there. */
  start(switcher: StadiumSwitcher) {
    this.switcher = switcher;
  }

  /** What stands in the scene, also when it stands in for another stadium. */
  get shown() {
    return this.switcher?.shown ?? this.room;
  }

  /** The stadium that should be shown, while the classic one stands in for it. */
  get standingIn() {
    return this.switcher?.standingIn ?? null;
  }

  /** Gives the lobby's room this stadium. Answers whether it stands in the scene now. */
  async show(look: StadiumLook): Promise<boolean> {
    this.room = look;
    await this.settled();
    return this.switcher?.wanted === look && !this.standingIn;
  }

  /** Resolves when the right stadium stands in the scene, or can't be had. */
  async settled() {
    await this.switcher?.show(this.played.at(-1)?.look ?? this.room);
  }

  /** Tries again to show the stadium that the classic one stands in for. */
  async retry() {
    await this.switcher?.retry();
  }

  /** Makes a stadium ready that the player will soon come to. Whoever holds the present one ends that. */
  expect(look: StadiumLook) {
    void this.switcher?.expect(look);
  }

  /** Plays in this stadium, whatever the room's one is, until the returned function is called. */
  playIn(look: StadiumLook): () => void {
    const own = { look };
    this.played.push(own);
    void this.settled();
    return () => {
      const place = this.played.indexOf(own);
      if (place < 0) return;
      this.played.splice(place, 1);
      void this.settled();
    };
  }

  /** Keeps the lobby from changing the stadium until the returned function is called. */
  hold(): () => void {
    let held = true;
    this.holds += 1;
    void this.switcher?.expect(null);
    return () => {
      if (held) this.holds -= 1;
      held = false;
    };
  }

  get held() {
    return this.holds > 0;
  }
}

export const stadiumChoice = new StadiumChoice();
