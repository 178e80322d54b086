/*
 * Shows the player's wallet as a row of chips that follow the session. Each chip remembers the
 * amount it showed last, and so can count from there to the next one. The row remembers whose
 * wallet it shows and blanks the chips when the player changes. It draws once straight away, then
 * again through the subscription, which is tied to the row's element.
 */
import { session as appSession } from '../net/session.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { nav } from '../shell/nav.ts';
import { textCatalogue } from '../text/index.ts';
import { h } from '../ui/element.ts';
import { followWhileAttached, type PlayerSource } from '../ui/follow.ts';
import { flyDelta } from '../ui/motion.ts';
import { shortNumber } from '../ui/values/numbers.ts';
import { countTo } from '../ui/widgets/counting.ts';
import { chip } from '../ui/widgets/pills.ts';
import { MONEY_SIGN, type Money } from '../ui/widgets/prices.ts';

export type MoneyChipOptions = {
  session?: PlayerSource;
  onPlus?: () => void;
  onPlusChips?: () => void;
  /** With `always`, chips and coupons are shown too. */
  chance?: 'always';
};

const noPlayer = '–';

/** One amount of the wallet, which counts up or down to each new value. */
const walletChip = (money: Money, label: string, plus?: { label: string; onTap: () => void }) => {
  const el = chip(noPlayer, { lead: MONEY_SIGN[money], onPlus: plus?.onTap });
  el.setAttribute('role', 'group');
  el.setAttribute('aria-label', label);
  if (plus) el.querySelector('.plus')?.setAttribute('aria-label', plus.label);
  const words = el.querySelector('.live-chip-text')!;
  // Null means that no amount is on show, so the next one is written at once, without a count.
  let last: number | null = null;
  let finishCount = () => {};
  return {
    el,
    show(value: number | null) {
      // A count still under way has to end first, or it could write over the newer amount.
      finishCount();
      finishCount = () => {};
      const before = last;
      last = value;
      if (value === null || before === null || value === before) {
        words.textContent = value === null ? noPlayer : shortNumber(value);
        return;
      }
      // From 100 to 250 the text counts up and a delta of 150 flies off; from 250 to 100 the delta
      // is -150.
      finishCount = countTo(words, before, value, { format: shortNumber });
      flyDelta(el, value - before);
    },
  };
};

/** The amounts in the player's wallet, kept up to date. */
export const moneyChips = ({
  session = appSession,
  onPlus = () => nav.open('bank'),
  onPlusChips = () => nav.open('wheel'),
  chance,
}: MoneyChipOptions = {}): HTMLElement => {
  const { base, chance: wheels } = textCatalogue;
  // Gold and cash share one label and one action for their plus.
  const more = { label: base.money.getMore, onTap: onPlus };
  const shown: [Money, ReturnType<typeof walletChip>][] = [
    ['gold', walletChip('gold', base.money.gold, more)],
    ['cash', walletChip('cash', base.money.cash, more)],
  ];
  // The coupons get no plus, as no action is passed for them.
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
  // Undefined stands for no player, which is also what `me?.id` gives when nobody is there.
  let owner: string | undefined;
  const draw = (me: MeRecord | null) => {
    // Somebody else's wallet is no gain or loss, so there is nothing to count.
    if (me?.id !== owner) for (const [, one] of shown) one.show(null);
    owner = me?.id;
    // A player whose wallet lacks this currency has 0 of it. The dash is kept for having no player
    // at all.
    for (const [money, one] of shown) one.show(me ? (me.wallet?.[money] ?? 0) : null);
  };
  draw(session.me);
  followWhileAttached(el, session, draw);
  return el;
};
