// The files of src/data/ that follow from the rows, a record a line so that a change reads as one.
import { catalogueRecords, type ModelSize, modelRecords, untieredCollection } from './records.ts';
import { officialSets, outfits, passSetRecords } from './sets.ts';
import { descriptions, persianNames } from './words.ts';

const compact = (record: object) => JSON.stringify(record);
const list = (records: object[]) => `[\n${records.map(compact).join(',\n')}\n]`;
const texts = (table: Record<string, string> | string[]) => `${JSON.stringify(table, null, 1)}\n`;

/** One text with a full stop between the records; the backslashes keep the line ends out of it. */
const textModule = (name: string, records: object[]) => {
  const lines = records.map(compact);
  const broken = lines.find(line => /[.`\\]/.test(line));
  if (broken)
    throw new Error(`A record may hold no full stop, backtick or double quote in a text: ${broken}`);
  const head = '// Written by `npm run items` from the rows in art/items/.';
  return `${head}\nexport const ${name}: string = \`\\\n${lines.join('.\\\n')}\`;\n`;
};

export const itemTables = (sizeOf: (id: string) => ModelSize): Record<string, string> => ({
  'item-catalogue.ts': textModule('itemCatalogueText', catalogueRecords()),
  'untiered-collection.json': texts(untieredCollection),
  'outfits.ts': textModule(
    'outfitCatalogueText',
    outfits.map(({ record }) => record),
  ),
  'club-sets.json': `${list(officialSets.map(({ record }) => record))}\n`,
  'pass-sets.json': `${list(passSetRecords)}\n`,
  'item-models.json': `{"from":"art/items","items":${list(modelRecords(sizeOf))}}\n`,
  'item-descriptions.json': texts(descriptions.english),
  'item-descriptions-fa.json': texts(descriptions.persian),
  'item-names-fa.json': texts(persianNames),
});
