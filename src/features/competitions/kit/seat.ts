import { api } from '../../../net/api.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import { refusalOf } from '../../../stores/loadable.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices.ts';
import { isHttpError, RequestIds } from '../../../ui/request-ids.ts';

/** They outlive every screen: what got no answer is repeated, also from a screen opened anew. */
export const requestIds = new RequestIds(api);

let asking = false;

export const sayRefusal = (refusal: ErrorReply | null) =>
  toast(refusal ? errorText(refusal) : textCatalogue.ui.failed, 'bad');

type Outcome = { matched: MatchedSeat } | { refusal: ErrorReply | null };

/** Asks for a match against a boss or a legend, and leaves a refusal to the caller. null while one is being asked for. */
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
    if (isHttpError(failure)) requestIds.done(key);
    return { refusal: refusalOf(failure) };
  } finally {
    asking = false;
    button?.removeAttribute('aria-busy');
  }
};
