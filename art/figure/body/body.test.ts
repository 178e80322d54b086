// The tools that bodies and worn things are made with.
import { expect, it } from 'vitest';
import { cross, dot, type Mesh, normalAt, positionAt, subtract, unit } from '../../tools/mesh.ts';
import { pixelsOfSvg, svg } from '../../tools/picture.ts';
import { eyes } from '../picture/eyes.ts';
import { ownEyes, ownMouth } from '../picture/face.ts';
import { mouth } from '../picture/mouth.ts';
import { bodyMeshes } from './body.ts';
import { boots } from './boot.ts';
import { hands } from './hand.ts';

const pieces: [string, Mesh][] = [
  ...(['boy', 'girl', 'market'] as const).flatMap(kind =>
    [true, false].flatMap(fine =>
      Object.entries(bodyMeshes(kind, fine)).map(([name, mesh]): [string, Mesh] => [
        `${kind}'s ${fine ? 'fine' : 'low'} ${name}`,
        mesh,
      ]),
    ),
  ),
  ['a mitten with a cuff', hands({ puff: 0.01, mitten: true, cuff: { long: 0.12, flare: 0.02 } })],
  ['a high boot', boots({ shaft: 0.34, studs: false, puff: 0.006, toe: 0.03 })],
];

it('no piece is inside out, and each is lit from the side that is seen', () => {
  for (const [name, mesh] of pieces) {
    let volume = 0;
    let [agreeing, area] = [0, 0];
    for (let t = 0; t < mesh.triangles.length; t += 3) {
      const corners = mesh.triangles.slice(t, t + 3);
      const [a, b, c] = corners.map(v => positionAt(mesh, v));
      const face = cross(subtract(b, a), subtract(c, a));
      volume += face[2] * (a[2] + b[2] + c[2]);
      area += Math.hypot(...face);
      if (corners.some(v => dot(normalAt(mesh, v), unit(face)) > 0.2)) agreeing += Math.hypot(...face);
    }
    expect(volume, name).toBeGreaterThan(0);
    expect(agreeing / area, name).toBeGreaterThan(0.98);
  }
});

it.each(['boy', 'girl'] as const)("the %s's eyes and mouth lie where the game erases them", async kind => {
  for (const [drawing, left, right, top, bottom] of [
    [eyes(ownEyes[kind]), 132, 380, 72, 180],
    [mouth(ownMouth[kind]), 196, 314, 198, 244],
  ] as const) {
    const pixels = await pixelsOfSvg(svg({ width: 512, height: 512 }, drawing));
    const painted = [...Array(512 * 512).keys()].filter(pixel => pixels[pixel * 4 + 3] > 8);
    const outside = painted.filter(
      pixel => pixel % 512 < left || pixel % 512 >= right || pixel < top * 512 || pixel >= bottom * 512,
    );
    expect(painted.length).toBeGreaterThan(200);
    expect(outside.length).toBe(0);
  }
});
