import { session } from '../../../net/session.ts';
import { phraseWords } from '../../../panels/chat/words.ts';
import type { ChatMessage } from '../../../rules/people/chat.ts';

/** What the open chat panel does when the player uses a line. */
export type LineActions = {
  openMenu(message: ChatMessage, anchor: HTMLElement): void;
  reply(message: ChatMessage): void;
  jumpTo(messageId: string): void;
};

/** What one chat line needs to know and to call. */
export type LineContext = LineActions & {
  myId: string | null;
  now: number;
  phraseWords(key: string): string;
};

export const lineContext = (actions: LineActions): LineContext => ({
  ...actions,
  myId: session.me?.id ?? null,
  now: session.serverNow(),
  phraseWords,
});
