// An item's tile: what it says, and what a tap on it does.
import './tiles.css';
import { needsDownload } from '../../../../net/content/assets.ts';
import { pictureSource, resilientPicture, urgencyAt } from '../../../../panels/item-pictures.ts';
import { itemPackId } from '../../../../rules/items/ids.ts';
import type { ShopItem } from '../../../../rules/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { h, raw } from '../../../../ui/element.ts';
import { icon } from '../../../../ui/icons.ts';
import { priceTag } from '../../../../ui/prices.ts';
import { tile } from '../../../../ui/tile.ts';
import { isForOtherBody, isWorn } from '../../model/copies.ts';
import { hasModel } from '../../model/pictures.ts';
import { type BuyBar, showItemInBar } from '../buying/bar.ts';
import type { Room } from '../controller.ts';
import { bringAboveBar } from '../parts.ts';
import { isPermanentBasic, type Mark, type TileFacts, tileFacts } from './tile-facts.ts';

export type PaintedTile = { el: HTMLElement; repaint(): void };

const tapItem = (room: Room, bar: BuyBar, item: ShopItem) => {
  const { stage } = room;
  const fits = hasModel(item) && !isForOtherBody(item);
  stage.setClip(null);
  stage.pick(item.id, fits ? item : null);
  if (fits && !isWorn(room.locker, item.id)) room.tryOn([item.id], localItemName(item), item.id);
  else stage.endTrial();
  showItemInBar(room, bar, item);
};

const cornerTag = ({ sale, minLeague }: ShopItem) => {
  const words = textCatalogue.locker;
  if (sale) return { text: words.sale(sale.pct), kind: 'hot' };
  return minLeague ? { text: words.leagueBadge(minLeague), kind: 'official' } : null;
};

const markOf = (cls: string, mark: Mark | null) =>
  mark && h('span', { class: `${cls} ${mark.kind}` }, mark.text);

const masteryBar = ({ text, percent, ready }: NonNullable<TileFacts['mastery']>) =>
  h('span', { class: `lk-tile-mastery${ready ? ' ready' : ''}`, style: { '--fill': `${percent}%` } }, text);

export const itemTile = (
  room: Room,
  bar: BuyBar,
  item: ShopItem,
  index: number,
  asOg = false,
): PaintedTile => {
  const { id } = item;
  const marks = h('span', { class: 'lk-tile-marks' });
  const picture = resilientPicture(pictureSource(id, room.locker?.body), '', urgencyAt(index));
  const { el, set } = tile({
    art: picture,
    name: localItemName(item),
    tag: cornerTag(item),
    badges: asOg || room.ogIds.has(id) ? ['og'] : [],
    fresh: item.tags.includes('new'),
    onTap(tapped) {
      tapItem(room, bar, item);
      bringAboveBar(tapped);
    },
  });
  Object.assign(
    el.dataset,
    { item: id, tier: item.tier, group: item.group },
    isPermanentBasic(item) && { permanent: 1 },
  );
  picture.after(marks);
  let painted = '';

  const repaint = () => {
    const { stage } = room;
    const facts = tileFacts(room, item, asOg);
    const download = hasModel(item) && needsDownload(itemPackId(id));
    const fetching = stage.downloads.isWaitingFor(id);
    const picked = stage.pickedTile === id;
    // Every tap repaints a list of hundreds, and changes two of them.
    const now = JSON.stringify([facts, download, fetching, picked]);
    if (now === painted) return;
    painted = now;
    const { shown, grade, glyph, stat, mastery, masteryTier, owned } = facts;
    set(shown);
    // A tile shows either its line or its price, and a renewal needs both.
    if (shown.line && shown.price) el.querySelector('.kit-tile-line')!.append(priceTag(shown.price));
    el.classList.toggle('picked', picked);
    el.toggleAttribute('data-owned', owned);
    if (masteryTier) el.dataset.masteryTier = masteryTier;
    else delete el.dataset.masteryTier;
    if (grade) el.querySelector('.kit-tile-corner')!.prepend(markOf('lk-grade', grade)!);
    const badge =
      download && h('span', { class: `lk-dl-badge${fetching ? ' active' : ''}` }, raw(icon('download')));
    marks.replaceChildren(
      ...h('span', null, markOf('lk-glyph', glyph), markOf('lk-stat', stat), badge).childNodes,
    );
    el.querySelector('.lk-tile-mastery')?.remove();
    if (mastery) el.append(masteryBar(mastery));
  };

  repaint();
  return { el, repaint };
};
