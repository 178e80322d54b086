/*
 * Plays whole kicks through `ItemFx` on a bare pitch of single meshes, with sound, downloads, page
 * elements and shader warm-up replaced by stubs. Each test opens a kick, reports items or sets
 * flight fields by hand, runs frames, and then reads faces, splats, sounds or scene objects.
 */
import {
  Group,
  type InstancedMesh,
  Mesh,
  MeshStandardMaterial,
  PerspectiveCamera,
  Scene,
  SphereGeometry,
  Texture,
  Vector3,
} from 'three';
import { expect, it, vi } from 'vitest';
import { rimColourOf } from '../../../items/body/rim.ts';
import type { OutfitView } from '../../../items/figure/uploads.ts';
import { playSound } from '../../../sound/sounds.ts';
import { h } from '../../../ui/element.ts';
import { fxModelNames, itemFxAssets } from './assets.ts';
import { ItemFx } from './item-fx.ts';
import type { Pitch } from './pitch.ts';

// Has no `files`, which `loadAndWarm` calls once its assets are loaded, so that load must not
// finish here.
vi.mock('./warm-up.ts', () => ({
  WarmUp: class {
    group = new Group();
    rims() {}
    keeper() {}
    update() {}
  },
}));
vi.mock('../../../sound/sounds.ts', () => ({ playSound: vi.fn(), startLoop: () => ({ stop() {} }) }));
vi.mock('../../../net/content/pack-files.ts', () => {
  // A promise that never settles holds up whatever awaits a pack file. The tests put their own
  // picture and models into `itemFxAssets` instead.
  const never = () => new Promise(() => {});
  return { packUrl: never, packJson: never, packPicture: never };
});
vi.mock('../../../ui/element.ts', () => ({ h: () => ({ getContext: () => null, prepend() {} }) }));
Object.assign(globalThis, { addEventListener() {}, innerWidth: 640, innerHeight: 320 });

const part = (name: string) =>
  Object.assign(new Mesh(new SphereGeometry(), new MeshStandardMaterial()), { name });
const tomatoHead = new Texture();
itemFxAssets.pictures.set('head-tomato', tomatoHead);
for (const name of fxModelNames) itemFxAssets.models.set(name, { scene: part(name), animations: [] });

/** Home shoots, and the screen is the keeper's. */
const openKick = () => {
  const [shooter, keeper, ball] = [part('mesh_head'), part('mesh_head'), part('ball')];
  const pitch = {
    kicker: { figure: { root: new Group().add(shooter) } },
    keeper: { figure: { root: new Group().add(keeper) } },
    ball: { mesh: new Group().add(ball) },
    review: { inIsolatedVar: false },
    flightTime: null as number | null,
    flightShot: null,
    flightOutcome: null as string | null,
    flightKeeperTouched: false,
  };
  const view = { scene: new Scene(), camera: new PerspectiveCamera() } as Partial<OutfitView> as OutfitView;
  const fx = new ItemFx(pitch as unknown as Pitch, view);
  fx.mount(h('div'));
  // Home shoots and the screen is away's, so only what home throws can leave a splat.
  fx.begin(1, 'home', 'away');
  // Drops earlier calls, so that `sounds` lists only what the test itself causes.
  vi.mocked(playSound).mockClear();
  const run = (seconds: number) => {
    // Fifty frames make a second: `run(0.6)` is 30 updates of 0.02 s.
    for (let frame = 0; frame < seconds * 50; frame++) fx.update(0.02);
  };
  return { fx, pitch, shooter, keeper, ball, run };
};
const sounds = () => vi.mocked(playSound).mock.calls.map(([sound]) => sound);

it("lands a tomato after its flight, on the other's face and screen only", () => {
  const { fx, keeper, shooter, run } = openKick();
  fx.used({ kick: 1, side: 'home', item: 'tomato' });
  fx.used({ kick: 1, side: 'away', item: 'snowball' });
  run(0.6);
  expect([keeper.material.map, fx.splats.names]).toEqual([null, []]);
  run(0.2);
  // The shooter's map stays null although its face is 'snowball', because no 'head-snowball'
  // picture was stored and `paintFace` then keeps the map it finds.
  expect([keeper.material.map, shooter.material.map, fx.splats.names]).toEqual([
    tomatoHead,
    null,
    ['tomato'],
  ]);
  expect(fx.figures.shooter.face).toBe('snowball');
});

