/*
 * Runs the weekly Champions Tournament for players. A finished match adds points to the player's
 * row for the week and team, in the pool or in the final, depending on the phase. The page and the
 * boards are worked out from those rows and the residents' points, and bets are taken between pool
 * and final. When the final ends, a job ranks the finalists, mails prizes, hands out honours,
 * stores the champion and settles the bets. The phase follows from the clock alone, so nothing has
 * to be switched from one to the next.
 */
import { dayMs, type Period, season, week, weekEnding, weekMs } from '../../src/rules/calendar.ts';
import {
  type ChampionsBoardRow,
  type ChampionsRow,
  type ChampionsTeam,
  type ChampionsView,
  championsBoards,
  championsRules,
} from '../../src/rules/competitions/champions.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text, whole } from '../frame/fields.ts';
import { afterEach, isOwed } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { charge } from '../players/ledger.ts';
import { refOf } from '../players/refs.ts';
import { onceASecond } from '../players/residents.ts';
import { mail } from '../rewards/mail.ts';
import { findTeam, membershipOf, membersOf, playersOf, type TeamRow, tellChanged } from '../teams/roster.ts';
import { honour } from './boards/fame.ts';
import { weeksOf } from './boards/rankings.ts';
import { endOf, finalOf, phaseAt, tableOf } from './champions-table.ts';
import { partsOf, rewardOf, trophyPlaces } from './prizes.ts';

const { minBet, maxBet, betOdds, pointsPerson, pointsRobot } = championsRules;
const shownLeaders = 20;
const shownOnBoard = 50;

const prizes = [
  partsOf({ box: 'purple', cash: 100, gold: 500 }),
  partsOf({ cash: 50, gold: 250 }),
  partsOf({ cash: 25, gold: 100 }),
  partsOf({ gold: 100 }),
];

type Bet = { player: string; team: string; amount: number };

const thisWeek = () => week.at(now());
const phaseNow = () => phaseAt(now(), thisWeek());
const betsOf = (period: Period) =>
  sql.all<Bet>('SELECT player, team, amount FROM champions_bets WHERE week = ?', period.key);
/**
 * The whole return, stake included, rounded down to whole gold. A bet of 100 that pays 300 is a
 * gain of 200.
 */
const paysFor = (amount: number) => Math.floor(amount * betOdds);
const emblemOf = ({ id, name, club, crest }: TeamRow): ChampionsTeam => ({
  id,
  name,
  club,
  crest: JSON.parse(crest),
});
const isFinalist = (team: string) => finalOf(tableOf(thisWeek())).some(one => one.team.id === team);

/**
 * A week belongs to the season in which it starts. One that starts 14 days after its season is 14
 * / 7 + 1 = week 3.
 */
const numbersOf = (period: Period) => {
  const { label, startsAt } = season.at(period.startsAt);
  return { season: Number(label), week: (period.startsAt - startsAt) / weekMs + 1 };
};

/** The champion is stored, since the team may close later. For weeks before this server existed it is worked out. */
const championOf = (period: Period): ChampionsTeam => {
  // The row holds the whole emblem as JSON and not just an id, so name and crest stay as they were
  // at the crowning.
  const kept = sql.one<{ team: string }>('SELECT team FROM champions WHERE week = ?', period.key);
  return kept ? JSON.parse(kept.team) : emblemOf(finalOf(shownTable(period))[0].team);
};

/** The table for screens, worked out once a second at most. Prizes and refusals need `tableOf`, which is exact. */
const shownTable = (period: Period) =>
  onceASecond('championsTable', period, () =>
    tableOf(period).map(one => ({ ...one, members: membersOf(one.team).length })),
  );

