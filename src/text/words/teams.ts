/*
 * Supplies the English texts for teams, the weekly clash, team mail and the rules on fees and
 * waiting. Screens read `teams` and `teamsRules` by section: fixed lines are strings, and lines
 * with names, numbers or times are functions. Mail takes its own path: the mail's kind is a key in
 * both `mail`, for the title, and `mailBody`, for the text, and the function found there fills
 * gaps in the data with general words. Two private tables turn reason codes into wording. The
 * caller picks the entry that fits the state, since the texts do not work out who won or which
 * stage the clash is in.
 */
import { ordinal } from '../ordinal.ts';
import { shirtLine } from '../prize-shirt.ts';
import type { Value } from '../twin.ts';
import { timeUntilWords, timeUntilWordsFloor } from '../unit-words.ts';

/** What the server's mail says about a team; any of it may be missing. */
export type TeamMail = {
  /**
   * The fallback follows the position in the sentence: "Your team" at the start, "your team"
   * further in. Most mail texts use `||`, so an empty name also counts as missing, but
   * 'teams.leftBehind' uses a parameter default, which replaces only undefined.
   */
  team?: string;
  /**
   * Read with `||`, so 0 shows as "?" just like a missing place.
   */
  place?: Value;
  /**
   * Shown as "?" when missing or 0, as with `place`.
   */
  division?: Value;
  /**
   * The number 1 gives "1 chest step" and 3 gives "3 chest steps". A missing count is read with
   * `??` and becomes 0.
   */
  steps?: Value;
  /**
   * Who did the removing; when missing or empty, the sentence starts with "The captain".
   */
  by?: string;
  /**
   * A code, not a text to show. 'teams.removed' looks it up in `removalReasons` and
   * 'teams.leftBehind' in `reasonsToStay`, so the same code can be known to one and not to the
   * other.
   */
  reason?: string;
  /**
   * Added in quotes after the reason, with its own leading space. An empty or missing note leaves
   * no gap and no quotes.
   */
  note?: string;
  /**
   * Like `week`, shown as "?" when missing or 0, so the prize sentence stays whole.
   */
  season?: Value;
  week?: Value;
  /**
   * Not put into a sentence here; like `tier`, it reaches `shirtLine` with the whole mail in
   * 'champions.prize'.
   */
  part?: string;
  tier?: string;
  /**
   * Read with `??`, so a real 0 is kept and only a missing amount becomes 0. `pays` works the same
   * way.
   */
  amount?: Value;
  pays?: Value;
};

/**
 * The values finish the phrase "Reason: …", so they start in lower case and have no full stop; the
 * mail adds it. For team Lions and code "rude", the body reads "The captain removed you from
 * Lions. Reason: rude to the team. You can join another team at once." An unknown or missing code
 * becomes "something else".
 */
const removalReasons: Record<string, string> = {
  inactive: 'not active',
  rude: 'rude to the team',
  cheat: 'cheating',
  noMatches: 'not playing team matches',
};

/**
 * Whole sentences built by functions, because the team's name stands at a different place in each.
 * The mail calls the entry with `?.`, so an unknown code gives undefined and `??` then picks the
 * general sentence. "full" for Lions gives "Lions has no place left. You can join another team, or
 * found one."
 */
const reasonsToStay: Record<string, (team: string) => string> = {
  full: team => `${team} has no place left.`,
  taken: team => `Another team here is called ${team} by now.`,
};

/**
 * `mail` and `mailBody` have the same set of keys, so a new kind of mail needs a title in one and
 * a text in the other. `place` is the imported `ordinal` function itself, so its input rules apply
 * here too.
 */
