// npm run look -- cups: the pictures of all cups, emblems and ranks
// npm run look -- cups champions-team cup-05: these on the display stage, from two sides; `all` for all
import sharp from 'sharp';
import { weeklyCupModels } from '../../../src/rules/competitions/cup.ts';
import type { Place } from '../studio.ts';
import icons from './icons.ts';

const size = { width: 220, height: 260 };
const columns = 8;
const everyCup = [
  ...Array.from({ length: weeklyCupModels }, (_, number) => `cup-${String(number).padStart(2, '0')}`),
  ...['second', 'first', 'prime', 'master'].map(tier => `league-${tier}`),
  'champions-team',
  'knockout-cup',
];

const cups: Place = async (studio, about) => {
  if (about.length === 0) return icons(studio, ['icons/cups/']);
  const page = await studio.workshop('stage.html', size);
  await page.evaluate(
    `stageRig.anchor.style.cssText = 'position: fixed; inset: 0; width: auto; height: auto'`,
  );
  const shots: { input: Buffer; left: number; top: number }[] = [];
  for (const id of about[0] === 'all' ? everyCup : about) {
    for (const yaw of [-20, 125]) {
      await page.evaluate(`views.trophy('${id}', '${yaw}')`);
      const [column, row] = [shots.length % columns, Math.floor(shots.length / columns)];
      shots.push({ input: await page.screenshot(), left: column * size.width, top: row * size.height });
    }
  }
  await page.close();
  const sheet = { width: size.width * columns, height: size.height * Math.ceil(shots.length / columns) };
  await sharp({ create: { ...sheet, channels: 3, background: '#000' } })
    .composite(shots)
    .toFile('looks/cups-stage.png');
  console.log('looks/cups-stage.png');
};
export default cups;
