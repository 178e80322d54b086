// Triangles into pixels, for the photographs of photo.ts.
import {
  Box3,
  Matrix3,
  Matrix4,
  type Mesh,
  type MeshStandardMaterial,
  SkinnedMesh,
  SRGBColorSpace,
  type Texture,
  Vector3,
} from 'three';
import { toLinear } from './colour.ts';
import type { Size } from './picture.ts';

export type Pixels = Size & { data: Uint8Array };

/** Numbers a corner: its place in the world, the way it faces, its place in the picture, its colour. */
export const stride = 11;
export type Shape = { corners: Float32Array; triangles: ArrayLike<number>; material: MeshStandardMaterial };

/** A mesh as it stands and is posed just now. */
export const shapeOf = (mesh: Mesh): Shape => {
  const { position, normal, uv, color, skinIndex, skinWeight } = mesh.geometry.attributes;
  const skeleton = mesh instanceof SkinnedMesh ? mesh.skeleton : undefined;
  const moves = skeleton?.bones.map((bone, k) =>
    new Matrix4().multiplyMatrices(bone.matrixWorld, skeleton.boneInverses[k]),
  );
  const corners = new Float32Array(position.count * stride).fill(1);
  const [move, turn, vector] = [mesh.matrixWorld.clone(), new Matrix3(), new Vector3()];
  for (let index = 0; index < position.count; index++) {
    if (moves) {
      move.elements.fill(0);
      for (let k = 0; k < 4; k++) {
        const weight = skinWeight.getComponent(index, k);
        const bone = moves[skinIndex.getComponent(index, k)].elements;
        for (let e = 0; e < 16; e++) move.elements[e] += bone[e] * weight;
      }
    }
    const at = index * stride;
    vector.fromBufferAttribute(position, index).applyMatrix4(move).toArray(corners, at);
    if (normal)
      vector
        .fromBufferAttribute(normal, index)
        .applyMatrix3(turn.setFromMatrix4(move))
        .normalize()
        .toArray(corners, at + 3);
    if (uv) corners.set([uv.getX(index), uv.getY(index)], at + 6);
    if (color) vector.fromBufferAttribute(color, index).toArray(corners, at + 8);
  }
  const triangles = mesh.geometry.index?.array ?? Array.from({ length: position.count }, (_, index) => index);
  return { corners, triangles, material: mesh.material as MeshStandardMaterial };
};

/** With the shares of the first two corners; the third has the rest. */
type Spot = (pixel: number, depth: number, first: number, second: number) => void;

/** Calls back for every pixel of a triangle; points are x, y in pixels and 1 / depth. */
export const fill = ({ width, height }: Size, a: Vector3, b: Vector3, c: Vector3, spot: Spot) => {
  const area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
  if (Math.abs(area) < 1e-9) return;
  const left = Math.max(0, Math.floor(Math.min(a.x, b.x, c.x)));
  const right = Math.min(width - 1, Math.max(a.x, b.x, c.x));
  const bottom = Math.min(height - 1, Math.max(a.y, b.y, c.y));
  for (let y = Math.max(0, Math.floor(Math.min(a.y, b.y, c.y))); y <= bottom; y++) {
    for (let x = left; x <= right; x++) {
      const px = x + 0.5;
      const py = y + 0.5;
      const first = ((b.x - px) * (c.y - py) - (b.y - py) * (c.x - px)) / area;
      const second = ((c.x - px) * (a.y - py) - (c.y - py) * (a.x - px)) / area;
      const third = 1 - first - second;
      if (first < 0 || second < 0 || third < 0) continue;
      const near = first * a.z + second * b.z + third * c.z;
      spot(y * width + x, Math.fround(near), (first * a.z) / near, (second * b.z) / near);
    }
  }
};

/** Linear colour and opacity at a place of a picture; white where there is no picture. */
export const texel = (texture: Texture | null | undefined, u: number, v: number, into: Float32Array) => {
  into.fill(texture ? 0 : 1);
  if (!texture) return;
  const { data, width, height } = texture.image as Pixels;
  const flat = texture.colorSpace !== SRGBColorSpace;
  const x = (u - Math.floor(u)) * width - 0.5;
  const y = (v - Math.floor(v)) * height - 0.5;
  const left = Math.floor(x);
  const top = Math.floor(y);
  for (let corner = 0; corner < 4; corner++) {
    const dx = corner & 1;
    const dy = corner >> 1;
    const share = (dx ? x - left : 1 - x + left) * (dy ? y - top : 1 - y + top);
    const at = (((top + dy + height) % height) * width + ((left + dx + width) % width)) * 4;
    for (let k = 0; k < 4; k++)
      into[k] += share * (flat || k === 3 ? data[at + k] / 255 : toLinear[data[at + k]]);
  }
};

/** What the sun sees: everything that lies farther from it is in the shade. */
export const shadowsOf = (shapes: Shape[], sun: Vector3, pixels: number) => {
  const side = new Vector3(0, 1, 0).cross(sun).normalize();
  const up = sun.clone().cross(side);
  const seen = (at: Vector3) => at.set(at.dot(side), at.dot(up), at.dot(sun));
  const places = shapes.map(({ corners }) =>
    Array.from({ length: corners.length / stride }, (_, corner) =>
      seen(new Vector3().fromArray(corners, corner * stride)),
    ),
  );
  const { min, max } = new Box3().setFromPoints(places.flat());
  const scale = (pixels - 8) / Math.max(max.x - min.x, max.y - min.y);
  const onMap = (place: Vector3) =>
    place.set((place.x - min.x) * scale + 4, (place.y - min.y) * scale + 4, 1);
  const nearest = new Float32Array(pixels * pixels).fill(-1e9);
  shapes.forEach(({ triangles }, k) => {
    const mapped = places[k].map(place => onMap(place.clone()));
    for (let t = 0; t < triangles.length; t += 3) {
      const [a, b, c] = [triangles[t], triangles[t + 1], triangles[t + 2]];
      fill({ width: pixels, height: pixels }, mapped[a], mapped[b], mapped[c], (pixel, _, first, second) => {
        const height =
          first * places[k][a].z + second * places[k][b].z + (1 - first - second) * places[k][c].z;
        nearest[pixel] = Math.max(nearest[pixel], height);
      });
    }
  });
  // Looked up from a little off the surface, or a surface would shade itself where the map is coarse.
  const lift = 5 / scale;
  const place = new Vector3();
  return (at: Vector3, out: Vector3): number => {
    const height = seen(place.copy(at).addScaledVector(out, lift)).z + lift * 0.6;
    const { x, y } = onMap(place);
    let sunny = 0;
    for (let dy = -2; dy <= 2; dy++) {
      for (let dx = -2; dx <= 2; dx++) {
        if ((nearest[Math.round(y + dy * 1.6) * pixels + Math.round(x + dx * 1.6)] ?? -1e9) < height) sunny++;
      }
    }
    return sunny / 25;
  };
};
