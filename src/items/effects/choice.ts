// Which items show which effects. `art/item-effects/effects.ts` has the effects, under the names that stand here.
import { boyVariantOf } from '../../rules/items/ids.ts';
import { mythicColourOf } from '../marks/item-rims.ts';

export type BallPhase = 'held' | 'flight';

const both = (name: string) => ({ held: [name], flight: [name] });

/**
 * A phase that is left out shows nothing: `ball-032` has its effect only while held, `ball-065`
 * only in flight. Balls without an entry have none.
 */
export const ballEffects: Record<string, Partial<Record<BallPhase, readonly string[]>> | undefined> = {
  'ball-032': { held: ['ball_heart'] },
  'ball-035': { flight: ['effect_feater', 'effect_feater2'] },
  'ball-038': { flight: ['effect_feater_rabi1', 'effect_feater_rabi2'] },
  'ball-039': { flight: ['love_ball'] },
  'ball-044': { held: ['skel_ball_fire'] },
  'ball-046': { flight: ['genie_ball'] },
  'ball-047': both('mutong_ball'),
  'ball-048': both('christmasball'),
  'ball-050': both('lovesuit'),
  'ball-065': { flight: ['ball_654'] },
  'ball-073': both('ball_700'),
  'ball-074': { flight: ['ball_701'], held: ['wing_701'] },
  'ball-075': { flight: ['ball_702'], held: ['fuse_702'] },
  'ball-076': { flight: ['ball_703'], held: ['orbit_703'] },
  'ball-077': { flight: ['ball_704'], held: ['orbit_704'] },
  'ball-078': { flight: ['ball_705'], held: ['orbit_705'] },
};

/** A costume shows its effect when all its pieces are worn. The girl's version of a kit counts too. */
export const suitEffects: readonly { effect: string; parts: readonly string[] }[] = [
  { effect: 'astronaut_suit', parts: ['hair-135', 'kit-203', 'ball-076'] },
  { effect: 'iceking_suit', parts: ['hair-141', 'kit-207', 'ball-078'] },
  { effect: 'vampire_suit', parts: ['hair-083', 'kit-133', 'glove-029', 'boot-033', 'mouth-031'] },
  { effect: 'skel_suit_fire', parts: ['hair-084', 'kit-134', 'glove-030', 'boot-034', 'ball-044'] },
  { effect: 'snowman', parts: ['hair-085', 'kit-135', 'glove-031', 'boot-035'] },
  { effect: 'sheep', parts: ['hair-086', 'kit-136', 'glove-032', 'boot-036', 'ball-045'] },
  { effect: 'snowsuit2016', parts: ['hair-101', 'kit-153', 'glove-045', 'boot-051', 'ball-052'] },
  { effect: 'chunjie2016', parts: ['hair-102', 'kit-154', 'glove-046', 'boot-052', 'ball-053', 'face-025'] },
];

/** Kits that exist only once have an aura in the colour of their glow. */
const kitEffectTint = (id: string) => (id >= 'kit-396' && id <= 'kit-437' ? mythicColourOf(id) : undefined);

/**
 * Accepts undefined too, so it serves for an empty slot as well as for a search through ids.
 */
export const isBallId = (id: string | undefined): id is string => id?.startsWith('ball-') ?? false;

/**
 * Picks one effect for the body and those for the ball. For example, `hair-135`, `kit-203` and
 * `ball-076` give the body `astronaut_suit` without a tint, the held ball `orbit_703` and the
 * flying ball `ball_703`.
 */
export const chooseFigureEffects = (ids: readonly string[]) => {
  // Girls' kits are turned into the boys' first, since the suits and the range of kits are
  // compared by those ids.
  const worn = ids.map(boyVariantOf);
  // The first complete suit in the list wins; other things worn besides don't matter.
  const suit = suitEffects.find(({ parts }) => parts.every(part => worn.includes(part)));
  // A suit rules out the aura. Otherwise the first worn kit with a colour gives the tint, and the
  // comparison with undefined lets even black, 0, count as one.
  const tint = suit ? null : (worn.map(kitEffectTint).find(colour => colour !== undefined) ?? null);
  // With no ball, or one without effects, both lists come out empty.
  const { held = [], flight = [] } = ballEffects[ids.find(isBallId) ?? ''] ?? {};
  // The aura depends on the tint: a kit in the range but without a colour shows nothing.
  return { body: suit?.effect ?? (tint === null ? null : 'tier_mythic'), tint, held, flight };
};
