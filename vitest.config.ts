import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,art,tools}/**/*.test.ts'],
    // A test may be the first to ask for a model, and then waits while it is made.
    testTimeout: 60_000,
    hookTimeout: 120_000,
  },
});