it('puts a kick back after a reconnection in silence, with its splats where they were', () => {
  const { fx, run } = openKick();
  const uses = [1, 2].map(() => ({ side: 'home', item: 'snowball' }) as const);
  // `used` grows to one and then two snowballs, which gives `nth` 0 and 1. On resuming there is no
  // `used`, and the same numbers come from counting the kick's recipes.
  for (const count of [1, 2]) fx.used({ kick: 1, ...uses[0], used: Array(count).fill('snowball') });
  run(1);
  const { spots } = fx.splats;
  vi.mocked(playSound).mockClear();
  fx.resume(1, 'home', 'away', uses);
  expect(spots[0]).not.toEqual(spots[1]);
  expect([fx.splats.spots, sounds()]).toEqual([spots, []]);
});

it("gives a rugby room's ball its shape again after a reconnection without items", () => {
  const { fx, ball, run } = openKick();
  fx.funVariant = 'rugby';
  // Kick 1 is already open, so `begin` would return early. The variant makes `resume` reset first,
  // even without items, and `begin` then sets the oval ball.
  fx.resume(1, 'home', 'away');
  run(0.1);
  expect([ball.visible, ball.parent!.children.at(-1)!.name]).toEqual([false, 'itemfx-gridiron']);
});

it('keeps the use of a later kick until that begins, and shows a spectator no splat', () => {
  const { fx } = openKick();
  fx.screenSplats = false;
  fx.used({ kick: 2, side: 'home', item: 'tomato' });
  expect(fx.figures.shooter.face).toBeNull();
  // Away shoots now, so home's waiting tomato hits the shooter. It counts as restored and lands at
  // once without a sound.
  fx.begin(2, 'away', 'away');
  expect([fx.figures.shooter.face, fx.splats.names, sounds()]).toEqual(['tomato', [], []]);
});

it.each([
  ['goal', 1],
  ['wide', 0],
])('a fire ball that ends as %s bursts %i times', (outcome, bursts) => {
  const { fx, pitch, run } = openKick();
  fx.used({ kick: 1, side: 'home', item: 'fireball' });
  // The keeper's touch scorches him in both cases, while 'wide' gives no burst. The outcome stays
  // set for all 50 frames, yet a goal must burst only once.
  Object.assign(pitch, { flightTime: 0.7, flightOutcome: outcome, flightKeeperTouched: true });
  run(1);
  expect(sounds().filter(sound => sound === 'itemHitFire')).toHaveLength(bursts);
  expect(fx.figures.keeper.face).toBe('fireball');
});

it('sends every decoy into the net, and leaves nothing of a kick behind', () => {
  const { fx, pitch, shooter, ball, run } = openKick();
  const own = shooter.material;
  for (const item of ['dope', 'rugbyball', 'fakeball', ...Array(10).fill('firecracker')])
    fx.used({ kick: 1, side: 'home', item });
  pitch.ball.mesh.position.set(0, 0.16, 14);
  // The time stays 0 from here on, so the decoys are launched once, on the first frame.
  pitch.flightTime = 0;
  run(6);
  const decoys = () =>
    ['fakeball', 'fakeball-firecracker'].flatMap(name => {
      const copies = fx.group.getObjectByName(`itemfx-${name}`)!.children[0] as InstancedMesh;
      // An instance matrix has 16 numbers, with its position at 12 to 14, so copy 2 is read from
      // 44.
      return Array.from({ length: copies.count }, (_, copy) =>
        new Vector3().fromArray(copies.instanceMatrix.array, copy * 16 + 12),
      );
    });
  // One fake ball and ten firecrackers make 11, all having come from z 14 to below 0.5.
  expect(decoys().map(({ y, z }) => [y.toFixed(3), z < 0.5])).toEqual(Array(11).fill(['0.140', true]));
  expect([rimColourOf(shooter.material), ball.visible]).toEqual([0xff0000, false]);
  fx.reset();
  // Comparing with `own` shows that the figure has its very own material back, not just one that
  // looks like it.
  expect([decoys(), pitch.ball.mesh.children, ball.visible, shooter.material === own]).toEqual([
    [],
    [ball],
    true,
    true,
  ]);
});
