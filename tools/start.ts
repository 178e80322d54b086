import { startServer } from '../server/main.ts';
import { buildGame } from './build.ts';

await buildGame();
const { port, close } = await startServer({
  port: Number(process.env.PORT ?? 2567),
  data: process.env.DATA ?? 'data',
  page: 'dist',
});
console.log(`\nThe game is ready: http://localhost:${port}\n`);

const stop = async () => {
  await close();
  process.exit(0);
};
process.once('SIGINT', stop);
process.once('SIGTERM', stop);
