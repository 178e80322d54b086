// Shirt and shorts: cages laid over the soft shape of the body, with hems that stand off it.

import { Cage, type UvOf } from '../../tools/cage.ts';
import type { Field } from '../../tools/field.ts';
import type { Mesh, Vec3 } from '../../tools/mesh.ts';
import { cloth, inArea, px, shortsSide } from './layout.ts';
import { type BodyKind, foldAt, shirtField, shortsField } from './shape.ts';
import { shortsShares, step, torsoShares, weighted } from './weights.ts';

const shirtHem = 0.665;
const chestLine = 1.12;

/** Way along the shirt from its hem over the chest up to the top of the shoulder, in metres. */
const shirtClimb = (y: number, depth: number) => {
  const over = Math.atan2((y - chestLine) / 0.19, depth / 0.145);
  return over <= 0 ? y - shirtHem : chestLine - shirtHem + over * 0.17;
};
const fullClimb = chestLine - shirtHem + (Math.PI / 2) * 0.17;

const shirtUv =
  (back: boolean): UvOf =>
  ([x, y, z]) => {
    const depth = Math.max(0, back ? -z - 0.01 : z + 0.01);
    const round = Math.atan2(Math.abs(x) / 0.2, depth / 0.15);
    const overShoulder = step(chestLine, 1.29, y);
    const aside = round * 0.185 * (1 - overShoulder) + Math.abs(x) * 1.12 * overShoulder;
    const climb = Math.min(1, Math.max(0, shirtClimb(y, depth) / fullClimb));
    const column = Math.sign(x) * Math.min(0.31, aside) * 800;
    return back
      ? px(cloth.middle + column, cloth.backHemRow + climb * (cloth.shoulderRow - cloth.backHemRow))
      : px(cloth.middle + column, cloth.frontHemRow + climb * (cloth.shoulderRow - cloth.frontHemRow));
  };

