import { currentLanguage } from './language.ts';
import { hasPersianLetter, isolateLtr, isolateRtlLines, stripIsolates } from './marks.ts';
import { persianWords } from './persian.ts';

const own = (table: Record<string, string>, name: string): string | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined;

/** The server names stadiums, cups, leagues and events in English; this is what a player reads. */
export const translateName = (name: string): string => {
  const words = persianWords();
  if (!words || currentLanguage() !== 'fa') return name;
  const { eventNames, finalsNames } = words;
  const persian = own(finalsNames, name) ?? own(eventNames, name);
  if (persian) return isolateRtlLines(persian);
  const [, league, rest] = /^League (\d+) · (.+)$/.exec(name) ?? [];
  if (league && rest) return isolateRtlLines(`لیگ ${league} · ${own(eventNames, rest) ?? rest}`);
  return name;
};

/** A name from the server, ready to stand inside a Persian sentence. */
export const nameForText = (value: unknown): string => {
  const name = stripIsolates(translateName(String(value ?? '')));
  return hasPersianLetter(name) ? name : isolateLtr(name);
};
