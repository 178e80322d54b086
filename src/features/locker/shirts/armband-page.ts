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

const filters = ['all', 'normal', 'plain', 'legend'] as const;
type Filter = (typeof filters)[number];

/** The number in the preview of a shirt that has none yet. */
const captainsNumber = 10;

const whereToWinOne = () => {
  const { armbandNone, armbandGet } = textCatalogue.locker;
  const toWheel = button(armbandGet, { size: 'small', onTap: () => openGuarded('wheel') });
  return h('div', { class: 'lk-card lk-armband-none' }, armbandNone, toWheel);
};

export const armbandPage = (room: RoomController): PageView => {
  const { api } = room.game;
  const el = h('div', { class: 'lk-fill lk-armband', 'data-page': 'armband' });
  let list: 'loading' | 'failed' | 'loaded' = 'loading';
  let shirts: ArmbandShirt[] = [];
  let count = room.tokenCount('armband');
  let filter: Filter = 'all';
  let picked: ArmbandShirt | undefined;
  let result: LockerCopy | null = null;
  let upgrading = false;
  let closed = false;

  const load = async () => {
    list = 'loading';
    draw();
    const answer = await api.call('GET /locker/armband').catch(() => null);
    if (answer) ({ shirts, count } = answer);
    list = answer ? 'loaded' : 'failed';
    picked = shirts.find(({ copy }) => copy === picked?.copy);
    draw();
  };

  const shirtsIn = (wanted: Filter) =>
    shirts.filter(shirt => wanted === 'all' || classOfShirt(shirt) === wanted);

  const tryAsCaptain = (shirt: ArmbandShirt) => {
    const captain = { tier: 'captain', number: shirt.mark?.number ?? captainsNumber };
    room.stage.tryOn(
      [shirt.item],
      shirtName(shirt),
      shirt.copy,
      shirtPrintSpec(lockerCopyOf(room, shirt), captain),
    );
  };

  const upgrade = async (tapped: Element, shirt: ArmbandShirt, slots: readonly Element[]) => {
    if (!(await askToUseArmband(shirt))) return;
    const answer = await room.till.act(tapped, `armband:${shirt.copy}`, requestId =>
      api.call('POST /locker/armband', { body: { copy: shirt.copy, requestId } }),
    );
    if (!answer) return;
    const reveal = () => {
      ({ count, copy: result } = answer);
      picked = undefined;
      // The new Captain's shirt has the number that the server chose, so the preview comes off.
      if (!closed) room.stage.tryOff();
      draw();
    };
    await celebrateContract({ host: showHost(el), slots, tier: 'captain', reload: room.refresh, reveal });
  };

  const filterButton = (one: Filter) => {
    const words = textCatalogue.locker.armbandBoard;
    const onTap = () => {
      if (upgrading) return;
      filter = one;
      draw();
    };
    return tierButton({
      tier: one === 'all' ? 'captain' : one,
      name: one === 'all' ? words.allTiers : className(one),
      mark: (one === 'plain' || one === 'legend') && tierBadge(one),
      line: words.eligible(shirtsIn(one).length),
      on: one === filter,
      onTap,
    });
  };

  const boardView = () => {
    const words = textCatalogue.locker;
    const { from, to, recipe, apply } = words.armbandBoard;
    const stats = h('div', { class: 'lk-armband-stats' });
    const armbandSlot = h(
      'span',
      { class: count < 1 ? 'tu-slot filled lk-none' : 'tu-slot filled' },
      h('span', null, room.pic('armband'), h('span', { class: 'lk-number-tag' }, words.bunch(count))),
    );

    const paint = () => {
      const slot = picked && {
        pic: h('span', null, room.pic(picked.item), numberTag(picked.mark)),
        label: shirtName(picked),
      };
      const whyNot = count < 1 ? words.armbandZero : picked ? null : words.whichShirt;
      board.paint(slot ? [slot] : [], words.combine.filled(slot ? 1 : 0, 1), whyNot);
      stats.replaceChildren(...statBoard(picked));
      for (const [index, shirt] of shown.entries())
        buttons[index].classList.toggle('picked', shirt === picked);
    };
    const pick = (shirt?: ArmbandShirt) => {
      if (upgrading || shirt === picked) return;
      picked = shirt;
      if (shirt) tryAsCaptain(shirt);
      else room.stage.tryOff();
      paint();
    };
    const onSign = async (tapped: Element) => {
      if (upgrading || !picked) return;
      upgrading = true;
      try {
        await upgrade(tapped, picked, [armbandSlot, ...board.slots]);
      } finally {
        upgrading = false;
      }
    };

    const board = tradeUpBoard({
      count: 1,
      from: { tier: 'legend', words: from },
      to: { tier: 'captain', words: to, mark: tierBadge('captain') },
      words: { recipe, clear: words.combine.clear, sign: apply },
      onSlot: () => pick(),
      onClear: () => pick(),
      onSign,
    });
    board.slotRow.prepend(armbandSlot, h('b', null, '+'));
    board.sign.before(stats);
    const shown = list === 'loaded' ? shirtsIn(filter) : [];
    const buttons = shown.map(shirt =>
      shirtButton(room, shirt, () => pick(shirt === picked ? undefined : shirt)),
    );
    const inPlaceOfShirts = {
      loading: loadingBox,
      failed: () => retryBox(load),
      loaded: () => emptyBox(words.noShirts),
    };
    paint();
    return contractLayout(board.el, {
      lead: count < 1 && whereToWinOne(),
      tiers: filters.map(filterButton),
      hint: words.mastery.armbandWildcardNote,
      list: buttons.length > 0 ? buttons : inPlaceOfShirts[list](),
    });
  };

  const useAnother = () => {
    result = null;
    room.stage.tryOff();
    void load();
  };

  const draw = () => {
    if (closed) return;
    const { armband, armbandBoard, armbandZero } = textCatalogue.locker;
    const head = (sub: string) => titledHead(folderButton(room, 'jersey'), armband, sub);
    if (!result) return el.replaceChildren(head(count < 1 ? armbandZero : ''), boardView());
    const again = count > 0 ? { label: armbandBoard.again, onTap: useAnother } : null;
    el.replaceChildren(
      head(armbandBoard.got),
      wonShirtCard(room, { copy: result, tier: 'captain', again, redraw: draw }),
    );
  };

  void load();
  return {
    el,
    destroy() {
      closed = true;
      if (picked || result) room.stage.tryOff();
    },
  };
};
