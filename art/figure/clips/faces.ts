// What each performance shows in the face. Eyes blink by themselves: ../blinks.ts.
import type { Move, MoveKey } from '../move.ts';
import type { Pose } from '../pose.ts';

/**
 * Each mood spreads this first and so names all six values. A mood that left one out would keep
 * what the last one had there, such as the open mouth of joy.
 */
const calm = { smile: 0, open: 0, gasp: 0, brows: 0, wide: 0, lids: 0 };

/**
 * `satisfies` checks the values against Pose but keeps the exact names, from which Marks takes its
 * list of moods. In this table smile and brows run from -1 to 1, the others from 0 to 1.
 */
const moods = {
  calm,
  glad: { ...calm, smile: 0.7, wide: 0.3 },
  joy: { ...calm, smile: 1, open: 1, wide: 0.8 },
  bliss: { ...calm, smile: 1, open: 0.9, wide: 0.5, lids: 1 },
  proud: { ...calm, smile: 0.9, brows: -0.5 },
  daring: { ...calm, smile: 0.5, brows: -1 },
  keen: { ...calm, smile: -0.25, brows: -0.7 },
  fierce: { ...calm, smile: -0.3, open: 0.9, brows: -1 },
  hopeful: { ...calm, smile: 0.2, brows: 0.5, wide: 0.5 },
  shocked: { ...calm, smile: -0.3, gasp: 1, brows: 0.3, wide: 1 },
  cross: { ...calm, smile: -0.9, brows: -1 },
  // Not with the gasping mouth: that hangs on the bone of the lids, and keeps them open.
  yawning: { ...calm, smile: -0.3, open: 1, brows: 0.6, lids: 1 },
  sorry: { ...calm, smile: -1, brows: 1 },
  weeping: { ...calm, smile: -1, brows: 1, lids: 1 },
} satisfies Record<string, Partial<Pose>>;

/**
 * The time is when the change begins, not when the mood is reached. Marks must be in rising order
 * and further apart than changeSeconds, or the end of one change would come after the start of the
 * next.
 */
type Marks = [from: number, mood: keyof typeof moods][];

/**
 * Looked up by the name of the clip. A name that is absent gets the cheer of `rejoicing`, as
 * airplane does, so a misspelt one shows up as the wrong face and not as an error. An empty list
 * is different: the robot has one, and gets no face keys at all. A clip that should not end in its
 * last mood needs a closing 'calm' here.
 */
