import * as sections from './sections.ts';

/**
 * Every word on the screen, in the language of the moment. A switch rewrites the texts in place and never replaces
 * a section, so a screen may keep a section for good and must read its texts when it draws.
 */
export const textCatalogue = { ...sections };
