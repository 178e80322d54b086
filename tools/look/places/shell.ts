// npm run look -- shell settings first: these of the shell's own screens, with a stand-in for the server
import type { Place } from '../studio.ts';

const shell: Place = async (studio, about) => {
  for (const scene of about.length
    ? about
    : ['loading', 'connecting', 'first', 'settings', 'account', 'coach']) {
    const page = await studio.workshop(`shell.html?scene=${scene}&lang=${studio.language}`);
    await page.waitForTimeout(800);
    await studio.save(page, `shell-${scene}`);
    await page.close();
  }
};
export default shell;
