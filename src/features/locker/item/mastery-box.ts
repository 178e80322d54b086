// A jersey's four tiers, and the ways to raise it.

import type { LockerCopy } from '../../../rules/items/locker.ts';
import { type MasteryToken, masteryFood, tierDays } from '../../../rules/items/shirts.ts';
import { tierIndex, type UpgradeTier, upgradeTiers } from '../../../rules/items/tiers.ts';
import { upgradePrice, upgradePriceBase, upgradePriceList } from '../../../rules/items/upgrades.ts';
import { dotted, spaced, textCatalogue } from '../../../text/index.ts';
import { h, raw } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { on } from '../../../ui/taps.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { button } from '../../../ui/widgets/button.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import { setPressed } from '../frame/parts.ts';
import { priceToWallet } from '../model/prices.ts';
import { confirmed, type JerseyPage } from './jersey.ts';

/**
 * A tab is open at or below the highest opened tier, and also where a copy runs at that tier, so a
 * prize shirt's tier isn't shown as locked. A locked tab can still be tapped: the page then shows
 * that tier, and `tierAction` gives it a locked button. The dot marks the tier of the player's
 * copy and is left out once that copy has run out.
 */
const tierTab = ({ copy, active, highest, selected, select, runningAt }: JerseyPage, tier: UpgradeTier) => {
  const words = textCatalogue.locker.mastery;
  const open = tierIndex(tier) <= tierIndex(highest) || runningAt(tier) !== undefined;
  const tab = h(
    'button',
    { class: `lk-tier ${open ? 'unlocked' : 'locked'}`, type: 'button', 'data-tier': tier },
    h('b', { class: `lk-grade tier-${tier}` }, words.tierShort[tier]),
    h('span', null, words.tiers[tier]),
    !open && raw(icon('lock')),
    copy && !copy.expired && tier === active && h('i', { class: 'kit-pill-dot', title: words.active }),
  );
  setPressed(tab, tier === selected);
  on(tab, 'tap', () => select(tier));
  return tab;
};

/**
 * Takes the price from the mastery record if there is one, else from the shared price rules. The
 * same price is shown on the button and handed to the till.
 */
const promoteButton = ({ room, item, name, mastery, select, settle }: JerseyPage, next: UpgradeTier) => {
  const words = textCatalogue.locker.mastery;
  const price = mastery?.promotePrice ?? upgradePriceBase(item.id, next);
  const promote = async (tapped: Element) => {
    const answer = await room.till.pay(
      tapped,
      { key: `promote:${item.id}:${next}`, name, price },
      requestId => room.game.api.call('POST /locker/mastery/promote', { body: { item: item.id, requestId } }),
    );
    // Without an answer nothing was raised, so the locker, the sound and the selected tier all
    // stay as they were.
    if (!answer) return;
    const number = answer.unlockedNumber && words.numberUnlocked(answer.unlockedNumber);
    const line = dotted(words.promoted(name, words.tiers[next]), number);
    // Not awaited, so the new locker is loaded while the unlocked item is being shown.
    void room.till.unlocked({ art: room.pic(item.id), name, title: words.tiers[next], line });
    await settle(answer, 'levelUp');
    // Must come after `settle`: selecting a tier dresses the figure from the room's locker, which
    // would still hold the old state before the reload.
    select(next);
  };
  const spec = {
    size: 'small',
    icon: 'star',
    price: priceToWallet(price),
    onTap: oneAtATime(promote),
  } as const;
  return leadingButton(words.promote(words.tiers[next]), spec);
};

/**
 * Feeds one token for each tap. With none left the button stays in its place, but is locked and
 * says why.
 */
