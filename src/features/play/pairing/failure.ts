import type { ErrorReply } from '../../../rules/refusals.ts';
import { maintenanceFromFailure } from '../../../rules/server-gate.ts';
import { nav } from '../../../shell/nav.ts';
import { errorText } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';

/** Tells the player why there is no match, and closes the screen on which they waited for it. */
export const failPairing = (reply: ErrorReply, leave: () => void) => {
  leave();
  toast(errorText(reply), 'bad');
  const update = maintenanceFromFailure(reply);
  if (update) nav.open('maintenance', update);
};
