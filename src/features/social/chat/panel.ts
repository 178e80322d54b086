// The chat's sheet, with the tabs World, Team and Private.
import './chat.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { session } from '../../../net/session.ts';
import { refreshChatTimes } from '../../../panels/chat/words.ts';
import { presenceWhere } from '../../../panels/friends/words.ts';
import { type ChatMessage, type ChatPartner, type ChatTab, chatTabs } from '../../../rules/people/chat.ts';
import { nav } from '../../../shell/nav.ts';
import type { Router } from '../../../shell/router.ts';
import { chat, privateChannel } from '../../../stores/chat/chat.ts';
import {
  type ChatTarget,
  chatPanelClosed,
  chatPanelOpened,
  closeChat,
  currentChatPanel,
} from '../../../stores/chat/panel.ts';
import { chatMayOpen } from '../../../stores/chat/placement.ts';
import { stickerPacks } from '../../../stores/chat/stickers.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { dotted, errorText, textCatalogue } from '../../../text/index.ts';
import { avatar, button, h, rail, setText, sheet, stateNote } from '../../../ui/index.ts';
import { buildFunRoom } from '../fun/actions.ts';
import { funRoomStrip } from '../fun/chat-cards.ts';
import { fill, isOffline, offlineNote, tappable } from '../parts.ts';
import { createComposer } from './composer.ts';
import { isTalk } from './line.ts';
import { createLineMenu } from './line-menu.ts';
import { jumpToLine, showLines } from './log.ts';
import { showTalks } from './talks.ts';

/**
 * Builds the chat's sheet and moves that one panel between channels, the list of private talks and
 * the notes shown when neither can be used. `show` does the moving: it sets the place, ends the
 * former visit, then fills the head, the composer and the log. Store changes arrive at `follow`,
 * which compares `situation` with the one last shown and either starts `show` again or redraws
 * only the surroundings. Closing the sheet ends the visit and the panel's own subscriptions.
 */
type Obstacle = 'offline' | 'refused' | 'replaced';

const timesEveryMs = 30_000;

/**
 * Whose packs were last loaded. It lives outside the panel, so reopening the chat as the same
 * player keeps the packs, while another id makes `loadOwnPacks` forget them first.
 */
let packsOwner: string | undefined;

const loadOwnPacks = async () => {
  if (packsOwner !== session.me?.id) stickerPacks.forget();
  packsOwner = session.me?.id;
  // Only an explicit false stops the loading. Before the config has come, the comparison is with
  // undefined or null, and the packs are fetched all the same.
  if (session.me && chat.config?.stickers !== false) await stickerPacks.refresh();
};

/** Why the whole chat can't be used now; null when it can. */
const obstacle = (): Obstacle | null => {
  // Being offline goes first, so a refusal from an earlier status isn't shown while there is no
  // connection.
  if (isOffline()) return 'offline';
  const state = chat.status()?.state;
  return state === 'refused' || state === 'replaced' ? state : null;
};

/**
 * There is a status but no config yet. Until then a missing team channel doesn't prove that the
 * player has no team, so `noChannelNote` says that it is connecting.
 */
const awaitsHello = () => chat.status() !== null && chat.config === null;

const obstacleNote = (kind: Obstacle) => {
  const { base, social } = textCatalogue;
  if (kind === 'offline') return offlineNote(base.chat.offline);
  if (kind === 'refused') return stateNote('block', errorText(chat.status()?.refusal ?? {}));
  return stateNote('chat', social.chat.replaced, button(social.chat.useHere, { onTap: chat.reconnect }));
};

const noChannelNote = (tab: ChatTab) => {
  const { base, social } = textCatalogue;
  if (tab === 'public' || awaitsHello()) return stateNote('signal', social.chat.connecting);
  const find = button(base.chat.findTeam, { kind: 'main', onTap: () => nav.open('teamFind') });
  return stateNote('shield', base.chat.emptyTeam, find);
};

/** Where a friend is right now; null for anybody else. */
const friendWords = ({ id }: ChatPartner) => {
  const presence = friendsStore.presenceOf(id);
  return (
    presence && dotted(presenceWhere(presence, session.serverNow()), textCatalogue.social.chat.friendTag)
  );
};

