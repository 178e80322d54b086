import { endClipsOf } from '../../../../match/online/end-clips.ts';
import { outfitOf } from '../../../../rules/items/outfit-art.ts';
import type { Celebration, RoundResult } from '../../../../rules/match/messages.ts';
import { type Slot, sideOfSlot } from '../../../../rules/match/seats.ts';
import type { MatchDesk, MatchState } from '../state.ts';

/**
 * How far the figures stand to the left of the middle. The result card will take the right half of the picture,
 * and the winner's raised arms must stay clear of the board.
 */
const roomForCard = { won: 0.13, lost: 0.24 };
/** How much further to the left a pair stands. The board makes way for it. */
const roomForTeammate = 0.05;

const teammatesOf = (state: MatchState, shooterWon: boolean) => {
  const { slots } = state;
  if (!slots) return undefined;
  const mateOf = (slot: Slot) =>
    state.rosters?.[sideOfSlot(slot)].find(mate => mate !== state.rosterEntry(slot));
  const [winner, loser] = (shooterWon ? [slots.shooter, slots.keeper] : [slots.keeper, slots.shooter]).map(
    mateOf,
  );
  return winner && loser && { winOutfit: outfitOf(winner), loseOutfit: outfitOf(loser) };
};

/** Shows the winner's joy or the player's own defeat. A draw has no such picture. */
export const playEndShot = ({ state, play }: MatchDesk, last: RoundResult, picked: Celebration | null) => {
  const clips = endClipsOf(play, last, picked);
  if (!clips) return;
  const won = last.winner === state.you;
  const teammates = teammatesOf(state, clips.winner === 'shooter');
  play.endShot({
    ...clips,
    won,
    leftOfMiddle: (won ? roomForCard.won : roomForCard.lost) + (teammates ? roomForTeammate : 0),
    teammates,
  });
  play.quiet();
};
