import type { AnimationClip, Object3D } from 'three';
import type { PlayerModel } from '../../items/figure/player-models.ts';
import { type FigureSubject, figureSubject } from '../../items/subjects/figure.ts';
import { cameraShots, shotMarks, shotPose } from '../kick/camera/camera-shots.ts';
import { ClipSet, pelvisBone } from '../kick/figures/clip-set.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import type { KickScene } from '../kick/kick-scene.ts';

export type MatchEnding = {
  /** Whether the viewer's side has won. */
  won: boolean;
  winner: KickRole;
  winClip: string;
  loseClip: string;
  /** How far to the left of the picture's middle the figures stand, as a share of its width. */
  leftOfMiddle?: number;
  /** Two against two: the outfits of the players who didn't take part in the last kick. */
  teammates?: { winOutfit: readonly string[]; loseOutfit: readonly string[] };
};

type Cast = { scene: KickScene; playerModel: PlayerModel; extraClips: readonly AnimationClip[] };
type Mark = 'matchWon' | 'matchLost';
/** Metres from a mark: to the right in the picture, and away from the camera. */
type Place = { aside: number; back: number };

const places = {
  alone: { aside: 0, back: 0 },
  first: { aside: -0.46, back: 0 },
  partner: { aside: 0.5, back: 0.18 },
};
const cheer = { first: 'game_win_00', loop: 'game_win_01', fade: 0.15, partnerEarlier: 0.05 };

/** Puts a figure by the mark of a shot, facing where its camera begins. */
const standBy = (root: Object3D, mark: Mark, { aside, back }: Place) => {
  const [markX, y, markZ] = shotMarks[mark];
  const [cameraX, , cameraZ] = shotPose(cameraShots[mark], 0).position;
  const heading = Math.atan2(cameraX - markX, cameraZ - markZ);
  const x = markX + aside * Math.cos(heading) - back * Math.sin(heading);
  const z = markZ - aside * Math.sin(heading) - back * Math.cos(heading);
  root.position.set(x, y, z);
  root.rotation.set(0, Math.atan2(cameraX - x, cameraZ - z), 0);
};

/** The winners and the losers after the last whistle. */
export class EndShot {
  private readonly cast: Cast;
  private readonly winners: { clips: ClipSet; loopsEarlier: number }[];
  private readonly partners: FigureSubject[] = [];

  constructor(cast: Cast, { winner: role, winClip, loseClip, teammates }: MatchEnding) {
    const { kicker, keeper } = cast.scene;
    const [winner, loser] = role === 'shooter' ? [kicker, keeper] : [keeper, kicker];
    this.cast = cast;
    this.winners = [{ clips: winner.clips, loopsEarlier: 0 }];
    winner.react(winClip, pelvisBone);
    loser.react(loseClip, pelvisBone);
    standBy(winner.group, 'matchWon', teammates ? places.first : places.alone);
    standBy(loser.group, 'matchLost', teammates ? places.first : places.alone);
    if (!teammates) return;
    const partner = this.addPartner('matchWon', teammates.winOutfit, [winClip, cheer.first]);
    this.winners.push({ clips: partner, loopsEarlier: cheer.partnerEarlier });
    this.addPartner('matchLost', teammates.loseOutfit, [loseClip, 'game_lose_00']);
  }

  update(dt: number) {
    for (const partner of this.partners) partner.update(dt);
    for (const { clips, loopsEarlier } of this.winners) {
      const cheered = clips.ended || clips.time >= clips.duration - loopsEarlier;
      if (clips.playing === cheer.first && cheered) clips.play(cheer.loop, { loop: true, fade: cheer.fade });
    }
  }

  dispose() {
    for (const partner of this.partners) {
      partner.object.removeFromParent();
      partner.dispose();
    }
  }

  /** Adds a teammate, who plays the first of these clips that there is, or just stands there. */
  private addPartner(mark: Mark, outfit: readonly string[], wanted: readonly string[]): ClipSet {
    const { scene, playerModel, extraClips } = this.cast;
    const partner = figureSubject(playerModel, { outfit });
    const clips = new ClipSet(partner.figure, playerModel);
    clips.add(extraClips);
    wanted.some(clip => clips.play(clip));
    partner.object.name = mark === 'matchWon' ? 'end-shot-win-partner' : 'end-shot-lose-partner';
    standBy(partner.object, mark, places.partner);
    scene.group.add(partner.object);
    this.partners.push(partner);
    return clips;
  }
}
