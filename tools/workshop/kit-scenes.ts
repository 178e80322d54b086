/*
 * Opens whole screens, dialogs, sheets and notices made of the game's widgets, keyed by a short
 * name. An entry is called with the router: the full screens go through it with a mount function
 * that fills the host element, while the dialogs, sheets and notices do without it. Texts are read
 * from textCatalogue when a scene is opened, so the language has to be set first. Player sessions
 * and item pictures come from kit-props.
 */
import { bottomBar } from '../../src/panels/bottom-bar.ts';
import { buyBar } from '../../src/panels/buy-bar.ts';
import { levelRequired } from '../../src/panels/level-required.ts';
import { moneyChips } from '../../src/panels/money-chips.ts';
import { nameplate } from '../../src/panels/nameplate.ts';
import { notEnough } from '../../src/panels/not-enough.ts';
import { prizeRow, tileGrid } from '../../src/panels/prizes.ts';
import type { Router, Screen } from '../../src/shell/router.ts';
import { textCatalogue } from '../../src/text/index.ts';
import {
  button,
  dialog,
  h,
  iconButton,
  input,
  list,
  page,
  rail,
  select,
  setLocked,
  sheet,
  showUrgent,
  slider,
  stageBox,
  stageControls,
  stagePage,
  statRow,
  tabs,
  tile,
  toast,
  toggle,
} from '../../src/ui/index.ts';
import { itemArt, player } from './kit-props.ts';

/**
 * The backdrop is blurred unless a scene asks otherwise, as home and shop do with 'clear'.
 */
const screen = (router: Router, id: string, mount: Screen['mount'], backdrop: Screen['backdrop'] = 'blur') =>
  router.go({ id, backdrop, mount });

/**
 * Everything in a row follows from its index, and the item itself is unused. The level runs from
 * 60 down to 21 and starts again at index 40. The points fall by 7 a row, so even the 1000th row
 * of the board still has 2907.
 */
const boardRow = (_: number, index: number) =>
  h(
    'div',
    { class: 'kit-prize-row', style: 'min-height:0' },
    h('b', { style: 'width:2.6em;text-align:center' }, index + 1),
    h(
      'div',
      { class: 'grow' },
      nameplate({ name: `Player ${index + 1}`, nation: 'is', level: 60 - (index % 40), league: 4 }).el,
    ),
    h('b', null, 9900 - index * 7),
  );

const items = () => {
  const names = Object.values(textCatalogue.lobby.tiles);
  // The eight looks and six colours are each taken modulo their own length, so the pairs vary:
  // index 8 is a shirt again, but in the third colour. Indexes 5 and 11 are locked, and prices
  // climb from 150 to 2400 gold.
  const looks = ['shirt', 'boot', 'glove', 'crown', 'ball', 'gift', 'cup', 'medal'] as const;
  const colours = ['#ff4d6d', '#ffd23d', '#5df09a', '#ffffff', '#8fe6ff', '#ff9cc4'];
  return Array.from({ length: 16 }, (_, index) =>
    tile({
      art: itemArt(looks[index % looks.length]!, colours[index % colours.length]!),
      name: names[index % names.length]!,
      state: ([null, 'yours', null, 'wearing', null, 'locked'] as const)[index % 6],
      level: 12,
      price: { gold: 150 * (index + 1) },
      fresh: index === 0,
    }),
  );
};

