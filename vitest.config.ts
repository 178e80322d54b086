import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,art,tools}/**/*.test.ts'],
    testTimeout: 20_000,
  },
});
