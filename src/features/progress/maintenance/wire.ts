// Opens a screen when the server is closed or needs a newer version of the game, but never during a match.
import { appVersion } from '../../../net/version.ts';
import { progressTuning } from '../../../rules/progress/progress-tuning.ts';
import { maintenanceFromFailure, serverGate, type UpdateGate } from '../../../rules/server-gate.ts';
import type { Shell } from '../../../shell/context.ts';
import { NO_MAINTENANCE_ROUTES } from '../shared.ts';
// Imported at once rather than when it is needed: a server that is being updated may no longer have this script.
import { createUpdateScreen } from './screen.ts';

export const wireMaintenance = (game: Shell) => {
  const { nav, router, session, api } = game;
  let waiting: UpdateGate | null = null;
  let lobbySeen = false;
  let reopenAt = 0;
  let shown: ReturnType<typeof createUpdateScreen> | null = null;

  nav.register('maintenance', (_, gate = waiting ?? undefined) => {
    if (!gate || NO_MAINTENANCE_ROUTES.includes(router.current ?? '')) return;
    waiting = null;
    if (shown && router.top === shown.screen) return shown.set(gate);
    const next = createUpdateScreen(game, gate, gameIsBack => {
      if (shown !== next) return; // A newer screen has taken its place.
      shown = null;
      if (!gameIsBack) reopenAt = Date.now() + progressTuning.update.reopenAfterSeconds * 1000;
    });
    shown = next;
    router.go(next.screen);
  });

  const openIfDue = () => {
    const due = waiting !== null && (shown !== null || (lobbySeen && Date.now() >= reopenAt));
    if (due) nav.open('maintenance');
    return due;
  };

  const request = (gate: UpdateGate | null) => {
    if (!gate) return;
    waiting = gate;
    openIfDue();
  };

  api.onFailure(failure => request(maintenanceFromFailure(failure.body)));
  nav.onSession(player => {
    const gate = session.status && serverGate(session.status, appVersion);
    if (gate?.kind === 'tooOld' || !player) request(gate);
  });
  return {
    /** Call it each time the lobby shows. Opens the screen if it waited for that, and returns whether it did. */
    showWaiting() {
      lobbySeen = true;
      return openIfDue();
    },
  };
};
