import type { ErrorReply } from '../../../rules/refusals.ts';
import { maintenanceFromFailure } from '../../../rules/server-gate.ts';
import { nav } from '../../../shell/nav.ts';
import { errorText } from '../../../text/index.ts';
import { toast } from '../../../ui/notices.ts';

/** Says why there is no match, and takes the player away from where he waited for it. */
export const failPairing = (reply: ErrorReply, leave: () => void) => {
  leave();
  toast(errorText(reply), 'bad');
  const update = maintenanceFromFailure(reply);
  if (update) nav.open('maintenance', update);
};
