// The lines of one channel: at once from what was kept, then as the server has them, then as they come.

import type { Cleanups } from '../../../base/cleanups.ts';
import { session } from '../../../net/session.ts';
import { chatLineContext } from '../../../panels/chat/line-context.ts';
import { type ChatMessage, channelKind, type FunRoomCard } from '../../../rules/chat.ts';
import { chat, chatServiceVersion } from '../../../stores/chat/chat.ts';
import {
  cachedHistory,
  cacheHistory,
  dropHistoryCache,
  watchHistoryCache,
} from '../../../stores/chat/history.ts';
import { chatFunHooks } from '../../../stores/chat/panel.ts';
import { textCatalogue } from '../../../text/index.ts';
import { stateNote } from '../../../ui/index.ts';
import { fill, loadingNote } from '../parts.ts';
import { chatFunViews } from './fun-views.ts';
import { chatLine, isMine } from './line.ts';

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

/** Nobody repeats what was said while the line was down: it has to be asked for. */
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

const outline = (lines: ChatMessage[]) => JSON.stringify(lines.map(({ id, fun }) => [id, fun]));

const emptyWords = (channel: string) => {
  const { emptyPublic, emptyTeam, emptyTalk } = textCatalogue.chat101;
  return { public: emptyPublic, team: emptyTeam, private: emptyTalk }[channelKind(channel) ?? 'public'];
};

/** Until `visit` is run. */
export const showLines = (log: HTMLElement, channel: string, visit: Cleanups) => {
  const funCards = new Map<string, FunRoomCard>();
  let lines: ChatMessage[] = [];
  /** Those that have come since the history was asked for; null while no answer is awaited. */
  let cameMeanwhile: ChatMessage[] | null = null;

  const lineOf = (message: ChatMessage) => {
    if (message.fun) funCards.set(message.fun.roomId, message.fun);
    return chatLine(message, chatLineContext());
  };
  const scrollToEnd = () => {
    log.scrollTop = log.scrollHeight;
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
      if (card && (room ?? card.roomId) === card.roomId)
        chatFunViews?.refill(element, card, chatLineContext().fun);
    }
  };

  // The keyboard and the stickers take their room from the log's top: the last lines stay in sight.
  let height = 0;
  const resizes = new ResizeObserver(() => {
    if (height > log.clientHeight) log.scrollTop += height - log.clientHeight;
    height = log.clientHeight;
  });
  resizes.observe(log);

  useOwnCache();
  const kept = cachedHistory(channel) ?? [];
  if (kept.length > 0) draw(kept);
  else log.append(loadingNote());

  const load = async ({ again = false } = {}) => {
    const came: ChatMessage[] = [];
    cameMeanwhile = came;
    const history = await chat.history(channel).catch(() => null);
    if (visit.done || cameMeanwhile !== came) return;
    cameMeanwhile = null;
    if (!history) {
      if (lines.length === 0) draw([]);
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
    chat.onMessage(message => {
      if (message.channel === channel) append(message);
    }),
    chat.onFunCard(news => {
      if (news.channel !== channel) return;
      funCards.set(news.card.roomId, news.card);
      refillFunCards(news.card.roomId);
    }),
    chatFunHooks().onRoomChange(() => refillFunCards()),
  );
};
