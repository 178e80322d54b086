import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Maker } from './maker.ts';
import { packedTwin } from './packed.ts';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'penalty-art-'));
  mkdirSync(join(folder, 'art'));
  writeFileSync(join(folder, 'log'), '');
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

const newMaker = (into = 'public', workers = 1) =>
  new Maker({ recipes: join(folder, 'art'), into: join(folder, into), store: join(folder, 'made'), workers });

/** In a script, `note(word)` tells the test what was worked out. */
const script = (name: string, source: string) =>
  writeFileSync(
    join(folder, 'art', name),
    `import { appendFileSync } from 'node:fs';
     const note = word => appendFileSync(${JSON.stringify(join(folder, 'log'))}, word + ' ');
     ${source}`,
  );

const noted = () => readFileSync(join(folder, 'log'), 'utf8').split(' ').filter(Boolean);
const read = async (maker: Maker, file: string) => readFileSync((await maker.file(file))!, 'utf8');

const hats = (rows: object, trim = '') => {
  script('hats.table.ts', `export const rows = ${JSON.stringify(rows)};`);
  script('trim.ts', `export const trim = '${trim}';`);
  script(
    'hats.art.ts',
    `import { rows } from './hats.table.ts';
     import { trim } from './trim.ts';
     export default Object.entries(rows).map(([name, row]) => ({
       name, row, files: [name], make: write => { note(name); write(name, row + trim); },
     }));`,
  );
};

it('makes only what is asked for, and once for everybody who shares the store', async () => {
  hats({ cap: 'red', fez: 'blue' });
  const [one, other] = [newMaker(), newMaker('elsewhere')];
  expect(await Promise.all([one, one, other].map(maker => read(maker, 'cap')))).toEqual([
    'red',
    'red',
    'red',
  ]);
  expect(await one.file('../log')).toBeNull();
  expect(noted()).toEqual(['cap']);
});

it('makes a thing again when its own row or its code changes, not for another row', async () => {
  const maker = newMaker();
  const both = async () => {
    maker.forget();
    return [await read(maker, 'cap'), await read(maker, 'fez')];
  };
  hats({ cap: 'red', fez: 'blue' });
  await both();
  hats({ cap: 'red', fez: 'green' });
  expect(await both()).toEqual(['red', 'green']);
  expect(noted()).toEqual(['cap', 'fez', 'fez']);
  hats({ cap: 'red', fez: 'green' }, '!');
  expect(await both()).toEqual(['red!', 'green!']);
});

it('never keeps what an edited script made under the key of the old one', async () => {
  hats({ cap: 'red' });
  await newMaker().catalogue();
  const maker = newMaker();
  await maker.catalogue();
  hats({ cap: 'red' }, '!');
  expect(await read(maker, 'cap')).toBe('red!');
  hats({ cap: 'red' });
  expect(await read(newMaker(), 'cap')).toBe('red');
});

it('lets a file that is asked for jump the queue', async () => {
  script(
    'slow.art.ts',
    `const make = name => write => {
       note(name);
       return name === 'a' ? new Promise(() => setTimeout(process.exit, 3000)) : write(name, name);
     };
     export default ['a', 'b', 'c'].map(name => ({ name, files: [name], make: make(name) }));`,
  );
  const maker = newMaker();
  const rest = Promise.allSettled(['a', 'b', 'c'].map(file => maker.file(file, 'later')));
  expect(await read(maker, 'c')).toBe('c');
  expect(noted()).not.toContain('b');
  await rest;
  expect(noted().toSorted()).toEqual(['a', 'b', 'c']);
});

it.each([
  ['is killed', `process.kill(process.pid, 'SIGKILL')`, /SIGKILL/],
  ['throws', `throw new Error('out of paint')`, /out of paint/],
  ['forgets a file', '', /names picture/],
  ['writes a file it never named', `write('other', '')`, /not among its files/],
])('hands out nothing of a thing that %s half-way, and goes on', async (_, then, reason) => {
  hats({ cap: 'red' });
  script(
    'boot.art.ts',
    `export default [{ name: 'boot', files: ['model', 'picture'], make: write => { write('model', ''); ${then} } }];`,
  );
  const maker = newMaker();
  await expect(maker.file('model')).rejects.toThrow(reason);
  await expect(maker.file('model')).rejects.toThrow(reason);
  expect(existsSync(join(folder, 'public', 'model'))).toBe(false);
  expect(await read(maker, 'cap')).toBe('red');
});

it('tells of a broken recipe and of a file named twice, and makes the others', async () => {
  hats({ cap: 'red' });
  script('broken.art.ts', 'export default nothing;');
  script('twin.art.ts', `export default [{ name: 'twin', files: ['cap'], make() {} }];`);
  const maker = newMaker();
  expect((await maker.catalogue()).faults).toEqual([
    expect.stringContaining('broken.art.ts'),
    'cap is named twice: by hats.art.ts and by twin.art.ts.',
  ]);
  expect(await read(maker, 'cap')).toBe('red');
});

it('clears away files that no recipe names any more, with their packed forms', async () => {
  const maker = newMaker();
  hats({ 'cap.glb': 'red'.repeat(1000), 'fez.glb': 'blue'.repeat(1000) });
  const paths = [await maker.file('cap.glb'), await maker.file('fez.glb')];
  const whatIsThere = () => paths.flatMap(path => [path!, packedTwin(path!)]).map(path => existsSync(path));
  expect(whatIsThere()).toEqual([true, true, true, true]);
  hats({ 'cap.glb': 'red'.repeat(1000) });
  maker.forget();
  await maker.tidy();
  expect(whatIsThere()).toEqual([true, true, false, false]);
});
