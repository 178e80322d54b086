// The chest, its key and its light, built from simple solids.
import {
  AdditiveBlending,
  BufferAttribute,
  type BufferGeometry,
  CircleGeometry,
  ConeGeometry,
  CylinderGeometry,
  DoubleSide,
  Group,
  LatheGeometry,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type Object3D,
  OctahedronGeometry,
  SphereGeometry,
  type Texture,
  TorusGeometry,
  Vector2,
} from 'three';
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js';
import { ownEntry } from '../../../base/own-entry.ts';
import { addLightRoom } from './light-room.ts';
import { paintLining, paintPlanks } from './paint.ts';
import { BOX_COLOURS } from './tables.ts';

type Triple = [number, number, number];

const sparkCount = 18;
/**
 * Both the beam's solid and its fade are reckoned from this height, so they stay in step.
 */
const beamHeight = 3;

/** How far a block's edges are rounded. On its thin sides they are as round as there is room for. */
const roundness = 0.15;

/**
 * A block as soft as a toy's. It is made thick enough for its round edges and then pressed flat, so that a thin strap
 * bends around the chest's corners as the chest itself does.
 */
const block = (...size: Triple) => {
  // A side under 0.33 is built at 0.33, just over twice the rounding, and shrunk afterwards. A
  // strap 0.06 high gets the factor 0.18; a side of 0.33 or more keeps the factor 1.
  const [x, y, z] = size.map(side => Math.min(1, side / (roundness * 2.2)));
  return new RoundedBoxGeometry(size[0] / x, size[1] / y, size[2] / z, 4, roundness).scale(x, y, z);
};

/** A block that is too small for soft edges to be seen. */
const chip = (...size: Triple) => new RoundedBoxGeometry(...size, 1, Math.min(...size) * 0.3);
const jewel = (radius: number, ...scale: Triple) => new OctahedronGeometry(radius).scale(...scale);
/**
 * A cylinder stands along y at first; the quarter turn lays it along z, the way the key points.
 */
const peg = (radius: number, length: number) =>
  new CylinderGeometry(radius, radius, length, 12).rotateX(Math.PI / 2);

const put = (parent: Object3D, shape: BufferGeometry, material: Material | Material[], ...place: Triple) => {
  const mesh = new Mesh(shape, material);
  mesh.position.set(...place);
  parent.add(mesh);
  return mesh;
};

const lit = (
  color: string,
  metalness: number,
  roughness: number,
  emissive = '#000',
  emissiveIntensity = 1,
) => {
  const material = new MeshStandardMaterial({ color, metalness, roughness, emissive, emissiveIntensity });
  // Only metals get the mirrored room; the patch would also add its outline light to a plain
  // material.
  if (metalness > 0) addLightRoom(material);
  return material;
};

/**
 * The base colour is white because it multiplies the texture, which so keeps its own colours.
 */
const painted = (map: Texture, metalness: number, roughness: number) =>
  Object.assign(lit('#fff', metalness, roughness), { map });

