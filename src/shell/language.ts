import { setLanguage, textCatalogue } from '../text/index.ts';
import { type Prefs, resolveLanguage, TEXT_DIRECTIONS } from './prefs.ts';

/** Switches every text to the player's language, and the page with them. */
export const applyLanguage = (setting: Prefs['language']) => {
  const language = resolveLanguage(setting);
  setLanguage(language);
  const root = document.documentElement;
  root.lang = language;
  root.dir = TEXT_DIRECTIONS[language];
  const rotateHint = document.querySelector('#rotate-hint span');
  if (rotateHint) rotateHint.textContent = textCatalogue.ui.rotate;
};
