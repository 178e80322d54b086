/*
 * Draws a fading ribbon along the path of a ball. `record` stores where the ball has been, and
 * `update` ages those samples, drops the old ones and rewrites the mesh so that it faces the
 * camera. Samples, vertices and indexes are allocated once and used again, so `count` alone says
 * how much of them is valid.
 */
import {
  BufferAttribute,
  BufferGeometry,
  DataTexture,
  DynamicDrawUsage,
  LinearFilter,
  Mesh,
  Vector3,
} from 'three';
import { isLowGraphicsPage } from '../../../device/tier.ts';
import { lightMaterial } from './light-material.ts';

const capacity = 48;
const sampleLife = 1.5;
const halfWidth = 0.14;
/** How many metres it is to the next sample. The second comes sooner, so that the ribbon starts at the foot. */
const [firstSpacing, spacing] = [0.01, 0.04];

const up = new Vector3(0, 1, 0);
const right = new Vector3(1, 0, 0);
const tangent = new Vector3();
const side = new Vector3();

/** Bright along the ribbon's middle, dark at its edges. */
const ribbonTexture = () => {
  const texels = Uint8Array.from({ length: 16 * 4 }, (_, channel) => {
    const swell = Math.abs(Math.sin((Math.PI * Math.floor(channel / 4)) / 15));
    return Math.round(Math.min(1, 1.12 * swell ** 1.45) * 255);
  });
  return Object.assign(new DataTexture(texels, 16, 1), { magFilter: LinearFilter, needsUpdate: true });
};

const ribbonGeometry = () => {
  const geometry = new BufferGeometry();
  for (const [name, size] of Object.entries({ position: 3, color: 3, uv: 2 })) {
    const attribute = new BufferAttribute(new Float32Array(capacity * 2 * size), size);
    geometry.setAttribute(name, attribute.setUsage(DynamicDrawUsage));
  }
  // Two triangles join each pair of vertices to the next pair. Sample 3 owns vertices 6 and 7, so
  // its segment is 6, 7, 8 and 7, 9, 8.
  const segment = [0, 1, 2, 1, 3, 2];
  return geometry.setIndex(
    Array.from({ length: capacity - 1 }, (_, place) => segment.map(corner => place * 2 + corner)).flat(),
  );
};

/** The ribbon that shows how a banana ball has curved. */
export class BananaTrack {
  readonly mesh = new Mesh(ribbonGeometry(), lightMaterial({ map: ribbonTexture(), vertexColors: true }));
  count = 0;
  /** The samples, the oldest first. */
  private readonly samples = Array.from({ length: capacity }, () => ({ place: new Vector3(), age: 0 }));

  constructor() {
    // The vertices move on every frame, so bounds worked out once for culling would soon be wrong.
    Object.assign(this.mesh, { name: 'itemfx-banana-track', renderOrder: 4, frustumCulled: false });
    this.mesh.userData.itemFx = true;
    this.clear();
  }

  record(ball: Vector3) {
    const { samples } = this;
    const moved = this.count > 0 ? samples[this.count - 1].place.distanceTo(ball) : Infinity;
    // A ball at rest doesn't renew the newest sample, so the ribbon can age and vanish.
    if (moved <= 1e-4) return;
    // A shorter move shifts the newest sample to the ball instead of adding one. A move of 0.02
    // adds the second sample, but later only shifts the last.
    if (moved >= (this.count === 1 ? firstSpacing : spacing)) {
      while (this.count >= (isLowGraphicsPage() ? capacity / 2 : capacity)) this.dropOldest();
      this.count += 1;
    }
    samples[this.count - 1].place.copy(ball);
    samples[this.count - 1].age = 0;
  }

  update(dt: number, eye: Vector3) {
    const { samples, mesh } = this;
    for (let sample = 0; sample < this.count; sample++) samples[sample].age += dt;
    while (this.count > 0 && samples[0].age >= sampleLife) this.dropOldest();
    // One sample has no direction, and `writeEdge` would divide by zero for it.
    mesh.visible = this.count >= 2;
    if (!mesh.visible) return;
    for (let sample = 0; sample < this.count; sample++) this.writeEdge(sample, eye);
    const { position, color, uv } = mesh.geometry.attributes;
    position.needsUpdate = color.needsUpdate = uv.needsUpdate = true;
    mesh.geometry.setDrawRange(0, (this.count - 1) * 6);
  }

  clear() {
    this.count = 0;
    this.mesh.visible = false;
  }

  private dropOldest() {
    // The dropped sample goes behind the valid ones, where `record` can fill it again.
    this.samples.push(this.samples.shift()!);
    this.count -= 1;
  }

  /** The ribbon turns its flat side to the camera, and is widest and whitest at the ball. */
  private writeEdge(sample: number, eye: Vector3) {
    const { samples, count } = this;
    const { place, age } = samples[sample];
    const { position, color, uv } = this.mesh.geometry.attributes;
    tangent.subVectors(
      samples[Math.min(count - 1, sample + 1)].place,
      samples[Math.max(0, sample - 1)].place,
    );
    if (tangent.lengthSq() < 1e-10) tangent.set(0, 0, -1);
    // Square to both the path and the line of sight. If the camera looks straight along the path
    // this is near zero, and the next lines fall back on `up`, then on `right` for a vertical
    // path.
    side.crossVectors(tangent, side.subVectors(eye, place));
    if (side.lengthSq() < 1e-10) side.crossVectors(tangent, up);
    if (side.lengthSq() < 1e-10) side.crossVectors(tangent, right);
    const along = sample / (count - 1);
    side.setLength(halfWidth * (0.08 + 0.92 * along ** 0.72));
    const light = (1 - age / sampleLife) ** 2 * along ** 0.85;
    for (let edge = 0; edge < 2; edge++) {
      const vertex = sample * 2 + edge;
      position.setXYZ(vertex, place.x + side.x, place.y + side.y, place.z + side.z);
      color.setXYZ(vertex, light, (0.58 + 0.38 * along) * light, (0.04 + 0.34 * along ** 2) * light);
      uv.setXY(vertex, edge, along);
      // Flips to the ribbon's other edge for the second vertex.
      side.negate();
    }
  }
}
