// npm run look -- figure: round it, its face and its parts
// npm run look -- figure girl kits/away
import type { Place } from '../studio.ts';

const figure: Place = async (studio, about) => {
  const kit = about.find(word => word.includes('/'));
  const body = about.find(word => !word.includes('/')) ?? 'remaster';
  for (const show of ['turn', 'face', 'parts']) {
    const page = await studio.workshop(`figure.html?show=${show}&body=${body}${kit ? `&kit=${kit}` : ''}`);
    await studio.save(page, `figure-${body}-${show}`);
    await page.close();
  }
};
export default figure;
