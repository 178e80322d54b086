// The start's largest files are on their way while the page's own script still runs: main.ts imports this first.
import { LOBBY_MENU_TABS } from '../features/lobby/row/entrance-files.ts';
import { firstStadium } from '../world/stadium/looks.ts';

const models = [
  `stadium/${firstStadium}/stadium`,
  ...['remaster/player', 'remaster/player-lod', 'market/player'].map(file => `player/${file}`),
  ...LOBBY_MENU_TABS.map(({ model }) => `menu/${model}`),
];

export const gameScript = import('./game.ts');

for (const model of models) {
  const href = `./models/${model}.glb`;
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', href });
  link.crossOrigin = 'anonymous';
  document.head.append(link);
}
