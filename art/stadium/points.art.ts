// Named places of the pitch, the same in every stadium.
import { oneFile, type Recipe } from '../tools/recipe.ts';

/**
 * The keys go into the JSON as they stand, so a new name here changes the output. Negative z lies
 * behind the goal line: `Dummy_net00` is 2 metres behind it, `Dummy_ball` almost 14 metres before
 * it.
 */
const points = {
  Dummy_GoalArea_0: [-3.531, 0, 0],
  Dummy_GoalArea_1: [3.52, 2.913, -1.8614],
  Dummy_ball: [0, 0, 13.972],
  Dummy_gk_finished00: [0.8526, 0.009, 4.3035],
  Dummy_net00: [0, 0, -2],
  Dummy_player_into_fight: [1.2947, 0.009, 2.2822],
  Dummy_player_intro1: [-1.1304, 0.009, 14.9753],
  Dummy_player_intro2: [1.3555, 0.009, 3.4115],
  Dummy_player_lose: [-7.564, 0.009, 24.7312],
  Dummy_player_main_menu: [2.2107, 0.009, 20.423],
  Dummy_player_main_menu_1: [2.2107, 0.009, 21.9205],
  Dummy_player_win: [-6.3585, 0.009, 20.5841],
  Dummy_shoot_L: [-1.4337, 0.009, 17.7483],
  Dummy_shoot_gkside: [-0.8737, 0.009, 15.4701],
  Dummy_st_finished00: [0.2207, 0.009, 12.5556],
  Dummy_tomato: [4.5234, 3.1652, 11.8373],
};

/**
 * Written beside the points, so that the JSON itself tells its readers the units and axes.
 */
const frame = 'metres, x to the shooter’s right, y up, match goal line at z = 0';

export default [
  oneFile('models/stadium/points.json', () => JSON.stringify({ frame, points })),
] satisfies Recipe;
