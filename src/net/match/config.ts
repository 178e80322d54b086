import { pingEveryMs, silenceMs } from '../silence.ts';

/** The time limits of an online match, in milliseconds unless the name says otherwise. */
export const matchLinkConfig = {
  pingEveryMs,
  /** A ping up to this is shown as good, up to the next value as fair. */
  pingGoodMs: 120,
  pingBadMs: 250,
  silenceMs,
  timeUpQuietMs: 2500,
  leaveWaitMs: 1500,
  vsMinMs: 2200,
  reconnect: { minDelayMs: 250, maxDelayMs: 2000, maxRetries: 60 },
  // Used when the room's welcome doesn't name them. Ours always does: `configOf` in server/play/shootout/views.ts.
  fallbackReconnectSeconds: 30,
  fallbackComebacks: 2,
  fallbackKicksEach: 5,
  fallbackShootSeconds: 10,
  emojiGapMs: 1500,
  hintMs: 2200,
  refusedHintMs: 1800,
  /** If the connection closes after the match was decided, the screen waits this long for the final message. */
  endWaitMs: 3000,
  /**
   * How much longer than the room's own limit a seat may be kept: that counts from when the room has noticed the lost line.
   * A page that is loaded anew takes time as well.
   */
  resumeSlackMs: 9000,
  /** For this long, a reloaded page shows the end of the match again. */
  endShowMs: 120_000,
  outResultTries: 6,
  outResultEveryMs: 2000,
  outResultRows: 5,
  storeKey: 'penalty.c-online',
};

export type MatchLinkConfig = typeof matchLinkConfig;
