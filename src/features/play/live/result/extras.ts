import type { PlayerMatchResult } from '../../../../rules/match/results.ts';
import type { SeatPlayer } from '../../../../rules/match/seats.ts';
import type { Relation } from '../../../../rules/people/friends.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { friendsStore } from '../../../../stores/friends.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { art, button, COIN, h, icon, on, onBack, priceWords, raw, takeFocus } from '../../../../ui/index.ts';
import { stadiumName } from '../../../../world/stadium/choice/rooms.ts';
import { type PackOffer, resultFriendAsk, resultOffers } from './hooks.ts';

const mostPacks = 3;

/** With these relations there is nothing left to ask. */
const settled: (Relation | null)[] = ['friend', 'requestedByMe', 'blocked'];

/**
 * The button that asks the rival to be a friend. null for a robot, for a friend, and in a game without friends.
 */
export const friendToggle = (them: SeatPlayer): HTMLElement | null => {
  const ask = resultFriendAsk;
  if (!ask || them.id === null || settled.includes(friendsStore.relationOf(them.id))) return null;
  const toggle = h(
    'button',
    { class: 'cr-friend', type: 'button', 'aria-pressed': 'false' },
    h('i', null, raw(icon('check'))),
    textCatalogue.result101.addFriend(them.name),
  );
  on(toggle, 'tap', async () => {
    if (toggle.matches('.on, .busy')) return;
    toggle.classList.add('busy');
    const asked = await ask(them, toggle).catch(() => false); // The player can try again.
    toggle.classList.remove('busy');
    toggle.classList.toggle('on', asked);
    toggle.setAttribute('aria-pressed', String(asked));
  });
  return toggle;
};

const packCard = ({ art: picture, name, count, price, hot, onBuy }: PackOffer) => {
  const words = textCatalogue.result101;
  const buy = button('', { kind: 'main', size: 'small', price, onTap: onBuy });
  buy.setAttribute('aria-label', priceWords(price));
  return h(
    'div',
    { class: 'cr-pack' },
    hot && h('b', { class: 'cr-hot' }, words.hot),
    art(picture),
    h('span', { class: 'live-ellipsis' }, name),
    h('b', null, words.packCount(count)),
    buy,
  );
};

/** An offer of power-ups, hidden until there is something to offer. */
export const powerUpOffer = (): HTMLElement => {
  const words = textCatalogue.result101;
  const offer = h('div', { class: 'cr-offer', hidden: true });
  const show = (packs: readonly PackOffer[] | null) => {
    if (!packs?.length) return;
    const head = h(
      'p',
      null,
      h(
        'span',
        { class: 'es-run' },
        h('b', { class: 'cr-offer-title' }, words.powerUp),
        ` · ${words.powerUpLine}`,
      ),
    );
    offer.append(head, ...packs.slice(0, mostPacks).map(packCard));
    offer.hidden = false;
  };
  resultOffers?.().then(show, () => {}); // If this fails, the card has no offer.
  return offer;
};

const levelUpCell = (mark: string, title: string, line: string) =>
  h('div', { class: 'cr-lu-cell' }, raw(mark), h('b', null, title), h('small', null, line));

/** Lays the new level over the result's card. The returned function takes it away again. */
export const showLevelUp = (
  card: HTMLElement,
  { to, gold, opened }: NonNullable<PlayerMatchResult['levelUp']>,
) => {
  const words = textCatalogue.result101;
  const dialog = h(
    'div',
    { class: 'cr-lu', role: 'dialog', 'aria-label': words.levelUp },
    h(
      'div',
      { class: 'cr-lu-box' },
      h('h2', null, words.levelUp),
      h('div', { class: 'cr-lu-badge' }, h('b', null, to), h('small', null, words.levelWord)),
      h(
        'div',
        { class: 'cr-lu-cells' },
        gold ? levelUpCell(COIN, words.levelGold(gold), words.levelGoldLine) : null,
        opened && levelUpCell(icon('up'), words.opened(stadiumName(opened)), words.openedLine),
      ),
      button(words.ok, { kind: 'main', icon: 'check', onTap: () => close() }),
    ),
  );
  card.append(dialog);
  const giveFocusBack = takeFocus(dialog);
  const close = () => {
    releaseBack();
    giveFocusBack();
    dialog.remove();
  };
  const releaseBack = onBack(close); // Otherwise going back would close the result, with its rematch.
  playSound('levelUp');
  return close;
};
