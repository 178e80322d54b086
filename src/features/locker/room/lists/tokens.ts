// Shards, tokens, armbands and tickets, with which jerseys are raised.
import { buyBar } from '../../../../panels/buy-bar.ts';
import { pictureSource, resilientPicture } from '../../../../panels/item-pictures.ts';
import { tileGrid } from '../../../../panels/prizes.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { h } from '../../../../ui/element.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { tile } from '../../../../ui/widgets/tile.ts';
import { leadingButton, oneAtATime } from '../../frame/buying/actions.ts';
import type { LockerPage, PageView, RoomController } from '../../frame/controller.ts';
import { peekFolder } from '../../frame/shelves.ts';
import { TOKEN_IDS, type TokenId } from '../../model/folders.ts';
import { priceToWallet } from '../../model/prices.ts';

const pageOf = (token: TokenId): LockerPage => {
  if (token === 'armband') return { kind: 'armband' };
  if (token === 'number_ticket') return { kind: 'folder', folder: 'jersey', subTab: 'upgraded' };
  return { kind: 'redeem', to: 'legend', mode: 'tokens' };
};

export const tokenButtons = (room: RoomController, withIcons = true) => {
  const { tokenStripCombine, tokenStripArmband } = textCatalogue.locker.mastery;
  const opener = (label: string, icon: 'swap' | 'star', token: TokenId) =>
    button(label, {
      size: 'small',
      icon: withIcons ? icon : undefined,
      onTap: () => room.open(pageOf(token)),
    });
  return [opener(tokenStripCombine, 'swap', 'token_silver'), opener(tokenStripArmband, 'star', 'armband')];
};

export const tokenStrip = (room: RoomController) => {
  const words = textCatalogue.locker.mastery;
  const pills = TOKEN_IDS.map(id => {
    const count = h('b');
    const picture = resilientPicture(pictureSource(id), 'small', { priority: true });
    const el = h(
      'span',
      { class: 'lk-token', title: words.tokens[id], 'data-token': id },
      picture,
      words.tokensShort[id],
      count,
    );
    return { id, el, count };
  });
  const repaint = () => {
    for (const { id, el, count } of pills) {
      count.textContent = String(room.tokenCount(id));
      el.classList.toggle('has', room.tokenCount(id) > 0);
    }
  };
  repaint();
  const parts = [...pills.map(({ el }) => el), ...tokenButtons(room)];
  return { el: h('div', { class: 'lk-token-strip' }, parts), repaint };
};

export const tokensPage = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const strip = tokenStrip(room);
  const bar = buyBar();
  let goods: readonly ShopItem[] = peekFolder(room.game.api, 'items')?.items ?? [];
  const onSale = (id: TokenId) => goods.find(item => item.id === id && item.price?.amount && !item.locked);

  const tap = (id: TokenId) => {
    const item = onSale(id);
    const use = () => {
      bar.hide();
      room.open(pageOf(id));
    };
    if (!item) return use();
    const buy = leadingButton(words.buy, {
      price: priceToWallet(item.price),
      onTap: oneAtATime(async tapped => (await room.till.buy(item, tapped)) && tap(id)),
    });
    buy.dataset.act = 'buy-token';
    bar.show({
      art: room.pic(id),
      name: words.mastery.tokens[id],
      line: words.youHave(room.tokenCount(id)),
      actions: [button(words.use, { size: 'small', icon: 'right', onTap: use }), buy],
    });
  };

  const tiles = TOKEN_IDS.map(id =>
    tile({ art: room.pic(id), name: words.mastery.tokens[id], onTap: () => tap(id) }),
  );
  const repaint = () => {
    strip.repaint();
    for (const [index, id] of TOKEN_IDS.entries()) {
      const [count, price] = [room.tokenCount(id), priceToWallet(onSale(id)?.price)];
      const none = tiles[index].el.classList.toggle('lk-none', !price && count === 0);
      tiles[index].set({ count, price, line: none ? words.armbandZero : null });
    }
  };
  const take = ({ items }: { items: ShopItem[] }) => {
    goods = items;
    repaint();
  };

  const grid = tileGrid(tiles, { cols: 3 });
  grid.classList.add('lk-tokens-grid');
  repaint();
  room.folder('items').then(take, () => {}); // The tiles work without prices too.
  const shelf = h('div', { class: 'lk-shelf' }, h('div', { class: 'lk-shelf-host' }, grid), bar.el);
  return { el: h('div', { class: 'lk-fill' }, strip.el, shelf), repaint };
};
