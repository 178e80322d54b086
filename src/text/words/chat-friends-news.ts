/*
 * Holds the English words for the chat, the friend list, the news line and the news hub. Most
 * entries are fixed texts; the functions put in values that the caller has ready. Under
 * `news101.game` each function belongs to one kind of news and takes the whole record, whose
 * fields may be missing: `told` then writes "?", while an empty text stays empty unless the
 * function handles it first. The small helpers above that record name the stage of a cup, the
 * rules of a fun match and a tier.
 */
import { lockerNews } from '../../rules/people/news.ts';
import { asTheWinnerTells } from '../fun-result.ts';
import { told } from '../told.ts';
import type { Fields, Value } from '../twin.ts';
import { funVariantNames } from './fun-variants.ts';
import { closeWord } from './shell.ts';

/**
 * The functions under `ago` only add the unit: the caller works out the amount and chooses between
 * now, minutes, hours and days.
 */
export const chat101 = {
  tabs: {
    public: 'World',
    team: 'Team',
    private: 'Private',
    close: closeWord,
  },
  title: {
    public: 'World',
    team: 'Team',
    private: 'Private',
  },
  sub: {
    public: 'everyone in the game',
    team: 'your team only',
    private: 'only the two of you',
  },
  hint: 'a tap on a face or sticker sends it',
  sentFace: 'sent a face',
  sentSticker: 'sent a sticker',
  menu: {
    reply: 'Reply',
    profile: 'Profile',
    report: 'Report',
    why: 'Why are you reporting this line?',
    reasons: {
      abuse: 'Bad words',
      spam: 'Spam',
      cheat: 'Cheating',
      other: 'Something else',
    },
    done: 'Thanks. The team will look at it.',
  },
  reply: {
    to: (name: Value) => `Replying to ${name}`,
    cancel: 'Cancel reply',
    hidden: 'Message hidden',
    face: 'Face',
    sticker: 'Sticker',
    you: 'You',
    jump: 'Jump to original message',
  },
  faces: 'Faces',
  free: 'free',
  yours: 'yours',
  emptyPublic: 'No messages yet. Say hello, or tap a face.',
  emptyTeam: 'No messages yet. Say hello to your team.',
  emptyTalk: 'No messages yet. Say hello.',
  level: (n: Value) => `Level ${n}`,
  faceNames: ['Smile', 'Angry', 'Cry', 'Proud'],
  // The index starts at 0 and the label at 1. It has to be a number: with the text "2", the plus
  // would make "21".
  stickerName: (index: number) => `Sticker ${index + 1}`,
  ago: {
    now: 'now',
    min: (n: Value) => `${n} min`,
    hours: (n: Value) => `${n} h`,
    days: (n: Value) => `${n} d`,
  },
  open: 'Open the chat',
  game: {
    badge: 'Game',
    label: 'A message from the game',
  },
};

/**
 * The states `busy` and `match` show the same label; `inMatch` and the lower `busy` hold the words
 * that tell them apart.
 */
export const friends101 = {
  title: 'Friend List',
  count: (n: Value, limit: Value) => `${n} / ${limit}`,
  canPlay: (n: Value) => `${n} can play now`,
  rail: {
    friends: 'Friends',
    requests: 'Requests',
    recent: 'Recent',
    blocked: 'Blocked',
  },
  state: {
    free: 'AVAILABLE',
    busy: 'BUSY',
    match: 'BUSY',
    offline: 'Offline',
  },
  inMatch: 'in a match',
  busy: 'busy',
  challenge: 'Challenge',
  open: 'Open card',
  idPlaceholder: 'Friend’s ID',
  addId: 'Add ID',
  myId: (id: Value) => `My ID ${id}`,
  copied: 'Your ID is copied.',
  noId: 'Write your friend’s ID first.',
  yourOwnId: 'That is your own ID.',
  you: 'You',
  id: (id: Value) => `ID ${id}`,
  empty: 'No friends yet. Add one by their ID below.',
  emptyRequests: 'No friend requests right now.',
  emptyRecent: 'No recent players yet. Play a match first.',
  emptyBlocked: 'You have not blocked anyone.',
  incoming: 'wants to be friends',
  outgoing: 'waiting for an answer',
};

/** Counted back from the final. */
const cupStages = [
  'a round',
  'the final',
  'the semi-final',
  'the quarter-final',
  'the last 16',
  'the last 32',
  'the last 64',
];

/**
 * The words in brackets after a fun match, such as "2v2 · Windy". With an empty or missing format
 * the dot goes too, and "Windy" stands alone.
 */
const funRules = ({ format, variant }: Fields): string => {
  // A variant without a name here is shown as it came, so "moon" stays "moon"; a missing one
  // becomes an empty text, not "undefined".
  const name = funVariantNames[String(variant)] ?? variant ?? '';
  return format ? `${format} · ${name}` : `${name}`;
};

/**
 * Makes "gold" into "Gold". An empty word stays empty, and "?" stays as it is.
 */
const capital = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

/**
 * A cup's `round` counts back from the final: 1 is the final and 3 the quarter-final, also as the
 * text "3". A round of 0, one above 6 or no number at all reads "a round". In
 * `news.knockoutChampion`, `??` passes over only null and undefined, so an empty `winner` ends the
 * search and gives "A player", even where `name` is filled.
 */
