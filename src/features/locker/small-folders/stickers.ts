// The sticker packs, and beside them all stickers of the picked pack.
import { tileGrid } from '../../../panels/prizes.ts';
import type { CelebrationState } from '../../../rules/items/locker.ts';
import { stickerFile } from '../../../rules/items/stickers.ts';
import { forgetChatPacks } from '../../../stores/chat/stickers.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { snapshotFocus } from '../../../ui/layers/focus-memory.ts';
import { snapshotScroll } from '../../../ui/layers/scroll-memory.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tile } from '../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { emptyBox, setPressed } from '../frame/parts.ts';
import { priceToWallet } from '../model/prices.ts';
import { buyCelebrationWare, celebrationSource, keepCelebrations } from './celebration-state.ts';
import { fill, iconPicture } from './rack.ts';

type Pack = CelebrationState['stickers'][number];

/**
 * Pack pictures go by the pack's place in the list, counted from 0, and not by its id.
 */
const packPicture = (place: number) => iconPicture('stickers', `pack-${place}`);
const stickerPicture = (sticker: number) => iconPicture('stickers', stickerFile(sticker));

/**
 * Shows one pack: a large sticker, a button for each of its stickers and the action passed in.
 * Picking a sticker changes this panel alone, without a redraw of the folder.
 */
const packPanel = (pack: Pack, action: Element) => {
  const name = localItemName(pack);
  const spot = h('div', { class: 'lk-sticker-spot' });
  // Reads `faces`, which is declared below, so it must not run before that list is complete. It
  // presses the picked button and releases the others.
  const show = (place: number) => {
    spot.replaceChildren(stickerPicture(pack.stickers[place]));
    for (const [index, face] of faces.entries()) setPressed(face, index === place);
  };
  const faces = pack.stickers.map((number, place) => {
    const face = h(
      'button',
      { type: 'button', 'aria-label': `${name} ${place + 1}` },
      stickerPicture(number),
    );
    on(face, 'tap', () => show(place));
    return face;
  });
  // A pack without stickers leaves the large spot empty, as there is no first sticker to show.
  if (faces.length > 0) show(0);
  return h(
    'div',
    { class: 'lk-card lk-sticker-panel' },
    h('b', null, name),
    h('small', { class: 'soft' }, textCatalogue.locker.stickersLine),
    spot,
    h('div', { class: 'lk-sticker-faces' }, faces),
    action,
  );
};

export const stickersFolder = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const el = h('div', { class: 'lk-stickers' });

  // Runs after a purchase or a change of pack. The new record goes into the cache shared with the
  // celebrations, the chat's packs are forgotten, and the same place is drawn again so that the
  // player stays on the pack just tapped.
  const take = (state: CelebrationState, place: number) => {
    keepCelebrations(room, state);
    forgetChatPacks();
    draw(state, place);
  };

  // The pack in use is tested first and gets a button without an action. An owned one can be put
  // to use, and any other can be bought.
  const actionFor = ({ stickers, worn }: CelebrationState, place: number) => {
    const { id, owned, price } = stickers[place];
    const name = localItemName(stickers[place]);
    const use = async (tapped: Element) => {
      const send = () => room.game.api.call('POST /celebrations/sticker', { body: { pack: id } });
      const next = await room.till.act(tapped, `sticker:${id}`, send);
      // Without an answer the folder stays as it was, and the button can be tapped again.
      if (next) take(next, place);
    };
    const buy = async (tapped: Element) => {
      const next = await buyCelebrationWare(room, tapped, 'stickers', { id, name, price });
      if (!next) return;
      // Not awaited, so the pack shows as owned without waiting for this to end.
      void room.till.unlocked({ art: packPicture(place), name });
      take(next, place);
    };
    if (id === worn) return button(words.using, { size: 'small', icon: 'check' });
    if (owned) return leadingButton(words.use, { size: 'small', icon: 'check', onTap: use });
    return leadingButton(words.buy, { size: 'small', price: priceToWallet(price), onTap: oneAtATime(buy) });
  };

  // Rebuilds the tiles and the panel together. `picked` is a place in the list and must lie within
  // it, as the panel reads the pack there.
  const draw = (state: CelebrationState, picked: number) => {
    // Without packs there is nothing to pick, and reading one for the panel would fail.
    if (state.stickers.length === 0) return el.replaceChildren(emptyBox(words.emptyFolder));
    // Every pick replaces all the tiles, so without these two the list could jump and the keyboard
    // focus would be lost with the tapped tile.
    const [restoreScroll, restoreFocus] = [snapshotScroll(el), snapshotFocus(el)];
    const tiles = state.stickers.map((pack, place) => {
      const made = tile({
        art: packPicture(place),
        name: localItemName(pack),
        state: pack.id === state.worn ? 'wearing' : null,
        ...(pack.owned ? { line: words.use } : { price: priceToWallet(pack.price) }),
        // Picking a pack sends nothing: the same state is drawn again with another place.
        onTap: () => draw(state, place),
      });
      made.set({ stateWord: words.using });
      made.el.toggleAttribute('data-owned', pack.owned);
      made.el.classList.toggle('picked', place === picked);
      return made;
    });
    el.replaceChildren(
      tileGrid(tiles, { cols: 2 }),
      packPanel(state.stickers[picked], actionFor(state, picked)),
    );
    restoreScroll();
    restoreFocus();
  };

  // Opens on the pack in use. If none is, findIndex gives -1, which is raised to 0, so the first
  // pack is picked. With an empty list the 0 does no harm, since draw returns before using it.
  fill(el, celebrationSource(room), state =>
    draw(
      state,
      Math.max(
        0,
        state.stickers.findIndex(({ id }) => id === state.worn),
      ),
    ),
  );
  return { el };
};
