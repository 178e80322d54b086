// How a copy is shown: its serial number, lock, frame and picture.
import { type PictureUrgency, pictureSource, resilientPicture } from '../../../panels/item-pictures.ts';
import type { Rarity } from '../../../rules/items/catalogue.ts';
import type { CollectionCopy, CollectionRecord } from '../../../rules/items/collection.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { nameWithLook } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import type { RoomController } from '../frame/controller.ts';
import { lockReason } from './contract.ts';
import { qualityTierOf } from './copies.ts';

/**
 * The top of the scale for the bars: a stat of 99 fills its bar, and one of 33 fills a third.
 */
const highestStat = 99;

export const copyName = ({ item, name, look }: CollectionCopy) => nameWithLook(item, name, look);

export const serialText = ({ serial, of }: CollectionCopy) => textCatalogue.collection.serial(serial, of);

/** Why the copy can be neither traded nor broken, or null when it can. */
export const lockWords = (copy: CollectionCopy) => {
  // The reason decides which error text is used, so the words match those for the same refusal
  // elsewhere in the text catalogue. A null reason passes straight through as null, which callers
  // read as "not locked".
  const reason = lockReason(copy);
  return reason && errorText({ error: reason === 'worn' ? 'copyWorn' : 'copyLimited' });
};

/**
 * The tier is given both as a class, for the styling, and as a word in the frame, so it can be
 * read without relying on colour.
 */
export const tierFrame = (tier: Rarity, content: Element) =>
  h(
    'span',
    { class: `cl-frame tier-${tier}` },
    content,
    h('span', { class: 'cl-frame-word' }, textCatalogue.collection.tiers[tier]),
  );

/**
 * The picture depends on the body in the player's locker, which is undefined while no locker is
 * there. Callers that draw long lists pass their own urgency; a lone picture gets priority.
 */
export const framedPicture = (
  room: RoomController,
  { art, tier }: Pick<CollectionCopy, 'art' | 'tier'>,
  urgency: PictureUrgency = { priority: true },
) => tierFrame(tier, resilientPicture(pictureSource(art, room.locker?.body), '', urgency));

/**
 * The same grade picks the class and the word, so the two can't disagree.
 */
export const conditionTag = (copy: CollectionCopy) => {
  const grade = qualityTierOf(copy);
  return h('span', { class: `cl-grade ${grade}` }, textCatalogue.collection.qualityTiers[grade]);
};

export const copyLines = (copy: CollectionCopy) => {
  const words = textCatalogue.collection;
  return h(
    'div',
    { class: 'cl-lines' },
    h('b', { class: 'cl-tier-word' }, words.tiers[copy.tier]),
    conditionTag(copy),
    h('span', null, serialText(copy)),
    h('span', null, words.quality(copy.quality)),
    copy.rare && h('b', { class: 'yellow' }, words.rarePattern),
  );
};

/**
 * Gives false when no stat is above 0, so no empty block is drawn. One stat above 0 is enough to
 * show the full set of rows, zeros included.
 */
export const statBars = ({ stats }: CollectionCopy) =>
  statKeys.some(key => stats[key] > 0) &&
  h(
    'div',
    { class: 'cl-stats' },
    statKeys.map(key => [
      h('span', null, textCatalogue.collection.stats[key]),
      bar(stats[key] / highestStat).el,
      h('b', null, stats[key]),
    ]),
  );

/**
 * Both numbers must be known. They are compared with undefined and not just tested for truth,
 * because 0 remaining is a real count that has to be shown.
 */
export const oneOfOnePill = ({
  oneOfOnesRemaining: left,
  oneOfOnesTotal: total,
}: Pick<CollectionRecord, 'oneOfOnesRemaining' | 'oneOfOnesTotal'>) =>
  left !== undefined &&
  total !== undefined &&
  h('span', { class: 'lk-fact bonus' }, textCatalogue.collection.oneOfOneCounter(left, total));
