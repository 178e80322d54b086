import '../sheets.css';
import '../../../panels/rewards/rewards.css';
import './pass.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { itemIconBox } from '../../../items/pictures/box.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { moneyChips } from '../../../panels/money-chips.ts';
import { passThemeName } from '../../../panels/pass/words.ts';
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import { ensureItemCatalogue } from '../../../panels/rewards/names.ts';
import { unlockPop } from '../../../panels/unlock-pop.ts';
import { isStarItem, type PassReward, type PassView, passFocusTier } from '../../../rules/progress/pass.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { loadLocker, shopState } from '../../../stores/locker.ts';
import { loadPassView, peekPassView, storePassView } from '../../../stores/pass.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import {
  buyWithRequestId,
  clockWords,
  h,
  icon,
  page,
  pop,
  RequestIds,
  rail,
  raw,
  snapshotScroll,
  stateNote,
  swap,
  toast,
  waitingNote,
} from '../../../ui/index.ts';
import { dayTurnMs, wasOutdated } from '../shared.ts';
import { confirmPurchase } from './buy.ts';
import { passItemAbout, passItemName, passRewardWords } from './names.ts';
import { type TickingLine, tasksBody } from './tasks.ts';
import { rewardsBody, type TrackActions } from './track.ts';
import { type PassTryArgs, passTryScreen } from './try-on.ts';

const words = textCatalogue.pass;

const tryArgsOf = (view: PassView, item: string, line: string): PassTryArgs => {
  const { kit, items } = view;
  const known = items.find(({ id }) => id === item);
  const args = { item, line, name: passItemName(view, item), about: known && passItemAbout(known) };
  if (!kit?.parts.includes(item)) return args;
  const names = kit.parts.map(part => passItemName(view, part));
  return { ...args, kit: { name: localItemName(kit), parts: kit.parts, names, about: passItemAbout(kit) } };
};

