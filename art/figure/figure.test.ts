// Loads the made files with the game's own loader and holds them against what its code relies on.
import {
  type AnimationClip,
  AnimationMixer,
  type Bone,
  type BufferGeometry,
  DoubleSide,
  Line3,
  LoopOnce,
  Mesh,
  type MeshStandardMaterial,
  type Object3D,
  Raycaster,
  type SkinnedMesh,
  Texture,
  Triangle,
  Vector3,
} from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { beforeAll, describe, expect, it } from 'vitest';
import savedRun from '../../src/data/training-run.json' with { type: 'json' };
import { WornItem } from '../../src/items/figure/worn-item.ts';
import { unknownOutfit, withoutNose } from '../../src/lobby-row/unknown-opponent.ts';
import { itemCategoryOf } from '../../src/rules/items/ids.ts';
import type { ItemModelEntry } from '../../src/rules/items/models.ts';
import { keeperShapeClips } from '../../src/sim/keeper-clips.ts';
import { loadMade, picturesOf } from '../tools/made-model.ts';
import { gaspColumn, mouthRow, openMouthRow, pictureSize } from './body/layout.ts';
import { keeperClipTable } from './keeper-clips.ts';
import { rigPose } from './keeper-rig.ts';
import { trainingRun } from './training-run.ts';

/**
 * Lists the skinned meshes in the order of the scene, parents before children. Several tests pick
 * meshes by their place in this list, so the order counts as much as the content.
 */
const skinnedIn = (root: Object3D) => {
  const found: SkinnedMesh[] = [];
  root.traverse(node => {
    if ((node as SkinnedMesh).isSkinnedMesh) found.push(node as SkinnedMesh);
  });
  return found;
};

/** Shows a moment of a clip as the game does. */
const poser = ({ scene }: GLTF, animations: AnimationClip[]) => {
  const mixer = new AnimationMixer(scene);
  return (name: string, time: number) => {
    // Without this the clip shown before would go on and blend with the new one. It also gives the
    // bones back the state they had before, so a bone that the next clip doesn't move keeps
    // nothing of the last.
    mixer.stopAllAction();
    const action = mixer.clipAction(animations.find(clip => clip.name === name)!).setLoop(LoopOnce, 1);
    action.clampWhenFinished = true;
    action.play().time = time;
    // A step of zero puts the pose of the chosen time onto the bones without moving on from it.
    mixer.update(0);
    // The tests measure in world space, and skinned corners are worked out from the world matrices
    // of the bones. Both would still show the last pose without this.
    scene.updateMatrixWorld(true);
  };
};

/** How near a mesh's surface comes to a point; `side` is the half of the figure, by the sign of x. */
const nearest = (mesh: SkinnedMesh, point: Vector3, side: 1 | -1) => {
  const { position } = mesh.geometry.attributes;
  // Corners as they lie in the present pose, in world space, so a clip has to be shown first. They
  // are worked out once, since neighbouring triangles share them.
  const corners = Array.from({ length: position.count }, (_, v) =>
    mesh.getVertexPosition(v, new Vector3()).applyMatrix4(mesh.matrixWorld),
  );
  const index = mesh.geometry.index!;
  const closest = new Vector3();
  let least = Infinity;
  for (let t = 0; t < index.count; t += 3) {
    // The half is judged by the first corner of a triangle in the unposed shape. So a right foot
    // that swings across the middle still counts as the right one.
    if (position.getX(index.getX(t)) * side < 0) continue;
    const [a, b, c] = [0, 1, 2].map(corner => corners[index.getX(t + corner)]);
    new Triangle(a, b, c).closestPointToPoint(point, closest);
    least = Math.min(least, closest.distanceTo(point));
  }
  return least;
};

/**
 * Shared by most of the tests below and left in whatever pose the last of them showed. A test that
 * needs a certain pose has to set it itself.
 */
let player: GLTF;
beforeAll(async () => {
  player = await loadMade('player/remaster/player.glb');
});

/**
 * The numbers are upper limits, not exact counts.
 */
