/*
 * Finds out which figure has won the match and chooses a clip for each, going down a list of
 * fallbacks.
 */
import type { Celebration, RoundResult } from '../../rules/match/messages.ts';
import { celebrationClip, pickByKick, roundLoseClips } from '../kick/figures/celebration-clips.ts';
import { matchCelebrationToBody } from '../kick/figures/celebration-picks.ts';
import { castOf } from './celebrations.ts';
import type { OnlinePlay } from './online-play.ts';

/** Who has won with the last kick, and how both react. null for a draw, or when the winner has no clip. */
export const endClipsOf = (
  play: OnlinePlay,
  last: Pick<RoundResult, 'kick' | 'shooter' | 'winner'>,
  picked: Celebration | null,
) => {
  if (!last.winner) return null;
  const shooterWon = last.winner === last.shooter;
  const winner = castOf(play, shooterWon ? 'shooter' : 'keeper');
  const loser = castOf(play, shooterWon ? 'keeper' : 'shooter');
  // A pick made by the losing side is dropped whole, including the reaction it names.
  const pick = picked?.by === last.winner ? picked : null;
  const chosen = pick?.clip && matchCelebrationToBody(pick.clip, winner.girl, 'win');
  const winClip = celebrationClip(chosen, winner.has) ?? celebrationClip('game_win_00', winner.has);
  // Here the standard clip goes before the picked one, the reverse of the winner's order. The last
  // resort depends on the kick's number and isn't checked against the figure's clips.
  const loseClip =
    celebrationClip('game_lose_00', loser.has) ??
    celebrationClip(pick?.react?.clip, loser.has) ??
    pickByKick(roundLoseClips, last.kick);
  return winClip ? { winner: winner.role, winClip, loseClip } : null;
};
