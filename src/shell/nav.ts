import { createLatest } from '../base/latest.ts';
import { createSignal, guarded, type Unsubscribe } from '../base/signal.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { textCatalogue } from '../text/index.ts';
import { toast } from '../ui/notices/notices.ts';
import { clickShield } from '../ui/taps.ts';
import type { AppContext } from './context.ts';
import type { BadgeName, FeatureArgs, FeatureName, OpenArgs } from './feature-names.ts';
import type { Screen } from './router.ts';

const longestShieldMs = 4000;

/** The signed-in player as the session reports them; null when nobody is signed in. */
type Player = MeRecord | null;

/** Opens a feature. It may be async, to load a screen's script first. If it fails, the player is told. */
type Handler<Args> = (game: AppContext, args: Args) => unknown;

/** Loads a sheet's script. */
type LoadSheet<Args> = (game: AppContext, args: Args) => Promise<() => unknown>;

/** Loads a screen's script and makes the screen. null when the player may not go there, and has been told so. */
type LoadScreen<Args> = (game: AppContext, args: Args) => Promise<Screen | null>;

/**
 * Opens features by name, so that a lower folder needn't import a higher one: `nav.open('locker', { item })`. It
 * also passes on three things that many features need: badge counts, the lobby showing, and a change of player.
 */
export const createNav = ({ toast: say = toast as (text: string) => void } = {}) => {
  const handlers = new Map<FeatureName, Handler<never>>();
  const badges = new Map<BadgeName, number>();
  const badgeChanged = createSignal<[name: BadgeName, count: number]>();
  const lobbyShown = createSignal();
  const playerChanged = createSignal<[Player]>();
  let game: AppContext | null = null;
  /** Settles when all features have been added; null after that. */
  let joining: Promise<unknown> | null = null;
  let lastSession: { player: Player } | null = null;
  let opening: Promise<unknown> = Promise.resolve();

  const loads = createLatest();

  const failed = (error: unknown) => {
    console.error(error);
    say(textCatalogue.ui.failed);
  };

  const nav = {
    register<Name extends FeatureName>(name: Name, handler: Handler<FeatureArgs[Name]>) {
      handlers.set(name, handler);
    },

    /**
     * For a feature whose script may take long to come. `load` returns what opens it. That is called only if the player
     * has opened nothing else meanwhile, and no match has begun.
     */
    registerSheet<Name extends FeatureName>(name: Name, load: LoadSheet<FeatureArgs[Name]>) {
      nav.register(name, async (context, args) => {
        const { router } = context;
        const mine = loads.begin();
        const before = router.top;
        const open = await load(context, args);
        const covered = router.top !== before && router.depth > 1;
        if (mine.isLatest && !covered) await open();
      });
    },

    /** The same for a feature that is one screen. */
    registerScreen<Name extends FeatureName>(name: Name, load: LoadScreen<FeatureArgs[Name]>) {
      nav.registerSheet(name, async (context, args) => {
        const screen = await load(context, args);
        return () => screen && context.router.go(screen);
      });
    },

    has: (name: FeatureName) => handlers.has(name),

    /**
     * Features can be opened from now on. Before that, each one answers "Coming soon". Those that are added only
     * when `rest` has settled open then.
     */
    attach(context: AppContext, rest?: Promise<unknown>) {
      game = context;
      if (!rest) return;
      joining = rest.then(() => {
        joining = null;
      });
      joining.catch(() => {}); // The player is told when they open one of these features.
    },

    open<Name extends FeatureName>(name: Name, ...args: OpenArgs<Name>): void {
      const handler = handlers.get(name);
      if (!handler && joining) {
        // Calls `nav.open` again, since the Coach's lesson may have replaced it meanwhile.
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

    /** Waits until the feature that was opened last has loaded. */
    opened: () => opening,

    /**
     * Ignores all presses until the feature that was opened last has loaded. Call it when a screen was closed for that
     * feature: an impatient second tap would otherwise hit somebody in the lobby, which shows until the script has come.
     */
    shieldOpening: () => void opening.then(clickShield(longestShieldMs)),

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

    /** Called at each change of player. If one is known already, the new listener is called at once. */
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