const faces: Record<string, Marks> = {
  // Standing about
  idle: [[0.6, 'calm'], [1.4, 'glad'], [3.4, 'calm'], [4.9, 'glad'], [6.2, 'calm']],
  idle_with_ball: [[0.5, 'calm'], [3.8, 'proud'], [5.2, 'calm']],
  random_challenge: [[0, 'daring']],
  boss_challenge: [[0, 'fierce'], [1.3, 'daring']],
  player_no_medal: [[0, 'sorry'], [0.8, 'weeping'], [1.5, 'sorry']],
  player_streak: [[0, 'proud'], [0.7, 'joy'], [2, 'proud']],
  player_showup00: [[0.4, 'daring'], [1.35, 'joy'], [2.6, 'calm']],
  player_showup01: [[0.3, 'glad'], [1, 'keen'], [1.25, 'joy'], [2.6, 'calm']],
  player_showup03: [[0.3, 'joy'], [2.1, 'bliss'], [2.6, 'calm']],
  player_showup04: [[0.3, 'proud'], [1.3, 'glad'], [2.2, 'calm']],
  player_showup_challenge00: [[0.3, 'fierce'], [0.9, 'proud'], [2.6, 'calm']],
  player_showup_challenge01: [[0.4, 'bliss'], [1.7, 'glad'], [2.2, 'keen'], [3.2, 'calm']],
  lobby_market_watch: [[2, 'calm'], [2.5, 'shocked'], [3.6, 'calm']],
  lobby_market_tie: [[0.6, 'keen'], [2.9, 'proud'], [4.5, 'calm']],

  // Pairing
  player_walkinto_fight: [[0, 'daring']],
  player_run_away: [[0, 'shocked']],

  // The kick
  st_ready: [[0, 'keen']],
  st_shoot_00: [[0, 'keen'], [1, 'fierce'], [1.9, 'hopeful']],
  st_shoot_01: [[0, 'keen'], [1, 'fierce'], [1.9, 'hopeful']],
  st_shoot_02: [[0, 'keen'], [1, 'fierce'], [1.9, 'hopeful']],
  st_shoot_timeup_l: [[0, 'keen'], [1.5, 'shocked'], [2.5, 'sorry']],
  st_shoot_gkside: [[0, 'fierce'], [0.9, 'hopeful']],
  st_shoot_gkside_timeup: [[0, 'fierce'], [0.4, 'shocked'], [1.4, 'sorry']],

  // After it
  st_round_win_00: [[0.1, 'joy']],
  st_round_win_02: [[0.1, 'proud'], [1.5, 'joy']],
  st_round_win_03: [[0.1, 'joy'], [1.5, 'bliss'], [2.2, 'joy']],
  st_female_round_win_01: [[0.1, 'proud'], [1.7, 'joy']],
  gk_round_win_00: [[0, 'fierce'], [0.35, 'joy']],
  gk_round_win_01: [[0, 'fierce'], [1.5, 'bliss'], [2.4, 'joy']],
  gk_round_win_02: [[0, 'keen'], [0.4, 'joy'], [1.4, 'bliss'], [1.9, 'joy']],
  player_round_lose_00: [[0.1, 'shocked'], [0.8, 'sorry'], [1.2, 'weeping'], [2.1, 'sorry']],
  player_round_lose_01: [[0.1, 'shocked'], [0.95, 'weeping'], [1.9, 'sorry']],
  player_round_lose_02: [[0.1, 'shocked'], [1.1, 'cross'], [1.8, 'sorry']],
  game_win_00: [[0, 'keen'], [0.5, 'joy']],
  game_win_01: [[0, 'joy']],
  game_lose_00: [[0.2, 'shocked'], [0.9, 'sorry'], [1.4, 'weeping'], [2.3, 'sorry']],

  // The library
  robot: [],
  rocket_jump: [[0.3, 'keen'], [1.3, 'joy'], [3, 'calm']],
  trophy_lift: [[0.3, 'keen'], [1.3, 'joy']],
  lazy_wave: [[0.4, 'glad'], [2.3, 'yawning'], [3.2, 'calm']],
  warm_up: [[0.3, 'keen'], [1.9, 'joy']],
  heart_and_kiss: [[0.3, 'glad'], [2.4, 'joy'], [3, 'calm']],
  curtsy_and_kisses: [[0.3, 'glad'], [2.8, 'joy']],
  catwalk: [[0.3, 'proud'], [2.9, 'calm']],
  archer: [[0.3, 'keen'], [1.9, 'joy'], [2.8, 'calm']],
  the_wall: [[0.3, 'fierce'], [1.9, 'proud'], [2.8, 'calm']],
  take_a_bow: [[0.3, 'glad'], [0.9, 'bliss'], [1.9, 'joy']],
  twist: [[0.2, 'joy']],
  jumping_jacks: [[0.2, 'joy']],
  boxer_bounce: [[0.3, 'keen'], [2.4, 'joy'], [3.1, 'calm']],
  muscle_flex: [[0.3, 'fierce'], [1.1, 'proud'], [2.9, 'calm']],
  come_here: [[0.3, 'daring'], [2.4, 'calm']],
  knee_slide_roar: [[0.2, 'joy'], [1, 'fierce'], [2.4, 'joy']],
  ballerina_twirl: [[0.3, 'glad'], [0.8, 'bliss'], [2.2, 'joy'], [2.9, 'calm']],
  arabesque: [[0.3, 'glad'], [1, 'bliss'], [2.3, 'joy'], [3, 'calm']],
}; // biome-ignore format: a table

const changeSeconds = 0.16;

/** A cheer, where the table says nothing else. */
const rejoicing = ({ length }: Move): Marks => [
  [0.2, 'joy'],
  [length - 0.5, 'calm'],
];

/**
 * Two keys for each change: the old mood once more at t, then the new one 0.16 later. Without the
 * first, the face would drift through the whole time between two marks. For heart_and_kiss this
 * gives calm at 0.3, glad at 0.46, glad at 2.4, joy at 2.56, joy at 3 and calm at 3.16. An empty
 * list gives no keys.
 */
const keysOf = (marks: Marks, loop?: boolean): MoveKey[] =>
  marks.flatMap(([t, mood], index) => {
    // The first mark has nothing before it. In a loop it follows the last mark, so that the seam
    // does not show. Otherwise the face comes from calm, or, for a mark at 0, from its own mood,
    // so the clip opens with that face already on.
    const before = marks[index - 1] ?? (loop ? marks[marks.length - 1] : [0, t > 0 ? 'calm' : mood]);
    // The spread brings the full set of six values, so the new mood is complete at this time.
    const reached = { t: t + changeSeconds, ...moods[mood] };
    // Where the mood does not change, one key is enough. st_ready, with keen from 0, gets a single
    // key at 0.16, and idle, which loops from calm to calm, begins with one at 0.76.
    return before[1] === mood ? [reached] : [{ t, ...moods[before[1]] }, reached];
  });

/** Gives each move of a table its face. */
export const withFaces = <Moves extends Record<string, Move>>(moves: Moves): Moves =>
  Object.fromEntries(
    Object.entries(moves).map(([name, move]) => [
      name,
      { ...move, keys: [...move.keys, ...keysOf(faces[name] ?? rejoicing(move), move.loop)] },
    ]),
  ) as Moves;