const bodies: [file: string, triangles: number][] = [
  ['player/remaster/player.glb', 6700],
  ['player/remaster/player-lod.glb', 1850],
  ['player/girl/player.glb', 6700],
  ['player/girl/player-lod.glb', 1850],
  ['player/market/player.glb', 6700],
];

it('the player with fewer triangles has the same pictures, which the game loads onto the GPU once', async () => {
  expect(await picturesOf(await loadMade('player/remaster/player-lod.glb'))).toEqual(
    await picturesOf(player),
  );
});

describe.each(bodies)('%s', (file, mostTriangles) => {
  let meshes: SkinnedMesh[];
  // The file is loaded in a hook because the tests of a `describe` are collected without waiting
  // for promises. `meshes` is therefore empty until the tests run and can't be used to list them.
  beforeAll(async () => {
    meshes = skinnedIn((await loadMade(file)).scene);
  });

  it('has the parts that dressing looks for, body first', () => {
    // Compares names and order at once. The tests that take `[main, head]` or `[main, , , glove]`
    // from the list rest on this order.
    expect(meshes.map(({ name }) => name)).toEqual([
      'mesh_main',
      'mesh_head',
      'mesh_hair',
      'mesh_glove',
      'mesh_boot',
    ]);
  });

  it('keeps to its triangles', () => {
    const count = meshes.reduce((sum, { geometry }) => sum + geometry.index!.count / 3, 0);
    expect(count).toBeLessThanOrEqual(mostTriangles);
  });

  it('stands on the one rig that worn things share', () => {
    // The first mesh of the remastered player is the measure for all the bodies. Corners refer to
    // bones by their number in the list, so the names have to agree in order, too.
    const reference = skinnedIn(player.scene)[0].skeleton;
    for (const { skeleton, bindMatrix } of meshes) {
      expect(skeleton.bones.map(({ name }) => name)).toEqual(reference.bones.map(({ name }) => name));
      // `identity()` changes the matrix it is called on, hence the clone: the bind matrix must be
      // the identity.
      expect(bindMatrix.elements).toEqual(bindMatrix.clone().identity().elements);
      skeleton.boneInverses.forEach((inverse, index) => {
        inverse.elements.forEach((value, element) => {
          // Five digits allow a difference of less than 0.000005, enough for rounding but not for
          // a bone that has moved.
          expect(value).toBeCloseTo(reference.boneInverses[index].elements[element], 5);
        });
      });
    }
  });

  it('keeps the head in the face quarter, and skin and cloth in their halves', () => {
    const [main, head] = meshes.map(({ geometry }) => geometry.attributes.uv);
    // Every corner of the head has to lie in the quarter with u below 0.5 and v above 0.5.
    // `mouthSeen` counts on that when it subtracts half a picture from the height.
    for (let v = 0; v < head.count; v++) {
      expect(head.getX(v)).toBeLessThan(0.5);
      expect(head.getY(v)).toBeGreaterThan(0.5);
    }
    // For the body it is enough that both halves are in use. The test about hands and shirt tells
    // cloth from skin by u above 0.5.
    const across = Array.from({ length: main.count }, (_, v) => main.getX(v));
    expect(across.some(u => u < 0.5) && across.some(u => u > 0.5)).toBe(true);
  });
});

/**
 * Lengths in seconds; `null` asks just that the clip is there. Three digits are compared, so a
 * difference below 0.0005 passes: a clip of 1/6 s fits 0.1667.
 */
