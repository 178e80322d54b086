// The menu at a tapped line: Reply, Profile and Report.
import { clamp } from '../../../base/numbers.ts';
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { menuContent, type PlayerMenuAction } from '../../../panels/player-menu.ts';
import { type ChatMessage, lineReportReasons } from '../../../rules/people/chat.ts';
import { nav } from '../../../shell/nav.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, h, toast } from '../../../ui/index.ts';
import { authorName, isMine } from './line.ts';

/**
 * Shows a menu inside the chat's body, next to the element that was tapped. `createLineMenu` keeps
 * the open menu in its closure, so opening another one removes it first. `open` gathers the
 * actions that suit the message, puts the menu in the body and only then calls `placeInside`,
 * which has to measure it there.
 */
const marginPx = 8;
const gapPx = 4;
const leastPx = 80;

const placeInside = (body: HTMLElement, menu: HTMLElement, anchor: HTMLElement) => {
  const [room, at] = [body.getBoundingClientRect(), anchor.getBoundingClientRect()];
  // The size limits come before the height is read, because they can change how the words wrap and
  // so how high the menu is.
  menu.style.maxWidth = `${Math.max(leastPx, room.width - 2 * marginPx)}px`;
  menu.style.maxHeight = `${Math.max(leastPx, room.height - 2 * marginPx)}px`;
  // In a room 400 high, a menu of 120 gives a `lowest` of 400 - 8 - 120 = 272. For an anchor from
  // 270 to 300, `below` is 304 and doesn't fit, while `above` is 270 - 4 - 120 = 146, so the menu
  // goes there. Where neither side fits, `below` is pushed into the room and may cover the anchor.
  const lowest = room.height - marginPx - menu.offsetHeight;
  const below = at.bottom - room.top + gapPx;
  const above = at.top - room.top - gapPx - menu.offsetHeight;
  const top = below > lowest && above >= marginPx ? above : Math.max(marginPx, Math.min(below, lowest));
  menu.style.top = `${top}px`;
  menu.style.left = `${clamp(at.left - room.left, marginPx, room.width - marginPx - menu.offsetWidth)}px`;
};

export const createLineMenu = (body: HTMLElement) => {
  let menu: HTMLElement | null = null;
  const close = () => menu?.remove();

  const aboutSender = ({ id: message, from }: ChatMessage): PlayerMenuAction[] => {
    const words = textCatalogue.chat101.menu;
    const list = lineReportReasons.map(reason => ({
      label: words.reasons[reason],
      async onTap(pressed: HTMLElement) {
        const sent = await busy(pressed, () => api.call('POST /chat/report', { body: { message, reason } }));
        // A failed report leaves the menu open with its reasons.
        if (!sent.ok) return;
        toast(words.done, 'good');
        close();
      },
    }));
    const openCard = () => {
      close();
      nav.open('playerCard', { seed: from });
    };
    return [
      { label: words.profile, icon: 'user', onTap: openCard },
      { label: words.report, icon: 'report', choices: { hint: words.why, list } },
    ];
  };

  return {
    close,
    /** `onReply` is null where nothing can be written. */
    open(message: ChatMessage, anchor: HTMLElement, onReply: (() => void) | null) {
      close();
      const myId = session.me?.id ?? null;
      const actions = isMine(message.from, myId) ? [] : aboutSender(message);
      if (onReply) actions.unshift({ label: textCatalogue.chat101.menu.reply, icon: 'back', onTap: onReply });
      // An own line where nothing can be written has no actions, so the tap only closes the former
      // menu.
      if (actions.length === 0) return;
      const opened = h('div', { class: 'ch-menu', role: 'menu' });
      const place = () => placeInside(body, opened, anchor);
      opened.append(
        ...menuContent({ ...message.from, name: authorName(message.from, myId) }, actions, place),
      );
      menu = opened;
      body.append(opened);
      place();
    },
  };
};
