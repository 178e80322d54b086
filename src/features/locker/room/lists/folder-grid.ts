// The tiles of the five folders in the Gear tab or the Appearance tab.

import { ownEntry } from '../../../../base/own-entry.ts';
import { deviceProfile } from '../../../../device/profile.ts';
import { tileGrid } from '../../../../panels/prizes.ts';
import type { ShopList } from '../../../../rules/money/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { h } from '../../../../ui/element.ts';
import { tile } from '../../../../ui/widgets/tile.ts';
import type { PageView, RoomController } from '../../frame/controller.ts';
import { peekFolder } from '../../frame/shelves.ts';
import { folderName } from '../../model/folders.ts';
import { folderPicture } from '../../model/pictures.ts';
import { stylesOf } from '../../model/styles.ts';
import { ownedOfTotal } from './choice.ts';

const separator = ' · ';

const firstLine = (folder: string) => {
  const { kitsLine, bodySub, faceSub, gearLooksSub, socialSub } = textCatalogue.locker;
  const lines = {
    sets: kitsLine,
    body: bodySub,
    face: faceSub,
    'gear-looks': gearLooksSub,
    social: socialSub,
  };
  const parts = (ownEntry(lines, folder) ?? '').split(separator);
  // Splits a line of three or more parts over two rows, the longer one first: 5 parts give 3 and
  // 2. Shorter lines stay in the first row and leave the second empty.
  const half = parts.length >= 3 ? Math.ceil(parts.length / 2) : parts.length;
  return [parts.slice(0, half), parts.slice(half)].map(row => h('span', null, row.join(separator)));
};

export const folderGrid = (
  room: RoomController,
  tab: 'gear' | 'looks',
  folders: readonly string[],
): PageView => {
  const { clubs, ofCount } = textCatalogue.locker;
  // Requests for the counts that aren't at hand, collected while the tiles are built and started
  // only afterwards.
  const counts: (() => Promise<unknown>)[] = [];
  let open = true;

  const folderTile = (folder: string) => {
    const { el } = tile({
      art: folderPicture(folder),
      name: folderName(folder),
      onTap: () => room.open({ kind: 'folder', folder }),
    });
    const line = h('span', { class: 'lk-folder-line' }, firstLine(folder));
    el.dataset.folder = folder;
    el.append(line);
    // The tile for sets takes its number from the list of the officials, where it counts the sets
    // and not the items.
    const listed = folder === 'sets' ? 'officials' : folder;
    const count = ({ items, kits = [] }: ShopList) => {
      line.textContent =
        folder === 'sets' ? clubs(kits.length) : ofCount(...ownedOfTotal(items, room.locker));
    };
    // Folders without styles, other than the sets, keep their descriptive line and request no
    // count.
    if (folder !== 'sets' && stylesOf(folder).length === 0) return el;
    // A stored list fills in the count at once, so the tile doesn't first show its descriptive
    // line.
    const atHand = peekFolder(room.game.api, listed);
    if (atHand) count(atHand);
    else counts.push(() => room.folder(listed).then(count, () => {})); // It opens without a count too.
    return el;
  };

  const loadCounts = async () => {
    for (const count of counts) {
      // Leaving the page stops the requests that haven't started. One already under way still
      // finishes, and merely writes to a tile that is gone.
      if (!open) return;
      const counted = count();
      // On some devices the next request waits for this one; on the others they all start
      // together. A failed count was already swallowed, so it can't end the loop early.
      if (deviceProfile().shopSequentialCounts) await counted;
    }
  };

  const grid = tileGrid(folders.map(folderTile), { cols: 3 });
  grid.classList.add('lk-folder-grid', 'lk-folder-five', `lk-folder-${tab}`);
  // Has to follow the building of the tiles, since that is what fills `counts`.
  void loadCounts();
  return {
    el: grid,
    destroy() {
      open = false;
    },
  };
};
