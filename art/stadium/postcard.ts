// A stadium's picture for cards and news, drawn without a browser from the parts of its model, as the game draws them.
import sharp from 'sharp';
import { PerspectiveCamera, Vector3 } from 'three';
import { toByte, toLinear } from '../tools/colour.ts';
import type { Part, Picture } from '../tools/gltf.ts';

const size = { width: 640, height: 360 };
/**
 * Drawing at 1280 by 720 and shrinking at the end smooths the edges, since `fill` decides each
 * pixel as wholly in or out.
 */
const finer = 2;
const [width, height] = [size.width * finer, size.height * finer];

/** The camera stands before the halfway line and looks over the far goal to the landmark. */
const camera = new PerspectiveCamera(35);
camera.position.set(6, 8, 28);
camera.lookAt(-1, 9.5, 118);
// Needed after the camera is moved and turned: it also renews `matrixWorldInverse`, which `draw`
// uses for every vertex.
camera.updateMatrixWorld();
/**
 * Pixels per metre at a distance of one metre. Dividing by 360 instead of 180 halves the angle:
 * 360 / tan(17.5°) is about 1142.
 */
const focus = height / 2 / Math.tan((camera.fov * Math.PI) / 360);
const nearest = 1;

/** Multiplies a colour and its opacity by the picture's at a place. */
type Sampler = (colour: Float32Array, u: number, v: number) => void;

const samplerOf = async (picture?: Picture): Promise<Sampler | null> => {
  if (!picture) return null;
  const { data, info } = await sharp(picture.bytes).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  const { width: across, height: down } = info;
  return (colour, u, v) => {
    // Whole numbers stand for the middles of texels, hence the half. With 4 texels across, u = 0.5
    // gives 1.5, an even mix of texels 1 and 2. Values outside 0 to 1 wrap round, but the blend
    // doesn't cross the picture's edge.
    const x = Math.max(0, (u - Math.floor(u)) * across - 0.5);
    const y = Math.max(0, (v - Math.floor(v)) * down - 0.5);
    const a = x - Math.floor(x);
    const b = y - Math.floor(y);
    const at = (Math.floor(y) * across + Math.floor(x)) * 4;
    // In the last column or row the neighbour is the texel itself; a step further would read the
    // next row or run past the data.
    const right = x + 1 < across ? 4 : 0;
    const below = y + 1 < down ? across * 4 : 0;
    for (let k = 0; k < 4; k++) {
      const top = data[at + k] * (1 - a) + data[at + right + k] * a;
      const byte = top * (1 - b) + (data[at + below + k] * (1 - a) + data[at + below + right + k] * a) * b;
      colour[k] *= k === 3 ? byte / 255 : toLinear[Math.round(byte)];
    }
  };
};

/** x, y and distance before the camera; both pairs of UVs; red, green and blue. */
type Corner = Float64Array;

/** What is left of a triangle before the camera. */
const inFront = (corners: Corner[]) =>
  corners.flatMap((corner, k) => {
    // Each edge that crosses the near limit gets a new corner there: from distance 0.5 to 3, the
    // share is 0.5 / 2.5 = 0.2. The result has no, three or four corners, none of them closer than
    // `nearest`, so `fill` can divide by distance.
    const next = corners[(k + 1) % 3];
    const kept = corner[2] >= nearest ? [corner] : [];
    if (corner[2] >= nearest === next[2] >= nearest) return kept;
    const share = (nearest - corner[2]) / (next[2] - corner[2]);
    return [...kept, corner.map((value, part) => value + (next[part] - value) * share)];
  });

/**
 * Both `mesh` and `surface` must be present. `light` and `depths` belong to the caller and are
 * changed in place.
 */