export const passScreen = (game: AppContext): Screen => {
  let placeTrack = () => {};
  return {
    id: 'pass',
    backdrop: 'blur',
    shown: () => placeTrack(),
    mount(host) {
      const { api, session, router } = game;
      const cleanups = createCleanups();
      const ids = new RequestIds(api);
      let view: PassView | null = null;
      let trackOffset: number | null = null;
      let clocks: (() => void)[] = [];
      let lookAgainAt = 0;

      const sides = rail(
        [
          { label: words.rail.rewards, icon: 'star' },
          { label: words.rail.tasks, icon: 'tasks' },
        ],
        index => draw(index > 0 ? 1 : -1),
      );
      const clock = h('span', { class: 'ps-clock kit-pill small', hidden: true });
      const { el, body, setTitle } = page({
        title: words.title,
        rail: sides,
        head: clock,
        topRight: moneyChips({ session }),
        onBack: () => router.back(),
      });

      const live: TickingLine = (until, text) => {
        const line = h('span');
        const write = () => {
          line.textContent = text(clockWords(until - session.serverNow()));
        };
        write();
        clocks.push(write);
        return line;
      };

      placeTrack = () => {
        const scroller = body.querySelector<HTMLElement>('.ps-scroller');
        if (!scroller || !view || cleanups.done) return;
        if (scroller.clientWidth === 0) return void (host.hidden || requestAnimationFrame(placeTrack));
        const cell = scroller.querySelector<HTMLElement>(`.ps-cell[data-tier="${passFocusTier(view)}"]`);
        const labels = scroller.querySelector<HTMLElement>('.ps-label')!;
        trackOffset ??= cell
          ? Math.max(0, Math.round(cell.offsetLeft - labels.offsetWidth - cell.offsetWidth / 2))
          : 0;
        scroller.scrollLeft = trackOffset;
        scroller.onscroll = () => {
          if (scroller.clientWidth > 0) trackOffset = scroller.scrollLeft;
        };
      };

      const draw = (direction = 0) => {
        if (!view) return;
        const { theme, season, endsAt, claimable } = view;
        clocks = [];
        setTitle(words.title, oneLine([theme && passThemeName(theme.name), words.season(season)]));
        el.classList.toggle('ps-xmas', theme?.id === 'christmas-2027');
        clock.hidden = false;
        clock.replaceChildren(
          raw(icon('clock')),
          live(endsAt, time => oneLine([words.endsIn, time], ' ')),
        );
        sides.badge(0, claimable);
        const scrollBack = direction === 0 && snapshotScroll(body, { sel: '[data-list], .ps-col-list' });
        swap(body, sides.value === 0 ? rewardsBody(view, actions) : tasksBody(view, live), direction);
        if (scrollBack) scrollBack();
        placeTrack();
      };

      const take = (next: PassView) => {
        if (cleanups.done) return;
        if (!next.on) {
          view = null;
          return body.replaceChildren(stateNote('lock', words.off));
        }
        if (next.season !== view?.season) trackOffset = null;
        view = next;
        draw();
      };

      const load = (force = false) =>
        loadPassView(api, { force }).then(
          take,
          () => view || body.replaceChildren(stateNote('signal', textCatalogue.ui.failed)),
        );

      /** Stores the answer even if this screen has been closed, so that the next one starts with it. */
      const takeAnswer = (pass: PassView) => {
        invalidateCaches(api, 'shop:');
        storePassView(api, pass);
        take(pass);
      };

      const popAll = (selector: string) => body.querySelectorAll(selector).forEach(pop);

      const announce = (pass: PassView, got: PassReward[]) => {
        const star = got.find(isStarItem);
        if (star) {
          const art = itemIconBox(star.item, { cls: 'ps-pop-art', loading: 'eager' });
          void unlockPop(el, {
            art,
            title: words.popNew,
            name: passItemName(pass, star.item),
            line: words.starOnly,
          });
        } else if (got.length > 0) toast(words.got(oneLine(passRewardWords(pass, got), ', ')), 'good');
      };

      const actions: TrackActions = {
        async claim(tapped, tier, side) {
          const result = await buyWithRequestId(
            { ids, key: `${tier}:${side}`, button: tapped, session },
            requestId => api.call('POST /pass/claim', { body: { tier, side, requestId } }),
          );
          if (!result.ok) return void (wasOutdated(result) && load(true));
          const { got, pass } = result.value;
          takeAnswer(pass);
          if (got.some(({ kind }) => kind === 'item' || kind === 'box')) {
            shopState.dropLocker();
            loadLocker(api, { force: true }).catch(() => {}); // It is loaded anew when it opens.
          }
          if (cleanups.done) return;
          popAll(`.ps-cell[data-tier="${tier}"][data-side="${side}"]`);
          announce(pass, got);
        },

        async buy(tapped) {
          if (!view || view.paid || !(await confirmPurchase(view, session.me?.wallet?.cash)) || cleanups.done)
            return;
          const result = await buyWithRequestId({ ids, key: 'buy', button: tapped, session }, requestId =>
            api.call('POST /pass/buy', { body: { requestId } }),
          );
          if (!result.ok) return void (wasOutdated(result) && load(true));
          const { theme } = result.value.pass;
          takeAnswer(result.value.pass);
          popAll('.ps-cell.paid.ready');
          const name = oneLine([words.title, theme && passThemeName(theme.name)]);
          const art = passBadgeImage(theme?.id ?? null, 'ps-pop-art');
          void unlockPop(el, { art, title: words.popBought, name, line: words.boughtToast });
        },

        tryOn(item, tier, side) {
          const line = oneLine([words.tier(tier), side === 'free' ? words.free : words.paidSide]);
          router.go(passTryScreen(game, tryArgsOf(view!, item, line)));
        },
      };

      /** Loads the pass again after midnight: tasks change, and a week, the sale or the season may end. */
      const followTheDay = () => {
        const now = session.serverNow();
        if (!view || now < view.daily.endsAt || now < lookAgainAt) return;
        lookAgainAt = now + dayTurnMs;
        void load(true);
      };

      el.classList.add('ps-page');
      body.append(waitingNote(textCatalogue.progress.loading));
      host.append(el);
      cleanups.every(1000, () => {
        for (const write of clocks) write();
        followTheDay();
      });
      void ensureItemCatalogue().then(() => cleanups.done || draw());
      const fresh = peekPassView(api);
      if (fresh) take(fresh);
      else void load();
      return cleanups.run;
    },
  };
};
