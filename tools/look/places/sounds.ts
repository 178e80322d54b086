// npm run look -- sounds: the whole sheet
// npm run look -- sounds kick: these ones, larger
import type { Place } from '../studio.ts';

const sounds: Place = async (studio, about) => {
  const page = await studio.workshop(`sounds.html?names=${about.join('+')}`, { width: 1800, height: 300 });
  await studio.save(page, `sounds${about.length ? `-${about[0]}` : ''}`, true);
  console.log(await page.evaluate('JSON.stringify(told)'));
  await page.close();
};
export default sounds;
