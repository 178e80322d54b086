// npm run look -- kit: every widget in both languages
// npm run look -- kit shop level: these screens of it
import type { Place } from '../studio.ts';

const kit: Place = async (studio, about) => {
  const scenes = about.map(name => ({ name: `kit-${name}`, query: `scene=${name}` }));
  for (const { name, query } of scenes.length ? scenes : [{ name: 'kit', query: 'whole' }]) {
    const page = await studio.workshop(`kit.html?${query}&lang=${studio.language}`);
    await studio.save(page, name, query === 'whole');
    await page.close();
  }
};
export default kit;
