// What the pass's screen shows: the rewards or the tasks, and the time that is left.
import { moneyChips } from '../../../panels/money-chips.ts';
import { passThemeName } from '../../../panels/pass/words.ts';
import { type PassView, passFocusTier } from '../../../rules/progress/pass.ts';
import type { Shell } from '../../../shell/context.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import {
  clockWords,
  h,
  icon,
  page,
  pop,
  rail,
  raw,
  setText,
  snapshotScroll,
  swap,
  waitingNote,
} from '../../../ui/index.ts';
import { type TickingLine, tasksBody } from './tasks.ts';
import { rewardsBody, type TrackActions } from './track.ts';

const words = textCatalogue.pass;

/** Where the track is scrolled to at first, so that the tier to look at is beside the labels. */
const firstOffset = (scroller: Element, view: PassView) => {
  const cell = scroller.querySelector<HTMLElement>(`.ps-cell[data-tier="${passFocusTier(view)}"]`);
  const labels = scroller.querySelector<HTMLElement>('.ps-label')!;
  return cell ? Math.max(0, Math.round(cell.offsetLeft - labels.offsetWidth - cell.offsetWidth / 2)) : 0;
};

export const passPage = ({ session, router }: Pick<Shell, 'session' | 'router'>, actions: TrackActions) => {
  /** What is drawn. null while there is no pass to show. */
  let view: PassView | null = null;
  /** Where the player has scrolled the track to. It is kept while the season lasts. */
  let trackOffset: number | null = null;
  let clocks: (() => void)[] = [];

  const tabs = rail(
    [
      { label: words.rail.rewards, icon: 'star' },
      { label: words.rail.tasks, icon: 'tasks' },
    ],
    index => draw(view, index > 0 ? 1 : -1),
  );
  const clock = h('span', { class: 'ps-clock kit-pill small', hidden: true });
  const { el, body, setTitle } = page({
    title: words.title,
    rail: tabs,
    head: clock,
    topRight: moneyChips({ session }),
    onBack: () => router.back(),
  });
  el.classList.add('ps-page');
  body.append(waitingNote(textCatalogue.progress.loading));

  const ticking: TickingLine = (until, text) => {
    const line = h('span');
    const write = () => {
      setText(line, text(clockWords(until - session.serverNow())));
    };
    write();
    clocks.push(write);
    return line;
  };

  const placeTrack = () => {
    const scroller = body.querySelector<HTMLElement>('.ps-scroller');
    if (!scroller || !view || !el.isConnected) return;
    // Before the first layout nothing has a width. A covered screen calls again when it is shown.
    if (scroller.clientWidth === 0) return void (el.closest('[hidden]') || requestAnimationFrame(placeTrack));
    trackOffset ??= firstOffset(scroller, view);
    scroller.scrollLeft = trackOffset;
    scroller.onscroll = () => {
      if (scroller.clientWidth > 0) trackOffset = scroller.scrollLeft;
    };
  };

  const draw = (next: PassView | null, direction = 0) => {
    if (!next) return;
    const { theme, season, endsAt, claimable } = next;
    if (season !== view?.season) trackOffset = null;
    view = next;
    clocks = [];
    setTitle(words.title, oneLine([theme && passThemeName(theme.name), words.season(season)]));
    el.classList.toggle('ps-xmas', theme?.id === 'christmas-2027');
    clock.hidden = false;
    clock.replaceChildren(
      raw(icon('clock')),
      h(
        'span',
        { class: 'es-run' },
        words.endsIn,
        ' ',
        ticking(endsAt, time => time),
      ),
    );
    tabs.badge(0, claimable);
    const scrollBack = direction === 0 && snapshotScroll(body, { sel: '[data-list], .ps-col-list' });
    swap(body, tabs.value === 0 ? rewardsBody(next, actions) : tasksBody(next, ticking), direction);
    if (scrollBack) scrollBack();
    placeTrack();
  };

  return {
    el,
    get view() {
      return view;
    },
    draw,
    placeTrack,
    /** Says why there is no pass to show. */
    drawNote(note: Element) {
      view = null;
      body.replaceChildren(note);
    },
    tick() {
      for (const write of clocks) write();
    },
    popAll: (selector: string) => body.querySelectorAll(selector).forEach(pop),
  };
};
