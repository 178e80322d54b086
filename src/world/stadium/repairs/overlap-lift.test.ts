/*
 * Lays textured squares and a box into shared planes, runs the lift on them and checks which
 * surfaces moved, how far, and on which vertices. A last test covers the polygon helpers on their
 * own.
 */
import { BoxGeometry, Group, Mesh, MeshBasicMaterial, type Object3D, PlaneGeometry, Texture } from 'three';
import { describe, expect, it } from 'vitest';
import { liftCoplanarOverlapsAsync } from './overlap-lift.ts';
import { clipPolygon, polygonArea } from './polygons.ts';

const pictures = [new Texture(), new Texture(), new Texture()];

/** A square lying flat, its picture spread over it. */
const flat = (size: number, height: number, picture = 0, x = 0) => {
  // Turned about x so that the square faces upwards.
  const square = new Mesh(
    new PlaneGeometry(size, size).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({ map: pictures[picture] }),
  );
  square.position.set(x, height, 10);
  return square;
};
const heights = (root: Object3D) =>
  root.children.map(child => {
    const { geometry, position } = child as Mesh;
    const { index, attributes } = geometry;
    // Goes through the index, because a moved surface may use new vertices, and adds the mesh's
    // own height.
    return attributes.position.getY(index!.getX(0)) + position.y;
  });

const lift = (root: Object3D) => liftCoplanarOverlapsAsync(root, async () => {}, 0);

describe('surfaces in one plane', () => {
  it.each<[string, Mesh[], number[]]>([
    [
      'the smaller one of two moves towards the middle of the stadium',
      [flat(1, 5, 1), flat(4, 5)],
      [4.978, 5],
    ],
    ['of two alike the later one moves', [flat(2, 5), flat(2, 5, 1)], [5, 4.978]],
    [
      'the ground is moved but little, layer by layer',
      [flat(4, 0), flat(2, 0, 1), flat(1, 0, 2)],
      [0, 0.003, 0.0045],
    ],
    ['the same picture in the same place flickers against nothing', [flat(2, 5), flat(2, 5)], [5, 5]],
    ['a sliver is not worth a move', [flat(2, 5), flat(2, 5, 1, 1.96)], [5, 5]],
    ['what lies a centimetre apart is left alone', [flat(2, 5), flat(1, 5.01, 1)], [5, 5.01]],
  ])('%s', async (_, squares, expected) => {
    const root = new Group().add(...squares);
    // Counts the squares whose expected height differs from where they start, so it has to run
    // before the lift.
    const moved = expected.filter((height, place) => Math.abs(height - squares[place].position.y) > 1e-6);
    expect(await lift(root)).toBe(moved.length);
    heights(root).forEach((height, place) => {
      // Three digits allow an error of 0.0005, fine enough to tell 0.003 from 0.0045.
      expect(height).toBeCloseTo(expected[place], 3);
    });
  });

  it('moves a surface on corners of its own', async () => {
    const box = new Mesh(new BoxGeometry(1, 1, 1), new MeshBasicMaterial({ map: pictures[1] }));
    // Puts the top of the box at 5, level with the square.
    box.position.set(0, 4.5, 10);
    const before = box.geometry.attributes.position.count;
    expect(await lift(new Group().add(box, flat(4, 5)))).toBe(1);
    const { position, uv } = box.geometry.attributes;
    // The top's two triangles share four corners, so 24 vertices become 28.
    expect([position.count, uv.count]).toEqual([before + 4, before + 4]);
    // The first 24 vertices still reach 0.5, so the face moved on the added ones and the sides
    // kept theirs.
    expect(Math.max(...Array.from({ length: before }, (_, vertex) => position.getY(vertex)))).toBe(0.5);
  });

  it('cuts polygons whichever way round they run', () => {
    const square = (x: number, y: number): [number, number][] => [
      [x, y],
      [x + 2, y],
      [x + 2, y + 2],
      [x, y + 2],
    ];
    // The squares share the region from 1 to 2 on both axes, an area of 1.
    expect(polygonArea(clipPolygon(square(0, 0), square(1, 1).reverse()))).toBeCloseTo(1);
    expect(clipPolygon(square(0, 0), square(5, 5))).toEqual([]);
  });
});
