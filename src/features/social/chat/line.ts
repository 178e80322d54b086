// Draws one line of the chat.
import {
  chatGameText,
  chatPicture,
  chatTimeWords,
  isRtlText,
  replyPreviewText,
} from '../../../panels/chat/words.ts';
import { personName } from '../../../panels/person-name.ts';
import type { ChatMessage, ChatSender } from '../../../rules/people/chat.ts';
import { currentLanguage, textCatalogue } from '../../../text/index.ts';
import { h, icon, raw } from '../../../ui/index.ts';
import { funRoomCard } from '../fun/chat-cards.ts';
import { tappable } from '../parts.ts';
import type { LineContext } from './line-context.ts';
import { swipeToReply } from './swipe.ts';

/**
 * Turns a message into an element, choosing between game news, a fun room's card and talk.
 * `chatLine` makes the choice, and each kind carries the message's id in `data-msg-id`, by which
 * the log finds a line to jump to. Talk lines are the interactive ones: their buttons, bubble and
 * swipe all end in the callbacks of `LineContext`, so nothing here knows about the panel.
 */
type MyId = LineContext['myId'];

/**
 * The null check matters before sign-in: a sender without an id and a null `myId` would otherwise
 * count as the same person.
 */
export const isMine = ({ id }: ChatSender, myId: MyId) => id !== null && id === myId;

export const authorName = (from: ChatSender, myId: MyId) =>
  isMine(from, myId) ? textCatalogue.chat101.reply.you : from.name;

/** Whether a person said it. Only that can be answered or reported. */
export const isTalk = ({ game, fun }: ChatMessage) => !game && !fun;

/**
 * The words depend on `now` and grow stale, so the moment itself stays on the element in
 * `data-at`.
 */
const time = (at: number, now: number) =>
  h('span', { class: 'ch-time', 'data-at': at }, chatTimeWords(at, now));

/**
 * The direction is read from the text unless the caller passes one, as the game news do.
 */
const words = (text: string, rtl = isRtlText(text)) =>
  h('p', { class: rtl ? 'ch-words ch-rtl' : 'ch-words', dir: rtl ? 'rtl' : 'ltr' }, text);

const gameNewsLine = (message: ChatMessage, now: number) => {
  const { game } = textCatalogue.chat101;
  const tier = message.game?.params?.tier;
  const text = chatGameText(message);
  return h(
    'div',
    {
      class: 'ch-game',
      role: 'note',
      'aria-label': game.label,
      'data-msg-id': message.id,
      'data-key': message.game?.key,
      'data-tier': typeof tier === 'string' && tier !== '' && tier,
    },
    h('span', { class: 'ui-tag gold' }, game.badge),
    // An English sentence runs from left to right even with a Persian name in it.
    words(text, currentLanguage() === 'fa' && isRtlText(text)),
    time(message.at, now),
  );
};

const quote = (quoted: NonNullable<ChatMessage['reply']>, context: LineContext) =>
  tappable(
    h(
      'button',
      {
        class: quoted.hidden ? 'ch-quote hidden-author' : 'ch-quote',
        type: 'button',
        'aria-label': textCatalogue.chat101.reply.jump,
      },
      h('bdi', { class: 'live-ellipsis' }, authorName(quoted.from, context.myId)),
      h('bdi', { class: 'live-ellipsis' }, replyPreviewText(quoted, context.phraseWords)),
    ),
    () => context.jumpTo(quoted.id),
  );

/**
 * The name, the level and the bubble all open the same menu, each as its own anchor.
 */
const talkLine = (message: ChatMessage, context: LineContext) => {
  const { from, reply, text, phrase } = message;
  const mine = isMine(from, context.myId);
  const picture = chatPicture(message);
  const line = h('div', {
    class: ['ch-line', mine && 'mine', picture && 'pic'].filter(Boolean).join(' '),
    'data-msg-id': message.id,
  });
  // Sets up swiping on the whole line. The function it returns is asked at each tap on the bubble:
  // a true answer means no menu is opened for that tap.
  const endsSwipe = swipeToReply(line, () => context.reply(message));
  const opener = (attributes: Record<string, string>, content: Node | number) =>
    tappable(h('button', { type: 'button', ...attributes }, content), anchor =>
      context.openMenu(message, anchor),
    );

  // A picture wins over text, and text over a phrase. Because of `??`, an empty text still counts
  // as text and doesn't fall through to the phrase.
  const bubble = h(
    'div',
    { class: 'ch-bubble' },
    !mine && opener({ class: 'ch-name' }, personName(from)),
    reply && quote(reply, context),
    picture ?? words(text ?? (phrase ? context.phraseWords(phrase) : '')),
  );
  tappable(bubble, () => endsSwipe() || context.openMenu(message, bubble));
  // Pressing a key on the name or the quote makes a click, which must not reach the bubble.
  for (const inner of bubble.querySelectorAll('button'))
    inner.addEventListener('click', event => event.stopPropagation());

  // A sender without a level is shown as level 1.
  const level = from.level ?? 1;
  const when = time(message.at, context.now);
  const levelButton = () =>
    opener({ class: 'ch-level', 'aria-label': textCatalogue.chat101.level(level) }, level);
  // An own line has its time before the bubble and no level button; others have level, bubble,
  // time.
  line.append(...(mine ? [when, bubble] : [levelButton(), bubble, when]));
  line.append(h('i', { class: 'ch-arrow' }, raw(icon('back'))));
  return line;
};

export const chatLine = (message: ChatMessage, context: LineContext): HTMLElement => {
  const { game, fun, id, at } = message;
  // Game news are checked first, so a message with both `game` and `fun` is drawn as news.
  if (game) return gameNewsLine(message, context.now);
  if (!fun) return talkLine(message, context);
  const card = funRoomCard(message, fun, chatTimeWords(at, context.now));
  return h('div', { class: 'ch-fun-line', 'data-msg-id': id }, card);
};
