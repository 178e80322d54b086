import {
  BoxGeometry,
  Float32BufferAttribute,
  MeshStandardMaterial,
  ShaderChunk,
  ShaderLib,
  SkinnedMesh,
  Vector3,
} from 'three';
import { expect, it } from 'vitest';
import { addGoldenGlow, glowingShape } from './golden-glow.ts';

it('surrounds a box with an outline that is inside out and has no gap at the edges', () => {
  const box = new BoxGeometry(2, 2, 2);
  for (const name of ['skinIndex', 'skinWeight'])
    box.setAttribute(name, new Float32BufferAttribute(new Float32Array(24 * 4), 4));
  const { attributes, index } = glowingShape([new SkinnedMesh(box)]);
  const vector = (name: string, corner: number) =>
    new Vector3().fromBufferAttribute(attributes[name], corner);
  const moved = (corner: number) => vector('position', corner).add(vector('normal', corner));
  const outline = Array.from(index!.array).filter(corner => attributes.outline.getX(corner) === 1);
  expect(outline).toHaveLength(box.index!.count);
  expect(
    new Set(
      outline.map(corner =>
        moved(corner)
          .toArray()
          .map(part => part.toFixed(3))
          .join(),
      ),
    ).size,
  ).toBe(8);
  for (let first = 0; first < outline.length; first += 3) {
    const [a, b, c] = outline.slice(first, first + 3).map(moved);
    const facing = b.clone().sub(a).cross(c.clone().sub(a));
    expect(facing.dot(a)).toBeLessThan(0);
  }
});

it('sets the place of each corner only once, as some phones’ drivers need it', () => {
  const material = new MeshStandardMaterial();
  addGoldenGlow(material);
  const shader = { ...ShaderLib.standard };
  material.onBeforeCompile(shader as never, null as never);
  const code = shader.vertexShader.replace('#include <project_vertex>', ShaderChunk.project_vertex);
  expect(code.match(/gl_Position =/g)).toHaveLength(1);
  expect(code).toContain('vOutline = outline;');
});
