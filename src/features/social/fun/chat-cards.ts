// Fun rooms in the chat: a card for each among the lines, and a strip with those that haven't ended.
import './chat-cards.css';
import { cancelReasonText, funCardResultText } from '../../../panels/fun-words.ts';
import { personName } from '../../../panels/person-name.ts';
import { type FunRoomCard, isActiveCard } from '../../../rules/match/fun.ts';
import type { ChatMessage } from '../../../rules/people/chat.ts';
import { nav } from '../../../shell/nav.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  appendChildren,
  betweenPresses,
  button,
  type Child,
  fitName,
  h,
  icon,
  on,
  raw,
  setText,
  tag,
} from '../../../ui/index.ts';
import { joinFunRoom, watchFunRoom } from './actions.ts';
import { asAction, betaTag, funChip, lastMatchLine, modifierChips, ruleChips, variantChip } from './chips.ts';
import { openWaitingRoom } from './open-room.ts';

const liveDot = () => h('i', { class: 'fun-dot', role: 'img', 'aria-label': textCatalogue.fun.live });

/**
 * Data attributes shared by the cards and the strip's rows: `funRoom` becomes `data-fun-room`.
 * They are written again on each refill, so the status there follows the card.
 */
const marksOf = ({ roomId, status, config }: FunRoomCard) => ({
  funRoom: roomId,
  status,
  funVariant: config.variant,
});

/** The button of a room that hasn't ended. */
const actionFor = (card: FunRoomCard, inStrip: boolean) => {
  const words = textCatalogue.fun;
  const { status, count, max, creator } = card;
  const small = { size: 'small' };
  // Comes before the check for the player's own room, so a room in play offers watching even to
  // its members.
  if (status === 'playing') {
    const watch = button(words.watch, {
      ...small,
      icon: 'eye',
      onTap: tapped => watchFunRoom(card, tapped),
    });
    // Watching needs the creator's ID. Without one, a card shows no button, while a strip row
    // keeps a disabled one.
    return (creator.id !== null || inStrip) && asAction('watch', watch, creator.id === null);
  }
  // Must precede the check for free places. Otherwise a member of a room at 2/2 would see it as
  // full instead of a way back in.
  if (funRooms.currentRoom?.id === card.roomId) {
    return asAction('open', button(words.openRoom, { ...small, onTap: openWaitingRoom }));
  }
  if (status === 'open' && count < max) {
    return asAction(
      'join',
      button(words.join, { ...small, kind: 'main', onTap: tapped => joinFunRoom(card, tapped) }),
    );
  }
  // What remains can't be joined, so the button is disabled. A full open room says full, and so
  // does a starting one in the strip. Only the card names the start.
  const starting = status === 'starting' && !inStrip;
  return asAction(
    starting ? 'starting' : 'full',
    button(starting ? words.status.starting : words.full, small),
    true,
  );
};

/**
 * The last line of a card. A finished room shows its result, an expired or cancelled one the
 * reason, and only an active one gets the player count and a button.
 */
const footOf = (card: FunRoomCard): Child => {
  const words = textCatalogue.fun;
  const { status, count, max } = card;
  const meta = (...content: Child[]) => h('span', { class: 'ch-fun-meta' }, content);
  // Handled before the check for active cards, whose branch knows only expiry and cancelling.
  if (status === 'finished') return meta(raw(icon('cup')), funCardResultText(card));
  if (!isActiveCard(card))
    return meta(status === 'expired' ? words.status.expired : cancelReasonText(card.cancelReason));
  return [
    meta(
      status === 'playing' && [liveDot(), words.live],
      h('b', null, `${count}/${max}`),
      status === 'starting' && words.status.starting,
    ),
    actionFor(card, false),
  ];
};

/**
 * Replaces the whole content. The element must exist: a selector that finds nothing throws here.
 */
const fill = (element: Element | null, ...content: Child[]) => {
  element!.replaceChildren();
  appendChildren(element!, content);
};

/**
 * Brings a card in the chat up to date in place, so its line keeps its position and its listeners.
 * Only the marks, the kind and the body are redone. The time and the creator stay as first drawn.
 */
