import type { Value } from '../twin.ts';

const counted = (n: number, one: string, many: string) => `${n} ${n === 1 ? one : many}`;

/** What the server tells about a piece of news; any of it may be missing. */
export type NewsDetails = {
  text?: string | null;
  textFa?: string | null;
  name?: string;
  cup?: string;
  league?: string;
  team?: string;
  n?: Value;
  season?: Value;
  winner?: string;
  player?: string;
};

export const social = {
  phrases: {
    gg: 'GG',
    goodLuck: 'Good luck!',
    rematch: 'One more?',
    niceSave: 'Nice save!',
    wow: 'Wow!',
    thanks: 'Thanks!',
  },
  where: {
    free: 'In the lobby',
    busy: 'Busy',
    searching: (mode: string) => `Looking for a match · ${mode}`,
    match: 'In a match',
    matchAt: (mode: string) => `In a match · ${mode}`,
    offline: 'Offline',
    offlineSince: (when: string) => `Offline · ${when}`,
  },
  modes: { league: 'League', cup: 'Weekly cup', clash: 'Team Clash' },
  when: {
    now: 'just now',
    min: (n: Value) => `${n} min ago`,
    hours: (n: Value) => `${n} h ago`,
    yesterday: 'yesterday',
    days: (n: Value) => `${n} days ago`,
  },
  friends: {
    title: 'Friends',
    sub: (n: number, online: Value) => `${counted(n, 'friend', 'friends')} · ${online} online`,
    rail: { friends: 'Friends', requests: 'Requests', recent: 'Recent', add: 'Add', blocked: 'Blocked' },
    requestsTitle: 'Friend requests',
    requestsSub: 'Who wants to join you, and who you asked',
    recentTitle: 'Recent players',
    recentSub: 'The players you met last',
    addTitle: 'Add a friend',
    addSub: 'Find a player by name',
    blockedTitle: 'Blocked players',
    blockedSub: 'They cannot write to you or play you',
    empty: 'No friends yet. Add a friend by name, or from a player you just played.',
    emptyAction: 'Add a friend',
    emptyRequests: 'No requests right now.',
    emptyRecent: 'Nobody here yet. Play a match and your opponent shows up.',
    emptyRecentAction: 'Play',
    emptyBlocked: 'You have blocked nobody.',
    emptySearch: 'Write at least 2 letters of a name.',
    noMatch: 'No player by that name. Check the spelling.',
    searchAction: 'Search',
    searchAgain: 'Search again',
    search: 'Name of a player',
    incoming: 'Wants to be your friend',
    outgoing: 'Waiting for the answer',
    accept: 'Accept',
    decline: 'Decline',
    cancel: 'Cancel',
    add: 'Add',
    sent: 'Sent',
    friend: 'Friend',
    unblock: 'Unblock',
    message: 'Message',
    more: 'More',
    result: { win: 'You won', loss: 'You lost', draw: 'Draw', void: 'No result' },
    loadFailed: 'Could not load your friends.',
    retry: 'Try again',
    offline: 'Friends need a connection.',
  },
  card: {
    addFriend: 'Add friend',
    accept: 'Accept',
    requestSent: 'Request sent',
    waiting: (name: string) => `Waiting for ${name} to answer`,
    unblock: 'Unblock',
    profile: 'Profile',
    more: 'More',
    mute: 'Mute in chat',
    unmute: 'Unmute in chat',
    report: 'Report',
    block: 'Block',
    remove: 'Remove friend',
    reportTitle: (name: string) => `Report ${name}`,
    reportSub: 'Why? We look at every report.',
    reasons: {
      abuse: 'Rude or hateful',
      name: 'Bad name',
      cheat: 'Cheating',
      other: 'Something else',
    },
    blockTitle: (name: string) => `Block ${name}?`,
    blockText:
      'You will not see their messages, they cannot write to you, and you are never paired with them. They leave your friends.',
    removeTitle: (name: string) => `Remove ${name} from your friends?`,
    removeText: 'You can ask again later.',
    yesBlock: 'Block',
    yesRemove: 'Remove',
    no: 'Cancel',
  },
  done: {
    asked: (name: string) => `Friend request sent to ${name}`,
    friends: (name: string) => `${name} is now your friend`,
    declined: 'Request declined',
    removed: (name: string) => `${name} is no longer your friend`,
    cancelled: 'Request cancelled',
    blocked: (name: string) => `${name} is blocked`,
    unblocked: (name: string) => `${name} is unblocked`,
    muted: (name: string) => `You will not see ${name} in chat`,
    unmuted: (name: string) => `You see ${name} in chat again`,
    reported: 'Thank you. We will look at it.',
  },
  notice: {
    friendRequest: (name: string) => `${name} wants to be your friend`,
    friendAccepted: (name: string) => `${name} accepted your friend request`,
    mail: 'You have new mail',
  },
  profile: {
    title: 'Player',
    level: 'Level',
    wins: 'Wins',
    winRate: 'Win rate',
    bestStreak: 'Best streak',
    matches: 'Matches',
    goals: 'Goals',
    saves: 'Saves',
    league: (league: string, place?: Value | null) => (place ? `${league} · place ${place}` : league),
    trophiesWeek: (n: Value) => `${n} trophies this week`,
    vs: (name: string) => `You against ${name}`,
    h2h: (wins: number, losses: number, draws?: number | null) =>
      [
        counted(wins, 'win', 'wins'),
        counted(losses, 'loss', 'losses'),
        ...(draws ? [counted(draws, 'draw', 'draws')] : []),
      ].join(' · '),
    lastWon: (mine: Value, theirs: Value, when: string) => `Last: won ${mine} : ${theirs}, ${when}`,
    lastLost: (mine: Value, theirs: Value, when: string) => `Last: lost ${mine} : ${theirs}, ${when}`,
    lastDraw: (mine: Value, theirs: Value, when: string) => `Last: draw ${mine} : ${theirs}, ${when}`,
    neverPlayed: 'You have not played each other yet.',
    friend: 'Your friend',
    blocked: 'Blocked',
    loading: 'Loading…',
    failed: 'Could not load this player.',
    retry: 'Try again',
  },
  chat: {
    friendTag: 'friend',
    publicLevel: (level: Value) => `Public chat opens at level ${level}. Private chat works now.`,
    connecting: 'Connecting to the chat…',
    replaced: 'The chat is open in another tab.',
    useHere: 'Use chat here',
  },
  news: {
    title: 'News',
    sub: 'What goes on in the game',
    today: 'Today',
    yesterday: 'Yesterday',
    date: (moment: number) =>
      new Date(moment)
        .toLocaleDateString('en-GB', { weekday: 'short', day: 'numeric', month: 'short' })
        .replace(',', ''), // older browsers put one after the weekday
    unread: 'New',
    empty: 'No news right now. Big wins, cups and updates show up here.',
    emptyAction: 'Back to the lobby',
    failed: 'Could not load the news.',
    retry: 'Try again',
    more: 'Show older news',
    offline: 'News needs a connection.',
    texts: {
      'news.update': ({ text }: NewsDetails) => ({
        title: 'Game update',
        text: text ?? 'A new version is here.',
      }),
      'news.maintenance': ({ text }: NewsDetails) => ({
        title: 'Short break',
        text: text ?? 'The game will be back soon.',
      }),
      'news.passOpen': ({ season }: NewsDetails) => ({
        title: 'A new Zorv Pass',
        text: `Season ${season} has begun. Play matches and win new rewards, tier by tier.`,
      }),
      'news.cupOpen': ({ name, text }: NewsDetails) => ({
        title: `${name || 'The weekly cup'} is open`,
        text: text ?? 'Join the cup and play for points this week.',
      }),
      'news.cupWinner': ({ name, cup, text }: NewsDetails) => ({
        title: `${name || 'A player'} wins the ${cup || 'weekly cup'}`,
        text: text ?? 'Congratulations!',
      }),
      'news.leagueTop': ({ name, league, text }: NewsDetails) => ({
        title: `${name || 'A player'} tops the ${league || 'league'}`,
        text: text ?? 'A great week.',
      }),
      'news.streak': ({ name, n, text }: NewsDetails) => ({
        title: `${name || 'A player'}: ${n || 'many'} wins in a row`,
        text: text ?? 'Who stops the run?',
      }),
      'news.clash': ({ team, text }: NewsDetails) => ({
        title: `${team || 'A team'} wins the Team Clash`,
        text: text ?? 'Well played, team.',
      }),
      'news.knockoutChampion': ({ winner, name, player }: NewsDetails) => ({
        title: 'Knockout Champion!',
        text: `${winner || name || player || 'A player'} won The Knockout Cup!`,
      }),
    },
    fallbackTitle: 'News',
  },
};
