import { dayMs, hourMs, minuteMs } from '../../rules/calendar.ts';
import type { ChatContent, ChatMessage } from '../../rules/people/chat.ts';
import { facePicture, stickerPicture } from '../../stores/chat/stickers.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, setText } from '../../ui/element.ts';

/** How far a line must be swiped to be answered. */
export const replySwipePx = 44;

export const phraseWords = (key: string): string => {
  const phraseLists: Record<string, string>[] = [
    textCatalogue.social.phrases,
    textCatalogue.base.chat.phrases,
  ];
  return phraseLists.find(phrases => Object.hasOwn(phrases, key))?.[key] ?? key;
};

export const chatTimeWords = (at: number, now: number): string => {
  const { ago } = textCatalogue.chat101;
  const age = now - at;
  if (age < minuteMs) return ago.now;
  if (age < hourMs) return ago.min(Math.floor(age / minuteMs));
  if (age < dayMs) return ago.hours(Math.floor(age / hourMs));
  return ago.days(Math.floor(age / dayMs));
};

/** Updates the times under the lines, such as "5 min ago". */
export const refreshChatTimes = (container: ParentNode, now: number): void => {
  for (const label of container.querySelectorAll<HTMLElement>('.ch-time[data-at]')) {
    setText(label, chatTimeWords(Number(label.dataset.at), now));
  }
};

export const chatImage = (address: string, name: string, classes: string): HTMLImageElement => {
  const image = h('img', { class: classes, alt: name, draggable: 'false', decoding: 'async' });
  image.addEventListener('error', () => {
    image.dataset.missing = '';
    image.removeAttribute('src');
  });
  image.src = address;
  return image;
};

/** The face or sticker of a message. If it has both, the face is shown. */
export const chatPicture = ({ emoji, sticker }: ChatContent): HTMLElement | null => {
  const { faceNames, stickerName } = textCatalogue.chat101;
  const face = facePicture(emoji);
  if (face) return h('span', { class: 'ch-face-crop' }, chatImage(face, faceNames[emoji!]!, 'ch-pic face'));
  const picture = stickerPicture(sticker);
  return picture ? chatImage(picture, stickerName(sticker!), 'ch-pic sticker') : null;
};

/** A quoted message as one line of text. */
export const replyPreviewText = (
  message: ChatContent & { hidden?: boolean },
  wordsOf: (key: string) => string = phraseWords,
): string => {
  const { faceNames, reply } = textCatalogue.chat101;
  if (message.hidden) return reply.hidden;
  if (typeof message.emoji === 'number') return faceNames[message.emoji] ?? reply.face;
  if (typeof message.sticker === 'number') return reply.sticker;
  return message.text || (message.phrase ? wordsOf(message.phrase) : '');
};

type GameWords = (params: Record<string, string | number | null>) => string;

export const chatGameText = ({ game, text }: Pick<ChatMessage, 'game' | 'text'>): string => {
  const lines = textCatalogue.news101.game as unknown as Record<string, GameWords>;
  const words = game && Object.hasOwn(lines, game.key) ? lines[game.key]!(game.params ?? {}) : '';
  return words || text || '';
};

/** True for a text with Arabic letters, which is written from right to left. */
export const isRtlText = (text: string): boolean =>
  /[\u0600-\u06ff\u0750-\u077f\ufb50-\ufdff\ufe70-\ufeff]/.test(text);
