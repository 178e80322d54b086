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

/** So long after the versus card the match screen takes over, begun or not. */
const patienceMs = 13_000;
const dressingMs = 1500;
/** The match's first frames may still lack something. */
const framesUnderBand = 4;
const longestStepSeconds = 0.25;

/** Steps that keep to the wall clock on a slow phone, because the server's clock doesn't wait for its frames. */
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
  seed: string;
  /** Gets the class `on` with the split. */
  card: HTMLElement;
  /** The band is coming: it is too late to leave. */
  onWipe?: () => void;
  /** Under the band: opens the match screen. */
  handOver: () => void;
};

/** Plays the face-off until the match begins, and wipes over to it. Returns what stops it short of that. */
export const runFaceOff = (game: AppContext, { link, sides, seed, card, onWipe, handOver }: FaceOff) => {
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
    const band = layBand();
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
