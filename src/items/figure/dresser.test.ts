/*
 * Dresses figures made of plain boxes and compares the names of the meshes that can be seen. Mocks
 * take the place of model files, packs, frames and the table's download; `missing` and `late`
 * decide which files fail or take long. Time is faked, so nothing that waits for a timer happens
 * until a test advances the clock. Modules keep their state from test to test, so caches and
 * queues carry over.
 */
import {
  Bone,
  BoxGeometry,
  Group,
  MeshStandardMaterial,
  type Object3D,
  Skeleton,
  SkinnedMesh,
  Uint8BufferAttribute,
} from 'three';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import table from '../../data/item-models.json' with { type: 'json' };
import { materialsOf, meshesOf } from '../../world/models/parts.ts';
import { rimColourOf } from '../body/rim.ts';
import type { DresserOptions } from './dresser.ts';
import type { OutfitView } from './uploads.ts';

/**
 * The figure's bones have this order, but most item models are loaded with it reversed. Index 0
 * then means Bip01 on the body and Bip01_L_UpperArm in the item.
 */
const rig = ['Bip01', 'Bip01_L_UpperArm'];

/**
 * `modelOf` copies these onto the mesh of the same name. The tests expect hair-084 to hide a
 * beard, the padding to push a badge forward, and each pin to show on its own body only.
 */
const extras: Record<string, object> = {
  'hair-084': { covers: ['beard'] },
  layer_cloth: { padding: { boy: 0.05 } },
  pin_boy: { body: 'boy', onChest: true },
  pin_girl: { body: 'girl' },
};

/**
 * Builds what a loaded model file would give. The meshes share their bones, but each has its own
 * geometry, material and skeleton, so one can be renumbered or disposed without the others. `up`
 * lifts the boxes.
 */
const modelOf = (meshNames: string[], boneNames = rig, up = 0) => {
  const bones = boneNames.map(name => Object.assign(new Bone(), { name }));
  const meshes = meshNames.map(name => {
    // A box has 24 vertices with four slots each, so these 96 zeros tie every vertex to the first
    // bone of its file.
    const geometry = new BoxGeometry()
      .translate(0, up, 0)
      .setAttribute('skinIndex', new Uint8BufferAttribute(new Array(96).fill(0), 4));
    const mesh = Object.assign(new SkinnedMesh(geometry, new MeshStandardMaterial()), { name });
    mesh.userData = { ...extras[name] };
    // The bones all stand at the origin, so their inverses are equal and a mesh fits the figure in
    // whatever order its bones come.
    mesh.bind(new Skeleton(bones));
    return mesh;
  });
  return { scene: new Group().add(...bones, ...meshes), animations: [] };
};

const bodyParts = ['mesh_main', 'mesh_head', 'mesh_hair', 'mesh_glove', 'mesh_boot'];
/**
 * Models whose loading throws, by the name of their file.
 */
const missing = new Set<string>();
/** After how many milliseconds the files of some models come. */
const late = new Map<string, number>();
const ensurePacks = vi.fn(async (_packs: string[]) => 'ready');

vi.mock('../../world/models/warm-up.ts', () => ({
  SLICE_MS: 6,
  // A timer rather than a real frame, so that the faked clock drives it.
  nextFrame: () => new Promise(done => setTimeout(done, 16)),
}));
vi.mock('../../net/content/assets.ts', () => ({
  assetUrl: async (path: string) => path,
  hasPack: () => true,
  downloadsPaused: () => 'none',
  // Vitest moves `vi.mock` above the imports, so the constant is read only when the function is
  // called, not while the mock is made.
  ensurePacks: (packs: string[]) => ensurePacks(packs),
}));
vi.mock('../../world/models/gltf.ts', () => {
  const nameIn = (path: string) => path.match(/([\w-]+)\.glb/)![1];
  const load = async (path: string) => {
    const name = nameIn(path);
    if (missing.has(name)) throw new Error('404');
    // One file brings all five parts of the girl's body, as `mesh_main_girl` and so on.
    if (path.includes('/girl/')) return modelOf(bodyParts.map(part => `${part}_girl`));
    if (name === 'pin-002') return modelOf(['pin_boy', 'pin_girl']);
    if (name === 'kit-135') return modelOf(['layer_cloth']);
    // Lifted by 1.9, the box of height 1 reaches from 1.4 to 2.4, well above the others.
    if (name === 'hair-130') return modelOf([name], rig, 1.9);
    // hair-013 names a bone that no figure here has, so it loads but can't be worn.
    return modelOf([name], name === 'hair-013' ? ['Tail'] : rig.toReversed());
  };
  // Only this step is slow for a late model. It succeeds for missing ones too, which fail later in
  // `load`.
  const fetchModelAhead = (path: string) =>
    new Promise(done => setTimeout(done, late.get(nameIn(path)) ?? 0));
  return { fetchModelAhead, gltfLoader: () => ({ loadAsync: load }), loadShownModel: load };
});

