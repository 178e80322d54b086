import type { Page } from 'playwright-core';
import sharp from 'sharp';

type Text = {
  path: string;
  words: string;
  /** red, green, blue and how much they cover, each from 0 to 1 */
  colour: number[];
  isLarge: boolean;
  box: { left: number; top: number; width: number; height: number };
};

/** Runs in the page. Lists the texts in sight and takes the letters' ink away, so that a picture shows what lies behind. */
const takeInk = (): Text[] => {
  const texts: Text[] = [];
  const nodes = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const words = nodes.currentNode.textContent!.trim();
    const parent = nodes.currentNode.parentElement!;
    if (!words || !parent.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const range = document.createRange();
    range.selectNodeContents(nodes.currentNode);
    const { left, top, width, height } = range.getClientRects()[0] ?? new DOMRect();
    const seen = document.elementFromPoint(left + width / 2, top + height / 2);
    if (width < 2 || !seen || !(seen.contains(parent) || parent.contains(seen))) continue;
    const style = getComputedStyle(parent);
    if (Number.parseFloat(style.webkitTextStrokeWidth) > 0) continue; // Such letters have an edge of their own.
    const [red, green, blue, cover = 1] = style.color.match(/[\d.]+/g)!.map(Number);
    const scale = style.color.startsWith('rgb') ? 255 : 1;
    let opacity = cover;
    for (let box: Element | null = parent; box; box = box.parentElement)
      opacity *= Number(getComputedStyle(box).opacity);
    const size = Number.parseFloat(style.fontSize);
    texts.push({
      path: [parent.parentElement!, parent]
        .map(({ classList, localName }) => classList[0] ?? localName)
        .join(' '),
      words: words.slice(0, 24),
      colour: [red / scale, green / scale, blue / scale, opacity],
      isLarge: size >= 24 || (size >= 18.66 && Number(style.fontWeight) >= 700),
      box: { left, top: top + height / 4, width, height: height / 2 },
    });
  }
  const inkless = new CSSStyleSheet();
  inkless.replaceSync(
    '* { color: transparent !important; text-shadow: none !important; transition: none !important; }',
  );
  document.adoptedStyleSheets.push(inkless);
  return texts;
};

const luminance = (colour: number[]) => {
  const [red, green, blue] = colour.map(part =>
    part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};

/** Names each kind of text that is hard to read: its contrast is below 4.5, or below 3 where the letters are large. */
export const listPale = async (page: Page) => {
  const texts = await page.evaluate(takeInk);
  const picture = sharp(await page.screenshot({ scale: 'css' })).removeAlpha();
  await page.evaluate(() => void document.adoptedStyleSheets.pop());
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  const found = new Map<string, string>();
  for (const { path, words, colour, isLarge, box } of texts) {
    const [left, top] = [Math.max(0, Math.round(box.left)), Math.max(0, Math.round(box.top))];
    const [right, bottom] = [
      Math.min(info.width, box.left + box.width),
      Math.min(info.height, box.top + box.height),
    ];
    const sum = [0, 0, 0];
    let count = 0;
    for (let y = top; y < bottom; y++)
      for (let x = left; x < right; x++, count++)
        for (const part of [0, 1, 2]) sum[part] += data[(y * info.width + x) * 3 + part];
    const behind = sum.map(part => part / count / 255);
    const ink = behind.map((part, index) => part + (colour[index] - part) * colour[3]);
    const [dark, light] = [luminance(behind), luminance(ink)].sort((a, b) => a - b);
    const contrast = (light + 0.05) / (dark + 0.05);
    if (contrast < (isLarge ? 3 : 4.5)) found.set(path, `contrast ${contrast.toFixed(1)} "${words}"`);
  }
  return [...found].map(([path, what]) => `  ${what}  ${path}`);
};
