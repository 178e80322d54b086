import { textCatalogue } from './catalogue.ts';
import { type Language, languageSwitched } from './language.ts';
import { dropInnerRtl, isolateRtlLines } from './marks.ts';
import { persianWords } from './persian.ts';

type Tree = Record<string, unknown>;
type TextFunction = (...args: unknown[]) => unknown;

const isTree = (value: unknown): value is Tree =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value));

const mapTree = (tree: Tree, change: (value: unknown) => unknown): Tree =>
  Object.fromEntries(Object.entries(tree).map(([key, value]) => [key, change(value)]));

const copyGroups = (value: unknown): unknown => (isTree(value) ? mapTree(value, copyGroups) : value);

/** Marks what a text or text function says; whatever isn't made of texts (an element, a number) passes through. */
const wrapWords = (value: unknown): unknown => {
  if (typeof value === 'string') return isolateRtlLines(dropInnerRtl(value));
  if (Array.isArray(value)) return value.map(wrapWords);
  return isTree(value) ? mapTree(value, wrapWords) : value;
};

const wrapFunction = (text: TextFunction): TextFunction =>
  Object.defineProperty((...args: unknown[]) => wrapWords(text(...args)), 'length', { value: text.length });

/** The same tree with every Persian line ready for a page that runs from left to right. */
export const wrapCatalogue = (value: unknown): unknown => {
  if (typeof value === 'function') return wrapFunction(value as TextFunction);
  return isTree(value) ? mapTree(value, wrapCatalogue) : wrapWords(value);
};

/** Rewrites the target's texts; its groups stay the same objects, and it gains no keys. */
export const mergeInto = (target: Tree, source: Tree): void => {
  for (const [key, value] of Object.entries(source)) {
    if (!Object.hasOwn(target, key) || value === undefined || value === null) continue;
    const present = target[key];
    if (!isTree(present)) target[key] = value;
    else if (isTree(value)) mergeInto(present, value);
  }
};

/** Both are made with the first switch to Persian; before it there is nothing to give back. */
let english: Tree | null = null;
let persian: Tree | null = null;

/** Persian must have been learned; until then the game goes on in English. */
export const setLanguage = (language: Language): void => {
  const words = language === 'fa' ? persianWords() : null;
  if (words) {
    english ??= copyGroups(textCatalogue) as Tree;
    persian ??= wrapCatalogue(words.catalogue) as Tree;
  }
  if (english) mergeInto(textCatalogue, english);
  if (words && persian) mergeInto(textCatalogue, persian);
  languageSwitched(words ? 'fa' : 'en');
};
