// A server that is closed, or wants a newer game, says so on a screen of its own, but never over a match.
import { appVersion } from '../../../net/version.ts';
import { progressTuning } from '../../../rules/progress-tuning.ts';
import { maintenanceFromFailure, serverGate, type UpdateGate } from '../../../rules/server-gate.ts';
import type { Shell } from '../../../shell/context.ts';
import { NO_MAINTENANCE_ROUTES } from '../shared.ts';
// Not fetched when it is needed: a server that is being updated may no longer have this version's scripts.
import { createUpdateScreen } from './screen.ts';

export const joinMaintenance = (game: Shell) => {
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
      if (shown !== next) return; // It lay under another screen, and makes way for a new one on top.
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
    /** For each time that the lobby shows. True when a refusal was waiting for that. */
    showWaiting() {
      lobbySeen = true;
      return openIfDue();
    },
  };
};
