export type Language = 'en' | 'fa';

let current: Language = 'en';
const listeners = new Set<(language: Language) => void>();

export const currentLanguage = (): Language => current;

/** Calls the listener after every change of language, until the returned function is called. */
export const onLanguageChange = (listener: (language: Language) => void): (() => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** Tells the listeners, once the catalogue speaks the new language. */
export const languageSwitched = (language: Language): void => {
  if (language === current) return;
  current = language;
  for (const listener of [...listeners]) {
    try {
      listener(language);
    } catch (error) {
      console.error('A view could not follow the change of language', error);
    }
  }
};
