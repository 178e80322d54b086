// What may be typed into the forms of an account. The limits stand in src/rules/people/accounts.ts.
import { wholeOr } from '../../../base/loose-numbers.ts';
import type { Session } from '../../../net/session.ts';
import { accountRules } from '../../../rules/people/accounts.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { StatusRecord } from '../../../rules/status.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { FormsTab } from './parts.ts';

export type AccountLimits = typeof accountRules;

export const codeGroupLetters = 4;
/** Longer than the code itself, so that it can be typed with spaces or hyphens. */
export const mostCodeLetters = 24;

const patternOr = (value: unknown, usual: string) => {
  try {
    if (typeof value === 'string' && value !== '') return new RegExp(value).source;
  } catch {
    // An invalid pattern counts as none.
  }
  return usual;
};

/** The server's limits for names and passwords. The usual ones replace values that make no sense. */
export const accountLimits = (status: Pick<StatusRecord, 'config'> | null | undefined): AccountLimits => {
  const given = status?.config?.account ?? {};
  return {
    usernameMin: wholeOr(given.usernameMin, accountRules.usernameMin),
    usernameMax: wholeOr(given.usernameMax, accountRules.usernameMax),
    usernamePattern: patternOr(given.usernamePattern, accountRules.usernamePattern),
    passwordMin: wholeOr(given.passwordMin, accountRules.passwordMin),
    passwordMax: wholeOr(given.passwordMax, accountRules.passwordMax),
  };
};

type Words = typeof textCatalogue.progress.forms;
const words = (): Words => textCatalogue.progress.forms;

/** Every check gives the words for what is wrong, or null. */
type Problem = string | null;

const checkLength = (text: string, min: number, max: number): Problem => {
  const length = [...text].length;
  if (length === 0) return words().empty;
  if (length < min) return words().tooShort(min);
  return length > max ? words().tooLong(max) : null;
};

export const usernameProblem = (username: string, limits: AccountLimits): Problem =>
  checkLength(username, limits.usernameMin, limits.usernameMax) ??
  (new RegExp(limits.usernamePattern).test(username) ? null : words().badLetters);

export const passwordProblem = (password: string, limits: AccountLimits): Problem =>
  checkLength(password, limits.passwordMin, limits.passwordMax);

export const repeatProblem = (password: string, repeat: string): Problem => {
  if (repeat === '') return words().empty;
  return repeat === password ? null : words().notSame;
};

export const checkFilled = (text: string): Problem => (text === '' ? words().empty : null);

export const normaliseCode = (typed: string) => typed.replace(/[^A-Za-z0-9]/g, '').toUpperCase();

export const codeGroups = (code: string): string[] =>
  normaliseCode(code).match(new RegExp(`.{1,${codeGroupLetters}}`, 'g')) ?? [];

export const usernameOf = (me: Pick<MeRecord, 'account'> | null | undefined): string | null =>
  me?.account?.username ?? null;

/**
 * An account is made of a player. On a phone without one there is none to create: "Play" asks for a name and a country
 * first.
 */
export const tabsFor = ({ hasSecret, me }: Pick<Session, 'hasSecret' | 'me'>): FormsTab[] => {
  const others: FormsTab[] = ['login', 'recover'];
  if (!hasSecret && !me) return others;
  return [usernameOf(me) === null ? 'create' : 'account', ...others];
};
