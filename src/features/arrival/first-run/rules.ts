import type { Session } from '../../../net/session.ts';
import { textCatalogue } from '../../../text/index.ts';

export type NameState =
  | { kind: 'empty' }
  /** Too short to judge yet, or the check failed. */
  | { kind: 'unknown' }
  | { kind: 'checking' }
  | { kind: 'free' }
  | { kind: 'bad'; why: string };

/**
 * Says what still keeps the player from starting; null when nothing does. A name that hasn't been checked yet is
 * no obstacle.
 */
export const firstRunProblem = (name: string, state: NameState, nation: string | null): string | null => {
  const { needName, needCountry } = textCatalogue.firstRun101;
  if (!name.trim() || state.kind === 'empty') return needName;
  if (state.kind === 'bad') return state.why;
  return nation ? null : needCountry;
};

/** Whether this phone has never played. */
export const needsFirstRun = ({ hasSecret, state, me }: Pick<Session, 'hasSecret' | 'state' | 'me'>) =>
  !hasSecret && state !== 'ready' && me === null;
