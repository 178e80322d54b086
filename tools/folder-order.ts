// The order of the folders, roof first: each imports only from those below it. Types may come from anywhere.
import { globSync, readFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';

const inside = (folder: string, names: string) => names.split(' ').map(name => `${folder}/${name}`);

/** Folders in brackets stand on one floor, and may use each other. */
const page = [
  ['src/main.ts', 'src/start'],
  ...inside('src', 'perf engine'),
  ...inside(
    'src/features',
    'arrival settings account social competitions progress watch play locker lobby powerups',
  ),
  ...inside('src', 'match panels stores items world shell ui net'),
  inside('src', 'sound device'),
  inside('src', 'text persian'),
];
const server = [
  ['server/main.ts', 'server/operate.ts'],
  ...inside('server', 'hub social competitions progress play'),
  inside('server', 'teams rewards'),
  ...inside('server', 'locker players frame'),
];
const ground = inside('src', 'rules sim data base');

const floorOf = (house: (string | string[])[], file: string) =>
  house.findIndex(floor => [floor].flat().some(folder => file === folder || file.startsWith(`${folder}/`)));

const valueImport = /(?:^(?:import|export)(?! type)[^;'=]*?|\bimport\()'(\.[^']+)'/gm;

/** The imports of a file that point the wrong way. */
export const wrongImports = (file: string, source: string): string[] => {
  const house = [...(file.startsWith('server/') ? server : page), ...ground];
  const floor = floorOf(house, file);
  if (floor < 0) return [`${file} lies in no folder of the map`];
  return [...source.matchAll(valueImport)]
    .map(([, path]) => join(dirname(file), path!).replaceAll(sep, '/'))
    .filter(target => target !== 'package.json' && floorOf(house, target) < floor)
    .map(target => `${file} imports ${target}, which doesn't stand below it`);
};

export const allWrongImports = () =>
  globSync('{src,server}/**/*.ts')
    .map(file => file.replaceAll(sep, '/'))
    .filter(file => !file.endsWith('.test.ts') && !file.includes('/testing/'))
    .flatMap(file => wrongImports(file, readFileSync(file, 'utf8')));

if (import.meta.main) {
  const wrong = allWrongImports();
  for (const line of wrong) console.error(line);
  process.exitCode = wrong.length > 0 ? 1 : 0;
}