const viewOf = (player: string): ChampionsView => {
  const [period, phase] = [thisWeek(), phaseNow()];
  const table = shownTable(period);
  const final = phase === 'signup' || phase === 'pool' ? [] : finalOf(table);
  const bets = betsOf(period);
  const myBet = bets.find(bet => bet.player === player);
  const member = membershipOf(player);
  const mine = table.find(({ team }) => team.id === member?.team.id);
  const myShare = mine?.shares.find(({ who }) => who === player);
  // `index` is the place in whichever list is being mapped, so `rank` is the pool's place among
  // the leaders and the final's among the finalists. `includes` and `===` compare identity, which
  // works because `finalOf` hands back the table's own objects.
  const rowOf = (one: (typeof table)[number], index: number): ChampionsRow => ({
    rank: index + 1,
    team: emblemOf(one.team),
    members: one.members,
    pool: one.pool,
    final: one.final,
    finalist: final.includes(one),
    me: one === mine,
    myBet: myBet?.team === one.team.id ? myBet.amount : 0,
    totalBet: bets.reduce((sum, { team, amount }) => sum + (team === one.team.id ? amount : 0), 0),
  });
  const [phaseEndsAt, last] = [endOf(phase, period), week.at(period.startsAt - 1)];
  const champion = phase === 'over' ? championOf(period) : undefined;
  // Undefined until there is a champion, so before that the bet shows what it could pay.
  const isLost = champion && champion.id !== myBet?.team;
  // `day` counts from 1: 26 hours into the week is day 2. A team for which nobody has played has
  // no row in the table and takes the place after the last one, which is 25 if the table has 24
  // teams.
  return {
    on: true,
    ...numbersOf(period),
    phase,
    phaseEndsAt,
    rules: championsRules,
    prizes,
    day: Math.floor((now() - period.startsAt) / dayMs) + 1,
    secondsLeft: Math.ceil((phaseEndsAt - now()) / 1000),
    leaders: table.slice(0, shownLeaders).map(rowOf),
    finalists: final.map(rowOf),
    champion,
    lastChampion: { team: championOf(last), ...numbersOf(last) },
    myTeam: member
      ? {
          team: emblemOf(member.team),
          rank: (mine ? table.indexOf(mine) : table.length) + 1,
          pool: mine?.pool ?? 0,
          final: mine?.final ?? 0,
          finalist: final.some(one => one === mine),
          inRoster: member.joinedAt < endOf('pool', period),
          myPoints: myShare ? myShare.pool + myShare.final : 0,
        }
      : undefined,
    myBet: myBet && { team: myBet.team, amount: myBet.amount, pays: isLost ? 0 : paysFor(myBet.amount) },
    canBet: phase === 'bets' && !myBet,
  };
};

/**
 * All teams, or the members of the player's own. That team and its members are there from the start, with 0 points. The
 * team then stands last, as on the cup's page. From the final on, the finalists lead the week's teams in its order, or
 * the champion could stand behind a team that was better in the pool.
 */
const boardOf = (board: (typeof championsBoards)[number], player: string): ChampionsBoardRow[] => {
  // A season's board strings the tables of its weeks together, so a team may come up once for each
  // week. `add` sums its points.
  const tables = weeksOf((board.startsWith('round') ? week : season).at(now())).flatMap(tableOf);
  const myTeam = membershipOf(player)?.team;
  const ofTeams = board.endsWith('team');
  const hasFinal = board === 'round_team' && ['final', 'over'].includes(phaseNow());
  // Only the week's team board gets here, so `tables` is a single table in pool order, as
  // `finalOf` needs it.
  const finalists = hasFinal ? finalOf(tables).map(({ team }) => team.id) : [];
  const scores = new Map<string, number>();
  // Called without points, it puts someone on the board at 0, or leaves the score they already
  // have unchanged.
  const add = (id: string, { pool, final } = { pool: 0, final: 0 }) =>
    scores.set(id, (scores.get(id) ?? 0) + pool + final);

  if (ofTeams) {
    for (const one of tables) add(one.team.id, one);
    // Added after the others, so that the stable sort keeps a team with 0 points at the very end.
    if (myTeam) add(myTeam.id);
  } else if (myTeam) {
    for (const member of membersOf(myTeam)) add(member.player);
    // Whoever has left the team stays on its board with what they have won for it.
    for (const { team, shares } of tables)
      for (const share of team.id === myTeam.id ? shares : [])
        if (scores.has(share.who) || share.pool + share.final > 0) add(share.who, share);
  }
  // The ids come from `tableOf`, which skips teams it can't find, or from a current membership.
  // That is why the team is taken to exist.
  const teamOf = (id: string) => {
    const team = findTeam(id)!;
    return { team: emblemOf(team), members: membersOf(team).length };
  };
  const standings = [...scores].sort(([, a], [, b]) => b - a);
  // Ranks are given once the finalists have been put in front. The cut comes after that and spares
  // the player's own row, which may so follow rank 50 with rank 73.
  return [
    ...finalists.map(id => [id, scores.get(id)!] as const),
    ...standings.filter(([id]) => !finalists.includes(id)),
  ]
    .map(([id, score], index) => ({ id, score, rank: index + 1, me: id === (ofTeams ? myTeam?.id : player) }))
    .filter(({ rank, me }) => rank <= shownOnBoard || me)
    .map(({ id, ...row }) => ({ ...row, ...(ofTeams ? teamOf(id) : { player: refOf(id) }) }));
};