/**
 * Answers every address with the same table, whichever file is asked for.
 */
const fetchTable = vi.fn(async (_address: string | URL) => Response.json(table));
const warn = vi.spyOn(console, 'warn');

beforeEach(async () => {
  await import('../../rules/items/catalogue.ts');
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetchTable);
  warn.mockClear().mockImplementation(() => {});
  missing.clear();
  late.clear();
  // Clearing forgets the calls but not the answer, so a test that changed the answer needs it set
  // back here.
  ensurePacks.mockClear().mockResolvedValue('ready');
});
afterEach(async () => {
  await vi.advanceTimersByTimeAsync(60_000); // The tests share the queues, which must be empty for the next one.
  vi.useRealTimers();
});

/**
 * Gives an empty string while the root is hidden, which is how the tests tell that a figure isn't
 * shown yet. Sorting makes the result independent of the order in which things were put on.
 */
const seen = (root: Object3D) =>
  meshesOf(root)
    .filter(({ visible, layers }) => root.visible && visible && layers.isEnabled(0))
    .map(({ name }) => name)
    .sort()
    .join(' ');

const figure = async (options?: DresserOptions) => {
  const { FigureDresser } = await import('./dresser.ts');
  const root = modelOf(bodyParts).scene;
  const dresser = new FigureDresser(root, options);
  const wear = async (...outfit: string[]) => {
    // Awaiting this could hang, because the clock moves only with the next line.
    void dresser.set(outfit);
    await vi.advanceTimersByTimeAsync(1000);
    return seen(root);
  };
  return { root, dresser, wear };
};

// This test must come first: the table of models is fetched only once.
it('shows a bare figure while the table of models fails, and dresses it by itself once the table is there', async () => {
  fetchTable.mockRejectedValue(new TypeError('Failed to fetch'));
  const { root, dresser } = await figure();
  void dresser.set(['look:g=1']);
  // The bare boy has to stay in view from 14 to 73 seconds, although a girl was asked for.
  await vi.advanceTimersByTimeAsync(14_000);
  for (let second = 0; second < 60; second++) {
    expect(seen(root)).toBe('mesh_boot mesh_glove mesh_hair mesh_head mesh_main');
    await vi.advanceTimersByTimeAsync(1000);
  }
  // This answer stays for the tests that follow, as `beforeEach` doesn't set it again.
  fetchTable.mockImplementation(async () => Response.json(table));
  await vi.advanceTimersByTimeAsync(30_000);
  expect(seen(root)).toBe('boot-001 glove-001 kit-022 mesh_hair_girl mesh_head_girl mesh_main_girl');
});

// Each row holds an outfit, what is seen, and options. Kits follow the body: kit-200 becomes
// kit-199 on the boy, and kit-199 becomes kit-200 on the girl. The costume kit-442 replaces body,
// head and hair, and brings its own boots and gloves in spite of boot-007. Empty slots get the
// starter's gear, with kit-001 for the boy and kit-022 for the girl. With `lod`, the pin and the
// jewelry are left out.
it.each<[string[], string, DresserOptions?]>([
  [['hair-003', 'kit-200', 'ball-002'], 'boot-001 glove-001 hair-003 kit-199 mesh_head mesh_main'],
  [['beard-008', 'kit-199', 'look:g=1'], 'boot-001 glove-001 kit-200 mesh_hair_girl mesh_head_girl mesh_main_girl'],
  [['hair-003', 'look:g=1'], 'boot-001 glove-001 hair-003 kit-022 mesh_head_girl mesh_main_girl'],
  [['hair-003', 'boot-007', 'kit-442'], 'boot-139 glove-157 kit-442'],
  [['hair-084', 'beard-008', 'pin-002'], 'boot-001 glove-001 hair-084 kit-001 mesh_head mesh_main pin_boy'],
  [['pin-002', 'look:g=1'], 'boot-001 glove-001 kit-022 mesh_hair_girl mesh_head_girl mesh_main_girl pin_girl'],
  [['pin-001', 'jewelry-001', 'glasses-001'], 'boot-001 glasses-001 glove-001 kit-001 mesh_hair mesh_head mesh_main', { lod: true }],
])('dresses in %j, and undresses again', async (...[outfit, expected, options]) => {
  const { root, dresser, wear } = await figure(options);
  expect(await wear(...outfit)).toBe(expected);
  // No time passes before the next check, so undressing must be finished when `dispose` returns.
  dresser.dispose();
  expect(seen(root)).toBe('mesh_boot mesh_glove mesh_hair mesh_head mesh_main');
}); // biome-ignore format: a table

