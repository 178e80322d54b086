// Loads the made files with the game's own code and holds them against what that code relies on.
import { readFileSync, statSync } from 'node:fs';
import {
  Box3,
  type BufferGeometry,
  DoubleSide,
  type Material,
  type Mesh,
  type MeshBasicMaterial,
  type Object3D,
  Raycaster,
  Vector3,
} from 'three';
import { beforeAll, describe, expect, it } from 'vitest';
import { readGoalClip } from '../../src/match/kick/net-motion.ts';
import { netVertexCount } from '../../src/match/kick/net-shape.ts';
import { stadiumModels } from '../../src/rules/match/stadium-looks.ts';
import { keeperView, lineupView, shooterView } from '../../src/world/camera/presets.ts';
import { buildCrowdCards } from '../../src/world/crowd/cards.ts';
import { readCrowdSources } from '../../src/world/crowd/sources.ts';
import { assignLightmapAo, bakeLightmaps } from '../../src/world/models/lightmaps.ts';
import { meshesOf } from '../../src/world/models/parts.ts';
import { refitGoalNetAsync } from '../../src/world/stadium/repairs/net-refit.ts';
import { liftCoplanarOverlapsAsync } from '../../src/world/stadium/repairs/overlap-lift.ts';
import { STANDABLE_TOP } from '../../src/world/walk/limits.ts';
import { madeFile } from '../make.ts';
import { loadMade } from '../tools/made-model.ts';
import { tables, themes } from './tables.ts';
import { goalStandHeight } from './terrace.ts';

/**
 * Three indices make a triangle; a mesh without an index would throw here.
 */
const triangles = (mesh: Mesh) => (mesh.geometry as BufferGeometry).index!.count / 3;
const materialOf = (mesh: Mesh) => mesh.material as MeshBasicMaterial;
const boxOf = (...roots: Object3D[]) => roots.reduce((box, root) => box.expandByObject(root), new Box3());
const view = (x: number, y: number, z: number) => new Vector3(x, y, z);

