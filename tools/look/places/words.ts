// npm run look -- words online errors: these sections of the text catalogue, in both languages
import type { Place } from '../studio.ts';
import { wordsPage } from '../words.ts';

const words: Place = async (studio, about) => {
  for (const section of about.length ? about : ['lobbyHome', 'online', 'errors']) {
    const page = await studio.paper(wordsPage([section]));
    await studio.save(page, `words-${section}`, true);
    await page.close();
  }
};
export default words;
