/*
 * Builds small stadiums out of boxes, runs the refit on them and compares world sizes before and
 * after. The far goal is a turned and scaled copy of the near blocks, so the right result is known
 * exactly.
 */
import {
  Box3,
  BoxGeometry,
  type BufferGeometry,
  Group,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  Vector3,
} from 'three';
import { describe, expect, it } from 'vitest';
import { goalNetFit, refitGoalNetAsync } from './net-refit.ts';

const { width, top, depth } = goalNetFit.nearNet;
const mesh = (material: string, geometry: BufferGeometry) =>
  new Mesh(geometry, new MeshBasicMaterial({ name: material }));

/** A block of the match goal, and its twin at the far end, made larger than it should be. */
const block = (size: [number, number, number], middle: [number, number, number], scale = 1) => {
  // Three segments a side make 108 triangles a box, enough corners for the median, which wants
  // more than 20 ratios.
  const nearOne = new BoxGeometry(...size, 3, 3, 3).translate(...middle);
  // Turning puts the depth behind the far line, and scaling before the shift makes the goal grow
  // from that line.
  const farOne = nearOne.clone().rotateY(Math.PI).scale(scale, scale, scale).translate(0, 0, goalNetFit.line);
  return { nearOne, farOne };
};

const stadium = (scale: number, ...others: Mesh[]) => {
  const post = block([0.2, top, 0.2], [3.5, top / 2, 0], scale);
  // At scale 1.2 the far stay begins 1.86 behind the line, beyond `front`, so only its likeness to
  // the near one can claim it.
  const stay = block([0.1, 0.1, 0.5], [-3.5, 1, -1.8], scale);
  // Only the far net is added: a net at the near goal would make `measureNet` give up.
  const net = block([width, top, depth], [0, top / 2, -depth / 2], scale);
  return new Group().add(
    mesh('mat_main2', post.nearOne),
    mesh('mat_main2', post.farOne),
    mesh('mat_main2', stay.nearOne),
    mesh('mat_main2', stay.farOne),
    mesh('mat_net', net.farOne),
    ...others,
  );
};

const sizeOf = (node: Object3D) => new Box3().setFromObject(node, true).getSize(new Vector3());

const refit = (root: Object3D) => refitGoalNetAsync(root, async () => {}, 0);

describe('far goal', () => {
  it('takes the size of the match goal, frame and stays with it', async () => {
    // The flag stands inside the room but matches nothing; the hoarding has no corner in it.
    const flag = mesh('mat_main2', new BoxGeometry(0.1, 1, 0.1).translate(5, 0.5, goalNetFit.line + 3));
    const hoarding = mesh('mat_main2', new BoxGeometry(20, 1, 0.2).translate(0, 0.5, goalNetFit.line + 2.5));
    const root = stadium(1.2, flag, hoarding);
    const [flagBefore, hoardingBefore] = [sizeOf(flag), sizeOf(hoarding)];
    const change = await refit(root);
    for (const scale of change!.scale) expect(scale).toBeCloseTo(1.2, 2);
    const [, post, nearStay, stay, net] = root.children;
    expect(sizeOf(net).distanceTo(new Vector3(width, top, depth))).toBeLessThan(0.01);
    expect(sizeOf(post).y).toBeCloseTo(top, 2);
    expect(sizeOf(stay).distanceTo(sizeOf(nearStay))).toBeLessThan(0.01);
    expect([sizeOf(flag), sizeOf(hoarding)]).toEqual([flagBefore, hoardingBefore]);
  });

  it.each([
    ['right within 5 %', stadium(1.04)],
    ['missing', new Group().add(mesh('mat_net', new BoxGeometry(7, 3, 2)))],
  ])('stays as it is when it is %s, but its net is still kept off the frame', async (_, root) => {
    // A scale of 1.04 is within `same`, and a net around the origin begins too far before the far
    // line to be measured.
    expect(await refit(root)).toBeNull();
    expect((root.children.at(-1) as Mesh).material).toMatchObject({
      polygonOffset: true,
      polygonOffsetUnits: -1,
    });
  });
});
