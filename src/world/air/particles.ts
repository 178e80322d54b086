/*
 * Fills flat lists of numbers with particles and moves them in place, frame by frame. The preset's
 * `spatial` chooses both the layout and the mover: a box that goes along with the eye, a ring
 * round the stands, or bursts with glitter over the skyline. Seeding has to come first and with
 * the same `spatial` and `count`, since the movers read the directions, radii, speeds and phases
 * it leaves in the lists. The movers read `elapsed` but don't advance it, so that is left to the
 * caller.
 */
import { clamp } from '../../base/numbers.ts';
import { seededRandom } from '../../sim/index.ts';
import type { AmbientPreset } from './ambient-presets.ts';

/** A list for each property of the particles, made once for the largest number there can be. */
export const particleLists = (most: number) => ({
  positions: new Float32Array(most * 3),
  colors: new Float32Array(most * 3),
  speeds: new Float32Array(most),
  phases: new Float32Array(most),
  sways: new Float32Array(most),
  /** Depends on the layout: a place on a ring (angle, radius along x and z), or a direction. */
  auxA: new Float32Array(most),
  auxB: new Float32Array(most),
  auxC: new Float32Array(most),
});

export type Particles = ReturnType<typeof particleLists>;

type Place = { x: number; y: number; z: number };

/** The colours one after the other, each as red, green and blue in linear light. */
export type Palette = Float32Array;

export type Air = {
  particles: Particles;
  preset: AmbientPreset;
  palette: Palette;
  count: number;
  /** Seconds since this air began to move. */
  elapsed: number;
};

const ringZ = 36.7;
/**
 * Each pair is the smallest radius and what can be added to it, so the stands' ring reaches from
 * 24.5 to 42 along x and from 44 to 60 along z.
 */
const standsRing = { x: [24.5, 17.5], z: [44, 16] } as const;
const skylineRing = { x: [34, 22], z: [52, 22] } as const;
const lowestGlitter = 14.5;
const lowestSky = 14;
const goldenAngle = Math.PI * (3 - Math.sqrt(5));
const mostShells = 8;
const mostPerShell = 40;
const tau = 2 * Math.PI;

/** Keeps particles away from the camera: one that is nearer than `radius` is pushed aside. */
const clearance = { radius: 2.8, pushedTo: 3.15 };

/** Most values are in range already, and a remainder takes long for hundreds of particles in every frame. */
const wrap = (value: number, low: number, span: number) =>
  value >= low && value < low + span ? value : low + ((((value - low) % span) + span) % span);

/**
 * Pushes sideways only and leaves the height alone. `pushedTo` is larger than `radius`, so the
 * particle ends up outside whatever its height. Straight above or below the eye there is no
 * direction to push in, and dividing by `away` would give NaN, so it goes along x.
 */
const keepClear = (positions: Float32Array, at: number, eye: Place) => {
  const dx = positions[at] - eye.x;
  const dy = positions[at + 1] - eye.y;
  const dz = positions[at + 2] - eye.z;
  if (dx * dx + dy * dy + dz * dz >= clearance.radius * clearance.radius) return;
  const away = Math.hypot(dx, dz);
  positions[at] = eye.x + (away > 0 ? dx / away : 1) * clearance.pushedTo;
  positions[at + 2] = eye.z + (away > 0 ? dz / away : 0) * clearance.pushedTo;
};

/**
 * Seeding and moving both split the particles with this, so they agree which places belong to
 * bursts. 240 particles make 8 shells of 25, as 240 * 0.84 / 8 is 25.2, and the last 40 are
 * glitter.
 */
const shellsOf = (count: number) => {
  const shells = clamp(Math.floor(count / 8), 1, mostShells);
  return { shells, perShell: clamp(Math.floor((count * 0.84) / shells), 4, mostPerShell) };
};

// --- Where they begin -----------------------------------------------------------------------------------------

const seedFor = (seed: number, model: string) => {
  let mixed = seed >>> 0;
  for (let place = 0; place < model.length; place++) {
    mixed = (Math.imul(mixed, 31) + model.charCodeAt(place)) >>> 0;
  }
  return mixed;
};

