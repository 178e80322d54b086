import './rewards/rewards.css';
import './unlock-pop.css';
import { h } from '../ui/element.ts';
import { motionOn } from '../ui/motion.ts';
import { blockTapsUntilPause } from '../ui/taps.ts';

const stayMs = 1700;
const fadeMs = 220;
const sparkCount = 14;

export type UnlockCard = { art: Element; title: string; name: string; line?: string };

const spark = (index: number) =>
  h('i', {
    class: 'unlock-spark',
    style: { '--a': `${Math.round((index * 360) / sparkCount)}deg`, '--d': 0.6 + (index % 3) * 0.25 },
  });

/** Shows something new that the player has got. It goes after a moment or at a tap. */
export const unlockPop = (host: Element, { art, title, name, line }: UnlockCard) =>
  new Promise<void>(gone => {
    const sparks = motionOn() && Array.from({ length: sparkCount }, (_, index) => spark(index));
    const layer = h(
      'div',
      { class: 'unlock-pop', role: 'status' },
      h(
        'div',
        { class: 'unlock-card' },
        h('div', { class: 'unlock-art' }, h('i', { class: 'pg-rays' }), art, sparks),
        h('b', { class: 'unlock-title' }, title),
        h('b', { class: 'unlock-name' }, name),
        line && h('span', { class: 'soft' }, line),
      ),
    );
    const shown = new AbortController();
    const end = () => {
      shown.abort();
      gone();
    };
    const close = (byTap: boolean) => {
      clearTimeout(timer);
      if (!layer.isConnected) return end();
      layer.classList.add('out');
      setTimeout(() => {
        layer.remove();
        end();
        if (byTap) blockTapsUntilPause(); // An impatient tap on the button below would buy the same again.
      }, fadeMs);
    };
    const timer = setTimeout(close, stayMs, false);
    layer.addEventListener('pointerdown', () => close(true), { once: true });
    // The card covers that button, but the keyboard is still there: Enter and Space reach it as clicks.
    const closeByKey = (event: Event) => {
      if (layer.contains(event.target as Node)) return;
      event.stopPropagation();
      close(true);
    };
    host.addEventListener('click', closeByKey, { capture: true, signal: shown.signal });
    host.append(layer);
  });