/** Half the columns of the cage; the arm leaves through four of them. */
export const shirt = (kind: BodyKind, fine: boolean): Mesh => {
  const field = shirtField(kind);
  const cage = new Cage();
  const columns = fine ? 24 : 12;
  const armFrom = fine ? 4 : 2;
  const armTo = fine ? 8 : 4;
  const angle = (c: number) => (c / columns) * Math.PI * 2;
  const onRing = (c: number, y: number, size = 1): Vec3 => [
    Math.sin(angle(c)) * 0.2 * size,
    y,
    Math.cos(angle(c)) * 0.155 * size,
  ];
  const all = Array.from({ length: columns }, (_, c) => c);
  const front = shirtUv(false);
  const back = shirtUv(true);
  const uvs = all.map(c => (c < columns / 4 || c >= (columns * 3) / 4 ? front : back));

  // Hem: turned in, so that one looks at cloth and not through it.
  const laid = (c: number, y: number, out: number): Vec3 => {
    const [x, , z] = toField(field, onRing(c, y));
    const size = 1 + (out + foldAt(angle(c), y) * 0.005) / Math.hypot(x, z);
    return [x * size, y, z * size];
  };
  const hemDepth = cage.ring(
    all.map(c => laid(c, shirtHem + 0.045, -0.04)),
    true,
  );
  const hemIn = cage.ring(
    all.map(c => laid(c, shirtHem - 0.002, -0.014)),
    true,
  );
  const hem = cage.ring(
    all.map(c => laid(c, shirtHem, 0.002)),
    true,
  );
  cage.join(hemDepth, hemIn, uvs.map(insideHem));
  cage.join(hemIn, hem, uvs);
  let last = hem;
  const heights = fine ? [0.7, 0.77, 0.85, 0.94, 1.03, 1.095] : [0.78, 0.94, 1.08];
  for (const y of heights) {
    const ring = cage.ring(all.map(c => laid(c, y, 0)));
    cage.join(last, ring, uvs);
    last = ring;
  }
  const armpit = last;

  // Above the armpit the rings are open where the arms leave.
  const holeRows = fine ? 3 : 2;
  const neckRows = fine ? 2 : 1;
  const rows = holeRows + neckRows;
  const isHole = (c: number) => {
    const own = c > columns / 2 ? columns - c : c;
    return own > armFrom && own < armTo;
  };
  const neckRing = all.map((c): Vec3 => {
    const [s, k] = [Math.sin(angle(c)), Math.cos(angle(c))];
    return [s * 0.108, 1.325 - 0.026 * k - 0.012 * k * k, -0.012 + k * 0.106];
  });
  const upper: (number | null)[][] = [armpit];
  for (let row = 1; row <= rows; row++) {
    const t = row / rows;
    upper.push(
      all.map(c => {
        if (row < holeRows && isHole(c)) return null;
        if (row === rows) return cage.add(neckRing[c], true);
        const from = cage.points[armpit[c]];
        const to = neckRing[c];
        const swell = Math.sin(t * Math.PI) * 0.05;
        const mixed = from.map((part, axis) => part + (to[axis] - part) * t) as Vec3;
        return cage.add([mixed[0] * (1 + swell), mixed[1] + swell, mixed[2] * (1 + swell)]);
      }),
    );
  }
  for (let row = 0; row < rows; row++) {
    for (const c of all) {
      const next = (c + 1) % columns;
      const corners = [upper[row][c], upper[row][next], upper[row + 1][next], upper[row + 1][c]];
      const own = c >= columns / 2 ? columns - 1 - c : c;
      if (row < holeRows && own >= armFrom && own < armTo) continue;
      cage.quad(corners as number[], uvs[c]);
    }
  }

  // Sleeves begin at the rims of the openings, seen from the arm's end.
  for (const side of ['L', 'R'] as const) {
    const sign = side === 'L' ? 1 : -1;
    const column = (c: number) => (side === 'L' ? c : (columns - c) % columns);
    const rim: number[] = [];
    const middle = (armFrom + armTo) / 2;
    for (let c = middle; c < armTo; c++) rim.push(upper[0][column(c)]!);
    for (let row = 0; row < holeRows; row++) rim.push(upper[row][column(armTo)]!);
    for (let c = armTo; c > armFrom; c--) rim.push(upper[holeRows][column(c)]!);
    for (let row = holeRows; row > 0; row--) rim.push(upper[row][column(armFrom)]!);
    for (let c = armFrom; c < middle; c++) rim.push(upper[0][column(c)]!);
    const count = rim.length;
    // The rim stands upright in the shoulder.
    rim.forEach((index, n) => {
      const round = (n / count) * Math.PI * 2;
      const [c, s] = [Math.cos(round), Math.sin(round)];
      cage.points[index] = toField(field, [sign * (0.2 + c * 0.012), 1.212 - c * 0.1, -0.006 - s * 0.1]);
    });
    cage.fix(rim);
    const area = cloth.sleeve[side];
    const sleeveUv = (n: number, v: number): UvOf => {
      const own = (index: number, ring: number[]) => ring.indexOf(index);
      return (_, index) => {
        for (const [ring, at] of rings) {
          const place = own(index, ring);
          if (place < 0) continue;
          const u = place === 0 && n === count - 1 ? 1 : place / count;
          return inArea(area, u, at);
        }
        return inArea(area, 0, v);
      };
    };
    const tube = (x: number, radius: number, centre = 1.222): number[] =>
      cage.ring(
        Array.from({ length: count }, (_, n): Vec3 => {
          const round = (n / count) * Math.PI * 2;
          return [sign * x, centre - Math.cos(round) * radius, -0.004 - Math.sin(round) * radius];
        }),
        true,
      );
    const stations: [number, number][] = fine
      ? [
          [0.265, 0.0945],
          [0.345, 0.0915],
          [0.43, 0.0905],
          [0.447, 0.0885],
          [0.446, 0.076],
          [0.405, 0.05],
        ]
      : [
          [0.33, 0.092],
          [0.445, 0.09],
          [0.446, 0.074],
          [0.405, 0.05],
        ];
    const rings: [number[], number][] = [[rim, 0]];
    stations.forEach(([x, radius]) => {
      rings.push([tube(x, radius, 1.219 + (x - 0.2) * 0.012), Math.min(1, Math.max(0, (x - 0.19) / 0.26))]);
    });
    rings.forEach(([ring], r) => {
      if (r === 0) return;
      const below = rings[r - 1][0];
      for (let n = 0; n < count; n++) {
        const next = (n + 1) % count;
        const corners = [below[n], below[next], ring[next], ring[n]];
        cage.quad(side === 'L' ? corners : corners.reverse(), sleeveUv(n, 0));
      }
    });
  }

  // A collar with a thickness, turned into the neck.
  const collarRing = (out: number, up: number) =>
    cage.ring(
      neckRing.map(([x, y, z]): Vec3 => {
        const size = 1 + out / 0.107;
        return [x * size, y + up, -0.012 + (z + 0.012) * size];
      }),
      true,
    );
  const neck = upper[rows] as number[];
  const rise = new Map(neck.map(index => [index, 0]));
  const collarUv: UvOf = ([x, , z], index) =>
    inArea(cloth.collar, Math.abs(Math.atan2(x, z)) / Math.PI, rise.get(index)!);
  const band: [number, number][] = fine
    ? [
        [0.005, 0.016],
        [-0.008, 0.028],
        [-0.03, -0.01],
      ]
    : [
        [0, 0.022],
        [-0.028, -0.005],
      ];
  let below = neck;
  band.forEach(([out, up], n) => {
    const ring = collarRing(out, up);
    for (const index of ring) rise.set(index, (n + 1) / band.length);
    cage.join(below, ring, collarUv);
    below = ring;
  });

  cage.relax(field, fine ? 12 : 6);
  return weighted(cage.mesh(), torsoShares);
};

