import { chatOpen, closeChat } from './chat-panel.ts';
import { closeAllModals, closeCurrentModal, currentModalKind } from './modals.ts';
import { onPageOpen } from './top-screen.ts';

/** Closes what lies on top of the screen; false when nothing does. */
export const closeTop = (): boolean => {
  const kind = currentModalKind();
  if (kind === 'dialog' || kind === 'sheet' || !chatOpen()) return closeCurrentModal();
  closeChat();
  return true;
};

export const closeLayers = (): void => {
  closeAllModals();
  if (chatOpen()) closeChat();
};

onPageOpen(closeLayers);
