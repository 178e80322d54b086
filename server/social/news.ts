// Stories about players are kept; those about residents follow from the calendar, and are asked of the families.
import { dayMs, hourMs } from '../../src/rules/calendar.ts';
import type { NewsItem } from '../../src/rules/people/news.ts';
import { every, now } from '../frame/clock.ts';
import { sql, transaction } from '../frame/database.ts';
import { allFamilies, type Family } from '../frame/family.ts';
import { between, optional, read, whole } from '../frame/fields.ts';
import { noneAhead, sweep } from '../frame/jobs.ts';
import { online, tellMany, tellUnread } from '../players/online.ts';
import type { Player } from '../players/players.ts';
import { everybodysChannel } from './chat/channels.ts';
import { postLine } from './chat/lines.ts';

const shownForMs = 7 * dayMs;
const mostKept = 200;

/** Asking every family takes a while, and each `hello` counts the unread. */
let fromCalendar = { hour: -1, items: [] as NewsItem[] };

const calendarStories = () => {
  const hour = Math.floor(now() / hourMs);
  if (fromCalendar.hour !== hour) {
    const items = allFamilies().flatMap(({ stories }) => stories?.(now() - shownForMs, now()) ?? []);
    fromCalendar = { hour, items };
  }
  return fromCalendar.items;
};

const allStories = (): NewsItem[] => {
  const kept = sql
    .all<{ id: number; at: number; story: string }>('SELECT * FROM news ORDER BY id DESC LIMIT ?', mostKept)
    .map(({ id, at, story }) => ({ ...JSON.parse(story), id: String(id), at }));
  return [...kept, ...calendarStories()].sort((a, b) => b.at - a.at);
};

/** What was news before a player came is none to them. */
const readUpTo = ({ id, createdAt }: Player) =>
  sql.one<{ at: number }>('SELECT at FROM news_reads WHERE player = ?', id)?.at ?? createdAt;

const unreadOf = (player: Player) => {
  const since = readUpTo(player);
  const { kept } = sql.one<{ kept: number }>('SELECT count(*) AS kept FROM news WHERE at > ?', since)!;
  return Math.min(kept, mostKept) + calendarStories().filter(({ at }) => at > since).length;
};

/** The other stories have a title and a text, and the chat has no words for them. */
const fitsInALine = ({ textKey }: NewsItem) =>
  textKey.startsWith('news.game.') || ['news.collectionFind', 'news.knockoutChampion'].includes(textKey);

/** @public The public chat gets one story an hour at most. A test can't wait that long. */
export const announceHour = () => {
  const isFresh = ({ at }: NewsItem) => at > now() - hourMs;
  for (const item of calendarStories().filter(isFresh))
    tellMany(online.everybody(), 'news', { item: { ...item, unread: true } });
  const story = allStories().find(item => isFresh(item) && fitsInALine(item));
  if (story) postLine(everybodysChannel, null, { game: { key: story.textKey, params: story.params } });
};

export const news: Family = {
  name: 'news',
  tables: [
    `CREATE TABLE news (id INTEGER PRIMARY KEY AUTOINCREMENT, at INTEGER NOT NULL, story TEXT NOT NULL) STRICT;
    CREATE INDEX news_by_age ON news (at);
    CREATE TABLE news_reads (player TEXT PRIMARY KEY REFERENCES players, at INTEGER NOT NULL) STRICT, WITHOUT ROWID`,
  ],
  jobs: [sweep({ table: 'news', key: 'id', moment: 'at', keepMs: shownForMs })],
  starts() {
    fromCalendar = { hour: -1, items: [] };
    noneAhead('news', 'at');
    noneAhead('news_reads', 'at');
    every(hourMs, () => transaction(announceHour));
  },
  unread: player => ({ news: unreadOf(player) }),
  hears: {
    newsworthy(story) {
      const id = sql.insert('INSERT INTO news (at, story) VALUES (?, ?)', now(), JSON.stringify(story));
      tellMany(online.everybody(), 'news', { item: { ...story, id: String(id), at: now(), unread: true } });
    },
  },
  calls: {
    'GET /news': ({ player, query }) => {
      const { before = 0, limit = 30 } = read(query, {
        before: optional(whole()),
        limit: optional(whole(1, 100)),
      });
      const [all, since] = [allStories(), readUpTo(player)];
      return {
        items: all.slice(before, before + limit).map(item => ({ ...item, unread: item.at > since })),
        next: all.length > before + limit ? String(before + limit) : null,
        unread: unreadOf(player),
      };
    },

    'POST /news/read': ({ player, body }) => {
      const { upTo } = read(body, { upTo: between(0, Number.MAX_SAFE_INTEGER) });
      const at = Math.max(readUpTo(player), Math.min(Math.ceil(upTo), now()));
      sql.run('INSERT OR REPLACE INTO news_reads (player, at) VALUES (?, ?)', player.id, at);
      tellUnread(player.id);
    },
  },
};
