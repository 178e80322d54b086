import { keepNamesApart, textCatalogue } from './catalogue.ts';
import { currentLanguage, type Language, languageSwitched } from './language.ts';
import { dropInnerRtl, isolateRtlLines, isolateUnlessPersian } from './marks.ts';
import { persianWords } from './persian.ts';
import { aroundText, isTree, mapTexts, mapTree, type TextFunction, type Tree } from './tree.ts';

const copyGroups = (value: unknown): unknown => (isTree(value) ? mapTree(value, copyGroups) : value);

const wrapWords = (words: unknown) => mapTexts(words, text => isolateRtlLines(dropInnerRtl(text)));

/** Latin names may begin or end with a sign, which the Persian words around them would take to the other end. */
const keepSigns = (name: string) => (/^[_.-]|[_.-]$/.test(name) ? isolateUnlessPersian(name) : name);

/** The same tree with every Persian line ready for a page that runs from left to right. */
export const wrapCatalogue = (value: unknown): unknown => {
  if (typeof value === 'function')
    return aroundText(value as TextFunction, (text, args) =>
      wrapWords(text(...args.map(given => mapTexts(given, keepSigns)))),
    );
  return isTree(value) ? mapTree(value, wrapCatalogue) : wrapWords(value);
};

/** Rewrites the target's texts. Its groups stay the same objects, and it gets no new keys. */
export const mergeInto = (target: Tree, source: Tree): void => {
  for (const [key, value] of Object.entries(source)) {
    if (!Object.hasOwn(target, key) || value === undefined || value === null) continue;
    const present = target[key];
    if (!isTree(present)) target[key] = value;
    else if (isTree(value)) mergeInto(present, value);
  }
};

/**
 * All texts in both languages. They are kept from the first switch to Persian on, since nothing has to be restored
 * before.
 */
let english: Tree | null = null;
let persian: Tree | null = null;

/** Switches the language. Until the Persian words are loaded, the game stays in English. */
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

/** Adds English sections to the catalogue, which then shows them in the current language. */
export const addSections = (sections: Tree): void => {
  const added = { ...sections };
  keepNamesApart(added);
  Object.assign(textCatalogue, added);
  if (english) Object.assign(english, copyGroups(added));
  if (persian && currentLanguage() === 'fa') mergeInto(textCatalogue, persian);
};
