// A prize's picture as an element that can be waited for, and the figures beside it.
import './rewards.css';
import { wait } from '../../base/wait.ts';
import { itemIconBox } from '../../items/pictures/box.ts';
import type { Currency } from '../../rules/money.ts';
import type { Reward } from '../../rules/rewards.ts';
import { h } from '../../ui/element.ts';
import { groups } from '../../ui/numbers.ts';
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

/** Until every picture that shows in there is decoded or has failed. */
export const waitForArt = (element: Element, maxMs: number) => {
  const shown = [...element.querySelectorAll('.kit-art')].filter(one => !one.closest('[hidden]'));
  return Promise.race([Promise.all(shown.map(one => decoding.get(one))), wait(maxMs)]);
};

/** For the "×3" on a tile. */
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
