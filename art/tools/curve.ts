// Smooth curves through an animator's keys that never swing beyond them.
export type CurveKey = { t: number; value: number[] };

/**
 * Value at a time. Between keys the curve rests at every turning point and runs through the others without slowing.
 * `loop` is the length after which the keys repeat.
 */
export const curveAt = (keys: CurveKey[], t: number, loop?: number): number[] => {
  if (keys.length === 1) return keys[0].value;
  const count = keys.length;
  const key = (index: number): CurveKey => {
    if (loop === undefined) return keys[Math.min(count - 1, Math.max(0, index))];
    const round = Math.floor(index / count);
    const own = keys[index - round * count];
    return { t: own.t + round * loop, value: own.value };
  };
  let at = loop === undefined ? t : ((t % loop) + loop) % loop;
  if (loop === undefined) at = Math.min(keys[count - 1].t, Math.max(keys[0].t, at));
  else if (at < keys[0].t) at += loop;
  let index = 0;
  while (index < (loop === undefined ? count - 2 : count - 1) && key(index + 1).t <= at) index++;
  const [before, from, to, after] = [key(index - 1), key(index), key(index + 1), key(index + 2)];
  const span = to.t - from.t;
  if (span <= 0) return from.value;
  const s = (at - from.t) / span;
  return from.value.map((a, n) => {
    const b = to.value[n];
    const slope = (b - a) / span;
    const first = tangent(before.value[n], a, b, from.t - before.t, span);
    const last = tangent(a, b, after.value[n], span, after.t - to.t);
    // Three times the chord's slope is the most a curve can have without passing its keys.
    const most = Math.abs(slope) * 3;
    const m0 = Math.sign(first) * Math.min(Math.abs(first), most) * span;
    const m1 = Math.sign(last) * Math.min(Math.abs(last), most) * span;
    const [s2, s3] = [s * s, s * s * s];
    return a * (2 * s3 - 3 * s2 + 1) + m0 * (s3 - 2 * s2 + s) + b * (3 * s2 - 2 * s3) + m1 * (s3 - s2);
  });
};

const tangent = (before: number, here: number, after: number, spanBefore: number, spanAfter: number) => {
  if (spanBefore <= 0 || spanAfter <= 0) return 0;
  const one = (here - before) / spanBefore;
  const two = (after - here) / spanAfter;
  if (one * two <= 0) return 0;
  return (one * spanAfter + two * spanBefore) / (spanBefore + spanAfter);
};
