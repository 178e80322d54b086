// The start's largest files are on their way while the page's own script still runs: main.ts imports this first.
import { firstStadium } from '../world/stadium/looks.ts';

const models = [`./models/stadium/${firstStadium}/stadium.glb`, './models/player/remaster/player.glb'];

export const gameScript = import('./game.ts');

for (const href of models) {
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', href });
  link.crossOrigin = 'anonymous';
  document.head.append(link);
}
