import { hub } from '../../net/hub.ts';
import type { AppContext } from '../../shell/context.ts';
import type { FeatureArgs } from '../../shell/feature-names.ts';
import type { Screen } from '../../shell/router.ts';
import { isTutorialLocked } from '../../stores/coach-lock.ts';
import { onBack } from '../../ui/layers/back.ts';
import { mountLobbyHome } from './home.ts';

/** The game's home, which every other screen opens over. */
export const lobbyRoute = (game: AppContext): Screen => {
  const { session, nav, row } = game;
  let home: ReturnType<typeof mountLobbyHome>;
  const rest = () => {
    row.enabled = false;
  };
  return {
    id: 'lobby',
    backdrop: 'clear',
    get chat() {
      return !isTutorialLocked();
    },
    mount(host) {
      home = mountLobbyHome(game, host);
      // When the hub has to wait, the server may be gone. Starting the session finds out.
      const stopChecking = hub.onState(state => {
        if (state === 'waiting' && session.state === 'ready') void session.start();
      });
      return () => {
        stopChecking();
        home.stop();
        rest();
      };
    },
    shown() {
      game.show('lobby');
      row.comeBack();
      home.shown();
      nav.lobbyShown();
    },
    hidden: rest,
  };
};

/** After a reload in mid-match, or while the player practises from there, the title is below and not the lobby. */
const isOverTitle = ({ router }: AppContext) => router.root?.id === 'boot';

/** Closes whatever is open, so that the lobby shows. */
export const goLobby = (game: AppContext) => {
  game.router.home();
  if (game.router.current !== 'lobby') game.router.replace(lobbyRoute(game));
};

/** Closes the top screen, but leads to the lobby where only the title is below. */
export const goBack = (game: AppContext) => {
  if (isOverTitle(game) && game.router.depth === 2) goLobby(game);
  else game.router.back();
};

/** To be called before a screen opens that needs the lobby below: over the title, its cup and people would be missing. */
export const leaveTitle = (game: AppContext) => {
  if (isOverTitle(game)) goLobby(game);
};

/** Lets the back button lead to the lobby where it would lead to the title. Returns what ends that. */
export const guardFromTitle = (game: AppContext) =>
  isOverTitle(game) ? onBack(() => goLobby(game)) : () => {};

export const goLobbyLocker = (game: AppContext, args?: FeatureArgs['locker']) => {
  goLobby(game);
  game.nav.open('locker', args);
  game.nav.shieldOpening();
};
