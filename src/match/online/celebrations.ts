/*
 * Loads the celebration clips and makes both figures react to a kick. The director hands the clips
 * to the play whenever they arrive, which may be after the first kicks. Messages from the server
 * wait in a buffer until start takes the one for its kick. If a split view is asked for, it lasts
 * from start to stop and is drawn by update.
 */
import type { AnimationClip } from 'three';
import { dressedLook } from '../../items/figure/dresser.ts';
import { assetUrl, ensurePacks } from '../../net/content/assets.ts';
import type { Celebration } from '../../rules/match/messages.ts';
import { celebrationsPack } from '../../rules/match/packs.ts';
import type { Side } from '../../rules/match/seats.ts';
import type { AppContext } from '../../shell/context.ts';
import { gltfLoader } from '../../world/models/gltf.ts';
import { pickRoundCelebration, VerdictBuffer } from '../kick/figures/celebration-picks.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import type { OnlinePlay } from './online-play.ts';
import { SplitReaction } from './split-view.ts';

const packWaitMs = 60_000;

let loading: Promise<AnimationClip[]> | null = null;

const loadClips = async () => {
  const state = await ensurePacks([celebrationsPack], { timeoutMs: packWaitMs });
  // Any other state becomes an error, so that celebrationClips handles it like a failed download.
  if (state !== 'ready') throw new Error(`pack ${celebrationsPack}: ${state}`);
  const { animations } = await gltfLoader().loadAsync(
    await assetUrl('models/celebrations/clips/celebrations.glb'),
  );
  return animations;
};

/**
 * Loads the celebrations' clips once for the whole run. The list is empty when that fails: the figures have a few
 * clips of their own.
 */
export const celebrationClips = (): Promise<AnimationClip[]> => {
  // Keeps the promise rather than the clips, so calls made during the download share it. After a
  // failure those already waiting get the empty list, while the next call tries again.
  loading ??= loadClips().catch(error => {
    console.warn('celebrations: no clips', error);
    loading = null;
    return [];
  });
  return loading;
};

/** What one of the two figures can play, and which body it has. */
export const castOf = (play: OnlinePlay, role: KickRole) => {
  const { clips, group } = role === 'shooter' ? play.kicker : play.keeper;
  return {
    root: group,
    role,
    // Asks when called, so clips that were added later count too.
    has: (clip: string) => clips.has(clip),
    girl: dressedLook(group)?.girl === true,
  };
};

type KickToCelebrate = { kick: number; goal: boolean; shooter: Side; me: Side; split: boolean };

/** Plays both players' reactions to a kick: those that the server has picked, or else the usual ones. */
export class CelebrationDirector {
  private readonly game: Pick<AppContext, 'scene' | 'renderer'>;
  private readonly play: OnlinePlay;
  private readonly picks = new VerdictBuffer();
  private split: SplitReaction | null = null;

  constructor(game: Pick<AppContext, 'scene' | 'renderer'>, play: OnlinePlay) {
    this.game = game;
    this.play = play;
    // Needs no catch of its own, since a failed load arrives as an empty list.
    void celebrationClips().then(clips => play.addClips(clips));
  }

  get splitOn() {
    return this.split !== null;
  }

  receive(message: Celebration) {
    this.picks.receive(message);
  }

  /** This kick gets no reaction. */
  skip(kick: number) {
    this.picks.close(kick);
  }

  start({ kick, goal, shooter, me, split }: KickToCelebrate) {
    const [kicker, keeper] = [castOf(this.play, 'shooter'), castOf(this.play, 'keeper')];
    const reactions = pickRoundCelebration({
      kick,
      goal,
      shooter,
      message: this.picks.take(kick),
      has: { shooter: kicker.has, keeper: keeper.has },
      girl: kicker.girl,
      keeperGirl: keeper.girl,
    });
    // Sorts the figures by viewer instead of by role: if the viewer's side didn't shoot, the
    // keeper is theirs. The camera then films that figure.
    const [mine, other] = me === shooter ? [kicker, keeper] : [keeper, kicker];
    this.play.react(reactions, mine.role);
    // Ends a split view left from an earlier kick before its reference is replaced.
    this.stop();
    if (split) this.split = new SplitReaction(this.game.scene, mine, other);
  }

  update(dt: number) {
    this.split?.update(dt, this.game.renderer);
  }

  stop() {
    this.split?.stop();
    this.split = null;
  }
}
