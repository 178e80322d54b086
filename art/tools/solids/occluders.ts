// Finds out quickly whether a ray hits any of many triangles. All baked shade is worked out with it.
import type { Mesh } from '../mesh.ts';

const leafSize = 6;

export class Occluders {
  private readonly corners: Float32Array;
  private readonly bounds: Float32Array;
  private readonly links: Int32Array;
  private readonly order: Uint32Array;
  private readonly stack = new Int32Array(96);
  private nodes = 0;

  constructor(meshes: Mesh[]) {
    const count = meshes.reduce((sum, mesh) => sum + mesh.triangles.length / 3, 0);
    const corners = new Float32Array(count * 9);
    let next = 0;
    for (const { positions, triangles } of meshes) {
      for (const vertex of triangles) {
        corners[next++] = positions[vertex * 3];
        corners[next++] = positions[vertex * 3 + 1];
        corners[next++] = positions[vertex * 3 + 2];
      }
    }
    const order = Uint32Array.from({ length: count }, (_, index) => index);
    const middles = new Float32Array(count * 3);
    for (let t = 0; t < count; t++) {
      for (let axis = 0; axis < 3; axis++) {
        middles[t * 3 + axis] =
          (corners[t * 9 + axis] + corners[t * 9 + 3 + axis] + corners[t * 9 + 6 + axis]) / 3;
      }
    }
    this.bounds = new Float32Array(count * 2 * 6 + 6);
    this.links = new Int32Array(count * 2 * 2 + 2);
    this.order = order;
    this.corners = corners;
    this.split(0, count, middles);
    // Triangles side by side in memory as the tree visits them, each as a corner and two edges.
    this.corners = new Float32Array(count * 9);
    for (let t = 0; t < count; t++) {
      const from = order[t] * 9;
      for (let axis = 0; axis < 3; axis++) {
        const first = corners[from + axis];
        this.corners[t * 9 + axis] = first;
        this.corners[t * 9 + 3 + axis] = corners[from + 3 + axis] - first;
        this.corners[t * 9 + 6 + axis] = corners[from + 6 + axis] - first;
      }
    }
  }

  private split(from: number, to: number, middles: Float32Array): number {
    const node = this.nodes++;
    const low = [Infinity, Infinity, Infinity];
    const high = [-Infinity, -Infinity, -Infinity];
    const lowMiddle = [Infinity, Infinity, Infinity];
    const highMiddle = [-Infinity, -Infinity, -Infinity];
    for (let k = from; k < to; k++) {
      const t = this.order[k];
      for (let axis = 0; axis < 3; axis++) {
        for (let corner = 0; corner < 3; corner++) {
          const value = this.corners[t * 9 + corner * 3 + axis];
          if (value < low[axis]) low[axis] = value;
          if (value > high[axis]) high[axis] = value;
        }
        const middle = middles[t * 3 + axis];
        if (middle < lowMiddle[axis]) lowMiddle[axis] = middle;
        if (middle > highMiddle[axis]) highMiddle[axis] = middle;
      }
    }
    this.bounds.set([...low, ...high], node * 6);
    if (to - from <= leafSize) {
      this.links[node * 2] = -from - 1;
      this.links[node * 2 + 1] = to;
      return node;
    }
    const spans = highMiddle.map((value, axis) => value - lowMiddle[axis]);
    const axis = spans.indexOf(Math.max(...spans));
    const part = this.order.subarray(from, to).sort((a, b) => middles[a * 3 + axis] - middles[b * 3 + axis]);
    const half = from + (part.length >> 1);
    this.links[node * 2] = this.split(from, half, middles);
    this.links[node * 2 + 1] = this.split(half, to, middles);
    return node;
  }

  /** Whether something lies on the way from a point, at most `reach` far. */
  blocks(x: number, y: number, z: number, dx: number, dy: number, dz: number, reach: number): boolean {
    const { bounds, links, corners, stack } = this;
    const [ix, iy, iz] = [1 / (dx || 1e-9), 1 / (dy || 1e-9), 1 / (dz || 1e-9)];
    let top = 0;
    stack[top++] = 0;
    while (top) {
      const node = stack[--top];
      const b = node * 6;
      const x0 = (bounds[b] - x) * ix;
      const x1 = (bounds[b + 3] - x) * ix;
      const y0 = (bounds[b + 1] - y) * iy;
      const y1 = (bounds[b + 4] - y) * iy;
      const z0 = (bounds[b + 2] - z) * iz;
      const z1 = (bounds[b + 5] - z) * iz;
      const enter = Math.max(Math.min(x0, x1), Math.min(y0, y1), Math.min(z0, z1), 0);
      const leave = Math.min(Math.max(x0, x1), Math.max(y0, y1), Math.max(z0, z1), reach);
      if (enter > leave) continue;
      const link = links[node * 2];
      if (link >= 0) {
        stack[top++] = link;
        stack[top++] = links[node * 2 + 1];
        continue;
      }
      for (let t = -link - 1; t < links[node * 2 + 1]; t++) {
        const c = t * 9;
        const ex = corners[c + 3];
        const ey = corners[c + 4];
        const ez = corners[c + 5];
        const fx = corners[c + 6];
        const fy = corners[c + 7];
        const fz = corners[c + 8];
        const px = dy * fz - dz * fy;
        const py = dz * fx - dx * fz;
        const pz = dx * fy - dy * fx;
        const size = ex * px + ey * py + ez * pz;
        if (size > -1e-9 && size < 1e-9) continue;
        const ox = x - corners[c];
        const oy = y - corners[c + 1];
        const oz = z - corners[c + 2];
        const u = (ox * px + oy * py + oz * pz) / size;
        if (u < 0 || u > 1) continue;
        const qx = oy * ez - oz * ey;
        const qy = oz * ex - ox * ez;
        const qz = ox * ey - oy * ex;
        const v = (dx * qx + dy * qy + dz * qz) / size;
        if (v < 0 || u + v > 1) continue;
        const far = (fx * qx + fy * qy + fz * qz) / size;
        if (far > 1e-4 && far < reach) return true;
      }
    }
    return false;
  }
}
