import type { Unsubscribe } from '../../base/signal.ts';
import { ApiError } from '../../net/api.ts';
import { session } from '../../net/session.ts';
import type { ChatService } from './hub-service.ts';

const neverTells = (): Unsubscribe => () => {};

/** The chat while nobody is signed in: it is always offline. */
export const stubChatService = (): ChatService => ({
  unread: { public: 0, team: 0, private: 0 },
  config: null,
  async send() {
    throw session.state === 'offline'
      ? new ApiError(0, { error: 'noNetwork' })
      : new ApiError(503, { error: 'off' });
  },
  history: async () => [],
  talks: async () => [],
  /** Not a channel of the server's: it only stands for the public one until the server has named that. */
  channel: tab => (tab === 'public' && session.me ? `public:${session.me.homeStadium ?? 'lobby'}` : null),
  read: () => {},
  status: () => null,
  reconnect: () => {},
  activeFunRooms: () => [],
  onChange: neverTells,
  onMessage: neverTells,
  onFunCard: neverTells,
  onFunActive: neverTells,
});

type Listener<Name extends 'onChange' | 'onMessage' | 'onFunCard' | 'onFunActive'> = Parameters<
  ChatService[Name]
>[0];

let service: ChatService = stubChatService();
let version = 0;
const subscriptions = new Set<() => void>();

/** Goes up with every change of service. Data that was kept under an earlier number is out of date. */
export const chatServiceVersion = (): number => version;

/** Subscribes to the present service, and moves the subscription along when another one takes its place. */
const follow = (subscribe: (current: ChatService) => Unsubscribe, onSwap?: () => void): Unsubscribe => {
  let drop = subscribe(service);
  const move = () => {
    drop();
    drop = subscribe(service);
    onSwap?.();
  };
  subscriptions.add(move);
  return () => {
    subscriptions.delete(move);
    drop();
  };
};

/**
 * The chat. Behind it is the service of hub-service.ts while somebody is signed in. It may change while the game runs;
 * subscriptions made here are kept.
 */
export const chat = {
  get unread() {
    return service.unread;
  },
  get config() {
    return service.config;
  },
  send: (...message: Parameters<ChatService['send']>) => service.send(...message),
  history: (channel: string) => service.history(channel),
  talks: () => service.talks(),
  channel: (tab: string) => service.channel(tab),
  read: (channel: string | null) => service.read(channel),
  status: () => service.status(),
  reconnect: () => service.reconnect(),
  activeFunRooms: (channel: string) => service.activeFunRooms(channel),
  onChange: (listener: Listener<'onChange'>) =>
    follow(
      current => current.onChange(listener),
      () => listener(),
    ),
  onMessage: (listener: Listener<'onMessage'>) => follow(current => current.onMessage(listener)),
  onFunCard: (listener: Listener<'onFunCard'>) => follow(current => current.onFunCard(listener)),
  onFunActive: (listener: Listener<'onFunActive'>) => follow(current => current.onFunActive(listener)),
};

/** Changes the service behind the chat. All subscriptions have moved to it when this returns. */
export const setChatService = (next: ChatService): void => {
  service = next;
  version++;
  for (const move of [...subscriptions]) move();
};

export const unreadTotal = ({ unread }: { unread: Partial<ChatService['unread']> } = chat): number =>
  (unread.public ?? 0) + (unread.team ?? 0) + (unread.private ?? 0);

export const privateChannel = (playerId: string | number): string => `private:${playerId}`;
