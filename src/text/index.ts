export { textCatalogue } from './catalogue.ts';
export { errorText } from './error-text.ts';
export { currentLanguage, type Language, onLanguageChange } from './language.ts';
export { isolateLtr, isolateRtlLines, isolateUnlessPersian, stripIsolates } from './marks.ts';
export { nameForText, translateName } from './names.ts';
export { setLanguage } from './switch.ts';
export { currencyName, setClock, timeUntilWords, timeUntilWordsFloor } from './time.ts';
