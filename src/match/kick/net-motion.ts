import { clamp } from '../../base/numbers.ts';

/** How the net moves after a full-strength shot into its middle. The net's model brings this along. */
export type GoalClip = {
  fps: number;
  /** Metres backward and upward at each frame. */
  back: number[];
  up: number[];
  /** How much of that movement each vertex takes part in. */
  weights: number[];
};

const fullSpeed = 14;
const weakest = 0.08;
const outsideShare = 0.5;
/** A hit farther to the side than this moves the net as one at this place would. */
const farthestHit = 2.35;
const rowStep = 0.05;

const isNumbers = (list: unknown): list is number[] =>
  Array.isArray(list) && list.every(value => Number.isFinite(value));

/** null when the model has no valid clip for this many vertices. Its net then doesn't move. */
export const readGoalClip = (userData: Record<string, unknown>, vertexCount: number): GoalClip | null => {
  const clip = userData.goalClip as Partial<GoalClip> | undefined;
  if (!clip || !(Number.isFinite(clip.fps) && clip.fps! > 0)) return null;
  const { fps, back, up, weights } = clip;
  if (!isNumbers(back) || !isNumbers(up) || !isNumbers(weights)) return null;
  if (back.length < 2 || up.length !== back.length || weights.length !== vertexCount) return null;
  return { fps: fps!, back: [...back], up: [...up], weights: [...weights] };
};

const falloffPoints = [
  [0, 1],
  [1.17, 0.75],
  [2.35, 0.5],
  [3.53, 0],
];

/** How much a hit still moves the net this far to its side, from 0 to 1. */
export const netSideFalloff = (x: number): number => {
  const away = Math.abs(x);
  const next = falloffPoints.findIndex(([edge]) => away < edge);
  if (next < 1) return 0;
  const [x0, y0] = falloffPoints[next - 1];
  const [x1, y1] = falloffPoints[next];
  return y0 + ((y1 - y0) * (away - x0)) / (x1 - x0);
};

type Voice = {
  on: boolean;
  start: number;
  /** Below zero when the ball pushes the net in from outside. */
  amount: number;
  shares: Float32Array;
};

/**
 * Moves the net's vertices after the ball has hit it. At most two hits are shown at a time. Times are in seconds.
 */
export class NetMotion {
  private readonly clip: GoalClip;
  readonly rest: Float32Array;
  private readonly caps: Float32Array;
  private readonly duration: number;
  /** For each frame, the largest movement that is still to come. */
  private readonly envelope: Float64Array;
  private readonly voices: [Voice, Voice];
  private dirty = false;

  constructor(clip: GoalClip, restPositions: ArrayLike<number>) {
    const count = clip.weights.length;
    if (restPositions.length !== count * 3) {
      throw new Error('NetMotion: rest positions do not match the clip');
    }
    this.clip = clip;
    this.rest = Float32Array.from(restPositions);
    this.caps = new Float32Array(count);
    this.duration = (clip.back.length - 1) / clip.fps;
    this.envelope = envelopeOf(clip);
    const voice = (): Voice => ({ on: false, start: 0, amount: 0, shares: new Float32Array(count) });
    this.voices = [voice(), voice()];
    this.measureCaps();
  }

  movingAt(now: number): boolean {
    return this.dirty || this.voices.some(({ on, start }) => on && now - start < this.duration);
  }

  strengthAt(now: number): number {
    return Math.max(...this.voices.map(voice => this.strengthOf(voice, now)));
  }

  /** Returns false when the hit is too weak to show, or weaker than the movement that is still going on. */
  hit(point: { x: number }, speed: number, inward: boolean, now: number): boolean {
    const strength = Math.min(1, Math.max(0, speed) / fullSpeed) * (inward ? 1 : outsideShare);
    if (!(strength >= weakest && strength > this.strengthAt(now))) return false;

    const [first, second] = this.voices;
    const free = this.voices.find(({ on, start }) => !on || now - start >= this.duration);
    const weaker = this.strengthOf(second, now) < this.strengthOf(first, now) ? second : first;
    const voice = free ?? weaker;
    voice.on = true;
    voice.start = now;
    voice.amount = inward ? strength : -strength;

    const hitX = Number.isFinite(point.x) ? clamp(point.x, -farthestHit, farthestHit) : 0;
    const { weights } = this.clip;
    for (let vertex = 0; vertex < weights.length; vertex++) {
      const x = this.rest[vertex * 3];
      const made = netSideFalloff(x); // The clip's weights include the fall-off of a hit in the middle.
      voice.shares[vertex] =
        weights[vertex] <= 0 || made < 0.001
          ? 0
          : Math.min(this.caps[vertex], (weights[vertex] * netSideFalloff(x - hitX)) / made);
    }
    return true;
  }

