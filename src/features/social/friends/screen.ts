/*
 * Builds the friends screen: one page whose four tabs share a single list, a message area and the
 * row for adding by ID. Friends, requests and blocked players come from the shared store, while
 * recent opponents are loaded by the screen itself when their tab is first drawn. Every change of
 * tab, store, session or stadiums ends in `draw`, which rebuilds everything from the current
 * state. `content` decides whether that is rows or a note.
 */
import './friends.css';
import '../../../panels/nameplate.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { askFriendById } from '../../../panels/friends/actions.ts';
import type { RecentOpponent } from '../../../rules/people/friends.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import type { Screen } from '../../../shell/router.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { textCatalogue } from '../../../text/index.ts';
import { betweenPresses, button, copyText, h, input, list, stateNote, toast } from '../../../ui/index.ts';
import { onStadiums } from '../../../world/stadium/choice/list.ts';
import { cardStage } from '../card/stage.ts';
import { failureNote, fill, isOffline, loadingNote, offlineNote } from '../parts.ts';
import { stagedPage } from '../staged.ts';
import { blockedRows, friendRows, type Row, recentRows, requestRows } from './rows.ts';

/**
 * The order is that of the tab buttons, and `draw` puts the badge for requests at index 1, so
 * moving an entry means changing that number too.
 */
const tabs = [
  { id: 'friends', icon: 'friends', empty: 'empty' },
  { id: 'requests', icon: 'mail', empty: 'emptyRequests' },
  { id: 'recent', icon: 'clock', empty: 'emptyRecent' },
  { id: 'blocked', icon: 'block', empty: 'emptyBlocked' },
] as const;

const addRow = ({ session }: AppContext) => {
  const words = textCatalogue.friends101;
  const add = async () => {
    // Typed IDs are compared and sent in upper case without outer spaces, so " ab12 " becomes
    // "AB12".
    const id = field.value.trim().toUpperCase();
    if (id === '') toast(words.noId);
    else if (id === session.me?.id) toast(words.yourOwnId);
    else if (await askFriendById(id, addButton)) field.set('');
  };
  const copy = async () => {
    if (!session.me) return;
    if (await copyText(session.me.id)) toast(words.copied, 'good');
    else toast(textCatalogue.ui.failed, 'bad');
  };
  const field = input({
    kind: 'search',
    dir: 'ltr',
    placeholder: words.idPlaceholder,
    max: 24,
    onEnter: add,
  });
  const addButton = button(words.addId, { size: 'small', kind: 'good', icon: 'addFriend', onTap: add });
  const myId = button('', { size: 'small', icon: 'copy', onTap: copy });
  myId.classList.add('fr-my-id');
  myId.translate = false; // Friends type the ID.
  return {
    el: h('div', { class: 'fr-add' }, field.el, addButton, myId),
    // Runs on every draw, because the session's player may be missing at first or change later.
    showMyId() {
      myId.hidden = !session.me;
      myId.querySelector('span')!.textContent = words.myId(session.me?.id ?? '');
    },
  };
};

