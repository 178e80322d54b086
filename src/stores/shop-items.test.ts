/*
 * Checks `findShopItems` against a fake `call` that notes each tab it is asked for, so the
 * requests are pinned as well as the items found.
 */
import { expect, it } from 'vitest';
import { findShopItems } from './shop-items.ts';

it("finds a girl's jersey in a boy's shop, which lists it in his cut, also beside what no shop has", async () => {
  const asked: string[] = [];
  const call = async (_: string, { query }: { query: { tab: string } }) => {
    asked.push(query.tab);
    return { items: query.tab === 'clothes' ? [{ id: 'kit-199' }] : [] };
  };
  const find = (...ids: string[]) => findShopItems({ call } as never, ids);
  const jersey = new Map([['kit-200', { id: 'kit-199' }]]);
  expect(await find('kit-200')).toEqual(jersey);
  // The twin turns up under `clothes`, so `looks` and `items` are not asked for.
  expect(asked).toEqual(['featured', 'clothes']);
  expect(await find('hair-999', 'kit-200')).toEqual(jersey);
});
