// What shooter and keeper do after a kick and at the end of a match. All of them read within 2.3 seconds.
import type { Move } from '../move.ts';
import { withFaces } from './faces.ts';
import { gk_round_win_00, gk_round_win_01, gk_round_win_02, gk_round_win_03 } from './keeper-cheers.ts';
import {
  st_female_round_win_00,
  st_female_round_win_01,
  st_female_round_win_02,
  st_round_win_00,
  st_round_win_01,
  st_round_win_02,
  st_round_win_03,
} from './shooter-cheers.ts';
import { game_lose_00, player_round_lose_00, player_round_lose_01, player_round_lose_02 } from './sorrow.ts';
import { buy_succeed, game_win_00, game_win_01, trainning_succeed } from './triumph.ts';

export const reactionMoves: Record<string, Move> = withFaces({
  st_round_win_00,
  st_round_win_01,
  st_round_win_02,
  st_round_win_03,
  st_female_round_win_00,
  st_female_round_win_01,
  st_female_round_win_02,
  gk_round_win_00,
  gk_round_win_01,
  gk_round_win_02,
  gk_round_win_03,
  player_round_lose_00,
  player_round_lose_01,
  player_round_lose_02,
  game_win_00,
  game_win_01,
  game_lose_00,
  trainning_succeed,
  buy_succeed,
});
