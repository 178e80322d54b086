/*
 * Offers the faces and stickers that can be sent, in a drawer with its own button. `show` is the
 * one place that works out what is on offer, whether button and drawer are visible, and whether
 * `stickerBar` has to build the cells again. A tapped cell goes to `onSend` with its content and
 * its element; the drawer itself sends nothing.
 */
import { chatPicture } from '../../../panels/chat/words.ts';
import type { ChatContent } from '../../../rules/people/chat.ts';
import { chat } from '../../../stores/chat/chat.ts';
import { type StickerPack, stickerPacks } from '../../../stores/chat/stickers.ts';
import { isolateRtlLines, textCatalogue, translateName } from '../../../text/index.ts';
import { h, iconButton } from '../../../ui/index.ts';
import { fill, tappable } from '../parts.ts';

type Send = (content: ChatContent, cell: HTMLElement) => void;

const stickerBar = (emoji: number, packs: StickerPack[], onSend: Send) => {
  const { faceNames, stickerName, faces, free, yours } = textCatalogue.chat101;
  // The kind serves as the property's name: a cell for sticker 12 draws and sends `{ sticker: 12
  // }` and is marked `sticker:12`.
  const cell = (kind: 'emoji' | 'sticker', index: number, label: string) =>
    tappable(
      h(
        'button',
        { class: 'ch-cell', type: 'button', 'aria-label': label, 'data-send': `${kind}:${index}` },
        chatPicture({ [kind]: index }),
      ),
      pressed => onSend({ [kind]: index }, pressed),
    );
  const block = (key: string, title: string, note: string, cells: HTMLElement[]) =>
    h(
      'section',
      { class: 'ch-pack', 'data-key': key },
      h(
        'div',
        { class: 'small' },
        h('span', { class: 'es-run' }, h('b', null, title), ' ', h('span', { class: 'soft' }, note)),
      ),
      h('div', { class: 'ch-cells' }, cells),
    );

  // The first `emoji` faces are offered, so 5 gives the indexes 0 to 4. A negative number has to
  // become 0, since `slice` would count it from the end and return faces.
  const faceCells = faceNames.slice(0, Math.max(0, emoji)).map((name, index) => cell('emoji', index, name));
  return h(
    'div',
    { class: 'ch-stickers' },
    faceCells.length > 0 && block('faces', faces, free, faceCells),
    packs.map(pack =>
      block(
        pack.id,
        isolateRtlLines(translateName(pack.name)),
        pack.free ? free : yours,
        pack.stickers.map(index => cell('sticker', index, stickerName(index))),
      ),
    ),
  );
};

/** The faces and stickers that the player can send, and the button that opens them. */
export const stickerDrawer = (mayWrite: () => boolean, onSend: Send) => {
  const el = h('div', { class: 'ch-bar-host' });
  const opener = iconButton('smile', textCatalogue.chat101.faces, () => show(!isOpen));
  let isOpen = false;
  let drawnFor = '';

  /** Opens or closes it. Without a word about that, it only looks again at what can be sent. */
  const show = (open = isOpen) => {
    const emoji = chat.config?.emoji ?? 0;
    const packs = chat.config?.stickers ? stickerPacks.packs : [];
    // The wish to be open is kept even when nothing may be written, so the drawer comes back by
    // itself once `show` finds that it may.
    isOpen = open;
    opener.hidden = !mayWrite() || (emoji <= 0 && packs.length === 0);
    opener.classList.toggle('on', open);
    el.hidden = opener.hidden || !open;
    const offered = JSON.stringify([emoji, packs.map(({ id, stickers }) => [id, stickers])]);
    // A hidden drawer isn't built and `drawnFor` stays as it was, so the next visible `show`
    // catches up. An unchanged offer keeps its cells.
    if (el.hidden || offered === drawnFor) return;
    drawnFor = offered;
    fill(el, stickerBar(emoji, packs, onSend));
  };
  return { el, opener, show };
};
