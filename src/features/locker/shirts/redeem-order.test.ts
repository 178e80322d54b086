import { expect, it } from 'vitest';
import type { LockerCopy } from '../../../rules/items/locker.ts';
import { inRedeemOrder } from './redeem-order.ts';

const shirt = (
  id: string,
  item: string,
  expiresAt: number | null,
  facts: Partial<LockerCopy> = {},
): LockerCopy => ({
  id,
  item,
  name: item,
  expiresAt,
  worn: false,
  expired: false,
  permanent: false,
  stats: { attack: 0, defence: 0, curve: 0 },
  mark: { tier: 'plain', number: 1 },
  ...facts,
});

it('gives up spare shirts before the only one of its kind, and the worn one never comes before them', () => {
  const shirts = [
    shirt('worn', 'a', 1, { worn: true }),
    shirt('for ever', 'b', null),
    shirt('only', 'c', 5),
    shirt('only, ran out', 'd', 1, { expired: true }),
    shirt('spare', 'b', 9),
    shirt('spare, ran out', 'a', 0, { expired: true }),
  ];
  expect(inRedeemOrder(shirts).map(({ id }) => id)).toEqual([
    'spare, ran out',
    'spare',
    'only, ran out',
    'only',
    'for ever',
    'worn',
  ]);
});