const crown = (ended: Period) => {
  // `endsAt` itself is no longer part of the period, so the week is looked up by the last
  // millisecond before it.
  const period = week.at(ended.endsAt - 1);
  const final = finalOf(tableOf(period));
  for (const [index, { team, shares }] of final.entries()) {
    const place = index + 1;
    // A row with 0 points is enough to be in `shares`. Whoever joined after the pool, or has no
    // row for this team and week, gets nothing.
    const roster = membersOf(team).filter(
      ({ player, joinedAt }) => joinedAt < endOf('pool', period) && shares.some(({ who }) => who === player),
    );
    for (const { player } of roster) {
      // Asked by player, week and place before anything is sent, as the guard against paying the
      // same place twice when a week is crowned again.
      if (!isOwed(player, 'champions', period, place)) continue;
      mail(
        player,
        'champions.prize',
        { team: team.name, place, ...numbersOf(period) },
        rewardOf(prizes[index]),
      );
      if (place <= trophyPlaces) honour(player, ended, { kind: 'champions', place, with: team.name });
    }
    if (place <= trophyPlaces && isOwed(team.id, 'champions', period, place)) {
      honour(team.id, ended, { kind: 'champions', place });
      tellChanged(playersOf(team));
    }
  }
  const [{ team: champion }] = final;
  // A week that is crowned again replaces its row, so the later result is the one that is shown.
  sql.run(
    'INSERT OR REPLACE INTO champions (week, team) VALUES (?, ?)',
    period.key,
    JSON.stringify(emblemOf(champion)),
  );
  // `isOwed` stands last in the condition, so it is only asked for bets that have won. The other
  // bets get no mail: their gold was taken when they were placed.
  for (const { player, team, amount } of betsOf(period))
    if (team === champion.id && isOwed(player, 'championsBet', period))
      mail(
        player,
        'champions.bet',
        { team: champion.name, amount, pays: paysFor(amount) },
        { gold: paysFor(amount) },
      );
};

/** Also without points: whoever has played for a finalist gets its prize. */
const score = (player: string, points: number) => {
  const [period, phase, member] = [thisWeek(), phaseNow(), membershipOf(player)];
  if (!member) return;
  // Members who came after the pool score nothing in the final, so a finalist gains nothing from
  // late arrivals.
  const inFinal = phase === 'final' && member.joinedAt < endOf('pool', period);
  if (phase !== 'pool' && !inFinal) return;
  // Makes the row at the first match and adds to it later. With 6 points in the pool, a win worth
  // 3 in the final leaves pool 6 and final 3. Members of teams outside the final get points here
  // too, but `tableOf` blanks them.
  sql.run(
    `INSERT INTO champions_points (week, team, who, pool, final) VALUES (?, ?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET pool = pool + excluded.pool, final = final + excluded.final`,
    period.key,
    member.team.id,
    player,
    inFinal ? 0 : points,
    inFinal ? points : 0,
  );
};

export const champions: Family = {
  name: 'champions',
  tables: [
    `CREATE TABLE champions_points (
      week TEXT NOT NULL,
      team TEXT NOT NULL,
      who TEXT NOT NULL REFERENCES players,
      pool INTEGER NOT NULL,
      final INTEGER NOT NULL,
      PRIMARY KEY (week, team, who)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE champions_bets (
      week TEXT NOT NULL,
      player TEXT NOT NULL REFERENCES players,
      team TEXT NOT NULL,
      amount INTEGER NOT NULL,
      PRIMARY KEY (week, player)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE champions (week TEXT PRIMARY KEY, team TEXT NOT NULL) STRICT, WITHOUT ROWID`,
  ],
  jobs: [afterEach(weekEnding(championsRules.finalDay * dayMs), 'champions', crown)],
  me() {
    // The lobby's plate has no words for Monday: it names the pool play, and counts down to its start.
    const phase = phaseNow();
    // The signup ends at the very moment the pool begins, so the countdown is right under either
    // name.
    const phaseEndsAt = endOf(phase, thisWeek());
    return { champions: { phase: phase === 'signup' ? 'pool' : phase, phaseEndsAt } };
  },
  hears: {
    matchEnded({ players }) {
      for (const { player, opponent, earns, result } of players) {
        // A match skipped here leaves no row at all. A defeat does leave one, with 0 points, and
        // that row counts for the prize.
        if (!earns || result.quit) continue;
        const ofWin = opponent === null || isResident(opponent) ? pointsRobot : pointsPerson;
        score(player, result.result === 'win' ? ofWin : 0);
      }
    },
    wantsToLeaveTeam({ team }) {
      // The finalists hold their members from the betting day until the final is over. This rule
      // leaves all other teams alone.
      if (['bets', 'final'].includes(phaseNow()) && isFinalist(team))
        refuse('championsLocked', { until: endOf('final', thisWeek()) });
    },
  },
  calls: {
    'GET /champions': ({ player }) => viewOf(player.id),

    'GET /champions/board/:board': ({ player, params }) => ({
      on: true,
      rows: boardOf(read(params, { board: oneOf(...championsBoards) }).board, player.id),
    }),

    'POST /champions/bet': ({ player, body }) => {
      const { team, amount } = read(body, { team: text(), amount: whole(minBet, maxBet) });
      if (phaseNow() !== 'bets') refuse('closed');
      if (!isFinalist(team)) refuse('notFound');
      // The key is week and player, so a second bet changes nothing, even if it names another team
      // or amount. It is answered with the wallet as it is, and nothing is charged.
      const repeat =
        sql.run(
          'INSERT OR IGNORE INTO champions_bets VALUES (?, ?, ?, ?)',
          thisWeek().key,
          player.id,
          team,
          amount,
        ) === 0;
      return { wallet: charge(player.id, repeat ? {} : { gold: amount }, 'championsBet'), repeat };
    },
  },
};
