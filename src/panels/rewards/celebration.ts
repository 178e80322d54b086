// The show after a reward was collected. A more valuable reward gets a richer one.
import './celebration.css';
import { itemIconBox } from '../../items/pictures/box.ts';
import type { Reward } from '../../rules/money/rewards.ts';
import { playSound } from '../../sound/sounds.ts';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/element.ts';
import { takeFocus } from '../../ui/focus.ts';
import { onBack } from '../../ui/layers/back.ts';
import { clickShield, on } from '../../ui/taps.ts';
import { onPageOpen } from '../../ui/top-screen.ts';
import { button } from '../../ui/widgets/button.ts';
import { prizeCards } from './cards.ts';
import type { ItemNamer } from './lines.ts';
import { giftArt } from './pictures.ts';

/**
 * The number of motes that fly out around the gift, by the reward's quality.
 */
const motesOf = { plain: 6, good: 8, rare: 12, top: 14 };
/** Taps on the background are ignored at first, as the tap that collected the reward may still arrive. */
const earlyScrimMs = 450;
/**
 * How long the element stays in the page after closing, so that the style for `out` has time to
 * show.
 */
const fadeMs = 140;

/**
 * Tests from the most valuable down, and the first match wins: 100 cash is 'rare' and 99 is
 * 'good'. Parts that aren't read here, such as gold, keys or xp, leave a reward 'plain' when it
 * holds nothing else.
 */
export const rewardQuality = ({ items = [], boxes = [], cash = 0, coupons = 0, chips = 0 }: Reward) => {
  const precious = items.some(
    ({ item, tier }) =>
      tier === 'legend' || tier === 'captain' || item === 'armband' || item.startsWith('col-'),
  );
  if (precious || boxes.some(({ colour }) => colour === 'red' || colour === 'yellow')) return 'top';
  if (items.length > 0 || boxes.length > 0 || cash >= 100) return 'rare';
  return cash > 0 || coupons > 0 || chips > 0 ? 'good' : 'plain';
};

/**
 * Spreads the motes evenly around the circle and varies speed and reach in a cycle of three.
 * Number 4 of 6 gets 240deg, 0.90s and 5.55em.
 */
const mote = (index: number, count: number) =>
  h('i', {
    class: 'pg-mote',
    style: {
      '--angle': `${Math.round((index * 360) / count)}deg`,
      '--seconds': `${(0.72 + (index % 3) * 0.18).toFixed(2)}s`,
      '--radius': `${(4.4 + (index % 3) * 1.15).toFixed(2)}em`,
    },
  });

/**
 * The one show that is open, or null. It is also how a handle knows whether it is still the
 * current one.
 */
let open: { close(): void } | null = null;

export const closeCelebration = () => open?.close();

export type CelebrationSpec = { reward: Reward; source?: string; itemName?: ItemNamer };

export const celebrateReward = ({ reward, source, itemName }: CelebrationSpec) => {
  // Ends the former show first, so that its back handler, page watcher and focus are released
  // before the new ones are set up.
  closeCelebration();
  const words = textCatalogue.progressTexts.celebrate;
  const quality = rewardQuality(reward);
  const cards = prizeCards(reward, { itemName, animate: true });
  // For taps only. Closing by the back handler or by another screen goes straight to handle.close,
  // without the click shield.
  const dismiss = () => {
    handle.close();
    clickShield();
  };
  const ok = button(words.ok, { kind: 'main', size: 'wide', icon: 'check', onTap: dismiss });
  const scrim = h('div', { class: 'pg-party-scrim' });
  const motes = motesOf[quality];
  const el = h(
    'div',
    { class: `ui pg-party q-${quality}`, role: 'dialog', 'aria-modal': 'true', 'aria-label': words.title },
    scrim,
    h(
      'div',
      { class: 'pg-party-stage' },
      h(
        'div',
        { class: 'pg-party-hero' },
        h('i', { class: 'pg-rays' }),
        Array.from({ length: motes }, (_, index) => mote(index, motes)),
        itemIconBox(giftArt, { cls: 'pg-party-gift', loading: 'eager' }),
      ),
      h('h2', { class: 'pg-party-title' }, words.title),
      h(
        'div',
        { class: 'pg-party-cards', 'data-count': cards.length > 2 ? 'many' : Math.max(1, cards.length) },
        cards,
      ),
      h(
        'div',
        { class: 'pg-party-foot' },
        source && h('span', { class: 'soft small' }, words.from(source)),
        ok,
      ),
    ),
  );

  let settle = () => {};
  // A promise runs its function at once, so `settle` is the real one before anything can call
  // close.
  const closed = new Promise<void>(resolve => {
    settle = resolve;
  });
  const handle = {
    el,
    closed,
    close() {
      // Makes a second call harmless and keeps an old handle from closing a newer show.
      if (open !== handle) return;
      // Cleared before the clean-up, so that a call of close from within one of the next steps
      // ends at the check above.
      open = null;
      releaseBack();
      stopWatching();
      giveFocusBack();
      el.classList.add('out');
      setTimeout(() => el.remove(), fadeMs);
      // `closed` resolves as soon as the show is dismissed, while the element is still fading out.
      settle();
    },
  };
  // The method can be passed on its own because it refers to `handle` and not to `this`.
  const releaseBack = onBack(handle.close);
  // The show closes when another screen opens, such as a match that has begun.
  const stopWatching = onPageOpen(handle.close);
  const openedAt = performance.now();
  // A tap after 300 ms is ignored and one after 500 ms closes the show. The button has no such
  // delay.
  on(scrim, 'tap', () => performance.now() - openedAt > earlyScrimMs && dismiss());
  open = handle;
  // Must come before the focus is moved, as an element outside the document can't take it.
  document.body.append(el);
  const giveFocusBack = takeFocus(el);
  ok.focus({ preventScroll: true, focusVisible: false } as FocusOptions);
  playSound('levelUp');
  return handle;
};
