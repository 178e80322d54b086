// A row is one player's wish to be the other's friend. Two rows, one each way, are a friendship.
// They are written in `social/friends.ts`, which also limits how many a player may have.
import { sql } from '../frame/database.ts';

export type Tie = { id: string; at: number };

const mutual =
  'EXISTS (SELECT 1 FROM friend_wishes back WHERE back.player = wish.other AND back.other = wish.player)';

/** Newest first. */
const tiesOf = (player: string, mine: 'player' | 'other', both: boolean) =>
  sql.all<Tie>(
    `SELECT ${mine === 'player' ? 'other' : 'player'} AS id, at FROM friend_wishes wish
     WHERE ${mine} = ? AND ${both ? '' : 'NOT'} ${mutual} ORDER BY at DESC`,
    player,
  );

export const friendsOf = (player: string) => tiesOf(player, 'player', true);
export const incomingOf = (player: string) => tiesOf(player, 'other', false);
export const outgoingOf = (player: string) => tiesOf(player, 'player', false);

export const friendIdsOf = (player: string) => friendsOf(player).map(({ id }) => id);
