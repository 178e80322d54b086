/*
 * Turns a refusal code into the sentence the player reads. An entry is either a finished string or
 * a function of the refusal's details, so code that looks one up has to tell the two apart before
 * showing it. The functions pick out only the fields they need and still give a full sentence when
 * a field is absent. Moments pass through `timeUntilWords` and currencies through `currencyName`,
 * so raw values of these never reach the text. The `satisfies` at the end makes a missing or
 * unknown code a compile error, while each entry keeps its own narrower type.
 */
import type { RefusalCode } from '../../rules/refusals.ts';
import { currencyName, timeUntilWords } from '../unit-words.ts';

/** The fields of the server's refusal that its text reads; `until` is a moment, `retryAfter` are seconds. */
export type ErrorDetails = {
  /**
   * Tested by truthiness wherever it is read, so 0 counts the same as no moment and picks the
   * sentence without a time.
   */
  until?: number;
  /**
   * Printed as it comes with " s" behind it, so it has to be ready for display; nothing here
   * rounds it or turns it into minutes.
   */
  retryAfter?: number;
  /**
   * Compared with fixed words such as 'rival' or 'invited'. The type is a plain string, so the
   * compiler does not catch a misspelt reason: it quietly gets the entry's general sentence.
   */
  reason?: string;
  /**
   * Useful only together with `currency`; one without the other gives the general "Not enough
   * money."
   */
  missing?: number;
  currency?: string;
  level?: number;
  league?: number;
  /**
   * Read by `max` and `watchFull`, whereas `full` and `fans` read `limit`. Mixing the two up still
   * compiles, but the number drops out of the sentence.
   */
  max?: number;
  limit?: number;
  field?: string;
};

/**
 * Kept outside the object because two codes share it: `notRunning` uses it directly, and `closed`
 * calls it when the cup is the reason. Both therefore read the same.
 */
const notRunning = ({ until }: ErrorDetails) =>
  until ? `The cup is not running. It starts in ${timeUntilWords(until)}.` : 'The cup is not running.';