type Place = { tab: ChatTab; partner: ChatPartner | null };

/**
 * Null on the private tab means that no partner is picked, and `show` then lists the talks. On the
 * other tabs a missing channel leads to `noChannelNote`.
 */
const channelAt = ({ tab, partner }: Place) =>
  tab === 'private' ? partner && privateChannel(partner.id) : chat.channel(tab);

/**
 * Says whom the player is talking to, and offers them a friendly match. The offer is a line of the chat, so it needs
 * the same level.
 */
const headOf = (place: Place, showAllTalks: () => void, mayWrite: () => boolean) => {
  const { chat101, base, fun } = textCatalogue;
  const { tab, partner } = place;
  const title = partner?.name ?? chat101.title[tab];
  const sub = h('small', { class: 'live-ellipsis' });
  const challenge = button(fun.chatButton, {
    kind: 'good',
    size: 'small',
    icon: 'ball',
    // `mayWrite` is asked at the tap, not when the button is made, and a false answer starts no
    // room.
    onTap: () => mayWrite() && buildFunRoom(tab, channelAt(place)),
  });
  challenge.dataset.funAct = 'create';
  challenge.setAttribute('aria-label', fun.chatButtonAria);
  return {
    parts: [
      partner &&
        tappable(
          h('button', { class: 'ch-peer', type: 'button', 'aria-label': title }, avatar(partner)),
          () => nav.open('playerCard', { seed: partner }),
        ),
      h('div', { class: 'so-lines' }, h('bdi', { class: 'live-ellipsis' }, title), sub),
      challenge,
      partner && button(base.chat.back, { size: 'small', icon: 'back', onTap: showAllTalks }),
    ],
    /** Says whether a match can be offered now. */
    refresh(writable: boolean) {
      // A friend's whereabouts come first; with no partner, or one without presence, the tab's own
      // words stand here.
      setText(sub, (partner && friendWords(partner)) || chat101.sub[tab]);
      challenge.hidden = tab === 'private' || !writable || !funRooms.funEnabled();
      return !challenge.hidden;
    },
  };
};

