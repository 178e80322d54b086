// Opens what a place needs for its pictures: the running game, or a page of the workshop served as it stands.

import type { Browser, Page } from 'playwright-core';
import { launchChromium } from '../browser/chromium.ts';
import { type Arena, type Game, type GameOptions, openArena } from '../browser/driver.ts';
import { buildPage } from '../build.ts';
import { openWorkshop, type Workshop } from '../workshop/server.ts';
import { listPale } from './contrast.ts';
import { listPrint } from './print.ts';

/** The sizes of the window, by the ending of the pictures' names. */
const screens = {
  '': { width: 1180, height: 664 },
  '-phone': { width: 844, height: 390 },
  '-small': { width: 640, height: 320 },
};

/** How many pictures in the window are still on their way. Those further along a list are loaded when it is scrolled. */
const unreadyPictures = () =>
  [...document.querySelectorAll('.ip-box:is([data-loading], [data-missing])')].filter(box => {
    const { width, left, right, top, bottom } = box.getBoundingClientRect();
    const isInWindow = right > 0 && bottom > 0 && left < innerWidth && top < innerHeight;
    return width > 0 && isInWindow && box.checkVisibility({ visibilityProperty: true });
  }).length;

/**
 * Waits for a page's pictures, which are made and fetched as they are asked for. If some don't come, it says how many,
 * and the work goes on.
 */
const waitForPictures = async (page: Page, file: string) => {
  const waitsUntil = Date.now() + 3000;
  let unready = await page.evaluate(unreadyPictures);
  while (unready > 0 && Date.now() < waitsUntil) {
    await page.waitForTimeout(100);
    unready = await page.evaluate(unreadyPictures);
  }
  if (unready > 0) console.error(`${file}: ${unready} pictures have not come`);
};

export type Studio = {
  language: 'en' | 'fa';
  size: { width: number; height: number };
  /** the built game on a server of its own */
  game: (options?: GameOptions) => Promise<Game>;
  /** a page of `tools/workshop/` */
  workshop: (page: string, size?: { width: number; height: number }) => Promise<Page>;
  /** a page that needs nothing but itself */
  paper: (html: string) => Promise<Page>;
  save: (page: Page, name: string, fullPage?: boolean) => Promise<void>;
  close: () => Promise<void>;
};

/**
 * The default export of a file under `places/`, called by that file's name. It saves one or more pictures. `about`
 * holds the words that followed its name on the command line.
 */
export type Place = (studio: Studio, about: string[]) => Promise<void>;

let built: Promise<void> | undefined;

export const openStudio = ({
  phone,
  small,
  sizes,
  print,
  sharp,
  persian,
}: {
  phone: boolean;
  small?: boolean;
  sizes?: boolean;
  /** Name all text that is below 11 pixels, cut off or too pale. */
  print?: boolean;
  /** The game has as many pixels as on a phone, and not one for each of the page's. */
  sharp?: boolean;
  persian: boolean;
}): Studio => {
  const screen = small ? '-small' : phone ? '-phone' : '';
  const size = screens[screen];
  let arena: Arena | undefined;
  let workshop: Workshop | undefined;
  let browser: Browser | undefined;
  return {
    language: persian ? 'fa' : 'en',
    size,
    game: async options => {
      if (!arena) {
        await (built ??= buildPage());
        arena = await openArena();
      }
      return arena.open({ ...size, sharp, persian, ...options });
    },
    workshop: async (path, pageSize = size) => {
      workshop ??= await openWorkshop('look');
      return workshop.open(path, pageSize);
    },
    paper: async html => {
      browser ??= await launchChromium();
      const page = await browser.newPage({ viewport: size });
      await page.setContent(html);
      await page.evaluate('document.fonts.ready');
      return page;
    },
    save: async (page, name, fullPage = false) => {
      const take = async (ending: string) => {
        const file = `looks/${name}${ending}${persian ? '-persian' : ''}.png`;
        await page.screenshot({ path: file, fullPage });
        console.log(file);
        if (!print) return;
        for (const line of await page.evaluate(listPrint, 11)) console.log(line);
        for (const line of await listPale(page)) console.log(line);
      };
      await waitForPictures(page, name);
      await take(screen);
      if (!sizes) return;
      const before = page.viewportSize()!;
      for (const [ending, other] of Object.entries(screens)) {
        if (ending === screen) continue;
        await page.setViewportSize(other);
        await page.waitForTimeout(400);
        await take(ending);
      }
      await page.setViewportSize(before);
    },
    close: async () => {
      await browser?.close();
      await workshop?.close();
      await arena?.close();
    },
  };
};
