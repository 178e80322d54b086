/*
 * Holds the English texts of reusable interface parts: clocks, chat, player cards, item tiles,
 * price and level dialogs, the 3D viewer and flags. Callers pass in values and get finished
 * strings, except in the price dialog, where a sentence comes back in three parts for styling.
 * Small helpers choose singular or plural, and `chips` and `coupons` are offered again through
 * `kit.amount`, so their output can be fed into the price sentences. The shared close word and the
 * club names come from neighbouring modules.
 */
import { twoDigits } from '../digits.ts';
import type { Value } from '../twin.ts';
import { clubNames } from './club-names.ts';
import { closeWord } from './shell.ts';

/**
 * Only exactly 1 is singular, so 0 gives "0 chips". The strict comparison is why this takes a
 * number and not a Value, as `coupons` does.
 */
const chips = (n: number) => (n === 1 ? '1 chip' : `${n} chips`);
const coupons = (n: number) => (n === 1 ? '1 coupon' : `${n} coupons`);

export const base = {
  clock: {
    // Only the seconds go through `twoDigits`; the minutes stay as given. Nothing carries over, so
    // 75 seconds must be split into 1 and 15 beforehand.
    short: (minutes: Value, seconds: Value) => `${minutes}:${twoDigits(seconds)}`,
    // The leading hours are not padded, while minutes and seconds both are, to keep their columns.
    long: (hours: Value, minutes: Value, seconds: Value) =>
      `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}`,
    days: (days: Value, hours: Value) => `${days} d ${hours} h`,
  },
  money: { gold: 'Gold', cash: 'Cash', getMore: 'Get more' },
  stat: {
    // Puts a plus before whatever comes, so it suits gains only; `diff` is the one for values that
    // may be negative.
    bonus: (n: Value) => `+${n}`,
    // 4 gives "+4", 0 stays "0" without a sign, and -2 brings its own minus.
    diff: (n: number) => (n > 0 ? `+${n}` : `${n}`),
  },
  presence: { free: 'In the lobby', busy: 'Busy', match: 'In a match', offline: 'Offline' },
  chat: {
    title: { public: 'Public chat', team: 'Team chat', private: 'Private chat' },
    tabs: { public: 'Public', team: 'Team', private: 'Private', close: closeWord },
    sub: { public: 'Players in your stadium', team: 'Your team only', private: 'Only the two of you' },
    write: 'Write a message',
    send: 'Send',
    max: (n: Value) => `${n} characters at most`,
    emptyPublic: 'Quiet in here. Say hello!',
    emptyTeam: 'Join a team to chat with your team mates.',
    findTeam: 'Find a team',
    emptyPrivate: 'No private chats yet. Tap a player’s name to write to them.',
    friends: 'Friends',
    offline: 'Chat needs a connection.',
    retry: 'Try again',
    back: 'All chats',
    you: 'You',
    level: (level: Value) => `Lv ${level}`,
    phrases: {
      gg: 'GG',
      luck: 'Good luck!',
      nice: 'Nice save',
      again: 'One more?',
      thanks: 'Thanks!',
      hi: 'Hello!',
    },
  },
  card: {
    level: (level: Value) => `Level ${level}`,
    winRate: (percent: Value) => `${percent}% wins`,
    noWinRate: 'New player',
    streak: (n: Value) => `${n} wins in a row`,
    matches: 'Matches',
    wins: 'Wins',
    rate: 'Win rate',
    message: 'Message',
    profile: 'Profile',
    loading: 'Loading…',
    failed: 'Could not load this player.',
    itsYou: 'This is you',
  },
  input: { clear: 'Clear' },
};

