// How fun rooms look in the chat. The fun rooms install it; without them their lines are left out.
import type { ChatLineContext } from '../../../panels/chat/line-context.ts';
import type { ChatMessage, FunRoomCard } from '../../../rules/chat.ts';

type Actions = ChatLineContext['fun'];

export type ChatFunViews = {
  /** The card of a line: of the class `ch-fun-card`, with its room's id in `data-fun-room`. */
  line(message: ChatMessage, card: FunRoomCard, time: string, actions: Actions): HTMLElement;
  refill(element: HTMLElement, card: FunRoomCard, actions: Actions): void;
  /** The rooms that are going on, above the log. */
  strip(actions: Actions): { el: HTMLElement; update(rooms: FunRoomCard[], enabled: boolean): void };
};

export let chatFunViews: ChatFunViews | null = null;

export const setChatFunViews = (views: ChatFunViews) => {
  chatFunViews = views;
};
