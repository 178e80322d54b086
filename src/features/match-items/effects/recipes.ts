import type { MatchItemId, MatchItemRole } from '../../../rules/items/match-items.ts';
import type { Side } from '../../../rules/match/seats.ts';
import type { SplatName } from './splats/placement.ts';
import { type BallRim, matchItemTuning } from './tuning.ts';

export type BallLookName = 'fire' | 'bananaball' | 'rugbyball';
export type FaceName = SplatName | 'fireball';
export type AuraName = 'drinks' | 'mooncake';
export type DecoyName = 'fakeball' | 'firecracker';

type Looks = {
  ball?: BallLookName;
  ballRim?: BallRim;
  /** The model that takes the ball's place. */
  ballModel?: 'gridiron';
  flash?: 'ball' | 'hands' | 'head';
  /** A keeper who touches the ball gets a sooty face. */
  scorch?: true;
  decoy?: DecoyName;
  bigHands?: true;
  /** The aura round the player who uses the item, and the colour of their glow. */
  aura?: { name: AuraName; rim: number };
  thrown?: 'tomato' | 'snowball';
  /** What lands on the other player's screen, and on their figure's face. */
  splat?: SplatName;
};

/** What an item shows. */
export type MatchItemRecipe = Looks & { item: MatchItemId; role: MatchItemRole };

const { rim } = matchItemTuning;

const looks: Record<MatchItemId, Looks> = {
  fireball: { ball: 'fire', ballRim: 'fireball', flash: 'ball', scorch: true },
  bananaball: { ball: 'bananaball', ballRim: 'bananaball', flash: 'ball' },
  rugbyball: { ball: 'rugbyball', ballModel: 'gridiron' },
  fakeball: { decoy: 'fakeball', flash: 'ball' },
  firecracker: { decoy: 'firecracker', flash: 'ball' },
  bighand: { bigHands: true, flash: 'hands' },
  dope: { aura: { name: 'drinks', rim: rim.dope } },
  mooncake: { aura: { name: 'mooncake', rim: rim.mooncake } },
  tomato: { thrown: 'tomato', splat: 'tomato' },
  snowball: { thrown: 'snowball', splat: 'snowball' },
  pumpkin: { splat: 'pumpkin', flash: 'head' },
};

export const matchItemRecipe = (item: MatchItemId, role: MatchItemRole): MatchItemRecipe => ({
  item,
  role,
  ...looks[item],
  ...(looks[item].aura && role === 'shooter' && { ballRim: 'drinkball' }),
});

export const matchItemRole = (user: Side, shooter: Side): MatchItemRole =>
  user === shooter ? 'shooter' : 'keeper';

export const otherRole = (role: MatchItemRole): MatchItemRole => (role === 'shooter' ? 'keeper' : 'shooter');

/** Whether a use can be heard. One by a robot that plays for somebody on this side of the screen can't. */
export const itemUseSoundOn = (user: Side, you: Side, byRobot = false): boolean =>
  user === you ? !byRobot : matchItemTuning.rivalUseSound;
