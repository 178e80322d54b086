// The foot of the chat: faces and stickers, the line that is being answered, and the field.
import { session } from '../../../net/session.ts';
import { replyPreviewText } from '../../../panels/chat/words.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import { type ChatContent, type ChatMessage, channelKind, chatRules } from '../../../rules/people/chat.ts';
import { chat } from '../../../stores/chat/chat.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { stickerPacks } from '../../../stores/chat/stickers.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  armInput,
  button,
  failureWords,
  h,
  iconButton,
  input,
  play,
  setLocked,
  toast,
} from '../../../ui/index.ts';
import { errorCodeOf } from '../../../ui/request-ids.ts';
import { fill } from '../parts.ts';
import { authorName } from './line.ts';
import { stickerDrawer } from './sticker-bar.ts';

const myLevel = () => session.me?.level ?? 1;

const explainLevel = (need: number) => {
  const { base, kit, social } = textCatalogue;
  closeChat();
  void levelRequired({
    feature: base.chat.title.public,
    need,
    have: myLevel(),
    about: kit.levelRequired.publicChat.about(need),
    extraNote: social.chat.publicLevel(need),
  });
};

export const createComposer = () => {
  const { base, chat101 } = textCatalogue;
  /** Where messages go; null while nothing can be written. */
  let channel: string | null = null;
  let answering: ChatMessage | null = null;

  const drawer = stickerDrawer(
    () => channel !== null,
    (content, cell) => void send(cell, content),
  );
  const field = input({ placeholder: base.chat.write, onEnter: () => void sendWords() });
  const sendButton = button(base.chat.send, { kind: 'main', icon: 'send', onTap: () => void sendWords() });
  const replyRow = h('div', { class: 'ch-replying' });
  const writeRow = h('div', { class: 'ch-write' }, drawer.opener, field.el, sendButton);
  field.field.enterKeyHint = 'send';
  // The field keeps the focus, so that the keyboard stays open for the next message.
  sendButton.addEventListener('mousedown', event => event.preventDefault());

  /** The level that the player needs to write here; null when they have reached it. */
  const missingLevel = () => {
    const need = chat.config?.publicMinLevel ?? 0;
    return channel && channelKind(channel) === 'public' && myLevel() < need ? need : null;
  };

  /** Whether the player's level lets them write here. If not, a dialog says which one does. */
  const mayWrite = () => {
    const need = missingLevel();
    if (need) explainLevel(need);
    return !need;
  };

  const answer = (message: ChatMessage | null) => {
    answering = message;
    replyRow.hidden = !message;
    if (!message) return;
    fill(
      replyRow,
      h(
        'div',
        { class: 'so-lines' },
        h(
          'b',
          { class: 'live-ellipsis cyan' },
          chat101.reply.to(authorName(message.from, session.me?.id ?? null)),
        ),
        h('bdi', { class: 'live-ellipsis small soft' }, replyPreviewText(message)),
      ),
      iconButton('cross', chat101.reply.cancel, () => answer(null)),
    );
  };

  const refresh = () => {
    const need = missingLevel();
    writeRow.hidden = channel === null || chat.config?.phrasesOnly === true;
    field.field.maxLength = chat.config?.maxLetters ?? chatRules.maxLetters;
    if (need) setLocked(sendButton, textCatalogue.social.chat.publicLevel(need), () => explainLevel(need));
    else setLocked(sendButton, null);
    drawer.show();
  };

  const tellFailure = (failure: unknown, pressed: HTMLElement) => {
    const refusal = errorCodeOf(failure);
    if (refusal === 'tooMany') play(pressed, 'ch-shake');
    else toast(failureWords(failure), 'bad');
    if (refusal === 'notOwned') void stickerPacks.refresh().then(refresh);
  };

  /** Sends a message, and says whether that worked. */
  const send = async (pressed: HTMLElement, content: ChatContent) => {
    if (!mayWrite() || channel === null || pressed.hasAttribute('aria-busy')) return false;
    pressed.setAttribute('aria-busy', 'true');
    const answered = answering;
    try {
      await chat.send(channel, { ...content, replyTo: answered?.id });
      // On a slow connection the player may be answering another message by now.
      if (answering === answered) answer(null);
      drawer.show(false);
      return true;
    } catch (failure) {
      tellFailure(failure, pressed);
      return false;
    } finally {
      pressed.removeAttribute('aria-busy');
    }
  };

  const sendWords = async () => {
    const typed = field.value;
    if (typed.trim() === '' || !(await send(sendButton, { text: typed.trim() }))) return;
    // On a slow connection the player may have begun the next message, which stays in the field.
    field.set(field.value.startsWith(typed) ? field.value.slice(typed.length) : field.value);
    sendButton.classList.remove('ch-shake');
    play(sendButton, 'ch-sent');
  };

  return {
    el: h('div', { class: 'ch-composer' }, drawer.el, replyRow, writeRow),
    get writable() {
      return channel !== null;
    },
    writeTo(next: string | null) {
      channel = next;
      drawer.show(false);
      answer(null);
      refresh();
    },
    mayWrite,
    refresh,
    closeBar: () => drawer.show(false),
    replyTo(message: ChatMessage) {
      if (channel === null) return;
      answer(message);
      armInput(field.field);
      field.focus();
    },
  };
};
