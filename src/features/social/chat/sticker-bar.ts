import { chatPicture } from '../../../panels/chat/words.ts';
import type { ChatContent } from '../../../rules/people/chat.ts';
import type { StickerPack } from '../../../stores/chat/stickers.ts';
import { isolateRtlLines, textCatalogue, translateName } from '../../../text/index.ts';
import { h } from '../../../ui/index.ts';
import { tappable } from '../parts.ts';

type Spec = { emoji: number; packs: StickerPack[]; onSend(content: ChatContent, cell: HTMLElement): void };

export const stickerBar = ({ emoji, packs, onSend }: Spec) => {
  const { faceNames, stickerName, faces, free, yours } = textCatalogue.chat101;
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