it('hides a figure for its first dressing and for a change of body only', async () => {
  const { root, dresser } = await figure();
  const hiddenFor = async (...outfit: string[]) => {
    void dresser.set(outfit);
    // Read before the clock moves, so `set` itself has to hide the figure. Hiding it later would
    // let the old body be seen.
    const hidden = !root.visible;
    await vi.advanceTimersByTimeAsync(1000);
    expect([root.visible, dresser.readyNow]).toEqual([true, true]);
    return hidden;
  };
  expect([await hiddenFor(), await hiddenFor('hair-020'), await hiddenFor('look:g=1')]).toEqual([
    true,
    false,
    true,
  ]);
});

it('has two players change their clothes and bodies with each other before the next frame of a cut', async () => {
  // Each change seems to take 7 ms, more than the mocked slice of 6, so work that is shared out
  // over frames would have to stop after it.
  const takesLong = { onChange: () => void vi.advanceTimersByTime(7) };
  const two = [await figure(takesLong), await figure(takesLong)];
  const boy = ['hair-003'];
  const girl = ['boot-007', 'look:g=1'];
  // Wearing both outfits first makes sure that their models are loaded before the swap.
  const before = [await two[0].wear(...boy), await two[1].wear(...girl)];
  void two[0].dresser.set(girl, undefined, true);
  void two[1].dresser.set(boy, undefined, true);
  // Runs only what is already due. Apart from the 7 ms of each change no time passes, so the swap
  // can't wait for a frame.
  await vi.advanceTimersByTimeAsync(0);
  expect(two.map(({ root }) => seen(root))).toEqual(before.toReversed());
});

it('loads no skin tone that nobody wears when a boy becomes a girl of another tone', async () => {
  const { wear } = await figure();
  await wear('look:s=3');
  await wear('look:g=1&s=5');
  // Picks names such as `boy-skin03` out of the addresses and drops the rest. The calls aren't
  // cleared between tests, so those of earlier tests count too. A body and a tone changed one
  // after the other would add `girl-skin03` or `boy-skin05`.
  const asked = fetchTable.mock.calls.flatMap(([address]) => /\w+-skin\d+/.exec(String(address)) ?? []);
  expect(asked).toEqual(['boy-skin03', 'girl-skin05']);
});

it("moves an item onto the figure's own bones, whatever their order in its file", async () => {
  const { root, wear } = await figure();
  await wear('hair-003');
  const [body, hair] = ['mesh_main', 'hair-003'].map(name => root.getObjectByName(name) as SkinnedMesh);
  expect(hair.skeleton).toBe(body.skeleton);
  // The file's index 0 meant Bip01_L_UpperArm, which is second on the figure. The index must have
  // become 1 to lead to the same bone.
  expect(hair.skeleton.bones[hair.geometry.attributes.skinIndex.getX(0)].name).toBe('Bip01_L_UpperArm');
});

it('moves a badge forward onto a padded costume, and back again', async () => {
  const { root, wear } = await figure();
  const badgeOn = async (kit: string) => {
    await wear('pin-002', kit);
    const { skeleton } = root.getObjectByName('pin_boy') as SkinnedMesh;
    // Element 14 is the shift along z, since matrices are stored column by column.
    return skeleton.boneInverses[0].elements[14];
  };
  const [shirt, costume] = [await badgeOn('kit-006'), await badgeOn('kit-135')];
  expect(costume - shirt).toBeCloseTo(0.05);
  // The padding must be taken off again, not added up from one costume to the next.
  expect(await badgeOn('kit-006')).toBeCloseTo(shirt);
});

