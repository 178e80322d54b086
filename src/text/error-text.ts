import { type ErrorDetails, errors } from './words/errors.ts';
import { ui } from './words/shell.ts';

/**
 * What the player reads when a request was refused or has failed: `toast(errorText(refusal), 'bad')`. A code
 * without words of its own gives a general text.
 */
export const errorText = (reply: ErrorDetails & { error?: string }): string => {
  const code = reply.error ?? '';
  const text = Object.hasOwn(errors, code) ? errors[code as keyof typeof errors] : undefined;
  return (typeof text === 'function' ? text(reply) : text) || ui.failed;
};
