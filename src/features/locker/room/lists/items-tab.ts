// The Items tab: power-ups, the Lucky Box with the booster, and tokens.
import { textCatalogue } from '../../../../text/index.ts';
import { h, spacer } from '../../../../ui/element.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { leadingButton } from '../../frame/buying/actions.ts';
import type { PageView, RoomController } from '../../frame/controller.ts';
import { pageHead } from '../../frame/parts.ts';
import { pageSlot } from '../../frame/slot.ts';
import { otherPages } from '../other-pages.ts';
import { filtersOf } from './choice.ts';
import { subTabRow } from './folder-page.ts';
import { itemList } from './item-list.ts';
import { tokensPage } from './tokens.ts';

const itemLoadoutButton = ({ game }: RoomController) => {
  const open = () => game.nav.open('itemLoadout');
  const element = button(textCatalogue.itemLoadout.open, { size: 'small', icon: 'swap', onTap: open });
  element.classList.add('il-open');
  return element;
};

const boostersPage = (room: RoomController): PageView => {
  const { locker: words, chance101 } = textCatalogue;
  const line = h('span', { class: 'small soft' });
  const lucky = h(
    'div',
    { class: 'lk-boost-lucky lk-card' },
    room.pic('luckybag'),
    h('div', { class: 'col grow' }, h('b', null, chance101.lucky.title), line),
    leadingButton(words.open, { icon: 'gift', onTap: () => room.open({ kind: 'lucky' }) }),
  );
  const booster = pageSlot();
  booster.show(() => otherPages.smallFolder(room, 'others'));
  const repaint = () => {
    const boxes = room.tokenCount('luckybag');
    line.textContent = boxes > 0 ? chance101.lucky.youHave(boxes) : words.luckyLine;
    booster.repaint();
  };
  repaint();
  return { el: h('div', { class: 'lk-fill' }, lucky, booster.el), repaint, destroy: booster.destroy };
};

export const itemsTab = (room: RoomController, page: { subTab?: string }): PageView => {
  const filters = filtersOf(page, 'items');
  const tools = h('div', { class: 'lk-tools' });
  const body = pageSlot();

  const build = (): PageView => {
    tools.hidden = filters.subTab !== 'powerups';
    if (filters.subTab === 'boosters') return boostersPage(room);
    if (filters.subTab === 'tokens') return tokensPage(room);
    const list = itemList(room, filters);
    tools.replaceChildren(itemLoadoutButton(room), list.filter.el);
    list.load();
    return list;
  };
  const show = () => body.show(build);

  const head = pageHead(subTabRow(room, page, filters, show), spacer(), tools);
  show();
  return { ...body, el: h('div', { class: 'lk-fill', 'data-page': 'items' }, head, body.el) };
};
