// Opens a screen when the server is closed or needs a newer version of the game, but never during a match.
import { appVersion } from '../../net/version.ts';
import { progressTuning } from '../../rules/progress/progress-tuning.ts';
import { maintenanceFromFailure, serverGate, type UpdateGate } from '../../rules/server-gate.ts';
import type { Shell } from '../context.ts';
// Imported at once rather than when it is needed: a server that is being updated may no longer have this script.
import { createUpdateScreen } from './screen.ts';

/** No screen or sheet opens by itself while one of these screens shows. */
export const NO_MAINTENANCE_ROUTES = ['boot', 'pairing', 'match', 'practice'];

export const wireMaintenance = (game: Shell) => {
  const { nav, router, session, api } = game;
  /** What the player will be told as soon as no match is in the way. */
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
    if (waiting && (shown || (lobbySeen && Date.now() >= reopenAt))) nav.open('maintenance');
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
  nav.onLobby(() => {
    lobbySeen = true;
    openIfDue();
  });
};
