// The effects file. It counts in centimetres and in steps of 1/30 s, with z up.
import type { Vector3 } from 'three';
import { lerp } from '../../base/numbers.ts';
import { packJson } from '../../net/content/pack-files.ts';

export type Triple = readonly [x: number, y: number, z: number];

/** Values at rising steps. With `l`, they start again after the last one. */
type Keys<Value> = { k: readonly (readonly [step: number, value: Value])[]; l: 0 | 1 };
export type Track = number | Keys<number>;
export type VectorTrack = Triple | Keys<Triple>;

export const birthShapes = { point: 0, sphere: 1, disc: 2 } as const;
export const affectorTypes = { push: 0, drag: 1, swirl: 3 } as const;

export type Affector = { type: number; strength?: Track; vector?: VectorTrack };

export type EmitterDefinition = {
  texture: string;
  /** 1: the particles move with what the effect follows. 0: they stay behind as a trail. */
  local: 0 | 1;
  /** With 1, the particles add their light to what is behind them. */
  blend: 0 | 1;
  /** How many steps pass without new particles between two emissions. */
  interval: number;
  delay: number;
  /** How long it emits; -1 for ever. */
  lifetime: number;
  life: number;
  lifeVar: number;
  speedVar: number;
  shape: number;
  upright?: 0 | 1;

  // These change with the emitter's step.
  count: Track;
  radius: Track;
  offset: readonly [Track, Track, Track];
  /** The speed in a random direction. */
  speed: Track;
  /** The speed in a direction within `cone` degrees of `dir`. */
  dirSpeed: Track;
  dir: VectorTrack;
  cone: Track;
  size: Track;

  // These change with a particle's age.
  scale: Track;
  spin: Track;
  rgba: readonly [Track, Track, Track, Track];
  affectors: readonly Affector[];
};

export type ItemEffects = Record<string, { emitters: readonly EmitterDefinition[] } | undefined>;
export type ItemEffectsFile = { about: string; effects: ItemEffects };

export const effectsFolder = 'icons/itemfx/fx';

let loading: Promise<ItemEffects> | null = null;

export const loadItemEffects = (): Promise<ItemEffects> => {
  loading ??= packJson<ItemEffectsFile>(`${effectsFolder}/effects.json`).then(
    ({ effects }) => effects,
    error => {
      loading = null;
      throw error;
    },
  );
  return loading;
};

/** Where a step lies among the keys: 1.25 is a quarter of the way from the second to the third. */
const placeIn = ({ k: keys, l: loops }: Keys<unknown>, step: number): number => {
  const last = keys.length - 1;
  if (last === 0 || step <= keys[0][0]) return 0;
  const t = loops ? step % (keys[last][0] + 1) : step;
  for (let key = 0; key < last; key++) {
    const from = keys[key][0];
    const to = keys[key + 1][0];
    if (t >= from && t <= to) return to === from ? key : key + (t - from) / (to - from);
  }
  return last;
};

export const sampleTrack = (track: Track, step: number): number => {
  if (typeof track === 'number') return track;
  const place = placeIn(track, step);
  return lerp(track.k[Math.floor(place)][1], track.k[Math.ceil(place)][1], place % 1);
};

/** The value at a step, turned for the scene, in which y points up. */
export const sampleVectorTrack = (track: VectorTrack, step: number, out: Vector3): Vector3 => {
  if (!('k' in track)) return out.set(track[0], track[2], -track[1]);
  const place = placeIn(track, step);
  const from = track.k[Math.floor(place)][1];
  const to = track.k[Math.ceil(place)][1];
  const share = place % 1;
  return out.set(lerp(from[0], to[0], share), lerp(from[2], to[2], share), -lerp(from[1], to[1], share));
};

const peakOf = (track: Track) =>
  typeof track === 'number' ? track : Math.max(...track.k.map(([, value]) => value));

/** How many particles can live at once. */
export const poolSize = ({ count, life, interval }: EmitterDefinition, cap = 160): number => {
  const emissions = Math.ceil((life + 1) / (Math.max(0, interval) + 1));
  return Math.max(1, Math.min(cap, Math.ceil(Math.max(0, peakOf(count))) * emissions + 2));
};
