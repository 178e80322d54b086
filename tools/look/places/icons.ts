// npm run look -- icons [WORD…]: the small pictures whose paths hold one of the words
import { basename } from 'node:path';
import { catalogue, madeFile } from '../../../art/make.ts';
import { saveContactSheets } from '../contact-sheet.ts';
import type { Place } from '../studio.ts';

const usual = ['goods/', 'boxes/', 'marks/', 'folders/', 'ui/', 'achievements/', 'pass/', 'stickers/pack'];

const icons: Place = async (_, words) => {
  const wanted = words.length ? words : usual;
  const files = [...(await catalogue()).byFile.keys()].filter(
    file => /^(icons|ui|pass)\/.*webp$/.test(file) && wanted.some(word => file.includes(word)),
  );
  const contacts = files.map(async file => ({
    picture: await madeFile(file),
    label: basename(file, '.webp'),
  }));
  await saveContactSheets('icons', await Promise.all(contacts));
};
export default icons;
