import { phraseWords } from '../../../panels/chat/words.ts';
import type { ChatPartner, Talk } from '../../../rules/people/chat.ts';
import { nav } from '../../../shell/nav.ts';
import { textCatalogue } from '../../../text/index.ts';
import { avatar, button, h, stateNote } from '../../../ui/index.ts';
import { countBadge, tappable } from '../parts.ts';

const lastWords = ({ last }: Talk) => {
  const { sentFace, sentSticker } = textCatalogue.chat101;
  if (!last) return '';
  if (last.text) return last.text;
  if (last.phrase) return phraseWords(last.phrase);
  return last.emoji === undefined ? sentSticker : sentFace;
};

/** Everybody with whom the player has talked in private. */
export const talksList = (talks: Talk[], onPick: (partner: ChatPartner) => void) => {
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
