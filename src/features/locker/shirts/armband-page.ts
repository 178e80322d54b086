// The armband's page. One armband makes any jersey that can be raised a Captain's shirt at once.
import type { LockerCopy } from '../../../rules/items/locker.ts';
import type { ArmbandShirt } from '../../../rules/items/shirts.ts';
import { openGuarded } from '../../../shell/guarded.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { button } from '../../../ui/widgets/button.ts';
import { contractLayout, tierButton, tradeUpBoard } from '../collection/board.ts';
import { celebrateContract, showHost } from '../collection/fly-in.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { emptyBox, folderButton, loadingBox, retryBox, titledHead } from '../frame/parts.ts';
import { shirtPrintSpec } from '../model/shirts.ts';
import {
  askToUseArmband,
  className,
  classOfShirt,
  lockerCopyOf,
  shirtButton,
  shirtName,
  statBoard,
} from './armband-parts.ts';
import { numberTag, tierBadge, wonShirtCard } from './parts.ts';

/**
 * The order of the filter buttons. Apart from 'all', the names must match what classOfShirt
 * returns, as shirtsIn compares the two.
 */
const filters = ['all', 'normal', 'plain', 'legend'] as const;
type Filter = (typeof filters)[number];

/** The number in the preview of a shirt that has none yet. */
const captainsNumber = 10;

const whereToWinOne = () => {
  const { armbandNone, armbandGet } = textCatalogue.locker;
  const toWheel = button(armbandGet, { size: 'small', onTap: () => openGuarded('wheel', { tab: 'golden' }) });
  return h('div', { class: 'lk-card lk-armband-none' }, armbandNone, toWheel);
};

/**
 * One object that the page's functions share and change in place; a change shows only after a
 * draw. While result is set, the page shows the won shirt instead of the choice.
 */
type State = {
  list: 'loading' | 'failed' | 'loaded';
  shirts: ArmbandShirt[];
  /** How many armbands the player has. */
  count: number;
  filter: Filter;
  /**
   * Compared by identity with the entries of shirts, so it must be one of those very objects.
   */
  picked?: ArmbandShirt;
  /** The Captain's shirt that was just made. */
  result?: LockerCopy;
  /**
   * True from the tap on the sign button until the celebration is over or the attempt has ended.
   * Meanwhile picking, filtering, signing again and reloading are all ignored.
   */
  upgrading: boolean;
  /**
   * Set once, when the page is destroyed. Requests still on their way may finish after that, and
   * draw then does nothing.
   */
  closed: boolean;
};

type Page = { room: RoomController; el: HTMLElement; state: State; draw(): void; load(): Promise<void> };

const shirtsIn = ({ shirts }: State, filter: Filter) =>
  shirts.filter(shirt => filter === 'all' || classOfShirt(shirt) === filter);

/**
 * A shirt with number 7 is previewed with 7, and one without a mark with captainsNumber.
 */
const tryAsCaptain = (room: RoomController, shirt: ArmbandShirt) => {
  const captain = { tier: 'captain', number: shirt.mark?.number ?? captainsNumber };
  const print = shirtPrintSpec(lockerCopyOf(room, shirt), captain);
  room.stage.tryOn([shirt.item], shirtName(shirt), shirt.copy, print);
};

/**
 * Asks, pays through the till, then celebrates. The state stays as it was until reveal runs, so a
 * refusal at either of the first two steps leaves the picked shirt on the board.
 */
const upgrade = async ({ room, el, state, draw }: Page, tapped: Element, slots: readonly Element[]) => {
  const { picked } = state;
  if (!picked || !(await askToUseArmband(picked))) return;
  const answer = await room.till.act(tapped, `armband:${picked.copy}`, requestId =>
    room.game.api.call('POST /locker/armband', { body: { copy: picked.copy, requestId } }),
  );
  if (!answer) return;
  // Handed over as a callback because draw replaces the board, including the slots that the
  // celebration is given.
  const reveal = () => {
    state.count = answer.count;
    state.result = answer.copy;
    state.picked = undefined;
    // The new Captain's shirt has the number that the server chose, so the preview comes off.
    if (!state.closed) room.stage.tryOff();
    draw();
  };
  await celebrateContract({ host: showHost(el), slots, tier: 'captain', reload: room.refresh, reveal });
};

const filterButton = ({ state, draw }: Page, filter: Filter) => {
  const words = textCatalogue.locker.armbandBoard;
  return tierButton({
    tier: filter === 'all' ? 'captain' : filter,
    name: filter === 'all' ? words.allTiers : className(filter),
    mark: (filter === 'plain' || filter === 'legend') && tierBadge(filter),
    line: words.eligible(shirtsIn(state, filter).length),
    on: filter === state.filter,
    // The picked shirt stays on the board even if the new filter hides it from the list.
    onTap() {
      if (state.upgrading) return;
      state.filter = filter;
      draw();
    },
  });
};

