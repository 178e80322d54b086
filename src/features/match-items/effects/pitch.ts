// What the effects must know of the kick that is shown, and where on its figures they go.
import type { Object3D, Vector3 } from 'three';
import type { OnlinePlay } from '../../../match/online/online-play.ts';
import type { MatchItemRole } from '../../../rules/items/match-items.ts';

export type Pitch = Pick<
  OnlinePlay,
  | 'ball'
  | 'kicker'
  | 'keeper'
  | 'review'
  | 'flightTime'
  | 'flightShot'
  | 'flightOutcome'
  | 'flightKeeperTouched'
  | 'highAction'
>;

export const headBone = 'Bip01_Head';
export const handBones = ['Bip01_L_Hand', 'Bip01_R_Hand'];

export const figureOf = ({ kicker, keeper }: Pitch, role: MatchItemRole): Object3D =>
  (role === 'shooter' ? kicker : keeper).figure.root;

/** Writes the present place of what it follows into `out`. */
export type Follow = (out: Vector3) => Vector3;

/** Follows a figure's bone, `above` metres higher. */
export const boneFollower = (figure: Object3D, name: string, above = 0): Follow => {
  const bone = figure.getObjectByName(name);
  const usualHeight = name === headBone ? 1.65 : 1;
  return out => {
    (bone ?? figure).getWorldPosition(out).y += above + (bone ? 0 : usualHeight);
    return out;
  };
};

/** A random distance, at most half of `width` to either side. */
export const scatter = (width: number) => (Math.random() - 0.5) * width;
