export { textCatalogue } from './catalogue.ts';
export { errorText } from './error-text.ts';
export { currentLanguage, type Language, onLanguageChange } from './language.ts';
export { dotted, oneLine, quoted, spaced } from './lines.ts';
export { isolateLtr, isolateRtlLines, isolateUnlessPersian, stripIsolates } from './marks.ts';
export { nameForText, translateName } from './names.ts';
export { setLanguage } from './switch.ts';
export { setClock, timeUntilWords, timeUntilWordsFloor } from './time.ts';

// A page fetches the Persian words when somebody wants to read them; everywhere else they are simply there.
if (import.meta.env?.SSR !== false) await import('../persian/learn.ts');
