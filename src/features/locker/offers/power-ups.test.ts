/*
 * Tests the pack offers against a fake shop, without a server or a real page. Toast, sound and
 * pictures are mocked, and Vitest hoists those mocks above the imports, so the offers load with
 * them. The first call answers with the shop's list, and the calls after it are the purchases.
 */
import { expect, it, vi } from 'vitest';
import { toast } from '../../../ui/notices/notices.ts';
import { powerUpOffers } from './power-ups.ts';

vi.mock('../../../ui/notices/notices.ts', () => ({ toast: vi.fn() }));
vi.mock('../../../sound/sounds.ts', () => ({ playSound() {} }));
vi.mock('../../../panels/item-pictures.ts', () => ({
  lazyPicture() {},
  fetchItemPicture() {},
  shopMatchItemIds: ['tomato', 'pack-1', 'pack-2', 'pack-3', 'pack-4', 'pack-5'],
}));

const pack = (id: string, facts = {}) => ({
  id,
  name: id,
  tags: [],
  price: { currency: 'gold', amount: 5 },
  ...facts,
});

const shopOf = (items: object[]) => {
  let ids = 0;
  const call = vi.fn().mockResolvedValueOnce({ items });
  const session = { patchMe() {}, refreshMe: vi.fn().mockResolvedValue(null) };
  const buyer = { api: { call, newRequestId: () => `id${++ids}` }, session };
  return { call, session, offers: powerUpOffers(buyer as never) };
};

// The tomato lacks the prefix and pack-1 is locked. Of the four left, pack-5 moves to the front,
// the stable sort keeps the others in order, and the limit of three drops pack-4.
it('offers three packs that can be bought, the hot one first', async () => {
  const locked = { locked: { error: 'level', level: 9 } };
  const items = [pack('tomato'), pack('pack-1', locked), pack('pack-2'), pack('pack-3'), pack('pack-4')];
  const offers = await shopOf([...items, pack('pack-5', { tags: ['hot'] })]).offers;
  expect(offers?.map(({ name }) => name)).toEqual(['pack-5', 'pack-2', 'pack-3']);
});

it('repeats a buy whose answer was lost, reports it as bought only once, and looks what it has cost', async () => {
  const { call, session, offers } = shopOf([pack('pack-1')]);
  const [{ onBuy }] = (await offers)!;
  const button = {
    hasAttribute: () => false,
    setAttribute() {},
    removeAttribute() {},
    classList: { remove() {} },
  };
  call.mockRejectedValueOnce(new Error('lost')).mockResolvedValue({ wallet: {} });
  // The first tap fails and the second succeeds and disables the button, so the third returns
  // before it calls the server: two purchases with one id.
  for (let tap = 0; tap < 3; tap++) await onBuy(button as never);
  expect(call.mock.calls.slice(1).map(([, { body }]) => body.requestId)).toEqual(['id1', 'id1']);
  expect(vi.mocked(toast).mock.calls.filter(([, tone]) => tone === 'good')).toHaveLength(1);
  expect(session.refreshMe).toHaveBeenCalledOnce();
});
