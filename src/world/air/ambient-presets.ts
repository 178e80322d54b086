/**
 * Describes the particles in the air of each stadium and finds the description for a stadium's
 * model name. The table holds one compact row a stadium, made of a look and a list of values in
 * fixed order, and `presetOf` turns each row into a full preset once, when the module loads.
 * `ambientPresetFor` then hands out those same objects, so callers can compare presets by
 * identity. A name that isn't in the table gets `noAmbient`, whose count of 0 means that nothing
 * is drawn.
 */
export type AmbientPreset = {
  kind: 'none' | 'snow' | 'petals' | 'leaves' | 'fireworks' | 'magic' | 'confetti' | 'dust' | 'cyber';
  label: string;
  /**
   * The number at full quality. `StadiumAmbientFx` cuts it to the size of its pool, which is 680
   * by default, just enough for the largest count in the table. A larger count here needs a larger
   * pool too.
   */
  count: number;
  /**
   * Which picture each point is drawn with. Presets that share a sprite also share its texture
   * within one `StadiumAmbientFx`.
   */
  sprite: 'soft' | 'petal' | 'leaf' | 'glint';
  /**
   * Where the particles are: in a box that moves with the camera, in a ring over the stands, or as fireworks over
   * the skyline.
   */
  spatial: 'camera' | 'stands' | 'skyline';
  size: number;
  opacity: number;
  /**
   * Whether points add their light to what is behind them, so that overlapping ones grow brighter,
   * instead of covering it.
   */
  additive: boolean;
  /** From and to, in metres a second. Below zero the particles rise. */
  fallSpeed: readonly [number, number];
  /** Along x and z, in metres a second. */
  wind: readonly [number, number];
  sway: readonly [number, number];
  swayFreq: number;
  spanXZ: number;
  spanY: number;
  /**
   * The tests hold snow to this: with 0.15 here, no flake may be found lower than 0.15.
   */
  minY: number;
  bobAmp?: number;
  /**
   * Colours as three's `Color` reads them. They become the palette that the particles are given.
   */
  colors: readonly string[];
};

/**
 * The preset for clear air. Its count of 0 keeps the points hidden, so the other values just
 * complete the type. `StadiumAmbientFx` also starts with this very object, so setting a null model
 * on a new one changes nothing.
 */
export const noAmbient: AmbientPreset = {
  kind: 'none',
  label: 'None',
  count: 0,
  sprite: 'soft',
  spatial: 'camera',
  size: 0.2,
  opacity: 0,
  additive: false,
  fallSpeed: [0, 0],
  wind: [0, 0],
  sway: [0, 0],
  swayFreq: 0,
  spanXZ: 36,
  spanY: 16,
  minY: 0.2,
  colors: ['#FFFFFF'],
};

/**
 * The values of a stadium in the order in which `presetOf` unpacks them. Fall speed, wind and sway
 * are all pairs of numbers, so the compiler won't notice when two of them are swapped.
 */
type Row = [
  label: string,
  count: number,
  size: number,
  opacity: number,
  fallSpeed: [number, number],
  wind: [number, number],
  sway: [number, number],
  swayFreq: number,
  box: [spanXZ: number, spanY: number, minY: number, bobAmp?: number],
  colors: string,
];

/**
 * The part of a preset that is chosen by name and not by number. It is kept apart from the row so
 * that `look` can fill in the usual choices.
 */
type Look = Pick<AmbientPreset, 'kind' | 'sprite' | 'spatial'>;

/**
 * Joins a look and a row into a preset. For `christmas` the box [36, 18, 0.15] becomes `spanXZ`
 * 36, `spanY` 18 and `minY` 0.15, with no `bobAmp`.
 */
