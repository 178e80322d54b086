import { findArt, makeFirstArt, makeRestOfArt } from '../art/make.ts';
import { startServer } from '../server/main.ts';
import { buildPage } from './build.ts';

await Promise.all([buildPage(), makeFirstArt()]);
const { port, close } = await startServer({
  port: Number(process.env.PORT ?? 2567),
  data: process.env.DATA ?? 'data',
  page: 'dist',
  findFile: findArt,
});
console.log(`\nThe game is ready: http://localhost:${port}\n`);
makeRestOfArt();

const stop = async () => {
  await close();
  process.exit(0);
};
process.once('SIGINT', stop);
process.once('SIGTERM', stop);