const openPanel = (first: ChatTarget) => {
  const { tabs } = textCatalogue.chat101;
  const cleanups = createCleanups();
  let place: Place = { tab: 'public', partner: null };
  // Made once per panel and handed to each `showTalks`, so what is kept in it outlasts a visit to
  // a talk.
  const talksPlace = { top: 0 };
  const showAllTalks = () => show({ tab: 'private' });
  const composer = createComposer();
  let head = headOf(place, showAllTalks, composer.mayWrite);
  /** Runs when the player goes to another channel or list. */
  let visit = createCleanups();
  let shownFor = '';

  /** Whenever this changes, the place is shown anew. */
  const situation = () => [obstacle(), awaitsHello(), channelAt(place)].join();

  // The entries must stay in the order of `chatTabs`, because badges and the selected entry go by
  // index. An index without a tab, as that of the closing entry, closes the panel.
  const entries = rail(
    [
      { label: tabs.public, icon: 'chat' },
      { label: tabs.team, icon: 'shield' },
      { label: tabs.private, icon: 'user' },
      { label: tabs.close, icon: 'back' },
    ],
    index => (chatTabs[index] ? show({ tab: chatTabs[index] }) : closeChat()),
  );
  const headRow = h('div', { class: 'ch-head' });
  const strip = funRoomStrip();
  const log = h('div', { class: 'ch-log so-scroll', role: 'log' });
  const body = h('div', { class: 'ch-body' }, headRow, strip.el, log, composer.el);
  const menu = createLineMenu(body);

  const drawSurroundings = () => {
    const shown = channelAt(place);
    for (const [index, kind] of chatTabs.entries()) entries.badge(index, chat.unread[kind]);
    // The head goes first, because its answer also tells the strip whether its rooms are enabled.
    const mayChallenge = head.refresh(composer.writable);
    strip.update(shown ? chat.activeFunRooms(shown) : [], mayChallenge);
    composer.refresh();
  };

  /** Goes to another place. Without a target, the present one is shown anew. */
  const show = (target: ChatTarget = {}) => {
    // A partner alone implies the private tab, and a tab alone drops the partner. So `{ with: p }`
    // opens the talk with p, and `{ tab: 'private' }` leads from there back to the list.
    if (target.tab || target.with) place = { tab: target.tab ?? 'private', partner: target.with ?? null };
    // Noted before anything else, so that a store change during the steps below finds the
    // situation unchanged and doesn't start `show` again.
    shownFor = situation();
    // The old visit must end before the new one is made: it holds the former channel's listeners,
    // and a history still loading checks it before drawing into the log that both share.
    visit.run();
    visit = createCleanups();
    chat.read(null);
    menu.close();

    const shut = obstacle();
    const shown = channelAt(place);
    const { tab } = place;
    entries.set(chatTabs.indexOf(tab), true);
    head = headOf(place, showAllTalks, composer.mayWrite);
    fill(headRow, head.parts);
    // An obstacle takes the channel from the composer too, though `place` still remembers it for
    // when the obstacle is gone.
    composer.writeTo(shut ? null : shown);
    drawSurroundings();
    fill(log, shut ? obstacleNote(shut) : !shown && tab !== 'private' && noChannelNote(tab));
    if (shut) return;
    if (shown) showLines(log, shown, { openMenu, reply, jumpTo: id => jumpToLine(log, id) }, visit);
    else if (tab === 'private') showTalks(log, talksPlace, visit, picked => show({ with: picked }));
  };

  const reply = (message: ChatMessage) => {
    // The menu closes in any case, but only what a person said can be answered; a swipe and the
    // menu both come through here.
    menu.close();
    if (isTalk(message)) composer.replyTo(message);
  };
  const openMenu = (message: ChatMessage, anchor: HTMLElement) =>
    menu.open(message, anchor, composer.writable ? () => reply(message) : null);
  const closeExtras = () => {
    menu.close();
    composer.closeBar();
  };
  // In the capture phase this runs before the listeners of the lines inside, so a press closes the
  // old menu before its tap can open a new one.
  log.addEventListener('pointerdown', closeExtras, { capture: true });
  log.addEventListener('scroll', menu.close, { passive: true });

  // Losing the connection changes the first part of `situation` from empty to `offline`, so the
  // place is shown anew. A new unread count changes none of its parts and only redraws the badges,
  // head, strip and composer.
  const follow = () => (situation() === shownFor ? drawSurroundings() : show());
  // `visit` is replaced at each `show`, so it is looked up when the cleanup runs; passing
  // `visit.run` itself would end only the first one.
  cleanups.add(
    () => visit.run(),
    chat.onChange(follow),
    session.onChange(follow),
    chat.onFunActive(drawSurroundings),
    funRooms.onChange(drawSurroundings),
    friendsStore.onChange(drawSurroundings),
  );
  cleanups.every(timesEveryMs, () => refreshChatTimes(log, session.serverNow()));

  const content = h('div', { class: 'ch-panel', 'data-kb-free': true }, entries.el, body);
  const panel = { retarget: show, sheet: sheet(content, { side: 'start', bare: true, cls: 'ch-sheet' }) };
  void panel.sheet.closed.then(() => {
    cleanups.run();
    chatPanelClosed(panel);
    // If another panel has taken over by now, the channel being read is that panel's and must
    // stay.
    if (!currentChatPanel()) chat.read(null);
  });
  chatPanelOpened(panel);
  // The panel doesn't wait for the packs; the composer looks again once they are there.
  void loadOwnPacks().then(composer.refresh);
  show(first);
};

/** Opens the chat. There is only one panel, so an open one goes to the target instead. */
export const openChat = (router: Router, target: ChatTarget = {}) => {
  // Whether the chat may open is asked only for a new panel; an open one is sent to its target
  // without that check.
  const open = currentChatPanel();
  if (open) open.retarget(target);
  else if (chatMayOpen(router)) openPanel(target);
};
