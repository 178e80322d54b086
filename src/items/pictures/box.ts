import './box.css';
import { within } from '../../base/wait.ts';
import { deviceProfile } from '../../device/profile.ts';
import {
  downloadsPaused,
  hasPack,
  onDownloadsPaused,
  onManifest,
  onPackReady,
} from '../../net/content/assets.ts';
import { fetchIconUrl, forgetAddress, knownAddress, packListAwaited, rememberAddress } from './addresses.ts';
import { type PicturePriority, queuePicture } from './queue.ts';
import { iconSource, type PictureRef, type PictureSource } from './source.ts';

export type IconBoxOptions = {
  /** An element to fill, in place of a new one. */
  host?: HTMLElement;
  cls?: string;
  alt?: string;
  maxRetries?: number;
  retryBaseMs?: number;
  loading?: 'lazy' | 'eager';
  /** By default `high` for eager pictures. */
  priority?: PicturePriority;
  packTimeoutMs?: number;
  fresh?: boolean;
  /** Asked before each load. If it says no, `onDeferred` is called and nothing is loaded. */
  shouldLoad?(): boolean;
  onDeferred?(): void;
  onLoad?(image: HTMLImageElement, url: string): void;
  /** Keep the next picture waiting until this one is decoded. */
  waitForImage?: boolean;
};

const longestRetryMs = 6000;
const usualDecodeMs = 50;
const longestDecodeMs = 1200;

const retryDelayMs = (tries: number, baseMs: number) =>
  Math.round(Math.min(longestRetryMs, baseMs * 1.25 ** Math.min(tries - 1, 4)));

const mark = (host: HTMLElement, state: 'loading' | 'missing' | 'shown') => {
  host.classList.toggle('es-shimmer', state === 'loading');
  host.toggleAttribute('data-loading', state === 'loading');
  host.toggleAttribute('data-missing', state === 'missing');
};

const isInSight = (element: Element) => {
  const { top, right, bottom, left } = element.getBoundingClientRect();
  return right > left && bottom > 0 && top < innerHeight && right > 0 && left < innerWidth;
};

/**
 * Waits until a picture is decoded. The browser may leave a lazy one out of sight unloaded, which would keep all others
 * waiting. But it does load those of a sheet that is just sliding in, and these too are to come one after the other.
 */
const decoded = async (image: HTMLImageElement) => {
  const ended = new Promise(resolve => {
    for (const type of ['load', 'error']) image.addEventListener(type, resolve, { once: true });
  });
  if (!image.complete) await within(usualDecodeMs, ended);
  if (!image.complete) {
    if (image.loading === 'lazy' && !isInSight(image)) return;
    await within(longestDecodeMs - usualDecodeMs, ended);
  }
  await new Promise(resolve => requestAnimationFrame(resolve));
};

/** Keeps trying to show one picture in an element, until it is shown or the element has left the page. */
class IconBox {
  private readonly host: HTMLElement;
  private readonly picture: PictureRef;
  private readonly options: IconBoxOptions;
  private tries = 0;
  private wasInPage = false;
  private loaded = false;
  private queued = false;
  /** The list of packs came during a load. If that load fails, the next one starts at once. */
  private recheck = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private stopListening: (() => void) | null = null;

  constructor(host: HTMLElement, picture: PictureRef, options: IconBoxOptions) {
    this.host = host;
    this.picture = picture;
    this.options = options;
  }

  start() {
    const { host, picture, options } = this;
    queueMicrotask(() => this.isAlive()); // By then the screen has put the box into the page.
    const known = options.fresh ? null : knownAddress(picture.path);
    if (known) this.show(known, null);
    else this.load(options.fresh ?? false);
    void packListAwaited()?.then(() => {
      if (host.querySelector('img') || host.hasAttribute('data-loading')) this.recheck = true;
      else this.load(true);
    });
  }