const clipLengths: Record<string, number | null> = {
  idle: null, idle_with_ball: null, random_challenge: null, boss_challenge: null, player_no_medal: null, player_streak: null,
  st_ready: null, st_shoot_00: 3, st_shoot_01: 3, st_shoot_02: 3, st_shoot_timeup_l: 3, st_shoot_gkside: 2, st_shoot_gkside_timeup: 2,
  gk_ready: 0.6667, gk_save_middle_l_nb: 0.8, gk_save_middle_r_nb: 0.8, gk_save_up_nb: 0.8, gk_save_down_nb: 0.8,
  gk_takeoff_135_nb: 0.2, gk_takeoff_45_nb: 0.2, gk_takeoff_90_nb: 0.2, gk_flyup_135_nb: 0.1667, gk_flyup_45_nb: 0.1667, gk_fly_90_nb: 0.1667,
  gk_flydown_135_nb: 0.2, gk_flydown_45_nb: 0.2, gk_landing_135_nb: 0.5, gk_landing_45_nb: 0.5, gk_landing_90_nb: 0.5667, gk_roll_135_nb: 0.8, gk_roll_45_nb: 0.8,
  gk_save_middle_wb: 0.3, gk_flyup_135_wb: 0.1667, gk_flyup_45_wb: 0.1667, gk_fly_90_wb: 0.1667, gk_landing_135_wb: 0.5, gk_landing_45_wb: 0.5, gk_landing_90_wb: 0.5667,
  st_round_win_00: null, st_round_win_01: null, st_round_win_02: null, st_round_win_03: null, st_female_round_win_00: null, st_female_round_win_01: null, st_female_round_win_02: null,
  gk_round_win_00: null, gk_round_win_01: null, gk_round_win_02: null, gk_round_win_03: null, player_round_lose_00: null, player_round_lose_01: null, player_round_lose_02: null,
  game_win_00: null, game_win_01: null, game_lose_00: null, trainning_succeed: null, buy_succeed: null,
  player_showup00: null, player_showup01: null, player_showup03: null, player_showup04: null, player_showup_challenge00: null, player_showup_challenge01: null,
  player_walkinto_fight: 2.4, player_run_away: 2.1,
}; // biome-ignore format: a table

