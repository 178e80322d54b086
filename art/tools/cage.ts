// Meshes built from quads by hand: points that can be relaxed over a soft shape, and islands with UVs of their own.
import { type Field, ontoSurface } from './field.ts';
import { add, emptyMesh, type Mesh, scaled, type Vec2, type Vec3 } from './mesh.ts';

/** UV of a point on the island that a quad belongs to. */
export type UvOf = (point: Vec3, index: number) => Vec2;
type Quad = { corners: number[]; uv: UvOf };

export class Cage {
  points: Vec3[] = [];
  quads: Quad[] = [];
  private fixed = new Set<number>();

  add(point: Vec3, fixed = false) {
    this.points.push(point);
    if (fixed) this.fixed.add(this.points.length - 1);
    return this.points.length - 1;
  }

  fix(indices: number[]) {
    for (const index of indices) this.fixed.add(index);
  }

  ring(points: Vec3[], fixed = false) {
    return points.map(point => this.add(point, fixed));
  }

  quad(corners: number[], uv: UvOf) {
    this.quads.push({ corners, uv });
  }

  /** Joins two rings of equal length, seen from outside with `upper` above and the ring running to the right. */
  join(lower: number[], upper: number[], uvs: UvOf | UvOf[], closed = true) {
    const count = lower.length;
    for (let c = 0; c < (closed ? count : count - 1); c++) {
      const next = (c + 1) % count;
      const uv = typeof uvs === 'function' ? uvs : uvs[c];
      this.quad([lower[c], lower[next], upper[next], upper[c]], uv);
    }
  }

  /** Spreads the free points evenly and lays them onto the field. */
  relax(field: Field, rounds: number, indices = this.points.map((_, index) => index)) {
    const near = this.points.map(() => new Set<number>());
    for (const { corners } of this.quads) {
      corners.forEach((corner, n) => {
        near[corner].add(corners[(n + 1) % corners.length]);
        near[corner].add(corners[(n + corners.length - 1) % corners.length]);
      });
    }
    const free = indices.filter(index => !this.fixed.has(index));
    for (let round = 0; round < rounds; round++) {
      const moved = free.map(index => {
        const around = [...near[index]];
        const middle = scaled(
          around.reduce<Vec3>((sum, other) => add(sum, this.points[other]), [0, 0, 0]),
          1 / around.length,
        );
        return add(scaled(this.points[index], 0.5), scaled(middle, 0.5));
      });
      free.forEach((index, n) => {
        this.points[index] = ontoSurface(field, moved[n], 3);
      });
    }
  }

  /** Triangles, with a vertex of its own for every UV that a point has. */
  mesh(): Mesh {
    const mesh = emptyMesh();
    const made = new Map<string, number>();
    const vertex = (index: number, uv: Vec2) => {
      const key = `${index}:${uv.map(part => part.toFixed(5))}`;
      let own = made.get(key);
      if (own === undefined) {
        own = made.size;
        made.set(key, own);
        mesh.positions.push(...this.points[index]);
        mesh.uvs.push(...uv);
      }
      return own;
    };
    for (const { corners, uv } of this.quads) {
      const ids = corners.map(index => vertex(index, uv(this.points[index], index)));
      // The shorter diagonal keeps round shapes round.
      const [a, b, c, d] = corners.map(index => this.points[index]);
      const far = (p: Vec3, q: Vec3) => Math.hypot(p[0] - q[0], p[1] - q[1], p[2] - q[2]);
      if (ids.length === 3) mesh.triangles.push(...ids);
      else if (far(a, c) <= far(b, d)) mesh.triangles.push(ids[0], ids[1], ids[2], ids[0], ids[2], ids[3]);
      else mesh.triangles.push(ids[1], ids[2], ids[3], ids[1], ids[3], ids[0]);
    }
    return mesh;
  }
}
