// Which items have a model, and in which slot each is worn. The table is fetched when it is first needed.
import { itemCategoryOf } from '../../rules/items/ids.ts';
import { type ItemModelEntry, type ItemModelTable, slotOfCategory } from '../../rules/items/models.ts';
import { isPassItemId } from '../../sim/player-stats.ts';

export type { ItemModelEntry };

type Index = ReadonlyMap<string, ItemModelEntry>;

let loading: Promise<Index> | null = null;
let index: Index | null = null;

const load = async (): Promise<Index> => {
  // Not imported: a browser remembers an import that failed, and would never ask again.
  const answer = await fetch(new URL('../../data/item-models.json', import.meta.url));
  if (!answer.ok) throw new Error(`The table of item models was refused with ${answer.status}`);
  const { items }: ItemModelTable = await answer.json();
  index = new Map(items.map(entry => [entry.id, entry]));
  return index;
};

export const loadItemModelCatalogue = (): Promise<Index> => {
  loading ??= load().catch(error => {
    loading = null; // The next dressing tries again.
    throw error;
  });
  return loading;
};

/** The season pass's items come with each season, and so stand in no table. */
const passEntry = (id: string): ItemModelEntry => {
  const category = itemCategoryOf(id);
  return { id, name: '', slot: slotOfCategory(category), category, source: 'tavlo-own', tri: 0, kb: 0 };
};

/** null for an item without a model, and for every item until the table is loaded. */
export const itemModelEntry = (id: string): ItemModelEntry | null =>
  index && (isPassItemId(id) ? passEntry(id) : (index.get(id) ?? null));
