import { api } from '../../../net/api.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import { refusalOf } from '../../../stores/loadable.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { RequestIds } from '../../../ui/request-ids.ts';

/**
 * The ids outlive every screen, so that a request without an answer is repeated with the same id, even after its
 * screen was closed and opened again.
 */
export const requestIds = new RequestIds(api);

let asking = false;

export const sayRefusal = (refusal: ErrorReply | null) =>
  toast(refusal ? errorText(refusal) : textCatalogue.ui.failed, 'bad');

type Outcome = { matched: MatchedSeat } | { refusal: ErrorReply | null };

/** Asks for a match against a boss or a legend. The caller shows a refusal. null while another request runs. */
export const askForSeat = async (
  key: string,
  ask: (requestId: string) => Promise<MatchedSeat>,
  button?: Element,
): Promise<Outcome | null> => {
  if (asking) return null;
  asking = true;
  button?.setAttribute('aria-busy', 'true');
  try {
    const matched = await ask(requestIds.get(key));
    requestIds.done(key);
    return { matched };
  } catch (failure) {
    requestIds.failed(key, failure);
    return { refusal: refusalOf(failure) };
  } finally {
    asking = false;
    button?.removeAttribute('aria-busy');
  }
};