const feedButton = ({ room, item, settle }: JerseyPage, token: MasteryToken) => {
  const words = textCatalogue.locker.mastery;
  const count = room.tokenCount(token);
  const feed = async (tapped: Element) => {
    const answer = await room.till.act(tapped, `feed:${item.id}:${token}`, requestId =>
      room.game.api.call('POST /locker/mastery/feed', {
        body: { item: item.id, token, count: 1, requestId },
      }),
    );
    if (!answer) return;
    // Progress is counted in hundredths of a percent, so 500 added points are announced as 5.
    toast(words.feedDone((answer.addedBps / 100).toFixed(0)), 'good');
    // Tokens are not money, so there is no wallet to pass on; the call is still needed to load the
    // new progress and token count.
    await settle({}, 'buy');
  };
  return button(spaced(words.tokensShort[token], `(×${count})`), {
    size: 'small',
    ...(count > 0 ? { kind: 'main' } : { locked: words.noTokens }),
    onTap: oneAtATime(feed),
  });
};

/**
 * Takes the copy as its own parameter, since the armband goes on one copy and not on the item as a
 * whole. The request therefore names the copy's id, where promoting and feeding name the item's.
 */
const armbandButton = ({ room, item, name, select, settle }: JerseyPage, copy: LockerCopy) => {
  const { mastery: words, armbandBoard: board } = textCatalogue.locker;
  const use = async (tapped: Element) => {
    // The question comes before any request, so a refusal costs nothing.
    if (!(await confirmed(board.confirmTitle(name), words.armbandWildcardNote, board.apply))) return;
    const answer = await room.till.act(tapped, `armband:${copy.id}`, requestId =>
      room.game.api.call('POST /locker/armband', { body: { copy: copy.id, requestId } }),
    );
    if (!answer) return;
    const line = answer.unlockedNumber ? words.numberUnlocked(answer.unlockedNumber) : words.armbandInstant;
    void room.till.unlocked({ art: room.pic(item.id), name, title: board.got, line });
    await settle({}, 'levelUp');
    // As after a promotion, the locker has to be loaded first, or the figure would be dressed from
    // the old copy.
    select('captain');
  };
  const label = spaced(words.useArmband, `(×${room.tokenCount('armband')})`);
  return button(label, { size: 'small', icon: 'star', onTap: oneAtATime(use) });
};

/**
 * Offers either promotion or feeding, never both: once the tier can be promoted, the feed buttons
 * give way to the promote button. The armband is independent of progress and may stand beside
 * either, provided that the player has a copy below captain and at least one armband.
 */
const waysUp = (page: JerseyPage, next: UpgradeTier) => {
  const { room, copy, takesArmband, canPromote } = page;
  // Each token feeds towards one tier, so only those that lead to the next tier get a button.
  const food = (Object.keys(masteryFood) as MasteryToken[]).filter(
    token => masteryFood[token].toward === next,
  );
  return h(
    'div',
    { class: 'lk-buttons' },
    canPromote ? promoteButton(page, next) : food.map(token => feedButton(page, token)),
    copy && takesArmband && room.tokenCount('armband') > 0 && armbandButton(page, copy),
  );
};

const statusOf = ({ next, canPromote, progress }: JerseyPage) => {
  const words = textCatalogue.locker.mastery;
  if (!next) return words.maxed;
  // Whole percents are shown without a decimal, others with one: 4000 gives 40, and 4250 gives
  // 42.5.
  const percent = progress % 100 === 0 ? progress / 100 : (progress / 100).toFixed(1);
  return canPromote ? words.readyToPromote(words.tiers[next]) : words.progress(percent, words.tiers[next]);
};

/**
 * The tabs are shown to everyone, so the tiers can be looked at before buying. The title, the bar
 * and the ways up need an owned jersey, which includes one whose copy has run out.
 */
