/*
 * Shows the channels in a rail with the matches of the chosen one beside it, and opens the match
 * that is tapped. Tabs, the refresh button and `shown` all go through `load`, which asks for the
 * guide and hands it to `draw`. The chosen channel and the last guide are kept outside `mount`, so
 * a screen that is mounted again has something to draw while the new answer is on its way.
 * Requests are numbered in effect by `createLatest`: an answer that is no longer the latest is
 * dropped.
 */
import './tv.css';
import { createLatest } from '../../../base/latest.ts';
import { whenChanged } from '../../../base/when-changed.ts';
import { leagueEmblem } from '../../../panels/league.ts';
import { leagueStadium } from '../../../rules/competitions/leagues.ts';
import type { TvCard, TvChannel, TvGuide } from '../../../rules/match/tv.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import {
  busy,
  type Child,
  errorBodyOf,
  h,
  type IconName,
  icon,
  iconButton,
  on,
  page,
  raw,
  retryNote,
  stateNote,
  waitingNote,
} from '../../../ui/index.ts';
import { watchScreen } from '../live/screen.ts';
import { startWatching } from '../live/start.ts';
import { replaySource } from '../replay/source.ts';
import { liveDot, tvCard } from './card.ts';
import { tvChannelHeading, tvChannelTitle } from './words.ts';

/**
 * Channels that belong to no league. The others take their look from the league's stadium and
 * their icon from its emblem.
 */
const ownChannels: Partial<Record<string, { look: string; icon: IconName }>> = {
  featured: { look: 'st-featured', icon: 'star' },
  mine: { look: 'st-mine-ch is-personal', icon: 'user' },
};

const railTab = (channel: TvChannel, { active, myLeague }: TvGuide, onTap: () => void) => {
  const words = textCatalogue.tv;
  const { id, step, liveCount, replayCount } = channel;
  const own = ownChannels[id];
  const note = id === 'mine' ? [raw(icon('lock')), words.privateHint] : id === myLeague && words.yourLeague;
  // The count shows live matches first and replays only when none is live: 2 live and 5 replays
  // give 2. The class `on` is also how `showChosen` finds the tab to scroll to.
  const tab = h(
    'button',
    {
      class: [own?.look ?? `st-${leagueStadium(channel)}`, id === active && 'on', id === myLeague && 'mine']
        .filter(Boolean)
        .join(' '),
      type: 'button',
      role: 'tab',
      'aria-selected': String(id === active),
      'data-channel': id,
    },
    leagueEmblem(step) ?? raw(icon(own?.icon ?? 'cup')),
    h('div', { class: 'grow' }, h('div', null, tvChannelHeading(channel)), note && h('small', null, note)),
    liveCount > 0
      ? h('i', { class: 'tv-count live', title: words.liveCount(liveCount) }, liveCount)
      : replayCount > 0 && h('i', { class: 'tv-count' }, replayCount),
  );
  on(tab, 'tap', onTap);
  return tab;
};

/**
 * The same emblem and live count as on the tab, now for the heading. There is no substitute icon
 * here when a channel has no emblem.
 */
const headMarks = ({ id, step, liveCount }: TvChannel): Child => {
  const words = textCatalogue.tv;
  return [
    leagueEmblem(step),
    id === 'mine' && h('span', { class: 'tv-tag' }, raw(icon('lock')), words.privateHint),
    liveCount > 0 && h('span', { class: 'tv-tag tv-tag-live' }, liveDot(), words.liveCount(liveCount)),
  ];
};

const feedOf = ({ active, live, replays }: TvGuide, cardOf: (card: TvCard) => HTMLElement) => {
  const words = textCatalogue.tv;
  const mine = active === 'mine';
  // Gives false for an empty list, so that no heading stands above nothing.
  const section = (mark: Child, title: string, cards: TvCard[]) =>
    cards.length > 0 && h('section', { class: 'tv-section' }, h('h3', null, mark, title), cards.map(cardOf));
  // The note appears only when both lists are empty; with one filled, the other section is simply
  // left out.
  if (live.length + replays.length === 0) {
    return stateNote(
      mine ? 'user' : 'tv',
      mine ? words.emptyMineTitle : words.emptyTitle,
      h('p', { class: 'soft' }, mine ? words.emptyMineHint : words.emptyHint),
    );
  }
  return h(
    'div',
    null,
    section(liveDot(), words.liveNow, live),
    section(raw(icon(mine ? 'user' : 'cup')), mine ? words.myMatchesSub : words.topReplays, replays),
  );
};

