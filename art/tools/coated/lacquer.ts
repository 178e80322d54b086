// Shining colours (metals and lacquers) for cups, icons and the things in the lobby. Each colour is a column of a
// picture, with the tones of a surface from facing down to facing up. So it shines even on devices that draw no
// reflections.
import type { Picture, Surface } from '../gltf.ts';
import { type Mesh, merge, normalAt, positionAt, type Vec3, vertexCount } from '../mesh.ts';
import { webpOfPixels } from '../picture.ts';
import { Occluders } from '../solids/occluders.ts';

/**
 * Stops must rise from -1 to 1, since `paintBox` takes the first stop at or above a row's facing
 * and blends from the one before it.
 */
type Ramp = [facing: number, hex: string][];

/**
 * Dark `line` and bright `flash` lie only 0.18 apart, which draws a sharp horizon; `body` stands
 * twice to hold one flat tone from 0.34 to 0.7.
 */
const metal = (deep: string, low: string, line: string, flash: string, body: string, top: string): Ramp => [
  [-1, deep],
  [-0.45, low],
  [-0.08, line],
  [0.1, flash],
  [0.34, body],
  [0.7, body],
  [1, top],
];
/**
 * The shine is a band that peaks at 0.66, on faces tilted about 41 degrees up, and is gone again
 * by 0.82.
 */
const lacquer = (shade: string, body: string, shine: string): Ramp => [
  [-1, shade],
  [-0.2, body],
  [0.45, body],
  [0.66, shine],
  [0.82, body],
  [1, body],
];

const ramps = {
  gold: metal('#C4781C', '#F2AC2C', '#C98217', '#FFF8D2', '#FFCB3A', '#FFE57A'),
  silver: metal('#8595B5', '#CBD7EA', '#93A4C4', '#FFFFFF', '#E6EEF9', '#FFFFFF'),
  bronze: metal('#8A4420', '#C8703A', '#984E22', '#FFE0BE', '#E58C4E', '#F7B47E'),
  steel: metal('#3C4867', '#6C7DA5', '#46547A', '#DCE7FA', '#8B9DC6', '#AAB9DC'),
  red: lacquer('#A3152B', '#E5303F', '#FF8377'),
  crimson: lacquer('#6E0F27', '#B01F36', '#E25A5E'),
  blue: lacquer('#1743A0', '#2C6BE8', '#86B6FF'),
  navy: lacquer('#131C3F', '#24346B', '#5C74BE'),
  teal: lacquer('#0C6F78', '#18B0B4', '#8BEBE4'),
  green: lacquer('#13703F', '#25AE60', '#8BE8A3'),
  purple: lacquer('#4B2397', '#7C45DB', '#BF9AFF'),
  lilac: lacquer('#8A5AD0', '#B98AF5', '#E3CBFF'),
  orange: lacquer('#C5510F', '#FF8A24', '#FFC685'),
  yellow: lacquer('#D9930F', '#FFCB2E', '#FFF0A0'),
  pink: lacquer('#C23A78', '#F772A8', '#FFC2DA'),
  white: lacquer('#C9D2E6', '#F7F9FF', '#FFFFFF'),
  cream: lacquer('#D5BC93', '#FBEBCB', '#FFFFFF'),
  wood: lacquer('#6E3F20', '#A9683A', '#D69A66'),
  darkWood: lacquer('#43230F', '#6F4022', '#9C6440'),
  black: lacquer('#12141C', '#262A37', '#5A6278'),
} satisfies Record<string, Ramp>;

export type Lacquer = keyof typeof ramps;
/**
 * The order here fixes each colour's column, for `paintBox` and `lacquered` alike.
 */
const names = Object.keys(ramps) as Lacquer[];
export const isLacquer = (coat: unknown): coat is Lacquer => names.some(name => name === coat);
const columnWidth = 16;
/**
 * Room for 512 / 16 = 32 colours; the present 20 fill 320 pixels and the rest stays white.
 */
const size = { width: 512, height: 128 };

