import './canvas.css';
import { clamp01 } from '../../../../base/numbers.ts';
import { h } from '../../../../ui/element.ts';
import { itemFxAssets } from '../assets.ts';
import {
  drawSplatFrame,
  type LoadedSplat,
  type SplatPage,
  splatDuration,
  splatFrameIndex,
  splatMaxScale,
} from './animation.ts';
import {
  coverFit,
  placeSplat,
  type SplatName,
  type SplatSpot,
  splatSizes,
  splatStyles,
} from './placement.ts';

/** The canvas's size as a share of the screen's. What sticks to the screen looks blurred anyway. */
const resolution = 0.6;
/** A page that would be drawn smaller than this share of its size is shrunk once, beforehand. */
const shrinkBelow = 0.85;

export type SplatStart = {
  spot: SplatSpot | null;
  /** Whether it landed long ago, so that only its last picture shows. */
  held: boolean;
  /** Where in its loop a pumpkin begins. */
  phase?: number;
};

/** `seconds` is null until the animation's files are there. */
type Playing = SplatStart & { name: SplatName; seconds: number | null; frame: number };

const startOf = ({ name, held, phase = 0 }: Playing, duration: number) => {
  if (name === 'pumpkin') return Number.isFinite(phase) ? clamp01(phase) * duration : 0;
  return held ? duration : 0;
};

/** What the other player's item puts between the player and the pitch: tomato, snow or the inside of a pumpkin. */
export class SplatCanvas {
  readonly el = h('canvas', { class: 'ifx-splat', 'aria-hidden': 'true', hidden: true });
  private readonly context = this.el.getContext('2d');
  private readonly pages = new Map<LoadedSplat, SplatPage>();
  private spare: HTMLCanvasElement | null = null;
  private playing: Playing[] = [];
  private resized = true;

  constructor() {
    addEventListener('resize', () => {
      this.resized = true;
    });
  }

  get names() {
    return this.playing.map(({ name }) => name);
  }
  get spots() {
    return this.playing.map(({ spot }) => spot);
  }

  play(name: SplatName, start: SplatStart) {
    const { layers } = splatStyles[name];
    const others = this.playing.filter(splat => splat.name !== name);
    if (layers === 1) this.playing = others;
    else if (this.playing.length - others.length >= layers) return;
    this.playing.push({ ...start, name, seconds: null, frame: -1 });
  }

  /** Removes everything. The canvas is hidden, so that the browser needn't lay an empty sheet over every frame. */
  clear() {
    this.playing = [];
    this.el.hidden = true;
  }

  /** Shrinks every page and brings it onto the GPU before the first throw. */
  warm() {
    if (this.playing.length > 0) return;
    this.fit();
    for (const [name, splat] of itemFxAssets.splats)
      this.context?.drawImage(this.pageOf(name, splat).picture, 0, 0);
  }

  update(dt: number) {
    if (this.playing.length === 0) return;
    let changed = this.fit();
    for (const splat of this.playing) {
      const anim = itemFxAssets.splats.get(splat.name)?.anim;
      if (!anim) continue;
      splat.seconds = (splat.seconds ?? startOf(splat, splatDuration(anim))) + dt;
      const frame = splatFrameIndex(anim, splat.seconds, splat.name === 'pumpkin');
      changed ||= frame !== splat.frame;
      splat.frame = frame;
    }
    if (changed) this.draw();
  }

  private draw() {
    const { context, el } = this;
    if (!context) return;
    el.hidden = false;
    context.clearRect(0, 0, el.width, el.height);
    for (const { name, frame, spot } of this.playing) {
      const splat = itemFxAssets.splats.get(name);
      const fit = placeSplat(splatSizes[name], el.width, el.height, spot);
      if (splat)
        drawSplatFrame(context, splat, frame, { page: this.pageOf(name, splat), fit, scratch: this.scratch });
    }
  }

  /** Fits the canvas to the window. Returns whether its size has changed, which empties it. */
  private fit(): boolean {
    if (!this.resized) return false;
    this.resized = false;
    this.el.width = Math.max(1, Math.round(innerWidth * resolution));
    this.el.height = Math.max(1, Math.round(innerHeight * resolution));
    this.pages.clear();
    return true;
  }

  private readonly scratch = () => {
    this.spare ??= h('canvas');
    return Object.assign(this.spare, { width: this.el.width, height: this.el.height }).getContext('2d');
  };

  private pageOf(name: SplatName, splat: LoadedSplat): SplatPage {
    const page = this.pages.get(splat) ?? this.shrink(name, splat);
    this.pages.set(splat, page);
    return page;
  }

  private shrink(name: SplatName, { anim, page }: LoadedSplat): SplatPage {
    const share = coverFit(splatSizes[name], this.el.width, this.el.height).scale * splatMaxScale(anim);
    if (share >= shrinkBelow) return { picture: page, scale: 1 };
    const [width, height] = page.width ? [page.width, page.height] : anim.pageSize;
    const picture = h('canvas', { width: Math.ceil(width * share), height: Math.ceil(height * share) });
    picture.getContext('2d')?.drawImage(page, 0, 0, picture.width, picture.height);
    const shrunk: SplatPage = { picture, scale: picture.width / width };
    createImageBitmap(picture).then(
      bitmap => Object.assign(shrunk, { picture: bitmap }),
      () => {}, // The canvas serves as well, a little slower.
    );
    return shrunk;
  }
}
