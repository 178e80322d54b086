// A room in the chat: its card among the lines, and the strip of those that are going on.
import './chat-cards.css';
import type { ChatLineContext } from '../../../panels/chat/line-context.ts';
import { cancelReasonText, funCardResultText, funResultText } from '../../../panels/fun-words.ts';
import { personName } from '../../../panels/person-name.ts';
import { type FunRoomCard, isActiveCard } from '../../../rules/fun.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { appendChildren, button, type Child, fitName, h, icon, on, raw, tag } from '../../../ui/index.ts';
import type { ChatFunViews } from '../chat/fun-views.ts';
import { asAction, betaTag, funChip, modifierChips, ruleChips, variantChip } from './chips.ts';

type Actions = ChatLineContext['fun'];

const liveDot = () => h('i', { class: 'fun-dot', role: 'img', 'aria-label': textCatalogue.fun.live });

const marksOf = ({ roomId, status, config }: FunRoomCard) => ({
  funRoom: roomId,
  status,
  funVariant: config.variant,
});

export const lastMatchLine = (result: FunRoomCard['result']) =>
  result &&
  h(
    'div',
    { class: 'fun-last' },
    raw(icon('cup')),
    oneLine([textCatalogue.fun.room.lastMatch, funResultText(result)], ': '),
  );

/** For a room that is going on. */
const actionFor = (card: FunRoomCard, actions: Actions, inStrip: boolean) => {
  const words = textCatalogue.fun;
  const { status, count, max, creator } = card;
  const small = { size: 'small' };
  if (status === 'playing') {
    const watch = button(words.watch, {
      ...small,
      icon: 'eye',
      onTap: tapped => actions.onWatch(card, tapped),
    });
    return (creator.id !== null || inStrip) && asAction('watch', watch, creator.id === null);
  }
  if (actions.myRoomId() === card.roomId) {
    return asAction('open', button(words.openRoom, { ...small, onTap: () => actions.onOpenRoom(card) }));
  }
  if (status === 'open' && count < max) {
    return asAction(
      'join',
      button(words.join, { ...small, kind: 'main', onTap: tapped => actions.onJoin(card, tapped) }),
    );
  }
  const starting = status === 'starting' && !inStrip;
  return asAction(
    starting ? 'starting' : 'full',
    button(starting ? words.status.starting : words.full, small),
    true,
  );
};

const footOf = (card: FunRoomCard, actions: Actions): Child => {
  const words = textCatalogue.fun;
  const { status, count, max } = card;
  const meta = (...content: Child[]) => h('span', { class: 'ch-fun-meta' }, content);
  if (status === 'finished') return meta(raw(icon('cup')), funCardResultText(card));
  if (!isActiveCard(card))
    return meta(status === 'expired' ? words.status.expired : cancelReasonText(card.cancelReason));
  return [
    meta(
      status === 'playing' && [liveDot(), words.live],
      h('b', null, `${count}/${max}`),
      status === 'starting' && words.status.starting,
    ),
    actionFor(card, actions, false),
  ];
};

const fill = (element: Element | null, ...content: Child[]) => {
  element!.replaceChildren();
  appendChildren(element!, content);
};

const refill: ChatFunViews['refill'] = (element, card, actions) => {
  const { config, status, result } = card;
  Object.assign(element.dataset, marksOf(card));
  fill(element.querySelector('.ch-fun-kind'), betaTag(), funChip(config.format), variantChip(config.variant));
  fill(
    element.querySelector('.ch-fun-body'),
    h('div', { class: 'fun-chips' }, ruleChips(config, actions.equalStatValue)),
    (status === 'open' || status === 'starting') && lastMatchLine(result),
    h('div', { class: 'ch-fun-foot' }, footOf(card, actions)),
  );
};

const funRoomCard: ChatFunViews['line'] = ({ at }, card, time, actions) => {
  const { creator } = card;
  const who = h('button', { type: 'button' }, personName(creator));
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
  on(who, 'tap', () => actions.onCreatorTap(creator));
  refill(element, card, actions);
  return element;
};

const stripRow = (card: FunRoomCard, actions: Actions) => {
  const { config, creator, status, count, max } = card;
  const row = h(
    'div',
    { class: 'ch-fun-row' },
    funChip(config.format),
    variantChip(config.variant),
    modifierChips(config, false),
    fitName(h('bdi', { class: 'grow live-ellipsis' }, creator.name), creator.name),
    status === 'playing' ? liveDot() : h('b', null, `${count}/${max}`),
    actionFor(card, actions, true),
  );
  Object.assign(row.dataset, marksOf(card));
  return row;
};

const funRoomStrip: ChatFunViews['strip'] = actions => {
  const head = h('button', { class: 'ch-fun-strip-head', type: 'button' });
  const rows = h('div', { class: 'ch-fun-rows' });
  const el = h('div', { class: 'ch-fun-strip', hidden: true }, head, rows);
  let rooms: FunRoomCard[] = [];
  let expanded = false;
  const draw = () => {
    const { activeRooms, activeRoomsHide, activeRoomsView } = textCatalogue.fun;
    el.hidden = rooms.length === 0;
    expanded &&= !el.hidden;
    head.setAttribute('aria-expanded', String(expanded));
    fill(
      head,
      liveDot(),
      h('b', { class: 'grow' }, activeRooms(rooms.length)),
      expanded ? activeRoomsHide : activeRoomsView,
      raw(icon(expanded ? 'up' : 'down')),
    );
    fill(rows, expanded && rooms.map(card => stripRow(card, actions)));
  };
  on(head, 'tap', () => {
    expanded = !expanded;
    draw();
  });
  return {
    el,
    update(all, enabled) {
      rooms = enabled ? all.filter(isActiveCard) : [];
      draw();
    },
  };
};

export const chatFunViews: ChatFunViews = { line: funRoomCard, refill, strip: funRoomStrip };
