import { within } from '../base/wait.ts';
import { errorText, textCatalogue } from '../text/index.ts';
import { toast } from './notices/notices.ts';

export type BusyResult<Value> =
  | { ok: true; value: Value }
  | { ok: false; reason: 'timeout' }
  | { ok: false; reason: 'error'; error: unknown };

type Refusal = { error: string; field?: string };

const spinnerAfterMs = 300;
const giveUpAfterMs = 10_000;

/** The server's reply inside a failure, when it has one. */
export const errorBodyOf = (failure: unknown): Refusal | null => {
  const body = (failure as { body?: Refusal | null } | null | undefined)?.body;
  return typeof body === 'object' && typeof body?.error === 'string' ? body : null;
};

/** What the player is told when something fails. */
export const failureWords = (failure: unknown) => {
  const reply = errorBodyOf(failure);
  return reply ? errorText(reply) : textCatalogue.ui.failed;
};

/**
 * Runs a button's action: `const result = await busy(button, () => api.call(…)); if (result.ok) …`. A second tap
 * does nothing meanwhile, and the player is told when the action fails or gets no answer.
 */
export const busy = async <Value>(
  button: Element,
  action: () => Promise<Value>,
): Promise<BusyResult<Value>> => {
  if (button.hasAttribute('aria-busy')) {
    return { ok: false, reason: 'error', error: new Error('already busy') };
  }
  button.setAttribute('aria-busy', 'true');
  const spinner = setTimeout(() => button.classList.add('live-busy'), spinnerAfterMs);
  try {
    const answer = await within(giveUpAfterMs, (async () => ({ value: await action() }))());
    if (answer) return { ok: true, value: answer.value };
    toast(textCatalogue.ui.noAnswer, 'bad');
    return { ok: false, reason: 'timeout' };
  } catch (error) {
    toast(failureWords(error), 'bad');
    return { ok: false, reason: 'error', error };
  } finally {
    clearTimeout(spinner);
    button.removeAttribute('aria-busy');
    button.classList.remove('live-busy');
  }
};

/**
 * The same for an action whose failure the caller tells. It is null when no answer came in time, since the player has
 * been told that already.
 */
export const busyUntold = async <Value>(
  button: Element,
  action: () => Promise<Value>,
): Promise<{ ok: true; value: Value } | { ok: false; failure: unknown }> => {
  const result = await busy(button, () =>
    action().then(
      value => ({ ok: true as const, value }),
      (failure: unknown) => ({ ok: false as const, failure }),
    ),
  );
  return result.ok ? result.value : { ok: false, failure: null };
};
