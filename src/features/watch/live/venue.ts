/*
 * Brings in what a watched match is seen with: crowd levels at once, then stadium and outfits side
 * by side. A part that fails, or outfits that take too long, don't hold up the match. The
 * stadium's hold passes from one match to the next and is given up in the cleanup.
 */
import type { Cleanups } from '../../../base/cleanups.ts';
import { within } from '../../../base/wait.ts';
import { pinWornModels } from '../../../items/models/cache.ts';
import { matchOutfitsDressed } from '../../../match/outfits/online.ts';
import { outfitOf } from '../../../rules/items/outfit-art.ts';
import type { WatchOpening } from '../../../rules/match/recording.ts';
import { sides } from '../../../rules/match/seats.ts';
import { textCatalogue } from '../../../text/index.ts';
import { setMatchLevels } from '../../../world/crowd/shares.ts';
import { enterStadium } from '../../../world/stadium/choice/gate.ts';
import { everybodyIn } from './pitch.ts';

const preloadWithinMs = 4500;

export const shownStadium = ({ stadiumModel, stadium }: WatchOpening) => stadiumModel ?? stadium;

const preloadWatchAssets = async (welcome: WatchOpening) => {
  await pinWornModels(sides.flatMap(side => everybodyIn(welcome, side).flatMap(outfitOf)));
  await matchOutfitsDressed(preloadWithinMs);
};

/**
 * Returns the function that brings in a match's stadium, crowd and outfits. It is done when the match can be
 * shown, with or without them.
 */
export const watchVenue = (cleanups: Cleanups) => {
  // Does nothing until a stadium has been entered, so the cleanup can call it at any time.
  let releaseHold = () => {};

  const enter = async (stadium: string) => {
    const gate = await enterStadium(stadium, { label: textCatalogue.spectate.preloadTitle });
    // The cleanup has already run in this case, so the new hold is released here. Otherwise the
    // old hold goes once the new one is in hand.
    if (cleanups.done) return gate.releaseHold();
    releaseHold();
    releaseHold = gate.releaseHold;
  };

  cleanups.add(() => {
    releaseHold();
    setMatchLevels(null);
  });

  return async (welcome: WatchOpening) => {
    const { home, away } = welcome.seats;
    setMatchLevels([home.level ?? 1, away.level ?? 1]);
    await Promise.allSettled([
      enter(shownStadium(welcome)),
      within(preloadWithinMs, preloadWatchAssets(welcome)),
    ]);
  };
};
