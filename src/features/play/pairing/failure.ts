import type { ErrorReply } from '../../../rules/refusals.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import { nav } from '../../../shell/nav.ts';
import { errorText } from '../../../text/index.ts';
import { toast } from '../../../ui/notices.ts';

/** What the maintenance screen opens with, when that is what a failure asks for. */
export const maintenanceFromFailure = (reply?: ErrorReply): FeatureArgs['maintenance'] => {
  if (reply?.error === 'maintenance') return { kind: 'maintenance', until: reply.until };
  return reply?.error === 'tooOld' ? { kind: 'tooOld', minClient: reply.minClient } : undefined;
};

/** Says why there is no match, and takes the player away from where he waited for it. */
export const failPairing = (reply: ErrorReply, leave: () => void) => {
  leave();
  toast(errorText(reply), 'bad');
  const update = maintenanceFromFailure(reply);
  if (update) nav.open('maintenance', update);
};
