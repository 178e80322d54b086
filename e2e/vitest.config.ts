import { defineConfig } from 'vitest/config';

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
    // A test uses one and a half cores, and often waits for the clock.
    maxWorkers: 6,
  },
});
