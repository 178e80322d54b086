// Kinds of emitters, from which the effects are put together. Centimetres, steps of 1/30 s, z up.
import { Color } from 'three';
import type { Affector, EmitterDefinition, Track } from '../../src/items/effects/definitions.ts';
import { several } from '../tools/several.ts';
import type { ParticlePicture } from './pictures.ts';

type Settings = Partial<Omit<EmitterDefinition, 'texture' | 'rgba'>> & {
  opacity?: number;
  /** How its size changes from birth to death. */
  grows?: [from: number, to: number];
  /** The share of its life that it takes to appear. */
  dawn?: number;
};

/** One colour, or several that a particle goes through. */
type Colours = string | string[];
type Kind = (
  texture: ParticlePicture,
  colours: Colours,
  size: number,
  settings?: Settings,
) => EmitterDefinition;

const keys = (pairs: [number, number][], loops = false): Track => ({
  k: pairs.map(([step, value]) => [Number(step.toFixed(1)), Number(value.toFixed(2))]),
  l: loops ? 1 : 0,
});

export const falling = (strength: number): Affector => ({ type: 0, strength, vector: [0, 0, -1] });
export const slowing = (strength: number): Affector => ({ type: 1, strength });
export const swirling = (strength: number): Affector => ({ type: 3, strength, vector: [0, 0, 1] });

const emitter: Kind = (
  texture,
  colours,
  size,
  { opacity = 1, grows = [1, 1], dawn = 0.15, ...settings } = {},
) => {
  const { life = 30 } = settings;
  const ramp = [colours].flat().map(colour => new Color(colour).toArray());
  const channel = (part: number): Track =>
    ramp.length === 1
      ? Math.round(ramp[0][part] * 255)
      : keys(
          ramp.map((colour, index) => [
            (life * 0.8 * index) / (ramp.length - 1),
            Math.round(colour[part] * 255),
          ]),
        );
  const seen = Math.round(255 * opacity);
  const alpha = keys([
    [0, dawn ? 0 : seen],
    [life * dawn, seen],
    [life * 0.55, seen],
    [life * 0.92, 0],
  ]);
  return {
    texture,
    local: 1,
    blend: 0,
    shape: 1,
    radius: 0,
    offset: [0, 0, 0],
    interval: 3,
    delay: 0,
    lifetime: -1,
    count: 1,
    speed: 0,
    speedVar: -60,
    dirSpeed: 0,
    dir: [0, 0, 1],
    cone: 0,
    life,
    lifeVar: 16,
    size,
    scale: keys([
      [0, grows[0]],
      [life, grows[1]],
    ]),
    spin: 0,
    rgba: [channel(0), channel(1), channel(2), alpha],
    affectors: [],
    ...settings,
  };
};

const kind =
  (usual: Settings): Kind =>
  (texture, colours, size, settings) =>
    emitter(texture, colours, size, { ...usual, ...settings });

const hipsHeight = 80;

/** A costume's effect follows the figure's root bone, which lies on the ground. */
export const upToHips = (made: EmitterDefinition): EmitterDefinition => {
  const [x, y, z] = made.offset;
  const raised: Track =
    typeof z === 'number'
      ? z + hipsHeight
      : { ...z, k: z.k.map(([step, height]) => [step, height + hipsHeight]) };
  return { ...made, offset: [x, y, raised] };
};

export const atFeet: EmitterDefinition['offset'] = [0, 0, -72];

/** Particles that appear here and there round a figure. */
export const twinkling = kind({
  blend: 1,
  radius: 62,
  offset: [0, 0, 20],
  life: 18,
  interval: 2,
  dawn: 0.4,
  upright: 1,
  grows: [1.2, 0.5],
});
/** Particles that rise from the ground along a figure. */
export const rising = kind({
  shape: 2,
  radius: 48,
  offset: atFeet,
  dirSpeed: 95,
  cone: 14,
  life: 44,
  interval: 1,
  grows: [1, 0.5],
});
/** Particles that fall from above a figure's head. */
export const snowing = kind({
  shape: 2,
  radius: 75,
  offset: [0, 0, 130],
  dir: [0, 0, -1],
  dirSpeed: 85,
  speed: 16,
  life: 70,
  interval: 2,
  spin: 0.04,
});
/** Particles that stay low round a figure's feet. */
export const mist = kind({
  shape: 2,
  radius: 42,
  offset: [0, 0, -52],
  speed: 12,
  dirSpeed: 10,
  life: 46,
  interval: 4,
  dawn: 0.3,
  spin: 0.015,
  opacity: 0.35,
  grows: [0.7, 1.3],
});
/** Particles that rise from a ball that lies still. */
export const wafting = kind({
  radius: 15,
  dirSpeed: 38,
  cone: 40,
  speed: 8,
  life: 34,
  interval: 5,
  upright: 1,
  grows: [0.6, 1.1],
});
/** Particles that a flying ball leaves behind. */
export const shedding = kind({
  local: 0,
  radius: 14,
  speed: 70,
  life: 26,
  interval: 0,
  dawn: 0,
  spin: 0.12,
  grows: [1, 0.6],
  affectors: [slowing(0.93), falling(2)],
});
/** An unbroken tail behind a flying ball. */
export const tail = kind({
  local: 0,
  blend: 1,
  radius: 5,
  life: 14,
  interval: 0,
  count: 2,
  speed: 16,
  dawn: 0,
  opacity: 0.7,
  grows: [1, 0.25],
});
/** Looks well both round a ball that lies and behind one that flies. */
export const spilling = kind({
  local: 0,
  radius: 16,
  speed: 30,
  dirSpeed: 45,
  cone: 80,
  life: 24,
  interval: 1,
  dawn: 0.08,
  spin: 0.08,
  grows: [1, 0.5],
  affectors: [falling(2.5)],
});

/**
 * A picture that stays. Several copies lie over each other, so that it stays whole when weak phones leave particles
 * out.
 */
export const fixed: Kind = (texture, colours, size, settings) => {
  const made = emitter(texture, colours, size, {
    interval: 9,
    life: 41,
    lifeVar: 0,
    upright: 1,
    ...settings,
  });
  return { ...made, rgba: [made.rgba[0], made.rgba[1], made.rgba[2], 255] };
};

type Orbit = { radius: number; steps: number; start?: number; tilt?: number; height?: number };

/** Particles that circle round, each with a short tail. */
export const orbiting = (
  texture: ParticlePicture,
  colours: Colours,
  size: number,
  orbit: Orbit,
  settings?: Settings,
) => {
  const { radius, steps, start = 0, tilt = 0.3, height = 0 } = orbit;
  const around = (of: (angle: number) => number) =>
    keys(
      several(17, key => [
        (key * (steps - 1)) / 16,
        of((start + (key * (steps - 1)) / 16 / steps) * 2 * Math.PI),
      ]),
      true,
    );
  const offset = [
    around(angle => radius * Math.cos(angle)),
    around(angle => radius * Math.sin(angle)),
    around(angle => height + radius * tilt * Math.cos(angle)),
  ] as const;
  return emitter(texture, colours, size, {
    offset,
    interval: 0,
    life: 10,
    lifeVar: 0,
    dawn: 0,
    upright: 1,
    grows: [1.1, 0.1],
    ...settings,
  });
};
