import { itemIconBox } from '../items/pictures/box.ts';
import { h, raw } from '../ui/element.ts';
import { CASH, COIN } from '../ui/values/money-marks.ts';

/** What to show: a money icon, an item's picture, or a picture from a content pack. */
export type PictureSpec = { mark: 'coin' | 'cash' } | { item: string } | { pack: string; path: string };

export const picture = (spec: PictureSpec, label: string, classes = ''): HTMLElement => {
  if ('mark' in spec) {
    return h(
      'span',
      { class: `${classes} mark`.trim(), role: 'img', 'aria-label': label },
      raw(spec.mark === 'coin' ? COIN : CASH),
    );
  }
  return itemIconBox(spec, { alt: label, cls: classes });
};
