import { ensurePacks } from '../../net/content/assets.ts';
import { packUrl } from '../../net/content/pack-files.ts';
import { matchItemKind } from '../../rules/items/match-item-kinds.ts';
import { h } from '../../ui/element.ts';

/** Fetches the pictures of match items and stickers before everything else. */
export const fetchMatchIcons = () =>
  ensurePacks(['icons.matchitems', 'icons.stickers'], { priority: 'match' });

export const matchItemIcon = (name: string): string | null => {
  const kind = matchItemKind(name);
  return kind && `icons/matchitems/${kind}.webp`;
};

/** A picture that shows its file as soon as the file's pack is there. */
export const packImage = (path: string, cls: string): HTMLImageElement => {
  const image = h('img', { class: cls, alt: '', draggable: 'false', 'data-path': path });
  const missing = () => image.setAttribute('data-missing', '');
  image.addEventListener('error', missing);
  packUrl(path).then(address => image.setAttribute('src', address), missing);
  return image;
};

/** The picture of a match item, or an empty box of the same class if it has none. */
export const matchItemPicture = (name: string, cls = ''): HTMLElement => {
  const path = matchItemIcon(name);
  return path ? packImage(path, cls) : h('span', { class: cls, 'data-missing': true });
};
