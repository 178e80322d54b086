// Which items have a model, and in which slot each is worn. The table is fetched when it is first needed.
import { fetchFile } from '../../net/fetch-file.ts';
import { isPassItemId, itemCategoryOf } from '../../rules/items/ids.ts';
import { type ItemModelEntry, type ItemModelTable, slotOfCategory } from '../../rules/items/models.ts';

type Index = ReadonlyMap<string, ItemModelEntry>;

let loading: Promise<Index> | null = null;
let index: Index | null = null;

const load = async (): Promise<Index> => {
  // Fetched and not imported: a browser remembers an import that failed, and would never ask again.
  const file = await fetchFile(new URL('../../data/item-models.json', import.meta.url).href);
  const { items }: ItemModelTable = JSON.parse(await file.text());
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

/** The season pass has new items in each season, so no table lists them. */
const passEntry = (id: string): ItemModelEntry => {
  const category = itemCategoryOf(id);
  return { id, name: '', slot: slotOfCategory(category), category, source: 'tavlo-own', tri: 0, kb: 0 };
};

/** null for an item without a model, and for every item until the table is loaded. */
export const itemModelEntry = (id: string): ItemModelEntry | null =>
  index && (isPassItemId(id) ? passEntry(id) : (index.get(id) ?? null));
