import { type DressingGame, dressRounds, pairFor } from '../../../match/outfits/rounds.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import type { PracticeMatch } from './stage.ts';

/** The player in what he wears, against the robot in its own. */
export const dressPractice = (play: PracticeMatch, game: DressingGame) =>
  dressRounds(play, game, role => pairFor(role, myOutfit(), play.robot.outfit));