// All are built alike: the two that come with the app, the one on the wide plan and the heaviest stand for the rest.
describe.each(['christmas', 'classic', 'day', 'fairytale'])('stadium %s', model => {
  let stadium: Object3D;
  let meshes: Mesh[];
  beforeAll(async () => {
    const loaded = await loadMade(`stadium/${model}/stadium.glb`);
    await assignLightmapAo(loaded);
    stadium = loaded.scene;
    bakeLightmaps(stadium);
    // Rays read the world matrices, which are brought up to date only here because nothing renders
    // the scene.
    stadium.updateMatrixWorld(true);
    meshes = [...meshesOf(stadium)];
  });

  it('draws quickly and loads quickly', async () => {
    expect(meshes.reduce((sum, mesh) => sum + triangles(mesh), 0)).toBeLessThanOrEqual(60_000);
    expect(meshes.length).toBeLessThanOrEqual(40);
    expect(statSync(await madeFile(`models/stadium/${model}/stadium.glb`)).size).toBeLessThan(
      1.5 * 1024 * 1024,
    );
  });

  it('brings its own light, so that the scene’s lamps cost it nothing', () => {
    expect(meshes.filter(mesh => !materialOf(mesh).isMeshBasicMaterial)).toEqual([]);
  });

  it('needs none of the repairs that a stadium may get when it is loaded', async () => {
    expect(await refitGoalNetAsync(stadium, async () => {})).toBeNull();
    expect(await liftCoplanarOverlapsAsync(stadium, async () => {})).toBe(0);
  });

  it('fills its stands with fans, on cards that hop', () => {
    const { sources } = readCrowdSources(stadium);
    const { groups, layout, parked, shrunk } = buildCrowdCards(sources);
    const cards = groups.flatMap(group => group.cards);
    // A theme without a plan counts as 'shell', the same default that the list of seats uses.
    // Parked or shrunk cards would mean that the stands and the game's layout disagree.
    expect({ layout, parked, shrunk }).toEqual({
      layout: themes.find(({ id }) => id === model)!.plan ?? 'shell',
      parked: 0,
      shrunk: 0,
    });
    const hopping = cards.filter(card => card.peak);
    // Numbers are counted once each, however many cards or groups carry them.
    expect(new Set(hopping.map(card => card.number)).size).toBe(model === 'classic' ? 112 : 122);
    // Those that fill the gaps behind the goal only sway.
    const swaying = cards.filter(card => !card.peak);
    // Cards without a peak may stand only in the strip behind the match goal, at most 22 to either
    // side and no nearer than z = -7. An empty list means that none strayed.
    expect(swaying.filter(({ foot: [x, , z] }) => Math.abs(x) > 22 || z > -7)).toEqual([]);
    expect(groups.every(group => group.light)).toBe(true);
  });

  it('puts the fans behind the goal where balls bounce among them', () => {
    const { sources } = readCrowdSources(stadium);
    const cards = buildCrowdCards(sources).groups.flatMap(group => group.cards);
    const behindGoal = cards.filter(({ foot: [x, , z] }) => Math.abs(x) < 20 && z < -7);
    // Without this the loop below would pass with no cards at all.
    expect(behindGoal.length).toBeGreaterThan(10);
    // Zero digits allow just under half a metre either way. At z = -10 the stand is 1.61 high, so
    // a foot between 1.11 and 2.11 passes.
    for (const { foot } of behindGoal) expect(foot[1]).toBeCloseTo(goalStandHeight(foot[2]), 0);
  });

  it('leaves every camera a free view', () => {
    const solid = meshes.filter(({ material }) => !/net|halo|crowd|lines/.test((material as Material).name));
    // A ray passes through the back of a one-sided face, so a wall seen from behind would go
    // unnoticed. The model is loaded once for the whole block, so this setting stays for the tests
    // after this one.
    for (const mesh of solid) materialOf(mesh).side = DoubleSide;
    // Gives the nearest point in the way, or undefined when the view is free. The ray starts 0.02
    // from the eye and stops 0.1 short of the target, so surfaces right at either end don't count.
    const blocked = (from: Vector3, to: Vector3) => {
      const way = to.clone().sub(from);
      const ray = new Raycaster(from, way.clone().normalize(), 0.02, way.length() - 0.1);
      // One looks through the goal, past its tubes.
      const inGoal = ({ x, y, z }: Vector3) => Math.abs(x) < 3.8 && y < 3.1 && z > -2.3 && z < 0.15;
      // Hits come sorted by distance. Those inside the goal are passed over one by one instead of
      // ending the search, so a wall behind the goal's tubes is still found.
      return ray
        .intersectObjects(solid, false)
        .find(({ point }) => !inGoal(point))
        ?.point.toArray();
    };
    const spots = [view(0, 1, 14), view(-3, 1, 1), view(3, 2, 1), view(0, 0.3, 7)];
    const behindSeat = [keeperView, shooterView].map(({ position }) => view(...position));
    const watchers = [view(0, 6.4, -11), view(-22, 11, 9), view(17, 2.4, 7.6), view(0, 2.3, 19)];
    const replays = [view(-19.664, 1.987, 13.7), view(8.95, 1.987, -4.437), view(10.977, 2.079, 18.423)];
    for (const from of [...behindSeat, ...watchers, ...replays]) {
      // All four spots are compared at once, so a failure shows which of them is hidden and where
      // the obstacle lies.
      expect(spots.map(spot => blocked(from, spot))).toEqual([undefined, undefined, undefined, undefined]);
    }
    // Eighteen places along the line-up, from z = 5.4 to 30.9, each looking across to x = -19 and
    // five metres back toward the match goal.
    for (let z = 5.4; z < 31; z += 1.5) {
      expect(blocked(view(lineupView.position[0], 1.15, z), view(-19, 1.2, z - 5))).toBeUndefined();
    }
    for (let step = 0; step <= 10; step++) {
      // Eleven eyes on an arc from 52 down to 22 degrees, on a circle of radius 24 round x = -2, z
      // = 30. The first is at about x 16.9, z 15.2 and the last at x 7, z 7.7.
      const angle = ((52 - step * 3) * Math.PI) / 180;
      const eye = view(-2 + Math.sin(angle) * 24, 13.83, 30 - Math.cos(angle) * 24);
      expect(blocked(eye, view(-2, 3.2, 30))).toBeUndefined();
    }
  });

  it('has the goals and the flat ground that shots are worked out for', () => {
    const net = boxOf(...meshes.filter(mesh => materialOf(mesh).name === 'mat_net'));
    // Three digits allow less than half a millimetre.
    expect(net.max.x - net.min.x).toBeCloseTo(7.125, 3);
    expect(net.max.y).toBeCloseTo(2.958, 3);
    expect(net.max.z - 73.4346).toBeCloseTo(2.157, 3);

    // The first thing a ray meets, with nets and crowd left out. If it meets nothing, reading the
    // point throws and the test fails as well.
    const hit = (x: number, y: number, z: number, way: Vector3) =>
      new Raycaster(view(x, y, z), way).intersectObjects(
        meshes.filter(mesh => materialOf(mesh).name !== 'mat_net' && !mesh.name.includes('crowd')),
        false,
      )[0].point;
    const [down, left] = [view(0, -1, 0), view(-1, 0, 0)];
    // Down from above the goal the ray meets the crossbar's top; sideways from its middle it meets
    // the inner face of the left post.
    expect(hit(0, 4, 0, down).y).toBeCloseTo(3.019, 2);
    expect(hit(0, 1.5, 0, left).x).toBeCloseTo(-3.4325, 2);
    expect(hit(0, 3, -6.24, down).y).toBeGreaterThan(1.05);
    for (const [x, z] of [
      [0, 14],
      [3, 0.4],
      [-11, -2.9],
      [11, 36],
    ]) {
      // Starting at 0.9 means that anything lower standing on these spots is caught too.
      expect(hit(x, 0.9, z, down).y).toBeCloseTo(0, 2);
    }
  });
});

