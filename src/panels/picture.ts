import { type IconBoxOptions, itemIconBox } from '../items/pictures/box.ts';
import { h, raw } from '../ui/element.ts';
import { CASH, COIN } from '../ui/values/money-marks.ts';

/** What to show: a money icon, an item's picture, or a picture from a content pack. */
export type PictureSpec = { mark: 'coin' | 'cash' } | { item: string } | { pack: string; path: string };

/** When it is loaded: by default once it is in sight, or nearly so. */
export type PictureTurn = Pick<IconBoxOptions, 'loading' | 'priority'>;

/**
 * For a list that fades out at its ends: under such a mask, browsers would load no picture before it comes into sight.
 * So all are loaded at once, beginning with those that the player sees first.
 */
export const underMask = (seenFirst: boolean): PictureTurn => ({
  loading: 'eager',
  priority: seenFirst ? 'high' : 'normal',
});

export const picture = (
  spec: PictureSpec,
  label: string,
  classes = '',
  turn: PictureTurn = {},
): HTMLElement => {
  if ('mark' in spec) {
    return h(
      'span',
      { class: `${classes} mark`.trim(), role: 'img', 'aria-label': label },
      raw(spec.mark === 'coin' ? COIN : CASH),
    );
  }
  return itemIconBox(spec, { alt: label, cls: classes, ...turn });
};
