/*
 * Builds a folder of two tiles with which the player switches between the two bodies. A tap starts
 * a trial on the stage and fills the bar, and the bar's button sends the choice to the server.
 * Once that has succeeded, cached shop data is dropped and the room is refreshed. The tiles keep
 * no state of their own: repaint reads the body in use from the room's locker and the trial from
 * the stage.
 */
import { invalidateCaches } from '../../../net/cache.ts';
import { tileGrid } from '../../../panels/prizes.ts';
import type { Body } from '../../../rules/people/people.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, raw } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tile } from '../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { bringAboveBar } from '../frame/parts.ts';
import { createRack } from './rack.ts';

const bodies = ['boy', 'girl'] as const;
const signs = {
  boy: { icon: 'male', color: '#4fa8ff' },
  girl: { icon: 'female', color: '#ff6fae' },
} as const;

const sign = (body: Body) =>
  h('span', { class: 'lk-body-sign', style: { color: signs[body].color } }, raw(icon(signs[body].icon)));

export const bodyFolder = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const { api } = room.game;
  const { el, host, bar } = createRack();
  // While there is no locker yet, or it has no body, 'boy' counts as the one in use.
  const isCurrent = (body: Body) => body === (room.locker?.body ?? 'boy');

  const choose = async (tapped: Element, body: Body) => {
    // The answer is turned into true, so the check below tells success from failure whatever the
    // server sends back.
    const change = () => api.call('POST /locker/body', { body: { body } }).then(() => true);
    if (!(await room.till.act(tapped, `body:${body}`, change))) return;
    // The celebrations, kept under 'shop:celebrations', hold the body they were sent for and are
    // locked by it, so an old copy would lock the wrong ones.
    invalidateCaches(api, 'shop:');
    bar.hide();
    // Awaited before the trial ends, because isCurrent reads the body from room.locker.
    await room.refresh();
    room.stage.tryOff();
    room.stage.cheer();
  };

  const tap = (body: Body) => {
    const shown = { art: sign(body), name: words[body] };
    if (isCurrent(body)) {
      // Ends a trial of the other body. A trial with another kind of key is left alone.
      if (room.stage.trying?.startsWith('body:')) room.stage.tryOff();
      return bar.show({ ...shown, actions: [button(words.selected, { icon: 'check' })] });
    }
    room.stage.tryOn([], shown.name, `body:${body}`, { girl: body === 'girl' });
    const onTap = oneAtATime(tapped => choose(tapped, body));
    bar.show({
      ...shown,
      line: words.looksOnly,
      actions: [leadingButton(words.select, { icon: signs[body].icon, onTap })],
    });
  };

  const tiles = bodies.map(body =>
    tile({
      art: sign(body),
      name: words[body],
      line: words.select,
      onTap(tapped) {
        tap(body);
        bringAboveBar(tapped);
      },
    }),
  );
  const repaint = () => {
    for (const [index, body] of bodies.entries()) {
      // Being in use goes before being tried, so a tile never shows both.
      const state = isCurrent(body) ? 'wearing' : room.stage.trying === `body:${body}` ? 'trying' : null;
      tiles[index].set({ state, stateWord: isCurrent(body) ? words.selected : null });
    }
  };

  for (const { el: one } of tiles) {
    one.toggleAttribute('data-owned', true);
    one.classList.add('lk-body-tile');
  }
  host.append(tileGrid(tiles, { cols: 2 }));
  repaint();
  return { el, repaint };
};
