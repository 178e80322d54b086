import { notEnough } from '../../../panels/not-enough.ts';
import { passThemeName } from '../../../panels/pass/words.ts';
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import { prizeRow } from '../../../panels/prizes.ts';
import { type PassView, passPaidSummary, passUnclaimedPaid } from '../../../rules/progress/pass.ts';
import { textCatalogue } from '../../../text/index.ts';
import { COIN, dialog, groups, h, icon, raw, toast } from '../../../ui/index.ts';

const markOf = (markup: string) => raw(markup).firstElementChild;

/** Asks whether to buy the pass, and says what it holds. If it isn't on sale, says so. Returns true to buy. */
export const confirmPurchase = async (view: PassView, cash: number | undefined) => {
  const words = textCatalogue.pass;
  const { canBuy, price, season, theme } = view;
  if (!canBuy) {
    toast(words.saleOver);
    return false;
  }
  if (cash !== undefined && cash < price) {
    void notEnough({ money: 'cash', need: price, have: cash, thing: words.buyThing });
    return false;
  }
  const themeName = theme && passThemeName(theme.name);
  const sum = passPaidSummary(view);
  const answer = await dialog({
    title: words.buyTitle,
    icon: 'star',
    text: words.buyText(season, themeName),
    extra: h(
      'div',
      { class: 'col ps-buy' },
      sum.items > 0 &&
        prizeRow({ art: passBadgeImage(theme?.id ?? null), title: words.buyItems(sum.items, themeName) }),
      prizeRow({
        art: markOf(COIN),
        title: words.buyMoney(groups(sum.gold), groups(sum.cash), sum.bags, sum.boxes),
      }),
      prizeRow({ art: markOf(icon('check')), title: words.buyNow(passUnclaimedPaid(view)) }),
    ),
    actions: [
      { label: words.notNow, value: false },
      { label: words.buyFor(groups(price)), value: true, kind: 'buy', icon: 'star' },
    ],
  });
  return answer === true;
};
