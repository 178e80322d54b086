import { defineConfig } from 'vitest/config';
import { longestFirst } from '../tools/longest-first.ts';

/** These take minutes. */
const longest = [
  'other-browsers',
  'first-match',
  'broken-line',
  'watch',
  'lobby',
  'collection',
  'challenge',
  'slow-line',
  'lost-match',
  'knockout',
  'match',
  'rivals',
  'competitions',
  'packs',
  'locker',
  'progress',
  'monkey',
  'social',
];

export default defineConfig({
  root: new URL('..', import.meta.url).pathname,
  test: {
    include: ['e2e/**/*.test.ts'],
    globalSetup: 'e2e/build.ts',
    // Each step waits for what it needs to see, for longer than a busy machine takes. So only what never comes
    // fails.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    expect: { poll: { timeout: 60_000 } },
    sequence: { sequencer: longestFirst(longest) },
    // A test uses less than a core, and often waits for the clock.
    maxWorkers: 8,
  },
});