export const teams = {
  title: 'Teams',
  loading: 'Loading…',
  offline: 'Teams need a connection. Check your internet.',
  retry: 'Try again',
  trophies: 'trophies',
  level: (level: Value) => `Lv ${level}`,
  // Level 1 and below shut nobody out, so they read "any level"; 5 gives "level 5+". It takes a
  // plain number because of the comparison.
  minLevel: (level: number) => (level <= 1 ? 'any level' : `level ${level}+`),
  memberCount: (n: Value, max: Value) => `${n} / ${max} members`,
  division: (n: Value) => `Division ${n}`,
  place: ordinal,
  stars: (n: Value) => `${n} ★`,
  // Our stars come first; the function does not sort the two by size.
  starScore: (ours: Value, theirs: Value) => `${ours} ★ – ${theirs} ★`,
  now: 'now',
  readySpan: (from: string, to: string) => `${from}–${to}`,
  // `day` is a word ready to show, such as an entry of `days` below. That list starts on Sunday,
  // the same order as the numbers from Date.getDay().
  dayTime: (day: string, time: string) => `${day} ${time}`,
  days: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
  roles: { captain: 'Captain', manager: 'Manager', member: 'Member' },
  door: { open: 'Open', ask: 'Ask first', closed: 'Closed' },
  doorLine: { open: 'Open team', ask: 'Ask to join', closed: 'Closed team' },
  shapes: { shield: 'Shield', round: 'Round', diamond: 'Diamond', hex: 'Hex' },
  reward: {
    gold: (n: Value) => `${n} gold`,
    cash: (n: Value) => `${n} cash`,
    xp: (n: Value) => `${n} XP`,
    // Drops the number unless it is above 1, so 1 gives "an item" and 3 gives "3 items". 0 would
    // also read "an item", so an empty reward should not be passed.
    item: (n: number) => (n > 1 ? `${n} items` : 'an item'),
  },
  rail: {
    find: 'Find',
    create: 'Create',
    invites: 'Invites',
    home: 'Home',
    members: 'Members',
    requests: 'Requests',
    board: 'Board',
    chat: 'Chat',
    settings: 'Settings',
  },
  form: {
    name: 'Team name',
    namePlaceholder: 'Lions',
    slogan: 'Slogan',
    sloganPlaceholder: 'We never miss on Fridays',
    door: 'Who can join',
    minLevel: 'From level',
    crest: 'Crest',
    // Knows two colours, counted from 1: any number other than 1 gives "Second colour".
    colour: (n: number) => (n === 1 ? 'Main colour' : 'Second colour'),
    colourN: (n: Value) => `Colour ${n}`,
    nameEmpty: 'Give the team a name.',
    nameShort: (n: Value) => `At least ${n} letters.`,
    nameLong: (n: Value) => `At most ${n} letters.`,
  },
  find: {
    title: 'Find a team',
    sub: 'Team trophies = the best members’ trophies of the week + Team Clash stars',
    placeholder: 'Name of a team',
    filters: { all: 'All', open: 'Open to join', room: 'Has room', level: 'My level' },
    join: 'Join',
    ask: 'Ask to join',
    requested: 'Requested',
    requestedWhy: 'Your request is waiting for the captain or a manager.',
    closedWhy: 'This team is closed. Only an invite gets you in.',
    none: 'No team fits these filters.',
    // Quotes the search text exactly as given, including spaces at its ends.
    noneFor: (query: string) => `No team called “${query}”. Try another name, or start your own team.`,
    createOwn: 'Your own team?',
    createLine: 'Start your own: a name, a crest drawn by the game, open or ask first.',
    createBtn: 'Create a team',
    joined: (team: string) => `You are in ${team}!`,
    sent: (team: string) => `Request sent to ${team}.`,
  },
  create: {
    title: 'Create a team',
    sub: (gold: Value, level: Value) => `Costs ${gold} gold · from level ${level} · you become the captain`,
    button: 'Create',
    price: (gold: Value) => `${gold} gold`,
    needLevel: (level: Value) => `Creating a team opens at level ${level}.`,
    // Expects the shortfall, not the price: with a price of 500 and 420 in hand, pass 80 to get
    // "You need 80 more gold."
    needGold: (gold: Value) => `You need ${gold} more gold.`,
    done: (team: string) => `${team} is ready. Invite your friends!`,
  },
  invites: {
    title: 'Invites',
    sub: 'Teams that want you. Accepting one makes you a member at once.',
    none: 'No invites right now.',
    find: 'Find a team',
    from: (name: string) => `Invited by ${name}`,
    accept: 'Accept',
    decline: 'No thanks',
  },
  home: {
    clashTitle: 'Team Clash',
    versus: (team: string) => `Team Clash · against ${team}`,
    clashSoon: 'The weekly clash: sign up, one live duel each.',
    stateTag: {
      none: 'Not signed up',
      signup: 'Sign-up',
      drawn: 'Drawn',
      window: 'Live',
      settled: 'Over',
    },
    // Only "in" and "not" count as answers. Undefined, null and any other text fall through to the
    // line that asks the player to respond, so an unknown code never claims that he has answered.
    inLineup: (answer?: string | null) => {
      if (answer === 'in') return 'You are in the line-up and said “I’m in”.';
      if (answer === 'not') return 'You are in the line-up and said “Not this week”.';
      return 'You are in the line-up. Say if you can play.';
    },
    pickLineup: 'Pick the line-up',
    openClash: 'Open the clash',
    trophies: 'Trophies this week',
    notRanked: 'needs 3 who played',
    clashStars: 'Clash stars',
    findTeam: 'Find a team',
  },
  chest: {
    title: 'Team chest',
    step: (n: Value, total: Value) => `step ${n} of ${total} · counted per member`,
    // `reward` is a finished phrase, such as the "2 items" that `reward.item(2)` gives.
    next: (reward: string) => `Every member who played gets the opened steps · next: ${reward}`,
    full: 'Every step is open this week. Well played!',
  },
  members: {
    head: 'Members · trophies this week · ★ = the best 5 count',
    rule: (n: Value, max: Value) => `${n} / ${max} members · ★ = counts for the team this week`,
    counts: 'Counts for the team this week',
    notCounts: 'Does not count this week',
    invite: 'Invite',
    leave: 'Leave the team',
  },
  member: {
    makeManager: 'Make manager',
    makeMember: 'Make member',
    handOver: 'Make captain',
    handOverTitle: (name: string) => `Make ${name} the captain?`,
    handOverText: 'You become a manager. The captain can be handed over once a week.',
    handOverYes: 'Hand over',
    remove: 'Remove from the team',
    removeTitle: (name: string) => `Remove ${name} from the team?`,
    removeText: 'The trophies already counted stay with the team.',
    removeYes: 'Remove',
    cancel: 'Cancel',
  },
  requests: {
    // `door` is a key of `teams.door`, not its label. Only "ask" lets new requests in by this
    // wording, so both other settings explain the list as requests left from before the change.
    sub: (door: string) =>
      door === 'ask'
        ? 'Players who asked to join. Accept or refuse each one.'
        : 'Players who asked to join before the door changed.',
    onlyLeaders: 'The captain and the managers answer join requests.',
    none: 'Nobody is waiting.',
    accept: 'Accept',
    refuse: 'Refuse',
    accepted: (name: string) => `${name} is in the team.`,
    refused: (name: string) => `Request of ${name} refused.`,
  },
  board: {
    // Only the division is passed in. How many teams go up and down is part of the text and has to
    // follow the league rule by hand.
    sub: (n: Value) => `Division ${n} · the top 2 go up, the bottom 2 go down`,
    ends: 'Week ends in',
    none: 'No team is on this board yet.',
    unranked: 'needs 3 who played',
  },
  settings: {
    save: 'Save',
    saved: 'Saved.',
    nothing: 'Nothing changed.',
    onlyLeaders: 'Only the captain or a manager changes the team.',
  },
  invite: {
    title: (team: string) => `Invite to ${team}`,
    sub: 'Type a name, or pick one of your friends.',
    placeholder: 'Name of a player',
    friends: 'Your friends',
    found: 'Found',
    noFriends: 'No friends to invite yet. Look for a name above.',
    noneFound: (query: string) => `Nobody called “${query}”.`,
    button: 'Invite',
    sent: 'Invited',
    sentWhy: 'The invite is waiting for an answer.',
    already: 'Already in your team.',
    done: (name: string) => `Invite sent to ${name}.`,
    onlyLeaders: 'Only the captain or a manager invites players.',
    inOther: (name: string) => `${name} is already in another team.`,
  },
  leave: {
    title: (team: string) => `Leave ${team}?`,
    text: 'Your trophies of this week stay with the team.',
    lastText: 'You are the last member: the team closes.',
    yes: 'Leave',
    stay: 'Stay',
    done: (team: string) => `You left ${team}.`,
  },
  duel: {
    waiting: 'Not played yet',
    called: 'Starting…',
    playing: 'Playing now',
    done: 'Played',
    // The result is chosen by the caller, not worked out from the score. `won`, `lost` and `draw`
    // put our goals first, so a defeat reads "Lost 1 : 3".
    won: (ours: Value, theirs: Value) => `Won ${ours} : ${theirs}`,
    lost: (ours: Value, theirs: Value) => `Lost ${ours} : ${theirs}`,
    draw: (ours: Value, theirs: Value) => `Level ${ours} : ${theirs}`,
    walkover: 'Walkover',
    walkoverWin: 'Won by walkover',
    walkoverLoss: 'Lost by walkover',
    // For a duel decided because the opponent was not ready; `refusedUs` is the mirror case. Both
    // still take our score first.
    refusedThem: (ours: Value, theirs: Value) => `Won ${ours} : ${theirs} · he would not play`,
    refusedUs: (ours: Value, theirs: Value) => `Lost ${ours} : ${theirs} · not ready in time`,
    missed: 'Never met at the same time',
  },
  answer: {
    in: 'I’m in',
    not: 'Not this week',
    none: 'No answer yet',
    inBtn: 'I’m in',
    notBtn: 'Not this week',
  },
  lineup: {
    title: 'Line-up',
    sub: (clash: string, players: Value, subs: Value) =>
      `${clash} · ${players} players and up to ${subs} substitutes`,
    sign: 'Sign the team up',
    signed: 'Signed up',
    players: 'Players',
    subs: 'Substitutes',
    emptyPlace: 'Empty place',
    emptySub: 'No substitute',
    subPlace: (n: Value) => `S${n}`,
    // Lower case because it is made to sit inside a sentence: put into `pickTitle`, place 2 gives
    // "Who plays place 2?" `subPlace` is the short label instead, such as "S1".
    placeN: (n: Value) => `place ${n}`,
    subN: (n: Value) => `substitute ${n}`,
    notSent: 'Not sent yet',
    notSaved: 'Not saved yet',
    notSavedLine: 'Changed: press “Sign the team up” to send it.',
    // Takes the number of places still empty, not the number filled: with 3 places and 1 chosen,
    // pass 2. At 0 it would say "0 player places are still empty.", so the line belongs only where
    // something is missing.
    needStarters: (n: number) =>
      n === 1 ? 'One player place is still empty.' : `${n} player places are still empty.`,
    pickTitle: (place: string) => `Who plays ${place}?`,
    pickSub: 'A player who already has a place swaps with this one.',
    hasPlace: (n: Value) => `place ${n}`,
    trophiesWeek: (n: Value) => `${n} trophies this week`,
    leaveEmpty: 'Leave it empty',
    onlyLeaders: 'The captain and the managers pick the line-up.',
    closed: 'Sign-up is closed for this week.',
    loadingWhy: 'The line-up is still loading.',
    myAnswer: 'Can you play this week?',
    // Expects the wording of the answer, such as "Not this week", not the code "not".
    nowSaid: (answer: string) => `Your answer: ${answer}`,
    saidIn: 'You are in. See you on the pitch!',
    saidNot: 'Next week, then.',
    howTitle: 'How it works',
    how1: (players: Value, subs: Value) =>
      `${players} players and up to ${subs} substitutes, place against place.`,
    how2: 'Each named player says “I’m in” or “Not this week”.',
    how3: 'No answer: the next substitute who said yes moves up.',
    cardNote: 'Tap a place to change it.',
    pickNote: 'Trophies show who is in form this week.',
  },
  clash: {
    title: 'Team Clash',
    versus: (ours: string, theirs: string) => `This week: ${ours} – ${theirs}`,
    rail: { week: 'This week', lineup: 'Line-up', history: 'History', rules: 'Rules' },
    state: {
      // This group has the same five stages as `home.stateTag`, but the entries differ in shape:
      // `none` and `signup` take the closing time, `drawn` takes start and end, `window` takes the
      // end only, and `settled` is a plain string. A caller cannot treat them all alike.
      none: (when: string) => `Not signed up · sign-up closes ${when}`,
      signup: (when: string) => `Signed up · sign-up closes ${when}`,
      drawn: (from: string, to: string) => `One live duel each · ${from} to ${to}`,
      window: (to: string) => `Live now · one live duel each · until ${to}`,
      settled: 'This week’s clash is over',
    },
    clock: { signup: 'Sign-up closes in', starts: 'Starts in', ends: 'Window closes in' },
    stars: 'Stars',
    final: 'Final score',
    // A fragment in lower case, meant to follow other text on the same line.
    bonusLine: (n: Value) => `the clash’s winner +${n}`,
    twoTeams: (n: Value) => `${n} teams`,
    against: (team: string) => `against ${team}`,
    starScore: (ours: Value, theirs: Value) => `${ours} ★ – ${theirs} ★`,
    duelN: (n: Value) => `Duel ${n}`,
    tag: { live: 'Live', over: 'Over', next: 'Next' },
    score: (ours: Value, theirs: Value) => `${ours} : ${theirs}`,
    vs: 'vs',
    nobody: 'Nobody',
    isReady: 'Ready',
    notReady: 'Not ready',
    ready: 'Ready',
    readyIsOn: 'Ready · tap to stop',
    readyOn: 'Ready! The game brings you together when your opponent is ready too.',
    readyOff: 'Ready is off.',
    readyFrom: (when: string) => `Ready opens when the window starts, ${when}.`,
    readyClosed: 'The clash window is closed.',
    myReadyTime: 'Your ready time',
    minutes: (n: Value) => `${n} min`,
    theyWereReady: (name: string) => `${name} was ready`,
    notYet: 'not yet',
    waitingFor: 'One is ready, waiting for the other',
    startsWhenBoth: 'Starts when both are ready',
    // Joins two finished pieces with a dot and adds no words of its own; an empty piece would
    // leave the dot hanging.
    starsLine: (a: string, b: string) => `${a} · ${b}`,
    // `time` is the time left as ready text. The 0 : 3 is fixed here, in `refusalThem` and in
    // `rules.refusal`, so a change of that score touches all three.
    refusalUs: (time: string) =>
      `Your opponent is ready: be ready within ${time}, or the duel is lost 0 : 3.`,
    refusalThem: (name: string, time: string) => `${name} must be ready within ${time}, or you win 3 : 0.`,
    subs: 'Substitutes',
    noSubs: 'none named',
    lineupHead: 'The line-up · place against place',
    noLineup: 'No line-up yet. The captain or a manager picks it.',
    noLineupLeader: 'No line-up yet. Pick 3 players and up to 2 substitutes.',
    pickLineup: 'Pick the line-up',
    youAreIn: (n: Value) => `You are in the line-up, place ${n}`,
    signupWhen: (when: string) => `Sign-up closes ${when}.`,
    // Both moments come as finished text; the function neither formats them nor checks their
    // order.
    windowWhen: (from: string, to: string) =>
      `The duels: ${from} to ${to}. You can keep playing other matches.`,
    toTeam: 'To the team',
    historySub: 'Your team’s last clashes',
    weekN: (n: Value) => `Week ${n}`,
    noHistory: 'No clash played yet.',
    won: 'Won',
    lost: 'Lost',
    level: 'Level',
    rules: {
      title: 'Rules',
      signup: (players: Value, subs: Value) =>
        `Sign-up: the captain or a manager names ${players} players and up to ${subs} substitutes.`,
      window: 'The window: one live duel per named player, place against place.',
      // `seconds` is shown with a bare "s", so it must really be in seconds: 20 gives "both get a
      // 20 s call".
      ready: (seconds: Value) =>
        `Ready is a switch: when both players are ready and free, both get a ${seconds} s call, then the duel starts.`,
      // Four values of one type, so the order matters and the compiler cannot catch a mix-up: win
      // by two or more, win by one, loss by one, bonus. For 3, 2, 1, 1 it gives "win by 2+ = 3 ·
      // win by 1 = 2 · loss by 1 = 1 · the clash’s winner +1". The goal margins themselves are
      // fixed in the text.
      stars: (big: Value, small: Value, close: Value, bonus: Value) =>
        `Stars: win by 2+ = ${big} · win by 1 = ${small} · loss by 1 = ${close} · the clash’s winner +${bonus}.`,
      // Minutes come first as arguments although the sentence names the stars first: 10 and 2 give
      // "you win 2 ★ after 10 ready minutes".
      walkover: (minutes: Value, stars: Value) =>
        `He never comes: you win ${stars} ★ after ${minutes} ready minutes.`,
      refusal: (minutes: Value) =>
        `Online but not ready for ${minutes} min next to a ready opponent: lost 0 : 3.`,
      missed: (stars: Value) => `Both came at different times and never met: ${stars} ★ each.`,
      subs: 'From the window’s half on, a ready substitute may replace a starter who was never ready.',
      player: 'Most stars in a won clash: the Player of the clash prize.',
    },
  },
  call: {
    title: 'Your duel starts!',
    // When the name is not known, `someone` fits this place: "Against your opponent · duel 2."
    against: (name: string, n: Value) => `Against ${name} · duel ${n}. Stay in the game.`,
    someone: 'your opponent',
    open: 'See the clash',
  },
  notice: {
    // The person comes first and the team second; both are plain strings, so a swap would go
    // unnoticed.
    invite: (name: string, team: string) => `${name} invited you to ${team}. See it under Team → Invites.`,
    joined: (team: string) => `You are in ${team}!`,
  },
  mail: {
    'teams.invite': ({ team }: TeamMail) => `Invite to ${team || 'a team'}`,
    'teams.weekPrize': ({ team, place }: TeamMail) =>
      `Team prize: ${team || 'your team'}, place ${place || '?'}`,
    'teams.chest': ({ team }: TeamMail) => `Team chest: ${team || 'your team'}`,
    'teams.clashPlayer': ({ team }: TeamMail) => `Player of the clash: ${team || 'your team'}`,
    'teams.removed': ({ team }: TeamMail) => `Kicked from ${team || 'your team'}`,
    'teams.leftBehind': ({ team }: TeamMail) => `${team || 'Your team'} couldn’t come with you`,
    'champions.prize': ({ team, place }: TeamMail) =>
      `Champions Tournament: ${team || 'your team'}, place ${place || '?'}`,
    'champions.bet': ({ team }: TeamMail) => `Champions bet won: ${team || 'the champion'}`,
  },
  mailBody: {
    'teams.invite': ({ team }: TeamMail) => `${team || 'A team'} wants you. Open Team → Invites to answer.`,
    'teams.weekPrize': ({ team, place, division }: TeamMail) =>
      `${team || 'Your team'} finished place ${place || '?'} in division ${division || '?'} last week. Well played!`,
    'teams.chest': ({ team, steps }: TeamMail) =>
      `${team || 'Your team'} opened ${steps === 1 ? '1 chest step' : `${steps ?? 0} chest steps`} last week. Here is your share.`,
    'teams.clashPlayer': ({ team }: TeamMail) =>
      `You won the most stars for ${team || 'your team'} in a won clash.`,
    'teams.removed': ({ by, team, reason, note }: TeamMail) =>
      `${by || 'The captain'} removed you from ${team || 'the team'}. Reason: ${removalReasons[reason ?? ''] ?? 'something else'}.${note ? ` “${note}”` : ''} You can join another team at once.`,
    'teams.leftBehind': ({ team = 'Your team', reason }: TeamMail) =>
      `${reasonsToStay[reason ?? '']?.(team) ?? `${team} can’t be the name of a team here.`} You can join another team, or found one.`,
    'champions.prize': (mail: TeamMail) =>
      `${mail.team || 'Your team'} finished place ${mail.place || '?'} in Champions Tournament (Season ${mail.season || '?'}, Week ${mail.week || '?'}). Here is your prize.${shirtLine(mail)}`,
    'champions.bet': ({ team, amount, pays }: TeamMail) =>
      `You backed ${team || 'the champion'} with ${amount ?? 0} gold and won ${pays ?? 0} gold!`,
  },
};

