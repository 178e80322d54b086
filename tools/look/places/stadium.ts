// npm run look -- stadium classic keeper goal

import { views } from '../../workshop/stadium-views.ts';
import type { Place } from '../studio.ts';

/**
 * Draws a stadium from several views and prints what the page tells about each. Words are sorted
 * by kind, not by place: known views, the first number as the share and the first other word as
 * the model.
 */
const stadium: Place = async (studio, about) => {
  const wanted = about.filter(word => word in views);
  const model = about.find(word => !(word in views) && Number.isNaN(Number(word))) ?? 'christmas';
  const share = about.find(word => !Number.isNaN(Number(word))) ?? '1';
  const page = await studio.workshop(`stadium.html?model=${model}&share=${share}`);
  for (const view of wanted.length ? wanted : Object.keys(views)) {
    const drawn = await page.evaluate(`draw('${view}')`);
    await studio.save(page, `stadium-${model}-${view}`);
    console.log(JSON.stringify(drawn));
  }
  await page.close();
};
export default stadium;
