// What a player can do with a fun room, from its card in the chat or from its pill.

import { vibrate } from '../../../device/haptics.ts';
import type { FunRoomCard } from '../../../rules/match/fun.ts';
import { nav } from '../../../shell/nav.ts';
import { playSound } from '../../../sound/sounds.ts';
import { chatOpen } from '../../../stores/chat/panel.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, toast } from '../../../ui/index.ts';

const failed = () => toast(textCatalogue.ui.failed, 'bad');

export const buildFunRoom = (tab: string, channel: string | null) => {
  if (!channel) return;
  void import('./builder.ts').then(({ openFunBuilder }) => {
    // The chat may have closed meanwhile, because a match has begun.
    if (chatOpen()) openFunBuilder(tab, channel);
  }, failed);
};

export const joinFunRoom = ({ roomId }: FunRoomCard, button: HTMLElement) =>
  void busy(button, () => funRooms.joinRoom(roomId));

export const watchFunRoom = ({ creator: { id } }: FunRoomCard, btn: HTMLElement) => {
  if (id) nav.open('watchPlayer', { id, name: '', btn });
};

export const pressReady = async (ready: boolean) => {
  if (!(await funRooms.setReady(ready)) || !ready) return;
  vibrate('ready');
  playSound('coin');
};
