import { restart } from '../../../match/hud/for-a-while.ts';
import type { Shell } from '../../../shell/context.ts';
import { chatShowsOver } from '../../../stores/chat/placement.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { onLanguageChange, textCatalogue } from '../../../text/index.ts';
import { mountNotice, pill, setText } from '../../../ui/index.ts';

/** A small button that leads back to the player's fun room while its sheet is closed. */
export const mountWaitingPill = (
  { router, session }: Pick<Shell, 'router' | 'session'>,
  open: () => void,
) => {
  const el = pill('', { icon: 'bolt', onTap: open });
  const words = el.querySelector('span')!;
  let unmount: (() => void) | null = null;
  el.classList.add('fun-pill');

  const update = () => {
    const room = funRooms.currentRoom;
    if (
      !room ||
      room.status === 'playing' ||
      funRooms.modalOpen ||
      !chatShowsOver(router.top, session.me, router.root)
    ) {
      el.classList.remove('need-ready', 'fun-shake');
      unmount?.();
      unmount = null;
      return;
    }
    const { label, needReady } = textCatalogue.fun.pill;
    const taken = room.slots.filter(({ player }) => player).length;
    const awaited = taken === room.slots.length && !funRooms.isCreator() && !funRooms.mySlot()?.ready;
    el.classList.toggle('need-ready', awaited);
    setText(words, awaited ? needReady : label(taken, room.slots.length));
    if (!el.isConnected) unmount = mountNotice('pills', el);
  };

  funRooms.onChange(update);
  router.onChange(update);
  onLanguageChange(update);
  funRooms.onNudge(() => el.isConnected && restart(el, 'fun-shake'));
};
