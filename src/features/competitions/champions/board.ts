// The tournament's board: of the round or the season, teams or the members of the player's own team.
import { cacheFor } from '../../../net/cache.ts';
import type { ChampionsView } from '../../../rules/competitions/champions.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { spacer, stateNote, tabs } from '../../../ui/index.ts';
import { keptMs, storesByBoard } from '../frame/page.ts';
import { head, tourNote } from '../frame/parts.ts';
import { boardList } from './tabs.ts';

/**
 * The order has to match the tab labels in `draw`, since a tab's index picks the word here.
 */
const periods = ['round', 'season'];
const scopes = ['team', 'member'];

/**
 * Keeps one store for each board name and draws from the one chosen. The caller calls `load` when
 * the board is opened, and `onChange` tells it when to draw again.
 */
export const championsBoard = (game: Pick<Shell, 'api' | 'session'>, onChange: () => void) => {
  const { api } = game;
  const words = textCatalogue.tour.champs;
  const chosen = { period: 0, scope: 0 };
  const storeOf = storesByBoard(
    game,
    (board: string) => {
      const ask = () => api.call('GET /champions/board/:board', { params: { board } });
      // The key begins with `champions:`, so the screen's reload drops the kept boards together
      // with the view.
      return cacheFor(api).getOrLoad(`champions:board:${board}`, ask, { ttlMs: keptMs });
    },
    onChange,
  );
  // Looks up the store at each call, so a switched tab takes effect at once. Period 1 and scope 0
  // give `season_team`.
  const current = () => storeOf(`${periods[chosen.period]}_${scopes[chosen.scope]}`);
  const load = () => void current().load();

  const switchOf = (name: keyof typeof chosen, labels: string[]) => {
    const choose = (index: number) => {
      chosen[name] = index;
      load();
    };
    return tabs(labels, choose, chosen[name]).el;
  };

  return {
    load,
    /** All that the board shows, to tell whether it has to be drawn again. */
    get shown() {
      const { state } = current();
      // While there is no value the state itself is given, so that a change from loading to failed
      // shows up too.
      return [chosen, state.value ?? state];
    },
    draw({ myTeam }: ChampionsView) {
      const { round, season, teams, members } = words.boardTabs;
      const { state } = current();
      // A function, so that nothing is built for the members' board when the player has no team.
      const list = () => (state.value ? boardList(state.value) : tourNote(state, load));
      return [
        head(words.board, spacer(), switchOf('period', [round, season]), switchOf('scope', [teams, members])),
        chosen.scope === 1 && !myTeam ? stateNote('shield', words.noTeamBoard) : list(),
      ];
    },
  };
};