export const masteryBox = (page: JerseyPage) => {
  const { owned, next, canPromote, progress } = page;
  const status = h('span', { class: `small ${canPromote ? 'green' : 'soft'}` }, statusOf(page));
  // The bar takes a share from 0 to 1, rounded to a whole percent: 4250 becomes 43 and then 0.43.
  // With no next tier it is full, whatever progress is recorded.
  const filled = next ? Math.round(progress / 100) / 100 : 1;
  return h(
    'div',
    { class: `lk-card lk-mastery${canPromote ? ' ready' : ''}` },
    h(
      'div',
      { class: 'lk-tiers' },
      upgradeTiers.map(tier => tierTab(page, tier)),
    ),
    owned && [
      h('div', { class: 'lk-card-head' }, h('b', null, textCatalogue.locker.mastery.title), status),
      bar(filled, { color: 'yellow' }).el,
      next && waysUp(page, next),
    ],
  );
};

/** The button for the selected tier; null where the item's usual button will do. */
export const tierAction = ({
  room,
  item,
  name,
  copy,
  mastery,
  active,
  highest,
  selected,
  settle,
  runningAt,
}: JerseyPage) => {
  // Without a copy there is nothing to renew or switch. On null the page falls back to the usual
  // action button.
  if (!copy) return null;
  const { mastery: words, popDays, wear } = textCatalogue.locker;
  const tierName = words.tiers[selected];
  // A prize shirt can run at a tier that the player hasn't opened yet. It is worn like any other.
  if (selected === active && !copy.expired) return null;
  // The page's main copy was ruled out above, so this is another copy that already runs at the
  // tier, and it only needs to be put on. This has to be asked before the lock below, or a prize
  // at an unopened tier could not be worn from here.
  const other = runningAt(selected);
  if (other)
    return leadingButton(wear, { icon: 'shirt', onTap: oneAtATime(tapped => room.till.wear(other, tapped)) });
  if (tierIndex(selected) > tierIndex(highest))
    return leadingButton(tierName, { icon: 'lock', locked: words.locked });
  const { expired } = copy;
  const prices = mastery?.tierPrices ?? upgradePriceList(item.id);
  // Prices in the mastery record win over the general list. The last resort is worked out for this
  // tier and depends on whether the copy has run out.
  const price = prices?.[selected] ?? upgradePrice(item.id, selected, { expired });
  // A copy that has run out can be renewed at any opened tier, but a running one can only be
  // switched upwards. With a copy running at `captain` and `normal` selected, the result is null.
  if (!price || !(expired || tierIndex(selected) > tierIndex(active))) return null;
  // At the `normal` tier a jersey is renewed for as many days as it was first sold for.
  const days = (selected === 'normal' && item.days) || tierDays;

  // Names the present tier, the new tier and the new number of days, so the player agrees to all
  // three before a running copy is changed.
  const mayCut = () => {
    const warning = words.switchConfirmText(words.tiers[active], tierName, days);
    return confirmed(words.switchConfirmTitle(tierName), warning, words.switchConfirmYes);
  };
  const renew = async (tapped: Element) => {
    // A copy that has run out has no running time to give up, so it is renewed without the
    // question.
    if (!(expired || (await mayCut()))) return;
    // Renewing and switching get different keys, even for the same copy and tier. The body also
    // carries the amount that the button showed.
    const key = `${expired ? 'renew' : 'switch'}:${copy.id}:${selected}`;
    const answer = await room.till.pay(tapped, { key, name, price }, requestId =>
      room.game.api.call('POST /shop/renew', {
        body: { copy: copy.id, days, tier: selected, shown: price.amount, requestId },
      }),
    );
    if (!answer) return;
    // A renewal brings no new tier to announce, so only a switch gets the tier's name as its
    // title. The sounds below follow the same split.
    const title = expired ? undefined : tierName;
    void room.till.unlocked({ art: room.pic(item.id), name, title, renewed: expired, line: popDays(days) });
    await settle(answer, expired ? 'buy' : 'levelUp');
  };
  const label = (expired ? words.renewTier : words.switchTier)(tierName, days);
  return leadingButton(label, { price: priceToWallet(price), onTap: oneAtATime(renew) });
};
