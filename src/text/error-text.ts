import { type ErrorDetails, errors } from './words/errors.ts';
import { ui } from './words/shell.ts';

/** What a refused or failed request says to the player. */
export const errorText = (reply: ErrorDetails & { error?: string }): string => {
  const code = reply.error ?? '';
  const text = Object.hasOwn(errors, code) ? errors[code as keyof typeof errors] : undefined;
  return (typeof text === 'function' ? text(reply) : text) || ui.failed;
};
