// Every cup as a model and as a picture of that model; the leagues' cups also turn in a strip of frames.
import sharp from 'sharp';
import { knockoutCup, teamsCup, weeklyCup } from '../entrances/cups.ts';
import { paintSurface, withShade } from '../tools/coated/lacquer.ts';
import type { Shape } from '../tools/coated/shape.ts';
import { type Part, writeGlb } from '../tools/gltf.ts';
import { type Mesh, merge, place } from '../tools/mesh.ts';
import { oneFile, type Recipe, type Thing } from '../tools/recipe.ts';
import { box } from '../tools/solids/plain.ts';
import { toyParts, toyPicture, toyPictures } from '../toys/picture.ts';
import { plainCup } from '../toys/trophies.ts';
import { emblems, leagueCups } from './ladders.ts';
import { weeklyCups } from './weekly.ts';

/**
 * The bounds in centimetres for the modelled cups; the tests expect a height near 0.84 m.
 */
const [heightCm, widestCm] = [84, 80];
const turn = { frames: 36, pixels: 128 };

/**
 * Nothing is modelled until the function is called, so listing the recipes stays cheap.
 */
type Build = () => Promise<Part[]>;

const modelled =
  (cup: () => Shape): Build =>
  () =>
    toyParts('trophy', cup().fitted(heightCm, widestCm));

/**
 * These cups come as finished meshes and aren't fitted to the height and width above: their own
 * size must already be right.
 */
const fromTheLobby =
  (cup: () => Mesh): Build =>
  async () => [{ name: 'trophy_lacquer', mesh: cup(), surface: await paintSurface('lacquer') }];

/**
 * Numbers are padded to two digits, so 3 gives `cup-03`. The seventh comes from the lobby, so
 * `weeklyCups` mustn't hold a 7 too, or two recipes would write the same files.
 */
const builds: [id: string, build: Build][] = [
  ...Object.entries(weeklyCups).map(([number, cup]): [string, Build] => [
    `cup-${number.padStart(2, '0')}`,
    modelled(cup),
  ]),
  ...Object.entries(leagueCups).map(([id, cup]): [string, Build] => [id, modelled(cup)]),
  ['cup-07', fromTheLobby(weeklyCup)],
  ['champions-team', fromTheLobby(teamsCup)],
  ['knockout-cup', fromTheLobby(knockoutCup)],
];

/** Keeps the colours that a part has, and darkens them where the others stand close. */
const shaded = (parts: Part[]): Part[] =>
  parts.map(part => {
    const mesh = part.mesh!;
    const shade = withShade(mesh, ...parts.filter(other => other !== part).map(other => other.mesh!))
      .colours!;
    // Even the darkest place keeps 35 percent of its colour. With a light of 0.5 the factor is
    // 0.675, so a channel of 0.8 becomes 0.54; a mesh without colours counts as white.
    const colours = shade.map((light, k) => (0.35 + 0.65 * light) * (mesh.colours?.[k] ?? 1));
    return { ...part, mesh: { ...mesh, colours } };
  });

/**
 * One build serves both files. `files` must name exactly what `make` writes.
 */
const cupThing = ([id, build]: [string, Build]): Thing => {
  const [model, picture] = [`models/cups/${id}/cup.glb`, `icons/cups/${id}.webp`];
  return {
    name: id,
    files: [model, picture],
    make: async write => {
      const parts = await build();
      write(model, await writeGlb({ parts: shaded(parts) }));
      // The picture is taken from the parts as built; `shaded` returns copies and leaves these
      // untouched.
      write(picture, await toyPicture(parts));
    },
  };
};

/**
 * Corners without faces, which a picture must hold all the same: with them the frame stands still while the cup turns.
 */
const steadyFrame = () => ({ ...place(box(0.66, 0.88, 0.1), { at: [0, 0.42, 0] }), triangles: [] });

/**
 * Models the cup once and photographs it 36 times, 10 degrees apart. The last frame stands at 350
 * degrees, so the strip can loop without showing one view twice.
 */
const turningStrip = async (build: Build) => {
  const parts = await build();
  const { frames, pixels } = turn;
  const pictures = [];
  for (let frame = 0; frame < frames; frame++) {
    // The steady frame is merged in after the turn; turned along with the cup, its corners would
    // change the picture's bounds from frame to frame.
    const turned = parts.map(part => ({
      ...part,
      mesh: merge(place(part.mesh!, { turnDeg: [0, (frame * 360) / frames, 0] }), steadyFrame()),
    }));
    const input = await sharp(await toyPicture(turned))
      .resize(pixels)
      .png()
      .toBuffer();
    pictures.push({ input, left: frame * pixels, top: 0 });
  }
  // A transparent canvas of 4608 by 128 pixels, on which frame k begins at k * 128.
  return sharp({ create: { width: frames * pixels, height: pixels, channels: 4, background: '#0000' } })
    .composite(pictures)
    .webp({ quality: 78, alphaQuality: 80 })
    .toBuffer();
};

/**
 * Cups get a model and an icon from `builds`; just the leagues' cups get a strip as well, and the
 * emblems and the default cup are pictures alone.
 */
export default [
  ...builds.map(cupThing),
  ...Object.entries(leagueCups).map(([id, cup]) =>
    oneFile(`icons/cups/${id}-turn.webp`, () => turningStrip(modelled(cup))),
  ),
  ...toyPictures('icons/cups/*.webp', { ...emblems, 'cup-default': () => plainCup('gold', 'navy') }),
] satisfies Recipe;
