// Which item stands in which of the dock's places, numbered down the left column and then down the right.
import { matchItemKind } from '../../../rules/items/match-item-kinds.ts';
import { isMatchItem, type MatchItemId, matchItemIds, matchItems } from '../../../rules/items/match-items.ts';
import type { Role } from '../../../rules/match/messages.ts';
import { type ByRole, type ItemLoadout, itemColumnLength } from '../../../shell/prefs.ts';
import { textCatalogue } from '../../../text/index.ts';
import { slotIndices } from './geometry.ts';

export type Loadout = (MatchItemId | null)[];
export type DockSide = 'left' | 'right';
export type Direction = 'up' | 'down' | 'left' | 'right';

export const LOADOUT_ROLES = ['shooter', 'keeper'] as const;
export const dockSides = ['left', 'right'] as const;

/** The items in the usual dock's two columns, for each role. */
export const matchItemColumns: Record<Role, Record<DockSide, readonly MatchItemId[]>> = {
  shooter: {
    left: ['firecracker', 'dope', 'tomato', 'pumpkin'],
    right: ['fireball', 'bananaball', 'fakeball', 'rugbyball'],
  },
  keeper: { left: ['snowball'], right: ['bighand', 'dope', 'tomato', 'pumpkin'] },
};

export const itemFitsRole = (id: unknown, role: Role): id is MatchItemId =>
  isMatchItem(id) && [role, 'both'].includes(matchItems[id].role);

export const loadoutCandidates = (role: Role, owned: readonly (string | null)[]): MatchItemId[] =>
  matchItemIds.filter(id => itemFitsRole(id, role) && (id !== 'mooncake' || owned.includes(id)));

export const slotColumn = (place: number): DockSide => (place < itemColumnLength ? 'left' : 'right');

export const defaultLoadout = (role: Role): Loadout =>
  slotIndices.map(place => matchItemColumns[role][slotColumn(place)][place % itemColumnLength] ?? null);

/** Leaves out items that don't fit the role, or that stand there twice. */
const sanitizeLoadout = (list: readonly (string | null)[], role: Role): Loadout =>
  slotIndices.map(place => {
    const id = list[place];
    return itemFitsRole(id, role) && list.indexOf(id) === place ? id : null;
  });

/** The items that the player has chosen for a role; null when they have chosen none. */
export const loadoutForRole = (saved: ItemLoadout | undefined, role: Role): Loadout | null => {
  const list = saved?.[role];
  return list ? sanitizeLoadout(list, role) : null;
};

export const loadoutOrDefault = (saved: ItemLoadout | undefined, role: Role) =>
  loadoutForRole(saved, role) ?? defaultLoadout(role);

/** A setting with one role's share replaced, or taken out; nothing when no role is left. */
export const withRole = <Share>(saved: ByRole<Share> | undefined, role: Role, share: Share | null) => {
  const next: ByRole<Share> = { ...saved };
  if (share) next[role] = share;
  else delete next[role];
  return next.shooter || next.keeper ? next : undefined;
};

export const setLoadout = (saved: ItemLoadout | undefined, role: Role, list: Loadout | null) =>
  withRole<(string | null)[]>(saved, role, list);

export const compactLoadout = (list: Loadout): MatchItemId[] => list.filter(id => id !== null);

export const removeFromLoadout = (list: Loadout, id: MatchItemId): Loadout =>
  list.map(other => (other === id ? null : other));

/** Puts an item into the given place, or else into the first empty one; null when there is none. */
export const putInLoadout = (list: Loadout, id: MatchItemId, place: number | null): Loadout | null => {
  const without = removeFromLoadout(list, id);
  const target = place ?? without.indexOf(null);
  return target < 0 ? null : without.with(target, id);
};

export const swapLoadoutSlots = (list: Loadout, a: number, b: number): Loadout =>
  list.with(a, list[b]).with(b, list[a]);

export const neighbourSlot = (place: number, direction: Direction): number | null => {
  const next = place + { up: -1, down: 1, left: -itemColumnLength, right: itemColumnLength }[direction];
  const crosses = direction === 'left' || direction === 'right';
  return next in slotIndices && crosses === (slotColumn(next) !== slotColumn(place)) ? next : null;
};

/** Both columns, each down to its last item. */
export const loadoutSides = (list: Loadout): Record<DockSide, Loadout> => {
  const column = (places: Loadout) => places.slice(0, places.findLastIndex(Boolean) + 1);
  return { left: column(list.slice(0, itemColumnLength)), right: column(list.slice(itemColumnLength)) };
};

/** The place that an item has in the usual dock; undefined for an item that it doesn't know. */
export const usualPlace = (item: string, role: Role): number | undefined => {
  const kind = matchItemKind(item);
  const usual = defaultLoadout(role);
  return kind ? slotIndices.find(place => usual[place] === kind) : undefined;
};

export const itemSide = (id: MatchItemId, role: Role): DockSide => {
  const usual = usualPlace(id, role);
  if (usual !== undefined) return slotColumn(usual);
  return matchItems[id][role === 'shooter' ? 'shot' : 'keeperScale'] ? 'right' : 'left';
};

/** The side on which all of these items belong, or null if there is none. */
export const commonSide = (items: Loadout, role: Role): DockSide | null => {
  const [first = null, ...others] = items.flatMap(id => (id ? itemSide(id, role) : []));
  return others.every(side => side === first) ? first : null;
};

export const sideHeading = (side: DockSide, role: Role): string => {
  const { atHim, yourShot, yourSave } = textCatalogue.matchHud;
  if (side === 'left') return atHim;
  return role === 'shooter' ? yourShot : yourSave;
};
