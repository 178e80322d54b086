// Choosing how the player celebrates a goal, a save and a win, and how they walk out.

import { ownEntry } from '../../../base/own-entry.ts';
import { figuresDressing } from '../../../items/figure/dresser.ts';
import { idleClipFor } from '../../../items/subjects/with-ball.ts';
import { celebrationClips } from '../../../match/online/celebrations.ts';
import { chunkedTileGrid } from '../../../panels/chunked-grid.ts';
import { urgencyAt } from '../../../panels/item-pictures.ts';
import type { CelebrationState } from '../../../rules/items/locker.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { type Tile, tile } from '../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { bringAboveBar, emptyBox } from '../frame/parts.ts';
import { priceToWallet } from '../model/prices.ts';
import { buyCelebrationWare, celebrationSource, keepCelebrations } from './celebration-state.ts';
import { CelebrationLooper } from './looper.ts';
import { createRack, fill, iconPicture } from './rack.ts';

type Celebration = CelebrationState['items'][number];

/**
 * The tabs are made in this order, and draw uses the picked tab's index to find the kind here.
 */
const moments = ['goal', 'save', 'win', 'entrance'] as const;

/**
 * A name that the catalogue lacks is shown with spaces for its underscores: 'big_wave' becomes
 * 'big wave'.
 */
const nameOf = ({ name }: Celebration) =>
  ownEntry(textCatalogue.celebrations.names, name) ?? name.replaceAll('_', ' ');
const keyOf = ({ id }: Celebration) => `cel:${id}`;

/**
 * Gives the text that explains the lock, or null when the player may use the celebration. One
 * without a body suits both. The player's body is taken from the same record as the items, not
 * from the room.
 */
const bodyLock = ({ body }: Celebration, state: CelebrationState) =>
  body && body !== state.body ? textCatalogue.locker[body === 'girl' ? 'girlsOnly' : 'boysOnly'] : null;

/** Plays the celebration on the figure when its clips have loaded, if it is still the one being tried. */
const preview = async (room: RoomController, celebration: Celebration, isOpen: () => boolean) => {
  // Remembered before the wait, to notice below that the stage has got another figure meanwhile.
  const player = room.stage.figure;
  if (!player) return;
  const clips = await celebrationClips().catch(() => []); // It can still be bought.
  const clip =
    clips.find(({ name }) => name === celebration.name) ?? clips.find(({ name }) => name === celebration.id);
  // While the clips loaded, the folder may have closed, the figure may have been replaced or
  // another celebration tapped. In each case this one must not start.
  if (!clip || !isOpen() || room.stage.figure !== player || room.stage.trying !== keyOf(celebration)) return;
  room.stage.setClip(null);
  // Both options are functions because the looper asks again later: for the resting clip at every
  // pause, and once a frame whether the figure is dressed, until it is.
  const looper = new CelebrationLooper(player.figure, clip, {
    rest: () => idleClipFor(player),
    ready: () => !figuresDressing.has(player.object),
  });
  // Gives the stage the means to end the loop. A late call is harmless, since stop does nothing
  // once another looper has taken over the figure.
  room.stage.setClip(() => looper.stop());
};

