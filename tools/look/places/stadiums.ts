// npm run look -- stadiums [NAME…]: each stadium as shooter, keeper and lobby see it, four to a sheet.
// A number says how full the stands are.
import { readdirSync } from 'node:fs';
import sharp from 'sharp';
import { madeFile } from '../../../art/make.ts';
import type { Place } from '../studio.ts';

const size = { width: 640, height: 360 };
const cameras = ['shooter', 'keeper', 'lobby'];
const perSheet = 4;

const stadiums: Place = async (studio, about) => {
  // The part before the first dot is the stadium's name, so `classic.ts` would give `classic`.
  const known = readdirSync('art/stadium/themes').map(file => file.split('.')[0]);
  // Words that read as numbers are no stadiums. `classic 0.3` draws one stadium with a share of
  // 0.3, while `0.3` alone draws every known one.
  const named = about.filter(word => Number.isNaN(Number(word)));
  const models = named.length ? named : known;
  const share = about.find(word => !named.includes(word)) ?? '0.6';
  // Has all the models made before the first page opens, since the page loads its model by this
  // path.
  await Promise.all(models.map(model => madeFile(`models/stadium/${model}/stadium.glb`)));
  for (let first = 0; first < models.length; first += perSheet) {
    const some = models.slice(first, first + perSheet);
    const shots = [];
    for (const [row, model] of some.entries()) {
      const page = await studio.workshop(`stadium.html?model=${model}&share=${share}`, size);
      for (const [column, camera] of cameras.entries()) {
        const drawn = await page.evaluate(`draw('${camera}')`);
        if (camera === 'keeper') console.log(model, JSON.stringify(drawn));
        shots.push({ input: await page.screenshot(), left: column * size.width, top: row * size.height });
      }
      await page.close();
    }
    // Nine stadiums start sheets at 0, 4 and 8, which become numbers 1, 2 and 3. The last is one
    // row high.
    const file = `looks/stadiums-${first / perSheet + 1}.png`;
    const sheet = { width: size.width * cameras.length, height: size.height * some.length };
    await sharp({ create: { ...sheet, channels: 3, background: '#000' } })
      .composite(shots)
      .toFile(file);
    console.log(file);
  }
};
export default stadiums;
