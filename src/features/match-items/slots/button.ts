// The button of a match item, as the dock and the layout editor show it.
import './button.css';
import { matchItemPicture } from '../../../items/pictures/match-icons.ts';
import { isMatchItem, matchItemClass } from '../../../rules/items/match-items.ts';
import type { HudSlot } from '../../../shell/prefs.ts';
import { h } from '../../../ui/index.ts';
import { clampHudScale, type SlotField, slotRect } from './geometry.ts';

export const itemButton = (item: string, name: string) => {
  const why = h('span', { class: 'fh-item-why', hidden: true });
  const count = h('b', { class: 'fh-item-count' });
  const el = h(
    'button',
    {
      class: 'fh-item',
      type: 'button',
      'data-item': item,
      'data-class': isMatchItem(item) && matchItemClass[item],
      'aria-label': name,
    },
    matchItemPicture(item, 'fh-item-art'),
    h('span', { class: 'fh-item-name' }, name),
    why,
    count,
  );
  return { el, why, count };
};

export type ItemButton = ReturnType<typeof itemButton>;

export const standAtSlot = ({ style }: HTMLElement, slot: HudSlot, field: SlotField) => {
  for (const [side, px] of Object.entries(slotRect(slot, field)))
    style.setProperty(`--slot-${side}`, `${px}px`);
  style.setProperty('--slot-scale', String(clampHudScale(slot.scale)));
};