/** What the player reads for each refusal of the server, and for the two that the page makes itself. */
export const errors = {
  // The value 'shown' marks a price that differs from the one on screen, which the player can
  // solve by looking again. Any other field name would mean nothing to a player, so it is not
  // printed.
  badRequest: ({ field }: ErrorDetails) =>
    field === 'shown'
      ? 'The price has changed. Look at the new one first.'
      : 'Something went wrong with that. Try again.',
  login: 'You were logged out. Try again.',
  // Only the reason 'cupQueueOnly' tells the player what to do instead; other reasons, or none,
  // give the plain refusal.
  forbidden: ({ reason }: ErrorDetails) =>
    reason === 'cupQueueOnly' ? 'In the Cup, matches start from the Cup queue.' : 'You cannot do that.',
  notFound: 'Not found. It may be gone.',
  server: 'Server problem. Try again later.',
  // With `retryAfter` 30 this reads "Too many tries. Wait 30 s."; with 0 or nothing it says "Wait
  // a moment", so "Wait 0 s." cannot appear.
  tooMany: ({ retryAfter }: ErrorDetails) =>
    retryAfter ? `Too many tries. Wait ${retryAfter} s.` : 'Too many tries. Wait a moment.',
  off: 'This is switched off for now. Try again later.',
  // The sentence already has "in about" before the time, so `timeUntilWords` has to give a bare
  // length of time. The same holds for the other entries that put "in" or "for" before it.
  maintenance: ({ until }: ErrorDetails) =>
    until
      ? `The server is having a short break. Back in about ${timeUntilWords(until)}.`
      : 'The server is having a short break. Try again soon.',
  tooOld: 'A new version of the game is out. Please update.',
  badSecret: 'This phone’s player is not known any more. A new guest starts.',
  tooManyGuests: 'Too many new players from here today. Try again tomorrow.',
  badLogin: 'Wrong user name or password.',
  // Without a moment the player is still told that the lock ends, only not when.
  locked: ({ until }: ErrorDetails) =>
    until
      ? `Too many wrong tries. Try again in ${timeUntilWords(until)}.`
      : 'Too many wrong tries. Try again later.',
  badName: 'That name is too short, too long or has signs that are not allowed.',
  wordFilter: 'That word is not allowed.',
  taken: 'That name is taken.',
  tooSoon: ({ until }: ErrorDetails) =>
    until ? `Not yet. You can do this again in ${timeUntilWords(until)}.` : 'Not yet. Try again later.',
  badCode: 'Wrong recovery code.',
  weakPassword: 'Pick a longer password.',
  hasAccount: 'This player already has an account.',
  // Both parts must be there, since an amount without its currency, or the reverse, would leave a
  // hole in the sentence. A `missing` of 0 also takes the general text, which avoids "You need 0
  // more".
  insufficient: ({ missing, currency }: ErrorDetails) =>
    missing && currency ? `You need ${missing} more ${currencyName(currency)}.` : 'Not enough money.',
  // The level is checked before the reason, because both detailed sentences print it. A 'rival'
  // refusal without a level therefore gives "Needs a higher level."
  level({ level, reason }: ErrorDetails) {
    if (!level) return 'Needs a higher level.';
    // With level 5, reason 'rival' gives "That player needs level 5 to play here."; any other
    // reason gives "Needs level 5.", which is about the reader.
    return reason === 'rival' ? `That player needs level ${level} to play here.` : `Needs level ${level}.`;
  },
  // League 0 is treated like no league, so only a non-zero number is shown.
  league: ({ league }: ErrorDetails) =>
    league ? `Opens at League ${league}.` : 'Reach a higher league to unlock this.',
  itemLocked: ({ level }: ErrorDetails) =>
    level ? `Opens at level ${level}.` : 'This item is not for sale to you yet.',
  expired: 'This item has run out. Renew it first.',
  // With `max` 5 it reads "That is the most: 5."; 0 or no number gives the sentence without one.
  max: ({ max }: ErrorDetails) => (max ? `That is the most: ${max}.` : 'That is the most you can have.'),
  // Covers anything that can be closed, with the cup as a special case.
  closed({ until, reason }: ErrorDetails) {
    // Must come before the general answer: with a moment present, that one would say "closed"
    // instead of naming the cup. `until` is handed on so the start time is kept.
    if (reason === 'cupOff') return notRunning({ until });
    return until
      ? `This is closed right now. It opens in ${timeUntilWords(until)}.`
      : 'This is closed right now.';
  },
  unknownStadium: 'That stadium is not known.',
  unknownMode: 'That game mode is not known.',
  inQueue: 'You are already looking for a match.',
  inMatch: 'You are already in a match.',
  already: 'Already done.',
  alreadyCollected: 'Already collected.',
  // A limit of 20 gives "Full: the limit is 20."
  full: ({ limit }: ErrorDetails) => (limit ? `Full: the limit is ${limit}.` : 'It is full.'),
  self: 'You cannot do that to yourself.',
  blocked: 'You cannot do that: one of you blocked the other.',
  // Here the time says how long the silence lasts, hence "for" and not "in"; `banned` does the
  // same.
  muted: ({ until }: ErrorDetails) =>
    until ? `You cannot chat for ${timeUntilWords(until)}.` : 'You cannot chat right now.',
  banned: ({ until }: ErrorDetails) =>
    until ? `This account is blocked for ${timeUntilWords(until)}.` : 'This account is blocked.',
  offline: 'That player is offline.',
  busy: 'That player is busy.',
  noTeam: 'You are not in a team.',
  // The reason 'invited' changes whom the sentence is about: the invited player instead of the
  // reader. `teamCooldown` uses the same word in the same way.
  inTeam: ({ reason }: ErrorDetails) =>
    reason === 'invited' ? 'That player is already in a team.' : 'You are already in a team.',
  role: 'Your role in the team cannot do this.',
  captainStays: 'The captain cannot leave while others are in the team.',
  // Needs both the reason and the moment. A 'noShowBan' without `until` falls back to "Sign-up is
  // closed.", so the cause is not mentioned either.
  signupClosed: ({ reason, until }: ErrorDetails) =>
    reason === 'noShowBan' && until
      ? `Your team missed too many clashes. Sign-up opens again in ${timeUntilWords(until)}.`
      : 'Sign-up is closed.',
  notInLineup: 'You are not in the line-up.',
  noClash: 'Your team has no clash this week.',
  noTickets: ({ until }: ErrorDetails) =>
    until ? `No tickets left. New ones in ${timeUntilWords(until)}.` : 'No tickets left.',
  notRunning,
  notJoined: 'Join the cup first.',
  noNetwork: 'No connection. Check your internet.',
  timeout: 'No answer. Try again.',
  notDone: 'Not finished yet. Keep playing!',
  // Same rule as `tooMany`: seconds when they are known and not 0, otherwise "in a moment".
  serverBusy: ({ retryAfter }: ErrorDetails) =>
    retryAfter
      ? `The server is busy. Try again in ${retryAfter} s.`
      : 'The server is busy. Try again in a moment.',
  periodChanged: 'The wheel changed. Have a look at the new one.',
  // Four sentences from two choices: first who left a team, the invited player or the reader, then
  // whether the end of the wait is known.
  teamCooldown: ({ reason, until }: ErrorDetails) => {
    if (reason === 'invited')
      return until
        ? `That player left a team recently and can join a new one in ${timeUntilWords(until)}.`
        : 'That player left a team recently and cannot join yet.';
    // Reached for every reason except 'invited', so the reader is the one who has to wait.
    return until
      ? `You can join a new team in ${timeUntilWords(until)}.`
      : 'You left a team recently. Try again later.';
  },
  clashLocked: ({ until }: ErrorDetails) =>
    until
      ? `Teams are locked during the Team Clash. Try again in ${timeUntilWords(until)}.`
      : 'Teams are locked during the Team Clash.',
  clashNewMember:
    'A member who joined this week cannot play this week’s Team Clash. Only members who were in the team when the week started can.',
  inTutorial: 'Beat the Coach first to unlock this.',
  tutorialDone: 'You already beat the Coach.',
  notOwned: 'Buy this celebration first.',
  // The locale is fixed so that the thousands are grouped with commas on any device: 12500 reads
  // "12,500", in line with the figures written out in the bet texts.
  fans: ({ limit }: ErrorDetails) =>
    limit ? `Opens at ${limit.toLocaleString('en-US')} fans.` : 'You need more fans to play here.',
  notBroke: 'You still have enough gold to play.',
  tooLate: 'Too late to back out: the match is starting.',
  nameFirst: 'Pick a name and a country first.',
  coolOff: 'You left too many matches right away. Play opens again soon.',
  // Without a moment the sentence names the end of the final as the limit, so the player still
  // learns that the lock is temporary.
  championsLocked: ({ until }: ErrorDetails) =>
    until
      ? `Your team is in the Champions Tournament final. Nobody can leave or be removed for ${timeUntilWords(until)}.`
      : 'Your team is in the Champions Tournament final. Nobody can leave or be removed until it ends.',
  ladderDone: 'You have beaten every boss!',
  tutorialCoach: 'Beat the Coach first.',
  badges: 'Not enough badges.',
  wearTeamShirt: 'Wear a shirt of this team to play.',
  bankFull: 'Sorry, this bank is full. Try a smaller bet.',
  betCapBet: 'That bet is too big. One bet can be at most 1,000.',
  betCapDay: "You have reached today's limit for bets. Try again tomorrow.",
  betCapOdds: 'The odds are too high. A book can give odds of at most 10.',
  betCapPool: 'That bank is too big. A book can hold at most 20,000.',
  betCapOwnTeam: 'You cannot bet on your own team.',
  noKey: 'No key! Win matches against players to earn keys.',
  boxEmpty: 'Nothing is left to find in this box right now. It stays yours.',
  copyWorn: 'You are wearing this copy. Take it off first.',
  copyLimited: 'A one-of-one or limited copy is never traded or broken.',
  tradeUpTop: 'Copies of this tier cannot be traded up.',
  tradeUpEmpty: 'The next tier has nothing to give right now. Your copies stay yours.',
  fullSkinActive:
    'Remove your Full Skin first to use other skins (only Ball and Power-Up skins work with Full Skin).',
  watchOff: 'Watching matches is off right now.',
  watchNotPlaying: 'They are not in a match now.',
  watchNotWatchable: 'Only matches between two players can be watched.',
  watchSelf: 'You are in this match.',
  watchBusy: 'You cannot watch while you are in a match, looking for one, or watching another.',
  watchBlocked: 'You cannot watch this match: you blocked one of its players, or one of them blocked you.',
  // `max` is the number of watchers the match can take, and is named only when it is known and not
  // 0.
  watchFull: ({ max }: ErrorDetails) =>
    max
      ? `This match already has ${max} watchers, the most it can take.`
      : 'This match has as many watchers as it can take.',
  watchEnded: 'That match has just ended.',
  tvOff: 'Zorv TV is off right now.',
  replayNotFound: 'This replay is no longer available.',
  movedAlready: 'This Tavlo Zorv account was already moved to another phone.',
  movedUsername: 'This username is taken in the new game. Please contact support.',
  moveCodeWrong: 'That move code is not right. Check it and try again.',
  moveCodeUsed: 'That move code was already used.',
  moveCodeExpired: 'That move code has run out. Please contact support.',
  // The two texts describe different situations, not the same one with and without a time. A
  // moment means a Knockout is about to start; no moment means the player is in one already and
  // has to finish it.
  knockoutLocked: ({ until }: ErrorDetails) =>
    until
      ? `Your Knockout starts soon. Normal matches are locked for ${timeUntilWords(until)}.`
      : 'You are in an active Knockout. Finish it before starting another match.',
  // Both versions name the cause, so the player knows why the wait exists even when its end is
  // unknown.
  knockoutCooldown: ({ until }: ErrorDetails) =>
    until
      ? `Knockout cooldown active after AFK or walkover. Try again in ${timeUntilWords(until)}.`
      : 'Knockout cooldown active after AFK or walkover. Try again later.',
  knockoutAlready: 'You are already registered in a Knockout tournament.',
  knockoutClosed: 'The Knockout registration or withdraw window is closed.',
  knockoutDevice: 'Only one account per device can join this Knockout bracket.',
  knockoutIp: 'At most two accounts from the same network can join this Knockout bracket.',
  knockoutNoMatch: 'This Knockout match call is no longer available.',
  funChipOnly: 'Only chip shots are allowed in Chip Night!',
  funCurveOnly: 'Curve your shot more in Curve Master!',
  alreadyInRoom: 'You are already in a Waiting Room.',
  roomFull: 'This Waiting Room is already full.',
  notReady: 'Everyone must press Ready before starting.',
  kicked: 'You were removed from this Waiting Room.',
  roomNotFound: 'This Waiting Room is no longer open.',
  roomNotOpen: 'This match has already started or ended.',
  notCreator: 'Only the room creator can do that.',
  teamFull: 'That team is already full.',
  slotOffline: 'A player in this room is offline right now.',
} satisfies Record<RefusalCode | 'noNetwork' | 'timeout', string | ((details: ErrorDetails) => string)>;