const insideHem =
  (uv: UvOf): UvOf =>
  ([x, , z], index) =>
    uv([x, shirtHem, z], index);

const toField = (field: Field, [x, y, z]: Vec3): Vec3 => {
  // Along the ray from the body's middle line, so that rings stay level.
  let [low, high] = [0.3, 2.2];
  for (let n = 0; n < 24; n++) {
    const size = (low + high) / 2;
    if (field(x * size, y, z * size) < 0) low = size;
    else high = size;
  }
  return [x * low, y, z * low];
};

const shortsHem = 0.505;
const outerShare = shortsSide * 2;

export const shorts = (fine: boolean): Mesh => {
  const field = shortsField();
  const cage = new Cage();
  const half = fine ? 9 : 5;
  const bridge = fine ? 3 : 1;
  const count = half + 1 + bridge;
  /** Share of the way round a leg, from the front of the crotch over the outside. */
  const share = (n: number) =>
    n <= half ? (n / half) * outerShare : outerShare + ((n - half) / (bridge + 1)) * (1 - outerShare);
  const roundOf = new Map<number, number>();
  const ringOf = (points: Vec3[]) => {
    const ring = cage.ring(points, true);
    for (const [n, index] of ring.entries()) roundOf.set(index, n);
    return ring;
  };
  const uvAt =
    (closing: boolean): UvOf =>
    ([, y], index) => {
      const n = roundOf.get(index)!;
      const down = (0.74 - y) / (0.74 - shortsHem);
      return inArea(cloth.shorts, closing && n === 0 ? 1 : share(n), Math.min(1, Math.max(0, down)));
    };
  const waistHeights = fine ? [0.74, 0.685, 0.635] : [0.74, 0.64];
  const side = (sign: number) => {
    const arc = (y: number) =>
      Array.from({ length: half + 1 }, (_, n): Vec3 => {
        const angle = (n / half) * Math.PI;
        const [x, , z] = toField(field, [Math.sin(angle) * 0.19, y, Math.cos(angle) * 0.15]);
        return [n === 0 || n === half ? 0 : sign * x, y, z];
      });
    const connect = (lower: number[], upper: number[], closed: boolean) => {
      const count = lower.length;
      for (let n = 0; n < (closed ? count : count - 1); n++) {
        const next = (n + 1) % count;
        const corners = [lower[n], lower[next], upper[next], upper[n]];
        cage.quad(sign > 0 ? corners : corners.reverse(), uvAt(next === 0));
      }
    };
    let last = ringOf(arc(waistHeights[0]));
    for (const y of waistHeights.slice(1)) {
      const ring = ringOf(arc(y));
      connect(ring, last, false);
      last = ring;
    }
    // The crotch: points between back and front that both legs share.
    const seam = Array.from({ length: bridge }, (_, n): Vec3 => {
      const t = (n + 1) / (bridge + 1);
      return [0, 0.585 + 0.045 * Math.abs(t * 2 - 1) ** 2, -0.13 + t * 0.26];
    });
    let loop = [...last, ...cage.ring(seam, true)];
    for (const [n, index] of loop.entries()) roundOf.set(index, n);
    const legRing = (y: number, radius: number) =>
      ringOf(
        Array.from({ length: count }, (_, n): Vec3 => {
          // From the front of the crotch round the outside to its back, then home between the legs.
          const angle = ((128 - share(n) * 360) * Math.PI) / 180;
          return [
            sign * (0.12 + Math.cos(angle) * radius * 0.97),
            y,
            0.002 + Math.sin(angle) * radius * 1.06,
          ];
        }),
      );
    const steps: [number, number][] = fine
      ? [
          [0.57, 0.112],
          [shortsHem + 0.004, 0.116],
          [shortsHem, 0.112],
          [shortsHem + 0.002, 0.101],
          [0.56, 0.07],
        ]
      : [
          [shortsHem, 0.115],
          [shortsHem + 0.002, 0.1],
          [0.56, 0.07],
        ];
    for (const [y, radius] of steps) {
      const ring = legRing(y, radius);
      connect(ring, loop, true);
      loop = ring;
    }
  };
  side(1);
  side(-1);
  return weighted(cage.mesh(), shortsShares);
};