export const kit = {
  back: 'Back',
  level: 'Level',
  fans: 'fans',
  fansLabel: 'Fans',
  medals: 'medals',
  medalsLabel: 'Medals',
  leagueLabel: 'League',
  league: (league: Value) => `League #${league}`,
  ping: (ms: Value) => `${ms} ms`,
  offline: 'Offline',
  xp: 'XP to the next level',
  gain: (n: Value) => `+${n}`,
  // Expects the size of the loss as a positive number: 25 gives "−25", with a typographic minus. A
  // value that is already negative would show two signs.
  loss: (n: Value) => `−${n}`,
  state: { free: 'Available', busy: 'Busy', match: 'In a match', offline: 'Offline' },
  tile: {
    wearing: 'Wearing',
    yours: 'Yours',
    trying: 'Trying on',
    fresh: 'New',
    level: (level: Value) => `Level ${level}`,
    free: 'Free',
    count: (n: Value) => `×${n}`,
  },
  badges: {
    short: { new: 'New', captain: 'C', legend: 'L', silver: 'S', og: 'OG' },
    full: {
      new: 'New',
      captain: 'Captain shirt',
      legend: 'Legend shirt',
      silver: 'Silver numbered shirt',
      star1: 'Zorv Pass item',
      star2: 'Two stars',
      star3: 'One of one',
      og: 'OG: an item that is not sold any more',
    },
  },
  amount: {
    // These give the finished amounts that `notEnough` takes. Gold and cash read the same for 1
    // and for many, so they accept any Value, while chips and coupons need a real number.
    gold: (amount: Value) => `${amount} gold`,
    cash: (amount: Value) => `${amount} cash`,
    chips,
    coupons,
  },
  notEnough: {
    title: {
      gold: 'Not enough gold',
      cash: 'Not enough cash',
      chips: 'Not enough chips',
      coupons: 'Not enough coupons',
    },
    /** In three parts, because the middle one is shown in bold. */
    costs: (thing: string, amount: string, have: string) => [
      `${thing} costs `,
      amount,
      `. You have ${have}.`,
    ],
    // Same three parts as `costs`, with the bold amount in the middle. The outer parts carry the
    // spaces and the full stop, so they are joined with nothing between: "5 chips" and "2 chips"
    // give "You need ", "5 chips", ". You have 2 chips."
    need: (amount: string, have: string) => ['You need ', amount, `. You have ${have}.`],
    gift: (amount: string) => `A gift: ${amount}`,
    // The daily allowance comes first, then what remains of it; the subtraction is the caller's: 3
    // and 1 give "3 times every day · 1 left today".
    giftRule: (perDay: Value, left: Value) => `${perDay} times every day · ${left} left today`,
    takeGift: 'Take the gift',
    getMore: 'Get more',
    couponsWon: 'Coupons are won, not sold.',
    ok: 'OK',
  },
  levelRequired: {
    title: (level: Value) => `Opens at level ${level}`,
    titleWith: (thing: string, level: Value) => `${thing} · Level ${level}`,
    yourLevel: (level: Value) => `Your level: ${level}`,
    // Takes the distance, not the target: a player at level 4 facing level 7 needs 3, which gives
    // "3 more levels to go".
    left: (n: number) => (n === 1 ? '1 more level to go' : `${n} more levels to go`),
    how: 'Play and win matches to earn XP and level up.',
    playNow: 'Play now',
    gotIt: 'Got it',
    bet: {
      about: 'Bet cash on matches, host your own book with custom odds, and climb weekly Bet rankings.',
      perks: [
        'Pick match results with cash',
        'Host a book with custom odds',
        'Weekly Bet leaderboard prizes',
      ],
    },
    knockout: {
      about:
        'Compete in 8-player elimination brackets matched to your level tier for big cash and gear prizes.',
      perks: ['8-player live elimination cups', 'Matched to your level tier', 'Big cash and gear prizes'],
    },
    stadium: {
      // Here `about` is a function, but in `bet`, `knockout`, `topArena` and `teamCreate` it is a
      // plain string, so a dialog has to handle both forms. `fee` comes before `prize`, and both
      // are gold.
      about: (stadium: string, fee: Value, prize: Value) =>
        `Play in ${stadium} for ${fee} gold entry and win ${prize} gold per match plus higher league rewards.`,
      perks: ['Higher gold payout per win', 'Stronger rivals and XP', 'Bigger league rewards'],
    },
    topArena: {
      about:
        'Enter the elite Top Arena stadium for 360 gold wins, weekly and seasonal boards, and elite crowns.',
      perks: ['360 gold per match win', 'Weekly & seasonal Top Arena boards', 'Exclusive elite crowns'],
    },
    cup: {
      about: (cup: string) =>
        `Join ${cup} to play cup matches, earn points, and win exclusive trophies and rewards.`,
      perks: ['Play cup matches for points', 'Climb the cup standings', 'Win exclusive trophies & prizes'],
    },
    teamCreate: {
      about: 'Create your own club, design its crest, invite friends, and compete in team championships.',
      perks: ['Custom club name & crest', 'Private team chat & roster', 'Champions Tournament & team prizes'],
    },
    teamJoin: {
      // This entry has no `perks`, and neither have `item`, `publicChat` and `wheelBubble`, so a
      // dialog must not count on that list.
      about: (team: string, level: Value) =>
        `${team} requires at least level ${level} to join. Level up to join this team or pick another open team.`,
    },
    item: {
      about: (item: string, level: Value) =>
        `${item} unlocks at level ${level}. Reach that level to buy or equip it from the Locker.`,
    },
    publicChat: {
      about: (level: Value) =>
        `Public chat unlocks at level ${level} so players can chat and find matches together.`,
    },
    wheelBubble: {
      // `prize` opens the sentence, so its name should start with a capital.
      about: (prize: string, level: Value) =>
        `${prize} is a higher-level prize on this wheel and unlocks at level ${level}.`,
    },
  },
  ok: 'OK',
  cancel: 'Cancel',
};

export const stage = {
  view: (name: string) => `${name} in 3D: drag to turn`,
  hintTurn: 'Drag to turn',
  hintZoom: 'Drag to turn · pinch to zoom',
  // The angle is shown as given: a turn past the full circle reads "370°" unless the caller wraps
  // and rounds it first.
  turning: (degrees: Value) => `Turning · ${degrees}°`,
  front: 'Front',
  side: 'Side',
  back: 'Back',
  sides: 'Which side to look at',
  reset: 'Reset',
  zoom: 'Zoom',
  zoomIn: 'Zoom in',
  zoomOut: 'Zoom out',
};

/** Names of regions that the browser names too formally or not at all, and of the clubs with team crests. */
export const flags = {
  names: {
    xe: 'England',
    xs: 'Scotland',
    xw: 'Wales',
    xi: 'Northern Ireland',
    hk: 'Hong Kong',
    mo: 'Macau',
    pf: 'Tahiti',
    cd: 'DR Congo',
    cg: 'Congo',
    mm: 'Myanmar',
    ps: 'Palestine',
  },
  clubs: clubNames,
};
