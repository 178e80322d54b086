import {
  type Mail,
  type MailKind,
  type MailParams,
  mailCollectable,
  mailLifeMs,
  mailUnread,
  stakeMailKinds,
  stakeMailLifeMs,
} from '../../src/rules/money/inbox.ts';
import { isEmptyReward, mergeRewards, type Reward } from '../../src/rules/money/rewards.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { read, type Unchecked, whole } from '../frame/fields.ts';
import { sweep } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { walletOf } from '../players/ledger.ts';
import { tell, tellUnread } from '../players/online.ts';
import { playerOf } from '../players/players.ts';
import { checkReward, grant } from './grant.ts';
import { rewardFor } from './instead.ts';

/** Leaves a mail in a player's inbox; collecting it calls `grant`. `from` is a player. A resident gets none. */
export const mail = <Kind extends MailKind>(
  player: string,
  kind: Kind,
  params: MailParams[Kind],
  reward: Reward = {},
  from: string | null = null,
) => {
  checkReward(reward);
  if (isResident(player)) return;
  sql.run(
    `INSERT INTO mails (player, kind, params, reward, sender, at, expires_at) VALUES (?, ?, ?, ?, ?, ?, ?)`,
    player,
    kind,
    JSON.stringify(params),
    isEmptyReward(reward) ? null : JSON.stringify(reward),
    from,
    now(),
    now() + (stakeMailKinds.includes(kind) ? stakeMailLifeMs : mailLifeMs),
  );
  tell(player, 'notice', { kind: 'mail' });
  tellUnread(player);
};

type Row = Pick<Mail, 'title' | 'at' | 'readAt' | 'collectedAt' | 'expiresAt'> & {
  id: number;
  params: string;
  reward: string | null;
  sender: string | null;
};

const held = (reward: string | null): Reward => JSON.parse(reward ?? '{}');

const columns = `id, kind AS title, params, reward, sender, at, read_at AS readAt, collected_at AS collectedAt,
  expires_at AS expiresAt`;

const fromRow = (player: string, { id, params, reward, sender, ...rest }: Row): Mail => ({
  ...rest,
  id: String(id),
  params: JSON.parse(params),
  from: sender === null ? null : { id: sender, name: playerOf(sender).name },
  attachments: rest.collectedAt === null ? rewardFor(player, held(reward)) : held(reward),
});

/** A prize that ran out uncollected is listed until it is swept: nothing goes without a word. */
const inboxOf = (player: string) =>
  sql
    .all<Row>(
      `SELECT ${columns} FROM mails WHERE player = ?
       AND (expires_at > ? OR (reward IS NOT NULL AND collected_at IS NULL)) ORDER BY id DESC`,
      player,
      now(),
    )
    .map(row => fromRow(player, row));

const namedIn = (body: Unchecked<{ mail: string }>, player: string) => {
  const { mail: id } = read(body, { mail: whole() });
  return fromRow(
    player,
    sql.one<Row>(`SELECT ${columns} FROM mails WHERE id = ? AND player = ?`, id, player) ??
      refuse('notFound'),
  );
};

/** The mails that are unread or uncollected. */
const waitingFor = (player: string) =>
  sql.one<{ waiting: number }>(
    `SELECT count(*) AS waiting FROM mails
     WHERE player = ? AND expires_at > ? AND (read_at IS NULL OR (reward IS NOT NULL AND collected_at IS NULL))`,
    player,
    now(),
  )!.waiting;

/** What the letter held stays written in it. */
const collect = (player: string, { id, title, attachments }: Mail) => {
  const { reward } = grant(player, attachments, `mail:${title}`);
  sql.run(
    'UPDATE mails SET reward = ?1, collected_at = ?2, read_at = coalesce(read_at, ?2) WHERE id = ?3',
    JSON.stringify(reward),
    now(),
    id,
  );
  return reward;
};

const welcome = (player: string) => {
  mail(player, 'welcome355.cash', {}, { cash: 20 });
  mail(player, 'welcome355.coupons', {}, { coupons: 30 });
  mail(player, 'welcome355.gift', {}, { chips: 1, items: [{ item: 'luckybag' }] });
  mail(player, 'welcome', {}, { gold: 50 });
};

export const inbox: Family = {
  name: 'inbox',
  tables: [
    `CREATE TABLE mails (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL REFERENCES players,
      kind TEXT NOT NULL,
      params TEXT NOT NULL,
      reward TEXT,
      sender TEXT REFERENCES players,
      at INTEGER NOT NULL,
      read_at INTEGER,
      collected_at INTEGER,
      expires_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX mails_of_player ON mails (player);
    CREATE INDEX mails_by_end ON mails (expires_at)`,
  ],
  me: ({ id }) => ({ badges: { inbox: waitingFor(id) } }),
  unread: ({ id }) => ({ inbox: waitingFor(id) }),
  hears: { playerCreated: ({ player }) => welcome(player) },
  // An inbox that was left open still hears "expired" for a while, not "not found".
  jobs: [sweep({ table: 'mails', key: 'id', moment: 'expires_at', keepMs: mailLifeMs })],

  calls: {
    'GET /inbox': ({ player }) => {
      const items = inboxOf(player.id);
      const unread = items.filter(one => mailUnread(one, now()));
      const messages = unread.filter(({ attachments }) => isEmptyReward(attachments)).length;
      const uncollected = items.filter(one => mailCollectable(one, now())).length;
      return { items, unread: { rewards: unread.length - messages, messages }, uncollected };
    },

    'POST /inbox/read': ({ player, body }) => {
      sql.run(
        'UPDATE mails SET read_at = coalesce(read_at, ?) WHERE id = ?',
        now(),
        namedIn(body, player.id).id,
      );
      tellUnread(player.id);
    },

    'POST /inbox/collect': ({ player, body }) => {
      const one = namedIn(body, player.id);
      if (one.collectedAt !== null) refuse('alreadyCollected');
      if (!mailCollectable(one, now())) refuse(one.expiresAt <= now() ? 'expired' : 'notFound');
      const reward = collect(player.id, one);
      tellUnread(player.id);
      return { wallet: walletOf(player.id), reward };
    },

    'POST /inbox/collect-all': ({ player }) => {
      const waiting = inboxOf(player.id).filter(one => mailCollectable(one, now()));
      const reward = mergeRewards(waiting.map(one => collect(player.id, one)));
      // The others too, or each would have to be opened before the inbox counts none.
      sql.run('UPDATE mails SET read_at = ? WHERE player = ? AND read_at IS NULL', now(), player.id);
      tellUnread(player.id);
      return { wallet: walletOf(player.id), collected: waiting.length, reward };
    },

    'POST /inbox/delete': ({ player, body }) => {
      sql.run('DELETE FROM mails WHERE id = ?', namedIn(body, player.id).id);
      tellUnread(player.id);
    },
  },
};