export const friendsScreen = (game: AppContext, args: FeatureArgs['friends'] = {}): Screen => {
  const { api, session, router, row } = game;
  const words = textCatalogue.friends101;
  const cleanups = createCleanups();
  // `findIndex` gives -1 for a missing or unknown tab, which becomes 0, the friends tab.
  const first = Math.max(
    0,
    tabs.findIndex(({ id }) => id === args.tab),
  );
  let tab = tabs[first];
  // Null means not asked for yet, an empty object means the first load is under way, and after
  // that it holds either the items or the failure.
  let recent: { items?: RecentOpponent[]; failure?: unknown } | null = null;

  const count = h('b');
  const canPlay = h('span', { class: 'small green' });
  const { page, entries } = stagedPage(game, {
    title: words.title,
    head: [canPlay, count],
    onBack: () => router.back(),
    tabs: tabs.map(({ id, icon }) => ({ label: words.rail[id], icon })),
    first,
    onTab(index, direction) {
      // Must be set before `draw`, which reads the tab for the title, the counts and the content.
      tab = tabs[index];
      draw();
      page.show(body, direction);
    },
  });
  const figure = cardStage(game, words.you);
  const people = list<Row>({ render: make => make(), rowEm: 3.4 });
  const message = h('div', { class: 'fr-message' });
  const adding = addRow(game);
  const body = h('div', { class: 'fr-body' }, people.el, message, adding.el);

  const loadRecent = async () => {
    // Marks the load as begun before the first wait. Without it, each draw in the meantime would
    // send another request. On a retry the old failure stays until the answer comes.
    recent ??= {};
    try {
      recent = await api.call('GET /friends/recent');
    } catch (failure) {
      recent = { failure };
      // Passed on so that the caller also learns of the failure. `content` ignores it on the first
      // load, since the stored failure is drawn anyway.
      throw failure;
    } finally {
      if (!cleanups.done) draw();
    }
  };

  /** The rows of the tab, or a note when there are none. */
  const content = (): Row[] | HTMLElement => {
    const { offline, loadFailed } = textCatalogue.social.friends;
    const { data, failed, error } = friendsStore;
    // Checked first, so no load of recent opponents is started while offline.
    if (isOffline()) return offlineNote(offline);
    if (tab.id === 'recent') {
      // This sets `recent` to an empty object at once, so the lines below fall through to the
      // loading note.
      if (!recent) loadRecent().catch(() => {}); // The tab shows the failure.
      if (recent?.failure) return failureNote(recent.failure, loadFailed, loadRecent);
      return recent?.items ? recentRows(recent.items) : loadingNote();
    }
    if (failed) return failureNote(error, loadFailed, friendsStore.load);
    if (!data) return loadingNote();
    if (tab.id === 'friends') return friendRows(game, data);
    return tab.id === 'requests' ? requestRows(data) : blockedRows(data);
  };

  const draw = () => {
    // Null on the other tabs, which empties both counters in the head.
    const listed = tab.id === 'friends' ? friendsStore.data : null;
    const free = listed?.friends.filter(({ presence }) => presence.state === 'free') ?? [];
    page.setTitle(tab.id === 'friends' ? words.title : words.rail[tab.id]);
    count.textContent = listed && words.count(listed.friends.length, listed.limit);
    canPlay.textContent = listed && words.canPlay(free.length);
    // Shown on whichever tab is open, so it reads the store and not `listed`.
    entries.badge(1, friendsStore.data?.incoming.length ?? 0);
    adding.el.hidden = tab.id !== 'friends';
    adding.showMyId();

    const shown = content();
    const rows = Array.isArray(shown) ? shown : [];
    // Read before the list is hidden or refilled and put back afterwards, so an update from the
    // store doesn't throw the reader back to the top.
    const { scrollTop } = people.el;
    people.el.hidden = rows.length === 0;
    message.hidden = rows.length > 0;
    people.set(rows);
    people.el.scrollTop = scrollTop;
    // A note from `content` is shown as it is. An empty array turns into the tab's own empty note,
    // and with rows present the area is filled but hidden.
    fill(message, Array.isArray(shown) ? stateNote(tab.icon, words[tab.empty]) : shown);
  };

  return {
    id: 'friends',
    backdrop: 'clear',
    mount(host) {
      page.stage.prepend(figure.box);
      page.show(body, 0);
      host.append(page.el);
      const follow = betweenPresses(draw, cleanups);
      // The subscriptions and the figure share one set of cleanups, which the router runs through
      // the returned function. `loadRecent` checks the same set before it draws.
      cleanups.add(friendsStore.onChange(follow), session.onChange(follow), onStadiums(follow), figure.close);
      return cleanups.run;
    },
    shown() {
      void friendsStore.load();
      // Draws what the store already has without waiting for the load, whose result comes through
      // `onChange`.
      draw();
      // The box has its size only once the page is laid out.
      requestAnimationFrame(() => {
        const you = row.items.find(({ kind }) => kind === 'you');
        // A frame has passed, so the player may have left for another screen or the figure may
        // already stand there.
        if (you && !figure.showing && router.current === 'friends') figure.showFigure(you);
      });
    },
  };
};
