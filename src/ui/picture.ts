import { h, raw } from './element.ts';
import { CASH, COIN } from './money-marks.ts';
import { neighbour } from './neighbours.ts';

/** A money mark, an item's picture, or a picture of a content pack. */
export type PictureSpec = { mark: 'coin' | 'cash' } | { item: string } | { pack: string; path: string };

const addressOf = (spec: { item: string } | { pack: string; path: string }) =>
  'item' in spec
    ? {
        pack: neighbour('itemIconPackId')?.(spec.item) ?? '',
        path: neighbour('itemPicturePath')?.(spec.item) ?? '',
      }
    : spec;

export const picture = (spec: PictureSpec, label: string, classes = ''): HTMLElement => {
  if ('mark' in spec) {
    return h(
      'span',
      { class: `${classes} mark`.trim(), role: 'img', 'aria-label': label },
      raw(spec.mark === 'coin' ? COIN : CASH),
    );
  }
  const box = neighbour('itemIconBox')?.(addressOf(spec), { alt: label, cls: classes });
  return box ?? h('span', { class: `ip-box ${classes}`.trim(), 'data-missing': true, title: label });
};
