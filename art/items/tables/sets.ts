// Outfits, official club sets and the passes' sets, each with its words.
import { itemId } from '../../../src/rules/items/ids.ts';
import { itemLikes } from '../../../src/rules/items/likes.ts';
import type { OutfitRecord } from '../../../src/rules/items/outfits.ts';
import type { PassSet } from '../../../src/rules/items/pass-sets.ts';
import { clubNames } from '../../../src/text/words/club-names.ts';
import { type ClubCode, clubs } from '../clubs.table.ts';
import { droppedSkins, passOutfits, setHomes, themedOutfits } from '../outfits.table.ts';
import type { Words } from '../row.ts';
import { itemById } from './all-items.ts';
import { legacyKey } from './records.ts';

export type NamedSet = { record: OutfitRecord; persianName: string; about: Words };

/**
 * Stops the build when a set names an id without a row, so that no broken key gets into `v1`.
 */
const keyOf = (id: string) => {
  const item = itemById.get(id);
  if (!item) throw new Error(`A set names ${id}, which has no row`);
  return legacyKey(item);
};

const themed = themedOutfits.map(([number, [name, persianName], items, set]): NamedSet => {
  const parts = items.split(' ').map(piece => piece.split(/(?=@)/));
  const home = set && setHomes[set];
  const dropped = droppedSkins[number] ? [droppedSkins[number]] : undefined;
  // Dropped skins have no row to look up, so their keys are added as they are, after those of the
  // parts.
  const v1 = [...parts.map(([id]) => keyOf(id)), ...(dropped ?? [])].join(';');
  return {
    record: { id: itemId('outfit', number), name, parts, set, home, dropped, v1 },
    persianName,
    about: [
      `${name}: ${parts.length} matching parts to wear in one tap.${home ? ' A set bonus counts in its home stadium.' : ''}`,
      `${name}: ${parts.length} قطعهٔ هماهنگ که با یک لمس می‌پوشی.${home ? ' پاداش ست در استادیوم خانگی‌اش حساب می‌شود.' : ''}`,
    ],
  };
});

/**
 * Chooses between two wordings; the one without the keeper's shirt is for an outfit that lacks it.
 */
const clubStyle = (club: string, withKeeper: boolean): Words =>
  withKeeper
    ? [
        `${club} style: home, away and keeper shirts plus gloves.`,
        `سبک ${club}: پیراهن میزبان، میهمان و دروازه‌بان به‌علاوهٔ دستکش.`,
      ]
    : [
        `${club} style: home and away shirts and gloves in one set.`,
        `سبک ${club}: پیراهن میزبان و میهمان و دستکش در یک ست.`,
      ];

const codes = Object.keys(clubs) as ClubCode[];
/**
 * Shirts come first and the glove last. `clubOutfit` counts on this order, as it takes the
 * keeper's shirt from index 2.
 */
const itemsOf = (code: ClubCode) => [
  ...clubs[code].shirts.map(shirt => itemId('kit', shirt)),
  itemId('glove', clubs[code].glove),
];

/**
 * A keeper's shirt in the `clubKeeper` group is left out of `parts` but keeps its place in `v1`
 * under a key of its own. For a third shirt numbered 190 that key is `cloth1190`. For other clubs
 * all items stay in and nothing is dropped.
 */
const clubOutfit = (code: ClubCode): NamedSet => {
  const items = itemsOf(code);
  const keeper = items[2];
  // Ten keepers' shirts were made after their club's outfit, and belong only to its official set.
  const madeLater = itemLikes.get(keeper)?.group === 'clubKeeper';
  const lostKey = `cloth${1000 + clubs[code].shirts[2]}`;
  return {
    record: {
      id: itemId('outfit', clubs[code].outfit),
      name: `${clubNames[code]} Kit`,
      parts: items.filter(id => !madeLater || id !== keeper).map(id => [id]),
      dropped: madeLater ? [lostKey] : undefined,
      v1: items.map(id => (madeLater && id === keeper ? lostKey : keyOf(id))).join(';'),
    },
    persianName: `ست ${clubs[code].persian}`,
    about: clubStyle(clubNames[code], !madeLater),
  };
};

/**
 * Themed and club outfits are mixed into one run by id, compared as text. `sort` may work in place
 * here because the spread has just made a new array.
 */
export const outfits = [...themed, ...codes.map(clubOutfit)].sort((one, other) =>
  one.record.id < other.record.id ? -1 : 1,
);

/**
 * Clubs without a league give no official set. Unlike the outfit, this set holds the keeper's
 * shirt in every case, so `v1` uses the shirt's real key and the words always mention the keeper.
 */
export const officialSets = codes.flatMap((club): NamedSet[] => {
  const { league, persian } = clubs[club];
  if (!league) return [];
  const [name, items] = [clubNames[club], itemsOf(club)];
  const record = {
    id: `official-${club}`,
    name,
    parts: items.map(id => [id]),
    v1: items.map(keyOf).join(';'),
    official: { club, league },
  };
  return [{ record, persianName: persian, about: clubStyle(name, true) }];
});

/**
 * Each id must have a row: the `!` only quiets the type checker, and a missing one throws as soon
 * as this module loads. Ids are taken whole, with no split at `@` as in the themed outfits.
 */
export const passSetRecords = passOutfits.map(([number, season, name, items]) => ({
  id: itemId('outfit', number),
  season,
  name,
  items: items.split(' ').map(id => ({ id, name: itemById.get(id)!.name })),
})) satisfies PassSet[];
