import { ensurePacks } from '../../net/content/assets.ts';

/** The pictures of match items and stickers, ahead of everything else. */
export const fetchMatchIcons = () =>
  ensurePacks(['icons.matchitems', 'icons.stickers'], { priority: 'match' });
