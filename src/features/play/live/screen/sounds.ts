import type { RoundStart } from '../../../../rules/match/messages.ts';
import { itemLoopSounds } from '../../../../sound/catalogue.ts';
import { type LoopHandle, startLoop } from '../../../../sound/sounds.ts';

const fadeMs = { stadiumIn: 1500, stadiumOut: 1000, chant: 800, item: 300 };

/** The background sounds of a match. */
export class MatchSounds {
  private stadium: LoopHandle | null = null;
  private chant: LoopHandle | null = null;
  private item: LoopHandle | null = null;

  startStadium() {
    this.stadium ??= startLoop('stadium', { fadeMs: fadeMs.stadiumIn });
  }

  /** Starts or ends the crowd's song: they sing while one kick can turn the match. */
  followRound(
    { suddenDeath, round, score }: Pick<RoundStart, 'suddenDeath' | 'round' | 'score'>,
    kicksEach: number,
  ) {
    if (suddenDeath || (round >= kicksEach && Math.abs(score.home - score.away) <= 1)) {
      this.chant ??= startLoop('chant', { fadeMs: fadeMs.chant });
    } else {
      this.stopChant();
    }
  }

  humItem(item: string) {
    if (!Object.hasOwn(itemLoopSounds, item)) return;
    this.stopItem();
    this.item = startLoop('item', { item, fadeMs: fadeMs.item });
  }

  stopItem() {
    this.item?.stop(fadeMs.item);
    this.item = null;
  }

  stop() {
    this.stopItem();
    this.stopChant();
    this.stadium?.stop(fadeMs.stadiumOut);
    this.stadium = null;
  }

  private stopChant() {
    this.chant?.stop(fadeMs.chant);
    this.chant = null;
  }
}
