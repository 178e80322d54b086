// Where the chat may show at all.
import { createSignal } from '../../base/signal.ts';
import { session } from '../../net/session.ts';
import type { MeRecord } from '../../rules/me.ts';
import type { Screen } from '../../shell/router.ts';
import { currentModalKind } from '../../ui/modals.ts';

type Shown = Pick<Screen, 'id' | 'chat'> | null;

export const chatShowsOver = (
  screen: Shown,
  me: Pick<MeRecord, 'nameFree' | 'account'> | null = session.me,
  root: Shown = screen,
) => {
  if (!screen || screen.chat === false || root?.chat === false) return false;
  return !(screen.id === 'account' && me?.nameFree && !me.account?.username);
};

/** The chat's own panel doesn't count. */
export const focusBoxOpen = () => currentModalKind() === 'dialog' || currentModalKind() === 'sheet';

const holds = new Set<object>();
const holdChanged = createSignal();

export const isChatHeldAway = () => holds.size > 0;
export const onChatHold = holdChanged.on;

/** No chat until the returned function is called. */
export const holdChatAway = () => {
  const hold = {};
  holds.add(hold);
  holdChanged.tell();
  return () => {
    if (holds.delete(hold)) holdChanged.tell();
  };
};

let edge: HTMLElement | null = null;

/** The button at the screen's edge, for whatever has to keep clear of it. */
export const chatEdge = () => edge;
export const setChatEdge = (button: HTMLElement) => {
  edge = button;
};
