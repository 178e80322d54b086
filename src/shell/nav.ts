import { createSignal, guarded, type Unsubscribe } from '../base/signal.ts';
import type { MeRecord } from '../rules/me.ts';
import { textCatalogue } from '../text/index.ts';
import { toast } from '../ui/notices.ts';
import type { AppContext } from './context.ts';
import type { BadgeName, FeatureArgs, FeatureName, OpenArgs } from './feature-names.ts';

/** Whoever is signed in, as the session reports it; null for nobody. */
type Player = MeRecord | null;

/** It may be async, as when it first loads its screen's script: a failure is told to the player either way. */
type Handler<Args> = (game: AppContext, args: Args) => unknown;

/**
 * Opens every feature of the game by name, so that a lower one needn't import a higher one; and carries three signals
 * that many of them share: badge counts, the lobby showing, and a change of player.
 */
export const createNav = ({ toast: say = toast as (text: string) => void } = {}) => {
  const handlers = new Map<FeatureName, Handler<never>>();
  const badges = new Map<BadgeName, number>();
  const badgeChanged = createSignal<[name: BadgeName, count: number]>();
  const lobbyShown = createSignal();
  const playerChanged = createSignal<[Player]>();
  let game: AppContext | null = null;
  /** The features that are still on their way; null once they have joined. */
  let joining: Promise<unknown> | null = null;
  let lastSession: { player: Player } | null = null;
  let opening: Promise<unknown> = Promise.resolve();

  const failed = (error: unknown) => {
    console.error(error);
    say(textCatalogue.ui.failed);
  };

  const nav = {
    register<Name extends FeatureName>(name: Name, handler: Handler<FeatureArgs[Name]>) {
      handlers.set(name, handler);
    },

    has: (name: FeatureName) => handlers.has(name),

    /**
     * From here on features open; until then each answers "Coming soon". One that joins only with `rest` opens when it
     * has.
     */
    attach(context: AppContext, rest?: Promise<unknown>) {
      game = context;
      if (!rest) return;
      joining = rest.then(() => {
        joining = null;
      });
      joining.catch(() => {}); // Told to whoever opens one of them.
    },

    open<Name extends FeatureName>(name: Name, ...args: OpenArgs<Name>): void {
      const handler = handlers.get(name);
      if (!handler && joining) {
        // By way of `nav`, since the Coach may have put his gate before it by then.
        opening = joining.then(() => nav.open(name, ...args), failed);
        return;
      }
      if (!handler || !game) {
        say(textCatalogue.ui.soon);
        return;
      }
      try {
        opening = Promise.resolve(handler(game, args[0] as never)).catch(failed);
      } catch (error) {
        failed(error);
      }
    },

    /** Waits for what was asked for last, whose script may still be loading. */
    opened: () => opening,

    setBadge(name: BadgeName, count: number) {
      const whole = Math.max(0, Math.floor(count) || 0);
      if (whole === (badges.get(name) ?? 0)) return;
      badges.set(name, whole);
      badgeChanged.tell(name, whole);
    },
    badge: (name: BadgeName) => badges.get(name) ?? 0,
    onBadge: badgeChanged.on,

    onLobby: lobbyShown.on,
    lobbyShown: lobbyShown.tell,

    /** A listener that comes late is told of the last player at once. */
    onSession(listener: (player: Player) => void): Unsubscribe {
      const unsubscribe = playerChanged.on(listener);
      const last = lastSession;
      if (last) guarded(() => listener(last.player));
      return unsubscribe;
    },
    sessionStarted(player: Player) {
      lastSession = { player };
      playerChanged.tell(player);
    },
  };
  return nav;
};

export type Nav = ReturnType<typeof createNav>;

export const nav = createNav();
