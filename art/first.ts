import { inAppLookItems, starterGearItems } from '../src/net/content/lists/item-tables.ts';

/**
 * What the title, the first lobby and the first match show and play: `npm start` waits for these. The slowest first.
 */
export const firstFiles = [
  'models/stadium/{christmas,classic}/*',
  'brand/*',
  'models/player/*/player*.glb',
  'sounds/*',
  'models/{menu,ball,goal,crowd}/*',
  'models/stadium/points.json',
  `models/items/*/{${[...starterGearItems, ...inAppLookItems]}}{,-girl}.glb`,
  '{flags,fonts,tutorial}/*',
  'ui/{folder,tab}-*',
];
