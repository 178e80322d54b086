// The booster, which counts down while it runs, and the link to the armband's page.
import { tileGrid } from '../../../panels/prizes.ts';
import type { BoosterOffer } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { type TileSpec, tile } from '../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { bringAboveBar } from '../frame/parts.ts';
import { peekFolder } from '../frame/shelves.ts';
import { priceToWallet } from '../model/prices.ts';
import { createRack, fill, iconPicture } from './rack.ts';

/**
 * Rounds up to whole seconds, so a running booster never shows 0:00: 1 ms gives 0:01, and 61,400
 * ms gives 62 seconds, or 1:02. Minutes don't turn into hours, so a full hour is 60:00.
 */
const minutesAndSeconds = (ms: number) => {
  const seconds = Math.ceil(ms / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
};

/**
 * Puts the description before the tile's last child, so that the line with the price or the
 * countdown stays last. The booster's onTap relies on this when it scrolls to lastElementChild.
 */
const showcase = (spec: TileSpec, description: string) => {
  const made = tile(spec);
  made.el.classList.add('lk-showcase');
  made.el.lastElementChild!.before(h('small', null, description));
  return made;
};

const boosterTile = (
  room: RoomController,
  bar: ReturnType<typeof createRack>['bar'],
  first: BoosterOffer,
) => {
  const words = textCatalogue.locker;
  const { api, session } = room.game;
  const art = () => iconPicture('goods', 'booster');
  // Replaced after each purchase. The functions below read this and not `first`, so they see the
  // new price and end time.
  let offer = first;
  let nextSecond: ReturnType<typeof setTimeout> | undefined;
  // Measured on the server's clock, as `until` comes from there. Without an end time, or with one
  // that has passed, this is 0 and the booster counts as off.
  const msLeft = () => Math.max(0, (offer.until ?? 0) - session.serverNow());

  // Draws the tile and, while the booster runs, plans its own next call. It uses `el` and `set`
  // from further down, so it must not be called before the showcase is made.
  const paint = () => {
    const left = msLeft();
    const runs = el.classList.toggle('lk-boost-on', left > 0);
    set({
      price: runs ? undefined : priceToWallet(offer.price),
      line: runs ? words.boosterLeft(minutesAndSeconds(left)) : null,
    });
    // A repaint or a purchase can come between two ticks. Without this each of them would start
    // one more chain of timers.
    clearTimeout(nextSecond);
    // Waits until the shown second changes: with 61,400 ms left the tile says 1:02, and 400 ms
    // later 1:01. On an exact second the remainder is 0, so it waits a full 1000 ms. The chain
    // ends when the tile has left the page or the time is up.
    if (runs) nextSecond = setTimeout(() => el.isConnected && paint(), left % 1000 || 1000);
  };
  const buy = oneAtATime(async tapped => {
    const purchase = { key: 'booster', name: words.booster, price: offer.price };
    const answer = await room.till.pay(tapped, purchase, requestId =>
      api.call('POST /locker/booster', { body: { requestId } }),
    );
    if (!answer) return;
    // The other lists don't depend on the booster, so they are kept.
    room.till.paid(answer, 'buy', ['shop:folder:others', 'shop:locker']);
    // Not awaited, so the tile and the bar change at once and don't wait for this to end.
    void room.till.unlocked({ art: art(), name: words.booster, line: words.boosterOn });
    // The new offer must be in place before the two calls below, since both work out from it
    // whether the booster runs.
    offer = answer.booster;
    paint();
    showBar();
  });
  // Fills the bar on a tap and again after a purchase. The ticking is left to the tile, so the
  // text for a running booster is given no time.
  const showBar = () => {
    const runs = msLeft() > 0;
    const label = runs ? words.boosterMore(offer.minutes) : words.buy;
    bar.show({
      art: art(),
      name: words.booster,
      line: runs ? words.boosterRunning : words.boosterLine(offer.minutes),
      actions: [leadingButton(label, { price: priceToWallet(offer.price), onTap: buy })],
    });
  };

  const { el, set } = showcase(
    {
      art: art(),
      name: words.booster,
      onTap(tapped) {
        showBar();
        // The last line has the price or the countdown. On a phone the whole tile wouldn't fit above the bar.
        bringAboveBar(tapped.lastElementChild!);
      },
    },
    words.boosterLine(offer.minutes),
  );
  return { el, paint };
};

/**
 * Nothing is bought on this tile: a tap opens the armband's own page. The count is read afresh at
 * each paint.
 */
const armbandTile = (room: RoomController) => {
  const words = textCatalogue.locker;
  const spec = { art: room.pic('armband'), name: words.armband, onTap: () => room.open({ kind: 'armband' }) };
  const { el, set } = showcase(spec, words.autoDesc.armband);
  const paint = () => {
    const count = room.tokenCount('armband');
    // The toggle returns whether the class is now on, so one test sets both the class and the line
    // for a count of zero.
    set({ count, line: el.classList.toggle('lk-none', count === 0) ? words.armbandZero : null });
  };
  return { el, paint };
};

export const boosterFolder = (room: RoomController): PageView => {
  const { el, host, bar } = createRack();
  // Empty until the data is there, so a repaint before that does nothing.
  let tiles: { el: Element; paint(): void }[] = [];
  const repaint = () => {
    for (const one of tiles) one.paint();
  };
  fill(
    host,
    { atHand: peekFolder(room.game.api, 'others'), load: () => room.folder('others') },
    ({ booster }) => {
      // Without a booster in the answer the armband stands alone.
      tiles = [...(booster ? [boosterTile(room, bar, booster)] : []), armbandTile(room)];
      host.replaceChildren(tileGrid(tiles, { cols: 2 }));
      repaint();
    },
  );
  return { el, repaint };
};
