import { dayMs, type Period, week, weekEnding, weekMs } from '../../src/rules/calendar.ts';
import type { CupRow, CupView } from '../../src/rules/cup.ts';
import type { PrizeBand } from '../../src/rules/leagues.ts';
import { moneyOf } from '../../src/rules/money.ts';
import type { NewsItem } from '../../src/rules/news.ts';
import { isResident } from '../../src/rules/people.ts';
import { gold } from '../../src/rules/shop.ts';
import { cupRoom, cupWindow, isHome, stadiums } from '../../src/rules/stadiums.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { optional, read, whole } from '../frame/fields.ts';
import { afterEach } from '../frame/jobs.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';
import type { Mode, PlayerReport } from '../play/mode.ts';
import { xpForWin } from '../play/open-match.ts';
import { count } from '../players/counts.ts';
import { charge } from '../players/ledger.ts';
import { online, presenceOf, tell, tellMany } from '../players/online.ts';
import { type Player, playerOf } from '../players/players.ts';
import { refOf } from '../players/refs.ts';
import { grant } from '../rewards/grant.ts';
import { mail } from '../rewards/mail.ts';
import { honour } from './boards/fame.ts';
import {
  cupEntryOf,
  cupOf,
  cupPlaceOf,
  cupPoints,
  cupStandings,
  cupTickets,
  entryTable,
  pointsAfter,
} from './cup-standings.ts';
import { partsOf, prizeAt, rewardOf, trophyPlaces } from './prizes.ts';

const joinPrice = gold(50);
const playedGold = 50;
const treat = partsOf({ coupons: 10 });
const pageLength = 50;
const paidAtOnce = 50;

const prizes: PrizeBand[] = [
  { places: [1, 1], parts: partsOf({ shirt: 'legend', box: 'yellow', keys: 1, cash: 150 }) },
  { places: [2, 3], parts: partsOf({ shirt: 'plain', box: 'purple', keys: 1, cash: 75 }) },
  { places: [4, 10], parts: partsOf({ box: 'purple', cash: 30 }) },
  { places: [11, 30], parts: partsOf({ gold: 100 }) },
];
const prizeOf = (place: number) =>
  prizeAt([...prizes, { places: [1, Infinity], parts: partsOf({ gold: playedGold }) }], place);

const thisWeek = () => week.at(now());

const mustBeOpenTo = ({ level }: Player) => {
  if (level < cupRoom.minLevel) refuse('level', { level: cupRoom.minLevel });
  const { running, until } = cupWindow(now());
  if (!running) refuse('notRunning', { until });
};

const stateOf = ({ startsAt, endsAt }: { startsAt: number; endsAt: number }) =>
  now() < startsAt ? 'announced' : now() < endsAt ? 'running' : 'paid';

const viewOf = (player: Player): CupView => {
  const period = thisWeek();
  const cup = cupOf(period);
  const state = stateOf(cup);
  const entry = cupEntryOf(player.id, period);
  const place = cupPlaceOf(player.id, period);
  const { name, startsAt } = cupOf(week.at(period.endsAt));
  const here = online.everybody().filter(one => presenceOf(one).stadium === cupRoom.id).length;
  return {
    ...{
      edition: '355',
      ...cup,
      state,
      serverNow: now(),
      playedGold,
      treat,
      teams: [],
      next: { name, startsAt },
    },
    stadium: { id: cupRoom.id, fee: cupRoom.fee, prize: cupRoom.prize, online: here },
    rules: {
      joinPrice,
      ...cupPoints,
      robotHalf: true,
      minLevel: cupRoom.minLevel,
      tickets: cupTickets,
      teams: [],
    },
    prizes: prizes.map(({ places: [from, to], parts }) => ({ from, to, parts })),
    trophies: { places: trophyPlaces },
    me: entry
      ? {
          points: entry.points,
          wins: entry.wins,
          losses: entry.losses,
          place,
          ticketsLeft: entry.tickets,
          ticketsTotal: cupTickets,
        }
      : null,
    ...(state === 'paid' && {
      champion: { player: refOf(cupStandings(period)[0].who) },
      myPrize: place ? prizeOf(place) : undefined,
    }),
    locked: refusalIn(() => mustBeOpenTo(player)) ?? undefined,
  };
};

const ticketsOf = (player: string) => cupEntryOf(player, thisWeek())?.tickets ?? 0;

const addTickets = (player: string, amount: number) =>
  sql.run(
    'UPDATE cup_entries SET tickets = tickets + ? WHERE week = ? AND who = ?',
    amount,
    thisWeek().key,
    player,
  );

const whyNoPoints = ({ ticket, earns }: PlayerReport) => {
  if (!cupWindow(now()).running) return 'notJoined';
  return ticket ? !earns && 'sameOpponent' : 'noTickets';
};

const score = (report: PlayerReport) => {
  const { player, opponent, result } = report;
  const period = thisWeek();
  result.cupTicketsLeft = ticketsOf(player);
  result.noCupPoints = whyNoPoints(report) || undefined;
  if (result.noCupPoints || result.result === 'draw') return;
  const { points, wins, losses } = cupEntryOf(player, period)!;
  const won = result.result === 'win';
  const after = pointsAfter(points, won, opponent === null || isResident(opponent));
  sql.run(
    'UPDATE cup_entries SET points = ?, wins = ?, losses = ? WHERE week = ? AND who = ?',
    after,
    wins + Number(won),
    losses + Number(!won),
    period.key,
    player,
  );
  if (wins + losses === 0) count(player, 'cupsPlayed');
  Object.assign(result, { cupPoints: after - points, cupPlace: cupPlaceOf(player, period) });
};

