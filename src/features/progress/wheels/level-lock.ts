import { artElement } from '../../../panels/rewards/art.ts';
import { currencyIcons, iconArt } from '../../../panels/rewards/pictures.ts';
import { CHANCE_KINDS } from '../../../rules/money/wheels.ts';
import { nav } from '../../../shell/nav.ts';
import { textCatalogue } from '../../../text/index.ts';
import { bar, button, h, icon, raw } from '../../../ui/index.ts';

export const WHEEL_PICS = {
  coupon: currencyIcons.coupons,
  chip: currencyIcons.chips,
  golden: iconArt('goods', 'golden-wheel'),
};

/** All that somebody sees who is too young for the wheels. */
export const wheelLevelLock = (need: number, level: number) => {
  const { levelLock: words, wheel: names } = textCatalogue.chance101;
  const wheels = CHANCE_KINDS.map(kind =>
    h(
      'div',
      { class: 'pg-well' },
      artElement(WHEEL_PICS[kind]),
      h('b', null, names[kind]),
      h('span', { class: 'small soft' }, words.lines[kind]),
    ),
  );
  return h(
    'div',
    { class: 'ch1-lv', 'data-screen': 'wheels101', 'data-locked-at': need },
    h(
      'div',
      { class: 'ui-panel' },
      h('div', { class: 'ui-head' }, raw(icon('lock')), h('h2', null, words.title(need))),
      h('p', null, words.you(level, Math.max(1, need - level))),
      h(
        'div',
        { class: 'row ch1-lv-bar' },
        bar(level / need, { color: 'yellow', tall: true }).el,
        h('b', null, `${level} / ${need}`),
      ),
      h('p', { class: 'soft' }, words.give),
      h('div', { class: 'ch1-lv-wheels' }, wheels),
      h(
        'div',
        { class: 'row' },
        h('span', { class: 'soft' }, words.how),
        button(textCatalogue.kit.levelRequired.playNow, {
          kind: 'main',
          icon: 'play',
          onTap: () => nav.open('play'),
        }),
      ),
    ),
  );
};
