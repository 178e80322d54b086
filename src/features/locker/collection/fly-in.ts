// The show after a signed contract: the cards fly from their slots into one point of light, which then flashes.
import './shows.css';
import { wait } from '../../../base/wait.ts';
import { playSound } from '../../../sound/sounds.ts';
import { holdChatAway } from '../../../stores/chat/placement.ts';
import { h } from '../../../ui/element.ts';
import { motionOn } from '../../../ui/motion.ts';

const flightMs = 560;
const betweenCardsMs = 60;
const flashToPeakMs = 260;
const fadeMs = 320;
const longestAfterFlashMs = 4000;

/** The element that covers the whole room, for a show to be drawn over. */
export const showHost = (page: HTMLElement) =>
  page.closest<HTMLElement>('.lk-room') ?? page.parentElement ?? document.body;

const flyingCard = (slot: Element, index: number, room: DOMRect) => {
  const { left, top, width, height } = slot.getBoundingClientRect();
  const [x, y] = [left - room.left, top - room.top];
  const style = {
    left: `${x}px`,
    top: `${y}px`,
    width: `${width}px`,
    height: `${height}px`,
    '--to': `${(room.width - width) / 2 - x}px ${(room.height - height) / 2 - y}px`,
    'animation-delay': `${index * betweenCardsMs}ms`,
  };
  return h('div', { class: 'tu-card', style }, slot.firstElementChild?.cloneNode(true));
};

const tradeUpShow = (host: HTMLElement, slots: readonly Element[], tier: string) => {
  const room = host.getBoundingClientRect();
  const overlay = h(
    'div',
    { class: `tu-show tier-${tier}` },
    ['tu-ring', 'tu-core', 'tu-flash'].map(cls => h('i', { class: cls })),
    slots.map((slot, index) => flyingCard(slot, index, room)),
  );
  const flashAtMs = flightMs + betweenCardsMs * slots.length;
  const letChatBack = holdChatAway();
  const end = () => {
    letChatBack();
    overlay.classList.add('out');
    setTimeout(() => overlay.remove(), fadeMs);
  };
  host.append(overlay);
  setTimeout(() => overlay.classList.add('flashed'), flashAtMs);
  setTimeout(end, flashAtMs + longestAfterFlashMs);
  return { peak: wait(flashAtMs + flashToPeakMs), end };
};

type Signed = {
  host: HTMLElement;
  slots: readonly Element[];
  tier: string;
  reload(): Promise<void>;
  reveal(): void;
};

/**
 * Plays the show once the server has accepted the contract. The prize appears behind the flash, after the
 * page has loaded its new data.
 */
export const celebrateContract = async ({ host, slots, tier, reload, reveal }: Signed) => {
  const show = motionOn() ? tradeUpShow(host, slots, tier) : null;
  if (show) playSound('wheel');
  await Promise.all([reload(), show?.peak]);
  playSound('levelUp');
  reveal();
  show?.end();
};