/** Lays the particles out; the same stadium always begins the same. */
export const seedParticles = ({ particles, preset, palette, count }: Air, seed: number, model: string) => {
  const { positions, colors, speeds, phases, sways, auxA, auxB, auxC } = particles;
  const { fallSpeed, sway, spatial, minY, spanXZ, spanY } = preset;
  // One generator serves all draws in turn, so an added or moved draw changes what comes after it.
  const random = seededRandom(seedFor(seed, model));
  const { shells, perShell } = shellsOf(count);

  // One `out` serves both axes, so a particle is equally far across the ring along x and z. The
  // angle and both radii are stored because the movers work out x and z from them again.
  const onRing = (place: number, ring: typeof standsRing | typeof skylineRing, low: number) => {
    const angle = random.next() * tau;
    const out = random.next();
    auxA[place] = angle;
    auxB[place] = ring.x[0] + out * ring.x[1];
    auxC[place] = ring.z[0] + out * ring.z[1];
    positions[place * 3] = Math.cos(angle) * auxB[place];
    positions[place * 3 + 1] = low + random.next() * spanY;
    positions[place * 3 + 2] = ringZ + Math.sin(angle) * auxC[place];
  };

  const layOut: Record<AmbientPreset['spatial'], (place: number) => void> = {
    stands: place => onRing(place, standsRing, minY),
    camera(place) {
      positions[place * 3] = (random.next() - 0.5) * spanXZ;
      positions[place * 3 + 1] = minY + random.next() * spanY;
      positions[place * 3 + 2] = (random.next() - 0.5) * spanXZ;
    },
    skyline(place) {
      if (place >= shells * perShell) return onRing(place, skylineRing, lowestGlitter);
      const inShell = place % perShell;
      // Even steps in height give each point an equal share of the sphere: with 25 in a shell,
      // `up` goes from 0.96 to -0.96.
      const up = 1 - ((inShell + 0.5) / perShell) * 2;
      const across = Math.sqrt(Math.max(0, 1 - up * up));
      const angle = goldenAngle * inShell + (random.next() - 0.5) * 0.35;
      auxA[place] = Math.cos(angle) * across;
      auxB[place] = up;
      auxC[place] = Math.sin(angle) * across;
      // Replaces the fall speed drawn in the loop below, so the layout has to run after that draw.
      // In a burst this is the share of the spread that the particle reaches.
      speeds[place] = 0.68 + random.next() * 0.4;
    },
  };

  for (let place = 0; place < count; place++) {
    speeds[place] = random.range(...fallSpeed);
    phases[place] = random.next() * tau;
    sways[place] = random.range(...sway);
    const colour = Math.floor(random.next() * (palette.length / 3)) * 3;
    colors.set(palette.subarray(colour, colour + 3), place * 3);

    layOut[spatial](place);
  }
};

// --- How they move --------------------------------------------------------------------------------------------

type Move = (air: Air, dt: number, eye: Place) => void;

/** Hundreds of flakes share a few ways to sway, so that each frame works out only these. */
const gusts = Array.from({ length: 64 }, () => ({ x: 0, y: 0, z: 0 }));

const driftWithCamera: Move = ({ particles, preset, count, elapsed }, dt, eye) => {
  const { positions, speeds, sways } = particles;
  const { wind, swayFreq, spanXZ, spanY, minY, bobAmp = 0 } = preset;
  const low = Math.max(minY, eye.y - 7);
  const beat = elapsed * swayFreq;
  for (const [place, gust] of gusts.entries()) {
    const phase = (place / gusts.length) * tau;
    gust.x = Math.sin(beat + phase);
    gust.y = Math.sin(1.45 * beat + 1.7 * phase) * bobAmp;
    gust.z = Math.cos(0.74 * beat + 1.3 * phase) * 0.72;
  }
  for (let place = 0; place < count; place++) {
    const at = place * 3;
    const gust = gusts[place % gusts.length];
    const x = positions[at] + (wind[0] + gust.x * sways[place]) * dt;
    const y = positions[at + 1] + (gust.y - speeds[place]) * dt;
    const z = positions[at + 2] + (wind[1] + gust.z * sways[place]) * dt;
    // A flake that leaves the box on one side comes in on the other, so the box stays full while
    // the camera moves.
    positions[at] = wrap(x, eye.x - spanXZ / 2, spanXZ);
    positions[at + 1] = wrap(y, low, spanY);
    positions[at + 2] = wrap(z, eye.z - spanXZ / 2, spanXZ);
    keepClear(positions, at, eye);
  }
};

const circleStands: Move = ({ particles, preset, count, elapsed }, dt, eye) => {
  const { positions, speeds, phases, sways, auxA, auxB, auxC } = particles;
  const { wind, swayFreq, spanY, minY, bobAmp = 0 } = preset;
  const beat = elapsed * swayFreq;
  for (let place = 0; place < count; place++) {
    const at = place * 3;
    const phase = phases[place];
    auxA[place] += 0.012 * wind[0] * dt;
    // The sway is added to a copy of the angle, so it doesn't pile up in `auxA`, which only the
    // wind turns. x and z are worked out afresh, so a push by `keepClear` lasts one frame here.
    const angle = auxA[place] + Math.sin(beat + phase) * sways[place] * 0.025;
    const bob = Math.sin(1.4 * beat + 1.6 * phase) * bobAmp;
    positions[at] = Math.cos(angle) * auxB[place];
    positions[at + 1] = wrap(positions[at + 1] + (bob - speeds[place]) * dt, minY, spanY);
    positions[at + 2] = ringZ + Math.sin(angle) * auxC[place];
    keepClear(positions, at, eye);
  }
};