it('every stadium that the game knows is there, with the room to walk that it counts on', () => {
  // Sorting works in place, so the game's own list is copied first.
  expect(themes.map(({ id }) => id).sort()).toEqual([...stadiumModels].sort());
  const boxes = Object.values(tables['walk-limits.json'].models).map(model => model.boxes);
  expect(boxes.flat()).toHaveLength(274);
  // Tops below the limit drop out as empty lists. The five left depend on the order of the themes
  // as well as on their boxes.
  expect(boxes.flat().flatMap(({ top }) => (top < STANDABLE_TOP ? [] : top))).toEqual([
    3.899, 3.718, 3.718, 3.718, 3.718,
  ]);
});

it('the net ripples and can be reshaped', async () => {
  const { scene } = await loadMade('goal/net.glb');
  const [net, ...others] = meshesOf(scene);
  expect(others).toEqual([]);
  const { position, uv } = net.geometry.attributes;
  expect([position.count, uv.count]).toEqual([netVertexCount, netVertexCount]);
  // The values must be plain floats, three to a vertex with nothing between them; a packed or
  // interleaved attribute fails here or at the length.
  expect(position.array).toBeInstanceOf(Float32Array);
  expect(position.array).toHaveLength(netVertexCount * 3);
  const clip = readGoalClip(net.userData, netVertexCount)!;
  // Read as rows of 13, vertex 71 is the middle of row 5 and gets the full push. Vertex 65 at that
  // row's edge, 0 and 130 must stay still.
  const pushed = [5 * 13 + 6, 5 * 13, 0, 130].map(vertex => clip.weights[vertex]);
  expect(pushed).toEqual([1, 0, 0, 0]);
});

it('the ball has its size and stands round the origin', async () => {
  const { scene } = await loadMade('ball/ball.glb');
  const ball = boxOf(scene);
  expect(
    ball
      .getSize(view(0, 0, 0))
      .toArray()
      .map(size => size.toFixed(2)),
  ).toEqual(['0.33', '0.33', '0.33']);
  expect(ball.getCenter(view(0, 0, 0)).length()).toBeLessThan(0.001);
});

it('the tables in the game are those of the stands as they are built now', () => {
  for (const [name, table] of Object.entries(tables)) {
    const shipped = readFileSync(new URL(`../../src/data/${name}`, import.meta.url), 'utf8');
    // The fresh table goes through JSON as well, so that both sides have lost the same things,
    // such as undefined fields.
    expect(JSON.parse(shipped), `${name}: run node art/stadium/tables.ts`).toEqual(
      JSON.parse(JSON.stringify(table)),
    );
  }
});
