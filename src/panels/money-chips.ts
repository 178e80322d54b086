import { session as appSession } from '../net/session.ts';
import type { MeRecord } from '../rules/me.ts';
import { nav } from '../shell/nav.ts';
import { textCatalogue } from '../text/index.ts';
import { countTo } from '../ui/counting.ts';
import { h } from '../ui/element.ts';
import { followWhileAttached, type PlayerSource } from '../ui/follow.ts';
import { flyDelta } from '../ui/motion.ts';
import { shortNumber } from '../ui/numbers.ts';
import { chip } from '../ui/pills.ts';
import { MONEY_SIGN, type Money } from '../ui/prices.ts';

export type MoneyChipOptions = {
  session?: PlayerSource;
  onPlus?: () => void;
  onPlusChips?: () => void;
  /** `always` also shows chips and coupons. */
  chance?: 'always';
};

const noPlayer = '–';

/** One chip that counts up or down to each new value. */
const walletChip = (money: Money, label: string, plus?: { label: string; onTap: () => void }) => {
  const el = chip(noPlayer, { lead: MONEY_SIGN[money], onPlus: plus?.onTap });
  el.setAttribute('role', 'group');
  el.setAttribute('aria-label', label);
  if (plus) el.querySelector('.plus')?.setAttribute('aria-label', plus.label);
  const words = el.querySelector('.live-chip-text')!;
  let last: number | null = null;
  let finishCount = () => {};
  return {
    el,
    show(value: number | null) {
      finishCount();
      finishCount = () => {};
      const before = last;
      last = value;
      if (value === null || before === null || value === before) {
        words.textContent = value === null ? noPlayer : shortNumber(value);
        return;
      }
      finishCount = countTo(words, before, value, { format: shortNumber });
      flyDelta(el, value - before);
    },
  };
};

/** The player's wallet, which follows every change. */
export const moneyChips = ({
  session = appSession,
  onPlus = () => nav.open('bank'),
  onPlusChips = () => nav.open('wheel'),
  chance,
}: MoneyChipOptions = {}): HTMLElement => {
  const { base, chance: wheels } = textCatalogue;
  const more = { label: base.money.getMore, onTap: onPlus };
  const shown: [Money, ReturnType<typeof walletChip>][] = [
    ['gold', walletChip('gold', base.money.gold, more)],
    ['cash', walletChip('cash', base.money.cash, more)],
  ];
  if (chance === 'always') {
    shown.push(
      [
        'chips',
        walletChip('chips', wheels.money.chips, { label: wheels.money.buyChips, onTap: onPlusChips }),
      ],
      ['coupons', walletChip('coupons', wheels.money.coupons)],
    );
  }
  const el = h(
    'div',
    { class: 'row live-money' },
    shown.map(([, one]) => one.el),
  );
  const draw = (me: MeRecord | null) => {
    for (const [money, one] of shown) one.show(me ? (me.wallet?.[money] ?? 0) : null);
  };
  draw(session.me);
  followWhileAttached(el, session, draw);
  return el;
};
