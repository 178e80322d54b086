import { h } from '../../../ui/element.ts';
import { on } from '../../../ui/taps.ts';
import { setPressed } from './parts.ts';
import { withSigns } from './signs.ts';

type ChipsSpec<Key> = {
  keys: readonly Key[];
  label(key: Key): string;
  onTap(key: Key): void;
  /** The group's name for screen readers. */
  name?: string;
  cls?: string;
};

/** A row of buttons of which at most one is pressed. A tap only calls back: the caller says which is pressed. */
export const chipRow = <Key extends string>({ keys, label, onTap, name, cls = '' }: ChipsSpec<Key>) => {
  const chips = keys.map(key => {
    const chip = h('button', { class: 'lk-chip', type: 'button', 'data-key': key }, withSigns(label(key)));
    on(chip, 'tap', () => onTap(key));
    return chip;
  });
  return {
    el: h('div', { class: `lk-chips ${cls}`.trim(), role: 'group', 'aria-label': name }, chips),
    chips,
    press(pressed: string | null) {
      for (const chip of chips) setPressed(chip, chip.dataset.key === pressed);
    },
  };
};
