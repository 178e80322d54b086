/*
 * Saves a picture of the running game three seconds after opening.
 */
import type { Place } from '../studio.ts';

const title: Place = async studio => {
  const game = await studio.game();
  await game.page.waitForTimeout(3000);
  await studio.save(game.page, 'title');
  await game.close();
};
export default title;
