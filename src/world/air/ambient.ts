/*
 * Shows the particles of a stadium as one cloud of points and moves them each frame. `setModel`
 * picks the preset, sets up the material and scatters the particles, `setQuality` changes how many
 * are drawn, and `update` moves them. All of these work on one `air` record, whose lists are the
 * very arrays that the geometry uploads, so a change to them shows only after `upload` has marked
 * them. The lists are made once at their largest size, and the draw range picks how many points
 * are shown.
 */
import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  Color,
  DynamicDrawUsage,
  NormalBlending,
  Points,
  PointsMaterial,
  type Texture,
} from 'three';
import { clamp } from '../../base/numbers.ts';
import type { EffectsQuality } from '../../device/tier.ts';
import { type AmbientPreset, ambientPresetFor, noAmbient } from './ambient-presets.ts';
import { type Air, moveParticles, particleLists, seedParticles } from './particles.ts';
import { paintSprite } from './sprites.ts';

/**
 * The step is a little less than 1/30 s, so that two frames of 1/60 s are sure to reach it in
 * spite of rounding.
 */
const lite = { share: 0.35, most: 160, stepSeconds: 1 / 30 - 0.0001 };
/**
 * A longer pause, as after a hidden tab, counts as this many seconds, so particles don't leap.
 */
const longestStep = 0.1;
/** Fireworks start this many seconds into their show, so that some can be seen at once. */
const skylineStart = 1.35;
/**
 * Where the eye is taken to be when fireworks are placed outside `update`, which is the only
 * method that is given a real one.
 */
const skylineEye = { x: 0, y: 2, z: 16 };

/**
 * Three numbers for each colour, one after another. The list starts filled with 1, so a preset
 * without colours still gets one white entry.
 */
const paletteOf = ({ colors }: AmbientPreset) => {
  const palette = new Float32Array(Math.max(1, colors.length) * 3).fill(1);
  colors.forEach((colour, place) => {
    new Color(colour).toArray(palette, place * 3);
  });
  return palette;
};

/**
 * In lite quality 680 becomes 238 and is then cut to 160. A count of 1 would round to 0 but stays
 * 1, so a preset with particles never loses them all this way.
 */
const countFor = (count: number, quality: EffectsQuality) => {
  if (count <= 0 || quality === 'off') return 0;
  return quality === 'lite' ? Math.min(count, lite.most, Math.max(1, Math.round(count * lite.share))) : count;
};

/**
 * What is in the air of a stadium, such as snow, petals, sparks or fireworks. All of it is one cloud of points.
 */
export class StadiumAmbientFx {
  readonly points: Points<BufferGeometry, PointsMaterial>;
  private readonly most: number;
  private readonly seed: number;
  private readonly air: Air;
  /**
   * Each sprite is painted when it is first needed and kept until `dispose`.
   */
  private readonly sprites = new Map<AmbientPreset['sprite'], Texture | null>();
  private model: string | null = null;
  private quality: EffectsQuality = 'high';
  /** Seconds since the last step in lite quality. The first step is taken at once. */
  private liteSeconds = Infinity;

  constructor({ maxCount = 680, seed = 20271225 } = {}) {
    this.most = Math.max(16, Math.round(maxCount));
    this.seed = seed;
    const particles = particleLists(this.most);
    this.air = { particles, preset: noAmbient, palette: paletteOf(noAmbient), count: 0, elapsed: 0 };

    const geometry = new BufferGeometry();
    // The attribute keeps this array and doesn't copy it, so what is written to the particle lists
    // is what gets uploaded.
    geometry.setAttribute('position', new BufferAttribute(particles.positions, 3).setUsage(DynamicDrawUsage));
    geometry.setAttribute('color', new BufferAttribute(particles.colors, 3).setUsage(DynamicDrawUsage));
    const material = new PointsMaterial({
      size: 0.22,
      opacity: 0.76,
      alphaTest: 0.015,
      vertexColors: true,
      transparent: true,
      depthWrite: false,
      fog: false,
    });
    this.points = new Points(geometry, material);
    this.points.name = 'stadium-ambient-fx';
    // The points move without their bounding sphere being worked out again, so culling by it could
    // hide them while they are in view.
    this.points.frustumCulled = false;
    this.points.renderOrder = 20;
    this.show();
  }

