import { createCleanups } from '../../base/cleanups.ts';
import { wait } from '../../base/wait.ts';
import type { MatchLink } from '../../net/match/link.ts';
import type { AppContext } from '../../shell/context.ts';
import { playSound } from '../../sound/sounds.ts';
import { nextFrame } from '../../world/models/warm-up.ts';
import { matchOutfitsDressed } from '../outfits/online.ts';
import { bandInMs, layBand } from './band.ts';
import { onMatchBegun } from './begun.ts';
import { faceOffTiming } from './choreography.ts';
import { FaceOffScene, type FaceOffSides } from './scene.ts';

/** The match screen takes over this long after the versus card, even if the match hasn't begun. */
const patienceMs = 13_000;
const dressingMs = 1500;
/** How many frames of the match are drawn before the band lifts, since the first ones may be incomplete. */
const framesUnderBand = 4;
const longestStepSeconds = 0.25;

/**
 * Frame times that keep up with real time on a slow phone, because the server's clock doesn't wait for its frames.
 */
export const wallSteps = () => {
  let lastAt: number | null = null;
  return (dt: number, longest = longestStepSeconds) => {
    const now = performance.now();
    const step = lastAt === null ? 0 : Math.min(longest, Math.max(dt, (now - lastAt) / 1000));
    lastAt = now;
    return step;
  };
};

type FaceOff = {
  link: MatchLink;
  sides: FaceOffSides;
  /** The countries of the player and of the rival. */
  nations: readonly (string | null | undefined)[];
  seed: string;
  /** Gets the class `on` when the picture splits. */
  card: HTMLElement;
  /** Called when the band begins to cover the page: from then on it is too late to leave. */
  onWipe?: () => void;
  /** Called once the band covers the page; opens the match screen. */
  handOver: () => void;
};

/**
 * Plays the face-off until the match begins, then changes to the match screen behind a band. Returns a function
 * that stops it before that.
 */
export const runFaceOff = (
  game: AppContext,
  { link, sides, nations, seed, card, onWipe, handOver }: FaceOff,
) => {
  const cleanups = createCleanups();
  const scene = new FaceOffScene(game, sides, seed);
  const stepOf = wallSteps();
  let wiping = false;
  const later = (ms: number, work: () => void) => {
    const timer = setTimeout(work, ms);
    cleanups.add(() => clearTimeout(timer));
  };

  const wipe = async () => {
    if (wiping || cleanups.done) return;
    wiping = true;
    onWipe?.();
    const band = layBand(nations);
    try {
      await wait(bandInMs);
      if (cleanups.done) return;
      cleanups.run();
      handOver();
      await matchOutfitsDressed(dressingMs);
      for (let frame = 0; frame < framesUnderBand; frame++) await nextFrame();
    } finally {
      band.lift();
    }
  };

  scene.startOpening();
  scene.update(0);
  playSound('introCheer');
  cleanups.add(() => scene.dispose());
  cleanups.add(game.onFrame(dt => scene.update(stepOf(dt))));
  later(faceOffTiming.opening * 1000, () => {
    if (wiping) return;
    scene.startSplit();
    playSound('bong');
    card.classList.add('on');
  });
  later((faceOffTiming.opening + faceOffTiming.split) * 1000 + patienceMs, wipe);
  cleanups.add(onMatchBegun(link, wipe));
  return cleanups.run;
};
