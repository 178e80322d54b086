import {
  celebrationClip,
  pickByKick,
  roundLoseClips,
} from '../../../match/kick/figures/celebration-clips.ts';
import { matchCelebrationToBody } from '../../../match/kick/figures/celebration-picks.ts';
import { castOf } from '../../../match/online/celebrations.ts';
import type { Celebration, RoundResult } from '../../../rules/match/messages.ts';
import { type Slot, sideOfSlot } from '../../../rules/match/seats.ts';
import { outfitOf } from '../../../rules/outfit-art.ts';
import type { Live, MatchState } from './state.ts';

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

/** Shows the winner's joy or the player's own defeat; a draw has no such picture. */
export const playEndShot = ({ state, play }: Live, last: RoundResult, picked: Celebration | null) => {
  if (!last.winner) return;
  const shooterWon = last.winner === last.shooter;
  const winner = castOf(play, shooterWon ? 'shooter' : 'keeper');
  const loser = castOf(play, shooterWon ? 'keeper' : 'shooter');
  const pick = picked?.by === last.winner ? picked : null;
  const chosen = pick?.clip && matchCelebrationToBody(pick.clip, winner.girl, 'win');
  const winClip = celebrationClip(chosen, winner.has) ?? celebrationClip('game_win_00', winner.has);
  const loseClip =
    celebrationClip('game_lose_00', loser.has) ??
    celebrationClip(pick?.react?.clip, loser.has) ??
    pickByKick(roundLoseClips, last.kick);
  if (!winClip) return;
  play.endShot({
    won: last.winner === state.you,
    winner: winner.role,
    winClip,
    loseClip,
    teammates: teammatesOf(state, shooterWon),
  });
  play.quiet();
};
