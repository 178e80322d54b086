import { isolateUnlessEnglish } from './marks.ts';
import { aroundText, isTree, mapTexts, type TextFunction, type Tree } from './tree.ts';
import * as firstSections from './words/first-sections.ts';
import type * as laterSections from './words/later-sections.ts';

/**
 * Lets English texts take names in any script. A Persian name is set apart, so that the rest of the line stays in
 * order.
 */
export const keepNamesApart = (texts: Tree) => {
  for (const [key, value] of Object.entries(texts)) {
    if (isTree(value)) keepNamesApart(value);
    if (typeof value !== 'function') continue;
    texts[key] = aroundText(value as TextFunction, (text, args) =>
      text(...args.map(given => mapTexts(given, isolateUnlessEnglish))),
    );
  }
};

type Sections = typeof firstSections & typeof laterSections;

/**
 * Every text on the screen, in the current language: `textCatalogue.ui.close`. It begins in English; `setLanguage`
 * (`switch.ts`) writes the Persian over it, in place, and never replaces a section. So a screen may keep a section for
 * good, and must read its texts when it draws.
 */
export const textCatalogue = { ...firstSections } as { -readonly [Name in keyof Sections]: Sections[Name] };
keepNamesApart(textCatalogue);
