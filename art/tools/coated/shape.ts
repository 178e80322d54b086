// A shape is a few coloured pieces. It can be moved, turned, repeated and joined with others, all without copying a
// triangle:
//   all(drum(1, 2, 'red'), ball(1, 'gold').up(2)).turn(30)
import { Box3, Euler, Matrix4, Vector3 } from 'three';
import { radians } from '../../../src/base/numbers.ts';
import type { Mesh, Vec3 } from '../mesh.ts';

/** One colour; one that runs from the piece's foot to its top; or one for each face, by where its middle lies. */
export type Coat = string | [foot: string, top: string] | ((middle: Vec3) => string);

export type Piece = { mesh: Mesh; coat: Coat; move: Matrix4 /** 1 needs no light */; glow: number };
/** The soft shine round a lamp; its radius is the size of `move`. */
export type Halo = { colour: string; move: Matrix4 };

/** A thing faces +z and stands on y = 0 until it is moved. */
export class Shape {
  readonly pieces: Piece[];
  readonly halos: Halo[];

  constructor(pieces: Piece[], halos: Halo[] = []) {
    this.pieces = pieces;
    this.halos = halos;
  }

  private moved(by: Matrix4) {
    const moved = <Part extends { move: Matrix4 }>(part: Part) => ({
      ...part,
      move: by.clone().multiply(part.move),
    });
    return new Shape(this.pieces.map(moved), this.halos.map(moved));
  }

  at(x: number, y: number, z = 0) {
    return this.moved(new Matrix4().makeTranslation(x, y, z));
  }

  up(y: number) {
    return this.at(0, y, 0);
  }

  size(x: number, y = x, z = x) {
    return this.moved(new Matrix4().makeScale(x, y, z));
  }

  private turned(x: number, y: number, z: number) {
    return this.moved(new Matrix4().makeRotationFromEuler(new Euler(radians(x), radians(y), radians(z))));
  }

  /** About the upright: its face goes towards +x. */
  turn(degrees: number) {
    return this.turned(0, degrees, 0);
  }

  /** Its top comes forward. */
  tip(degrees: number) {
    return this.turned(degrees, 0, 0);
  }

  /** Its top goes towards -x. */
  lean(degrees: number) {
    return this.turned(0, 0, degrees);
  }

  /** With its mirror image on the other side of x = 0. */
  paired() {
    return all(this, this.size(-1, 1, 1));
  }

  /** Repeated round the upright. */
  around(count: number) {
    return many(count, k => this.turn((k * 360) / count));
  }

  /** Repeated like the spokes of a wheel that faces +z. */
  spokes(count: number) {
    return many(count, k => this.lean((k * 360) / count));
  }

  /** Repeated along x, as many to the left as to the right. */
  row(count: number, apart: number) {
    return many(count, k => this.at((k - (count - 1) / 2) * apart, 0));
  }

  glow(share = 1) {
    return new Shape(
      this.pieces.map(piece => ({ ...piece, glow: share })),
      this.halos,
    );
  }

  bounds() {
    const box = new Box3();
    const point = new Vector3();
    for (const { mesh, move } of this.pieces) {
      for (let k = 0; k < mesh.positions.length; k += 3) {
        box.expandByPoint(point.fromArray(mesh.positions, k).applyMatrix4(move));
      }
    }
    return box;
  }

  /** As large as it can be within a height and a width round its own upright. */
  fitted(height: number, width = Infinity) {
    const { min, max } = this.bounds();
    return this.size(Math.min(height / max.y, width / 2 / Math.max(-min.x, max.x, -min.z, max.z)));
  }
}

export const all = (...shapes: Shape[]) =>
  new Shape(
    shapes.flatMap(shape => shape.pieces),
    shapes.flatMap(shape => shape.halos),
  );

export const many = (count: number, one: (k: number) => Shape) =>
  all(...Array.from({ length: count }, (_, k) => one(k)));

export const coated = (mesh: Mesh, coat: Coat) => new Shape([{ mesh, coat, move: new Matrix4(), glow: 0 }]);

export const halo = (radius: number, colour: string) =>
  new Shape([], [{ colour, move: new Matrix4() }]).size(radius);

/** The k-th of a list that begins again after its end. */
export const nth = <Thing>(things: readonly Thing[], k: number) =>
  things[((Math.floor(k) % things.length) + things.length) % things.length];

/** Upright stripes on something round, as on a tent. */
export const gores =
  (count: number, ...colours: string[]): Coat =>
  ([x, , z]) =>
    nth(colours, (Math.atan2(x, z) / Math.PI / 2 + 1) * count);
