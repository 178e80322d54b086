// The picture of a prize, with a way to wait until it is there, and the numbers beside it.
import './rewards.css';
import { within } from '../../base/wait.ts';
import { itemIconBox } from '../../items/pictures/box.ts';
import type { Currency } from '../../rules/money/money.ts';
import type { Reward } from '../../rules/money/rewards.ts';
import { h } from '../../ui/element.ts';
import { groups } from '../../ui/values/numbers.ts';
import { isAmount } from './lines.ts';
import { type ArtRef, currencyIcons } from './pictures.ts';

const decoding = new WeakMap<Element, Promise<unknown>>();

export const artElement = (ref: ArtRef, alt = ''): HTMLElement => {
  const host = h('span', { class: 'kit-art ch1-pic' });
  if (ref.kind === 'none') {
    Object.assign(host.dataset, { art: ref.kind, missing: ref.why });
    return host;
  }
  host.dataset.art = ref.kind === 'icon' ? ref.path : ref.id;
  const settled = new Promise(settle => {
    const missing = new MutationObserver(() => host.hasAttribute('data-missing') && done());
    const done = () => settle(missing.disconnect());
    missing.observe(host, { attributeFilter: ['data-missing'] });
    const source = ref.kind === 'icon' ? ref : { item: ref.id };
    itemIconBox(source, {
      host,
      alt,
      loading: 'eager',
      onLoad: image => void image.decode().then(done, done),
    });
  });
  decoding.set(host, settled);
  return host;
};

/** Waits until every visible picture in the element is decoded or has failed, but at most `maxMs`. */
export const waitForArt = (element: Element, maxMs: number) => {
  const shown = [...element.querySelectorAll('.kit-art')].filter(one => !one.closest('[hidden]'));
  return within(maxMs, Promise.all(shown.map(one => decoding.get(one))));
};

/** The number for the "×3" on a prize's tile; null when there is only one. */
export const rewardCountOf = ({ items, chips, coupons, keys }: Reward) =>
  (items?.length ? [items[0].count] : [chips, coupons, keys]).find(
    count => count !== undefined && count > 1,
  ) ?? null;

export const rewardMoneyText = ({ items, cash, gold }: Reward) => {
  const amount = items?.length ? undefined : [cash, gold].find(isAmount);
  return amount ? groups(amount) : null;
};

export const currencyPill = (money: Currency) => {
  const number = h('b', { class: 'ch1-pill-n' });
  return {
    el: h('div', { class: 'ch1-pill', 'data-money': money }, artElement(currencyIcons[money]), number),
    set(amount: number | null) {
      number.textContent = amount === null ? '–' : groups(amount);
    },
  };
};
