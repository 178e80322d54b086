/*
 * Lists the player's private talks and keeps the list fresh for as long as the visit lasts. A
 * first load, a new private message and a return online all go through the same `load`, which
 * replaces the whole list. Only the newest load may draw, and the scroll position goes back to the
 * caller's `place` when the visit ends.
 */
import type { Cleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { phraseWords } from '../../../panels/chat/words.ts';
import { type ChatPartner, channelKind, type Talk } from '../../../rules/people/chat.ts';
import { nav } from '../../../shell/nav.ts';
import { chat } from '../../../stores/chat/chat.ts';
import { textCatalogue } from '../../../text/index.ts';
import { avatar, button, h, stateNote } from '../../../ui/index.ts';
import { countBadge, failureNote, fill, tappable } from '../parts.ts';
import { whenBackOnline } from './log.ts';

const lastWords = ({ last }: Talk) => {
  const { sentFace, sentSticker } = textCatalogue.chat101;
  // The order matters: text wins over a phrase, and a message with neither counts as a sticker
  // unless it has an emoji.
  if (!last) return '';
  if (last.text) return last.text;
  if (last.phrase) return phraseWords(last.phrase);
  return last.emoji === undefined ? sentSticker : sentFace;
};

/** Everybody with whom the player has talked in private. */
const talksList = (talks: Talk[], onPick: (partner: ChatPartner) => void) => {
  const { emptyPrivate, friends } = textCatalogue.base.chat;
  if (talks.length === 0)
    return stateNote(
      'user',
      emptyPrivate,
      button(friends, { icon: 'friends', onTap: () => nav.open('friends') }),
    );
  const row = (talk: Talk) =>
    h(
      'button',
      { class: 'so-row ch-talk', type: 'button' },
      avatar(talk.with),
      h(
        'span',
        { class: 'so-lines' },
        h('bdi', { class: 'live-ellipsis' }, h('b', null, talk.with.name)),
        h('bdi', { class: 'live-ellipsis small soft' }, lastWords(talk)),
      ),
      countBadge(talk.unread),
    );
  return h(
    'div',
    { class: 'ch-talks' },
    talks.map(talk => tappable(row(talk), () => onPick(talk.with))),
  );
};

/**
 * Shows the talks until `visit` is run, and loads them again when a private line comes. `place` keeps how far they were
 * scrolled for the next visit.
 */
export const showTalks = (
  log: HTMLElement,
  place: { top: number },
  visit: Cleanups,
  open: (partner: ChatPartner) => void,
) => {
  const latest = createLatest();
  let shown: HTMLElement | null = null;
  const load = async () => {
    const mine = latest.begin();
    // When a reload fails, the list already on screen stays. The note with a retry comes only if
    // there was nothing to show.
    const next = await chat.talks().then(
      talks => talksList(talks, open),
      failure => shown ?? failureNote(failure, textCatalogue.progress.failed, load),
    );
    // An answer that comes after the visit or after a newer request is dropped.
    if (visit.done || !mine.isLatest) return;
    const isFirst = shown === null;
    shown = next;
    fill(log, shown);
    if (isFirst) log.scrollTop = place.top;
  };
  visit.add(
    chat.onMessage(message => channelKind(message.channel) === 'private' && void load()),
    () => {
      // Leaving before the first load must not overwrite the kept position.
      if (shown) place.top = log.scrollTop;
    },
  );
  whenBackOnline(visit, load);
  void load();
};
