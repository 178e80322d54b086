// A player's card: one's own, another player's, or a robot's.
import './card.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { dressingChanged } from '../../../items/figure/dresser.ts';
import { hub } from '../../../net/hub.ts';
import { watchingText } from '../../../panels/friends/words.ts';
import { nameplate } from '../../../panels/nameplate.ts';
import { CARD_TABS } from '../../../panels/player-card.ts';
import { trophyShelf } from '../../../panels/trophies.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import type { Screen } from '../../../shell/router.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { textCatalogue } from '../../../text/index.ts';
import { betweenPresses, button, h, retryButton, setText, tag } from '../../../ui/index.ts';
import { loadedStadiumList, onStadiums, refreshStadiumsFor } from '../../../world/stadium/choice/list.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { loadingNote } from '../parts.ts';
import { stagedPage } from '../staged.ts';
import { createAchievements } from './achievements.ts';
import { cardFriendButtons, freeTrainingState, trainingNote } from './actions.ts';
import { CardData } from './data.ts';
import { cardFigure } from './figure.ts';
import { infoTab } from './info.ts';
import { livePresencePoller } from './presence.ts';
import { recordTab } from './record.ts';
import { trophiesTab } from './trophies.ts';
import { createWearing } from './wearing.ts';

type Tab = (typeof CARD_TABS)[number];

const tabIcons = {
  info: 'user',
  record: 'tasks',
  achievements: 'medal',
  trophies: 'cup',
  wearing: 'shirt',
} as const;
const robotTabs: Tab[] = ['info', 'wearing'];
/**
 * The plate shows one's own id only up to this length: an id of 12 characters appears, one of 13
 * is left out.
 */
const longestShownId = 12;

const drawPlate = (plate: ReturnType<typeof nameplate>, card: CardData) => {
  const { cards, leagueTexts } = textCatalogue;
  const { self, id } = card.subject;
  const { facts, medals } = card.league;
  plate.set({
    name: self ? cards.you : card.name,
    nation: card.nation,
    level: card.profile.level ?? card.subject.level,
    league: facts?.step,
    medals,
    id: self && id && id.length <= longestShownId ? cards.id(id) : null,
    state: card.state,
    stateText: watchingText(card.presence) ?? undefined,
  });
  // A league minimum that is missing or 0 gets no badge.
  if (!facts?.minLeague) return;
  const floor = tag(leagueTexts.minLeagueBadge(facts.minLeague), 'dim');
  floor.title = leagueTexts.minLeagueTitle(facts.minLeague);
  // The badge goes right behind the plate's league element. When the plate has none, the badge is
  // not added at all.
  plate.el.querySelector('.kit-plate-league')?.after(floor);
};

/** Redraws, and then scrolls whatever is marked with `data-keep` back to where it was. */
const keepingScroll = (body: HTMLElement, redraw: () => void) => {
  // The positions are copied out as numbers before the redraw, because the redraw puts new
  // elements in place of these.
  const places = [...body.querySelectorAll<HTMLElement>('[data-keep]')].map(
    ({ dataset, scrollTop: top, scrollLeft: left }) => ({ key: dataset.keep, top, left }),
  );
  redraw();
  // A key that the new content lacks is skipped, as happens after a change of tab.
  for (const { key, ...place } of places) body.querySelector(`[data-keep="${key}"]`)?.scrollTo(place);
};

const followPerson = (card: CardData, id: string, active: () => boolean) =>
  livePresencePoller({
    id,
    hub,
    lobbyState: card.known?.state,
    active,
    ask: force => card.refresh(force),
    onLobby(state) {
      if (card.known) card.known.state = state;
    },
    // The three values are joined into one string, so that two readings can be compared by value.
    // A missing one becomes an empty piece, as in "a||b".
    pushed() {
      const presence = friendsStore.presenceOf(id);
      return [presence?.state, presence?.mode, friendsStore.relationOf(id)].join('|');
    },
    onPushed: friendsStore.onChange,
  });

/** The figure changes clothes together with the lobby's row. This tells the card's pages to follow. */
const followClothes = ({ known }: CardData, id: string, changed: () => void) => {
  // Outfits are compared as joined ids, so the same ids in another order count as a change.
  let seen = known?.outfit?.join();
  return hub.on('lobby', ({ people }) => {
    const outfit = people.find(person => person.id === id)?.outfit.join();
    // Someone who is absent from the lobby's row has no outfit there. What was last seen is kept,
    // so coming back in the same clothes changes nothing.
    if (outfit === undefined || outfit === seen) return;
    seen = outfit;
    changed();
  });
};

/**
 * Sets up the card's data, page, plate and figure, and returns the screen that the router mounts.
 * Many of the closures below use constants that are declared further down (`figure`, `draw`,
 * `screen`), so none of them may run before this function has finished.
 */
