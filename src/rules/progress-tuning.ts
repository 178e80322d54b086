/** When the daily gift, achievements and the maintenance screen show themselves, and for how long. */
export const progressTuning = {
  daily: {
    /** After the lobby has shown. */
    autoDelayMs: 600,
    /** A sheet that comes by itself takes no tap before that. */
    tapGuardMs: 400,
  },
  banner: { showMs: 3000, gapMs: 400 },
  update: {
    retrySeconds: 20,
    /** How full the bar is while nobody knows the end. */
    unknownShare: 0.35,
    /** Whoever has left the screen by hand isn't sent straight back to it. */
    reopenAfterSeconds: 120,
  },
};
