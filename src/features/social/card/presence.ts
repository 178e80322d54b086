// Decides when an open card asks the server about its player again.
import { createCleanups } from '../../../base/cleanups.ts';
import type { Unsubscribe } from '../../../base/signal.ts';
import type { Hub } from '../../../net/hub.ts';
import type { LobbyState } from '../../../rules/people/lobby.ts';

type Options = {
  id: string;
  hub: Pick<Hub, 'on'>;
  lobbyState?: LobbyState;
  active(): boolean;
  /** `force`: something is known to have changed. */
  ask(force: boolean): Promise<unknown>;
  onLobby(state: LobbyState): void;
  /** What the friends' list says of the player, as a text to compare. */
  pushed(): string;
  onPushed(listener: () => void): Unsubscribe;
  page?: Pick<Document, 'hidden' | 'addEventListener' | 'removeEventListener'>;
};

const everyMs = 4000;

/** Asks every few seconds, and at once after a change. Runs until the returned function is called. */
export const livePresencePoller = (options: Options) => {
  const { id, hub, active, ask, onLobby, pushed, onPushed, page = document } = options;
  const cleanups = createCleanups();
  let { lobbyState } = options;
  let lastPushed = pushed();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let asking = false;
  let forced = false;

  const schedule = () => {
    clearTimeout(timer);
    if (!cleanups.done) timer = setTimeout(run, everyMs);
  };
  const run = async () => {
    if (asking || cleanups.done) return;
    if (page.hidden || !active()) return schedule();
    const force = forced;
    forced = false;
    asking = true;
    clearTimeout(timer);
    await ask(force).catch(() => {}); // If this fails, the next one comes soon.
    asking = false;
    if (forced) void run();
    else schedule();
  };
  const force = () => {
    forced = true;
    void run();
  };
  const forceIfSeen = () => page.hidden || force();

  page.addEventListener('visibilitychange', forceIfSeen);
  cleanups.add(
    () => clearTimeout(timer),
    () => page.removeEventListener('visibilitychange', forceIfSeen),
    hub.on('lobby', ({ people }) => {
      const state = people.find(person => person.id === id)?.state;
      if (!state || state === lobbyState) return;
      lobbyState = state;
      onLobby(state);
      force();
    }),
    onPushed(() => {
      if (pushed() === lastPushed) return;
      lastPushed = pushed();
      force();
    }),
  );
  schedule();
  return cleanups.run;
};
