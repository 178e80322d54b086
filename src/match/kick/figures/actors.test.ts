/*
 * Checks the kicker, the keeper and the ball's views without loading assets. A handmade model
 * supplies one bone and clips whose pelvis position follows from the clip time, so poses can be
 * compared as plain numbers. Sounds go to a mock that is cleared before each test, which lets a
 * test count its own calls. The ball tests need no figure: they measure turns directly and answer
 * skin requests by hand to control their order.
 */
import {
  AnimationClip,
  Bone,
  BoxGeometry,
  Group,
  Mesh,
  MeshBasicMaterial,
  Skeleton,
  SkinnedMesh,
  Vector3,
  VectorKeyframeTrack,
} from 'three';
import { beforeEach, expect, it, vi } from 'vitest';
import { planKeeperDive } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { BallView } from '../ball/ball.ts';
import { MatchBallSwapper, pickMatchBallSkin } from '../ball/ball-swapper.ts';
import { KeeperFigure } from './keeper.ts';
import { KickerFigure } from './kicker.ts';

// Vitest hoists this mock above the imports, so the figures get the fake too. `contactSound`
// returns its argument, which keeps the recorded calls readable.
vi.mock('../../../sound/sounds.ts', () => ({ playSound: vi.fn(), contactSound: (kind: string) => kind }));
beforeEach(() => vi.mocked(playSound).mockClear());

/**
 * A model whose clips all move the pelvis as far in x as seconds have passed; a win begins a metre to the side.
 */
const model = () => {
  // The name must match the track's `Bip01_Pelvis.position`, because the mixer finds its target by
  // node name.
  const bone = Object.assign(new Bone(), { name: 'Bip01_Pelvis' });
  const mesh = new SkinnedMesh(new BoxGeometry(), new MeshBasicMaterial());
  const scene = new Group().add(bone, mesh);
  mesh.bind(new Skeleton([bone]));
  const clip = (name: string, from = 0) =>
    new AnimationClip(name, 3, [
      new VectorKeyframeTrack('Bip01_Pelvis.position', [0, 3], [from, 0, 0, from + 3, 0, 0]),
    ]);
  const names = ['st_ready', 'st_shoot_00', 'st_shoot_gkside', 'gk_ready', 'gk_takeoff_135_nb'];
  return { scene, animations: [...names.map(name => clip(name)), clip('st_round_win_00', 1)] };
};

it('runs up, strikes once and can be held at the ball', () => {
  const kicker = new KickerFigure(model());
  kicker.kick(0);
  kicker.update(1.5);
  expect([kicker.reachedBall, vi.mocked(playSound).mock.calls]).toEqual([false, []]);
  kicker.hold();
  // Two steps of 0.1 from 1.5 would reach 1.7. The hold stops the clip at 1.504, and the strike
  // stays silent until `release`.
  kicker.update(0.1);
  kicker.update(0.1);
  expect([kicker.reachedBall, kicker.clips.time]).toEqual([true, 1.504]);
  expect(playSound).not.toHaveBeenCalled();
  kicker.release();
  kicker.update(0.2);
  expect(vi.mocked(playSound).mock.calls).toEqual([['kick']]);

  // The array is evaluated from left to right, so `reachedBall` is read after the refused kick and
  // shows that the refusal left the state alone.
  expect([kicker.kick(2), kicker.reachedBall]).toEqual([false, true]); // There is no such clip.
  kicker.kickShort(0.2);
  expect(kicker.clips.time).toBeCloseTo(0.221);
});

it('reacts where the pelvis was', () => {
  const kicker = new KickerFigure(model());
  const pelvis = () => kicker.figure.bone('Bip01_Pelvis')!.getWorldPosition(new Vector3());
  kicker.kick(0);
  kicker.update(2);
  const before = pelvis();
  // The win clip starts with the pelvis at x = 1, wherever the kick left it. Without anchoring,
  // the figure would jump by the difference.
  expect(kicker.react('st_round_win_00', 'Bip01_Pelvis')).toBe(true);
  expect(pelvis().distanceTo(before)).toBeLessThan(1e-6);
});

