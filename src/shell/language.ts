import { currentLanguage, setLanguage, textCatalogue } from '../text/index.ts';
import { type Prefs, resolveLanguage, TEXT_DIRECTIONS } from './prefs.ts';

/** Loads the Persian texts if the setting needs them. The start of the game does without. */
export const fetchWords = async (setting: Prefs['language']) => {
  if (resolveLanguage(setting) === 'fa') await import('../persian/learn.ts');
};

/** Switches all texts and the page itself to the player's language. */
export const applyLanguage = (setting: Prefs['language']) => {
  setLanguage(resolveLanguage(setting));
  const language = currentLanguage();
  const root = document.documentElement;
  root.lang = language;
  root.dir = TEXT_DIRECTIONS[language];
  const rotateHint = document.querySelector('#rotate-hint > span');
  if (rotateHint) rotateHint.textContent = textCatalogue.ui.rotate;
};