  /**
   * Whether the picture is still wanted. Loading may begin before the box is in the page, but ends when it has
   * left it.
   */
  private isAlive(): boolean {
    this.wasInPage ||= this.host.isConnected;
    const alive = !this.loaded && (this.host.isConnected || !this.wasInPage);
    if (!alive) this.stop();
    return alive;
  }

  private stop() {
    clearTimeout(this.timer);
    this.stopListening?.();
    this.stopListening = null;
  }

  /** Tries again at once when something happens that may have made the picture available. */
  private listen() {
    if (this.stopListening) return;
    const retry = () => this.load(true);
    addEventListener('online', retry);
    const ends = [
      onPackReady(pack => pack === this.picture.pack && retry()),
      onManifest(retry),
      onDownloadsPaused(mode => mode === 'none' && retry()),
      () => removeEventListener('online', retry),
    ];
    this.stopListening = () => {
      for (const end of ends) end();
    };
  }

  private mustWait(): boolean {
    const waits = downloadsPaused() === 'all' && !hasPack(this.picture.pack);
    if (waits) this.listen();
    return waits;
  }

  private load(fresh: boolean) {
    if (!this.isAlive()) return;
    clearTimeout(this.timer);
    mark(this.host, 'loading');
    if (this.queued || this.mustWait()) return;
    this.queued = true;
    const { loading, priority = loading === 'eager' ? 'high' : 'normal' } = this.options;
    queuePicture(priority, () => this.fetch(fresh));
  }

  private async fetch(fresh: boolean) {
    const {
      shouldLoad,
      onDeferred,
      packTimeoutMs,
      waitForImage = deviceProfile().waitForIconDecode,
    } = this.options;
    const askedAt = Date.now();
    let url: string | null;
    try {
      if (!this.isAlive()) return;
      if (shouldLoad?.() === false) return onDeferred?.();
      if (this.mustWait()) return;
      url = await fetchIconUrl(this.picture, { packTimeoutMs, fresh, shouldContinue: () => this.isAlive() });
    } finally {
      this.queued = false;
    }
    if (!this.isAlive()) return;
    if (!url) return this.fail();
    const image = this.show(url, askedAt);
    if (waitForImage) await decoded(image);
  }

  /** `askedAt` is null for an address that was known already. */
  private show(url: string, askedAt: number | null) {
    const { path } = this.picture;
    const { alt = '', loading = 'lazy', onLoad } = this.options;
    const image = Object.assign(new Image(), { alt, draggable: false, decoding: 'async', loading, src: url });
    image.addEventListener('load', () => {
      this.loaded = true;
      if (askedAt !== null) rememberAddress(path, url, askedAt);
      mark(this.host, 'shown');
      this.stop();
      onLoad?.(image, url);
    });
    image.addEventListener('error', () => {
      forgetAddress(path, url);
      if (image.parentNode !== this.host) return; // A later try has taken its place.
      image.remove();
      this.fail();
    });
    this.host.replaceChildren(image);
    return image;
  }

  private fail() {
    const { maxRetries = 40, retryBaseMs = 2500 } = this.options;
    mark(this.host, 'missing');
    if (!this.isAlive() || this.tries >= maxRetries) return this.stop();
    if (this.recheck) {
      this.recheck = false;
      return this.load(true);
    }
    this.listen();
    this.tries += 1;
    const retry = () => (this.host.isConnected ? this.load(true) : this.stop());
    this.timer = setTimeout(retry, retryDelayMs(this.tries, retryBaseMs));
  }
}

/** An element that shimmers until its picture is there, and is marked `data-missing` while it can't be had. */
export const itemIconBox = (source: PictureSource, options: IconBoxOptions = {}): HTMLElement => {
  const host = options.host ?? Object.assign(document.createElement('span'), { className: 'ip-box' });
  host.classList.add(...(options.cls ?? '').split(' ').filter(Boolean));
  const picture = iconSource(source);
  if (picture) new IconBox(host, picture, options).start();
  else mark(host, 'missing');
  return host;
};
