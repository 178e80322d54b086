// The lines of one channel: first those kept on this device, then the server's, then new ones as they come.

import type { Cleanups } from '../../../base/cleanups.ts';
import { session } from '../../../net/session.ts';
import type { FunRoomCard } from '../../../rules/match/fun.ts';
import { type ChatMessage, channelKind } from '../../../rules/people/chat.ts';
import { chat, chatServiceVersion } from '../../../stores/chat/chat.ts';
import {
  cachedHistory,
  cacheHistory,
  dropHistoryCache,
  watchHistoryCache,
} from '../../../stores/chat/history.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import { stateNote } from '../../../ui/index.ts';
import { refillFunCard } from '../fun/chat-cards.ts';
import { failureNote, fill, loadingNote } from '../parts.ts';
import { chatLine, isMine } from './line.ts';
import { type LineActions, lineContext } from './line-context.ts';

const nearEndPx = 40;
/** A panel left open in a busy channel mustn't grow without end. */
const mostLines = 300;

let cacheOwner = '';

const useOwnCache = () => {
  const owner = `${session.me?.id}:${chatServiceVersion()}`;
  if (owner !== cacheOwner) dropHistoryCache();
  cacheOwner = owner;
  watchHistoryCache();
};

const isConnected = () => chat.status()?.state === 'open';

/** Calls `load` once the connection is back, because the server doesn't repeat what was said meanwhile. */
export const whenBackOnline = (visit: Cleanups, load: () => unknown) => {
  let connected = isConnected();
  visit.add(
    chat.onChange(() => {
      const before = connected;
      connected = isConnected();
      if (connected && !before) load();
    }),
  );
};

/** What of the lines can change after they were said, such as a sender's name. */
const outline = (lines: ChatMessage[]) =>
  JSON.stringify(lines.map(({ id, from, reply, fun }) => [id, from, reply?.from, fun]));

const emptyWords = (channel: string) => {
  const { emptyPublic, emptyTeam, emptyTalk } = textCatalogue.chat101;
  return { public: emptyPublic, team: emptyTeam, private: emptyTalk }[channelKind(channel) ?? 'public'];
};

/** Shows a channel's lines, and adds new ones until `visit` is run. */
export const showLines = (log: HTMLElement, channel: string, actions: LineActions, visit: Cleanups) => {
  const funCards = new Map<string, FunRoomCard>();
  let lines: ChatMessage[] = [];
  /** The lines that have come since the history was asked for; null while no answer is awaited. */
  let cameMeanwhile: ChatMessage[] | null = null;

  const lineOf = (message: ChatMessage) => {
    if (message.fun) funCards.set(message.fun.roomId, message.fun);
    const line = chatLine(message, lineContext(actions));
    resizes.observe(line);
    return line;
  };
  const scrollToEnd = () => {
    contentHeight = log.scrollHeight;
    log.scrollTop = contentHeight;
  };
  const isNearEnd = () => log.scrollHeight - log.scrollTop - log.clientHeight <= nearEndPx;
  const draw = (next: ChatMessage[], follows = true) => {
    const { scrollTop } = log;
    lines = next;
    funCards.clear();
    fill(log, lines.length > 0 ? lines.map(lineOf) : stateNote('chat', emptyWords(channel)));
    if (follows) scrollToEnd();
    else log.scrollTop = scrollTop;
  };

  const append = (message: ChatMessage) => {
    // A line that came while the history was loading may be part of the history too.
    if (lines.some(({ id }) => id === message.id)) return;
    cameMeanwhile?.push(message);
    lines = [...lines, message].slice(-mostLines);
    const follows = isNearEnd() || isMine(message.from, session.me?.id ?? null);
    const line = lineOf(message);
    line.classList.add('ch-fresh');
    log.querySelector('.ui-note')?.remove();
    log.append(line);
    while (follows && log.childElementCount > mostLines) log.firstElementChild?.remove();
    if (follows) scrollToEnd();
    chat.read(channel);
  };

  const refillFunCards = (room?: string) => {
    for (const element of log.querySelectorAll<HTMLElement>('.ch-fun-card')) {
      const card = funCards.get(element.dataset.funRoom ?? '');
      if (card && (room ?? card.roomId) === card.roomId) refillFunCard(element, card);
    }
  };

  // When the keyboard or the stickers make the log lower, or lines grow because the browser translates them, scrolls the
  // log so that the last lines stay in sight. On the way there the browser may move the lines too, as the letters get
  // smaller with the window. That doesn't count as the player's scrolling.
  let height = 0;
  let contentHeight = 0;
  let endInSight = true;
  const noteEnd = () => {
    if (height !== log.clientHeight) return;
    // The lines may have grown or shrunk after the scrolling, which is told of late.
    const end = Math.min(contentHeight, log.scrollHeight);
    endInSight = end - log.scrollTop - height <= nearEndPx;
  };
  log.addEventListener('scroll', noteEnd, { passive: true });
  const resizes = new ResizeObserver(() => {
    if (endInSight) scrollToEnd();
    else if (height > log.clientHeight) log.scrollTop += height - log.clientHeight;
    height = log.clientHeight;
    contentHeight = log.scrollHeight;
  });
  resizes.observe(log);

  useOwnCache();
  const kept = cachedHistory(channel) ?? [];
  if (kept.length > 0) draw(kept);
  else log.append(loadingNote());

  const load = async ({ again = false } = {}) => {
    const came: ChatMessage[] = [];
    cameMeanwhile = came;
    let failure: unknown;
    const history = await chat.history(channel).catch(error => {
      failure = error;
    });
    if (visit.done || cameMeanwhile !== came) return;
    cameMeanwhile = null;
    if (!history) {
      if (lines.length === 0) fill(log, failureNote(failure, textCatalogue.progress.failed, load));
      return;
    }
    const known = new Set(history.map(({ id }) => id));
    const next = [...history, ...came.filter(({ id }) => !known.has(id))];
    cacheHistory(channel, next);
    chat.read(channel);
    const shown = again ? lines.slice(-next.length) : lines;
    if (next.length === 0 || outline(next) !== outline(shown)) draw(next, !again || isNearEnd());
  };
  void load();

  whenBackOnline(visit, () => load({ again: true }));
  visit.add(
    () => resizes.disconnect(),
    () => log.removeEventListener('scroll', noteEnd),
    chat.onMessage(message => {
      if (message.channel === channel) append(message);
    }),
    chat.onFunCard(news => {
      if (news.channel !== channel) return;
      funCards.set(news.card.roomId, news.card);
      refillFunCards(news.card.roomId);
    }),
    funRooms.onChange(() => refillFunCards()),
  );
};

const highlightMs = 1300;
let endHighlight: (() => void) | null = null;

/** Scrolls to a line that another one answers, and lights it up for a moment. */
export const jumpToLine = (log: HTMLElement, id: string) => {
  const line = log.querySelector(`[data-msg-id="${CSS.escape(id)}"]`);
  if (!line) return;
  endHighlight?.();
  line.scrollIntoView({ behavior: 'smooth', block: 'center' });
  line.classList.add('ch-jump-hi');
  const timer = setTimeout(() => endHighlight?.(), highlightMs);
  endHighlight = () => {
    clearTimeout(timer);
    line.classList.remove('ch-jump-hi');
    endHighlight = null; // Even an empty function made here would keep the line, and so its page, in memory.
  };
};
