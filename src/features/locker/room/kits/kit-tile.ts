/*
 * Draws the tile of a set and handles its tap. A tap tries the set on, or ends the trial if the
 * set is already worn, then opens the page of an OG set or fills the buy bar for another one. The
 * trial is started under the key from kitKey, and the tile later compares the room's current trial
 * with that same key, so both sides must build it the same way. The shelf's repaint reads the set
 * and the room anew and touches the tile only when its state or line has changed.
 */
import { pictureSource, resilientPicture, urgencyAt } from '../../../../panels/item-pictures.ts';
import type { ShopKit } from '../../../../rules/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { type TileState, tile } from '../../../../ui/tile.ts';
import { copyOf, soonestExpiring, timeLeftText } from '../../model/copies.ts';
import { isPassKit, isUnsoldKit } from '../../model/filters.ts';
import { kitPictureId } from '../../model/pictures.ts';
import { priceToWallet } from '../../model/prices.ts';
import { type BuyBar, detailsButton } from '../buying/bar.ts';
import type { Room } from '../controller.ts';
import type { PaintedTile } from '../lists/item-tile.ts';
import { bringAboveBar } from '../parts.ts';
import { kitAction } from './kit-action.ts';

export const kitKey = ({ id }: { id: string }) => `kit:${id}`;

const tapKit = (room: Room, bar: BuyBar, kit: ShopKit) => {
  const name = localItemName(kit);
  // Takes the first item of each part, as the others are alternatives: parts [a, b, c] and [d]
  // give [a, d]. A part without items adds nothing.
  const ids = kit.parts.flatMap(({ items }) => items.slice(0, 1));
  room.setClip(null);
  room.stage.pick(null, null);
  if (kit.worn) room.stage.endTrial();
  else room.tryOn(ids, name, kitKey(kit));
  if (kit.folder === 'og') return room.open({ kind: 'kit', kit });
  bar.show({
    art: room.pic(kitPictureId(kit)),
    name,
    line: textCatalogue.locker.kitParts(kit.parts.length),
    actions: [detailsButton(room, bar, { kind: 'kit', kit }), kitAction(room, kit, bar.hide)],
  });
};

/**
 * The order decides: worn beats being tried on, and being tried on beats locked, so a locked set
 * shows as 'trying' during its trial.
 */
const stateOf = (room: Room, kit: ShopKit): TileState | null => {
  if (kit.worn) return 'wearing';
  if (room.trying === kitKey(kit)) return 'trying';
  return !kit.wearable && isUnsoldKit(kit) ? 'locked' : null;
};

const lockLine = (kit: ShopKit) => {
  const { locker: words, pass } = textCatalogue;
  if (isPassKit(kit)) return pass.kit.only;
  if (kit.winOnly) return words.winOnly;
  return kit.folder === 'og' ? words.ogRetired : words.notForSale;
};

/**
 * Items without a copy drop out through the empty array. Of the rest, the copy that runs out first
 * sets the time shown, and without such a time the line is the plain word for wearing.
 */
const wearLine = ({ locker, game }: Room, { parts }: ShopKit) => {
  const now = game.session.serverNow();
  const copies = parts.flatMap(({ items }) => items.flatMap(id => copyOf(locker, id) ?? []));
  return timeLeftText(soonestExpiring(copies, now), now) ?? textCatalogue.locker.wear;
};

export const kitTile = (room: Room, bar: BuyBar, kit: ShopKit, index: number): PaintedTile => {
  const { el, set } = tile({
    art: resilientPicture(pictureSource(kitPictureId(kit), room.locker?.body), '', urgencyAt(index)),
    name: localItemName(kit),
    tag: kit.official ? { text: textCatalogue.locker.official, kind: 'official' } : null,
    badges: kit.folder === 'og' ? ['og'] : [],
    price: kit.wearable || isPassKit(kit) ? null : priceToWallet(kit.price),
    onTap(tapped) {
      tapKit(room, bar, kit);
      bringAboveBar(tapped);
    },
  });
  el.dataset.kit = kit.id;
  el.toggleAttribute('data-owned', kit.worn || kit.wearable);
  // The text compared below is never empty, so the first repaint always sets the tile. Later ones
  // skip the work if nothing changed.
  let painted = '';
  const repaint = () => {
    const state = stateOf(room, kit);
    const line = state === 'locked' ? lockLine(kit) : kit.wearable ? wearLine(room, kit) : null;
    if (painted !== `${state} ${line}`) set({ state, line });
    painted = `${state} ${line}`;
  };
  repaint();
  return { el, repaint };
};