/**
 * The fee texts describe one flow: the gold is held with a request, and comes back on refusal,
 * withdrawal or expiry. Change that rule and `feeLine`, `feeHeld`, `withdrawn` and `waiting.sub`
 * all need a look.
 */
export const teamsRules = {
  feeLine: (gold: Value, days: Value) =>
    `Joining a team costs ${gold} gold. With an ask-first team the gold waits with your request and comes back if it is declined, withdrawn or not answered in ${days} days.`,
  feeHeld: (gold: Value) => `${gold} gold is held until the team answers.`,
  // `until` is the moment the wait ends, not its length. The words are worked out when this is
  // called, and the returned string does not count down, so a screen that stays open has to ask
  // again.
  waitLine: (until: number) =>
    `You left a team recently. You can join a new team in ${timeUntilWords(until)}.`,
  clashFrozen:
    'Teams are locked from the Team Clash sign-up close until the Clash ends: no joining, leaving or removing.',
  withdraw: 'Withdraw request',
  // The second sentence appears only if gold really comes back: 0 gives just "Request to Lions
  // withdrawn.", while 50 adds "50 gold is back."
  withdrawn: (team: string, gold: number) =>
    gold > 0 ? `Request to ${team} withdrawn. ${gold} gold is back.` : `Request to ${team} withdrawn.`,
  waiting: {
    rail: 'Waiting',
    title: 'Waiting requests',
    sub: 'Teams that have not answered yet. The gold comes back if a request is declined, withdrawn or runs out.',
    none: 'You are waiting for no team.',
    find: 'Find a team',
  },
  // Takes an end moment like `waitLine`, but goes through the floor variant of the time words. A
  // caller can pass `now` to have several rows count from the same moment.
  expiresIn: (until: number, now?: number) => `Runs out in ${timeUntilWordsFloor(until, now)}`,
  feeHeldRow: (gold: Value) => `${gold} gold held`,
  newThisWeek: 'Counts for the team from next week',
  newTag: 'New',
};
