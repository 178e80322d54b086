// npm run look -- clip st_shoot_00 90: a film strip from a side, in degrees from the figure's front
import type { Place } from '../studio.ts';

const clip: Place = async (studio, [name = 'idle', side = '60']) => {
  const page = await studio.workshop(`figure.html?show=clip&clip=${name}&side=${side}&library=1`);
  await studio.save(page, `clip-${name}`);
  await page.close();
};
export default clip;
