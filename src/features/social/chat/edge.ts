// The small button at the screen's edge that opens the chat.
import './edge.css';
import type { Shell } from '../../../shell/context.ts';
import { chat, unreadTotal } from '../../../stores/chat/chat.ts';
import { closeChat, setChatGate } from '../../../stores/chat/panel.ts';
import {
  chatShowsOver,
  focusBoxOpen,
  isChatHeldAway,
  onChatHold,
  setChatEdge,
} from '../../../stores/chat/placement.ts';
import { onTutorialLock } from '../../../stores/coach-lock.ts';
import { onLanguageChange, textCatalogue } from '../../../text/index.ts';
import { h, icon, on, raw, watchOverlays } from '../../../ui/index.ts';
import { countBadge, fill } from '../parts.ts';

export const mountChat = ({ router, session, nav }: Pick<Shell, 'router' | 'session' | 'nav'>) => {
  const edge = h('button', { class: 'ch-edge', type: 'button' });
  const layer = h('div', { class: 'ui live-chat-layer' });
  document.body.append(layer);

  const draw = () => {
    const label = textCatalogue.ui.chat;
    edge.setAttribute('aria-label', label);
    fill(edge, raw(icon('chat')), h('span', null, label), countBadge(unreadTotal()));
  };
  const allowed = () => chatShowsOver(router.top, session.me, router.root) && !isChatHeldAway();
  const mayOpen = () => allowed() && !focusBoxOpen();
  const place = () => {
    edge.hidden = !mayOpen();
    // The screens under it make room by this.
    document.documentElement.classList.toggle('with-chat-edge', allowed());
    if (edge.hidden) edge.remove();
    else if (!edge.isConnected) layer.append(edge);
  };
  const placeAndClose = () => {
    place();
    if (!allowed()) closeChat();
  };

  on(edge, 'tap', () => nav.open('chat'));
  setChatEdge(edge);
  setChatGate(mayOpen);
  chat.onChange(draw);
  onLanguageChange(draw);
  router.onChange(placeAndClose);
  onChatHold(placeAndClose);
  onTutorialLock(placeAndClose);
  session.onChange(place);
  watchOverlays(place);
  draw();
  place();
};
