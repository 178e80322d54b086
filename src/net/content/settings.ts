export const contentSettings = {
  /** The cache of the web view that holds downloaded files. */
  cacheName: 'penalty-content-v1',
  metaKey: 'penalty-content-v1',
  cacheMb: 200,
  maxParallel: 2,
  maxBackgroundParallel: 1,
  backgroundYieldMs: 0,
  maxObjectUrls: 160,
  /** An interrupted transfer keeps what it received from this amount on. */
  pauseFlushMinBytes: 64 * 1024,
  /** Received bytes are written down each time so many have come. */
  partBytes: 512 * 1024,
  retryMs: [1000, 3000, 10_000],
  stallMs: 15_000,
  manifestTimeoutMs: 8000,
  /** How long a screen waits for a pack before it shows a stand-in. */
  standInAfterMs: { stadium: 12_000, other: 4000 },
  /** A kick that never reports its end blocks downloads no longer than this. */
  kickMaxMs: 20_000,
  progressEveryMs: 100,
  metaSaveEveryMs: 2000,
};

export type ContentSettings = typeof contentSettings;

/** The lower number goes first. */
export const downloadPriorities = { match: 0, screen: 1, background: 2 };
export type DownloadPriority = keyof typeof downloadPriorities;

/** The order in which everything is downloaded and listed. */
export const packKindOrder = ['stadium', 'item', 'cup', 'celebration', 'sounds', 'other', 'base'] as const;

export type PauseMode = 'none' | 'non-match' | 'all';

export type ContentFault = 'full' | 'http' | 'badHash' | 'stall';

export class ContentError extends Error {
  kind: ContentFault;

  constructor(kind: ContentFault, message: string) {
    super(message);
    this.name = 'ContentError';
    this.kind = kind;
  }
}

/** Ends a transfer whose job goes back into the queue. */
export class DownloadInterrupted extends Error {}