describe('clips', () => {
  it.each(Object.entries(clipLengths))('%s is there and as long as the game expects', (name, length) => {
    const clip = player.animations.find(known => known.name === name);
    expect(clip).toBeDefined();
    if (length !== null) expect(clip!.duration).toBeCloseTo(length, 3);
  });

  it('moves the hips and never the root, so that code alone places a figure', () => {
    // The name goes along as the message, so that a failure tells which clip it was.
    for (const { name, tracks } of player.animations) {
      expect(
        tracks.map(track => track.name),
        name,
      ).toContain('Bip01_Pelvis.position');
      // The dot matters: `Bip01.` fits tracks of the root itself, while `Bip01_Pelvis.position`
      // goes on with an underscore and passes.
      expect(
        tracks.some(track => track.name.startsWith('Bip01.')),
        name,
      ).toBe(false);
    }
  });

  // Each row holds the clip, the time of the contact and the centre of the ball. When a strike is
  // timed anew, its row has to follow.
  it.each([
    ['st_shoot_00', 1.504, [0.513, 0.163, 4.007]],
    ['st_shoot_01', 1.54, [0.513, 0.163, 4.007]],
    ['st_shoot_02', 1.504, [0.513, 0.163, 4.007]],
    ['st_shoot_timeup_l', 1.5, [0.513, 0.163, 4.007]],
    ['st_shoot_gkside', 0.421, [0.076, 0.163, 1.733]],
    ['st_shoot_gkside_timeup', 0.408, [0.076, 0.163, 1.733]],
  ] as const)('in %s the boot meets the ball at %s s, to the centimetre', (clip, contact, ball) => {
    const show = poser(player, player.animations);
    const boot = skinnedIn(player.scene).find(({ name }) => name === 'mesh_boot')!;
    const centre = new Vector3(...ball);
    show(clip, contact);
    // The centre of the ball lies 0.163 above the ground. The boot's surface may come 0.007 nearer
    // to the centre than that or stay 0.007 farther off.
    expect(nearest(boot, centre, -1)).toBeGreaterThan(0.156);
    expect(nearest(boot, centre, -1)).toBeLessThan(0.17);
    show(clip, contact - 0.05);
    // Shortly before, the boot must still be clearly away. Otherwise a foot that merely rests
    // beside the ball would pass.
    expect(nearest(boot, centre, -1)).toBeGreaterThan(0.2);
  });

  it.each([
    ['idle_with_ball', [-0.347, 0.163, 0.665]],
    ['random_challenge', [-0.347, 0.163, 0.649]],
  ] as const)('in %s the sole rests on the ball all the time', (clip, ball) => {
    const show = poser(player, player.animations);
    const boot = skinnedIn(player.scene).find(({ name }) => name === 'mesh_boot')!;
    for (const time of [0, 1.1, 2.3, 3.7]) {
      show(clip, time);
      // Here the distance to the centre may differ from 0.163 by less than a centimetre either
      // way, so the sole neither sinks into the ball nor floats above it.
      expect(Math.abs(nearest(boot, new Vector3(...ball), -1) - 0.163)).toBeLessThan(0.01);
    }
  });

  it('arms held high end far above the ears', () => {
    // Shortly after the key at 0.4, which has the arms high.
    poser(player, player.animations)('game_win_01', 0.45);
    const heightOf = (bone: string) => player.scene.getObjectByName(bone)!.getWorldPosition(new Vector3()).y;
    for (const side of ['L', 'R'])
      expect(heightOf(`Bip01_${side}_Finger1`)).toBeGreaterThan(heightOf('Bip01_Head') + 0.45);
  });

  it.each(['player_round_lose_00', 'player_round_lose_01', 'player_round_lose_02', 'game_lose_00'])(
    'in %s the face stays in view, at a height that the camera sees',
    clip => {
      const show = poser(player, player.animations);
      const head = player.scene.getObjectByName('Bip01_Head')!;
      for (let time = 0; time < 3; time += 0.2) {
        show(clip, time);
        // The direction has length 1, so -0.5 is a face turned 30 degrees below the horizontal.
        expect(head.getWorldDirection(new Vector3()).y).toBeGreaterThan(-0.5);
        expect(head.getWorldPosition(new Vector3()).y).toBeGreaterThan(0.95);
      }
    },
  );

  it('the corners of the mouth hang in defeat and rise in triumph', () => {
    const show = poser(player, player.animations);
    const face = skinnedIn(player.scene).find(({ name }) => name === 'mesh_head')!;
    const { skinIndex, skinWeight } = face.geometry.attributes;
    const mouth = face.skeleton.bones.findIndex(({ name }) => name === 'Bone004');
    // Takes the corners that hang on the mouth's bone with more than 0.9 of their weight, in
    // whichever of the four slots it stands. Those follow the bone almost alone, so their height
    // shows what it does.
    const corners = Array.from({ length: skinIndex.count }, (_, v) => v).filter(v =>
      [0, 1, 2, 3].some(k => skinIndex.getComponent(v, k) === mouth && skinWeight.getComponent(v, k) > 0.9),
    );
    // Makes sure that the mean below rests on several corners. With none at all `reduce` would
    // throw and hide the real cause.
    expect(corners.length).toBeGreaterThan(3);
    const head = player.scene.getObjectByName('Bip01_Head')!;
    const heightIn = (clip: string, time: number) => {
      show(clip, time);
      const heights = corners.map(v => {
        const point = face.getVertexPosition(v, new Vector3()).applyMatrix4(face.matrixWorld);
        // Measured in the space of the head, so that a bowed head or a crouch doesn't pass for a
        // hanging mouth.
        return head.worldToLocal(point).y;
      });
      return heights.reduce((sum, y) => sum + y) / heights.length;
    };
    // The mouth in `idle` is the measure: in defeat the corners have to lie more than 0.02 below
    // it, in triumph more than 0.005 above.
    const painted = heightIn('idle', 0);
    for (const clip of [
      'player_round_lose_00',
      'player_round_lose_01',
      'player_round_lose_02',
      'game_lose_00',
    ])
      expect(heightIn(clip, 2.9)).toBeLessThan(painted - 0.02);
    expect(heightIn('game_win_01', 0.4)).toBeGreaterThan(painted + 0.005);
  });

  it.each(['player', 'player-lod'])('the blank face of the unknown opponent has no nose: %s', async file => {
    const { scene } = await loadMade(`player/remaster/${file}.glb`);
    const { geometry } = skinnedIn(scene).find(({ name }) => name === 'mesh_head')!;
    const middleOfFace = new Vector3(0, 1.53, 1);
    // Sends a ray from in front of the face straight back and takes the first hit. The geometry
    // goes into a plain mesh, so no pose plays a part.
    const depthOf = (shape: BufferGeometry) =>
      new Raycaster(middleOfFace, new Vector3(0, 0, -1)).intersectObject(new Mesh(shape))[0].distance;
    const sunk = depthOf(withoutNose(geometry)) - depthOf(geometry);
    expect(sunk).toBeGreaterThan(0.02);
    // The upper limit matters as well: the nose is to be flattened, not turned into a dent.
    expect(sunk).toBeLessThan(0.05);
  });

  it.each(unknownOutfit.map(([id]) => id))(
    'the body of the unknown opponent can move what it wears: %s',
    async id => {
      const { scene } = await loadMade('player/remaster/player-lod.glb');
      const [{ skeleton }] = skinnedIn(scene);
      const item = new WornItem(
        { id } as ItemModelEntry,
        await loadMade(`items/${itemCategoryOf(id)}/${id}.glb`),
      );
      item.attachParts(scene, 'boy');
      // The loop below would pass without checking a thing if the item had no parts.
      expect(item.parts.length).toBeGreaterThan(0);
      // `toBe` asks for the very same skeleton object, not an equal one: this way the parts move
      // with the body without being posed themselves.
      for (const part of item.parts) expect(part.skeleton).toBe(skeleton);
    },
  );

  /** The mouth in front, and by how much. */
  const mouthSeen = () => {
    const face = skinnedIn(player.scene).find(({ name }) => name === 'mesh_head')!;
    const head = player.scene.getObjectByName('Bip01_Head')!;
    const { uv } = face.geometry.attributes;
    // Where the middle of each mouth lies in the picture, in pixels. The rows count from the half
    // of the picture that holds the head, so a corner with v = 0.5 is at row 0.
    const middles = { painted: [256, mouthRow], open: [256, openMouthRow], gasp: [gaspColumn, openMouthRow] };
    const mouths = Object.entries(middles).map(([mouth, [x, y]]) => {
      const farFrom = (v: number) =>
        Math.hypot(uv.getX(v) * pictureSize - x, uv.getY(v) * pictureSize - pictureSize / 2 - y);
      // The corner nearest to that middle on the picture stands for the whole mouth. The choice
      // doesn't depend on the pose, but the place worked out from it does.
      const nearest = Array.from({ length: uv.count }, (_, v) => v).reduce((best, v) =>
        farFrom(v) < farFrom(best) ? v : best,
      );
      const point = face.getVertexPosition(nearest, new Vector3()).applyMatrix4(face.matrixWorld);
      return { mouth, z: head.worldToLocal(point).z };
    });
    // The mouth that lies farthest forward in the space of the head is the one that is seen. Its
    // lead over the second tells how clearly.
    const [first, second] = mouths.sort((a, b) => b.z - a.z);
    return { mouth: first.mouth, ahead: first.z - second.z };
  };

  it.each([
    ['idle', 0, 'painted'],
    ['player_round_lose_00', 1.1, 'painted'],
    ['st_round_win_00', 0.7, 'open'],
    ['player_round_lose_00', 0.5, 'gasp'],
  ] as const)('in %s at %s s the %s mouth is seen and no other', (clip, time, seen) => {
    poser(player, player.animations)(clip, time);
    const { mouth, ahead } = mouthSeen();
    expect(mouth).toBe(seen);
    // A lead of more than 2 mm is asked for, since two mouths at almost the same depth would show
    // through each other.
    expect(ahead).toBeGreaterThan(0.002);
  });

  it('clips of an earlier pack, which only turn the bones of the face, bring out no other mouth', () => {
    // Earlier tests leave the shared player in some pose, so the bones go back to the one they
    // were bound in.
    skinnedIn(player.scene)[0].skeleton.pose();
    for (const [bone, turns] of [
      ['Bone006', [-6, 4.5]],
      ['Bone007', [1.95]],
    ] as const) {
      for (const degrees of turns) {
        player.scene.getObjectByName(bone)!.rotation.set((degrees * Math.PI) / 180, 0, 0);
        player.scene.updateMatrixWorld(true);
        expect(mouthSeen().mouth).toBe('painted');
        // Turned back before the next try, so that each turn is tested alone.
        player.scene.getObjectByName(bone)!.rotation.set(0, 0, 0);
      }
    }
  });

  it.each(['idle', 'player_streak', 'idle_with_ball'])('in %s no hand goes into the shirt', clip => {
    const show = poser(player, player.animations);
    const [main, , , glove] = skinnedIn(player.scene);
    const { position, uv } = main.geometry.attributes;
    // Seen from within, too.
    (main.material as MeshStandardMaterial).side = DoubleSide;
    // The trunk is the cloth half of the picture within 0.24 of the middle, judged in the unposed
    // shape. This leaves out the sleeves, which may well lie between trunk and hand.
    const isTrunk = (v: number) => uv.getX(v) > 0.5 && Math.abs(position.getX(v)) < 0.24;
    const placeOf = (bone: string) => player.scene.getObjectByName(bone)!.getWorldPosition(new Vector3());
    for (const time of [0, 1.5, 4, 5]) {
      show(clip, time);
      const [low, high] = [placeOf('Bip01_Pelvis'), placeOf('Bip01_Spine1')];
      // One corner in forty is enough to find a hand in the shirt and keeps the number of rays
      // small.
      for (let v = 0; v < glove.geometry.attributes.position.count; v += 40) {
        const hand = glove.getVertexPosition(v, new Vector3());
        // The point at the hand's height on the line from the pelvis to the spine. For a hand
        // below the pelvis or above that spine bone the factor leaves 0 to 1 and the line simply
        // goes on.
        const middle = low.clone().lerp(high, (hand.y - low.y) / (high.y - low.y));
        const ray = new Raycaster(middle, hand.clone().sub(middle).normalize());
        const cloth = ray.intersectObject(main).find(({ face }) => isTrunk(face!.a));
        // Seen from the middle of the trunk, the cloth has to come before the hand. Where the ray
        // meets no cloth the distance counts as 0 and the hand passes, as there is no shirt at
        // that height to go into.
        expect(cloth?.distance ?? 0, `${time} s`).toBeLessThan(hand.distanceTo(middle));
      }
    }
  });

  it.each(['st_shoot_00', 'st_round_win_01', 'idle', 'player_walkinto_fight'])(
    'in %s no foot slides',
    clip => {
      const show = poser(player, player.animations);
      const { duration } = player.animations.find(({ name }) => name === clip)!;
      const toes = ['L', 'R'].map(side => player.scene.getObjectByName(`Bip01_${side}_Toe0`) as Bone);
      // Thirty moments a second: a clip of 2.4 s gives 72, from 0 to 71/30.
      const places = Array.from({ length: Math.floor(duration * 30) }, (_, frame) => {
        show(clip, frame / 30);
        return toes.map(toe => toe.getWorldPosition(new Vector3()));
      });
      // As the first place is cut off, `frame` is the index of the moment before `now` in the
      // whole list.
      places.slice(1).forEach((now, frame) => {
        now.forEach((place, side) => {
          const before = places[frame][side];
          // Counts just while the toe is below 0.0365 in both moments, so a foot that is lifted or
          // set down may move freely. One on the ground may shift by less than 0.012 in a frame.
          if (Math.max(place.y, before.y) < 0.0365) expect(place.distanceTo(before)).toBeLessThan(0.012);
        });
      });
    },
  );
});

