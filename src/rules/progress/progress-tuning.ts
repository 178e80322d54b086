/** When the daily gift, achievements and the maintenance screen appear, and for how long. */
export const progressTuning = {
  daily: {
    /** Counted from when the lobby shows. */
    autoDelayMs: 600,
    /** For this long, a sheet that has opened by itself ignores taps. */
    tapGuardMs: 400,
  },
  banner: { showMs: 3000, gapMs: 400 },
  update: {
    retrySeconds: 20,
    /** How full the bar is while the end isn't known. */
    unknownShare: 0.35,
    /** How long the screen stays away after the player has closed it. */
    reopenAfterSeconds: 120,
  },
};
