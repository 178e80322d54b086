import { ownEntry } from '../base/own-entry.ts';
import { currentLanguage } from './language.ts';
import { hasPersianLetter, isolateLtr, isolateRtlLines, stripIsolates } from './marks.ts';
import { persianWords } from './persian.ts';

/**
 * Translates what the server names in English, such as a stadium, a cup, a league or an event:
 * `translateName(cup.name)`. A name that isn't known stays as it is.
 */
export const translateName = (name: string): string => {
  const words = persianWords();
  if (!words || currentLanguage() !== 'fa') return name;
  const { eventNames, finalsNames } = words;
  const persian = ownEntry(finalsNames, name) ?? ownEntry(eventNames, name);
  if (persian) return isolateRtlLines(persian);
  const [, league, rest] = /^League (\d+) · (.+)$/.exec(name) ?? [];
  if (league && rest) return isolateRtlLines(`لیگ ${league} · ${ownEntry(eventNames, rest) ?? rest}`);
  return name;
};

/** A name from the server, ready to stand inside a Persian sentence. */
export const nameForText = (value: unknown): string => {
  const name = stripIsolates(translateName(String(value ?? '')));
  return hasPersianLetter(name) ? name : isolateLtr(name);
};
