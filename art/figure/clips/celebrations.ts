// The celebration library: motions of its own, and copies of the player's that the locker shows too.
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
import { pairingMoves } from './pairing.ts';
import { reactionMoves } from './reactions.ts';
import { archer, come_here, lazy_wave, rocket_jump, take_a_bow, the_wall, trophy_lift } from './shows.ts';
import { boxer_bounce, jumping_jacks, knee_slide_roar, muscle_flex, warm_up } from './sports.ts';
import { standingMoves } from './standing.ts';

const own = {
  rocket_jump, airplane, robot, archer, chicken_dance, glove_clap, the_wall, lazy_wave, swimming, trophy_lift,
  take_a_bow, twist, jumping_jacks, boxer_bounce, come_here, warm_up, knee_slide_roar, muscle_flex,
  ballerina_twirl, heart_and_kiss, cheer_jump, arabesque, curtsy_and_kisses, catwalk,
}; // biome-ignore format: a list

/** Celebration and the player's clip that it shows. */
const copies: Record<string, string> = {
  hands_on_head: 'st_round_win_00',
  wave_and_stroll: 'st_round_win_01',
  salute_and_go: 'st_round_win_02',
  knee_slide: 'st_round_win_03',
  high_kick: 'st_female_round_win_00',
  cool_sway: 'st_female_round_win_01',
  hello_up_there: 'st_female_round_win_02',
  up_arms_wide: 'gk_round_win_00',
  on_my_knees: 'gk_round_win_01',
  point_up: 'gk_round_win_02',
  up_arms_high: 'gk_round_win_03',
  jump_for_joy: 'trainning_succeed',
  fist_pump: 'buy_succeed',
  crouch_and_rise: 'game_win_00',
  arms_high: 'game_win_01',
  walk_out_1: 'player_showup00',
  walk_out_2: 'player_showup01',
  crowd_pleaser: 'player_showup03',
  nod: 'player_showup04',
  flex: 'player_showup_challenge00',
  stretch: 'player_showup_challenge01',
  sad_1: 'player_round_lose_00',
  sad_2: 'player_round_lose_01',
  sad_3: 'player_round_lose_02',
};

const known: Record<string, Move> = { ...standingMoves, ...reactionMoves, ...pairingMoves };

export const celebrationMoves: Record<string, Move> = {
  ...own,
  ...Object.fromEntries(Object.entries(copies).map(([name, clip]) => [name, known[clip]])),
};
