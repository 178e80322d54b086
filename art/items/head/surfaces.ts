// Shapes that follow the head: caps, bands, hoods. The origin is the head's middle; its top is 0.283 above that.
import { degrees, radians } from '../../../src/base/numbers.ts';
import type { Hairline } from '../../figure/body/hair.ts';
import { headAt, type Spot } from '../../figure/body/head.ts';
import { headMiddle } from '../../figure/skeleton.ts';
import { curveAt } from '../../tools/curve.ts';
import { length, type Mesh, merge, subtract, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { placed } from '../../tools/pen/marks.ts';
import { sheet, spaced, step } from '../../tools/sheet.ts';
import { horn } from '../../tools/solids/long.ts';
import { moved, type Wear } from '../wear.ts';

export const at = (turnDeg: number, upDeg: number, lift = 0): Vec3 =>
  subtract(headAt(turnDeg, upDeg, lift), headMiddle);

export const bearingOf = ([x, y, z]: Vec3): Vec2 => [
  degrees(Math.atan2(x, z)),
  degrees(Math.atan2(y, Math.hypot(x, z))),
];

/** The place on the head that a point stands over. */
export const spotOf = (point: Vec3): Spot => {
  const [turn, wanted] = bearingOf(point);
  const lift = length(point) - length(at(turn, wanted));
  const up = Math.min(89, wanted * 2 - bearingOf(at(turn, wanted, lift))[1]);
  return [turn, up, length(point) - length(at(turn, up))];
};

/** Sets what was made facing +z onto a place, facing out of the head. */
export const on = ([turn, up, lift]: Spot, ...wear: Wear[]) =>
  moved({ at: at(turn, up, lift), turnDeg: [-up, turn, 0] }, wear);

/** Sets what was made standing along +y onto a place; at `lean` 1 it points out of the head, at 0 straight up. */
export const upon = ([turn, up, lift]: Spot, lean: number, ...wear: Wear[]) =>
  moved(
    { at: at(turn, up, lift), turnDeg: [0, turn, 0] },
    moved({ turnDeg: [(90 - up) * lean, 0, 0] }, moved({ turnDeg: [0, -turn, 0] }, wear)),
  );

/** A height in degrees that is level, or changes from the forehead to the nape. */
export type Line = Hairline | number;

export const heightOf = (line: Line, turnDeg: number) =>
  typeof line === 'number'
    ? line
    : curveAt(
        line.map(([t, up]) => ({ t, value: [up] })),
        180 - Math.abs(180 - Math.abs(turnDeg)),
      )[0];

export const raised = (line: Hairline, by: number): Hairline => line.map(([turn, up]) => [turn, up + by]);

export const printUv = (x: number, y: number): Vec2 => [0.5 + x / 360, 0.5 + y / 360];

export type Lift = number | ((turnDeg: number, upDeg: number) => number);
const liftAt = (lift: Lift, turn: number, up: number) => (typeof lift === 'number' ? lift : lift(turn, up));

/** More on top than at the edge. */
export const domed =
  (edge: number, top: number): Lift =>
  (_, up) =>
    edge + (top - edge) * step(10, 85, up);

type Patch = { top?: Line; bottom: Line; lift: Lift; turns?: Vec2; columns?: number; rows?: number };

/** What lies between two lines. Its edges turn in to the skin, so that no gap shows under it. */
export const patch = ({
  top = 90,
  bottom,
  lift,
  turns = [-180, 180],
  columns = 24,
  rows = top === 90 ? 6 : 2,
}: Patch): Mesh => {
  const tuck = 0.3 / rows;
  const open = turns[1] - turns[0] < 360;
  const heightAt = (turn: number, down: number) => {
    const from = heightOf(top, turn);
    return from + (heightOf(bottom, turn) - from) * Math.min(1, Math.max(0, down));
  };
  return sheet({
    us: spaced(...turns, columns),
    vs: [...(top === 90 ? [] : [-tuck]), ...spaced(0, 1, rows), 1 + tuck],
    at: (turn, down) => {
      const up = heightAt(turn, down);
      const fromEnd = Math.min(turn - turns[0], turns[1] - turn) / ((turns[1] - turns[0]) / columns);
      const sunk = Math.max(-down / tuck, (down - 1) / tuck, open ? 1 - fromEnd : 0, 0);
      const full = liftAt(lift, turn, up);
      return at(turn, up, full - (full + 0.006) * Math.min(1, sunk) ** 2);
    },
    uv: (turn, down) => printUv(turn, -heightAt(turn, down)),
  });
};

export const dome = (bottom: Line, lift: Lift) => patch({ bottom, lift });

export const band = (bottom: Hairline, highDeg: number, lift: Lift) =>
  patch({ top: raised(bottom, highDeg), bottom, lift, rows: 1 });

/** A roll along a line, all the way round or between two turns. */
export const roll = (line: Line, lift: number, radius: number, turns: Vec2 = [-180, 180]) =>
  horn(
    spaced(...turns, Math.ceil((turns[1] - turns[0]) / 18)).map(turn => at(turn, heightOf(line, turn), lift)),
    [radius],
    { steps: 1, sides: radius > 0.02 ? 7 : 4 },
  );

/** A cord over the head through some places. */
export const cord = (radius: number, ...spots: Spot[]) =>
  horn(
    spots.map(spot => at(...spot)),
    [radius],
    { steps: 2, sides: radius > 0.02 ? 7 : 4 },
  );

/** The hole that a hood leaves: degrees from the nose to its side, its top and its bottom. */
export type Opening = [aside: number, above: number, below: number];
export const wholeFace: Opening = [56, 30, 60];

/** `round` starts over the forehead; `back` is degrees from the nose. */
const facing = (round: number, back: number) => {
  const [sine, cosine] = [Math.sin(radians(back)), Math.cos(radians(back))];
  return bearingOf([-Math.sin(radians(round)) * sine, Math.cos(radians(round)) * sine, cosine]);
};

const openingAt = ([aside, above, below]: Opening, round: number) => {
  const [across, up] = [Math.sin(radians(round)), Math.cos(radians(round))];
  const squareness = up > 0 ? 2.8 : 2;
  return (
    (Math.abs(across / aside) ** squareness + Math.abs(up / (up > 0 ? above : below)) ** squareness) **
    (-1 / squareness)
  );
};

/** Thinner under the chin, where the collar is. */
const hoodLift = (lift: Lift, turn: number, up: number) =>
  liftAt(lift, turn, up) * (1 - 0.55 * step(-35, -80, up));

/**
 * Round the whole head and over the ears; without an opening over the face too. Its print is laid flat round the nose:
 * the farther back, the more it is drawn together. What shows from behind is a `stripe` or a `strap`, or set `onPrint`;
 * and so many degrees round the middle of the back, `behind`, show what the print has in the opening.
 */
export const hood = (lift: Lift, opening?: Opening, behind = 0): Mesh => {
  const openAt = (round: number) => (opening ? openingAt(opening, round) : 0);
  const pointAt = (round: number, back: number, risen = 1) => {
    const [turn, up] = facing(round, back);
    return at(turn, up, (hoodLift(lift, turn, up) + 0.006) * risen - 0.006);
  };
  const laidAt = (round: number, far: number) =>
    printUv(-Math.sin(radians(round)) * far, -Math.cos(radians(round)) * far);
  const backAt = (round: number, share: number) => openAt(round) + (180 - behind - openAt(round)) * share;
  const us = spaced(-180, 180, 24);
  const front = sheet({
    us,
    vs: opening ? [0, 0.025, 0.08, 0.17, 0.28, 0.41, 0.55, 0.7, 0.85, 1] : spaced(0, 1, 12),
    at: (round, share) => {
      const risen = opening ? Math.sqrt(1 - (1 - Math.min(1, Math.max(0, share) / 0.2)) ** 2) : 1;
      return pointAt(round, backAt(round, share), risen);
    },
    uv: (round, share) => laidAt(round, backAt(round, share)),
  });
  if (!behind) return front;
  const rest = sheet({
    us,
    vs: [behind, behind * 0.6, behind * 0.25, 0],
    at: (round, left) => pointAt(round, 180 - left),
    uv: laidAt,
  });
  return merge(front, rest);
};

/** How far above a hood (metres) the things on it lie. */
const overHood = 0.008;

/**
 * A stripe on a hood over the crown: 0 degrees is at the nose, 90 on top and 180 behind. `wide` is degrees to each
 * side, and may change on the way from 0 to 1.
 */
export const stripe = (
  lift: Lift,
  [from, to]: Vec2,
  wide: number | ((along: number) => number),
  aside = 0,
): Mesh =>
  sheet({
    us: [1.15, 1, 0, -1, -1.15],
    vs: spaced(0, 1, Math.round((to - from) / 12)),
    at: (side, along) => {
      const across = radians(aside + side * (typeof wide === 'number' ? wide : wide(along)));
      const over = radians(from + (to - from) * along);
      const [turn, up] = bearingOf([
        Math.sin(across),
        Math.cos(across) * Math.sin(over),
        Math.cos(across) * Math.cos(over),
      ]);
      return at(turn, up, hoodLift(lift, turn, up) + (Math.abs(side) > 1 ? -0.01 : overHood));
    },
    uv: (side, along) => [side, along],
  });

/** A strap on a hood round the back of the head, from one cheek to the other. */
export const strap = (lift: Lift, line: Line, highDeg: number, from = 60): Mesh =>
  patch({
    top: typeof line === 'number' ? line + highDeg : raised(line, highDeg),
    bottom: line,
    lift: (turn, up) => hoodLift(lift, turn, up) + overHood,
    turns: [from, 360 - from],
    columns: 20,
    rows: 2,
  });

/** Sets a drawing onto a hood's print so that it is neither turned nor drawn together there. */
export const onPrint = ([turn, up]: Vec2, ...drawing: string[]) => {
  const [x, y, z] = [
    Math.sin(radians(turn)) * Math.cos(radians(up)),
    Math.sin(radians(up)),
    Math.cos(radians(turn)) * Math.cos(radians(up)),
  ];
  const [back, round] = [Math.acos(z), Math.atan2(x, -y)];
  const wider = back < 0.1 ? 1 : back / Math.max(0.1, Math.sin(back));
  const far = degrees(back);
  return placed(
    { x: Math.sin(round) * far, y: Math.cos(round) * far, turn: -degrees(round), scale: [wider, 1] },
    ...drawing,
  );
};

/** Places along the edge of an opening, from the forehead round to the forehead. */
export const roundOpening = (opening: Opening, count: number, lift: number) =>
  spaced(0, 360, count).map((round): Spot => [...facing(round, openingAt(opening, round)), lift]);

export const hoodRim = (radius: number, opening = wholeFace, lift = 0.016) =>
  horn(
    roundOpening(opening, 24, lift).map(spot => at(...spot)),
    [radius],
    { steps: 1, sides: radius > 0.02 ? 7 : 5 },
  );

/** About `count` places evenly spread between two lines. */
export const spread = (count: number, bottom: Line, top: Line = 90): Vec2[] => {
  const within = (all: number) =>
    Array.from(
      { length: all },
      (_, k): Vec2 => [((k * 137.508) % 360) - 180, degrees(Math.asin(1 - (2 * k + 1) / all))],
    ).filter(([turn, up]) => up >= heightOf(bottom, turn) && up <= heightOf(top, turn));
  return within(Math.round((count * 300) / within(300).length));
};