/** The round stand that the chest lands on, and the chest's shadow. */
export const makeStand = () => {
  const stand = new Group();
  // Pairs of radius and height, from the middle of the top, out over the rim to 1.42 and back to
  // the middle of the underside.
  const side = [
    0, 0, 1.22, 0, 1.28, -0.02, 1.31, -0.07, 1.38, -0.08, 1.42, -0.11, 1.42, -0.17, 1.36, -0.2, 0, -0.2,
  ];
  const outline = Array.from(
    { length: side.length / 2 },
    (_, i) => new Vector2(side[2 * i], side[2 * i + 1]),
  );
  // The outline is reversed to run from bottom to top, which makes the lathe's faces look
  // outwards.
  put(stand, new LatheGeometry(outline.reverse(), 48), lit('#2c62d8', 0, 0.45), 0, 0, 0);
  put(
    stand,
    new TorusGeometry(1.33, 0.03, 8, 64).rotateX(Math.PI / 2),
    lit('#7fd4ff', 0, 0.3, '#4fc3ff', 0.9),
    0,
    -0.07,
    0,
  );
  const shade = new CircleGeometry(1.3, 32).rotateX(-Math.PI / 2).scale(1, 1, 0.8);
  // Four numbers to a vertex, the fourth being alpha. All start at 0, and only the first vertex,
  // the circle's centre, gets alpha 1, so the black shadow fades out towards its rim.
  const colours = new Float32Array(shade.attributes.position.count * 4);
  colours[3] = 1;
  shade.setAttribute('color', new BufferAttribute(colours, 4));
  const shadow = new MeshBasicMaterial({ vertexColors: true, transparent: true, depthWrite: false });
  // Lies a little above the stand's top at height 0, or the two surfaces would flicker through
  // each other.
  put(stand, shade, shadow, 0, 0.005, 0);
  // The shadow is handed out as its material, since the scene changes only its opacity.
  return { stand, shadow };
};

/**
 * Builds the chest around its own middle, with the lid in a hinge group that can turn alone. An
 * unknown kind gets the purple colours.
 */
export const makeChest = (kind: string) => {
  const colours = ownEntry(BOX_COLOURS, kind) ?? BOX_COLOURS.purple;
  const body = painted(paintPlanks(colours.body, colours.lid, 3), 0.38, 0.36);
  const lid = painted(paintPlanks(colours.lid, colours.glow, 2), 0.5, 0.26);
  const lining = painted(paintLining(colours.lid), 0, 0.8);
  const metal = lit(colours.metal, 0.88, 0.22);
  // The strip under the lid and, except on a yellow chest, the ornament on top share this
  // material, so brightening it lights them together.
  const glow = lit(colours.glow, 0, 0.2, colours.glow, 0.9);
  const dark = lit('#080A16', 0, 0.5);
  const [chest, hinge] = [new Group(), new Group()];

  put(chest, block(1.66, 0.78, 1.16), body, 0, -0.24, 0);
  put(chest, block(1.76, 0.14, 1.26), metal, 0, -0.6, 0);
  put(chest, block(1.68, 0.06, 1.18), glow, 0, 0.16, 0);
  put(chest, jewel(0.28, 0.95, 1.15, 0.28), metal, 0, 0.04, 0.6);
  put(chest, peg(0.065, 0.06), dark, 0, 0.08, 0.67);
  put(chest, chip(0.055, 0.13, 0.06), dark, 0, -0.02, 0.67);
  // A box takes its materials in the order +x, -x, +y, -y, +z, -z, so the fourth, the lining,
  // lands on the underside.
  put(hinge, block(1.7, 0.36, 1.2), [lid, lid, lid, lining, lid, lid], 0, 0.18, 0.58);
  put(hinge, block(1.36, 0.12, 0.9), kind === 'yellow' ? metal : lid, 0, 0.4, 0.58);
  const rivet = new SphereGeometry(0.034, 8, 6);
  for (const x of [-0.54, 0.54]) {
    put(chest, block(0.15, 0.84, 1.24), metal, x, -0.22, 0);
    put(hinge, block(0.16, 0.4, 1.26), metal, x, 0.2, 0.58);
    for (const y of [-0.42, -0.2, 0.02]) put(chest, rivet, metal, x, y, 0.62);
    put(hinge, rivet, metal, x, 0.2, 1.21);
  }
  if (kind === 'red') put(hinge, new ConeGeometry(0.22, 0.54, 6), glow, 0, 0.72, 0.58);
  else if (kind === 'yellow') put(hinge, new SphereGeometry(0.2, 16, 12), metal, 0, 0.64, 0.58);
  else put(hinge, jewel(0.2, 1.15, 0.7, 0.85), glow, 0, 0.56, 0.58);
  // The group's origin lies at the back edge, and the lid's parts stand 0.58 in front of it, which
  // centres them over the chest. Turning it by a negative x angle lifts the front.
  hinge.position.set(0, 0.18, -0.58);
  chest.add(hinge);
  return { chest, hinge, glow };
};

