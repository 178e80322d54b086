// Reads which items the figures of a page wear. Otherwise only their pixels would tell.
import type { Page } from 'playwright-core';
import type { Object3D } from 'three';
import type { FigureDresser } from '../../src/items/figure/dresser.ts';

declare global {
  var seenDressers: FigureDresser[];
}

/** Runs in the page, before the game. Remembers every figure's dresser as it is made. */
export const noteDressers = () => {
  const { set } = WeakMap.prototype;
  globalThis.seenDressers = [];
  WeakMap.prototype.set = function (key, value) {
    if (value?.root === key && 'appliedKey' in value) seenDressers.push(value);
    return set.call(this, key, value);
  };
};

/** The items on each figure that is shown, and whether it has nothing more to load. */
export const outfitsInView = (page: Page) =>
  page.evaluate(() => {
    const isShown = ({ visible, parent, type }: Object3D): boolean =>
      visible && (parent ? isShown(parent) : type === 'Scene');
    return seenDressers
      .filter(({ disposed, root }) => !disposed && isShown(root))
      .map(({ outfit, readyNow }) => ({ items: [...outfit.ids().values()], ready: readyNow }));
  });
