// The page for combining: tokens into better ones, or ten numbered shirts into one of the next tier.
import type { LockerCopy } from '../../../rules/items/locker.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h } from '../../../ui/element.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { showHost } from '../collection/fly-in.ts';
import type { Picks } from '../collection/picking.ts';
import type { LockerPage, PageView, RoomController } from '../frame/controller.ts';
import { folderButton, titledHead } from '../frame/parts.ts';
import { wonShirtCard } from './parts.ts';
import { type RedeemTier, shirtContract } from './shirt-contract.ts';
import { tokenCards } from './token-cards.ts';

const modes = ['tokens', 'shirts'] as const;

export const combinePage = (
  room: RoomController,
  page: Extract<LockerPage, { kind: 'redeem' }>,
): PageView => {
  const el = h('div', { class: 'lk-fill', 'data-page': 'redeem' });
  const picks: Picks = { ids: [], signing: false };
  let { mode } = page;
  /** The shirt that has just been made. It is shown in place of the tabs. */
  let result: { copy: LockerCopy; tier: RedeemTier } | null = null;
  let closed = false;

  const drawShirts = shirtContract(room, {
    picks,
    to: page.to,
    showHost: () => showHost(el),
    redraw: () => draw(),
    won(copy, tier) {
      result = { copy, tier };
      draw();
    },
  });

  const modeTabs = () => {
    const { combineTokensTab, combineShirtsTab } = textCatalogue.locker.mastery;
    const choose = (index: number) => {
      if (picks.signing) return strip.set(modes.indexOf(mode), true);
      mode = modes[index];
      draw();
    };
    const strip = tabs([combineTokensTab, combineShirtsTab], choose, modes.indexOf(mode));
    strip.el.classList.add('lk-subtabs');
    return strip.el;
  };

  const combineAgain = () => {
    result = null;
    room.stage.tryOff();
    draw();
  };

  const draw = () => {
    if (closed) return;
    const { combine: words, mastery } = textCatalogue.locker;
    const show = (content: Element, sub: string, extra?: Child) =>
      el.replaceChildren(titledHead(folderButton(room, 'legend'), words.title, sub, extra), content);
    if (result) {
      const again = { label: words.again, onTap: combineAgain };
      return show(wonShirtCard(room, { ...result, again, redraw: draw }), words.got);
    }
    if (mode === 'shirts') return show(drawShirts(), '', modeTabs());
    show(tokenCards(room, picks, draw), mastery.combineTokensTab, modeTabs());
  };

  draw();
  return {
    el,
    destroy() {
      closed = true;
      if (result) room.stage.tryOff();
    },
  };
};
