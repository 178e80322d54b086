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

type SeatRequest = {
  key: string;
  ask: (requestId: string) => Promise<MatchedSeat>;
  /** Opens the match. */
  enter: (matched: MatchedSeat) => Promise<unknown>;
  button?: Element;
};

/**
 * Asks for a match against a boss or a legend, and opens it. The caller shows a refusal. null when the match is open,
 * or while another request runs.
 */
export const askForSeat = async ({
  key,
  ask,
  enter,
  button,
}: SeatRequest): Promise<{ refusal: ErrorReply | null } | null> => {
  if (asking) return null;
  asking = true;
  button?.setAttribute('aria-busy', 'true');
  try {
    const matched = await ask(requestIds.get(key));
    requestIds.done(key);
    // Until the match covers the button, a second tap would ask for another seat, and neither match would open.
    await enter(matched);
    return null;
  } catch (failure) {
    requestIds.failed(key, failure);
    return { refusal: refusalOf(failure) };
  } finally {
    asking = false;
    button?.removeAttribute('aria-busy');
  }
};
