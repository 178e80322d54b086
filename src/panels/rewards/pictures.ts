// The picture for each kind of prize.

import { clamp } from '../../base/numbers.ts';
import { ownEntry } from '../../base/own-entry.ts';
import { isIconPowerup } from '../../rules/items/ids.ts';
import { matchItemIds } from '../../rules/items/match-items.ts';
import { itemIdOf } from '../../rules/items/models.ts';
import type { BoxColour, Reward } from '../../rules/money/rewards.ts';
import { type ChancePlace, powerupV1, ringMatchItems, type Wheel } from '../../rules/money/wheels.ts';
import { twoDigits } from '../../text/digits.ts';
import { isAmount, type RewardLine } from './lines.ts';

export type IconArt = { kind: 'icon'; pack: string; path: string };
export type ArtRef = IconArt | { kind: 'item'; id: string } | { kind: 'none'; why: string };

export const iconArt = (folder: string, name: string): IconArt => ({
  kind: 'icon',
  pack: `icons.${folder}`,
  path: `icons/${folder}/${name}.webp`,
});

/** In the order in which a reward's picture is chosen. */
export const currencyIcons = {
  cash: iconArt('goods', 'coin'),
  gold: iconArt('goods', 'medal'),
  chips: iconArt('goods', 'chip'),
  coupons: iconArt('goods', 'coupon'),
  keys: iconArt('boxes', 'key'),
  league_tickets: iconArt('goods', 'league-ticket'),
};

export const giftArt = iconArt('goods', 'item-package');

export const boxArt = (colour: BoxColour) => iconArt('boxes', `box-${colour}`);

export const shirtArt = (tier: string) => iconArt('folders', tier === 'plain' ? 'legend-senior' : 'legend');

const lastAchievementPicture = 34;

/** The picture of an achievement, by the number in its id. */
export const achievementArt = (id: string) =>
  iconArt(
    'achievements',
    `achievement-${twoDigits(clamp(Number(id.replace(/\D/g, '')), 0, lastAchievementPicture))}`,
  );

/** The last three exist only as goods, without rules in a match. */
const matchItemArtIds: readonly string[] = [...matchItemIds, 'candy', 'endurance', 'fallingball'];

// biome-ignore format: a list
const goodsArtIds = [
  'luckybag', 'armband', 'score-x2', 'score-x3', 'score-x4', 'horn', 'change-name', 'change-colour', 'change-flag', 'slogan',
];

const goodsArt = new Map<string, IconArt>([
  ...matchItemArtIds.map(id => [id, iconArt('matchitems', id)] as const),
  ...goodsArtIds.map(id => [id, iconArt('goods', id)] as const),
  ...['shard_silver', 'token_silver', 'shard_legend', 'token_legend'].map(
    id => [id, iconArt('marks', id.replace('_', '-'))] as const,
  ),
  ['number_ticket', currencyIcons.coupons],
  ['key', currencyIcons.keys],
  ['box', iconArt('boxes', 'box')],
]);

/** The picture of an item: an icon for goods and match items, its own picture for all others. */
export const prizePicture = (item: string): IconArt | { item: string } => goodsArt.get(item) ?? { item };

export const itemArt = (id: string): ArtRef => {
  const icon = goodsArt.get(ownEntry(powerupV1, id) ?? id);
  if (icon) return icon;
  if (id.startsWith('pu_')) return giftArt;
  return isIconPowerup(id) || itemIdOf(id) ? { kind: 'item', id } : { kind: 'none', why: id };
};

export const rewardArt = (reward: Reward): ArtRef => {
  if (reward.items?.length) return itemArt(reward.items[0].item);
  const money = (Object.keys(currencyIcons) as (keyof typeof currencyIcons)[]).find(kind =>
    isAmount(reward[kind]),
  );
  return money ? currencyIcons[money] : { kind: 'none', why: 'empty' };
};

const pendingGoods = { box: 'box', key: 'key', armband: 'armband', pack: 'luckybag', items: 'score-x2' };

export const offerArt = (wheel: Wheel, { id, kind, reward, mystery, standIn }: ChancePlace): ArtRef => {
  if (mystery) return shirtArt(mystery);
  const pending = standIn && ownEntry(pendingGoods, kind);
  if (pending) return itemArt(pending);
  const fixed = kind === 'items' && ownEntry(ringMatchItems[wheel] ?? {}, id);
  if (fixed && !matchItemArtIds.includes(reward.items?.[0]?.item ?? '')) return itemArt(fixed);
  const art = rewardArt(reward);
  return art.kind === 'none' && kind === 'pack' ? giftArt : art;
};

/**
 * The picture of what was won on a place. What was behind a "?" shows as itself, and so does a look that is the player's
 * for good: the place has another prize from then on.
 */
export const wonArt = (
  wheel: Wheel,
  places: readonly ChancePlace[],
  { place: id, reward }: { place: string; reward: Reward },
): ArtRef => {
  const place = places.find(one => one.id === id && JSON.stringify(one.reward) === JSON.stringify(reward));
  return place && !place.mystery ? offerArt(wheel, place) : rewardArt(reward);
};

/** The picture of one line of a reward; null for trophies, XP and cup tickets. */
export const rewardLineArt = (line: RewardLine): IconArt | { item: string } | null => {
  if (line.kind === 'box') return boxArt(line.box);
  if (line.kind === 'item') return prizePicture(line.item);
  if (line.kind === 'leagueTickets') return currencyIcons.league_tickets;
  return line.kind === 'trophies' || line.kind === 'xp' || line.kind === 'cupTickets'
    ? null
    : currencyIcons[line.kind];
};
