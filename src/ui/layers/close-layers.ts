import { onPageOpen } from '../top-screen.ts';
import { closeAllModals, closeCurrentModal, currentModalKind } from './modals.ts';

/** A panel at the screen's side that lies under dialogs and sheets, such as a chat. */
type SidePanel = { isOpen(): boolean; close(): void };

let side: SidePanel = { isOpen: () => false, close() {} };

export const setSidePanel = (panel: SidePanel): void => {
  side = panel;
};

/** Closes what lies on top of the screen; false when nothing does. */
export const closeTop = (): boolean => {
  const kind = currentModalKind();
  if (kind === 'dialog' || kind === 'sheet' || !side.isOpen()) return closeCurrentModal();
  side.close();
  return true;
};

export const closeLayers = (): void => {
  closeAllModals();
  if (side.isOpen()) side.close();
};

onPageOpen(closeLayers);
