/*
 * Draws sheet after sheet of dressed figures on one workshop page and saves a picture of each,
 * then prints the outfit warnings that the page logged on the way.
 */
import type { Cell } from '../workshop/outfits.ts';
import type { Studio } from './studio.ts';

/** Saves a picture for each sheet of dressed figures. */
export const saveOutfitSheets = async (studio: Studio, sheets: Record<string, Cell[]>, columns: number) => {
  const page = await studio.workshop('outfits.html');
  // A set, so a warning that comes back on several sheets is printed once.
  const faults = new Set<string>();
  page.on(
    'console',
    line =>
      line.type() === 'warning' && line.text().startsWith('outfit') && faults.add(line.text().split('\n')[0]),
  );
  for (const [name, cells] of Object.entries(sheets)) {
    // Each row gets 420 pixels: 7 cells in 3 columns make 3 rows, so 1260.
    await page.setViewportSize({ width: 1800, height: 420 * Math.ceil(cells.length / columns) });
    await page.evaluate(`drawSheet(${JSON.stringify(cells)}, ${columns})`);
    await studio.save(page, name);
  }
  for (const fault of faults) console.warn(fault);
  await page.close();
};
