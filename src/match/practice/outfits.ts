import { myOutfit } from '../../stores/my-outfit.ts';
import { type DressingGame, dressRounds, pairFor } from '../outfits/rounds.ts';
import type { PracticeMatch } from './practice-match.ts';

/** Dresses the player in their own outfit, and the robot in its own. */
export const dressPractice = (play: PracticeMatch, game: DressingGame) =>
  dressRounds(play, game, role => pairFor(role, myOutfit(), play.robot.outfit));