it('leaves a slot as it was when a model is missing or broken, loaded or not', async () => {
  missing.add('hair-012');
  const { wear } = await figure();
  const before = await wear('hair-003');
  // hair-012 fails to load and hair-013 lacks its bone. The second try with hair-013 covers a
  // model that has been loaded before. Each time hair-003 stays on.
  for (const id of ['hair-012', 'hair-013', 'hair-013']) expect(await wear(id)).toBe(before);
  expect(String(warn.mock.lastCall)).toContain('wear: hair-013: the player has no bone Tail');
});

it('never shows what a later dressing no longer wants', async () => {
  const shown: string[] = [];
  // Notes what can be seen at each change, so that even a brief appearance is caught.
  const { dresser, wear } = await figure({ onChange: ({ root }) => void shown.push(seen(root)) });
  await wear();
  void dresser.set(['hair-030', 'boot-030']);
  // One millisecond lets the first dressing get under way before the next one overtakes it.
  await vi.advanceTimersByTimeAsync(1);
  expect(await wear('hair-031')).toContain('hair-031');
  expect(shown.join()).not.toContain('-030');
});

it('wears a model whole that it wanted, dropped and wanted again while it was on its way', async () => {
  const { releaseIdleModels } = await import('../models/cache.ts');
  // Longer than two calls of `wear`: the model is wanted at 0 ms, dropped at 1000, wanted again at
  // 2000, and comes at 2500.
  late.set('hair-032', 2500);
  const { root, wear } = await figure();
  const freed = vi.spyOn(BoxGeometry.prototype, 'dispose');
  await wear('hair-032');
  await wear();
  // Frees what nobody uses, at the moment when the model is neither worn nor wanted.
  releaseIdleModels();
  await wear('hair-032');
  await vi.advanceTimersByTimeAsync(5000);
  const worn = meshesOf(root).find(({ name }) => name === 'hair-032')!;
  // `contexts` holds the geometry of each `dispose` call. If the worn one were among them, the
  // figure would wear a model that had been freed.
  expect(freed.mock.contexts.includes(worn.geometry)).toBe(false);
});

it('asks once for a pack that can’t be had, and wears the model all the same', async () => {
  ensurePacks.mockResolvedValue('standIn');
  const { wear } = await figure();
  expect(await wear('hair-040')).toContain('hair-040');
  await vi.advanceTimersByTimeAsync(60_000);
  // Each call's first argument is a list, of which the first pack is compared. After a minute
  // there must still be just one request.
  expect(ensurePacks.mock.calls.filter(([[pack]]) => pack === 'item.hair-040')).toHaveLength(1);
});

it('puts on by itself what could not be had without a connection, once that is back', async () => {
  missing.add('hair-042');
  const { root, wear } = await figure();
  expect(await wear('hair-042')).not.toContain('hair-042');
  missing.clear();
  // Nobody calls `set` again here, so the dresser has to try once more by itself.
  await vi.advanceTimersByTimeAsync(16_000);
  expect(seen(root)).toContain('hair-042');
});

it('shows a figure after some seconds without what is late, and puts that on when it comes', async () => {
  await (await figure()).wear(); // The starter's gear is at hand from the start.
  // The kit comes after 10 seconds and the hair after 20, so the checks fall before, between and
  // after the moments that matter: at 1 second the figure is hidden, at 8.5 it wears the starter's
  // kit-001, and at 10.5 it has kit-061 but still its own hair.
  late.set('kit-061', 10_000).set('hair-061', 20_000);
  const { root, wear } = await figure();
  expect(await wear('kit-061', 'hair-061', 'glasses-001')).toBe('');
  await vi.advanceTimersByTimeAsync(7500);
  expect(seen(root)).toBe('boot-001 glasses-001 glove-001 kit-001 mesh_hair mesh_head mesh_main');
  await vi.advanceTimersByTimeAsync(2000);
  expect(seen(root)).toBe('boot-001 glasses-001 glove-001 kit-061 mesh_hair mesh_head mesh_main');
});

it('has a whole row dressed within a second of its files', async () => {
  const { FigureDresser } = await import('./dresser.ts');
  // Compiling and uploading cost nothing here, so the test measures only how the dresser shares
  // out its own work.
  const renderer = { compileAsync: async () => {}, initTexture() {} };
  const view = () => ({ renderer, scene: {}, camera: {} }) as unknown as OutfitView;
  const row = [1, 2, 3, 4, 5, 6, 7, 8].map(place => {
    const root = modelOf(bodyParts).scene;
    const dresser = new FigureDresser(root, { priority: 'background', view });
    // The place completes each id: the first figure wears kit-101, boot-001, hair-031, beard-001
    // and glasses-001.
    void dresser.set(['kit-10', 'boot-00', 'hair-03', 'beard-00', 'glasses-00'].map(id => id + place));
    return root;
  });
  await vi.advanceTimersByTimeAsync(1000);
  expect(row.filter(({ visible }) => !visible)).toEqual([]);
});