/** The armband and the picked shirt side by side, and the button that makes them one. */
const signingBoard = (page: Page, clear: () => void) => {
  // Built anew at each draw of the page, so the armband count is fixed here; picking another shirt
  // only calls the returned draw.
  const { room, state } = page;
  const { armbandBoard, armbandZero, whichShirt, combine, bunch } = textCatalogue.locker;
  const { from, to, recipe, apply } = armbandBoard;
  const stats = h('div', { class: 'lk-armband-stats' });
  const armband = h(
    'span',
    { class: state.count < 1 ? 'tu-slot filled lk-none' : 'tu-slot filled' },
    h('span', null, room.pic('armband'), h('span', { class: 'lk-number-tag' }, bunch(state.count))),
  );
  // The board counts only the shirt as a slot. The armband is put in front of it by hand below,
  // and passed separately to the celebration.
  const board = tradeUpBoard({
    count: 1,
    from: { tier: 'legend', words: from },
    to: { tier: 'captain', words: to, mark: tierBadge('captain') },
    words: { recipe, clear: combine.clear, sign: apply },
    onSlot: clear,
    onClear: clear,
    async onSign(tapped) {
      if (state.upgrading) return;
      state.upgrading = true;
      // Released in finally, as a failure would otherwise leave the whole page locked.
      await upgrade(page, tapped, [armband, ...board.slots]).finally(() => {
        state.upgrading = false;
      });
    },
  });
  board.slotRow.prepend(armband, h('b', null, '+'));
  board.sign.before(stats);
  return {
    el: board.el,
    draw({ picked, count }: State) {
      const slots = picked
        ? [{ pic: h('span', null, room.pic(picked.item), numberTag(picked.mark)), label: shirtName(picked) }]
        : [];
      // A missing armband is named first, even when a shirt is picked. Null means that nothing
      // stands in the way.
      const whyNot = count < 1 ? armbandZero : picked ? null : whichShirt;
      board.paint(slots, combine.filled(slots.length, 1), whyNot);
      stats.replaceChildren(...statBoard(picked));
    },
  };
};

const choiceView = (page: Page) => {
  const { room, state, load } = page;
  const words = textCatalogue.locker;
  // Stays fixed for the life of this view; a new filter or list brings a new view. It is empty
  // until the list has loaded.
  const shown = state.list === 'loaded' ? shirtsIn(state, state.filter) : [];

  // Updates the board and the marks without rebuilding the list. Button and shirt are matched by
  // position, so both lists must keep the same order.
  const drawPick = () => {
    board.draw(state);
    for (const [index, shirt] of shown.entries())
      buttons[index].classList.toggle('picked', shirt === state.picked);
  };
  // Called without a shirt, it clears the choice, as a second tap on the picked shirt does.
  const pick = (shirt?: ArmbandShirt) => {
    if (state.upgrading || shirt === state.picked) return;
    state.picked = shirt;
    if (shirt) tryAsCaptain(room, shirt);
    else room.stage.tryOff();
    drawPick();
  };

  // Wrapped so that nothing the board passes along can be taken for a shirt.
  const board = signingBoard(page, () => pick());
  const buttons = shown.map(shirt =>
    shirtButton(room, shirt, () => pick(shirt === state.picked ? undefined : shirt)),
  );
  // Functions, so that only the note for the current state is built. The loaded one appears when
  // the chosen filter leaves no shirt.
  const inPlaceOfShirts = {
    loading: loadingBox,
    failed: () => retryBox(load),
    loaded: () => emptyBox(words.noShirts),
  };
  drawPick();
  return contractLayout(board.el, {
    lead: state.count < 1 && whereToWinOne(),
    tiers: filters.map(filter => filterButton(page, filter)),
    hint: words.mastery.armbandWildcardNote,
    list: buttons.length > 0 ? buttons : inPlaceOfShirts[state.list](),
  });
};

export const armbandPage = (room: RoomController): PageView => {
  const el = h('div', { class: 'lk-fill lk-armband', 'data-page': 'armband' });
  const state: State = {
    list: 'loading',
    shirts: [],
    count: room.tokenCount('armband'),
    filter: 'all',
    upgrading: false,
    closed: false,
  };

  /** How many the room knew of when the page last asked. */
  let inRoom = 0;

  const load = async () => {
    // Noted before the request, so that a change in the room's count during the wait is noticed at
    // a later repaint.
    inRoom = room.tokenCount('armband');
    state.list = 'loading';
    draw();
    // A failure becomes null: the old shirts and count are kept, and the page offers to try again.
    const answer = await room.game.api.call('GET /locker/armband').catch(() => null);
    if (answer) ({ shirts: state.shirts, count: state.count } = answer);
    state.list = answer ? 'loaded' : 'failed';
    // A fresh list has new objects, so the picked shirt is found again by its copy. If it is gone,
    // nothing is picked.
    state.picked = state.shirts.find(({ copy }) => copy === state.picked?.copy);
    draw();
  };

  // The result goes first, or the draw inside load would show the won shirt again. The list is
  // reloaded because it still holds that shirt as it was before.
  const useAnother = () => {
    state.result = undefined;
    room.stage.tryOff();
    void load();
  };

  const draw = () => {
    const { closed, count, result } = state;
    if (closed) return;
    const { armband, armbandBoard, armbandZero } = textCatalogue.locker;
    const head = (sub: string) => titledHead(folderButton(room, 'jersey'), armband, sub);
    if (!result)
      return el.replaceChildren(
        head(count < 1 ? armbandZero : ''),
        choiceView({ room, el, state, draw, load }),
      );
    const again = count > 0 ? { label: armbandBoard.again, onTap: useAnother } : null;
    el.replaceChildren(
      head(armbandBoard.got),
      wonShirtCard(room, { copy: result, tier: 'captain', again, redraw: draw }),
    );
  };

  // Runs up to its first await at once, so the loading note is in place when the page is returned.
  // It must come after draw is defined.
  void load();
  return {
    el,
    /** The player may have won an armband on the wheel, to which this page leads. */
    repaint() {
      // The refresh during a celebration repaints the page too, hence the check on upgrading. The
      // room's count is compared with its own earlier value, so a different count in the server's
      // answer doesn't cause a reload at every repaint.
      const { list, upgrading, result } = state;
      if (list !== 'loading' && !upgrading && !result && room.tokenCount('armband') !== inRoom) void load();
    },
    destroy() {
      // Comes before anything else, so that a late reveal neither draws nor undresses the figure,
      // which by then may serve another page.
      state.closed = true;
      if (state.picked || state.result) room.stage.tryOff();
    },
  };
};