export const playerCardScreen = (game: AppContext, args: FeatureArgs['profile'] = {}): Screen => {
  const { router, session } = game;
  const words = textCatalogue.cards;
  const cleanups = createCleanups();
  const isOnTop = () => router.top === screen;
  // A person wins over a seed. With neither, CardData gets undefined as its subject.
  const about = args.person ?? args.seed;
  const card = new CardData(
    about && { ...about, nation: about.nation ?? null, level: about.level ?? undefined },
    () => lobbyStadium(game.prefs),
    () => {
      // The stage may be another screen's by now. The card catches up when it is shown again.
      if (!isOnTop()) return;
      figure.dress();
      showTab();
    },
  );
  const tabs = card.isRobot ? robotTabs : [...CARD_TABS];
  // A tab that this card doesn't have falls back to the first one: a robot's card asked for
  // "record" opens on "info".
  let tab = tabs.find(name => name === args.tab) ?? 'info';
  // The id is kept rather than the trophy, because the shelf is worked out anew at each draw.
  let pickedCup: string | null = null;

  const { page } = stagedPage(game, {
    // With a cup on the full stage, going back only leaves the cup. The next press leaves the
    // card.
    onBack: () => (figure.full ? void figure.showFull(null) : router.back()),
    tabs: tabs.map(name => ({ label: words.tabs[name], icon: tabIcons[name] })),
    first: tabs.indexOf(tab),
    onTab(index, direction) {
      tab = tabs[index];
      showTab(direction);
    },
  });
  const plate = nameplate({ name: card.name });
  const figure = cardFigure(game, card, page, args.figure);
  // The arrow function is needed here: `draw` is declared further down, and naming it directly
  // would throw.
  const achievements = createAchievements(card, () => draw());
  const wearing = createWearing(card, () => draw());

  const load = () => {
    if (cleanups.done) return;
    card.load();
    if (!loadedStadiumList()) void refreshStadiumsFor();
  };

  // The shelf, with the tapped cup as `picked`, or the shelf's first one until a cup has been
  // tapped. `picked` is undefined when the shelf holds no cup with that id.
  const cups = () => {
    const all = trophyShelf(card.profile);
    return { ...all, picked: all.shelf.find(({ id }) => id === (pickedCup ?? all.first)) };
  };

  // Buttons that the opener of the card asked for; one's own card shows none. `spec` comes after
  // the size and can therefore replace it.
  const extraButtons = () =>
    (card.subject.self ? [] : (args.actions ?? [])).map(({ label, ...spec }) =>
      button(label, { size: 'small', ...spec }),
    );

  // Functions, so that only the chosen tab is built at a draw.
  const views: Record<Tab, () => HTMLElement> = {
    info: () => infoTab(game, card, [...cardFriendButtons(card, load), ...extraButtons()]),
    record: () => recordTab(card),
    achievements: achievements.draw,
    trophies: () =>
      trophiesTab({
        ...cups(),
        self: card.subject.self,
        // Only the id is noted here. `showTab` then marks the tile, redraws the story and puts the
        // cup on the stage.
        onPick({ id }) {
          pickedCup = id;
          showTab();
        },
        onFull: figure.showFull,
      }),
    wearing: wearing.draw,
  };

  // Builds the open tab afresh from the data at hand, without asking for more. A failed load puts
  // a row with a retry button above the tab and leaves the tab itself in place. Once the card is
  // closed, late answers end here.
  const draw = (direction = 0) => {
    if (cleanups.done) return;
    const failure =
      card.failed &&
      h('div', { class: 'row pc-failed' }, h('span', { class: 'grow' }, words.failed), retryButton(load));
    const content = h('div', { class: 'pc-body' }, card.loading ? loadingNote() : [failure, views[tab]()]);
    keepingScroll(page.body, () => page.show(content, direction));
    drawPlate(plate, card);
  };

  // Draws the tab and also starts what it needs. The loads report back through `draw`, not through
  // this, so their redraws don't start another load.
  const showTab = (direction = 0) => {
    draw(direction);
    if (tab === 'achievements') void achievements.load();
    if (tab === 'wearing') void wearing.load();
    // On the other tabs, or with no cup picked, this is null, which takes the cup off the stage.
    figure.setCup((tab === 'trophies' && cups().picked) || null);
  };

  // Runs once a second on one's own card. The whole tab is redrawn only when training has become
  // free or stopped being so; otherwise just the small text in the button changes.
  const countDownToTraining = () => {
    const made = page.body.querySelector('[data-act="training"]');
    const state = freeTrainingState(card);
    if (!made) return;
    if (state.freeNow !== made.classList.contains('free')) draw();
    else setText(made.querySelector('small')!, trainingNote(state));
  };

  const screen: Screen = {
    id: 'card',
    backdrop: 'clear',
    chat: true,
    mount(host) {
      const { self, id } = card.subject;
      // Store changes can come in at any moment, so they go through `betweenPresses` instead of
      // straight to `draw`.
      const redraw = betweenPresses(() => draw(), cleanups);
      page.el.classList.add('pc-page');
      page.el.dataset.mode = self ? 'self' : card.isRobot ? 'robot' : 'player';
      page.foot.append(h('div', { class: 'pc-plate es-glass' }, plate.el));
      host.append(page.el);
      cleanups.add(
        onStadiums(redraw),
        friendsStore.onChange(redraw),
        session.onChange(redraw),
        dressingChanged.on(figure.showWaiting),
        figure.close,
        () => card.close(),
      );
      // One's own card counts down, and a player with an id is followed. A subject whose id is
      // null gets neither.
      if (self) cleanups.every(1000, countDownToTraining);
      else if (id !== null)
        cleanups.add(
          followPerson(card, id, () => isOnTop() && session.state === 'ready'),
          followClothes(card, id, () => isOnTop() && load()),
        );
      return cleanups.run;
    },
    // The stage is taken back first, since `showTab` sets the cup on it. What is already known is
    // drawn before the load begins.
    shown() {
      figure.takeStage();
      showTab();
      load();
    },
  };
  return screen;
};
