// What the monkey knows of the page: which screen is open, and what can be tapped there.
import type { Point } from '../browser/driver.ts';

export type Target = Point & {
  /** The same for all things of one kind, such as the tiles of a list. */
  kind: string;
  words: string;
  isField: boolean;
};

export type Sight = {
  screen: string;
  /** Whether something is open that the back button closes. */
  layered: boolean;
  targets: Target[];
  /** A line on the screen that shows a raw value, such as "undefined", in place of words. */
  nonsense: string | null;
};

declare global {
  var lookAround: () => Sight;
}

/** Runs in the page, before the game. */
export const installSenses = () => {
  const listening = new WeakSet<EventTarget>();
  const { addEventListener } = EventTarget.prototype;
  EventTarget.prototype.addEventListener = function (kind, ...rest) {
    if (kind === 'pointerup' || kind === 'pointerdown' || kind === 'click') listening.add(this ?? window);
    addEventListener.call(this, kind, ...rest);
  };

  // When a picture is drawn that was freed before, WebGL only warns and doesn't say who freed it. So this
  // remembers it.
  Error.stackTraceLimit = 16;
  const closedBy = new WeakMap<object, string | undefined>();
  const { close } = ImageBitmap.prototype;
  ImageBitmap.prototype.close = function () {
    closedBy.set(this, new Error('It was closed').stack);
    close.call(this);
  };
  const { texSubImage2D } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.texSubImage2D = function (...args: unknown[]) {
    const closed = closedBy.get(Object(args.at(-1)));
    if (closed) console.error(new Error('A closed picture is drawn').stack, closed);
    Reflect.apply(texSubImage2D, this, args);
  };

  const asTarget = (element: Element): Target[] => {
    const isField = element.matches('input:not([type="range"], [type="checkbox"]), textarea');
    // A tap on a name plate in the lobby goes through to the figure under it.
    const isPlate = element.matches('.lb-slot');
    if (!isField && !isPlate && !listening.has(element)) return [];
    const box = element.getBoundingClientRect();
    const [left, right] = [Math.max(0, box.left), Math.min(innerWidth, box.right)];
    const [top, bottom] = [Math.max(0, box.top), Math.min(innerHeight, box.bottom)];
    if (right - left < 2 || bottom - top < 2) return [];
    const [x, y] = [Math.floor((left + right) / 2), Math.floor((top + bottom) / 2)];
    const hit = document.elementFromPoint(x, y);
    if (!element.contains(hit) && !(isPlate && hit instanceof HTMLCanvasElement)) return [];
    const words = (element.getAttribute('aria-label') ?? element.textContent).trim().slice(0, 30);
    return [
      { x, y, kind: `${element.localName}.${[...element.classList].slice(0, 2).join('.')}`, words, isField },
    ];
  };

  const nonsense = () => {
    const words = [...document.querySelectorAll('body > div')].map(layer => layer.textContent).join(' ');
    const at = words.search(/undefined|NaN|\bnull\b|Infinity\b|\[object |Invalid Date/);
    return at < 0 ? null : words.slice(Math.max(0, at - 40), at + 40);
  };

  globalThis.lookAround = () => ({
    screen: document.querySelector<HTMLElement>('.live-screen:not([hidden])')?.dataset.screen ?? 'nothing',
    layered: history.state?.uiGuard === true,
    targets: [...document.body.querySelectorAll('*')].flatMap(asTarget),
    nonsense: nonsense(),
  });
};

/** Runs in the page. Tells what is open, and where the browser's history stands. */
export const whereabouts = () => {
  const screens = [...document.querySelectorAll<HTMLElement>('.live-screen')].map(
    ({ dataset }) => dataset.screen,
  );
  return `open: ${screens.join(' › ')}; history: ${JSON.stringify(history.state)} among ${history.length}`;
};
