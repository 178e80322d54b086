export { textCatalogue } from './catalogue.ts';
export { errorText } from './error-text.ts';
export { currentLanguage, type Language, onLanguageChange } from './language.ts';
export { dotted, listed, oneLine, quoted, spaced } from './lines.ts';
export { isolateLtr, isolateRtlLines, stripIsolates } from './marks.ts';
export { nameForText, translateName } from './names.ts';
export { setLanguage } from './switch.ts';
export { setClock, timeUntilWords, timeUntilWordsFloor } from './unit-words.ts';

// A built page loads the words of its features together with them. Everywhere else all words are there from the
// start.
if (!import.meta.env?.IS_BUILT) await import('./all-words.ts');

// A page loads the Persian words when a player wants to read them. Everywhere else they are there from the start.
if (import.meta.env?.SSR !== false) await import('../persian/learn.ts');
