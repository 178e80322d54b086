import { entryOf } from '../base/entry.ts';
import { currentLanguage } from './language.ts';
import { hasPersianLetter, isolateLtr, isolateRtlLines, stripIsolates } from './marks.ts';
import { persianWords } from './persian.ts';

/** The name that a player reads for a stadium, cup, league or event, which the server names in English. */
export const translateName = (name: string): string => {
  const words = persianWords();
  if (!words || currentLanguage() !== 'fa') return name;
  const { eventNames, finalsNames } = words;
  const persian = entryOf(finalsNames, name) ?? entryOf(eventNames, name);
  if (persian) return isolateRtlLines(persian);
  const [, league, rest] = /^League (\d+) · (.+)$/.exec(name) ?? [];
  if (league && rest) return isolateRtlLines(`لیگ ${league} · ${entryOf(eventNames, rest) ?? rest}`);
  return name;
};

/** A name from the server, ready to stand inside a Persian sentence. */
export const nameForText = (value: unknown): string => {
  const name = stripIsolates(translateName(String(value ?? '')));
  return hasPersianLetter(name) ? name : isolateLtr(name);
};