  /** Writes the vertices' positions at this moment. Returns false when there is nothing new. */
  write(now: number, out: Float32Array): boolean {
    const [one, other] = this.voices;
    const first = this.moveOf(one, now);
    const second = this.moveOf(other, now);
    const { rest } = this;
    if (!first && !second) {
      if (!this.dirty) return false;
      out.set(rest);
      this.dirty = false;
      return true;
    }
    const [back1, up1] = first ?? still;
    const [back2, up2] = second ?? still;
    for (let vertex = 0; vertex < one.shares.length; vertex++) {
      const at = vertex * 3;
      const share1 = one.shares[vertex];
      const share2 = other.shares[vertex];
      out[at] = rest[at];
      out[at + 1] = rest[at + 1] + share1 * up1 + share2 * up2;
      out[at + 2] = rest[at + 2] - share1 * back1 - share2 * back2;
    }
    this.dirty = true;
    return true;
  }

  setRestPositions(positions: ArrayLike<number>) {
    if (positions.length !== this.rest.length) return;
    this.rest.set(positions);
    this.measureCaps();
    if (this.voices.some(({ on }) => on)) this.dirty = true;
  }

  stop() {
    for (const voice of this.voices) voice.on = false;
  }

  private strengthOf({ on, start, amount }: Voice, now: number): number {
    const since = now - start;
    if (!on || since < 0 || since > this.duration) return 0;
    const frame = Math.min(this.envelope.length - 1, Math.floor(since * this.clip.fps));
    return Math.abs(amount) * this.envelope[frame];
  }

  private moveOf(voice: Voice, now: number): readonly [back: number, up: number] | null {
    if (!voice.on) return null;
    const since = now - voice.start;
    if (since >= this.duration) voice.on = false;
    if (since < 0 || since >= this.duration) return null;
    const { back, up, fps } = this.clip;
    const at = since * fps;
    const frame = Math.floor(at);
    const next = Math.min(back.length - 1, frame + 1);
    const blend = at - frame;
    return [
      voice.amount * (back[frame] + (back[next] - back[frame]) * blend),
      voice.amount * (up[frame] + (up[next] - up[frame]) * blend),
    ];
  }

  /** Keeps a hit at the side from moving the net farther than one in the middle does. */
  private measureCaps() {
    const { weights } = this.clip;
    const rowOf = (vertex: number) =>
      `${Math.round(this.rest[vertex * 3 + 1] / rowStep)}|${Math.round(this.rest[vertex * 3 + 2] / rowStep)}`;
    const rows = new Map<string, number>();
    weights.forEach((weight, vertex) => {
      const row = rowOf(vertex);
      rows.set(row, Math.max(rows.get(row) ?? 0, weight));
    });
    weights.forEach((weight, vertex) => {
      const falloff = netSideFalloff(this.rest[vertex * 3]);
      const own = weight > 0 && falloff > 0.05 ? Math.min(1, weight / falloff) : 0;
      this.caps[vertex] = Math.max(rows.get(rowOf(vertex))!, own);
    });
  }
}

const still = [0, 0] as const;

const envelopeOf = ({ back, up }: GoalClip): Float64Array => {
  const envelope = new Float64Array(back.length);
  let largest = 0;
  for (let frame = back.length - 1; frame >= 0; frame--) {
    largest = Math.max(largest, Math.hypot(back[frame], up[frame]));
    envelope[frame] = largest;
  }
  return largest > 0 ? envelope.map(value => value / largest) : envelope;
};
