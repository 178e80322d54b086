import type { AnimationClip, Object3D } from 'three';
import { cameraShots, shotMarks, shotPose } from '../kick/camera/camera-shots.ts';
import { type ClipSet, pelvisBone } from '../kick/figures/clip-set.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import type { KickStage } from '../kick/stage.ts';

export type MatchEnding = {
  /** The viewer's side has won. */
  won: boolean;
  winner: KickRole;
  winClip: string;
  loseClip: string;
};

type Mark = 'matchWon' | 'matchLost';

const firstCheer = 'game_win_00';
const cheerLoop = 'game_win_01';
const cheerFade = 0.15;

/** Puts a figure on the mark of a shot, facing where its camera begins. */
const standOnMark = (root: Object3D, mark: Mark) => {
  const [x, y, z] = shotMarks[mark];
  const [cameraX, , cameraZ] = shotPose(cameraShots[mark], 0).position;
  root.position.set(x, y, z);
  root.rotation.set(0, Math.atan2(cameraX - x, cameraZ - z), 0);
};

/** The winner and the loser after the last whistle. */
export class EndShot {
  private readonly winner: ClipSet;

  constructor(
    { kicker, keeper }: KickStage,
    ending: MatchEnding,
    _clips: ReadonlyMap<string, AnimationClip>,
  ) {
    const [winner, loser] = ending.winner === 'shooter' ? [kicker, keeper] : [keeper, kicker];
    winner.react(ending.winClip, pelvisBone);
    loser.react(ending.loseClip, pelvisBone);
    standOnMark(winner.group, 'matchWon');
    standOnMark(loser.group, 'matchLost');
    this.winner = winner.clips;
  }

  update(_dt: number) {
    const { winner } = this;
    if (winner.playing === firstCheer && winner.ended)
      winner.play(cheerLoop, { loop: true, fade: cheerFade });
  }

  dispose() {}
}