/**
 * The key lies along z with its bits at the negative end, so moving it towards a smaller z pushes
 * them into the lock first. Turning the group about z turns the key in place.
 */
export const makeKey = () => {
  const gold = lit('#FFD24D', 0.92, 0.18, '#5C3900', 0.25);
  const key = new Group();
  put(key, new TorusGeometry(0.26, 0.08, 10, 6), gold, 0, 0, 0.62);
  put(key, jewel(0.14, 1, 1, 0.55), lit('#B784FF', 0, 0.12, '#7C3AED', 1.4), 0, 0, 0.62);
  put(key, peg(0.058, 0.72), gold, 0, 0, 0.14);
  put(key, chip(0.06, 0.2, 0.11), gold, 0, -0.12, -0.05);
  put(key, chip(0.06, 0.25, 0.11), gold, 0, -0.14, -0.19);
  return key;
};

/**
 * Starts at opacity 0 and adds its colour to what is behind. It writes no depth, so overlapping
 * lights don't cut each other out.
 */
const shine = (color: string) =>
  new MeshBasicMaterial({
    color,
    transparent: true,
    opacity: 0,
    blending: AdditiveBlending,
    depthWrite: false,
  });

/**
 * The beam of light above the chest. It fades out before the picture's upper edge, and every second side is
 * darker, so that one sees it turn.
 */
const beamShape = () => {
  // An even number, so the light and dark sides also alternate across the seam.
  const sides = 18;
  const shape = new CylinderGeometry(0.95, 0.32, beamHeight, sides, 12, true);
  const { position } = shape.attributes;
  const colours = new Float32Array(position.count * 4).fill(1);
  for (let i = 0; i < position.count; i++) {
    const up = position.getY(i) / beamHeight + 0.5;
    // Alpha falls with height: 1 at the bottom, about 0.06 halfway and 0 from 59% up. Each ring
    // has 19 vertices, as the seam's is doubled, hence the remainder by sides + 1.
    colours[i * 4 + 3] = Math.max(0, 1 - up * 1.7) ** 1.5 * ((i % (sides + 1)) % 2 ? 0.35 : 1);
  }
  return shape.setAttribute('color', new BufferAttribute(colours, 4));
};

export const makeBurst = (chest: Object3D, colour: string) => {
  // Both sides are drawn, so the beam's far wall shows too, and in one pass instead of the two
  // three.js would otherwise use.
  const beamLight = Object.assign(shine(colour), {
    side: DoubleSide,
    forceSinglePass: true,
    vertexColors: true,
  });
  const sparkLight = shine(colour);
  const sparkShape = new OctahedronGeometry(0.07);
  const beam = put(chest, beamShape(), beamLight, 0, 1.55, 0);
  const sparks = Array.from({ length: sparkCount }, (_, i) => {
    // The sparks stand 20 degrees apart, shifted by up to 0.5 radians. The fifth, i = 4, gets
    // speed 1.15, upward speed 3.7 and spin 6.
    const angle = (i / sparkCount) * 2 * Math.PI + (i % 3) * 0.25;
    const speed = 1.15 + (i % 4) * 0.38;
    return {
      mesh: put(chest, sparkShape, sparkLight, 0, 0, 0),
      velocity: { x: Math.cos(angle) * speed, y: 1.9 + (i % 5) * 0.45, z: Math.sin(angle) * speed },
      spin: (i % 2 ? -1 : 1) * (4 + (i % 3) * 2),
    };
  });
  // Beam and sparks stay hidden until the burst is posed.
  for (const mesh of [beam, ...sparks.map(spark => spark.mesh)]) mesh.visible = false;
  return { beam, beamLight, sparks, sparkLight };
};
