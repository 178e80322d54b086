/*
 * Checks which pack and path each kind of source resolves to; a row without a path expects null.
 */
import { expect, it } from 'vitest';
import { iconSource, type PictureSource } from './source.ts';

// An empty pack still gives a result: 'icons/' passes the prefix check but names no folder, while
// 'icons' fails it and gives null.
it.each<[PictureSource, pack: string | undefined, path?: string]>([
  [' /icons/goods/coupon.webp', 'icons.goods', 'icons/goods/coupon.webp'],
  ['icons/', '', 'icons/'],
  ['icons', undefined],
  ['kit-112', 'itemicons.kit', 'models/items/kit/kit-112.webp'],
  [{ item: 'kit-912' }, 'item.kit-912', 'models/items/kit/kit-912.webp'],
  ['powerup-010', 'itemicons.powerup', 'models/items/powerup/powerup-010.webp'],
  ['powerup-003', undefined],
  ['sticker-001', undefined],
  ['models/items/kit/KIT-112.WEBP', '', 'models/items/kit/KIT-112.WEBP'],
  [{ pack: 'pass' }, undefined],
])('the picture of %j is in the pack %j', (...[source, pack, path]) => {
  expect(iconSource(source)).toEqual(path ? { pack, path } : null);
});