/** What can be watched now or again, a channel for each league. */
export const tvScreen = (game: AppContext, first = 'featured'): Screen => {
  const { api, router, session } = game;
  let channel = first;
  let guide: TvGuide | null = null;
  const requests = createLatest();
  let opening = false;
  // Does nothing until `mount` puts the real one in, because loading needs the elements that are
  // made there.
  let load = async () => {};

  const watch = async (card: TvCard, tapped: HTMLElement) => {
    const exit = { label: textCatalogue.spectate.backToTv, go: () => router.back() };
    // A live match has no recording to fetch, so it goes straight to `startWatching` and passes by
    // the `opening` guard.
    if (card.kind === 'live')
      return void startWatching(game, { id: card.watchPlayer ?? '', name: card.home.name }, tapped, exit);
    // One flag for all cards: a tap on a second card while the first replay is loading must not
    // open two screens.
    if (opening) return;
    opening = true;
    const fetched = await busy(tapped, () => api.call('GET /tv/replay/:id', { params: { id: card.id } }));
    opening = false;
    // The viewer may have gone elsewhere during the fetch, and a replay shouldn't pull them back.
    if (!fetched.ok || router.current !== 'tv') return;
    // The side in the recording comes first; the card fills it in when the recording has none. The
    // replay bar needs it to tell which kicks the viewer kept goal for.
    const { line, control } = replaySource({ ...fetched.value, mySide: fetched.value.mySide ?? card.mySide });
    closeChat();
    router.go(watchScreen(game, { line, replay: control, exit }));
  };

  return {
    id: 'tv',
    backdrop: 'blur',
    mount(host) {
      const { tv } = textCatalogue;
      const rail = h('div', { class: 'ui-rail tv-rail', role: 'tablist', 'aria-label': tv.title });
      const marks = h('div', { class: 'tv-marks' });
      // Wrapped in a function so that it reads `load` at the time of the tap; the real one is
      // assigned further down.
      const refresh = iconButton('again', tv.refresh, () => load());
      const { el, body } = page({
        title: tv.title,
        rail: { el: rail },
        head: [marks, refresh],
        onBack: () => router.back(),
      });

      const choose = (id: string) => {
        // A tap on the chosen tab doesn't load again; that is what the refresh button is for.
        if (id === channel) return;
        // Has to change before `load`, which sends it with the request. The rail marks the new tab
        // only when the answer is drawn.
        channel = id;
        body.scrollTop = 0;
        void load();
      };

      // The boards open a league's channel, which on a phone may stand below the rail's edge.
      const showChosen = whenChanged(
        ({ active }: TvGuide) => [active],
        () => rail.querySelector('.on')?.scrollIntoView({ block: 'nearest' }),
      );

      const draw = (shown: TvGuide) => {
        // If the active channel isn't in the list, the first one lends its name to the heading.
        const active = shown.channels.find(({ id }) => id === shown.active) ?? shown.channels[0];
        // One time for all cards, taken from the server's clock, so that the ages don't depend on
        // how the device's clock is set.
        const place = { channel: shown.active, now: session.serverNow(), onWatch: watch };
        rail.replaceChildren(...shown.channels.map(one => railTab(one, shown, () => choose(one.id))));
        // Must follow the line above: the tabs are made anew on each draw, and the scroll looks
        // for the marked one among them.
        showChosen(shown);
        marks.replaceChildren(
          h(
            'div',
            { class: 'row' },
            raw(icon('tv')),
            h('b', null, tvChannelTitle(active)),
            headMarks(active),
          ),
        );
        body.replaceChildren(feedOf(shown, card => tvCard(card, place)));
      };

      load = async () => {
        const mine = requests.begin();
        refresh.classList.add('tv-loading');
        try {
          const answer = await api.call('GET /tv', { query: { channel } });
          // When channel B is chosen while A is still loading, A's late answer ends here. It
          // leaves the loading mark on, since B's request is still running and will take it off.
          if (!mine.isLatest) return;
          guide = answer;
          // The server may answer with another channel than the one asked for. Taking it over
          // keeps the next refresh, and the check in `choose`, in step with the marked tab.
          channel = answer.active;
          draw(answer);
        } catch (error) {
          if (!mine.isLatest) return;
          // Only the cards give way to the error; the rail stays, so another channel can still be
          // tried. An error without a readable body is shown as a network failure.
          body.replaceChildren(retryNote(errorText(errorBodyOf(error) ?? { error: 'noNetwork' }), load));
        }
        refresh.classList.remove('tv-loading');
      };

      el.classList.add('tv');
      host.append(el);
      // On a first visit there is no guide yet, so a waiting note stands in until `load` replaces
      // it.
      if (guide) draw(guide);
      else body.append(waitingNote(textCatalogue.loading));
      return requests.drop;
    },
    // Also after a match that was watched from here: its score and the others have gone on.
    shown: () => void load(),
  };
};