const presetOf = (look: Look, row: Row): AmbientPreset => {
  const [
    label,
    count,
    size,
    opacity,
    fallSpeed,
    wind,
    sway,
    swayFreq,
    [spanXZ, spanY, minY, bobAmp],
    colors,
  ] = row;
  // `additive` isn't in the row but follows from the look: only what is over the skyline adds its
  // light. `bobAmp` is left out altogether when the box has no fourth number, as spreading `false`
  // adds no key. Colours are split at single spaces, so a double space in the table would put an
  // empty colour in the list.
  return {
    ...look,
    label,
    count,
    size,
    opacity,
    additive: look.spatial === 'skyline',
    fallSpeed,
    wind,
    sway,
    swayFreq,
    spanXZ,
    spanY,
    minY,
    ...(bobAmp !== undefined && { bobAmp }),
    colors: colors.split(' '),
  };
};

/**
 * Fills in the commonest choices: `look('snow')` is a soft sprite in the box around the camera,
 * while `look('cyber', 'glint', 'stands')` names all three.
 */
const look = (
  kind: Look['kind'],
  sprite: Look['sprite'] = 'soft',
  spatial: Look['spatial'] = 'camera',
): Look => ({ kind, sprite, spatial });

// biome-ignore format: one stadium a line
const table: Record<string, [Look, Row]> = {
  christmas: [look('snow'), ['Dreamy Snow', 680, 0.22, 0.76, [0.72, 1.38], [0.06, 0.02], [0.18, 0.48], 0.65, [36, 18, 0.15], '#FFFFFF #F2F8FF #E3F1FF']],
  firn: [look('snow'), ['Alpine Snow', 560, 0.19, 0.72, [1.15, 1.95], [1.35, -0.45], [0.15, 0.35], 0.85, [36, 18, 0.15], '#FFFFFF #E6F4FF #D4ECFF']],
  spring: [look('petals', 'petal'), ['Blossom Petals', 260, 0.24, 0.72, [0.42, 0.88], [0.55, 0.18], [0.45, 0.95], 1.05, [38, 16, 0.2], '#FFF4F7 #FFD1E0 #FFE4EC #FFF8E7']],
  samurai: [look('petals', 'petal'), ['Sakura Petals', 280, 0.23, 0.74, [0.45, 0.92], [0.75, -0.25], [0.48, 0.98], 1.1, [38, 16, 0.2], '#FFB7CE #FFD6E5 #FF9EBC #FFF0F5']],
  autumn: [look('leaves', 'leaf'), ['Autumn Leaves', 240, 0.28, 0.78, [0.62, 1.18], [0.85, 0.28], [0.55, 1.15], 0.95, [38, 16, 0.2], '#E88A1A #F2B035 #D45A1E #C73E1D #F5C84C']],
  fireworks: [look('fireworks', 'glint', 'skyline'), ['Skyline Fireworks', 384, 0.68, 0.92, [0.3, 0.65], [0.15, 0.05], [0.1, 0.24], 0.5, [90, 20, 14], '#FFD84D #FF4F6D #4DE8FF #C86BFF #5EFF9A #FF944D']],
  magic: [look('magic'), ['Arcane Motes', 220, 0.2, 0.56, [-0.32, -0.08], [0.1, 0.05], [0.22, 0.52], 0.75, [36, 14, 0.5, 0.22], '#FFD970 #C996FF #9E7BFF #FFF0B8']],
  fairytale: [look('magic', 'glint'), ['Fairy Glint', 220, 0.2, 0.55, [-0.26, -0.05], [0.12, 0.08], [0.2, 0.48], 0.7, [36, 14, 0.6, 0.25], '#FFE07D #D8A6FF #FFC4E1 #FFF6CC']],
  shrine: [look('magic'), ['Golden Fireflies', 190, 0.19, 0.58, [-0.14, 0.06], [0.04, 0.02], [0.25, 0.55], 0.62, [34, 11, 0.55, 0.3], '#FFD55A #FFB833 #FFF0A3']],
  halloween: [look('magic'), ['Spooky Wisps', 210, 0.23, 0.48, [-0.24, 0.04], [0.32, -0.14], [0.3, 0.65], 0.55, [36, 12, 0.5, 0.22], '#B45CFF #FF7B29 #8F3DFF #FFA64D']],
  candyland: [look('confetti', 'glint'), ['Pastel Motes', 200, 0.18, 0.52, [0.28, 0.62], [0.18, 0.08], [0.28, 0.62], 0.9, [36, 15, 0.35], '#FF9EC7 #9EF0FF #FFF08A #B8FFB8 #D8B2FF']],
  candy: [look('confetti', 'glint'), ['Candy Sparkles', 180, 0.17, 0.48, [0.25, 0.56], [0.14, 0.06], [0.24, 0.54], 0.85, [36, 15, 0.35], '#FFA6D0 #A8E6FF #FFE896 #C4FFCF']],
  bigfinal: [look('confetti', 'glint', 'stands'), ['Championship Gold', 220, 0.34, 0.62, [0.22, 0.52], [0.2, 0.1], [0.3, 0.65], 0.85, [44, 16, 5.5], '#FFD75E #FFE999 #F2B705 #FFF8DC']],
  pharaoh: [look('dust'), ['Desert Motes', 210, 0.16, 0.44, [0.08, 0.26], [0.95, 0.22], [0.2, 0.42], 0.55, [36, 12, 0.35], '#F7D27A #E8B85A #FFE6A3']],
  moon: [look('dust', 'glint'), ['Starlight Drift', 220, 0.17, 0.54, [-0.34, -0.12], [0.05, 0.04], [0.1, 0.24], 0.42, [38, 16, 0.4], '#D8ECFF #FFFFFF #9EC8FF #E8DFFF']],
  jurassic: [look('dust'), ['Jungle Spores', 200, 0.17, 0.48, [-0.12, 0.14], [0.22, 0.12], [0.22, 0.48], 0.6, [36, 12, 0.4, 0.18], '#D9E87A #F5D66B #B8E06C #FFF2A8']],
  machinery: [look('dust', 'soft', 'stands'), ['Forge Sparks', 180, 0.26, 0.52, [-0.48, -0.18], [0.24, 0.08], [0.18, 0.4], 0.7, [42, 15, 3.5], '#FF9A3C #FFC266 #D4A373 #FF7024']],
  scrapyard: [look('dust', 'soft', 'stands'), ['Yard Embers', 180, 0.26, 0.5, [-0.42, -0.14], [0.35, -0.12], [0.22, 0.45], 0.65, [42, 15, 3.5], '#FF8C38 #E8B068 #C9965B #FFB35C']],
  laboratory: [look('cyber', 'glint', 'stands'), ['Cyber Motes', 190, 0.28, 0.54, [-0.28, -0.06], [0.06, 0.04], [0.14, 0.32], 0.6, [42, 15, 4, 0.14], '#4DEEFF #80FFEA #38C8FF #D6FBFF']],
  toparena: [look('cyber', 'glint', 'stands'), ['Prestige Glint', 200, 0.3, 0.56, [-0.22, 0.08], [0.08, 0.04], [0.16, 0.34], 0.58, [44, 16, 5, 0.14], '#52E5FF #FFD75E #9EF0FF #FFE899']],
};

/** What is in the air of each stadium; those not listed have clear air. */
export const ambientPresets: ReadonlyMap<string, AmbientPreset> = new Map(
  Object.entries(table).map(([model, [sprites, row]]) => [model, presetOf(sprites, row)]),
);

/**
 * Null, undefined, an empty name and an unlisted one such as `classic` all give `noAmbient`, so
 * callers never have to check for a missing preset. The lookup is in a Map, where a name such as
 * `toString` finds nothing, as it would in a plain object.
 */
export const ambientPresetFor = (model: string | null | undefined): AmbientPreset =>
  (model && ambientPresets.get(model)) || noAmbient;
