import type { Session } from '../../../net/session.ts';
import { textCatalogue } from '../../../text/index.ts';

export type NameState =
  | { kind: 'empty' }
  /** Too short to judge yet, or the check failed. */
  | { kind: 'unknown' }
  | { kind: 'checking' }
  | { kind: 'free' }
  | { kind: 'bad'; why: string };

/** What still keeps the player from starting, in words. A name that nobody has judged yet doesn't. */
export const firstRunProblem = (name: string, state: NameState, nation: string | null): string | null => {
  const { needName, needCountry } = textCatalogue.firstRun101;
  if (!name.trim() || state.kind === 'empty') return needName;
  if (state.kind === 'bad') return state.why;
  return nation ? null : needCountry;
};

/** A phone that has never played. */
export const needsFirstRun = ({ hasSecret, state, me }: Pick<Session, 'hasSecret' | 'state' | 'me'>) =>
  !hasSecret && state !== 'ready' && me === null;
