import { normalProfile } from '../../../device/profile.ts';

export const contentSettings = {
  /** The browser's cache that holds the downloaded files. */
  cacheName: 'penalty-content-v1',
  metaKey: 'penalty-content-v1',
  /** The text `full` of the storage page names it too. */
  cacheMb: 200,
  // The game itself uses the numbers of its device's profile. These count where none are given, as in tests.
  maxParallel: normalProfile.maxParallelDownloads,
  maxBackgroundParallel: normalProfile.maxBackgroundDownloads,
  backgroundYieldMs: normalProfile.backgroundYieldMs,
  maxObjectUrls: normalProfile.maxObjectUrls,
  /** An interrupted download keeps what has arrived if it is at least this much. */
  pauseFlushMinBytes: 64 * 1024,
  /** Received bytes are stored in pieces of this size. */
  partBytes: 512 * 1024,
  retryMs: [1000, 3000, 10_000],
  stallMs: 15_000,
  manifestTimeoutMs: 8000,
  /** How long a screen waits for a pack before it shows something else. */
  standInAfterMs: { stadium: 12_000, other: 4000 },
  /** Downloads continue after this time, even if the end of a kick wasn't reported. */
  kickMaxMs: 20_000,
  progressEveryMs: 100,
  metaSaveEveryMs: 2000,
};

export type ContentSettings = typeof contentSettings;

/** Lower numbers go first. */
export const downloadPriorities = { match: 0, screen: 1, background: 2 };
export type DownloadPriority = keyof typeof downloadPriorities;

/** The order in which packs are downloaded and listed. */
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

/** Thrown when a download is interrupted. It goes back into the queue. */
export class DownloadInterrupted extends Error {}