const draw = async ({ mesh, surface }: Part, light: Float32Array, depths: Float32Array) => {
  const { positions, uvs, uvs2, colours, triangles } = mesh!;
  const { alpha = 'OPAQUE', doubleSided, picture, light: baked } = surface!;
  const [paint, shade] = [await samplerOf(picture), await samplerOf(baked)];
  const cornerOf = (vertex: number) => {
    const { x, y, z } = new Vector3()
      .fromArray(positions, vertex * 3)
      .applyMatrix4(camera.matrixWorldInverse);
    const pair = (list: number[] = []) => [list[vertex * 2] ?? 0, list[vertex * 2 + 1] ?? 0];
    return [
      x,
      y,
      -z,
      ...pair(uvs),
      ...pair(uvs2),
      ...(colours?.slice(vertex * 3, vertex * 3 + 3) ?? [1, 1, 1]),
    ];
  };
  const corners = Array.from(
    { length: positions.length / 3 },
    (_, vertex) => new Float64Array(cornerOf(vertex)),
  );
  // Reused for every pixel to save allocations. The samplers multiply into `colour`, so it has to
  // be set anew before they run.
  const [colour, here] = [new Float32Array(4), new Float64Array(10)];

  const fill = (a: Corner, b: Corner, c: Corner) => {
    const [ax, bx, cx] = [a, b, c].map(([x, , far]) => width / 2 + (x * focus) / far);
    const [ay, by, cy] = [a, b, c].map(([, y, far]) => height / 2 - (y * focus) / far);
    // Twice the signed area. Screen y runs downwards, so a front face comes out negative and a
    // positive one is a back.
    const area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax);
    if (area === 0 || (area > 0 && !doubleSided)) return;
    const left = Math.max(0, Math.ceil(Math.min(ax, bx, cx)));
    const right = Math.min(width - 1, Math.max(ax, bx, cx));
    const bottom = Math.min(height - 1, Math.max(ay, by, cy));
    for (let y = Math.max(0, Math.ceil(Math.min(ay, by, cy))); y <= bottom; y++) {
      for (let x = left; x <= right; x++) {
        // Each weight is divided by its corner's distance, so their sum `near` is 1 / distance at
        // this pixel. Dividing by it below keeps textures right in perspective.
        const ofA = ((bx - x) * (cy - y) - (by - y) * (cx - x)) / (area * a[2]);
        const ofB = ((cx - x) * (ay - y) - (cy - y) * (ax - x)) / (area * b[2]);
        const ofC = ((ax - x) * (by - y) - (ay - y) * (bx - x)) / (area * c[2]);
        const near = ofA + ofB + ofC;
        const pixel = y * width + x;
        // `depths` holds 1 / distance: larger is nearer, and the initial 0 means nothing drawn
        // yet.
        if (ofA < 0 || ofB < 0 || ofC < 0 || near <= depths[pixel]) continue;
        for (let part = 3; part < 10; part++)
          here[part] = (a[part] * ofA + b[part] * ofB + c[part] * ofC) / near;
        for (let k = 0; k < 4; k++) colour[k] = k < 3 ? here[7 + k] : 1;
        paint?.(colour, here[3], here[4]);
        shade?.(colour, here[5], here[6]);
        // Must come before the depth is written, or the holes would hide what is drawn later
        // behind them.
        if (alpha === 'MASK' && colour[3] < 0.5) continue;
        if (alpha !== 'BLEND') depths[pixel] = near;
        // The power thins half-clear places: 0.5 covers about 0.38.
        const cover = alpha === 'BLEND' ? colour[3] ** 1.4 : 1;
        for (let k = 0; k < 3; k++) light[pixel * 3 + k] += (colour[k] - light[pixel * 3 + k]) * cover;
      }
    }
  };
  for (let face = 0; face < triangles.length; face += 3) {
    const seen = inFront(triangles.slice(face, face + 3).map(vertex => corners[vertex]));
    // A fan from the first corner: four corners give two triangles, an empty list none.
    for (let k = 2; k < seen.length; k++) fill(seen[0], seen[k - 1], seen[k]);
  }
};

export const postcard = async (parts: Part[]): Promise<Uint8Array> => {
  const [light, depths] = [new Float32Array(width * height * 3), new Float32Array(width * height)];
  const isClear = ({ surface }: Part) => surface?.alpha === 'BLEND';
  // The sky comes first among the parts; drawn last, most of it is hidden already.
  const solid = parts.filter(part => !isClear(part)).reverse();
  // One part after another, since they share both buffers. Clear parts come last because they
  // blend with what is already there and leave no depth.
  for (const part of [...solid, ...parts.filter(isClear)]) await draw(part, light, depths);
  return sharp(
    new Uint8Array(light.length).map((_, k) => toByte(light[k])),
    { raw: { width, height, channels: 3 } },
  )
    .resize(size)
    .webp({ quality: 78 })
    .toBuffer();
};