export const celebrationsFolder = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const { el, host, bar } = createRack();
  let state: CelebrationState | undefined;
  // The tiles of the picked tab by celebration id, filled as they are rendered.
  let tiles = new Map<string, Tile>();
  let cancelGrid = () => {};
  // Turned off by destroy, so that a preview still waiting for its clips doesn't start after the
  // folder has closed.
  let open = true;

  // A celebration in use shows that even if it is locked, and a lock goes before a trial. The tile
  // may be missing, because its celebration belongs to another tab or hasn't been rendered yet;
  // then nothing happens.
  const paintTile = (celebration: Celebration, now: CelebrationState) => {
    const { id, owned, price } = celebration;
    const lock = bodyLock(celebration, now);
    const unchosen = lock ? 'locked' : room.stage.trying === keyOf(celebration) ? 'trying' : null;
    const shown = tiles.get(id);
    shown?.el.toggleAttribute('data-owned', owned);
    shown?.set({
      state: now.chosen.includes(id) ? 'wearing' : unchosen,
      price: owned || lock ? undefined : priceToWallet(price),
      line: lock ?? (owned ? words.use : null),
    });
  };
  const repaint = () => {
    for (const celebration of state?.items ?? []) paintTile(celebration, state!);
  };
  // Accepts a new record from the server. It is also put in the cache, from which this folder and
  // the stickers start when they are opened. The state must be set before the repaint, which reads
  // it.
  const take = (next: CelebrationState) => {
    state = next;
    keepCelebrations(room, next);
    bar.hide();
    repaint();
  };

  /** The list that was sent last, until it is answered: the next tap must not undo what this one changes. */
  let sent: string[] | null = null;
  /** The server refuses more than `mostCelebrationsChosen`. */
  const choose = async (tapped: Element, id: string, use: boolean) => {
    // Builds on the list still under way, if there is one. With a and b in use, tapping c sends a,
    // b, c; tapping d before the answer sends a, b, c, d, where the old state would give a, b, d
    // and drop c. Taking the id out first also keeps it from being listed twice.
    const others = (sent ?? state!.chosen).filter(other => other !== id);
    const chosen = use ? [...others, id] : others;
    const send = () => room.game.api.call('POST /celebrations/choose', { body: { chosen } });
    sent = chosen;
    const next = await room.till.act(tapped, `choose:${chosen.join(',')}`, send);
    // An earlier answer must not clear a list that was sent after it, so the two are compared by
    // identity.
    if (sent === chosen) sent = null;
    if (!next) return;
    room.stage.forgetTrial(); // Else the tile would say "Trying on", and no longer whether it is in use.
    take(next);
  };
  const buy = async (tapped: Element, celebration: Celebration) => {
    const name = nameOf(celebration);
    // The celebration's own name is replaced by the one shown to the player, which is what the
    // till gets.
    const next = await buyCelebrationWare(room, tapped, 'celeb', { ...celebration, name });
    if (!next) return;
    toast(words.bought(name), 'good');
    take(next);
  };

  // Offers the one step that fits: buy, then use, then stop using. Locked celebrations don't get
  // here, as tap deals with them first.
  const actionFor = (celebration: Celebration, { chosen }: CelebrationState) => {
    const { id, owned, price } = celebration;
    if (!owned)
      return leadingButton(words.buy, {
        price: priceToWallet(price),
        onTap: oneAtATime(tapped => buy(tapped, celebration)),
      });
    if (!chosen.includes(id))
      return leadingButton(words.use, { icon: 'check', onTap: tapped => choose(tapped, id, true) });
    return button(words.stopUsing, { icon: 'cross', onTap: tapped => choose(tapped, id, false) });
  };

  // Looks the celebration up by id at every tap. After a purchase or a choice the tiles are
  // repainted and not rebuilt, so an object kept from rendering would still say that it isn't
  // owned.
  const tap = (id: string) => {
    const celebration = state?.items.find(one => one.id === id);
    if (!state || !celebration) return;
    const shown = { art: iconPicture('celebrations', id), name: nameOf(celebration) };
    const lock = bodyLock(celebration, state);
    // A locked celebration ends the trial and gets a bar with the reason and no button.
    if (lock) {
      room.stage.tryOff();
      return bar.show({ ...shown, line: lock });
    }
    // Must come before the preview, which compares this key with the stage's trial after its wait.
    room.stage.tryOn([], shown.name, keyOf(celebration));
    void preview(room, celebration, () => open);
    bar.show({ ...shown, line: words.celebLine, actions: [actionFor(celebration, state)] });
  };

  const render = (celebration: Celebration, index: number) => {
    const { id } = celebration;
    const made = tile({
      art: iconPicture('celebrations', id, urgencyAt(index)),
      name: nameOf(celebration),
      onTap(tapped) {
        tap(id);
        bringAboveBar(tapped);
      },
    });
    tiles.set(id, made);
    // The grid is built in chunks, so a tile may be rendered after a purchase has replaced the
    // state. The newest entry is therefore looked up, with the one from the grid as fallback.
    paintTile(state!.items.find(one => one.id === id) ?? celebration, state!);
    return made;
  };
  const draw = () => {
    // The tabs can be tapped while the data loads. The loading note then stays, and the later draw
    // uses the tab picked by then.
    if (!state) return;
    // The old grid must stop before the map is replaced, or its remaining chunks would put tiles
    // of the former tab in the new map.
    cancelGrid();
    tiles = new Map();
    const items = state.items.filter(({ kind }) => kind === moments[strip.value]);
    const { grid, cancel } = chunkedTileGrid({ items, render, cols: 4 });
    cancelGrid = cancel;
    host.replaceChildren(items.length > 0 ? grid : emptyBox(words.emptyFolder));
  };

  const strip = tabs(
    moments.map(moment => words.celebTabs[moment]),
    () => {
      bar.hide();
      draw();
    },
  );
  strip.el.classList.add('lk-subtabs');
  // With data at hand this draws before it returns, so the tabs, whose value draw reads, have to
  // exist by now.
  fill(host, celebrationSource(room), loaded => {
    state = loaded;
    draw();
  });
  return {
    el: h('div', { class: 'lk-fill' }, strip.el, el),
    repaint,
    destroy() {
      open = false;
      cancelGrid();
      room.stage.setClip(null);
    },
  };
};
