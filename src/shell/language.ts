import { currentLanguage, setLanguage, textCatalogue } from '../text/index.ts';
import { type Prefs, resolveLanguage, TEXT_DIRECTIONS } from './prefs.ts';

/** Persian words come over the line when somebody first wants to read them. */
export const fetchWords = async (setting: Prefs['language']) => {
  if (resolveLanguage(setting) === 'fa') await import('../persian/learn.ts');
};

/** Switches every text to the player's language, and the page with them. */
export const applyLanguage = (setting: Prefs['language']) => {
  setLanguage(resolveLanguage(setting));
  const language = currentLanguage();
  const root = document.documentElement;
  root.lang = language;
  root.dir = TEXT_DIRECTIONS[language];
  const rotateHint = document.querySelector('#rotate-hint > span');
  if (rotateHint) rotateHint.textContent = textCatalogue.ui.rotate;
};
