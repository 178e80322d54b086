// Combining numbered shirts: ten of one tier into one of the next.
import type { LockerCopy } from '../../../rules/items/locker.ts';
import { redeemCount } from '../../../rules/items/shirts.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { askToGiveUp, contractLayout, tierButton } from '../collection/board.ts';
import { celebrateContract } from '../collection/fly-in.ts';
import { type Candidate, type Picks, pickingBoard } from '../collection/picking.ts';
import type { LockerPage, RoomController } from '../frame/controller.ts';
import { markedCopies, otherMarkTier } from '../model/shirts.ts';
import { tierBadge, timeLeft } from './parts.ts';
import { inRedeemOrder } from './redeem-order.ts';

export type RedeemTier = Extract<LockerPage, { kind: 'redeem' }>['to'];

const REDEEM_TIERS = ['legend', 'captain'] as const;

type Contract = {
  picks: Picks;
  /** The tier to begin with. */
  to: RedeemTier;
  showHost(): HTMLElement;
  redraw(): void;
  /** Called with the new shirt when the others have flown together. */
  won(copy: LockerCopy, tier: RedeemTier): void;
};

/** Returns a function that draws the tab. The tier and the picks are kept for as long as the page is open. */
export const shirtContract = (room: RoomController, { picks, showHost, redraw, won, ...first }: Contract) => {
  const { api, session } = room.game;
  const count = Math.max(1, room.locker?.redeemCount ?? redeemCount);
  let { to } = first;

  const shirtsFor = (tier: RedeemTier) => inRedeemOrder(markedCopies(room.locker, otherMarkTier(tier)));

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

  const sign = async (tapped: Element, copies: string[], slots: readonly Element[]) => {
    const answer = await room.till.act(tapped, `redeem:${to}:${copies.join(',')}`, requestId =>
      api.call('POST /locker/redeem', { body: { to, copies, requestId } }),
    );
    if (!answer) return;
    const reveal = () => {
      picks.ids = [];
      won(answer.copy, to);
    };
    await celebrateContract({ host: showHost(), slots, tier: to, reload: room.refresh, reveal });
  };

  const targetButton = (target: RedeemTier) => {
    const { combine, tiers } = textCatalogue.locker;
    const tier = otherMarkTier(target);
    const line = combine.free(shirtsFor(target).filter(({ worn }) => !worn).length);
    const onTap = () => {
      if (picks.signing || target === to) return;
      to = target;
      picks.ids = [];
      redraw();
    };
    return tierButton({ tier, name: tiers[tier], mark: tierBadge(tier), line, on: target === to, onTap });
  };

  return () => {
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
      to: { tier: to, words: spaced('1', target), mark: tierBadge(to) },
      words: { ...words, recipe: words.recipe(count, source, target), none: words.none(source) },
      whyNotYet: (missing, free) =>
        free < count ? words.notEnough(count, source, free) : words.needMore(missing),
      confirm,
      sign,
    });
    return contractLayout(board, {
      tiers: REDEEM_TIERS.map(targetButton),
      hint: words.rules(count, source, target),
      list,
    });
  };
};
