// Tells the player what happens to their fun room, wherever in the game they are.

import { ownEntry } from '../../../base/own-entry.ts';
import type { FunNudge, FunStart } from '../../../rules/match/fun.ts';
import { playSound } from '../../../sound/sounds.ts';
import type { FunNews, FunRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import { clearNotices, dismissUrgent, showUrgent } from '../../../ui/layers/urgent.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { pressReady } from './actions.ts';
import { openRoomFromNotice, openWaitingRoom } from './open-room.ts';

const bannerOf = (room: string) => `fun-nudge:${room}`;

const tellEnd = (reason: string) => {
  const { cancelReason, status } = textCatalogue.fun;
  toast(ownEntry(cancelReason, reason) ?? status.cancelled, reason === 'expired' ? 'info' : 'bad');
};

const tellNudge = ({ modalOpen }: FunRooms, { roomId, fromName }: FunNudge) => {
  const words = textCatalogue.fun.room;
  playSound('bong');
  showUrgent({
    id: bannerOf(roomId),
    text: words.nudgeAlert(fromName),
    tone: 'amber',
    icon: 'horn',
    vibrate: 'nudge',
    actionLabel: modalOpen ? words.nudgeAction : words.nudgeOpenAction,
    // A failure needs no words here, because the sheet shows whether the player is ready.
    onAction: () => (modalOpen ? pressReady(true).catch(() => {}) : openRoomFromNotice()),
  });
};

export const tellFunNews = (rooms: FunRooms, startMatch: (start: FunStart) => void) => {
  let held = rooms.currentRoom?.id;

  /** Removes the call to get ready once the player is ready or has left that room. */
  const dropBanner = () => {
    const now = rooms.currentRoom?.id;
    if (held && held !== now) dismissUrgent(bannerOf(held));
    else if (now && rooms.mySlot()?.ready) dismissUrgent(bannerOf(now));
    held = now;
  };

  const tell = (news: FunNews) => {
    if (news.kind === 'entered') void openWaitingRoom();
    if (news.kind === 'readyReset') toast(textCatalogue.fun.room.readyResetToast, 'info');
    if (news.kind === 'ended') tellEnd(news.reason);
    if (news.kind !== 'start') return;
    clearNotices();
    startMatch(news.start);
  };

  rooms.onChange(dropBanner);
  rooms.onNews(tell);
  rooms.onNudge(nudge => tellNudge(rooms, nudge));
};