it('is never seen as somebody else in the clothes of whoever stood there before', async () => {
  const { root, dresser, wear } = await figure();
  const before = await wear('kit-062', 'glasses-001', 'hair-062');
  late.set('kit-063', 20_000);
  // Tells the dresser that somebody else stands here now. The figure then hides while kit-063 is
  // late, and later appears in the starter's kit, without the glasses and kit of the one before.
  dresser.beginAnew();
  expect([before, await wear('kit-063', 'hair-062')]).toEqual([expect.stringContaining('glasses-001'), '']);
  await vi.advanceTimersByTimeAsync(8000);
  expect(seen(root)).toBe('boot-001 glove-001 hair-062 kit-001 mesh_head mesh_main');
});

it('needs more room while it wears something tall on its head', async () => {
  const { sizeWithHat } = await import('../subjects/borrowed.ts');
  const { root, wear } = await figure();
  const heightIn = async (...outfit: string[]) => {
    await wear(...outfit);
    return sizeWithHat(root).height;
  };
  // The lifted box ends at 2.4, so the hat needs slightly more than that. The last call shows that
  // the room shrinks again once it is off.
  expect([await heightIn(), await heightIn('hair-130'), await heightIn()]).toEqual([
    2.1,
    expect.closeTo(2.43),
    2.1,
  ]);
});

it('comes without what is late when nobody can wait for it', async () => {
  const { comeWithoutLateThings } = await import('./late-things.ts');
  const { root, dresser, wear } = await figure();
  late.set('hair-041', 20_000);
  const outfit = ['hair-041', 'glasses-001', 'kit-200', 'look:g=1'];
  expect(await wear(...outfit)).toBe('');
  // Not awaited yet, because the clock has to move before it can resolve.
  const came = comeWithoutLateThings(dresser, outfit);
  await vi.advanceTimersByTimeAsync(500);
  expect(await came).toBe(true);
  expect(seen(root)).toBe(
    'boot-001 glasses-001 glove-001 kit-200 mesh_hair_girl mesh_head_girl mesh_main_girl',
  );
  // The figure is in view by now, so there is nothing left to bring forward.
  expect(await comeWithoutLateThings(dresser, outfit)).toBe(false);
});

it('comes in none of the clothes of whoever it was a moment ago, however early it has to come', async () => {
  const { comeWithoutLateThings } = await import('./late-things.ts');
  const { root, dresser, wear } = await figure();
  await wear('kit-064', 'hair-064', 'glasses-001');
  const outfit = ['kit-200', 'look:g=1'];
  // The call below follows at once, while the figure still has the former clothes to get rid of.
  void dresser.set(outfit);
  const came = comeWithoutLateThings(dresser, outfit);
  await vi.advanceTimersByTimeAsync(500);
  expect(await came).toBe(true);
  expect(seen(root)).toBe('boot-001 glove-001 kit-200 mesh_hair_girl mesh_head_girl mesh_main_girl');
});

it('gives a captain their glow, and their armband with the next dressing when it could not be had', async () => {
  missing.add('armband');
  const { root, wear } = await figure();
  const outfit = ['boot-139', 'hair-003', 'look:t=captain'];
  expect(await wear(...outfit)).not.toContain('armband');
  missing.clear();
  // The same outfit again must not count as already done, since its armband is still lacking.
  expect(await wear(...outfit)).toContain('armband');

  // Reads the rim of each mesh's first material, with 0 for none.
  const rims = () =>
    ['mesh_main', 'hair-003', 'boot-139', 'glove-001'].map(
      name => rimColourOf(materialsOf(root.getObjectByName(name) as SkinnedMesh)[0]) ?? 0,
    );
  // The captain's red goes to the body and hair. The boots keep the colour of their own rim, and
  // the gloves get none.
  expect(rims()).toEqual([0xff2e2e, 0xff2e2e, 0x997924, 0]);
  expect(await wear('boot-139', 'hair-003', 'kit-442')).not.toContain('armband');
  await wear('boot-139', 'hair-003', 'kit-188');
  // Without the captain's look the hair loses its rim, while the body now has the one that comes
  // with kit-188.
  expect(rims()).toEqual([0xd96950, 0, 0x997924, 0]);
});