/** The widgets in screens, as players meet them. */
export const scenes: Record<string, (router: Router) => void> = {
  home: router =>
    screen(
      router,
      'home',
      host => {
        const { lobby, lobbyHome, ui } = textCatalogue;
        const bar = bottomBar({ session: player(), onMe: () => {}, end: iconButton('chat', ui.chat) });
        bar.setPing(42);
        // The bar is taken out of the flow and pinned to the bottom. The centred block keeps 5em
        // free there, so that the two do not overlap.
        bar.el.style.cssText = 'position:absolute;left:.8em;right:.8em;bottom:.8em';
        host.append(
          h(
            'div',
            {
              style:
                'position:absolute;inset:0 0 5em;display:grid;place-content:center;justify-items:center;gap:1em',
            },
            nameplate({ name: 'Mehrdad', nation: 'ir', level: 17, league: 3, state: 'free', compact: true })
              .el,
            button(lobby.play, { kind: 'main', size: 'big', icon: 'play', sub: lobby.playSub }),
            h(
              'div',
              { class: 'row' },
              button(lobby.shop, { icon: 'cart' }),
              button(lobbyHome.locker, { icon: 'shirt' }),
            ),
          ),
          bar.el,
        );
      },
      'clear',
    ),
  board: router =>
    screen(router, 'board', host => {
      const { team, friends, league, ranks } = textCatalogue.lobby.tiles;
      const { el, body } = page({
        title: ranks,
        sub: textCatalogue.kit.league(4),
        onHelp: () => {},
        onBack: router.back,
        topRight: moneyChips({ session: player() }),
        rail: rail([
          { label: league, icon: 'cup' },
          { label: team, icon: 'shirt' },
          { label: friends, icon: 'friends', disabled: true },
          { label: ranks, icon: 'podium' },
        ]),
      });
      // The numbers only give the list its length of a thousand, since boardRow draws from the
      // index.
      const rows = list({ items: Array.from({ length: 1000 }, (_, i) => i), render: boardRow, rowEm: 3.9 });
      // The body must not scroll itself, or the tabs would move away with the rows.
      body.style.cssText = 'display:flex;flex-direction:column;gap:.5em;overflow:hidden';
      body.append(tabs([league, team, friends]).el, rows.el);
      host.append(el);
    }),
  shop: router =>
    screen(
      router,
      'shop',
      host => {
        const { lobby, kit } = textCatalogue;
        const bar = buyBar();
        const shown = stagePage({
          title: lobby.shop,
          head: moneyChips({ session: player() }),
          rail: rail([
            { label: lobby.shop, icon: 'fire' },
            { label: lobby.locker, icon: 'shirt' },
            { label: lobby.tiles.news, icon: 'star' },
          ]),
          onBack: router.back,
          bar: bar.el,
        });
        const controls = stageControls({ zoom: true });
        // A fixed state for the controls to show. The zoom of 1.35 lies one factor of 1.35 above
        // the minimum and one below the maximum of about 1.82, so there is equal room both ways.
        const state = {
          yaw: 30,
          moving: false,
          side: 'front' as const,
          zoom: 1.35,
          zoomMin: 1,
          zoomMax: 1.35 ** 2,
        };
        // The handlers do nothing, so using the controls leaves yaw, side and zoom as they are in
        // state.
        controls.bind({ turnTo() {}, zoomBy() {}, setZoom() {}, reset() {}, state });
        shown.stage.append(stageBox(textCatalogue.stage.view('Mehrdad')), controls.zoom);
        shown.hints.append(controls.hint);
        shown.foot.append(controls.sides, controls.reset);
        shown.body.append(tileGrid(items(), { cols: 4 }));
        host.append(shown.el);
        bar.show({
          art: itemArt('shirt', '#ff4d6d'),
          name: lobby.market,
          line: kit.badges.full.star1,
          actions: [
            button(kit.tile.trying, { icon: 'eye' }),
            button(lobby.shop, { kind: 'main', price: { gold: 150 } }),
          ],
        });
      },
      'clear',
    ),
  settings: router =>
    screen(router, 'settings', host => {
      const { settings, account } = textCatalogue;
      const { el, body } = page({ title: settings.title, onBack: router.back });
      // The label grows to take the free width, which pushes any control to the end of the row.
      const row = (label: string, control: Element) =>
        h(
          'div',
          { class: 'kit-prize-row', style: 'padding-left:1em' },
          h('b', { class: 'grow' }, label),
          control,
        );
      const quality = select(
        [
          { value: 'low', label: settings.low },
          { value: 'high', label: settings.high },
          { value: 'auto', label: settings.auto(settings.high) },
        ],
        () => {},
      );
      body.append(
        h(
          'div',
          { class: 'col' },
          row(settings.music, h('div', { style: 'width:14em' }, slider(0.6, () => {}, settings.music).el)),
          row(settings.vibration, toggle(true, () => {}, settings.vibration).el),
          row(settings.graphics, quality.el),
          h('p', { class: 'soft small es-prose' }, settings.graphicsNote),
          input({ label: account.name, value: 'Mehrdad', end: account.fine }).el,
          input({ kind: 'search', placeholder: account.search }).el,
        ),
      );
      host.append(el);
    }),
  // void discards the result, as nothing here depends on which button is pressed.
  dialog: () =>
    void dialog({
      title: textCatalogue.platform.leaveTitle,
      icon: 'exit',
      actions: [
        { label: textCatalogue.platform.stay, value: 'stay' },
        { label: textCatalogue.platform.leave, value: 'leave', kind: 'main' },
      ],
    }),
  // Level 7 against a need of 12 leaves the player five levels short.
  level: () => {
    const { bet } = textCatalogue.kit.levelRequired;
    void levelRequired({
      need: 12,
      have: 7,
      feature: textCatalogue.lobby.entrances.betting.name,
      about: bet.about,
      perks: bet.perks,
    });
  },
  money: () => void notEnough({ money: 'gold', need: 1250, have: 300, thing: textCatalogue.lobby.market }),
  coupons: () => void notEnough({ money: 'coupons', need: 5, have: 1 }),
  // The league number is index + 1, while the streak is the index itself, so the first row shows
  // the text for a streak of 0.
  sheet: () =>
    void sheet(
      h(
        'div',
        { class: 'col' },
        statRow(textCatalogue.shop.stat.attack, 62, { bonus: 14 }),
        statRow(textCatalogue.shop.stat.defence, 48, { diff: -2 }),
        Array.from({ length: 8 }, (_, index) =>
          prizeRow({
            art: itemArt('gift', '#ff9cc4'),
            title: textCatalogue.kit.league(index + 1),
            sub: textCatalogue.base.card.streak(index),
          }),
        ),
      ),
      { title: textCatalogue.lobby.tiles.tasks },
    ),
  // Raises everything in one call, so that a side sheet, an urgent notice and toasts of three
  // kinds can be seen in the same scene. The toasts ask for 60,000 ms, to leave time for a look.
  notices: () => {
    const { ui, account, kit } = textCatalogue;
    sheet(h('p', { class: 'es-prose' }, textCatalogue.title.tip), { title: ui.chat, side: 'start' });
    showUrgent({
      text: textCatalogue.fun.room.nudgeAlert('Zoe'),
      actionLabel: textCatalogue.fun.room.nudgeAction,
      ms: 0,
    });
    toast(account.saved, 'good', 60_000);
    toast(ui.failed, 'bad', 60_000);
    toast(kit.levelRequired.title(10), 'info', 60_000);
  },
  locked: router =>
    screen(router, 'locked', host => {
      const { lobby, kit } = textCatalogue;
      const { el, body } = page({ title: lobby.locker, onBack: router.back, shape: 'full' });
      const locked = button(lobby.play, { kind: 'main' });
      setLocked(locked, kit.levelRequired.title(10));
      // No items are passed, so this is the list's empty case, and the locked button is the action
      // it offers there.
      body.append(list({ render: boardRow, rowEm: 3, empty: { action: locked } }).el);
      host.append(el);
    }),
};
