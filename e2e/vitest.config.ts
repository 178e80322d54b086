import { defineConfig } from 'vitest/config';

export default defineConfig({
  root: new URL('..', import.meta.url).pathname,
  test: {
    include: ['e2e/**/*.test.ts'],
    globalSetup: 'e2e/build.ts',
    // Each step waits for what it needs to see, for longer than a busy machine takes: only what never comes fails.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    expect: { poll: { timeout: 60_000 } },
    // WebGL is drawn by the processor here: more browsers at once only make each of them slow.
    maxWorkers: 3,
  },
});
