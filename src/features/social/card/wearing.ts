/*
 * Draws the tab with what a player wears and what their gear adds to the skills. `createWearing`
 * holds the state: the shop's entries for the worn items, and which items were last asked about.
 * `draw` works with whatever is there, so the list can appear before names and prices have come.
 * `load` fetches those and calls `redraw` as each part arrives, which is expected to lead back to
 * `draw`. A tap on a row leaves the card for the item's page or the locker.
 */
import { ownEntry } from '../../../base/own-entry.ts';
import { itemModelEntry } from '../../../items/models/catalogue.ts';
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { pictureSource, resilientPicture } from '../../../panels/item-pictures.ts';
import { gearSkillMap, skillBars } from '../../../panels/player-facts.ts';
import { ensureItemCatalogue } from '../../../panels/rewards/names.ts';
import { type ItemStand, itemKindOf, shopEntryOf, wornItemRows } from '../../../panels/worn-items.ts';
import { splitLook } from '../../../rules/items/look.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import type { Worn } from '../../../rules/people/cards.ts';
import { nav } from '../../../shell/nav.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { shopState } from '../../../stores/locker.ts';
import { findShopItems } from '../../../stores/shop-items.ts';
import { dotted, spaced, textCatalogue } from '../../../text/index.ts';
import { localItemName, nameWithLook } from '../../../text/item-names.ts';
import { button, h, icon, priceTag, raw, stateNote, tag } from '../../../ui/index.ts';
import { tappable } from '../parts.ts';
import { cell, heading, tabElement } from './cells.ts';
import type { CardData } from './data.ts';

type Skin = NonNullable<Worn['skin']>;

const skinName = ({ art, name, look }: Skin) => nameWithLook(art, name, look);

const skinLine = (skin: Skin) => {
  const { cards, collection } = textCatalogue;
  // Rounded to one decimal, without a trailing zero: 87.46 gives "87.5%" and 90 gives "90%". A
  // quality of 0 is still shown; only a missing one is left out.
  const quality = skin.quality !== undefined && `${Math.round(skin.quality * 10) / 10}%`;
  return h(
    'span',
    { class: 'pc-skin small' },
    resilientPicture(pictureSource(skin.art), 'pc-item'),
    tag(cards.wearing.skinTag, 'official'),
    h('span', { class: 'live-ellipsis' }, skinName(skin)),
    skin.qualityTier &&
      h('span', { class: 'soft' }, spaced(collection.qualityTiers[skin.qualityTier], quality)),
  );
};

/**
 * Tells how the player looking at the card stands to an item: they have it, need a level for it,
 * or can see its price. Any other kind gives false, and the row ends without a mark.
 */
const standElement = (stand: ItemStand) => {
  const words = textCatalogue.cards.wearing;
  if (stand.kind === 'yours') return h('small', { class: 'pc-stand green' }, raw(icon('check')), words.yours);
  if (stand.kind === 'level')
    return h('small', { class: 'pc-stand soft' }, raw(icon('lock')), words.level(stand.level));
  return stand.kind === 'price' && priceTag(stand.price);
};

/** The texts of the card have no word for the big hands, which only a skin gives a look. */
const slotWord = (slot: string) => {
  const { cards, locker } = textCatalogue;
  // `powerup` comes after the spread, so it wins over an entry of that name. A slot without a word
  // is shown by its key.
  return ownEntry({ ...cards.wearing.slot, powerup: locker.wornSlots.bighand }, slot) ?? slot;
};

/**
 * One worn item as a row that can be tapped. With `skinOnly` the skin takes over the name and the
 * picture, and the mastery badge and the separate skin line are dropped.
 */
