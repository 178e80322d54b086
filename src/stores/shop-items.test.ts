import { expect, it } from 'vitest';
import { findShopItem } from './shop-items.ts';

it("finds a girl's jersey in a boy's shop, which lists it in his cut", async () => {
  const asked: string[] = [];
  const call = async (_: string, { query }: { query: { tab: string } }) => {
    asked.push(query.tab);
    return { items: query.tab === 'clothes' ? [{ id: 'kit-199' }] : [] };
  };
  expect(await findShopItem({ call } as never, 'kit-200')).toEqual({ id: 'kit-199' });
  expect(asked).toEqual(['featured', 'clothes']);
});
