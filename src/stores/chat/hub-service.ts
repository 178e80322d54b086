// The chat of a signed-in player: unread counts, lines that the server hasn't confirmed, and fun rooms.
import { createCleanups } from '../../base/cleanups.ts';
import { createSignal } from '../../base/signal.ts';
import { type Api, ApiError } from '../../net/api.ts';
import { HUB_CONFIG, type Hub, type HubState } from '../../net/hub.ts';
import type { FunRoomCard } from '../../rules/match/fun.ts';
import {
  type ChatContent,
  type ChatMessage,
  type ChatMessages,
  channelKind,
} from '../../rules/people/chat.ts';
import type { ChatConfig, Unread } from '../../rules/people/hub.ts';
import type { ErrorReply } from '../../rules/refusals.ts';

type Parts = { hub: Hub; api: Pick<Api, 'call'>; myId(): string | null };
type ChatStatus = { state: HubState; refusal: ErrorReply | null };
type PendingSend = { channel: string; settle(failure?: ApiError): void };

const readEveryMs = 2000;

const noNetwork = () => new ApiError(0, { error: 'noNetwork' });

const isActive = ({ status }: FunRoomCard) => ['open', 'starting', 'playing'].includes(status);

/** Keeps only one kind of content, as a line can carry no more. */
const oneContent = ({ emoji, sticker, phrase, text = '' }: ChatContent): ChatContent => {
  if (emoji !== undefined) return { emoji };
  if (sticker !== undefined) return { sticker };
  return phrase === undefined ? { text } : { phrase };
};

/** The kind of a channel whose unread lines are counted here. Only the server counts private ones. */
const countedKind = (channel: string | null) => {
  const kind = channel === null ? undefined : channelKind(channel);
  return kind === 'private' ? undefined : kind;
};

/** Tells the server that a channel was read. It does so only once in a while, but always after the last time. */
const createReadMarks = (hub: Hub) => {
  const lastSent = new Map<string, number>();
  const scheduled = new Map<string, ReturnType<typeof setTimeout>>();
  const send = (channel: string) => {
    scheduled.delete(channel);
    lastSent.set(channel, performance.now());
    hub.send('chatRead', { channel });
  };
  return {
    mark(channel: string) {
      if (scheduled.has(channel)) return;
      const waitMs = (lastSent.get(channel) ?? -Infinity) + readEveryMs - performance.now();
      if (waitMs <= 0) send(channel);
      else scheduled.set(channel, setTimeout(send, waitMs, channel));
    },
    cancel() {
      for (const timer of scheduled.values()) clearTimeout(timer);
    },
  };
};

export const createChatService = ({ hub, api, myId }: Parts) => {
  const cleanups = createCleanups();
  const changed = createSignal();
  const lineCame = createSignal<[ChatMessage]>();
  const funCardCame = createSignal<[ChatMessages['funCard']]>();
  const funListChanged = createSignal<[ChatMessages['funActive']]>();
  const unread = { public: 0, team: 0, private: 0 };
  const pending: PendingSend[] = [];
  const funRooms = new Map<string, FunRoomCard[]>();
  const readMarks = createReadMarks(hub);
  let reading: string | null = null;

  const takeCounts = (counts: Unread | null) => {
    Object.assign(unread, { public: 0, team: 0, private: 0 }, counts?.chat);
    const seen = countedKind(reading);
    if (seen) unread[seen] = 0;
    changed.tell();
  };

  const setFunRooms = (channel: string, rooms: FunRoomCard[]) => {
    funRooms.set(channel, rooms.filter(isActive));
    funListChanged.tell({ channel, rooms: rooms.filter(isActive) });
  };

  const mergeFunCard = (channel: string, card: FunRoomCard) => {
    const rooms = funRooms.get(channel) ?? [];
    const place = rooms.findIndex(({ roomId }) => roomId === card.roomId);
    if (place >= 0) setFunRooms(channel, rooms.with(place, card));
    else if (isActive(card)) setFunRooms(channel, [card, ...rooms]);
  };

  const takeLine = (message: ChatMessage) => {
    const { channel, from, fun } = message;
    const mine = from.id !== null && from.id === myId();
    if (mine) pending.find(send => send.channel === channel)?.settle();
    if (fun) mergeFunCard(channel, fun);
    const kind = countedKind(channel);
    if (kind && !mine && channel !== reading) {
      unread[kind]++;
      changed.tell();
    }
    lineCame.tell(message);
  };

  const failPending = () => {
    for (const send of [...pending]) send.settle(noNetwork());
  };

  takeCounts(hub.unread);
  cleanups.add(
    readMarks.cancel,
    failPending,
    ...[changed, lineCame, funCardCame, funListChanged].map(signal => signal.clear),
    hub.on('hello', hello => takeCounts(hello.unread)),
    hub.on('unread', takeCounts),
    hub.on('chat', ({ message }) => takeLine(message)),
    hub.on('funCard', news => {
      mergeFunCard(news.channel, news.card);
      funCardCame.tell(news);
    }),
    hub.on('funActive', ({ channel, rooms }) => setFunRooms(channel, rooms)),
    hub.on(
      'refused',
      ({ type, error }) => type === 'chatSend' && pending[0]?.settle(new ApiError(400, error)),
    ),
    hub.onState(state => {
      if (state !== 'open') failPending();
      // The hub stops when the player changes, and the counts belonged to the last one.
      if (state === 'off') takeCounts(null);
      else changed.tell();
    }),
  );

  return {
    unread,
    get config(): ChatConfig | null {
      return hub.hello?.chat ?? null;
    },
    send: (channel: string, { replyTo, ...content }: ChatContent & { replyTo?: string }) =>
      new Promise<void>((resolve, reject) => {
        if (!hub.send('chatSend', { channel, ...oneContent(content), ...(replyTo && { replyTo }) }))
          throw noNetwork();
        const send: PendingSend = {
          channel,
          settle(failure) {
            pending.splice(pending.indexOf(send), 1);
            clearTimeout(patience);
            if (failure) reject(failure);
            else resolve();
          },
        };
        const giveUp = () => send.settle(new ApiError(0, { error: 'timeout' }));
        const patience = setTimeout(giveUp, HUB_CONFIG.sendTimeoutMs);
        pending.push(send);
      }),
    history: async (channel: string) => (await api.call('GET /chat/history', { query: { channel } })).items,
    talks: async () => (await api.call('GET /chat/talks')).talks,
    channel: (tab: string): string | null =>
      (tab === 'team' ? hub.hello?.teamChannel : hub.hello?.publicChannel) ?? null,
    read(channel: string | null) {
      reading = channel;
      if (channel === null) return;
      const kind = countedKind(channel);
      if (kind && unread[kind] !== 0) {
        unread[kind] = 0;
        changed.tell();
      }
      readMarks.mark(channel);
    },
    onChange: changed.on,
    onMessage: lineCame.on,
    onFunCard: funCardCame.on,
    onFunActive: funListChanged.on,
    activeFunRooms: (channel: string) => funRooms.get(channel) ?? [],
    status: (): ChatStatus | null => ({
      state: hub.state,
      refusal: hub.state === 'refused' ? hub.refusal : null,
    }),
    reconnect: () => hub.start(),
    dispose: cleanups.run,
  };
};

/** What `chat` needs of whatever carries it. */
export type ChatService = Omit<ReturnType<typeof createChatService>, 'dispose'>;
