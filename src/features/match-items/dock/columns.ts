/*
 * Decides which match items the dock shows, in which column and at which slot. The stock is first
 * cut down to the player's role. Without a chosen loadout the items go to their usual columns, and
 * then each gets a slot number, the usual one where it is free. With a loadout the player's own
 * order is kept, gaps included. Nothing is stored here: each call works from its arguments alone.
 */
import { isMatchItem, matchItems } from '../../../rules/items/match-items.ts';
import type { DockItem, Role } from '../../../rules/match/messages.ts';
import { itemColumnLength } from '../../../shell/prefs.ts';
import { textCatalogue } from '../../../text/index.ts';
import { slotIndices } from '../slots/geometry.ts';
import {
  commonSide,
  type DockSide,
  dockSides,
  type Loadout,
  loadoutSides,
  sideHeading,
  slotColumn,
  usualPlace,
} from '../slots/loadout.ts';

/** `slot` is where it stands in a layout of the player's own. */
export type DockPlace = { entry: DockItem; slot: number };
/** null leaves a gap. */
export type DockColumn = { side: DockSide; heading: string; places: (DockPlace | null)[] };

/** The right column's come first. */
const spareSlots = [...slotIndices.slice(itemColumnLength), ...slotIndices.slice(0, itemColumnLength)];

/**
 * Items that the rules know are named by the text catalogue; any other keeps the name that came
 * with it.
 */
export const dockItemName = ({ item, name }: Pick<DockItem, 'item' | 'name'>) =>
  isMatchItem(item) ? textCatalogue.itemFx.items[item] : name;

const itemsForRole = (items: readonly DockItem[], role: Role) =>
  items.filter(entry => entry.role === role || entry.role === 'both');

/** Puts each item into its usual column, and the others wherever there is room. */
export const arrangeMatchItems = (entries: readonly DockItem[], role: Role) => {
  // Items without a usual place sort to the end, so they can't take room that a usual one needs.
  const placeOf = ({ item }: DockItem) => usualPlace(item, role) ?? Number.MAX_SAFE_INTEGER;
  const columns: Record<DockSide, DockItem[]> = { left: [], right: [] };
  for (const entry of entries.toSorted((a, b) => placeOf(a) - placeOf(b))) {
    const usual = usualPlace(entry.item, role);
    // An item with a usual place may only go into that place's column. One without tries both, in
    // the reverse of the order shown. Whatever finds its columns full is left out of the dock.
    const sides = usual === undefined ? dockSides.toReversed() : [slotColumn(usual)];
    const side = sides.find(one => columns[one].length < itemColumnLength);
    if (side) columns[side].push(entry);
  }
  return columns;
};

/**
 * The slots are given out in two rounds: first the usual places, then what is still free to the
 * others. In one round an item without a place could take a slot that belongs to a later one.
 */
const usualColumns = (entries: readonly DockItem[], role: Role): DockColumn[] => {
  const columns = arrangeMatchItems(entries, role);
  const slots = new Map<number, DockItem>();
  for (const entry of [...columns.left, ...columns.right]) {
    const usual = usualPlace(entry.item, role);
    // If two entries claim the same place, the first keeps it and the second is treated as one
    // without a place.
    if (usual !== undefined && !slots.has(usual)) slots.set(usual, entry);
  }
  // Entries are compared as objects, so two with the same id would still be told apart.
  const slotOf = (entry: DockItem) => spareSlots.find(slot => slots.get(slot) === entry);
  for (const entry of [...columns.right, ...columns.left]) {
    // The `!` counts on a free slot being left, so there have to be at least as many slots as the
    // two columns hold together.
    if (slotOf(entry) === undefined) slots.set(spareSlots.find(slot => !slots.has(slot))!, entry);
  }
  return dockSides.map(side => ({
    side,
    heading: sideHeading(side, role),
    places: columns[side].map(entry => ({ entry, slot: slotOf(entry)! })),
  }));
};

/** What the dock shows. A chosen item keeps its place even when the player has none of it. */
export const dockColumns = (
  items: readonly DockItem[],
  role: Role,
  loadout: Loadout | null,
): DockColumn[] => {
  const entries = itemsForRole(items, role);
  if (!loadout) return usualColumns(entries, role);
  return dockSides.map(side => {
    const ids = loadoutSides(loadout)[side];
    // A heading is shown only if the chosen items of the column have a side in common; a mixed
    // column gets an empty one.
    const shared = commonSide(ids, role);
    const places = ids.map(item => {
      if (!item) return null;
      const none = { item, name: item, role: matchItems[item].role, count: 0 };
      // indexOf finds the first match, so an item should stand only once in a loadout.
      return { entry: entries.find(entry => entry.item === item) ?? none, slot: loadout.indexOf(item) };
    });
    return { side, heading: shared ? sideHeading(shared, role) : '', places };
  });
};
