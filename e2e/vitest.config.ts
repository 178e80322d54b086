import { defineConfig } from 'vitest/config';

export default defineConfig({
  root: new URL('..', import.meta.url).pathname,
  test: {
    include: ['e2e/**/*.test.ts'],
    globalSetup: 'e2e/build.ts',
    testTimeout: 120_000,
    hookTimeout: 60_000,
    // WebGL is drawn by the processor here: more browsers at once only make each of them slow.
    maxWorkers: 3,
  },
});