const paintBox = async (): Promise<Picture> => {
  const pixels = new Uint8Array(size.width * size.height * 4).fill(255);
  names.forEach((name, index) => {
    const ramp: Ramp = ramps[name];
    for (let row = 0; row < size.height; row++) {
      // Rows are read at their middles: row 0 faces 0.992, row 127 faces -0.992.
      const facing = 1 - (2 * (row + 0.5)) / size.height;
      const next = Math.max(
        1,
        ramp.findIndex(([edge]) => edge >= facing),
      );
      const [[from, a], [to, b]] = [ramp[next - 1], ramp[next]];
      // In gold, row 49 faces 0.227, between the stops 0.1 and 0.34, so `t` is 0.53 and eases to a
      // share of 0.54.
      const t = Math.min(1, Math.max(0, (facing - from) / (to - from)));
      const colour = [1, 3, 5].map(at => {
        const [one, two] = [a, b].map(hex => Number.parseInt(hex.slice(at, at + 2), 16));
        return one + (two - one) * t * t * (3 - 2 * t);
      });
      for (let column = 0; column < columnWidth; column++) {
        // Three values go into four bytes, so opacity keeps the 255 it was filled with.
        pixels.set(colour, (row * size.width + index * columnWidth + column) * 4);
      }
    }
  });
  return { name: 'paint', bytes: await webpOfPixels(pixels, size, 100) };
};

/**
 * Each call paints a new picture and makes a new surface; parts share a material in the glTF file
 * only if they share the returned object.
 */
export const paintSurface = async (name: string): Promise<Surface> => {
  const picture = await paintBox();
  // A little light of their own keeps the colours clear where the sun doesn't reach.
  return { name, picture, glowPicture: picture, glow: [0.13, 0.13, 0.13], roughness: 0.38, metalness: 0.05 };
};

/**
 * Tones follow the normals as they are now, so turning the mesh afterwards carries its highlights
 * along. Existing `uvs` are replaced.
 */
export const lacquered = (mesh: Mesh, colour: Lacquer): Mesh => {
  // The middle of the column, 8 pixels from its neighbours, so that filtering doesn't mix colours.
  const u = ((names.indexOf(colour) + 0.5) * columnWidth) / size.width;
  const uvs: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    // Straight up gives 0.5 / 128, the middle of the top row, and straight down the middle of the
    // bottom one.
    uvs.push(u, 0.5 - 0.5 * normalAt(mesh, v)[1] * (1 - 1 / size.height));
  }
  return { ...mesh, uvs };
};

/**
 * Unit directions over the half sphere round +y, denser towards its pole in proportion to the
 * cosine, so a plain count of free rays is already weighted.
 */
const rays = Array.from({ length: 40 }, (_, k): Vec3 => {
  const radius = Math.sqrt((k + 0.5) / 40);
  return [radius * Math.cos(k * 2.4), Math.sqrt(1 - radius * radius), radius * Math.sin(k * 2.4)];
});

/** Darkens folds and places where one part stands on another. `all` is everything that gives shade. */
export const withShade = (mesh: Mesh, ...all: Mesh[]): Mesh => {
  // The mesh is among its own occluders, so its folds shade themselves; all meshes must share one
  // space.
  const occluders = new Occluders([merge(mesh, ...all)]);
  const colours: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const [n, p] = [normalAt(mesh, v), positionAt(mesh, v)];
    // The helper axis must not run along the normal, or `long` would be 0 and the directions NaN.
    const a: Vec3 = Math.abs(n[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0];
    const s: Vec3 = [a[1] * n[2] - a[2] * n[1], a[2] * n[0] - a[0] * n[2], a[0] * n[1] - a[1] * n[0]];
    const long = Math.hypot(...s);
    const side = s.map(value => value / long) as Vec3;
    const up: Vec3 = [
      n[1] * side[2] - n[2] * side[1],
      n[2] * side[0] - n[0] * side[2],
      n[0] * side[1] - n[1] * side[0],
    ];
    let open = 0;
    for (const [x, y, z] of rays) {
      const [dx, dy, dz] = [0, 1, 2].map(k => side[k] * x + n[k] * y + up[k] * z);
      // Starts slightly off the surface, so that the face it leaves doesn't block it.
      const [px, py, pz] = p.map((value, k) => value + n[k] * 0.006);
      // The ground at y = 0 gives shade too: from a height of 0.3 a ray with `dy` -0.5 ends at
      // -0.05 and counts as blocked.
      const free = dy > 0 || py + dy * 0.7 > 0;
      if (free && !occluders.blocks(px, py, pz, dx, dy, dz, 0.7)) open++;
    }
    // Runs from 0.42 when buried to 1 when free; half the rays free give about 0.75.
    const light = 0.42 + 0.58 * (open / rays.length) ** 0.8;
    colours.push(light, light * 0.985, light * (0.97 + 0.03 * light));
  }
  return { ...mesh, colours };
};
