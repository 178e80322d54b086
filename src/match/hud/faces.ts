/*
 * Builds the button and the bar with which a player picks a face to send. Words and stickers both
 * go through `fill`, which makes a button of each node and reports a tap by the face's index. A
 * face that is accepted closes the bar, while a refused one shakes it.
 */
import './faces.css';
import { clamp } from '../../base/numbers.ts';
import { stickerPicture } from '../../stores/chat/stickers.ts';
import { textCatalogue } from '../../text/index.ts';
import { art, h, icon, on, raw } from '../../ui/index.ts';
import { restart, shakeOnce } from './for-a-while.ts';

const mostFaces = 10;

export const stickerFace = (sticker: number): HTMLElement | null => {
  const picture = stickerPicture(sticker);
  if (!picture) return null;
  const face = art(picture);
  face.classList.add('fh-face-art');
  return face;
};

/** The button that opens a bar of faces to send, and the bar. */
export class FacesBar {
  readonly button = h(
    'button',
    { class: 'fh-chat', type: 'button', 'aria-label': textCatalogue.matchHud.chat, hidden: true },
    raw(icon('chat')),
  );
  readonly bar = h('div', {
    class: 'fh-faces',
    role: 'toolbar',
    'aria-label': textCatalogue.matchHud.faces,
    hidden: true,
  });

  constructor() {
    on(this.button, 'tap', () => {
      // Read before the bar changes: a hidden bar with faces in it opens, an open one closes, and
      // an empty one stays shut.
      const open = this.bar.hidden && this.bar.childElementCount > 0;
      this.bar.hidden = !open;
      this.button.classList.toggle('open', open);
    });
  }

  words(texts: readonly string[], onPick: (index: number) => unknown) {
    this.fill(
      texts.map(text => h('span', { class: 'fh-face-text' }, text)),
      onPick,
    );
  }

  stickers(count: number, onPick: (index: number) => unknown) {
    // NaN becomes 0 and a fraction is cut off, so 3.7 offers 3 stickers and 25 offers 10.
    const shown = clamp(Math.floor(count) || 0, 0, mostFaces);
    this.fill(
      Array.from({ length: shown }, (_, sticker) => stickerFace(sticker)!),
      onPick,
    );
  }

  /** `onPick` returns false to refuse a face: then the bar shakes and stays open. */
  fill(nodes: readonly Node[], onPick: (index: number) => unknown) {
    const faces = nodes.map((node, index) => {
      const label = `${textCatalogue.matchHud.face} ${index + 1}`;
      const face = h('button', { class: 'fh-face', type: 'button', 'aria-label': label }, node);
      on(face, 'tap', () => {
        // Only `false` itself refuses. A callback that returns nothing has accepted the face.
        if (onPick(index) === false) {
          shakeOnce(this.bar, 'cool');
          return;
        }
        this.close();
        restart(this.button, 'sent');
      });
      return face;
    });
    this.bar.replaceChildren(...faces);
    this.button.hidden = faces.length === 0;
  }

  close() {
    this.bar.hidden = true;
    this.button.classList.remove('open');
  }
}
