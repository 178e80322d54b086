/**
 * Clips one flat polygon by the edge lines of another, each cut working on what the last one left,
 * with the signed area telling which way the corners run.
 */
export type FlatPoint = [x: number, y: number];
export type Polygon = FlatPoint[];

/** Negative for a polygon whose corners run clockwise. */
export const polygonArea = (polygon: Polygon): number => {
  let doubled = 0;
  polygon.forEach(([x, y], place) => {
    const [nextX, nextY] = polygon[(place + 1) % polygon.length];
    doubled += x * nextY - nextX * y;
  });
  return doubled / 2;
};

const crossing = (a: FlatPoint, b: FlatPoint, p: FlatPoint, q: FlatPoint): FlatPoint => {
  const [ex, ey] = [b[0] - a[0], b[1] - a[1]];
  const [sx, sy] = [q[0] - p[0], q[1] - p[1]];
  const determinant = sx * ey - sy * ex;
  // Almost parallel lines give no usable crossing, so p stands in and nothing is divided by nearly
  // zero.
  if (Math.abs(determinant) < 1e-18) return p;
  const share = ((a[0] - p[0]) * ey - (a[1] - p[1]) * ex) / determinant;
  return [p[0] + sx * share, p[1] + sy * share];
};

/** The part of `subject` that lies inside the convex polygon `clip`. */
export const clipPolygon = (subject: Polygon, clip: Polygon): Polygon => {
  // isInside counts the left of an edge as inside, which fits only corners that run anticlockwise;
  // the copy leaves the caller's list alone.
  const edges = polygonArea(clip) < 0 ? [...clip].reverse() : clip;
  let rest = subject;
  for (let place = 0; place < edges.length && rest.length > 0; place++) {
    const a = edges[place];
    const b = edges[(place + 1) % edges.length];
    const isInside = ([x, y]: FlatPoint) => (b[0] - a[0]) * (y - a[1]) - (b[1] - a[1]) * (x - a[0]) >= 0;
    const kept: Polygon = [];
    rest.forEach((from, corner) => {
      const to = rest[(corner + 1) % rest.length];
      if (isInside(from) !== isInside(to)) kept.push(crossing(a, b, from, to));
      if (isInside(to)) kept.push(to);
    });
    rest = kept;
  }
  return rest;
};
