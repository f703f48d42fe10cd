import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,demo,scripts}/**/*.test.ts'],
    // On a busy machine everything takes its time.
    testTimeout: 60_000,
  },
});
