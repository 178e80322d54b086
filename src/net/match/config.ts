/** The times of an online match; milliseconds unless a name says otherwise. */
export const matchLinkConfig = {
  pingEveryMs: 2000,
  /** Up to this the shown ping time is good, up to the next one fair. */
  pingGoodMs: 120,
  pingBadMs: 250,
  /** An open link that heard nothing for longer is cut. */
  silenceMs: 6000,
  timeUpQuietMs: 2500,
  leaveWaitMs: 1500,
  vsMinMs: 2200,
  reconnect: { minDelayMs: 250, maxDelayMs: 2000, maxRetries: 60 },
  // What holds when the room's welcome doesn't say it.
  fallbackReconnectSeconds: 30,
  fallbackComebacks: 2,
  fallbackKicksEach: 5,
  fallbackShootSeconds: 10,
  emojiGapMs: 1500,
  hintMs: 2200,
  refusedHintMs: 1800,
  /** After the match is decided the screen still waits so long for its end when the link closes. */
  endWaitMs: 3000,
  /** A page takes a while to load: a stored seat may be taken so much later than the room waits. */
  resumeSlackMs: 9000,
  /** So long a reload shows the end of a match again. */
  endShowMs: 120_000,
  outResultTries: 6,
  outResultEveryMs: 2000,
  outResultRows: 5,
  storeKey: 'penalty.c-online',
};

export type MatchLinkConfig = typeof matchLinkConfig;
