// npm run look -- items hair 80 120: the pictures of a category, or of some of its numbers, with their names
import { allItems } from '../../../art/items/tables/all-items.ts';
import { findArt } from '../../../art/make.ts';
import { type Contact, saveContactSheets } from '../contact-sheet.ts';
import type { Place } from '../studio.ts';

const items: Place = async (_, [category = 'kit', from = '1', to = '999']) => {
  const wanted = allItems.filter(
    item => item.category === category && item.number >= +from && item.number <= +to,
  );
  const contacts = wanted.map(async ({ id, number, name }): Promise<Contact[]> => {
    const picture = await findArt(`models/items/${category}/${id}.webp`);
    return picture ? [{ picture, label: `${number} ${name}` }] : [];
  });
  await saveContactSheets(`items-${category}`, (await Promise.all(contacts)).flat());
};
export default items;
