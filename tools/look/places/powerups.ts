// npm run look -- powerups [ITEM…]: each match item from both sides, and the faces from near
// npm run look -- powerups icons: the pictures of the items
// npm run look -- powerups screens: loadout and layout editor
import { writeFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { madeFile } from '../../../art/make.ts';
import icons from '../../../art/powerups/icons/icons.art.ts';
import { wait } from '../../../src/base/wait.ts';
import { matchItemIds } from '../../../src/rules/items/match-items.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import { saveContactSheets } from '../contact-sheet.ts';
import type { Place, Studio } from '../studio.ts';

/**
 * Films the match items on a workshop page and writes the sheets into `looks` as PNG files. The
 * calls given to `saveSheet` run inside the page and must answer with a data address, whose part
 * after the comma is the base64 picture. The first word chooses the way: `screens` walks through
 * the real game and `icons` lays out the made icon files, while other words are taken as items to
 * film.
 */
export const saveSheet = async (page: Page, name: string, call: string) => {
  const address = await page.evaluate<string>(call);
  writeFileSync(`looks/${name}.png`, Buffer.from(address.split(',')[1], 'base64'));
  console.log(`looks/${name}.png`);
};

/**
 * One walk through the real game, in which the layout editor is reached from the loadout, so the
 * order of the taps matters. `save` waits 700 ms before each picture to let the screen settle.
 */
const screens = async (studio: Studio) => {
  const game = await studio.game({ player: { name: 'Mira Stone', level: 5 } });
  const save = async (name: string) => {
    await wait(700);
    await studio.save(game.page, `powerups-${name}`);
  };
  await enterLobby(game);
  await openFeature(game, 'itemLoadout');
  await game.tap(game.page.locator('.il-place').nth(5));
  await save('loadout');
  await game.tap(game.page.locator('.il-customize'));
  await game.page.locator('.hle-slot').first().waitFor();
  await save('layout');
  await game.tap(game.page.locator('.hle-dock .ui-tab').nth(1));
  await game.tap(game.page.locator('.hle-tools .ui-tab').nth(1));
  await save('layout-keeper');
};

const powerups: Place = async (studio, about) => {
  if (about[0] === 'screens') return screens(studio);
  if (about[0] === 'icons') {
    // The label is the third part of the icon's name: `a/b/c` gives `c`.
    const contacts = icons.map(async ({ name, files }) => ({
      picture: await madeFile(files[0]),
      label: name.split('/')[2],
    }));
    return saveContactSheets('powerups-icons', await Promise.all(contacts));
  }
  const page = await studio.workshop('powerups.html', { width: 330, height: 165 });
  // Copies the list, because the loop below empties it with `splice` and must not touch the shared
  // item ids.
  const items = about.length > 0 ? [...about] : [...matchItemIds];
  for (let number = 1; items.length > 0; number++) {
    // Takes up to four items off the front for each sheet: ten items give sheets of 4, 4 and 2. As
    // JSON the names become a list that the page can read as code.
    await saveSheet(page, `powerups-${number}`, `filmItems(${JSON.stringify(items.splice(0, 4))})`);
  }
  await saveSheet(page, 'powerups-faces', 'showFaces()');
};
export default powerups;
