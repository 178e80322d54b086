import './bubbles.css';
import { h } from '../../ui/index.ts';
import { forAWhile, restart } from './for-a-while.ts';

/** In em: the size of a bubble, what lies between the two, and where the upper one begins. */
const size = 3.5;
const gap = 0.25;
const top = -0.3;

const bubble = (whose: 'me' | 'them', place: number) => {
  const el = h('div', {
    class: `fh-bubble ${whose}`,
    style: { '--fh-bubble-top': `${place}em`, '--fh-bubble-size': `${size}em` },
    hidden: true,
  });
  return { el, time: forAWhile(el) };
};

/** What the two players say to each other, beside their names. */
export class SpeechBubbles {
  private readonly me = bubble('me', top);
  private readonly them = bubble('them', top + size + gap);
  readonly el = h('div', { class: 'fh-says' }, this.me.el, this.them.el);

  show(node: Node, mine: boolean, ms: number, from?: string | null) {
    const { el, time } = mine ? this.me : this.them;
    el.replaceChildren(node, ...(from ? [h('span', { class: 'fh-bubble-from' }, from)] : []));
    el.classList.toggle('named', Boolean(from));
    restart(el, 'said');
    time.show(ms);
  }

  clear() {
    this.me.time.hide();
    this.them.time.hide();
  }
}
