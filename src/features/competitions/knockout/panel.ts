// What each tab of the knockout's page shows, and what its buttons do.
import type { KnockoutBracket, KnockoutOverview } from '../../../rules/competitions/knockout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { LoadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy } from '../../../ui/index.ts';
import { tourNote } from '../frame/parts.ts';
import { bracketView } from './bracket-view.ts';
import type { KnockoutDesk } from './calls.ts';
import { cancelSearch, enterSearch } from './entry.ts';
import { fetchBracket } from './follow-bracket.ts';
import type { matchEntry } from './match-entry.ts';
import { isBracketPhase, isOutOfKnockout, isOver } from './rules.ts';
import { searchView } from './search-view.ts';
import { bracketOf, isInspecting, type Shown, type Tab, treeOf } from './shown.ts';
import { historyView, overviewView, prizesView, type TickingView } from './views.ts';

/** What every part of the knockout's screen works with. */
export type Knockout = {
  game: AppContext;
  desk: KnockoutDesk;
  shown: Shown;
  overview: LoadableStore<KnockoutOverview>;
  entry: ReturnType<typeof matchEntry>;
  /** Opens a tab. `slide` is the direction in which it comes in. */
  open(tab: Tab, slide: number): void;
  /** Shows a bracket as the server has just sent it. */
  apply(bracket: KnockoutBracket): void;
  /** Call it before asking the server: returns what shows the answer, unless there is newer news by then. */
  takeUnlessOld(): (bracket: KnockoutBracket) => void;
  setOwn(bracket: KnockoutBracket | null): void;
};

const treePanel = ({ game, shown, overview, entry, open }: Knockout, bracket: KnockoutBracket) => {
  const { nav, router } = game;
  const backFromWatching = () => {
    router.back();
    if (router.current !== 'knockout') nav.open('knockout');
  };
  const backToOverview = () => {
    // A player who has lost may look for the next knockout while this one still goes on.
    const isDone = isOver(bracket.state) || isOutOfKnockout(bracket.myState);
    if (isDone && bracket.id === shown.own?.id) shown.dismissedId = bracket.id;
    open('overview', -1);
  };
  return bracketView(bracket, {
    inspecting: isInspecting(shown),
    hasJoined: match => entry.hasJoined(bracket.id, match),
    autoJoinSeconds: entry.secondsLeft,
    joinMatch: (match, button) => entry.join(bracket.id, match, button),
    watch(player, btn) {
      const exit = { label: textCatalogue.knockout.bracket.watchBack, go: backFromWatching };
      nav.open('watchPlayer', { ...player, btn, exit });
    },
    claimMail: () => nav.open('inbox'),
    backToOverview,
    newKnockout() {
      backToOverview();
      void overview.load();
    },
  });
};

const searchPanel = (knockout: Knockout, bracket: KnockoutBracket) => {
  const { game, desk, overview, open, takeUnlessOld, setOwn } = knockout;
  return searchView(bracket, {
    leave: () => game.router.back(),
    async checkIn(button) {
      const take = takeUnlessOld();
      const ready = await desk.checkIn(bracket.id, button);
      if (ready) take(ready);
    },
    async cancel(button) {
      if (await cancelSearch(game, bracket.rules, button)) {
        setOwn(null);
        open('overview', -1);
      }
      void overview.load();
    },
  });
};

const overviewPanel = ({ game, shown, overview, open, apply }: Knockout, value: KnockoutOverview) =>
  overviewView(value, game.session.lastMe, game.session.serverNow(), {
    openPrizes: () => open('prizes', 1),
    reload: overview.load,
    async enter(button) {
      const joined = await enterSearch(game, value.rules, button);
      if (!joined) return overview.load();
      shown.dismissedId = null;
      shown.checkedInId = null;
      // The hub tells of everybody who enters, so it may have been quicker than the answer.
      if (shown.own?.id !== joined.bracket.id) apply(joined.bracket);
    },
  });

const historyPanel = ({ game, shown, open }: Knockout, value: KnockoutOverview) =>
  historyView(value, async (id, button) => {
    const asked = await busy(button, () => fetchBracket(game.api, id));
    if (!asked.ok) return;
    shown.requested = { id, bracket: asked.value };
    open('bracket', 1);
  });

export const panelOf = (knockout: Knockout): TickingView => {
  const { shown, overview } = knockout;
  const [tree, bracket] = [treeOf(shown), bracketOf(shown)];
  if (tree) return treePanel(knockout, tree);
  const { value } = overview.state;
  if (!value) return { content: tourNote(overview.state, overview.load) };
  if (shown.tab === 'prizes') return prizesView(value);
  if (shown.tab === 'history') return historyPanel(knockout, value);
  if (bracket && !isBracketPhase(bracket.state)) return searchPanel(knockout, bracket);
  return overviewPanel(knockout, value);
};
