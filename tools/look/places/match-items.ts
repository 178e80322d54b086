// npm run look -- match-items [ITEM…]: each match item from both sides, and the faces from near
// npm run look -- match-items icons: the pictures of the items
// npm run look -- match-items screens: loadout and layout editor, worked with a mouse
import { writeFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { madeFile } from '../../../art/make.ts';
import icons from '../../../art/match-items/icons/icons.art.ts';
import { wait } from '../../../src/base/wait.ts';
import { matchItemIds } from '../../../src/rules/items/match-items.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import { saveContactSheets } from '../contact-sheet.ts';
import type { Place, Studio } from '../studio.ts';

export const saveSheet = async (page: Page, name: string, call: string) => {
  const address = await page.evaluate<string>(call);
  writeFileSync(`looks/${name}.png`, Buffer.from(address.split(',')[1], 'base64'));
  console.log(`looks/${name}.png`);
};

const screens = async (studio: Studio) => {
  const game = await studio.game({ player: { name: 'Mira Stone', level: 5 }, touch: false });
  const { page } = game;
  const tap = (selector: string, nth = 0) => game.tap(page.locator(selector).nth(nth));
  const save = async (name: string) => {
    await wait(700);
    await studio.save(page, `match-items-${name}`);
  };
  await enterLobby(game);
  await openFeature(game, 'itemLoadout');
  await tap('.il-place', 5);
  await tap('.il-move[data-dir=left]');
  await save('loadout');
  await tap('.il-customize');
  await tap('.hle-slot', 7);
  await save('layout');
  await page.mouse.down();
  await page.mouse.move(studio.size.width / 2, studio.size.height * 0.8, { steps: 4 });
  await save('layout-refused');
  await page.mouse.move(studio.size.width * 0.76, studio.size.height * 0.8, { steps: 4 });
  await page.mouse.up();
  await tap('.hle-tools .ui-tab', 2);
  await save('layout-presets');
  await tap('.hle-dock .ui-tab', 1);
  await tap('.hle-tools .ui-tab', 1);
  await save('layout-keeper');
  await tap('.hle-bar > .hle-chip');
  await save('layout-leaving');
};

const matchItems: Place = async (studio, about) => {
  if (about[0] === 'screens') return screens(studio);
  if (about[0] === 'icons') {
    const contacts = icons.map(async ({ name, files }) => ({
      picture: await madeFile(files[0]),
      label: name.split('/')[2],
    }));
    return saveContactSheets('match-items-icons', await Promise.all(contacts));
  }
  const page = await studio.workshop('match-items.html', { width: 330, height: 165 });
  const items = about.length > 0 ? [...about] : [...matchItemIds];
  for (let number = 1; items.length > 0; number++) {
    await saveSheet(page, `match-items-${number}`, `filmItems(${JSON.stringify(items.splice(0, 4))})`);
  }
  await saveSheet(page, 'match-items-faces', 'showFaces()');
};
export default matchItems;
