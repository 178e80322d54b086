// Trading up: several copies of one tier for one copy of the next.
import { pictureSource, resilientPicture } from '../../../panels/item-pictures.ts';
import type { Rarity } from '../../../rules/items/catalogue.ts';
import type { CollectionCopy } from '../../../rules/items/collection.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { emptyBox } from '../frame/parts.ts';
import { askToGiveUp, contractLayout, tierButton } from './board.ts';
import {
  contractSize,
  defaultTradeTier,
  freeCopyCount,
  itemsLostBy,
  lockReason,
  markUniqueCopies,
  nextQualityTier,
  tierCandidates,
  tradeableTiers,
} from './contract.ts';
import { copyName, lockWords, serialText } from './copy-parts.ts';
import type { Desk, Drawn } from './desk.ts';
import { celebrateContract } from './fly-in.ts';
import { type Candidate, type Picks, pickingBoard } from './picking.ts';

/** Returns a function that draws the tab. The tier and the picks are kept for as long as the page is open. */
export const tradeUpTab = (desk: Desk) => {
  const { room } = desk;
  // Shared by the picking board, sign and choose, so its fields are changed in place; a new object
  // would leave the board on screen with the old picks.
  const picks: Picks = { ids: [], signing: false };
  // Null until the first draw that finds an open tier, which writes back the tier it settled on.
  let chosen: Rarity | null = null;

  const candidateOf = (copy: CollectionCopy): Candidate => {
    const reason = lockReason(copy);
    return {
      id: copy.id,
      tier: copy.tier,
      name: copyName(copy),
      line: reason ? textCatalogue.collection.trade[reason] : serialText(copy),
      lock: lockWords(copy),
      picture: urgent =>
        resilientPicture(pictureSource(copy.art, room.locker?.body), '', {
          priority: urgent,
          defer: !urgent,
        }),
    };
  };

  // The key joins the ids in the order given, such as collection-tradeup:a,b, so the same picks
  // sent again after a lost answer go out under the request id that was kept. When the call fails,
  // act returns null and the picks stay as they were.
  const sign = async (tapped: Element, copies: string[], slots: readonly Element[]) => {
    const answer = await room.till.act(tapped, `collection-tradeup:${copies.join(',')}`, requestId =>
      room.game.api.call('POST /collection/tradeup', { body: { copies, requestId } }),
    );
    if (!answer) return;
    // Handed on as a callback, so the picks stay until the celebration asks for the reveal. They
    // have to go then, because those copies have been given up.
    const reveal = () => {
      picks.ids = [];
      desk.push({ kind: 'reveal', copy: answer.copy, from: 'trade' });
    };
    await celebrateContract({ host: desk.host(), slots, tier: answer.to, reload: desk.reload, reveal });
  };

  const choose = (tier: Rarity) => {
    // The picks must not change while a contract is being signed, and a tap on the tier already
    // shown would empty them for nothing.
    if (picks.signing || tier === chosen) return;
    chosen = tier;
    // The old picks are copies of another tier and can't count toward this contract.
    picks.ids = [];
    desk.draw();
  };

  return (): Drawn => {
    const { trade: words, tiers: names } = textCatalogue.collection;
    const { tradeUp, items } = desk.record;
    // Marking comes first because the default tier, the candidates with their locks, the free
    // counts and the lost items are all worked out from this list.
    const copies = markUniqueCopies(desk.record.copies, items);
    const open = tradeUp.on ? tradeableTiers(tradeUp) : [];
    if (open.length === 0) return { el: emptyBox(words.none) };
    // A chosen tier that is no longer open gives way to the default one. The empty check above has
    // to come first, since a tier is taken for granted from here on.
    const from = chosen && open.includes(chosen) ? chosen : defaultTradeTier(copies, tradeUp)!;
    const [to, count] = [nextQualityTier(from)!, contractSize(tradeUp)];
    // Written back so that choose ignores a tap on the tier now shown, even if the player hasn't
    // picked one.
    chosen = from;

    const confirm = (ids: readonly string[]) => {
      const lost = itemsLostBy(ids, copies);
      // With 0 items lost this is false instead of an element, so the dialog shows the confirm
      // text alone.
      const warning = lost > 0 && h('b', { class: 'yellow' }, words.itemsLost(lost));
      return askToGiveUp({
        ...words,
        title: words.confirmTitle(count, names[from], names[to]),
        lines: [words.confirmText, warning],
      });
    };
    const { board, list } = pickingBoard({
      picks,
      count,
      candidates: tierCandidates(copies, from).map(candidateOf),
      from: { tier: from, words: spaced(String(count), names[from]) },
      to: { tier: to, words: spaced('1', names[to]) },
      words: { ...words, recipe: words.recipe(count, names[from], names[to]) },
      whyNotYet: words.needMore,
      confirm,
      sign,
    });
    const tiers = open.map(tier =>
      tierButton({
        tier,
        name: names[tier],
        line: words.free(freeCopyCount(copies, tier)),
        on: tier === from,
        onTap: () => choose(tier),
      }),
    );
    return { el: contractLayout(board, { tiers, hint: words.hint, list }) };
  };
};
