// The pictures of the shop's items: where each comes from, and when it is loaded.
import './item-pictures.css';
import { deviceProfile } from '../device/profile.ts';
import { fetchIconUrl } from '../items/pictures/addresses.ts';
import { itemIconBox } from '../items/pictures/box.ts';
import { iconSource, type PictureSource } from '../items/pictures/source.ts';
import { downloadsPaused, ensurePacks, hasPack } from '../net/content/assets.ts';
import { isIconPowerup, itemIconPackId } from '../rules/items/ids.ts';
import { matchItemIds } from '../rules/items/match-items.ts';
import { itemIdOf } from '../rules/items/models.ts';
import { hasGirlPicture, itemPicturePath } from '../rules/items/places.ts';
import { h } from '../ui/element.ts';
import { iconArt } from './rewards/pictures.ts';

const warmAfterMs = 1500;

/** Every match item that the shop may list: those used in matches, some of other seasons, and the packs. */
export const shopMatchItemIds: readonly string[] = [
  ...matchItemIds,
  'endurance',
  'fallingball',
  'candy',
  ...Array.from({ length: 7 }, (_, index) => `pack-${index + 1}`),
];

const goodsIcons = new Map([
  ['luckybag', iconArt('goods', 'luckybag')],
  ['armband', iconArt('goods', 'armband')],
  ['number_ticket', iconArt('goods', 'coupon')],
  ...['shard_silver', 'token_silver', 'shard_legend', 'token_legend'].map(
    id => [id, iconArt('marks', id.replace('_', '-'))] as const,
  ),
  ...shopMatchItemIds.map(id => [id, iconArt('matchitems', id)] as const),
]);

/** Where an item's picture comes from; null for things without one. */
export const pictureSource = (id: string, body?: string): PictureSource => {
  if (isIconPowerup(id)) return { pack: itemIconPackId(id), path: itemPicturePath(id) };
  if (!itemIdOf(id)) return goodsIcons.get(id) ?? null;
  const forGirl = body === 'girl' && hasGirlPicture(id);
  return forGirl ? { pack: itemIconPackId(id), path: itemPicturePath(id, 'girl') } : { item: id };
};

export const fetchItemPicture = (id: string, body?: string) => fetchIconUrl(pictureSource(id, body));

const warming = new Set<string>();

const mayWarm = (pack: string) =>
  deviceProfile().shopWarmupIconPacks && downloadsPaused() === 'none' && !hasPack(pack);

/** Downloads a whole pack of pictures in the background, after those in view have had time to load. */
const warmIconPack = (pack: string) => {
  if (warming.has(pack) || !mayWarm(pack)) return;
  warming.add(pack);
  setTimeout(() => {
    warming.delete(pack);
    // If the pack fails, its pictures are loaded one by one.
    if (mayWarm(pack)) ensurePacks([pack], { priority: 'background' }).catch(() => {});
  }, warmAfterMs);
};

const waitingLoads = new WeakMap<Element, () => void>();
const inView = new WeakSet<Element>();
let shared: { observer: IntersectionObserver; margin: string } | null = null;

const lazyPictureObserver = () => {
  const margin = deviceProfile().shopLazyMargin;
  if (shared?.margin === margin) return shared.observer;
  const tell: IntersectionObserverCallback = (entries, observer) => {
    for (const { target, isIntersecting } of entries) {
      if (!isIntersecting) {
        inView.delete(target);
        continue;
      }
      inView.add(target);
      const load = waitingLoads.get(target);
      waitingLoads.delete(target);
      // A weak phone keeps observing it: a picture that is scrolled out of view gives up its place in the queue.
      if (!deviceProfile().waitForIconDecode) observer.unobserve(target);
      load?.();
    }
  };
  // The lists scroll inside the page, so `rootMargin` alone wouldn't reach into them.
  const margins = { rootMargin: margin, scrollMargin: margin };
  shared = { margin, observer: new IntersectionObserver(tell, margins) };
  return shared.observer;
};

const pictureFrame = (cls: string) =>
  h('span', { class: ['lk-pic', cls, !/\b(?:small|mark)\b/.test(cls) && 'fills'].filter(Boolean).join(' ') });

const shimmer = (frame: HTMLElement, on: boolean) => {
  frame.classList.toggle('es-shimmer', on);
  frame.toggleAttribute('data-loading', on);
};

const loadNearView = (host: HTMLElement, source: PictureSource) => {
  const observer = lazyPictureObserver();
  const wait = () => {
    waitingLoads.set(host, load);
    observer.observe(host);
  };
  const load = () => {
    if (!host.isConnected) return;
    if (!deviceProfile().waitForIconDecode) return void itemIconBox(source, { host, priority: 'normal' });
    itemIconBox(source, {
      host,
      priority: 'normal',
      loading: 'eager',
      shouldLoad: () => inView.has(host),
      onDeferred: wait,
      onLoad: () => observer.unobserve(host),
    });
  };
  shimmer(host, true);
  wait();
};

export type PictureUrgency = { priority?: boolean; defer?: boolean };

/**
 * An item's picture, which is tried again until it has loaded. With `priority` it loads first,
 * with `defer` only near the view.
 */
export const resilientPicture = (
  source: PictureSource,
  cls = '',
  { priority = false, defer = false }: PictureUrgency = {},
): HTMLElement => {
  const host = pictureFrame(cls);
  const picture = iconSource(source);
  // A single picture arrives sooner than the whole pack that it belongs to.
  const bypass = picture?.pack && !hasPack(picture.pack) && (priority || defer);
  if (bypass) warmIconPack(picture.pack);
  const asked = bypass ? { pack: '', path: picture.path } : picture;
  if (asked && defer) loadNearView(host, asked);
  else itemIconBox(asked, { host, loading: priority ? 'eager' : 'lazy' });
  return host;
};

/** How soon the picture of a list's tile is loaded, by the tile's place. */
export const urgencyAt = (index: number): PictureUrgency =>
  index < deviceProfile().shopEagerIcons ? { priority: true } : { defer: true };

/** A picture whose address isn't known yet. */
export const lazyPicture = (address: Promise<string | null>, cls = ''): HTMLElement => {
  const frame = pictureFrame(cls);
  const end = (missing: boolean) => {
    shimmer(frame, false);
    frame.toggleAttribute('data-missing', missing);
    if (missing) frame.replaceChildren();
  };
  const show = (src: string | null) => {
    if (!src) return end(true);
    const image = h('img', { alt: '', draggable: 'false', decoding: 'async', loading: 'lazy', src });
    image.addEventListener('load', () => end(false));
    image.addEventListener('error', () => end(true));
    frame.append(image);
  };
  shimmer(frame, true);
  address.then(show, () => end(true));
  return frame;
};
