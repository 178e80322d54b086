import { defineConfig } from 'vitest/config';
import { longestFirst } from './tools/longest-first.ts';

/** These take up to a minute. */
const longest = ['files', 'operate', 'accounts', 'play', 'maker', 'calendar', 'nonsense', 'promises'];

export default defineConfig({
  test: {
    sequence: { sequencer: longestFirst(longest) },
    include: ['{src,server,art,tools}/**/*.test.ts'],
    // A test may be the first to ask for a model, and then waits while it is made.
    testTimeout: 60_000,
    hookTimeout: 120_000,
    // What is waited for may take long on a busy machine. Only what never comes fails.
    expect: { poll: { interval: 10, timeout: 30_000 } },
  },
});