/** A number from 0 to 1, the same for the same three whole numbers. */
export const hash3 = (a: number, b: number, c: number): number => {
  const sum = (Math.imul(a, 374761393) + Math.imul(b, 668265263) + Math.imul(c, 2147483647)) | 0;
  const mixed = Math.imul(sum ^ (sum >>> 13), 1274126177);
  // `>>> 0` makes it positive and the divisor is 2 to the power of 32, so 1 is not reached and an
  // index made from it stays inside its list.
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
};

/** How wide a burst is open, how far it has sunk and how bright it is, at a share of its life. */
const burstAt = (share: number, radius: number) => {
  if (share < 0.08) {
    const climb = share / 0.08;
    return { spread: climb * 0.75, drop: (1 - climb) * 2.5, bright: climb * 0.9 };
  }
  // Counts from 0 to 1 over what is left after the climb. At a share of 0.54 it is 0.5: the burst
  // has 85% of its radius, has sunk 0.7 and has about 35% of its brightness.
  const life = (share - 0.08) / 0.92;
  return { spread: (1 - Math.exp(-3.8 * life)) * radius, drop: 2.8 * life * life, bright: (1 - life) ** 1.5 };
};

const burstOverSkyline: Move = (air, dt, eye) => {
  const { particles, preset, palette, count, elapsed } = air;
  const { positions, colors, speeds, phases, auxA, auxB, auxC } = particles;
  const colours = palette.length / 3;
  const low = Math.max(lowestSky, preset.minY);
  const { shells, perShell } = shellsOf(count);

  const tint = (place: number, colour: number, bright: number) => {
    for (let channel = 0; channel < 3; channel++) {
      colors[place * 3 + channel] = palette[colour * 3 + channel] * bright;
    }
  };

  for (let shell = 0; shell < shells; shell++) {
    const period = 2.7 + (shell % 4) * 0.38;
    const clock = elapsed + 0.47 * shell;
    const cycle = Math.floor(clock / period);
    // The same all through one cycle and drawn anew for the next, so a burst keeps its place and
    // colours without anything being stored.
    const chance = (n: number) => hash3(shell, cycle, n);
    // Each shell stays in the middle 70% of its own sector, so two of them don't rise in the same
    // direction.
    const azimuth = ((shell + 0.15 + 0.7 * chance(1)) / shells) * tau;
    const x = Math.cos(azimuth) * (skylineRing.x[0] + chance(2) * skylineRing.x[1]);
    const y = 24.5 + chance(3) * 10.5;
    const z = ringZ + Math.sin(azimuth) * (skylineRing.z[0] + chance(2) * skylineRing.z[1]);
    const first = Math.floor(chance(5) * colours);
    // Steps on by 1 to `colours - 1`, so it differs from `first`: with 5 colours, first 3 and a
    // chance of 0.5 it is (3 + 1 + 2) % 5 = 1.
    const second = colours > 1 ? (first + 1 + Math.floor(chance(6) * (colours - 1))) % colours : first;
    const { spread, drop, bright } = burstAt(clock / period - cycle, 5 + 3 * chance(4));

    for (let inShell = 0; inShell < perShell; inShell++) {
      const place = shell * perShell + inShell;
      const at = place * 3;
      const out = spread * speeds[place];
      positions[at] = x + auxA[place] * out;
      positions[at + 1] = Math.max(low, y + auxB[place] * out - drop);
      positions[at + 2] = z + auxC[place] * out;
      keepClear(positions, at, eye);
      const flicker = 0.78 + 0.22 * Math.sin(16 * elapsed + phases[place]);
      tint(place, inShell % 4 === 0 ? second : first, bright * flicker);
    }
  }

  // The rest is glitter, which sinks and circles slowly. Its angle and height build up in the
  // lists, whereas a burst takes nothing over from the frame before.
  for (let place = shells * perShell; place < count; place++) {
    const at = place * 3;
    auxA[place] += 0.006 * dt;
    positions[at] = Math.cos(auxA[place]) * auxB[place];
    positions[at + 1] = wrap(positions[at + 1] - speeds[place] * dt, low, preset.spanY);
    positions[at + 2] = ringZ + Math.sin(auxA[place]) * auxC[place];
    keepClear(positions, at, eye);
    const flicker = 0.26 + 0.34 * (0.5 + 0.5 * Math.sin(2.1 * elapsed + phases[place]));
    tint(place, place % colours, flicker);
  }
};

export const moveParticles: Record<AmbientPreset['spatial'], Move> = {
  camera: driftWithCamera,
  stands: circleStands,
  skyline: burstOverSkyline,
};
