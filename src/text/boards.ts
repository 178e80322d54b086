/*
 * Holds the English words for the leaderboards, from headings and column titles to the mails that
 * bring prizes. Fixed texts are strings; texts with values in them are functions, which expect
 * names, dates and places ready to read. Code such as `boardCountdownText` reaches them through
 * `textCatalogue.boards`, where a change of language writes over the texts in place, so a text
 * taken out earlier stays in the old language.
 */
import { ordinal } from './ordinal.ts';
import type { Value } from './twin.ts';

export const boards = {
  title: 'Leaderboards',
  rail: {
    league: 'League',
    toparena: 'Top Arena',
    wincoin: 'Win Coin',
    season: 'Hall of Fame',
  },
  leagues: {
    second: 'Second League',
    first: 'First League',
    prime: 'Prime League',
    master: 'Master League',
  },
  fans: 'Fans',
  medals: 'Medals',
  streak: 'Streak',
  toparena: 'Top Arena',
  wincoin: 'Win Coin',
  hallOfFame: 'Hall of Fame',
  pastSeasons: 'Past Seasons',
  myGroup: 'My Group',
  ladder: 'League Ladder',
  pages: {
    league: {
      group: 'My Group',
      ladder: 'Ladder',
    },
    toparena: {
      week: 'Weekly',
      season: '4-Week Season',
    },
    wincoin: {
      week: 'Weekly',
      season: 'Season',
    },
    season: {
      hof: 'Hall of Fame',
      past: 'Past Seasons',
    },
  },
  scope: {
    all: 'All players',
    friends: 'Friends',
  },
  endsIn: 'Ends in',
  seasonEndsIn: 'Season ends in',
  // `boardCountdownText` calls this only from one full day on, with hours and minutes as the
  // clock: 90,060 seconds give 1, "01:01" and so "1 d 01:01". Below a day it shows hours, minutes
  // and seconds without this text.
  clockDays: (days: Value, clock: Value) => `${days} d ${clock}`,
  cols: {
    rank: 'Rank',
    player: 'Player',
    level: 'Lv',
    prize: 'Prize',
    medals: 'Medals',
    matches: 'M',
    gd: 'GD',
    winCoin: 'Win Coin',
    points: 'Points',
    medalsBreakdown: 'G / S / B',
    wins: 'Wins',
  },
  line: {
    group: (n: Value) => `Your group of ${n} this week.`,
    up: (n: Value, league: Value) => `Top ${n} go up to ${league}`,
    down: (n: Value) => `Last ${n} go down`,
    byMail: 'Prizes come by mail',
    // The bounds are printed in the order given and not sorted, so the lower one has to come
    // first.
    window: (low: Value, high: Value) => `Balanced window: ${low}–${high}`,
    // Each pair is what the player has, then what is needed: 3, 10, 2, 5 gives "Matches 3/10 ·
    // Opponents 2/5". All four have the same type, so the compiler won't notice a swap.
    eligibility: (matches: Value, needMatches: Value, opponents: Value, needOpponents: Value) =>
      `Eligibility: Matches ${matches}/${needMatches} · Opponents ${opponents}/${needOpponents}`,
    ticketsLeft: (n: Value, of: Value) => `Tickets ${n}/${of}`,
    ladder: 'Four stadiums, seven leagues. Climb into the Top Arena at Level 40.',
    toparenaWeek: (n: Value) => `Weekly medals in the Top Arena (League #7). Top ${n} get prizes by mail.`,
    toparenaSeason: '4-week Top Arena season podium and medal race.',
    wincoinWeek: (n: Value) => `Coins won in Open matches this week. Top ${n} get prizes by mail.`,
    wincoinSeason: 'Coins won in Open matches across the 4-week season.',
    hallOfFame: 'All-time Hall of Fame weights: Top Arena, League, Goal Rush and Open Win Coin.',
    pastSeasons: 'Podium finishers from past 4-week Top Arena seasons.',
    friends:
      'You and your friends. The prize is what each would win on the whole board; first among 3 or more friends also wins gold.',
  },
  // The English needs no name, but the parameter keeps the place of the argument that callers may
  // pass.
  you: (_name: Value) => 'You',
  notTop: (n: Value) => `not in the top ${n} yet`,
  noScore: 'not on this board yet',
  empty: 'Nobody is on this board yet. Win a match to be the first.',
  emptyFriends: 'None of your friends is on this board yet.',
  off: 'Comes later',
  failed: 'The board could not load.',
  offline: 'Leaderboards need the internet.',
  retry: 'Try again',
  loading: 'Loading…',
  // Wants the bare number, "place 3", while the mails below put the place before the noun and so
  // need "3rd".
  trophy: (place: Value) => `Trophy for place ${place}`,
  held: 'Holds this cup now',
  prizeInfo: 'All rewards for this rank',
  prizeTitle: 'Rewards',
  // A step of one place shows a single number: 4 and 4 give "#4", 4 and 10 give "#4–10". The
  // comparison is strict, so both ends must be of one type; 4 and "4" would give "#4–4".
  ladderPlaces: (from: Value, to: Value) => (from === to ? `#${from}` : `#${from}–${to}`),
  boxPrize: (colour: Value) => `${colour} box`,
  currencies: {
    gold: 'Gold',
    cash: 'Cash',
    coupons: 'Coupons',
    chips: 'Chips',
    keys: 'Keys',
  },
  arena: {
    watch: 'You can watch this board now.',
    need: 'To play in the Top Arena:',
    // The needed level comes first and the player's own second, the other way round from
    // `eligibility`: 40 and 37 give "Reach level 40 (you: 37)."
    needsLevel: (level: Value, have: Value) => `Reach level ${level} (you: ${have}).`,
    open: 'The Top Arena is open for you: every League match there counts.',
  },
  help: {
    title: 'Leagues & Medals',
    text: 'Seven leagues across the stadiums, finishing at the Top Arena (Level 40+). Each week you play in a 20-player group for Medals, with GD as tiebreaker. Complete your weekly matches and opponents for prizes and promotion.',
    ok: 'Got it',
  },
  boardNames: {
    league: 'League',
    fans_day: 'Fans – Daily',
    fans_week: 'Fans – Weekly',
    fans_total: 'Fans – All-time',
    streak_park: 'Streak – Park',
    streak_pro: 'Streak – Pro',
    streak_champion: 'Streak – Champion',
    toparena_score: 'Top Arena – Score',
    toparena_streak: 'Top Arena – Streak',
    toparena_wins: 'Top Arena – Wins',
  },
  ordinal: (n: number) => ordinal(n),
  // Has no preposition of its own, so it fits behind the "in" that `fanLeagueBody` adds; `dayOf`
  // brings its "on" along.
  weekOf: (date: Value) => `the week of ${date}`,
  dayOf: (date: Value) => `on ${date}`,
  boxAsCash: (colour: Value) => `Your prize is a ${colour} box, paid as cash until boxes come.`,
  boxColours: {
    purple: 'purple',
    yellow: 'yellow',
    red: 'red',
  },
  // Tiers are matched exactly, in lower case. Whatever is neither `legend` nor `captain` gets the
  // silver text, so a new tier needs a line here before the last return.
  shirtNote: (tier: string) => {
    if (tier === 'legend') return 'Your Legend shirt is in your locker.';
    if (tier === 'captain') return 'Your Captain shirt is in your locker.';
    return 'Your silver shirt is in your locker.';
  },
  shirtPrize: {
    plain: 'Silver shirt',
    legend: 'Legend shirt',
    captain: 'Captain shirt',
  },
  legend: 'Legend',
  mail: {
    fanLeagueTitle: (league: Value, place: Value) => `${league}: ${place} place`,
    // An empty period drops the "in" together with it, and the sentence closes right after the
    // league. Pass an empty string and not undefined, which would be printed as a word if it were
    // joined in elsewhere.
    fanLeagueBody: (league: Value, place: Value, period: string) =>
      `You finished ${place} in the ${league}${period && ` in ${period}`}. Here is your prize.`,
    boardTitle: (board: Value, place: Value) => `${board}: ${place} place`,
    // Adds only a space before the period, unlike `fanLeagueBody`, so the period must read well
    // straight after "board", as "on 3 May" does.
    boardBody: (board: Value, place: Value, period: string) =>
      `You finished ${place} on the ${board} board${period && ` ${period}`}. Here is your prize.`,
    friendsTitle: 'First among your friends!',
    arenaOpenTitle: 'The Top Arena is open for you',
    arenaOpenBody: (level: Value, gold: Value) =>
      `You reached level ${level}: the Top Arena's doors are open. Here are ${gold} gold to start.`,
    arenaPrizeTitle: (board: Value, place: Value) => `${board}: ${place} place`,
    arenaPrizeBody: (board: Value, place: Value, season: Value) =>
      `You finished ${place} on ${board} in Season ${season}. Here is your prize.`,
    seasonTitle: (place: Value) => `Top Arena Season: ${place} place`,
    // The season goes in as a full phrase, such as "Season 3", because the sentence doesn't supply
    // the word. `arenaPrizeBody` does, and wants just the number.
    seasonBody: (season: Value, place: Value) =>
      `You finished ${place} in ${season} of the Top Arena. Here is your prize.`,
    friendsBody: (board: Value) => `You beat all your friends on the ${board} board. Here is your gold.`,
  },
};
