// The chat's cards of fun rooms. A room ends with the server's process at the latest; its card stays in the chat and
// says what became of it.
import { type FunRoomCard, isActiveCard } from '../../src/rules/match/fun.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';

export const cardTable = `CREATE TABLE fun_cards (
  room TEXT PRIMARY KEY,
  at INTEGER NOT NULL,
  active INTEGER NOT NULL,
  card TEXT NOT NULL
) STRICT;
CREATE INDEX fun_cards_by_age ON fun_cards (at)`;

const keptText = (room: string) =>
  sql.one<{ card: string }>('SELECT card FROM fun_cards WHERE room = ?', room)?.card;

/** False when it says nothing new. */
export const keepCard = (card: FunRoomCard) => {
  const text = JSON.stringify(card);
  if (text === keptText(card.roomId)) return false;
  sql.run(
    'INSERT OR REPLACE INTO fun_cards (room, at, active, card) VALUES (?, ?, ?, ?)',
    card.roomId,
    now(),
    Number(isActiveCard(card)),
    text,
  );
  return true;
};

/** What a card that was once posted says now. */
export const presentCard = (posted: FunRoomCard): FunRoomCard => {
  const text = keptText(posted.roomId);
  return text ? JSON.parse(text) : { ...posted, status: 'expired' };
};

export const cancelActiveCards = () => {
  for (const { card } of sql.all<{ card: string }>('SELECT card FROM fun_cards WHERE active')) {
    keepCard({ ...JSON.parse(card), status: 'cancelled', cancelReason: 'server' });
  }
};
