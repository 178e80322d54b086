// The page for combining: tokens into better ones, or ten numbered shirts into one of the next tier.
import type { LockerCopy } from '../../../rules/items/locker.ts';
import { redeemCount } from '../../../rules/items/shirts.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { type Child, h } from '../../../ui/element.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { askToGiveUp, contractLayout, tierButton } from '../collection/board.ts';
import { celebrateContract, showHost } from '../collection/fly-in.ts';
import { type Candidate, type Picks, pickingBoard } from '../collection/picking.ts';
import type { LockerPage, PageView, RoomController } from '../frame/controller.ts';
import { folderButton, titledHead } from '../frame/parts.ts';
import { markedCopies, otherMarkTier } from '../model/shirts.ts';
import { tierBadge, timeLeft, wonShirtCard } from './parts.ts';
import { inRedeemOrder } from './redeem-order.ts';
import { tokenCards } from './token-cards.ts';

const REDEEM_TIERS = ['legend', 'captain'] as const;
const modes = ['tokens', 'shirts'] as const;

export const combinePage = (
  room: RoomController,
  page: Extract<LockerPage, { kind: 'redeem' }>,
): PageView => {
  const { api, session } = room.game;
  const el = h('div', { class: 'lk-fill', 'data-page': 'redeem' });
  const count = Math.max(1, room.locker?.redeemCount ?? redeemCount);
  const picks: Picks = { ids: [], signing: false };
  let { to, mode } = page;
  let result: LockerCopy | null = null;
  let closed = false;

  const shirtsFor = (target: typeof to) => inRedeemOrder(markedCopies(room.locker, otherMarkTier(target)));

  const candidateOf = (copy: LockerCopy): Candidate => {
    const words = textCatalogue.locker.combine;
    const tier = otherMarkTier(to);
    return {
      id: copy.id,
      tier,
      onPic: tierBadge(tier),
      name: localItemName(copy.item, copy.name),
      line: copy.worn ? words.worn : timeLeft(copy, session.serverNow()),
      lock: copy.worn ? words.wornWhy : null,
      picture: () => room.pic(copy.item),
    };
  };

  const redeem = async (tapped: Element, copies: string[], slots: readonly Element[]) => {
    const answer = await room.till.act(tapped, `redeem:${to}:${copies.join(',')}`, requestId =>
      api.call('POST /locker/redeem', { body: { to, copies, requestId } }),
    );
    if (!answer) return;
    const reveal = () => {
      picks.ids = [];
      result = answer.copy;
      draw();
    };
    await celebrateContract({ host: showHost(el), slots, tier: to, reload: room.refresh, reveal });
  };

  const targetButton = (target: typeof to) => {
    const { combine, tiers } = textCatalogue.locker;
    const tier = otherMarkTier(target);
    const line = combine.free(shirtsFor(target).filter(({ worn }) => !worn).length);
    const onTap = () => {
      if (picks.signing || target === to) return;
      to = target;
      picks.ids = [];
      draw();
    };
    return tierButton({ tier, name: tiers[tier], mark: tierBadge(tier), line, on: target === to, onTap });
  };

  const shirtsView = () => {
    const { combine: words, tiers } = textCatalogue.locker;
    const from = otherMarkTier(to);
    const [source, target] = [tiers[from], tiers[to]];
    const candidates = shirtsFor(to).map(candidateOf);
    const confirm = (ids: readonly string[]) => {
      const names = new Set(candidates.filter(({ id }) => ids.includes(id)).map(({ name }) => name));
      const going = [...names]
        .sort((a, b) => a.localeCompare(b))
        .map(name => h('b', null, words.goneOne(name)));
      const lines = [words.confirmGo(count), ...going, words.confirmGet(target)];
      return askToGiveUp({ ...words, title: words.confirmTitle(count, source, target), lines });
    };
    const { board, list } = pickingBoard({
      picks,
      count,
      candidates,
      from: { tier: from, words: spaced(String(count), source), mark: tierBadge(from) },
      to: { tier: to, words: `1 ${target}`, mark: tierBadge(to) },
      words: { ...words, recipe: words.recipe(count, source, target), none: words.none(source) },
      whyNotYet: (missing, free) =>
        free < count ? words.notEnough(count, source, free) : words.needMore(missing),
      confirm,
      sign: redeem,
    });
    return contractLayout(board, {
      tiers: REDEEM_TIERS.map(targetButton),
      hint: words.rules(count, source, target),
      list,
    });
  };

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
    const head = (sub: string, extra?: Child) =>
      titledHead(folderButton(room, 'legend'), words.title, sub, extra);
    if (result) {
      const again = { label: words.again, onTap: combineAgain };
      el.replaceChildren(
        head(words.got),
        wonShirtCard(room, { copy: result, tier: to, again, redraw: draw }),
      );
    } else if (mode === 'shirts') el.replaceChildren(head('', modeTabs()), shirtsView());
    else el.replaceChildren(head(mastery.combineTokensTab, modeTabs()), tokenCards(room, picks, draw));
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