export const news101 = {
  sub: 'what rolls on the lobby’s news line · newest on top',
  tag: 'Zorv News',
  title: 'News',
  open: 'Open',
  openPlayer: 'See the player',
  mail: 'Mail',
  news: 'News',
  game: {
    'news.game.cupSoon': (news: Fields) => told`${news.cup} starts in ${news.minutes} min. Join now.`,
    'news.game.cupCancelled': (news: Fields) =>
      told`${news.cup} is called off${Number(news.few) === 1 ? ': too few players' : ''}.`,
    'news.game.cupFinal': (news: Fields) => told`${news.cup} final: ${news.a} against ${news.b}.`,
    'news.game.cupResult': (news: Fields) =>
      told`${news.cup}, ${cupStages[Number(news.round)] ?? 'a round'}: ${news.winner} beat ${news.loser} ${news.goals}–${news.against}.`,
    'news.game.cupSudden': (news: Fields) => told`${news.cup} final goes to sudden death!`,
    'news.game.cupChampion': (news: Fields) =>
      news.winner ? told`${news.winner} wins ${news.cup}!` : told`${news.cup} ends with no champion.`,
    'news.game.leagueWinner': (news: Fields) => told`${news.winner} wins the ${news.league} this week.`,
    'news.game.topArenaStreak': (news: Fields) =>
      told`${news.player} won ${news.wins} in a row in Top Arena.`,
    'news.collectionFind': (news: Fields) => {
      // Without an item name there is nothing to build a sentence from, so the record's own text
      // is shown, or an empty one if that is missing too.
      if (!news.itemName) return String(news.text ?? '');
      const look = news.look ? ` (${news.look})` : '';
      // `||` is needed for the finder, since `told` would let an empty name through. A missing
      // tier or serial number reads "?".
      return told`${news.who || 'A player'} found ${news.itemName}${look} (${capital(String(news.tier ?? '?'))}) No. ${news.serial}!`;
    },
    'news.knockoutChampion': (news: Fields) =>
      `${(news.winner ?? news.name ?? news.player) || 'A player'} won The Knockout Cup!`,
    'fun.teamResultWin': (news: Fields) => {
      // The record keeps the score as home and away. Here it is needed from the winner's side:
      // with Leo away and winning, 1–3 becomes 3–1.
      const { winner, rival, score } = asTheWinnerTells(news);
      return told`${winner} won ${score} vs ${rival} (${funRules(news)})`;
    },
    'fun.teamResultLeft': (news: Fields) => {
      // This line opens with the player who left, so it takes the score from that side: Leo, who
      // led, "left at 3–1", although Omid counts as the winner.
      const { winner, rival, rivalScore } = asTheWinnerTells(news);
      return told`${rival} left at ${rivalScore} vs ${winner} (${funRules(news)})`;
    },
    'fun.teamResultDraw': (news: Fields) =>
      told`Draw ${news.homeScore}–${news.awayScore}: ${news.home} vs ${news.away} (${funRules(news)})`,
  },
};

/**
 * `rounds` begins with the final at index 0, whereas `cupStages` has it at 1, so the same round
 * number can't be used for both without a shift. `lockerStory` is a copy, so replacing its texts
 * leaves `lockerNews` unchanged.
 */
export const newsHubTexts = {
  sub: 'Events, cups & updates',
  featured: 'FEATURED',
  tabs: { all: 'All', events: 'Events', matches: 'Cups & Matches', updates: 'Updates' },
  catBadge: { events: 'EVENT', matches: 'CUP', updates: 'UPDATE' },
  emptyFilter: 'No stories in this category yet.',
  showAll: 'Show all news',
  cta: {
    cup: 'Open Cup',
    knockout: 'Open Knockout',
    locker: 'Open Locker',
    pass: 'Open Event',
    league: 'View League',
    ranks: 'View Rankings',
  },
  /** Counted back from the final. */
  rounds: ['Final', 'Semi-final', 'Quarter-final', 'Last 16', 'Last 32', 'Last 64'],
  headlines: {
    // The headlines are plain templates without the "?" of `told`, so the caller must have the
    // name: a missing one would read "undefined".
    cupSoon: (cup: string) => `${cup} — Kick-off Soon`,
    cupCancelled: (cup: string) => `${cup} Update`,
    cupFinal: (cup: string) => `${cup} — Grand Final`,
    // Takes the round as finished words, such as "Semi-final", not as a number.
    cupResult: (cup: string, round: string) => `${cup} · ${round}`,
    cupSudden: (cup: string) => `${cup} — Sudden Death!`,
    cupChampion: (cup: string) => `${cup} — Final Result`,
    leagueWinner: (league: string) => `${league} — Weekly Champion`,
    topArenaStreak: 'Top Arena — Hot Streak',
  },
  context: {
    cupSoon: 'Head to the cup arena before kick-off to take your place in the draw.',
    cupCancelled: 'Too few players came this time. Watch for the next cup: it is never far off.',
    cupFinal: 'Only two finalists remain. Open the bracket to see how they got there.',
    cupResult: 'Another match of the bracket is decided. See who goes through.',
    cupSudden: 'Nothing parts the finalists, so the final goes to sudden death: the next miss may settle it.',
    cupChampionWin: 'A new champion lifts the cup. The next one could be yours.',
    cupChampionNone: 'This cup ended without a champion. The next one starts afresh.',
    leagueWinner: 'The weekly boards are settled, and a new week of league matches has begun.',
    topArenaStreak: 'A winning run is under way in Top Arena. Who will end it?',
    updateLocker: 'Visit the locker to see the new gear.',
    defaultEvent:
      'Follow official Tavlo Zorv events, weekly cups, and major game updates right here in the News Hub.',
  },
  /** The texts of a story that a server may send in English only. */
  lockerStory: { ...lockerNews },
};