it('jumps with one sound a dive and holds the ball from the first catch on', () => {
  const keeper = new KeeperFigure(model());
  const dive = planKeeperDive({ s: 3, h: 1 }, 50, 0.3);
  for (const t of [0, 0.31, 0.35, 0.4]) {
    // The same dive object is set on every frame. The keeper compares dives by identity, so a new
    // but equal object would sound the jump again.
    keeper.setDive(dive);
    keeper.update(t, 0.05);
  }
  expect(vi.mocked(playSound).mock.calls).toEqual([['keeperJump', { volume: 1 }]]);
  keeper.holdBall(0.6);
  keeper.update(0.65, 0.05);
  const held = keeper.heldBallCenter(new Vector3());
  // The later catch time must be ignored. With the same `t` of 0.65, the ball's centre then comes
  // out the same, and a `dt` of 0 makes no difference.
  keeper.holdBall(0.7);
  keeper.update(0.65, 0);
  expect(keeper.heldBallCenter(new Vector3())).toEqual(held);
  expect(held.x).toBeGreaterThan(0.5);
});

it('spins as it was struck, and over the net once', () => {
  const ball = new BallView(null);
  const turnedBy = (seconds: number) => {
    // Starting from no rotation makes the result the turn of this step alone, not the sum of
    // earlier ones.
    ball.mesh.quaternion.identity();
    ball.turn({ ball: { caught: false }, settle: null } as never, seconds);
    const { x, y, z } = ball.mesh.rotation;
    return [x, y, z].map(angle => Number(angle.toFixed(3)));
  };
  ball.kicked({ velocity: { x: 0, y: 3, z: -14 }, curveAccel: 0 });
  // A straight shot turns with its speed along z: 14 × 0.1 s gives 1.4 radians about x. The upward
  // speed of 3 adds nothing.
  expect(turnedBy(0.1)).toEqual([1.4, 0, 0]);
  ball.kicked({ velocity: { x: 0, y: 3, z: -14 }, curveAccel: 2 });
  expect(turnedBy(0.1)).toEqual([0, -1.2, 0]);
  ball.touchedNet();
  ball.roll({ x: 0, y: 0, z: 0 });
  // The first touch came before the ball was set rolling with no speed. A second touch must not
  // bring any spin back.
  ball.touchedNet();
  expect(turnedBy(0.1)).toEqual([0, 0, 0]);
});

it('wears the newest wish and lets go of every other skin', async () => {
  const skin = new Mesh(new BoxGeometry(), new MeshBasicMaterial());
  const held: string[] = [];
  const answers = new Map<string, (model: Mesh) => void>();
  const swapper = new MatchBallSwapper({
    ready: id => (id === 'ball-049' ? skin : null),
    // `held` lists the skins in use at the moment: the returned function takes the id out again
    // when the swapper lets go.
    hold: id => {
      held.push(id);
      return () => void held.splice(held.indexOf(id), 1);
    },
    fetch: id => new Promise(resolve => void answers.set(id, resolve)),
  });
  const ball = new BallView(null);
  swapper.attach(ball);
  swapper.set('ball-012');
  swapper.set('ball-020');
  expect(ball.modelId).toBeNull();
  // Both requests are answered, the outdated `ball-012` first, yet only the newest wish may reach
  // the ball. The promises settle later, hence the polling below.
  for (const answer of answers.values()) answer(skin);
  await expect.poll(() => ball.modelId).toBe('ball-020');
  expect(held).toEqual(['ball-020']);

  // This skin is ready, so it is expected on the ball at once, without waiting, and the previous
  // one is no longer held.
  swapper.set('ball-049');
  const [shown] = ball.mesh.children;
  expect([held, shown.scale.x, shown.position.z.toFixed(4)]).toEqual([['ball-049'], 0.849, '-0.0223']);
  swapper.set('ball-001');
  expect([ball.modelId, held]).toEqual([null, []]);
  // With `true` as the second argument, even a listed `ball-012` gives null. So does `ball-001`,
  // the id that left the ball without a model above.
  expect([
    pickMatchBallSkin(['ball-007', 'kit-003', 'ball-012'], false),
    pickMatchBallSkin(['ball-012'], true),
    pickMatchBallSkin(['ball-001'], false),
  ]).toEqual(['ball-012', null, null]);
});
