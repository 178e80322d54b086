// Every clip that the player model brings along.
import type { Clip } from '../../tools/gltf.ts';
import { clipOf, type Move } from '../move.ts';
import { keeperMoves } from './keeper.ts';
import { kickMoves } from './kick.ts';
import { pairingMoves } from './pairing.ts';
import { withQuickLids } from './quick-lids.ts';
import { reactionMoves } from './reactions.ts';
import { standingMoves } from './standing.ts';

/**
 * A name that occurs in two groups would silently take the move of the later one.
 */
export const playerMoves: Record<string, Move> = {
  ...standingMoves,
  ...kickMoves,
  ...reactionMoves,
  ...pairingMoves,
  ...keeperMoves,
};

/**
 * Builds the clips anew on each call. The lids come last, since withQuickLids works on the
 * finished tracks.
 */
export const playerClips = (): Clip[] =>
  Object.entries(playerMoves).map(([name, move]) => withQuickLids(clipOf(name, move)));
