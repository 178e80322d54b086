// The rewards of the pass: the player's progress, and the row of tiers.

import { passNextLine, passRewardIcon } from '../../../panels/pass/words.ts';
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import { picture } from '../../../panels/picture.ts';
import {
  isStarItem,
  type PassSide,
  type PassTrackRow,
  type PassView,
  passProgressFraction,
  passRewardState,
} from '../../../rules/progress/pass.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import {
  bar,
  button,
  type Child,
  groups,
  h,
  type IconName,
  icon,
  itemBadge,
  on,
  raw,
  tag,
  toast,
} from '../../../ui/index.ts';
import { passItemName, passRewardWords } from './names.ts';

export type TrackActions = {
  claim(tapped: Element, tier: number, side: PassSide): void;
  buy(tapped: Element): void;
  tryOn(item: string, tier: number, side: PassSide): void;
};

const words = textCatalogue.pass;

const themeBadge = ({ theme }: PassView, cls?: string) => passBadgeImage(theme?.id ?? null, cls);

const buyElement = ({ paid, canBuy, price }: PassView, { buy }: TrackActions) => {
  if (paid) return tag(words.bought, 'good');
  return canBuy
    ? button(words.buy, { kind: 'buy', icon: 'star', price: { cash: price }, onTap: buy })
    : tag(words.saleOver, 'dim');
};

const summary = (view: PassView, actions: TrackActions) => {
  const { tier, tiers, points, bonus, today } = view;
  const { fraction, line } = passNextLine(view);
  return h(
    'div',
    { class: 'ps-sum' },
    themeBadge(view),
    h('b', { class: 'ps-disc' }, tier),
    h(
      'div',
      { class: 'ps-sum-words grow' },
      h('b', null, oneLine([words.tierOf(tier, tiers), words.points(groups(points))])),
      bar(fraction, { color: 'yellow' }).el,
      h('span', { class: 'small soft' }, tier >= tiers ? words.bonus(bonus.got, bonus.most) : line),
    ),
    h(
      'div',
      { class: 'ps-today' },
      h('span', { class: 'small soft' }, words.matchesToday),
      h('b', null, `${today.matchPoints} / ${today.matchMost}`),
    ),
    buyElement(view, actions),
  );
};

const statusMarks = {
  ready: () => h('b', { class: 'ps-collect' }, words.collect),
  got: () => h('i', { class: 'pg-tick' }, raw(icon('check'))),
  locked: () => h('i', { class: 'ps-lock' }, raw(icon('lock'))),
  far: () => null,
  none: () => null,
};

const cell = (view: PassView, row: PassTrackRow, side: PassSide, { claim, buy, tryOn }: TrackActions) => {
  const { tier } = row;
  const state = passRewardState(view, row, side);
  const texts = passRewardWords(view, row[side]);
  const star = row[side].find(isStarItem);
  const pictures = row[side]
    .map(passRewardIcon)
    .map(art => ('badge' in art ? themeBadge(view, 'ps-art') : picture(art, '', 'ps-art')));
  const hit = h(
    'button',
    {
      class: 'ps-hit',
      type: 'button',
      disabled: state === 'none',
      'aria-label': texts.join(' · ') || words.tier(tier),
    },
    h('span', { class: 'ps-arts' }, pictures),
    h('span', { class: 'ps-words' }, oneLine(texts)),
    statusMarks[state](),
  );
  on(hit, 'tap', () => {
    if (state === 'ready') claim(hit, tier, side);
    else if (state === 'locked') buy(hit);
    else if (state === 'far') toast(words.notReached(tier));
  });
  const strip = (item: string) => {
    const label = `${words.try}: ${passItemName(view, item)}`;
    const tryButton = h(
      'button',
      { class: 'ps-try-btn', type: 'button', 'aria-label': label },
      raw(icon('eye')),
      words.try,
    );
    on(tryButton, 'tap', () => tryOn(item, tier, side));
    return h('div', { class: 'ps-strip' }, itemBadge('star1'), tryButton);
  };
  return h(
    'div',
    {
      class: `ps-cell ${side} ${state}${star ? ' star' : ''}`,
      'data-tier': tier,
      'data-side': side,
      style: { 'grid-column': tier + 1 },
    },
    hit,
    star && strip(star.item),
  );
};

const label = (cls: string, sign: IconName | null, text: Child) =>
  h('div', { class: `ps-label ${cls}` }, sign && raw(icon(sign)), h('b', null, text));

const track = (view: PassView, actions: TrackActions) => {
  const { tiers, bonus, paid } = view;
  const fraction = passProgressFraction(view);
  const percent = (share: number) => `${(share * 100).toFixed(2)}%`;
  const chip = ({ tier }: PassTrackRow) =>
    h(
      'b',
      {
        class: `ps-tier${tier <= view.tier ? ' on' : tier === view.tier + 1 ? ' next' : ''}`,
        style: { 'grid-column': tier + 1 },
      },
      tier,
    );
  return h(
    'div',
    { class: 'ps-track', style: { '--tiers': tiers } },
    label('free', 'gift', words.free),
    label('tiers', null, words.tierHead),
    label(paid ? 'paid open' : 'paid', paid ? 'star' : 'lock', words.paidSide),
    h(
      'div',
      { class: 'ps-line' },
      h('i', { style: { width: percent(fraction) } }),
      h(
        'span',
        {
          class: 'ps-you',
          role: 'img',
          'aria-label': words.you,
          title: words.you,
          style: { left: percent(Math.max(fraction, 0.25 / Math.max(1, tiers))) },
        },
        raw(icon('user')),
      ),
    ),
    view.track.map(row => [cell(view, row, 'free', actions), chip(row), cell(view, row, 'paid', actions)]),
    h(
      'div',
      { class: 'ps-end pg-well' },
      h('b', { class: 'yellow' }, words.bonusTitle),
      h('span', null, words.bonusLine(bonus.every, bonus.most)),
      h('b', null, words.bonus(bonus.got, bonus.most)),
      h('span', { class: 'small soft' }, words.note),
    ),
  );
};

export const rewardsBody = (view: PassView, actions: TrackActions) =>
  h(
    'div',
    { class: 'ps-body rewards' },
    summary(view, actions),
    h('div', { class: 'ps-scroller' }, track(view, actions)),
  );