it('the celebration library holds all 48 motions on the same bones', async () => {
  const { animations } = await loadMade('celebrations/clips/celebrations.glb');
  // The set drops doubled names, so 48 stands for different motions.
  expect(new Set(animations.map(({ name }) => name)).size).toBe(48);
  for (const { tracks } of animations) {
    // A track is named after its bone, then a dot and the property. A name that the player lacks
    // would move nothing.
    for (const { name } of tracks) expect(player.scene.getObjectByName(name.split('.')[0])).toBeDefined();
  }
});

it('in no celebration a hand goes into the legs', async () => {
  const { animations } = await loadMade('celebrations/clips/celebrations.glb');
  // The clips come from a file of their own but play on the player, which works because tracks
  // find their bones by name.
  const show = poser(player, animations);
  const placeOf = (bone: string) =>
    player.scene.getObjectByName(`Bip01_${bone}`)!.getWorldPosition(new Vector3());
  // Gathers the clips that fail instead of stopping at the first, so that one run names them all.
  const pierced = animations.filter(({ name, duration }) => {
    for (let time = 0; time < duration; time += 0.1) {
      show(name, time);
      const thighs = ['L', 'R'].map(side => new Line3(placeOf(`${side}_Thigh`), placeOf(`${side}_Calf`)));
      const fingers = ['L_Hand', 'L_Finger11', 'R_Hand', 'R_Finger11'].map(placeOf);
      for (const finger of fingers) {
        // `true` keeps the nearest point between hip and knee. Without it a hand below the knee
        // would be measured against a thigh that is longer than it is.
        const near = thighs.map(thigh => thigh.closestPointToPoint(finger, true, new Vector3()));
        if (near.some(point => point.distanceTo(finger) < 0.13)) return true;
      }
    }
    return false;
  });
  expect(pierced.map(({ name }) => name)).toEqual([]);
});