export const refillFunCard = (element: HTMLElement, card: FunRoomCard) => {
  const { config, status, result } = card;
  Object.assign(element.dataset, marksOf(card));
  fill(element.querySelector('.ch-fun-kind'), betaTag(), funChip(config.format), variantChip(config.variant));
  // The last match is shown only between matches, while the room is open or starting. Once it has
  // finished, the foot gives the result instead.
  fill(
    element.querySelector('.ch-fun-body'),
    h('div', { class: 'fun-chips' }, ruleChips(config, funRooms.publicConfig().equalStatValue)),
    (status === 'open' || status === 'starting') && lastMatchLine(result),
    h('div', { class: 'ch-fun-foot' }, footOf(card)),
  );
};

/** A room's line in the chat, with its id in `data-fun-room`. */
export const funRoomCard = ({ at }: ChatMessage, card: FunRoomCard, time: string) => {
  const { creator } = card;
  const who = h('button', { type: 'button' }, personName(creator));
  // Built with the kind and the body empty. `refillFunCard` finds both by their classes, so
  // renaming either class breaks the first fill as well as later updates.
  const element = h(
    'div',
    { class: 'ch-fun-card' },
    h(
      'div',
      { class: 'row' },
      h('span', { class: 'ch-fun-kind fun-chips grow' }),
      h('span', { class: 'ch-time', 'data-at': at }, time),
    ),
    h('div', { class: 'ch-fun-creator' }, tag(String(creator.level), 'official'), who),
    h('div', { class: 'ch-fun-body col' }),
  );
  on(who, 'tap', () => nav.open('playerCard', { seed: creator }));
  // First fill and later updates share this one path, so both look the same. It needs the finished
  // skeleton from above.
  refillFunCard(element, card);
  return element;
};

/**
 * A one-line form of the card: modifiers show as icons without words, and a live dot replaces the
 * player count during play.
 */
const stripRow = (card: FunRoomCard) => {
  const { config, creator, status, count, max } = card;
  const row = h(
    'div',
    { class: 'ch-fun-row' },
    funChip(config.format),
    variantChip(config.variant),
    modifierChips(config, false),
    fitName(h('bdi', { class: 'grow live-ellipsis' }, creator.name), creator.name),
    status === 'playing' ? liveDot() : h('b', null, `${count}/${max}`),
    actionFor(card, true),
  );
  Object.assign(row.dataset, marksOf(card));
  return row;
};

/** The strip above the chat's lines, with the rooms that haven't ended. */
export const funRoomStrip = () => {
  // Made once and put back into the head on each draw, where only their texts change.
  const [count, toggle] = [h('b', { class: 'grow' }), h('span')];
  const head = h('button', { class: 'ch-fun-strip-head', type: 'button' });
  const rows = h('div', { class: 'ch-fun-rows' });
  const el = h('div', { class: 'ch-fun-strip', hidden: true }, head, rows);
  let rooms: FunRoomCard[] = [];
  let expanded = false;
  const draw = () => {
    const { activeRooms, activeRoomsHide, activeRoomsView } = textCatalogue.fun;
    el.hidden = rooms.length === 0;
    // A strip that runs empty also folds up. If it was open with 3 rooms, drops to 0 and then gets
    // 1, it returns folded.
    expanded &&= !el.hidden;
    head.setAttribute('aria-expanded', String(expanded));
    setText(count, activeRooms(rooms.length));
    setText(toggle, expanded ? activeRoomsHide : activeRoomsView);
    fill(head, liveDot(), count, toggle, raw(icon(expanded ? 'up' : 'down')));
    // Rows are built only while the strip is unfolded. Folded, the false leaves the container
    // empty.
    fill(rows, expanded && rooms.map(card => stripRow(card)));
  };
  on(head, 'tap', () => {
    expanded = !expanded;
    draw();
  });
  return {
    el,
    // Where many rooms are open, one or the other changes all the time.
    update: betweenPresses((all: FunRoomCard[], enabled: boolean) => {
      // Switching the feature off empties the list, which hides the strip in `draw`.
      rooms = enabled ? all.filter(isActiveCard) : [];
      draw();
    }),
  };
};
