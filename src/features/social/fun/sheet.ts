import './sheet.css';
import { closeChat } from '../../../stores/chat/panel.ts';
import { type Child, closePopover, h, sheet } from '../../../ui/index.ts';
import { betaTag } from './chips.ts';

/** The sheet of the room builder and of the waiting room. It closes the chat and takes its place. */
export const funSheet = (title: string, parts: { head: Child; body: Child; foot: Child }) => {
  closeChat();
  const opened = sheet(
    [
      h('div', { class: 'ui-head' }, betaTag(), h('h2', null, title), parts.head),
      h('div', { class: 'fun-scroll', 'data-list': true }, parts.body),
      parts.foot,
    ],
    { bare: true, cls: 'fun-sheet' },
  );
  void opened.closed.then(closePopover);
  return opened;
};