it('a yawn has its eyes as shut as a blink', async () => {
  const { animations } = await loadMade('celebrations/clips/celebrations.glb');
  const show = poser(player, animations);
  const lidsAt = (time: number) => {
    show('lazy_wave', time);
    // The lids turn about x, and a quaternion holds the sine of half the angle: the 0.034 of
    // `lidsBone` gives about 0.017, well over the 0.01 asked for below.
    return player.scene.getObjectByName('Bone007')!.quaternion.x;
  };
  const [open, blink, yawn] = [0.5, 1, 2.8].map(lidsAt);
  expect(blink - open).toBeGreaterThan(0.01);
  expect(yawn).toBeCloseTo(blink, 3);
});

it('the market figure brings its own two clips', async () => {
  const { animations } = await loadMade('player/market/player.glb');
  expect(animations.map(({ name }) => name)).toEqual(['lobby_market_watch', 'lobby_market_tie']);
});

describe('data made from the rig', () => {
  it('the keeper that the ball meets is the keeper that is drawn', () => {
    // Compares the text, which is exact to the last digit and to the order of the fields, and a
    // failure doesn't print the whole table. After a change to the rig or to a keeper clip the
    // saved data has to be made anew.
    expect(JSON.stringify(keeperClipTable(rigPose)) === JSON.stringify(keeperShapeClips)).toBe(true);
  });

  it('the training run is the one that the rig runs', () => {
    expect(JSON.stringify(trainingRun()) === JSON.stringify(savedRun)).toBe(true);
  });
});

it.each(['kit-001', 'kit-006', 'kit-022'])('%s can be put on the player', async id => {
  const [kit, player] = await Promise.all([
    loadMade(`items/kit/${id}.glb`),
    loadMade('player/remaster/player.glb'),
  ]);
  // A kit has to be a single skinned mesh; anything beyond it lands in `more` and fails.
  const [layer, ...more] = skinnedIn(kit.scene);
  const body = skinnedIn(player.scene)[0];
  expect(more).toEqual([]);
  expect(layer.name).toBe('layer_cloth');
  expect((layer.material as MeshStandardMaterial).map).toBeInstanceOf(Texture);
  expect(layer.skeleton.bones.map(({ name }) => name)).toEqual(body.skeleton.bones.map(({ name }) => name));
  // Compared exactly, unlike the rigs of the bodies, where rounding is allowed.
  expect(layer.skeleton.boneInverses).toEqual(body.skeleton.boneInverses);
});
