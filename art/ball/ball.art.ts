// The plain match ball: white with dark five-cornered panels and a golden ring round each, so that spin is seen.
import { writeGlb } from '../tools/gltf.ts';
import { dot, type Mesh, unit, type Vec3 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { sphere } from '../tools/solids/plain.ts';
import { cubePicture, cubeSphere, pixelDirections } from './cube-sphere.ts';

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
  // The panels are the sides of a solid. A point of the ball belongs to the panel whose side lies farthest out there;
  // the five-cornered ones lie a little deeper, which makes them smaller.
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
  const panels = middlesOf(sphere(1, 0));
  const pixels = pixelDirections().flatMap(at => [...paintAt(at, panels).map(value => value * 255), 255]);
  return { name: 'ball', bytes: await webpOfPixels(Uint8Array.from(pixels), cubePicture, 92) };
};

const ball = async () => {
  const surface = { name: 'mat_ball', picture: await ballPicture(), roughness: 0.42 };
  return writeGlb({ parts: [{ name: 'match_ball', mesh: cubeSphere(0.163, 12), surface }] });
};

export default [oneFile('models/ball/ball.glb', ball)] satisfies Recipe;
