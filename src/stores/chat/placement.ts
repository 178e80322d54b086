// On which screens the chat may show.
import { createSignal } from '../../base/signal.ts';
import { session } from '../../net/session.ts';
import type { MeRecord } from '../../rules/people/me.ts';
import type { Router, Screen } from '../../shell/router.ts';
import { currentModalKind } from '../../ui/layers/modals.ts';

type Shown = Pick<Screen, 'id' | 'chat'> | null;

export const chatShowsOver = (
  screen: Shown,
  me: Pick<MeRecord, 'nameFree' | 'account'> | null = session.me,
  root: Shown = screen,
) => {
  if (!screen || screen.chat === false || root?.chat === false) return false;
  return !(screen.id === 'account' && me?.nameFree && !me.account?.username);
};

/** Whether a dialog or sheet is open. The chat's own panel doesn't count. */
export const focusBoxOpen = () => currentModalKind() === 'dialog' || currentModalKind() === 'sheet';

const holds = new Set<object>();
const holdChanged = createSignal();

export const isChatHeldAway = () => holds.size > 0;
export const onChatHold = holdChanged.on;

/** Hides the chat until the returned function is called. */
export const holdChatAway = () => {
  const hold = {};
  holds.add(hold);
  holdChanged.tell();
  return () => {
    if (holds.delete(hold)) holdChanged.tell();
  };
};

/** Whether the chat may show on the present screen. */
export const chatAllowed = ({ top, root }: Pick<Router, 'top' | 'root'>) =>
  chatShowsOver(top, session.me, root) && !isChatHeldAway();

export const chatMayOpen = (router: Pick<Router, 'top' | 'root'>) => chatAllowed(router) && !focusBoxOpen();

/** The chat's button at the edge of the screen, for anything that mustn't cover it. */
export const chatEdge = () => document.querySelector<HTMLElement>('.ch-edge');
