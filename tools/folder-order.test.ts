import { expect, test } from 'vitest';
import { allWrongImports, mutualFolders, wrongImports } from './folder-order.ts';

test('every folder imports only from those below it', () => {
  expect(allWrongImports()).toEqual([]);
});

test.each([
  ['src/ui/a.ts', "import {\n  nav,\n} from '../shell/nav.ts';", 1],
  ['src/ui/a.ts', "const late = () => import('../shell/nav.ts');", 1],
  ['src/ui/a.ts', "import type { Nav } from '../shell/nav.ts';", 0],
  ['src/features/lobby/a.ts', "export * from '../play/b.ts';", 1],
  ['server/play/a.ts', "import { api } from '../../src/net/api.ts';", 1],
  ['server/play/a.ts', "import '../../art/make.ts';", 1],
  ['art/figure/a.ts', "import { rows } from '../items/hair/rows.table.ts';", 1],
  ['art/items/a.ts', "import { clamp } from '../../src/base/numbers.ts';", 0],
  ['server/play/a.ts', "import { clamp } from '../../src/base/numbers.ts';", 0],
  ['tools/look/a.ts', "import { clock } from '../bench/clock.ts';", 1],
])('in %s, %j is wrong %i times', (file, source, count) => {
  expect(wrongImports(file, source)).toHaveLength(count);
});

test('two folders that use each other are told, whatever they lie in', () => {
  const files = new Map([
    ['src/match/kick/kick-scene.ts', "import { review } from '../review/deep/review.ts';"],
    ['src/match/review/deep/track.ts', "import { goal } from '../../kick/goal.ts';"],
    ['src/match/hud/hud.ts', "import { goal } from '../kick/goal.ts';"],
  ]);
  expect(mutualFolders(files)).toHaveLength(1);
});
