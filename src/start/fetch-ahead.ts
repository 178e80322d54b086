// Asks for the largest files that the start needs. main.ts imports this first, so that they download while the
// rest of the page's script runs.

import { LOBBY_MENU_TABS } from '../lobby-row/entrance-files.ts';
import { ownAddress } from '../net/content/versions.ts';
import { firstStadium } from '../world/stadium/looks.ts';

const models = [
  `stadium/${firstStadium}/stadium`,
  ...['remaster/player', 'remaster/player-lod', 'market/player'].map(file => `player/${file}`),
  ...LOBBY_MENU_TABS.map(({ model }) => `menu/${model}`),
];

export const gameScript = import('./game.ts');

for (const model of models) {
  const href = ownAddress(`models/${model}.glb`);
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', href });
  link.crossOrigin = 'anonymous';
  link.fetchPriority = 'low'; // The pictures of the splash and the title are needed sooner.
  document.head.append(link);
}
