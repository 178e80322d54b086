import type { BodyKind } from '../../rules/items/ids.ts';
import { itemForBody, kitCompanions } from '../../rules/items/ids.ts';
import type { ItemSlot } from '../../rules/items/models.ts';
import { type ItemModelEntry, itemModelEntry } from '../models/catalogue.ts';

/** Too small to be seen from afar. */
const fineSlots: readonly ItemSlot[] = ['pin', 'jewelry', 'makeup'];

const defaultItems = (girl: boolean) => [girl ? 'kit-022' : 'kit-001', 'boot-001', 'glove-001'];

/** The items as they are cut for a body. */
export const idsForBody = async (ids: readonly string[], body: BodyKind): Promise<string[]> => {
  // The large table of all items is fetched only when a girl needs it.
  const rules = body === 'girl' ? await import('../../rules/items/catalogue.ts') : null;
  return ids.filter(id => !rules?.isBoyOnlyFaceItem(id)).map(id => itemForBody(id, body));
};

/** What goes into each slot. Needs the model catalogue. */
export const wantedItems = (
  ids: readonly string[],
  { girl = false, ball = false, lod = false },
): Map<ItemSlot, ItemModelEntry> => {
  const wanted = new Map<ItemSlot, ItemModelEntry>();
  const add = (id: string) => {
    const entry = itemModelEntry(id);
    if (!entry || (entry.slot === 'ball' && !ball) || (lod && fineSlots.includes(entry.slot))) return;
    wanted.set(entry.slot, entry);
  };
  for (const id of [...defaultItems(girl), ...ids]) add(id);
  for (const id of kitCompanions(wanted.get('kit')?.id)) add(id);
  return wanted;
};
