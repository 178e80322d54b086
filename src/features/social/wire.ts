// Connects chat, friends and news to the signed-in player. Their screens load when they are opened.
import { onSightChange } from '../../device/sight.ts';
import { api } from '../../net/api.ts';
import { hub } from '../../net/hub.ts';
import { askFriend } from '../../panels/friends/actions.ts';
import type { Notice, Unread } from '../../rules/people/hub.ts';
import type { AppContext } from '../../shell/context.ts';
import { setChatService, stubChatService } from '../../stores/chat/chat.ts';
import { createChatService } from '../../stores/chat/hub-service.ts';
import { chatOpen, onChatPanel } from '../../stores/chat/panel.ts';
import { friendsStore } from '../../stores/friends.ts';
import { invalidateLobbyCaches, refreshMeIfStale } from '../../stores/stale-me.ts';
import { textCatalogue } from '../../text/index.ts';
import { toast } from '../../ui/notices/notices.ts';
import { setResultFriendAsk } from '../play/live/result/hooks.ts';
import { mountChat } from './chat/edge.ts';
import { wireTeams } from './teams/wire.ts';

/**
 * Handles only these three kinds. Notices about teams pass through here silently, because
 * wireTeams listens for them itself.
 */
const tellNotice = (notice: Notice) => {
  const words = textCatalogue.social.notice;
  if (notice.kind === 'friendRequest') toast(words.friendRequest(notice.from.name), 'good');
  if (notice.kind === 'friendAccepted') toast(words.friendAccepted(notice.by.name), 'good');
  if (notice.kind === 'mail') toast(words.mail, 'info');
};

const followCounts = ({ nav, router }: AppContext) => {
  const show = (unread: Unread) => {
    for (const name of ['friends', 'news', 'inbox'] as const) nav.setBadge(name, unread[name]);
  };
  // The greeting brings full counts, which replace whatever the badges showed; later 'unread'
  // messages do the same.
  hub.on('hello', ({ unread }) => show(unread));
  hub.on('unread', show);
  // The server sends a story to everybody at once, without each player's new count, so the count goes up here.
  hub.on('news', () => router.current !== 'news' && nav.setBadge('news', nav.badge('news') + 1));
};

const reportScreens = ({ router }: AppContext) => {
  // An open chat wins over the screen beneath it, and with neither the player counts as being in
  // the lobby.
  const report = () => hub.setScreen(chatOpen() ? 'chat' : (router.current ?? 'lobby'));
  onChatPanel(report);
  router.onChange(report);
  onSightChange(hub.reportScreen);
  // Reports once straight away, since the listeners above only hear of later changes.
  report();
};

const followPlayer = ({ nav, session }: AppContext) => {
  // Holds the one chat service of the present player, so that it can be disposed of when the
  // session changes.
  let service: ReturnType<typeof createChatService> | null = null;
  nav.onSession(me => {
    // The old service is disposed of and the friends cleared before anything new is made, so
    // nothing of the previous player carries over to the next.
    service?.dispose();
    friendsStore.clear();
    // The id is looked up at each call and not fixed here. Without a player, service becomes null
    // and the stub takes its place.
    service = me && createChatService({ hub, api, myId: () => session.me?.id ?? null });
    setChatService(service ?? stubChatService());
    // The session's record already has the number of friend requests, so the badge is right before
    // the friends have loaded. Signed out, it goes to 0.
    nav.setBadge('friends', me?.friendRequests ?? 0);
    if (me) void friendsStore.load();
    else nav.setBadge('news', 0);
  });
  // Friends may have come and gone while the connection was down.
  hub.on('hello', () => friendsStore.data && friendsStore.load());
};

/** Invitations, chat and lobby follow the player to the device that they use. */
const followHand = () => {
  const pickUp = () => {
    // Runs at every tap and every change of visibility, so it stops early in a hidden page or when
    // takeBack has nothing to report. Only after that are the caches dropped.
    if (document.hidden || !hub.takeBack()) return;
    invalidateLobbyCaches(); // The other device may have played, bought and earned.
    refreshMeIfStale();
  };
  document.addEventListener('visibilitychange', pickUp);
  // Listening in the capture phase hears the tap before the element under it does, even if that
  // element stops the event from going further.
  addEventListener('pointerdown', pickUp, { capture: true });
};

export const wireSocial = (game: AppContext) => {
  const { nav, router } = game;
  nav.register('chat', async (_, target) => (await import('./chat/panel.ts')).openChat(router, target));
  nav.registerScreen('friends', async (_, args) =>
    (await import('./friends/screen.ts')).friendsScreen(game, args),
  );
  nav.registerScreen('profile', async (_, args) =>
    (await import('./card/screen.ts')).playerCardScreen(game, args),
  );
  // These two names have no screen of their own; they open the profile at the right tab.
  nav.register('trophies', () => nav.open('profile', { tab: 'trophies' }));
  nav.register('matches', () => nav.open('profile', { tab: 'record' }));
  nav.registerScreen('news', async () => (await import('./news/screen.ts')).newsScreen(game));
  wireTeams(game);
  mountChat(game);
  followCounts(game);
  reportScreens(game);
  followHand();
  followPlayer(game);
  hub.on('notice', ({ notice }) => tellNotice(notice));

  // The result tells whether a friend request now stands. A player without an id can't be asked,
  // which gives false; a friend, or somebody asked already, gives true without a new request.
  // Otherwise it depends on askFriend, where null means that nothing came of it.
  setResultFriendAsk(async ({ id, name, nation, level }, button) => {
    if (id === null) return false;
    const isAsked = ['friend', 'requestedByMe'].includes(friendsStore.relationOf(id) ?? 'none');
    return isAsked || (await askFriend({ id, name, nation, level: level ?? 1 }, button)) !== null;
  });
};
