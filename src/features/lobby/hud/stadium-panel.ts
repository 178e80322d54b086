/*
 * Builds the lobby's stadium button and the count of players beside it. The elements are made
 * once, and draw fills them from the stadium's entry. Without an entry the button invites the
 * player to pick a stadium, and the count is hidden.
 */
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { h, icon, priceTag, raw, setText } from '../../../ui/index.ts';
import { label, opener } from './parts.ts';

/** Where the player is, what a match costs there, and how many players are there. */
export const stadiumPanel = () => {
  const [word, name, fee, count] = [h('small'), h('b'), h('span', { class: 'lb-fee' }), h('b')];
  const feeWord = h('small');
  const panel = opener(
    'stadiums',
    'lb-stadium lb-panel',
    h('span', { class: 'lb-mark' }, raw(icon('shield'))),
    h('span', { class: 'lb-stadium-words' }, word, name),
    fee,
    raw(icon('right')),
  );
  const here = h('div', { class: 'lb-here', role: 'img' }, raw(icon('friends')), count, h('i'));
  return {
    el: h('div', { class: 'lb-place' }, panel, here),
    draw(entry: StadiumEntry | null, online: boolean) {
      const words = textCatalogue.lobbyHome;
      panel.setAttribute('aria-label', words.stadium);
      setText(word, words.stadium);
      setText(name, entry ? translateName(entry.name) : words.stadiumPick);
      // A fee of 0 is a number too and stays in view; only a missing one is hidden.
      fee.hidden = typeof entry?.feeNow !== 'number';
      fee.replaceChildren(priceTag({ gold: entry?.feeNow }), feeWord);
      setText(feeWord, words.aMatch);
      // The player counts as well, so an entry with 0 online shows 1.
      const people = Math.max(1, entry?.online ?? 0);
      here.hidden = !online || !entry;
      count.textContent = String(people);
      label(here, words.here(people));
    },
  };
};
