// npm run look -- entrances
// npm run look -- entrances betting
import type { Place } from '../studio.ts';

const entrances: Place = async (studio, [one = '', time = '0']) => {
  const page = await studio.workshop(`entrances.html?time=${time}${one && `&one=${one}`}`);
  await studio.save(page, `entrances${one && `-${one}`}`);
  console.log(await page.evaluate('JSON.stringify(told)'));
  await page.close();
};
export default entrances;
