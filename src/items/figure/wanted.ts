import type { BodyKind } from '../../rules/items/ids.ts';
import { itemForBody, kitCompanions } from '../../rules/items/ids.ts';
import type { ItemModelEntry, ItemSlot } from '../../rules/items/models.ts';
import { itemModelEntry } from '../models/catalogue.ts';

/** Items that are too small to be seen from afar. */
const fineSlots: readonly ItemSlot[] = ['pin', 'jewelry', 'makeup'];

const defaultItems = (girl: boolean) => [girl ? 'kit-022' : 'kit-001', 'boot-001', 'glove-001'];

/** The large table of all items. Only a girl's outfit needs it, so it is fetched only then. */
let catalogue: typeof import('../../rules/items/catalogue.ts') | null = null;

/** The items in their versions for a body, without those that it can't wear. */
export const idsForBody = async (ids: readonly string[], body: BodyKind): Promise<string[]> => {
  if (body === 'boy') return ids.map(id => itemForBody(id, body));
  // Importing it again would take until after the next frame, although it is there.
  catalogue ??= await import('../../rules/items/catalogue.ts');
  const { isBoyOnlyFaceItem } = catalogue;
  return ids.filter(id => !isBoyOnlyFaceItem(id)).map(id => itemForBody(id, body));
};

/** Which item goes into each slot. The catalogue of models must be loaded. */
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
