/*
 * Builds the list of widget groups for the kit's sheet, each with a title and a function that
 * draws its widgets in a range of states. The widgets come from the game's own ui and panels,
 * while item pictures, the player and the fixed time come from kit-props. Nothing is drawn when
 * the list is made: whoever shows a group calls its draw function, which reads textCatalogue at
 * that moment and returns new elements. Small helpers put widgets into states that otherwise need
 * a running action.
 */
import { bottomBar } from '../../src/panels/bottom-bar.ts';
import { leagueEmblem } from '../../src/panels/league.ts';
import { moneyChips } from '../../src/panels/money-chips.ts';
import { nameplate } from '../../src/panels/nameplate.ts';
import { prize, prizeRow, tileGrid } from '../../src/panels/prizes.ts';
import { textCatalogue } from '../../src/text/index.ts';
import {
  avatar,
  BADGE_ORDER,
  backTab,
  badgeRow,
  band,
  bar,
  button,
  type Child,
  chip,
  countdown,
  h,
  icon,
  iconButton,
  iconNames,
  input,
  list,
  MONEY_SIGN,
  pill,
  priceTag,
  rail,
  raw,
  ring,
  select,
  setLocked,
  slider,
  statRow,
  statTile,
  tabs,
  tag,
  tile,
  toggle,
} from '../../src/ui/index.ts';
import { itemArt, player, wallet } from './kit-props.ts';

/**
 * draw has to look up its texts inside the function, because the sheet calls it once for each
 * language. Texts read while the array is built would keep the language of that moment in both
 * halves.
 */
type Sample = { title: string; draw: () => Child };

const nothing = () => {};

/**
 * Sets the busy marks by hand, so the button looks busy although no action is running, and nothing
 * here clears them.
 */
const busyButton = (kind?: string) => {
  const made = button(textCatalogue.title.play, { kind });
  made.setAttribute('aria-busy', 'true');
  made.classList.add('live-busy');
  return made;
};

/**
 * The ring starts with 7 of its 10 seconds left and is stopped straight away, so that it does not
 * keep running on the sheet.
 */
const runningRing = () => {
  const made = ring();
  made.start(performance.now() + 7000, 10_000);
  made.stop();
  return made.el;
};

/**
 * Accepts tabs and rail alike, since both offer el and badge. The badges go to the second and
 * third entries, so the selection needs at least three; 3 and 150 show a short and a long count.
 */
const withBadges = <Selection extends { el: HTMLElement; badge: (index: number, count: number) => void }>(
  selection: Selection,
) => {
  selection.badge(1, 3);
  selection.badge(2, 150);
  return selection.el;
};

