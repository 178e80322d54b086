import { createSignal } from '../base/signal.ts';

export type Language = 'en' | 'fa';

let current: Language = 'en';
const switched = createSignal<[Language]>();

export const currentLanguage = (): Language => current;

/** Calls the listener after every change of language, until the returned function is called. */
export const onLanguageChange = switched.on;

/** Tells the listeners that the language has changed. The catalogue has the new texts by then. */
export const languageSwitched = (language: Language): void => {
  if (language === current) return;
  current = language;
  switched.tell(language);
};
