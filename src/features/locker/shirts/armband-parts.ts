// How the armband's page shows a shirt, and what the shirt would become.
import type { ArmbandShirt } from '../../../rules/items/shirts.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { askToGiveUp, copyButton } from '../collection/board.ts';
import type { RoomController } from '../frame/controller.ts';
import { toTenths } from '../model/stats.ts';
import { numberTag, tierBadge, timeLeft } from './parts.ts';

export type ShirtClass = 'normal' | 'plain' | 'legend';

/**
 * Either the tier or the mark is enough, and the higher class wins: a silver shirt with a Legend
 * mark counts as legend.
 */
export const classOfShirt = ({ activeTier, mark }: ArmbandShirt): ShirtClass => {
  if (activeTier === 'legend' || mark?.tier === 'legend') return 'legend';
  return activeTier === 'silver' || mark?.tier === 'plain' ? 'plain' : 'normal';
};

export const className = (tier: ShirtClass) =>
  tier === 'normal' ? textCatalogue.locker.mastery.armbandNormal : textCatalogue.locker.tiers[tier];

export const shirtName = ({ item, name }: ArmbandShirt) => localItemName(item, name);

/**
 * Undefined while there is no locker, or when the locker doesn't hold this copy.
 */
export const lockerCopyOf = (room: RoomController, shirt: ArmbandShirt) =>
  room.locker?.copies.find(({ id }) => id === shirt.copy);

const shirtLine = (room: RoomController, shirt: ArmbandShirt) => {
  const copy = lockerCopyOf(room, shirt);
  // The locker's copy fills in only what is undefined in the shirt. An expiresAt of null is kept
  // and means that the shirt has no end.
  const { worn = copy?.worn, expiresAt = copy?.expiresAt ?? null } = shirt;
  // Being worn comes before the time left, so a worn shirt that is running out shows only the
  // badge.
  if (worn) return textCatalogue.locker.armbandBoard.wornBadge;
  if (expiresAt === null) return className(classOfShirt(shirt));
  const now = room.game.session.serverNow();
  // A shirt that ends at exactly this moment counts as expired.
  return timeLeft({ expired: expiresAt <= now, expiresAt }, now);
};

export const shirtButton = (room: RoomController, shirt: ArmbandShirt, onTap: () => void) => {
  const tier = classOfShirt(shirt);
  const onPic =
    tier === 'normal'
      ? h('span', { class: 'kit-badge og' }, textCatalogue.locker.mastery.tierShort.normal)
      : [tierBadge(tier), numberTag(shirt.mark)];
  return copyButton({
    tier,
    pic: room.pic(shirt.item),
    onPic,
    name: shirtName(shirt),
    line: shirtLine(room, shirt),
    onTap,
  });
};

/**
 * Returns a flat list with three cells for each stat: its name, the change and the gain. Without a
 * shirt there is only the prompt.
 */
export const statBoard = (shirt?: ArmbandShirt) => {
  const { armbandBoard, statName } = textCatalogue.locker;
  if (!shirt) return [h('p', { class: 'soft' }, armbandBoard.pickPrompt)];
  const rows = statKeys.flatMap(key => {
    const [now, captain] = [shirt.stats[key], shirt.captain[key]];
    // For 5 now and 7 as Captain the cells read 5 → 7 and +2. A difference of zero or less shows
    // as a plain 0, never with a minus.
    const gain = toTenths(captain - now);
    return [
      h('span', null, statName[key]),
      h('span', null, `${now} → ${captain}`),
      gain > 0 ? h('b', { class: 'up green' }, `+${gain}`) : h('b', null, 0),
    ];
  });
  return [h('p', { class: 'yellow' }, armbandBoard.statsTitle), ...rows];
};

/**
 * Names both things that are used up, the armband and the shirt, and adds the shirt's number if it
 * has one. The caller goes on only if the answer is truthy.
 */
export const askToUseArmband = (shirt: ArmbandShirt) => {
  const { armbandBoard: words, armband, number, combine } = textCatalogue.locker;
  const name = shirtName(shirt);
  const going = [armband, dotted(name, shirt.mark && number(shirt.mark.number))];
  return askToGiveUp({
    title: words.confirmTitle(name),
    lines: [words.confirmUse, ...going.map(thing => h('b', null, thing)), words.confirmResult],
    no: combine.no,
    yes: words.apply,
  });
};
