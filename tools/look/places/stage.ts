// npm run look -- stage: the display stage in its two sets, with figures, an item and a cup
// npm run look -- stage plain item:ball-036 worn:kit-135,hair-085: only these
import type { Place } from '../studio.ts';

const all = ['plain', 'worn', 'head', 'item', 'cup', 'fading', 'borrowed', 'low'];

const stage: Place = async (studio, about) => {
  const page = await studio.workshop('stage.html');
  for (const word of about.length > 0 ? about : all) {
    const [view, ids] = word.split(':');
    const given = ids?.split(',') ?? [];
    await page.evaluate(`views.${view}(...${JSON.stringify(given)}).then(() => {})`);
    await studio.save(page, ['stage', view, ...given.slice(0, 1)].join('-'));
  }
  await page.close();
};
export default stage;
