// The celebration library: motions of its own, and copies of the player's that the locker shows too.
import { celebrationAliases } from '../../../src/match/kick/figures/celebration-clips.ts';
import type { Move } from '../move.ts';
import {
  arabesque,
  ballerina_twirl,
  catwalk,
  cheer_jump,
  curtsy_and_kisses,
  heart_and_kiss,
} from './ballet.ts';
import { airplane, chicken_dance, glove_clap, robot, swimming, twist } from './dances.ts';
import { withFaces } from './faces.ts';
import { pairingMoves } from './pairing.ts';
import { reactionMoves } from './reactions.ts';
import { archer, come_here, lazy_wave, rocket_jump, take_a_bow, the_wall, trophy_lift } from './shows.ts';
import { boxer_bounce, jumping_jacks, knee_slide_roar, muscle_flex, warm_up } from './sports.ts';
import { standingMoves } from './standing.ts';

const own = withFaces({
  rocket_jump, airplane, robot, archer, chicken_dance, glove_clap, the_wall, lazy_wave, swimming, trophy_lift,
  take_a_bow, twist, jumping_jacks, boxer_bounce, come_here, warm_up, knee_slide_roar, muscle_flex,
  ballerina_twirl, heart_and_kiss, cheer_jump, arabesque, curtsy_and_kisses, catwalk,
}); // biome-ignore format: a list

/** Copies of the player's own clips, under the names by which the game asks for them. */
const copies = [
  'hands_on_head', 'wave_and_stroll', 'salute_and_go', 'knee_slide', 'high_kick', 'cool_sway',
  'hello_up_there', 'up_arms_wide', 'on_my_knees', 'point_up', 'up_arms_high', 'jump_for_joy',
  'fist_pump', 'crouch_and_rise', 'arms_high', 'walk_out_1', 'walk_out_2', 'crowd_pleaser', 'nod',
  'flex', 'stretch', 'sad_1', 'sad_2', 'sad_3',
]; // biome-ignore format: a list

const known: Record<string, Move> = { ...standingMoves, ...reactionMoves, ...pairingMoves };

export const celebrationMoves: Record<string, Move> = {
  ...own,
  ...Object.fromEntries(copies.map(name => [name, known[celebrationAliases[name]]])),
};
