// The small button at the screen's edge that opens the chat.
import './edge.css';
import type { Shell } from '../../../shell/context.ts';
import { chat, unreadTotal } from '../../../stores/chat/chat.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { chatAllowed, chatMayOpen, onChatHold } from '../../../stores/chat/placement.ts';
import { onTutorialLock } from '../../../stores/coach-lock.ts';
import { onLanguageChange, textCatalogue } from '../../../text/index.ts';
import { h, icon, on, raw, setText, watchOverlays } from '../../../ui/index.ts';
import { countBadge, fill } from '../parts.ts';

/**
 * Builds the button and its layer once, then keeps them right through subscriptions. `draw` renews
 * the label and the unread count when the chat or the language changes, while `place` settles
 * whether the button is on the page and how it sits. Router, chat hold and tutorial lock changes
 * also close the panel where the chat isn't allowed; session and overlay changes only place the
 * button again.
 */
export const mountChat = ({ router, session, nav }: Pick<Shell, 'router' | 'session' | 'nav'>) => {
  const edge = h('button', { class: 'ch-edge', type: 'button' });
  const word = h('span');
  const layer = h('div', { class: 'ui live-chat-layer' });
  document.body.append(layer);

  const draw = () => {
    const label = textCatalogue.ui.chat;
    edge.setAttribute('aria-label', label);
    setText(word, label);
    fill(edge, raw(icon('chat')), word, countBadge(unreadTotal()));
  };
  const place = () => {
    edge.hidden = !chatMayOpen(router);
    edge.classList.toggle('low', router.top?.id === 'lobby');
    // While this class is set, the screens' styles leave room for the button.
    document.documentElement.classList.toggle('with-chat-edge', chatAllowed(router));
    // A hidden button is taken out of the layer as well, and one that is already in the page isn't
    // appended a second time.
    if (edge.hidden) edge.remove();
    else if (!edge.isConnected) layer.append(edge);
  };
  const placeAndClose = () => {
    place();
    if (!chatAllowed(router)) closeChat();
  };

  on(edge, 'tap', () => nav.open('chat'));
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
