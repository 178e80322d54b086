// The plain match ball: white with dark five-cornered panels and a golden ring round each, so that spin is seen.
import { writeGlb } from '../tools/gltf.ts';
import { dot, emptyMesh, type Mesh, scaled, unit, type Vec3 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { sphere } from '../tools/solids.ts';

const radius = 0.163;
const cells = 12;
const faceSize = 256;
/** pixels of the next face kept round each one, so that no seam shows from afar */
const margin = 6;

type Face = { out: Vec3; right: Vec3; down: Vec3 };
const faces: Face[] = [
  { out: [1, 0, 0], right: [0, 0, -1], down: [0, -1, 0] },
  { out: [-1, 0, 0], right: [0, 0, 1], down: [0, -1, 0] },
  { out: [0, 1, 0], right: [1, 0, 0], down: [0, 0, 1] },
  { out: [0, -1, 0], right: [1, 0, 0], down: [0, 0, -1] },
  { out: [0, 0, 1], right: [1, 0, 0], down: [0, -1, 0] },
  { out: [0, 0, -1], right: [-1, 0, 0], down: [0, -1, 0] },
];

/** Direction of a place on a face, -1 to 1 both ways; even steps give even pieces of the ball. */
const direction = ({ out, right, down }: Face, u: number, v: number): Vec3 => {
  const [a, b] = [Math.tan((u * Math.PI) / 4), Math.tan((v * Math.PI) / 4)];
  return unit([0, 1, 2].map(k => out[k] + right[k] * a + down[k] * b) as Vec3);
};

const ballMesh = (): Mesh => {
  const mesh = emptyMesh();
  const inner = faceSize - margin * 2;
  faces.forEach((face, index) => {
    const first = mesh.positions.length / 3;
    for (let row = 0; row <= cells; row++) {
      for (let column = 0; column <= cells; column++) {
        const normal = direction(face, (column / cells) * 2 - 1, (row / cells) * 2 - 1);
        mesh.positions.push(...scaled(normal, radius));
        mesh.normals.push(...normal);
        mesh.uvs.push(
          ((index % 3) * faceSize + margin + (column / cells) * inner) / (faceSize * 3),
          (Math.floor(index / 3) * faceSize + margin + (row / cells) * inner) / (faceSize * 2),
        );
        if (row === cells || column === cells) continue;
        const a = first + row * (cells + 1) + column;
        mesh.triangles.push(a, a + cells + 1, a + 1, a + 1, a + cells + 1, a + cells + 2);
      }
    }
  });
  return mesh;
};

export const middlesOf = (mesh: Mesh): { dark: Vec3[]; light: Vec3[] } => {
  const corner = (index: number) => mesh.positions.slice(index * 3, index * 3 + 3) as Vec3;
  const dark = Array.from({ length: 12 }, (_, k) => corner(k));
  const light: Vec3[] = [];
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const [a, b, c] = mesh.triangles.slice(t, t + 3).map(corner);
    light.push(unit([a[0] + b[0] + c[0], a[1] + b[1] + c[1], a[2] + b[2] + c[2]]));
  }
  return { dark, light };
};

const mix = (a: Vec3, b: Vec3, t: number) => a.map((value, k) => value + (b[k] - value) * t) as Vec3;
const within = (value: number) => Math.min(1, Math.max(0, value));

export const paintAt = (at: Vec3, { dark, light }: ReturnType<typeof middlesOf>): Vec3 => {
  // Each panel is one side of a solid; the side that lies farthest out is the one seen. Five-cornered ones lie deeper.
  let [best, second, darkest] = [0, 0, 0];
  let isDark = false;
  const see = (value: number, five: boolean) => {
    if (value > best) {
      [second, best, isDark] = [best, value, five];
    } else if (value > second) second = value;
  };
  for (const middle of dark) {
    const facing = dot(at, middle);
    darkest = Math.max(darkest, facing);
    see(facing / 2.327, true);
  }
  for (const middle of light) see(dot(at, middle) / 2.267, false);
  const fromSeam = (best - second) * 2.3;
  const ring = Math.acos(Math.min(1, darkest));
  let colour: Vec3 = isDark ? [0.09, 0.14, 0.3] : [0.985, 0.985, 0.99];
  if (!isDark) colour = mix(colour, [1, 0.66, 0.1], within((0.021 - Math.abs(ring - 0.475)) / 0.006));
  if (isDark) colour = mix(colour, [0.16, 0.26, 0.52], within((0.17 - ring) / 0.012));
  colour = mix(colour, mix(colour, [0.2, 0.24, 0.36], 0.35), within(1 - fromSeam / 0.055) ** 2);
  return mix(colour, [0.2, 0.23, 0.32], 0.85 * within((0.013 - fromSeam) / 0.005));
};

const ballPicture = async () => {
  const [width, height] = [faceSize * 3, faceSize * 2];
  const pixels = new Uint8Array(width * height * 4);
  const panels = middlesOf(sphere(1, 0));
  const inner = faceSize - margin * 2;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const face = faces[Math.floor(y / faceSize) * 3 + Math.floor(x / faceSize)];
      const place = (value: number) => ((((value % faceSize) + 0.5 - margin) / inner) * 2 - 1) as number;
      const colour = paintAt(direction(face, place(x), place(y)), panels);
      pixels.set([...colour.map(value => value * 255), 255], (y * width + x) * 4);
    }
  }
  return { name: 'ball', bytes: await webpOfPixels(pixels, { width, height }, 92) };
};

const ball = async () => {
  const surface = { name: 'mat_ball', picture: await ballPicture(), roughness: 0.42 };
  return writeGlb({ parts: [{ name: 'match_ball', mesh: ballMesh(), surface }] });
};

export default [oneFile('models/ball/ball.glb', ball)] satisfies Recipe;
