import { session } from '../net/session.ts';
import { tellOffline } from '../shell/guarded.ts';
import { nav } from '../shell/nav.ts';
import { stripIsolates, textCatalogue } from '../text/index.ts';
import { h } from '../ui/element.ts';
import { dialog } from '../ui/layers/modals.ts';
import { MONEY_SIGN, type Money } from '../ui/widgets/prices.ts';

export type NotEnoughSpec = { money: Money; need: number; have: number; thing?: string };

/** Says what is missing for a purchase, and offers the way to earn more. */
export const notEnough = async ({ money, need, have, thing }: NotEnoughSpec): Promise<'more' | undefined> => {
  // Without a connection there is no wallet to read, which doesn't mean that it is empty.
  if (!session.me) return void tellOffline();
  const { amount, notEnough: words } = textCatalogue.kit;
  const asked = amount[money](need);
  const [before, middle, after] = (
    thing ? words.costs(thing, asked, String(have)) : words.need(asked, String(have))
  ).map(stripIsolates);
  const won = money === 'coupons';
  const choice = await dialog<'more' | 'ok'>({
    title: words.title[money],
    icon: { html: MONEY_SIGN[money] },
    text: [
      h('div', { class: 'kit-not-enough-line' }, before, h('b', { class: 'yellow' }, middle), after),
      won && h('div', { class: 'small' }, words.couponsWon),
    ],
    actions: won
      ? [{ label: words.ok, value: 'ok', kind: 'main' }]
      : [{ label: words.getMore, value: 'more', kind: 'main', icon: 'swap' }],
  });
  if (choice !== 'more') return undefined;
  nav.open(money === 'chips' ? 'wheel' : 'bank');
  return 'more';
};