export const samples: Sample[] = [
  {
    title: 'Buttons',
    draw: () => {
      const { ui, kit, lobby, account, locker } = textCatalogue;
      const locked = button(lobby.quickMatch, { icon: 'ball' });
      setLocked(locked, kit.levelRequired.title(10));
      return [
        button(lobby.play, { kind: 'main', size: 'big', icon: 'play' }),
        button(kit.levelRequired.playNow, { kind: 'main' }),
        button(kit.levelRequired.gotIt),
        button(account.save, { kind: 'good', icon: 'check' }),
        button(textCatalogue.lobbyHome.locker, { kind: 'buy', icon: 'shirt' }),
        button(textCatalogue.platform.leave, { kind: 'bad', icon: 'exit' }),
        button(kit.cancel, { kind: 'plain' }),
        button(lobby.practice, { sub: lobby.playSubOffline, icon: 'glove', end: 'right' }),
        button(String(locker ? ui.online : ''), { kind: 'main', price: { gold: 1250 } }),
        button(kit.ok, { size: 'small' }),
        busyButton('main'),
        busyButton(),
        locked,
        iconButton('cross', ui.close, nothing),
        iconButton('gear', ui.help, nothing),
        backTab(nothing),
        backTab(nothing, kit.back),
      ];
    },
  },
  {
    title: 'Money, prices, pills, tags, badges',
    // Each currency gets a price of its own, and the empty price shows what the tag looks like
    // with no amount in it.
    draw: () => [
      moneyChips({ session: player(), chance: 'always', onPlus: nothing }),
      priceTag({ gold: 1250 }),
      priceTag({ cash: 40 }, { box: true }),
      priceTag({ chips: 5 }, { box: true }),
      priceTag({ coupons: 1500 }, { box: true }),
      priceTag({}),
      pill(textCatalogue.kit.state.free, { dot: true }),
      pill(textCatalogue.lobby.quickMatch, { icon: 'bolt', strong: 3, onTap: nothing }),
      chip('12', { lead: icon('ticket') }),
      chip('12', { lead: icon('ticket'), flat: true }),
      ['hot', 'official', 'gold', 'good', 'dim'].map(kind => tag(textCatalogue.kit.tile.fresh, kind)),
      badgeRow(BADGE_ORDER),
    ],
  },
  {
    title: 'Tiles',
    // The tiles run through the states wearing, yours, trying and locked, then through prices. The
    // empty price object is a case of its own, different from the last tile, which has no price
    // and no picture but a line of text.
    draw: () => {
      const names = textCatalogue.lobby.tiles;
      return tileGrid([
        tile({ art: itemArt('shirt', '#ff4d6d'), name: names.team, state: 'wearing' }),
        tile({
          art: itemArt('boot', '#ffd23d'),
          name: names.friends,
          state: 'yours',
          count: 3,
          badges: ['star2'],
        }),
        tile({
          art: itemArt('glove', '#5df09a'),
          name: names.league,
          state: 'trying',
          badges: ['captain', 'og'],
        }),
        tile({ art: itemArt('crown', '#ffd23d'), name: names.ranks, state: 'locked', level: 12 }),
        tile({ art: itemArt('ball', '#ffffff'), name: names.news, price: { gold: 1250 }, fresh: true }),
        tile({
          art: itemArt('shirt', '#8fe6ff'),
          name: names.tasks,
          price: { cash: 40 },
          tag: { text: 'FC' },
        }),
        tile({ art: itemArt('gift', '#ff9cc4'), name: names.inbox, price: {} }),
        tile({ name: names.modes, line: textCatalogue.ui.soon }),
      ]);
    },
  },
  {
    title: 'Tabs, rail, bars, numbers',
    draw: () => {
      const { lobby, profile, base } = textCatalogue;
      const { team, friends, ranks, league } = lobby.tiles;
      // The tabs and the rail get the same two badges. On the rail they fall on friends and
      // league, so the disabled ranks entry stays without one.
      return [
        withBadges(tabs([team, friends, ranks])),
        withBadges(
          rail([
            { label: team, icon: 'shirt' },
            { label: friends, icon: 'friends' },
            { label: league, icon: 'cup' },
            { label: ranks, icon: 'podium', disabled: true },
          ]),
        ),
        statTile(base.card.matches, 128),
        statTile(base.card.rate, '64%', profile ? base.card.streak(5) : null),
        runningRing(),
        statRow(textCatalogue.shop.stat.attack, 62, { bonus: 14, diff: 3 }),
        statRow(textCatalogue.shop.stat.defence, 48, { diff: -2 }),
        bar(0.35).el,
        bar(0.7, { color: 'yellow', tall: true }).el,
      ];
    },
  },
  {
    title: 'Controls',
    draw: () => {
      const { settings, account } = textCatalogue;
      // The error is set by hand, so it shows without anybody typing. The one-letter name is
      // shorter than the 3 in its rule.
      const failing = input({ label: account.name, value: 'x', end: raw(icon('cross')) });
      failing.error(account.nameRules(3, 14));
      return [
        toggle(true, nothing, settings.vibration).el,
        toggle(false, nothing, settings.vibration).el,
        select(
          [
            { value: 'low', label: settings.low },
            { value: 'high', label: settings.high },
          ],
          nothing,
          'high',
        ).el,
        slider(0.6, nothing, settings.music).el,
        input({ kind: 'search', placeholder: account.search }).el,
        input({ label: account.name, value: 'Mehrdad', end: h('span', { class: 'small' }, account.fine) }).el,
        failing.el,
      ];
    },
  },
  {
    title: 'Players',
    draw: () => [
      avatar({ name: 'Mehrdad', nation: 'ir', ring: 'gold' }),
      avatar({ name: 'Ōlafur', nation: 'is' }),
      avatar({ name: 'Zoe' }),
      nameplate({
        name: 'Mehrdad',
        nation: 'ir',
        id: 48213,
        level: 17,
        league: 3,
        medals: 12_400,
        state: 'free',
      }).el,
      nameplate({ name: 'Maximiliana Featherstone', nation: 'gb', level: 40, league: 6, state: 'match' }).el,
      nameplate({ name: 'Zoe', nation: 'ca', level: 8, league: 1, state: 'busy', compact: true }).el,
      [1, 2, 3, 4, 5, 6, 7].map(step => leagueEmblem(step, { size: 'lg' })),
      leagueEmblem(5, { showLabel: true }),
      // A copy stays in the language in which it was drawn. The bar itself would change its language.
      bottomBar({ session: player(), end: iconButton('chat', textCatalogue.ui.chat, nothing) }).el.cloneNode(
        true,
      ),
    ],
  },
  {
    title: 'Prizes, lists, bands',
    draw: () => {
      const { base } = textCatalogue;
      // The countdown's end and its now rest on the same fixed time, so it stays at 3,725 seconds,
      // which is 1 hour, 2 minutes and 5 seconds. A real clock would make every picture of the
      // sheet differ.
      return [
        prize({ art: raw(MONEY_SIGN.gold).firstElementChild!, count: 500, name: base.money.gold }),
        prize({ art: itemArt('gift', '#ff9cc4'), name: textCatalogue.lobby.market }),
        prizeRow({
          art: itemArt('cup', '#ffd23d'),
          title: textCatalogue.lobby.entrances.cup.name,
          sub: base.card.streak(3),
        }),
        countdown(wallet.now + 3_725_000, { now: () => wallet.now, prefix: textCatalogue.kit.league(2) }).el,
        h(
          'div',
          { class: 'still' },
          band(textCatalogue.lobby.play, { kind: 'gold', sub: textCatalogue.title.tip }),
        ),
        list({ render: () => h('div'), rowEm: 3 }).el,
      ];
    },
  },
  {
    title: 'Icons',
    // The names come from the ui module, so an icon added to iconNames appears here by itself.
    // Money signs are drawn at 1.6em, and their names are scaled by 0.6 to come back to 0.96em,
    // near the normal size.
    draw: () =>
      h(
        'div',
        { class: 'kit-icons' },
        iconNames.map(name => h('span', null, raw(icon(name)), name)),
        Object.entries(MONEY_SIGN).map(([name, mark]) =>
          h('span', { style: 'font-size:1.6em' }, raw(mark), h('small', { style: 'font-size:.6em' }, name)),
        ),
      ),
  },
];
