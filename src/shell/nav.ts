import type { MeRecord } from '../net/session.ts';
import { textCatalogue } from '../text/index.ts';
import { toast } from '../ui/notices.ts';
import type { AppContext } from './context.ts';

/** Whoever is signed in, as the session reports it; null for nobody. */
type Player = MeRecord | null;

type Handler<Args> = (game: AppContext, args: Args) => unknown;
type Unsubscribe = () => void;

const listeners = <Args extends unknown[]>() => {
  const all = new Set<(...args: Args) => void>();
  return {
    add(listener: (...args: Args) => void): Unsubscribe {
      all.add(listener);
      return () => all.delete(listener);
    },
    tell(...args: Args) {
      for (const listener of [...all]) callSafely(() => listener(...args));
    },
  };
};

const callSafely = (call: () => void) => {
  try {
    call();
  } catch (error) {
    console.error(error);
  }
};

/**
 * Opens every feature of the game by name, so that none has to import another; and carries three signals that many
 * of them share: badge counts, the lobby showing, and a change of player.
 */
export const createNav = ({ toast: say = toast as (text: string) => void } = {}) => {
  const handlers = new Map<string, Handler<never>>();
  const badges = new Map<string, number>();
  const badgeListeners = listeners<[name: string, count: number]>();
  const lobbyListeners = listeners<[]>();
  const sessionListeners = listeners<[Player]>();
  let game: AppContext | null = null;
  let lastSession: { player: Player } | null = null;

  return {
    register<Args = unknown>(name: string, handler: Handler<Args>) {
      handlers.set(name, handler);
    },

    has: (name: string) => handlers.has(name),

    /** From here on features open; until then each answers "Coming soon". */
    attach(context: AppContext) {
      game = context;
    },

    open(name: string, args?: unknown) {
      const handler = handlers.get(name);
      if (!handler || !game) {
        say(textCatalogue.ui.soon);
        return;
      }
      try {
        handler(game, args as never);
      } catch (error) {
        console.error(error);
        say(textCatalogue.ui.failed);
      }
    },

    setBadge(name: string, count: number) {
      const whole = Math.max(0, Math.floor(count) || 0);
      if (whole === (badges.get(name) ?? 0)) return;
      badges.set(name, whole);
      badgeListeners.tell(name, whole);
    },
    badge: (name: string) => badges.get(name) ?? 0,
    onBadge: badgeListeners.add,

    onLobby: lobbyListeners.add,
    lobbyShown: () => lobbyListeners.tell(),

    /** A listener that comes late is told of the last player at once. */
    onSession(listener: (player: Player) => void): Unsubscribe {
      const unsubscribe = sessionListeners.add(listener);
      const last = lastSession;
      if (last) callSafely(() => listener(last.player));
      return unsubscribe;
    },
    sessionStarted(player: Player) {
      lastSession = { player };
      sessionListeners.tell(player);
    },
  };
};

export type Nav = ReturnType<typeof createNav>;

export const nav = createNav();
