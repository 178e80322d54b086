import { keeperRunUpSeconds, mostMissedShots } from '../../../src/rules/match/shootout.ts';

/** How long each part of a match lasts; milliseconds unless a name says otherwise. */
export const timing = {
  /** A screen loads a stadium before it takes its seat. */
  seatMs: 30_000,
  /** Who is called to a match may answer in the last of the call's 30 seconds, and has yet to load the stadium then. */
  calledSeatMs: 40_000,
  /** The opening shot and the versus card. */
  faceOffMs: 6200,
  coachFaceOffMs: 7400,
  /** Without a face-off, the figures only have to change places. */
  straightInMs: 1500,
  /** The least that the last player to come sees of the face-off. */
  shortFaceOffMs: 2200,
  assetsMs: 13_000,
  /**
   * Then the match begins or is off. A screen that hears nothing goes on alone a little later (`patienceMs` in
   * `src/match/face-off/run.ts`).
   */
  aloneMs: 18_500,

  firstIntroMs: 2500,
  introMs: 1200,
  shootSeconds: 10,
  /** A screen's idea of the server's time is never exact. */
  clockSlackMs: 500,
  /** After the deadline a swipe may still be on its way. */
  lateSwipeMs: 500,
  /** A slower connection than this earns no more patience: its pongs may just be held back. */
  longestRoundTripMs: 800,
  /** The time for a kick of the Coach's lessons, in which nobody is hurried: they wait until the player has read them. */
  noClockMs: 3_600_000,
  robotAimMs: [1000, 3000],

  keeperRunUpSeconds,
  slipContactSeconds: 1.47,
  leadMs: 100,
  /**
   * The keeper hears of a kick at least this long before it. What slow connections leave of that helps a phone that
   * stands still in mid-kick. With a whole second, the keeper would be told after every kick to wait for the other
   * player.
   */
  leastLeadMs: 800,
  /** After the ball has arrived a dive may still be on its way. */
  lateDiveMs: 300,
  /** How much earlier than its arrival suggests a dive may claim to be: slow phones lose frames. */
  diveSlackMs: 500,

  /** Outcome and reaction as a screen shows them, for a match that nobody's screen shows at the moment. */
  reactionMs: 3900,
  reviewedReactionMs: 7570,
  doneMs: 15_000,
  /** How much longer than usual an idle player's screen may take, while the other player waits. */
  idleSlackMs: 2000,
  /** After so many kicks that a screen hasn't finished showing, it is waited for no longer than an idle player's. */
  unfinishedKicks: 2,

  comebacks: 2,
  reconnectSeconds: 30,
  strikes: mostMissedShots,
  /** Screens leave 1.5 s between faces; a connection may bring two closer together. */
  emojiGapMs: 1200,
} as const;