/** Its stadium is nobody's home, so the XP is that of his own. */
export const payHomeXp = ({ player, earns, result }: PlayerReport, why: string) => {
  if (!earns || result.quit) return;
  const home = stadiums.find(stadium => isHome(stadium, playerOf(player).level))!;
  result.xp = Math.round(xpForWin[home.id] * (result.result === 'win' ? 1 : 0.5));
  const { levelUp } = grant(player, { xp: result.xp }, why);
  if (levelUp) result.levelUp = levelUp;
};

const cupMatch: Mode = {
  name: 'cup',
  terms: stadium =>
    stadium === cupRoom.id
      ? { fee: cupRoom.fee, prize: cupRoom.prize, xp: 0, counts: true }
      : refuse('unknownStadium'),
  admit(player) {
    mustBeOpenTo(player);
    if (!cupEntryOf(player.id, thisWeek())) refuse('notJoined');
  },
  ticket: {
    has: player => ticketsOf(player) > 0,
    take: player => addTickets(player, -1),
    giveBack: player => addTickets(player, 1),
  },
  rules: () => ({ kicksEach: 1 }),
  counter: player =>
    ticketsOf(player) > 0
      ? { kind: 'cup', n: cupTickets - ticketsOf(player) + 1, of: cupTickets }
      : undefined,
  search: { binding: true },
  ended({ id, players }) {
    for (const report of players.filter(({ result }) => result.result !== 'void')) {
      payHomeXp(report, `match:${id}`);
      score(report);
    }
  },
};

const payCup = (ended: Period) => {
  const period = week.at(ended.endsAt - 1);
  const due = sql.all<{ who: string }>(
    'SELECT who FROM cup_entries WHERE week = ? AND NOT paid LIMIT ?',
    period.key,
    paidAtOnce,
  );
  if (due.length === 0) return void tellMany(online.everybody(), 'notice', { kind: 'cupChanged' });
  const [standings, { name: cup }] = [cupStandings(period), cupOf(period)];
  for (const { who: player } of due) {
    sql.run('UPDATE cup_entries SET paid = 1 WHERE week = ? AND who = ?', period.key, player);
    const place = standings.findIndex(({ who }) => who === player) + 1;
    tell(player, 'notice', { kind: 'cupOver', name: cup, place: place || undefined });
    if (!place) continue;
    mail(player, 'cup.prize', { cup, place }, rewardOf(prizeOf(place)));
    mail(player, 'cup.treat', { cup }, rewardOf(treat));
    if (place <= trophyPlaces) honour(player, ended, { kind: 'goalrush', cup, place });
    if (place === 1) count(player, 'cupsWon');
  }
  return 'more';
};

const announce = () => {
  if (cupWindow(now()).running)
    tellMany(online.everybody(), 'notice', { kind: 'cupOpen', name: cupOf(thisWeek()).name });
};

const storiesOf = (period: Period): NewsItem[] => {
  const { name, startsAt, endsAt } = cupOf(period);
  const open: NewsItem = {
    id: `cup-open-${period.label}`,
    at: startsAt,
    kind: 'event',
    textKey: 'news.cupOpen',
    params: { name },
  };
  if (now() < endsAt) return [open];
  const player = refOf(cupStandings(period)[0].who);
  return [
    open,
    {
      id: `cup-won-${period.label}`,
      at: endsAt,
      kind: 'cup',
      textKey: 'news.cupWinner',
      params: { name: player.name, cup: name },
      player,
    },
  ];
};

export const cup: Family = {
  name: 'cup',
  tables: [entryTable],
  modes: [cupMatch],
  jobs: [
    afterEach(weekEnding(5 * dayMs), 'cupOpens', announce),
    afterEach(weekEnding(6 * dayMs), 'cup', payCup),
  ],
  status: () => ({ config: { cup: { minLevel: cupRoom.minLevel } } }),
  me({ id }) {
    const running = cupOf(thisWeek());
    const entry = cupEntryOf(id, thisWeek());
    return {
      cup: {
        ...running,
        state: stateOf(running),
        joined: entry !== undefined,
        ticketsLeft: entry?.tickets ?? cupTickets,
      },
    };
  },
  stories: (from, to) =>
    [to - weekMs, to].flatMap(at => storiesOf(week.at(at))).filter(({ at }) => at > from && at <= to),
  calls: {
    'GET /cup': ({ player }) => viewOf(player),

    'POST /cup/join': ({ player }) => {
      mustBeOpenTo(player);
      const repeat = cupEntryOf(player.id, thisWeek()) !== undefined;
      const wallet = charge(player.id, repeat ? {} : moneyOf(joinPrice), 'cup');
      sql.run(
        'INSERT OR IGNORE INTO cup_entries (week, who, points, tickets) VALUES (?, ?, ?, ?)',
        thisWeek().key,
        player.id,
        cupPoints.start,
        cupTickets,
      );
      return { cup: viewOf(player), wallet, stadium: cupRoom.id, repeat };
    },

    'GET /cup/board': ({ player, query }) => {
      const { before = 0 } = read(query, { before: optional(whole()) });
      const standings = cupStandings(thisWeek());
      const rowAt = (index: number): CupRow => {
        const { who, points } = standings[index];
        return { place: index + 1, player: refOf(who), points, prize: prizeOf(index + 1) };
      };
      const mine = standings.findIndex(({ who }) => who === player.id);
      const end = before + pageLength;
      return {
        rows: [...standings.keys()].slice(before, end).map(rowAt),
        me: mine < 0 ? null : rowAt(mine),
        next: standings.length > end ? String(end) : null,
      };
    },
  },
};
