// npm run look -- kick save keeper-chip: each as a film strip, ten pictures a second from the run-up on
import type { Place } from '../studio.ts';

const kick: Place = async (studio, about) => {
  const page = await studio.workshop('kick.html', { width: 480, height: 270 });
  for (const scene of about.length ? about : ['goal-top-left', 'save', 'bar-in', 'keeper-save']) {
    await page.setViewportSize({ width: 480, height: 270 });
    await page.evaluate(`dress('${scene}')`);
    const { told, width, height } = await page.evaluate<{ told: unknown; width: number; height: number }>(
      `film('${scene}', { from: 1.4, to: 7 })`,
    );
    await page.setViewportSize({ width, height });
    await studio.save(page, `kick-${scene}`);
    console.log(JSON.stringify(told));
  }
  await page.close();
};
export default kick;
