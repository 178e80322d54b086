// Commands that newcomers run import this before anything else. npm leaves the bundler's native part out where its own
// Node is too old for it, and says nothing.
import { createRequire } from 'node:module';

try {
  createRequire(import.meta.url)('vite');
} catch (error) {
  if (!String(error).includes('native binding')) throw error;
  console.error(
    'npm has left out a part of the game, as its Node is too old: install Node 22.12 or newer, then run `npm ci` again.',
  );
  process.exit(1);
}
