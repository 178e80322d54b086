// Shows how the prize of a won Legend Match was drawn. The prize is in the locker already.
import './legend.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { clamp } from '../../../base/numbers.ts';
import { wait } from '../../../base/wait.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { itemArt, offerArt } from '../../../panels/rewards/pictures.ts';
import { wearWonCopy } from '../../../panels/rewards/won-dialog.ts';
import type { LegendExtra, LegendView } from '../../../rules/competitions/legend.ts';
import type { RewardItem } from '../../../rules/money/rewards.ts';
import { type ChancePlace, lightSequence, lightStepTimes } from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { loadLocker, shopState } from '../../../stores/locker.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { appendChildren, busy, button, h, motionOn, toast } from '../../../ui/index.ts';
import { bold, div, prose, small, span } from '../frame/parts.ts';
import { findWonCopy, wheelKinds, wheelPlaceKind } from './rules.ts';

/**
 * Without `final` the line that names the won final is left out, and without `laurel` the line
 * about it.
 */
type Win = { wheel: NonNullable<LegendExtra['wheel']>; laurel?: number; final?: LegendView['final'] };

const words = textCatalogue.legend101.wheel;
const kindLetters = { armband: 'C', legend: 'L', plain: 'S', pack: '★' };

/**
 * Whatever is neither an armband nor a lucky bag counts as a shirt, so a new kind of prize that
 * isn't one has to be excluded here.
 */
const isShirt = ({ item }: RewardItem) => item !== 'armband' && item !== 'luckybag';

/**
 * Follows the order of `wheelKinds` and leaves out kinds that have no place on this wheel.
 */
const kindsList = (places: readonly ChancePlace[]) =>
  wheelKinds.map(kind => {
    const count = places.filter(place => wheelPlaceKind(place) === kind).length;
    if (count === 0) return null;
    const about = div('col', bold(words[`${kind}Kind`](count)), small(words[`${kind}Line`]));
    return div('lg-kind', span(`lg-letter ${kind}`, kindLetters[kind]), about);
  });

/**
 * Gives false for a prize without a number, which the callers pass on as a child to be skipped. A
 * number 0 would still be shown.
 */
const numberOf = ({ number }: RewardItem) => number !== undefined && bold(words.number(number));

const prizeName = (prize: RewardItem) => {
  if (!isShirt(prize)) return prize.item === 'armband' ? words.armbandName : words.packName;
  return { plain: words.tierPlain, legend: words.tierLegend, captain: words.tierCaptain }[
    prize.tier ?? 'plain'
  ];
};

/**
 * The draw is settled before this screen opens: `wheel.place` says where the light stops and
 * `wheel.reward` what was won. The spin only leads up to that place, and both buttons stay
 * disabled until `stopOn` has run.
 */
export const legendWheelScreen = (
  { api, router, nav, session }: Shell,
  { wheel, laurel, final }: Win,
): Screen => ({
  id: 'legendWheel',
  backdrop: 'blur',
  chat: false,
  mount(host) {
    const cleanups = createCleanups();
    const { places } = wheel;
    const prize = wheel.reward.items?.at(0);
    // `putOn` calls this after waiting for the server, when the player may have gone elsewhere.
    // Without the check, `back` would then close a different screen.
    const close = () => {
      if (router.current === 'legendWheel') router.back();
    };

    const putOn = async (shirt: RewardItem, pressed: HTMLElement) => {
      const worn = await busy(pressed, async () => {
        // The copy named by the server comes first. The locker is loaded and searched only without
        // it, and if no copy is found there, the answer is false.
        const copy = wheel.copy ?? findWonCopy((await loadLocker(api)).copies, shirt)?.id;
        return copy !== undefined && wearWonCopy(api, copy);
      });
      // The screen closes whether or not the shirt was put on; only the toast depends on it.
      if (worn.ok && worn.value) toast(words.worn, 'good');
      close();
    };
    const mainAction = () => {
      // A wheel without a prize gets this button too, but `stopOn` keeps it disabled.
      if (!prize || isShirt(prize))
        return button(words.putOn, {
          kind: 'main',
          icon: 'shirt',
          onTap: pressed => prize && putOn(prize, pressed),
        });
      const onTap = () => {
        // Goes back before the locker opens. The other way round, the current screen could already
        // be a different one, and `close` would do nothing.
        close();
        nav.open('locker', { item: prize.item });
      };
      return prize.item === 'armband'
        ? button(words.useArmband, { kind: 'main', icon: 'check', onTap })
        : button(words.openLucky, { kind: 'main', icon: 'gift', onTap });
    };

    const [main, collect] = [mainAction(), button(words.collect, { icon: 'check', onTap: close })];
    main.disabled = true;
    collect.disabled = true;
    const hub = div('lg-hub', span('tr-banner', '?'));
    // Spreads the places evenly around the ring: with 8 places, the one at index 2 is turned by 90
    // degrees.
    const bubbles = places.map((place, index) =>
      h(
        'div',
        {
          class: `lg-bubble ${wheelPlaceKind(place)}`,
          style: { '--turn': `${(360 * index) / places.length}deg` },
        },
        artElement(offerArt('chip', place)),
      ),
    );
    const block = div(
      'ui-panel lg-wheel spinning',
      h('h2', { class: 'tr-banner' }, words.title),
      final && small(words.won(translateName(final.title), final.year)),
      div(
        'lg-wheel-row',
        div('tr-card', bold(words.freeTitle), prose(words.freeText, 'soft small')),
        div('lg-ring', bubbles, hub),
        div('col', div('tr-card', kindsList(places)), div('lg-actions', main, collect)),
      ),
      laurel !== undefined && span('yellow small', words.laurel(laurel)),
    );

    // Switches the other bubbles off in the same pass, so at most one is lit.
    const light = (lit: number) => {
      for (const [index, bubble] of bubbles.entries()) bubble.classList.toggle('lit', index === lit);
    };
    const stopOn = (target: number) => {
      const bubble = bubbles[target];
      light(target);
      bubble.classList.add('won');
      // A shirt place shows its offer picture while the light runs, and the shirt that was really
      // won only now.
      if (prize && isShirt(prize)) bubble.replaceChildren(artElement(itemArt(prize.item)));
      if (prize) appendChildren(bubble, [isShirt(prize) ? numberOf(prize) : bold(`×${prize.count ?? 1}`)]);
      hub.replaceChildren(span('tr-banner', words.stop));
      if (prize) appendChildren(hub, [numberOf(prize), span('', prizeName(prize))]);
      block.classList.replace('spinning', 'stopped');
      main.disabled = !prize;
      collect.disabled = false;
      playSound('levelUp');
      shopState.dropLocker();
      session.refreshMe().catch(() => {}); // If this fails, the lobby asks again.
    };
    const spin = async () => {
      // Keeps a place outside the ring from pointing at a bubble that doesn't exist: with 8
      // places, 9 becomes 7.
      const target = clamp(wheel.place, 0, places.length - 1);
      // With motion turned off there are no steps to light, and the result follows directly.
      const steps = motionOn() ? lightSequence(-1, target, places.length) : [];
      playSound('wheel');
      for (const [step, ms] of lightStepTimes(steps.length).entries()) {
        light(steps[step]);
        await wait(ms);
        // The screen may have been closed during the wait. Going on would play the final sound and
        // refresh the player for a wheel that is gone.
        if (cleanups.done) return;
      }
      stopOn(target);
    };

    host.append(div('tr-centred', block));
    void spin();
    return cleanups.run;
  },
});