const itemRow = (row: ReturnType<typeof wornItemRows>[number]) => {
  const { cards, shop } = textCatalogue;
  const words = cards.wearing;
  const { item, slot, skin, skinOnly, masteryTier } = row;
  const name =
    skinOnly && skin ? skinName(skin) : localItemName(item, row.name || itemModelEntry(item)?.name || '');
  // Without stats this is an empty string, and the row then says that the item is only for looks,
  // or only a skin.
  const stats = dotted(...row.stats.map(({ key, value }) => words.stat(shop.stat[key], value)));
  const element = h(
    'button',
    { class: 'so-row pc-worn', type: 'button', 'data-item': item },
    resilientPicture(pictureSource(skinOnly && skin ? skin.art : item), 'pc-item'),
    h(
      'span',
      { class: 'so-lines' },
      h(
        'span',
        { class: 'row' },
        h('b', { class: 'live-ellipsis' }, name),
        !skinOnly &&
          masteryTier &&
          h('i', { class: `kit-badge ${masteryTier}` }, masteryTier[0].toUpperCase()),
        skinOnly && tag(words.skinTag, 'official'),
      ),
      h('small', null, dotted(slotWord(slot), stats || (skinOnly ? words.skinOnly : words.looksOnly))),
      skin && !skinOnly && skinLine(skin),
    ),
    standElement(row.stand),
  );
  // A row that is only a skin leads to the skins in the locker, as it stands for no item page of
  // its own here.
  return tappable(element, () =>
    skinOnly ? nav.open('locker', { tab: 'skins' }) : nav.open('item', { item }),
  );
};

const gearCell = ({ profile, subject }: CardData) => {
  const { cards, shop } = textCatalogue;
  const gear = gearSkillMap(skillBars(profile));
  // The left-to-right direction keeps the plus sign in front of the number in right-to-left
  // languages too. A skill that gear doesn't raise reads "+0"; the word for none means that the
  // gear isn't known.
  const adds = statKeys.map(skill => [
    `${shop.stat[skill]} `,
    h('b', { class: 'green', dir: 'ltr' }, gear ? `+${gear[skill]}` : cards.none),
    ' ',
  ]);
  return cell(
    'row pc-line',
    h(
      'span',
      { class: 'so-lines' },
      h('b', null, subject.self ? cards.wearing.gearAddsYours : cards.wearing.gearAddsHis),
      h('small', { class: 'es-run' }, adds),
    ),
    button(cards.wearing.myLocker, { size: 'small', icon: 'shirt', onTap: () => nav.open('locker') }),
  );
};

export const createWearing = (card: CardData, redraw: () => void) => {
  let inShop = new Map<string, ShopItem>();
  // The ids last asked about, joined with commas; null when the next `load` must ask. Wearing
  // nothing joins to an empty string, which differs from null, so that case is asked about once as
  // well.
  let askedFor: string | null = null;

  // The profile's list wins, even when it is empty. Until it is there, the outfit known from
  // elsewhere stands in, with empty names that `itemRow` fills from the catalogue.
  const worn = (): Worn[] =>
    card.profile.worn ??
    splitLook(card.known?.outfit ?? []).ids.map(item => ({ slot: itemKindOf(item), item, name: '' }));

  return {
    // Does nothing while the clothes are the same as at the last request, so it may be called at
    // each showing of the tab. The key is set before the first wait, which keeps a second call
    // from asking twice.
    async load() {
      const ids = worn().map(({ item }) => item);
      if (ids.join() === askedFor) return;
      askedFor = ids.join();
      await ensureItemCatalogue();
      // The catalogue's names can be shown already, before the shop has answered.
      redraw();
      const found = session.state === 'ready' && (await findShopItems(api, ids).catch(() => null));
      // The clothes may have changed during the wait, and a newer call then owns `askedFor`. This
      // older answer is dropped.
      if (ids.join() !== askedFor) return;
      // Either the session wasn't ready or the request failed. A map without entries is an answer
      // too and doesn't end up here.
      if (!found) {
        askedFor = null; // The tab asks again when it is next shown.
        return;
      }
      inShop = found;
      redraw();
    },
    draw() {
      const words = textCatalogue.cards.wearing;
      const { self } = card.subject;
      // The player may have bought one since the card was last shown.
      const offers = new Map([...inShop].map(([id, item]) => [id, shopEntryOf(item, shopState.locker)]));
      const rows = wornItemRows(worn(), offers, { myLevel: session.me?.level ?? 1, self });
      // The note that nothing is worn needs a source that says so; until one is there, an empty
      // list stays blank.
      const isKnown = card.profile.worn !== undefined || card.known !== null;
      return tabElement(
        'wearing',
        heading(
          words.title,
          dotted(self ? words.subYours : words.subHis(card.name), rows.length > 0 && words.tap),
        ),
        h(
          'div',
          { class: 'so-scroll fades-below', 'data-keep': 'wearing' },
          rows.length > 0 ? rows.map(itemRow) : isKnown && stateNote('shirt', words.empty),
        ),
        gearCell(card),
      );
    },
  };
};