  get active() {
    return this.air.count > 0;
  }

  setModel(model: string | null) {
    const preset = ambientPresetFor(model);
    const { air } = this;
    // Asking again for the same model leaves the particles where they are.
    if (model === this.model && preset === air.preset) return;
    this.model = model;
    this.liteSeconds = Infinity;
    air.preset = preset;
    air.palette = paletteOf(preset);
    air.count = countFor(this.fullCount, this.quality);
    air.elapsed = preset.spatial === 'skyline' ? skylineStart : 0;
    // Clear air needs no sprite and no places. The old ones stay in the buffers, and `show` hides
    // them.
    if (preset.count > 0) {
      this.dress(preset);
      this.scatter();
    }
    this.show();
  }

  setQuality(quality: EffectsQuality) {
    if (quality === this.quality) return;
    const { air } = this;
    const before = air.count;
    this.quality = quality;
    this.liteSeconds = Infinity;
    air.count = countFor(this.fullCount, quality);
    // The places of fireworks depend on how many particles there are. Everything else just shows fewer.
    if (air.preset.spatial === 'skyline' && air.count > 0 && air.count !== before) this.scatter();
    this.show();
  }

  update(dt: number, eye: { x: number; y: number; z: number }) {
    if (!this.active) return;
    let step = clamp(dt, 0, longestStep);
    if (this.quality === 'lite') {
      this.liteSeconds += step;
      if (this.liteSeconds < lite.stepSeconds) return;
      // The gathered time becomes the step, so particles move less often but as far: two frames of
      // 1/60 s give one step of 1/30 s. At the first step the sum is still infinite, and the
      // frame's own time is used.
      if (this.liteSeconds < Infinity) step = Math.min(longestStep, this.liteSeconds);
      this.liteSeconds = 0;
    }
    this.air.elapsed += step;
    this.move(step, eye);
  }

  dispose() {
    this.points.removeFromParent();
    this.points.geometry.dispose();
    this.points.material.dispose();
    for (const sprite of this.sprites.values()) sprite?.dispose();
    this.sprites.clear();
  }

  private get fullCount() {
    return Math.min(this.most, this.air.preset.count);
  }

  private dress({ sprite, size, opacity, additive }: AmbientPreset) {
    // Asks `has` and not the value, as a sprite can be null, and a null one isn't painted again.
    if (!this.sprites.has(sprite)) this.sprites.set(sprite, paintSprite(sprite));
    // `needsUpdate` makes three build the shader again, which it needs when a material gains or
    // loses its map.
    Object.assign(this.points.material, {
      map: this.sprites.get(sprite),
      size,
      opacity,
      blending: additive ? AdditiveBlending : NormalBlending,
      needsUpdate: true,
    });
  }

  private scatter() {
    const { air } = this;
    const isSkyline = air.preset.spatial === 'skyline';
    // Fireworks are seeded for the number that is drawn. For everything else the full number is
    // seeded, so a later rise in quality only has to draw more points that already have a place.
    const count = isSkyline && air.count > 0 ? air.count : this.fullCount;
    // The copy differs only in its count. Its lists are still those of `air`, so the places end up
    // in the real buffers.
    seedParticles({ ...air, count }, this.seed, this.model ?? '');
    // A step of 0 seconds puts the fireworks where they belong at the current `elapsed`, before
    // the first `update`.
    if (isSkyline) this.move(0, skylineEye);
    this.upload(true);
  }

  private move(step: number, eye: { x: number; y: number; z: number }) {
    const { air } = this;
    moveParticles[air.preset.spatial](air, step, eye);
    // Colours are sent again at each step only for fireworks. Elsewhere `scatter` sends them once.
    this.upload(air.preset.spatial === 'skyline');
  }

  private upload(withColours: boolean) {
    const { position, color } = this.points.geometry.attributes;
    position.needsUpdate = true;
    if (withColours) color.needsUpdate = true;
  }

  private show() {
    this.points.visible = this.active;
    this.points.geometry.setDrawRange(0, this.air.count);
  }
}
