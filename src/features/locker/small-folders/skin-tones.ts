/*
 * Builds the folder in which the player tries on, buys and changes skin tones, under a note on how
 * the tone will show. The list comes from the cache or the server, and draw makes a tile for each
 * tone. A tap starts a trial on the stage and fills the bar, whose button leads to wear. The
 * server's answer holds the new list, so draw runs again with it, while repaint just renews the
 * marks and the note.
 */
import { assetUrl } from '../../../net/content/assets.ts';
import { tileGrid } from '../../../panels/prizes.ts';
import type { SkinTone } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { snapshotFocus } from '../../../ui/layers/focus-memory.ts';
import { snapshotScroll } from '../../../ui/layers/scroll-memory.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tile } from '../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { bringAboveBar, emptyBox } from '../frame/parts.ts';
import { peekFolder } from '../frame/shelves.ts';
import { priceToWallet } from '../model/prices.ts';
import { createRack, fill } from './rack.ts';

/** The colours of the first tones, by id. Every later tone has a picture. */
const plainTones = ['#dc8970', '#de8751', '#de7b3f', '#430e08', '#4b584a'];

/**
 * Ids 0 to 4 get their plain colour at once. A later one starts grey and gets its picture when the
 * address is known: id 7 asks for icon-skin07.webp.
 */
const swatch = ({ id }: SkinTone) => {
  const el = h('span', { class: 'lk-swatch', style: { 'background-color': plainTones[id] ?? '#9aa0a8' } });
  if (id < plainTones.length) return el;
  assetUrl(`models/player/skins/icon-skin${String(id).padStart(2, '0')}.webp`).then(
    url => el.style.setProperty('background-image', `url("${new URL(url, document.baseURI)}")`),
    () => {}, // It stays grey.
  );
  return el;
};

const nameOf = ({ name }: SkinTone) => localItemName({ name });
/**
 * One key serves both the till and the trial on the stage, and repaint finds the tried tile by it.
 */
const keyOf = ({ id }: SkinTone) => `skin:${id}`;

export const skinTonesFolder = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const { api } = room.game;
  const { el, host, bar } = createRack();
  const note = h('p', { class: 'lk-looks-note es-prose' });
  // The tiles now on show with their tones. Each draw replaces the whole list, so repaint never
  // touches tiles that are gone.
  let tones: { tone: SkinTone; set: ReturnType<typeof tile>['set'] }[] = [];

  // Also works before the tones are there: the note gets its text and the loop has nothing to do.
  // A full skin in the locker changes the note.
  const repaint = () => {
    const covered = note.classList.toggle('has-fullskin', Boolean(room.locker?.skins.fullskin));
    note.textContent = covered ? words.skinToneFullSkinNote : words.skinToneHint;
    for (const { tone, set } of tones)
      set({ state: tone.worn ? 'wearing' : room.stage.trying === keyOf(tone) ? 'trying' : null });
  };

  // Serves both buying a tone and putting on one that is owned. The price is null for the latter,
  // and the steps that belong to a purchase are skipped.
  const wear = async (tapped: Element, tone: SkinTone) => {
    const bought = !tone.owned;
    const purchase = { key: keyOf(tone), name: nameOf(tone), price: bought ? tone.price : null };
    // Only a purchase keeps its request id: after a lost answer another tone may have been put on.
    const answer = await room.till.pay(tapped, purchase, requestId =>
      api.call('POST /locker/skin', { body: { skin: tone.id, ...(bought && { requestId }) } }),
    );
    if (!answer) return;
    if (bought) room.till.paid(answer);
    bar.hide();
    // Started here but awaited near the end, so that the room and the tiles are renewed meanwhile
    // and the cheer comes after it.
    const popped = bought && room.till.unlocked({ art: swatch(tone), name: nameOf(tone) });
    // The refresh and the end of the trial come before draw, because its repaint reads the locker
    // and the stage. The other way round, the note and the marks could show what was true before.
    await room.refresh();
    room.stage.tryOff();
    draw(answer);
    await popped;
    room.stage.cheer();
  };

  const tap = (tone: SkinTone) => {
    const shown = { art: swatch(tone), name: nameOf(tone) };
    // For the tone already worn there is nothing to buy or put on. The tap ends a trial of another
    // tone but leaves other kinds of trial alone.
    if (tone.worn) {
      if (room.stage.trying?.startsWith('skin:')) room.stage.tryOff();
      return bar.show({ ...shown, actions: [button(words.wearing, { icon: 'check' })] });
    }
    room.stage.tryOn([], shown.name, keyOf(tone), { skin: tone.id });
    const action = leadingButton(tone.owned ? words.wear : words.buy, {
      price: tone.owned ? undefined : priceToWallet(tone.price),
      onTap: oneAtATime(tapped => wear(tapped, tone)),
    });
    bar.show({ ...shown, line: words.looksOnly, actions: [action] });
  };

  // Rebuilds all tiles, since each one's tap holds the tone object it was made with, including
  // whether it is owned and worn. An answer without skins counts as an empty list.
  const draw = ({ skins = [] }: { skins?: SkinTone[] }) => {
    // Taken before the old tiles are replaced, and put back once the new ones are in place.
    const [restoreScroll, restoreFocus] = [snapshotScroll(host), snapshotFocus(host)];
    const tiles = skins.map(tone => {
      const offer = tone.owned ? { line: words.wear } : { price: priceToWallet(tone.price) };
      const made = tile({
        art: swatch(tone),
        name: nameOf(tone),
        ...offer,
        onTap(tapped) {
          tap(tone);
          bringAboveBar(tapped);
        },
      });
      made.el.toggleAttribute('data-owned', tone.owned);
      return { tone, el: made.el, set: made.set };
    });
    tones = tiles;
    host.replaceChildren(tiles.length > 0 ? tileGrid(tiles, { cols: 5 }) : emptyBox(words.emptyFolder));
    repaint();
    restoreScroll();
    restoreFocus();
  };

  // Gives the note its text right away, as the list may still have to load.
  repaint();
  fill(host, { atHand: peekFolder(api, 'skin'), load: () => room.folder('skin') }, draw);
  return { el: h('div', { class: 'lk-fill lk-tones' }, note, el), repaint };
};
