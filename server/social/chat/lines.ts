// The lines of all channels: keeping them, showing them, and handing a new one round.
import { type ChatContent, type ChatMessage, keptMessages } from '../../../src/rules/people/chat.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import { keptApartFrom } from '../../players/blocks.ts';
import { tell, tellMany, tellUnread } from '../../players/online.ts';
import { refOf } from '../../players/refs.ts';
import { presentCard } from '../fun-cards.ts';
import type { Channel } from './channels.ts';

export type Said = ChatContent & Pick<ChatMessage, 'game' | 'fun'>;

/** `sender` is null for the game's own; `said` is JSON. */
export type Line = {
  id: number;
  channel: string;
  sender: string | null;
  said: string;
  answers: number | null;
  at: number;
};

export const findLine = (id: number) => sql.one<Line>('SELECT * FROM chat_lines WHERE id = ?', id);

const senderOf = ({ sender }: Line) => (sender === null ? { id: null, name: '' } : refOf(sender));

const quoteOf = (line: Line, apart: Set<string>): ChatMessage['reply'] => {
  const { text, phrase, emoji, sticker }: Said = JSON.parse(line.said);
  const said = apart.has(line.sender ?? '') ? { hidden: true } : { text, phrase, emoji, sticker };
  return { id: String(line.id), from: senderOf(line), ...said };
};

const shownLine = (line: Line, channel: string, apart = new Set<string>()): ChatMessage => {
  const quoted = line.answers === null ? undefined : findLine(line.answers);
  const said: Said = JSON.parse(line.said);
  return {
    ...said,
    ...(said.fun && { fun: presentCard(said.fun) }),
    id: String(line.id),
    channel,
    at: line.at,
    from: senderOf(line),
    ...(quoted && { reply: quoteOf(quoted, apart) }),
  };
};

export const historyOf = (player: string, { key, name }: Channel) => {
  const apart = keptApartFrom(player);
  return sql
    .all<Line>('SELECT * FROM chat_lines WHERE channel = ? ORDER BY id', key)
    .filter(({ sender }) => !apart.has(sender ?? ''))
    .map(line => shownLine(line, name, apart));
};

const deliverPrivately = (line: Line, sender: string, partner: string, { name }: Channel) => {
  const note =
    'INSERT INTO chat_talks (player, other, line, unread) VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET line = excluded.line, unread = unread + excluded.unread';
  sql.run(note, sender, partner, line.id, 0);
  sql.run(note, partner, sender, line.id, 1);
  tell(sender, 'chat', { message: shownLine(line, name) });
  tell(partner, 'chat', { message: shownLine(line, `private:${sender}`) });
  tellUnread(partner);
};

/** Senders hear their own line too: that tells them that it went out. */
export const postLine = (channel: Channel, sender: string | null, said: Said, quoted?: Line) => {
  const id = sql.insert(
    'INSERT INTO chat_lines (channel, sender, said, answers, at) VALUES (?, ?, ?, ?, ?)',
    channel.key,
    sender,
    JSON.stringify(said),
    quoted?.id ?? null,
    now(),
  );
  sql.run(
    `DELETE FROM chat_lines WHERE channel = ?1 AND id <= (SELECT id FROM chat_lines WHERE channel = ?1 ORDER BY id DESC LIMIT 1 OFFSET ${keptMessages})`,
    channel.key,
  );
  const line = findLine(id)!;
  if (sender && channel.partner) return deliverPrivately(line, sender, channel.partner, channel);

  const [apartFromSender, apartFromQuoted] = [
    keptApartFrom(sender ?? ''),
    keptApartFrom(quoted?.sender ?? ''),
  ];
  const readers = Object.groupBy(channel.readers(), reader =>
    apartFromSender.has(reader) ? 'nothing' : apartFromQuoted.has(reader) ? 'withoutQuote' : 'whole',
  );
  tellMany(readers.whole ?? [], 'chat', { message: shownLine(line, channel.name) });
  if (quoted?.sender)
    tellMany(readers.withoutQuote ?? [], 'chat', {
      message: shownLine(line, channel.name, new Set([quoted.sender])),
    });
};
