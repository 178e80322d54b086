/*
 * Words for the weekly league: the group, tickets, strength, the ladder and the rankings. Small
 * counting helpers at the top give the singular or plural form and are reused by several entries,
 * some of which are simply the helper itself. The other functions build their text from their
 * arguments alone. Where a name or number may be absent, the sentence is made shorter instead of
 * showing a gap.
 */
import { ordinal } from '../ordinal.ts';
import type { Value } from '../twin.ts';

/**
 * Only exactly 1 takes the singular, so 0 reads "0 matches". Both forms are passed in because
 * adding an "s" would not do for "trophies" or "matches".
 */
const counted = (n: number, one: string, many: string) => `${n} ${n === 1 ? one : many}`;

const trophies = (n: number) => counted(n, 'trophy', 'trophies');
const matches = (n: number) => counted(n, 'match', 'matches');
const opponents = (n: number) => counted(n, 'opponent', 'opponents');

/** Only `you` is on a screen so far. What players read of their league stands in `league-screens.ts`. */
export const league = {
  rail: { league: 'My league', ladder: 'Ladder', ranks: 'Top league', cups: 'Cups' },
  weekEnds: 'Week ends',
  loading: 'Loading…',
  retry: 'Try again',
  offline: 'The league needs a connection. Practice works offline.',
  failed: 'Could not load the league. Try again.',
  play: 'Play a league match',
  title: 'Weekly league',
  // Before a group exists its size is null or left out, and that part is dropped; a size of 0 is
  // treated the same way.
  sub: (league: string, size?: number | null) =>
    size
      ? `${league} · group of ${size} · trophies from league matches only`
      : `${league} · trophies from league matches only`,
  noGroup: 'Your group forms with your first league match this week.',
  // The league's name is left out when there is none to give, and the sentence still stands.
  // `downZone` follows the same pattern.
  upZone: (n: Value, league?: string | null) => (league ? `Top ${n} go up to ${league}` : `Top ${n} go up`),
  downZone: (n: Value, league?: string | null) =>
    league ? `Last ${n} go down to ${league}` : `Last ${n} go down`,
  noMoves: 'Nobody moves up or down from this group this week.',
  trophies,
  played: matches,
  you: 'You',
  place: ordinal,
  level: (n: Value) => `★${n}`,
  // The trophies are shown in both cases, so a player without a place still sees what was won: 3
  // trophies give "You · 3 trophies".
  myPlace: (place: Value | null, won: number) =>
    place ? `You: ${place} · ${trophies(won)}` : `You · ${trophies(won)}`,
  myCounts: (played: number, met: number) => `${matches(played)} · ${opponents(met)}`,
  prizeReady: 'Place prizes: ready',
  // Both arguments are what is still lacking. With 2 and 1 it reads "Place prizes need 2 more
  // matches and 1 more opponent".
  prizeNeeds: (moreMatches: number, moreOpponents: number) => {
    // A need of 0 or below turns into `false` and is filtered out, so " and " stands only between
    // two real needs.
    const needs = [
      moreMatches > 0 && `${moreMatches} more ${moreMatches === 1 ? 'match' : 'matches'}`,
      moreOpponents > 0 && `${moreOpponents} more ${moreOpponents === 1 ? 'opponent' : 'opponents'}`,
    ].filter(Boolean);
    // An empty list means that nothing is lacking, and the text is then the same as `prizeReady`.
    return needs.length ? `Place prizes need ${needs.join(' and ')}` : 'Place prizes: ready';
  },
  prizeNeedsPlain: 'Place prizes need more league matches against different players this week.',
  tickets: 'League tickets today',
  ticketsLeft: (n: Value, of: Value) => `${n} of ${of} left`,
  ticketsNote: 'Everyone gets the same tickets. Other matches still give XP and gold.',
  // The plus is part of the text, so `n` must come as a positive number without a sign.
  bonusToday: (n: number) => (n === 1 ? '+1 bonus ticket today' : `+${n} bonus tickets today`),
  bridge: (n: number) =>
    n === 1
      ? '1 more match without a ticket gives a bonus ticket'
      : `${n} more matches without a ticket give a bonus ticket`,
  bridgeDone: 'No more bonus tickets today',
  newTickets: 'New tickets in',
  strength: 'Strength in this league',
  window: (low: Value, high: Value) => `window ${low} – ${high}`,
  // One of three texts for the same line; the caller compares the strength with the window and
  // picks between this, `strengthAbove` and `strengthInside`.
  strengthBelow: (yours: Value, countedAs: Value) =>
    `Yours: ${yours}. Here it counts as ${countedAs}: everyone is lifted to the league’s floor.`,
  // Names three figures, so the player sees the own strength, the cap and what is left of it in
  // this league.
  strengthAbove: (yours: Value, cap: Value, countedAs: Value) =>
    `Yours: ${yours}. Strength above ${cap} does not count here: it counts as ${countedAs}.`,
  strengthInside: (yours: Value) => `Yours: ${yours}. All of it counts here.`,
  // A streak without a bonus still gets a text: 3 wins with 10 give "3 wins in a row: +10%
  // trophies", 1 win with 0 gives "1 win in a row".
  streak: (n: number, bonus: number) =>
    bonus > 0 ? `${n} wins in a row: +${bonus}% trophies` : `${counted(n, 'win', 'wins')} in a row`,
  kit: (n: number) =>
    n === 1 ? 'Free league kit: 1 item in your locker' : `Free league kit: ${n} items in your locker`,
  lockNextWeek: 'Your level moved you to a new stadium. Its league starts for you next week.',
  ladderTitle: 'The ladder',
  ladderSub: 'Your level picks the stadium. Your week picks the league inside it.',
  levels: (low: Value, high: Value) => `Levels ${low}–${high}`,
  levelsUp: (level: Value) => `Level ${level}+`,
  players: (n: number) => counted(n, 'player', 'players'),
  opensAt: (n: Value) => `opens at ${n} active`,
  closedLeague: 'Not open yet',
  // Without a number, or with 0, the reason is left general instead of promising a count of
  // players.
  closedWhy: (n?: number | null) =>
    n ? `This league opens when ${n} players are active in its stadium.` : 'This league is not open yet.',
  floor: (n: Value) => `Floor: ${n}`,
  yours: 'Your league',
  yoursWhy: 'You play here this week.',
  // `window` is ready text that goes into the middle of the sentence, such as the one the `window`
  // entry makes.
  otherWhy: (league: string, window: string) => `${league}: ${window}, the strength that counts there.`,
  noteMoves: 'Up and down each week, inside your stadium',
  noteLevel: 'A new level moves you to the next stadium’s floor league at the week’s end',
  noteWindow: 'Window = the strength that counts in that league',
  ladderEmpty: 'The ladder is not up yet. Come back soon.',
  ranksTitle: { top: 'Top league ranking', league: 'My league ranking' },
  // Builds the line under the ranking's title from the league, the period and whether only friends
  // are shown.
  ranksSub: (league: string | null, period: string, friends: boolean) => {
    // Only the exact word 'week' means this week; any other period reads as last week.
    const when = period === 'week' ? 'this week' : 'last week';
    // With a league named, its name goes between the audience and the week: "Your friends in Gold
    // · trophies last week", for example.
    if (league) return `${friends ? 'Your friends' : 'Everyone'} in ${league} · trophies ${when}`;
    return friends ? 'Your friends · trophies' : `Trophies ${when}`;
  },
  boardType: { top: 'Top league', league: 'My league' },
  period: { week: 'This week', lastWeek: 'Last week' },
  who: { all: 'Everyone', friends: 'Friends' },
  boardEmpty: 'Nobody is on this board yet. Be the first!',
  boardEmptyFriends: 'None of your friends is on this board yet.',
  friendsAction: 'Find friends',
  notRanked: {
    top: 'You are not in the top league. Climb the ladder to get on this board.',
    league: 'You are not on this board yet. A league match puts you on it.',
  },
  more: 'Show more',
};
