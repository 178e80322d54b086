/*
 * Makes and fills the elements of the fun modes, while the HUD that owns them decides where they
 * stand. The crossbar tag and the shot's speed appear for a time, each with a timer of its own,
 * and `clear` cuts both short. The rest follows the team: `drawTeam` rewrites all of it at each
 * call, and it stays until the next one. `end` takes away the timed ones and what belongs to the
 * sideline.
 */
import './fun-tags.css';
import { textCatalogue } from '../../text/index.ts';
import { h, icon, on, raw } from '../../ui/index.ts';
import { forAWhile, restart } from './for-a-while.ts';
import type { HudTeam } from './state.ts';

const overdriveClass = 'es-anim-overdrive';

/** What only the fun modes show: bonuses, the ball's speed, who plays in a team, and the watchers' camera. */
export class FunTags {
  readonly crossbarTag = h('div', {
    class: 'fh-crossbar-tag',
    role: 'status',
    'data-fun-crossbar-tag': true,
    hidden: true,
  });
  readonly speedPop = h('div', {
    class: 'fh-speed-pop',
    role: 'status',
    'data-fun-speed': true,
    hidden: true,
  });
  readonly watchBanner = h('div', {
    class: 'fh-watch-banner',
    'data-fun-watch-banner': true,
    hidden: true,
  });
  readonly activePair = h('div', { class: 'fh-active-pair', hidden: true });
  readonly soloBanner = h('div', { class: 'fh-solo-banner', 'data-fun-solo': true, hidden: true });
  readonly watchCamera = h('button', {
    class: 'fh-watch-cam',
    type: 'button',
    'data-act': 'watch-cam',
    hidden: true,
  });
  private readonly crossbarTime = forAWhile(this.crossbarTag);
  private readonly speedTime = forAWhile(this.speedPop);
  private onCamera: (() => void) | undefined;

  constructor() {
    // The tap is wired once and looks up the callback when it happens, so `drawTeam` can exchange
    // it without a second listener. With nobody on the sideline there is no callback, and a tap
    // does nothing.
    on(this.watchCamera, 'tap', () => this.onCamera?.());
  }

  showCrossbarTag(text: string = textCatalogue.fun.hud.badge.crossbar2x, ms = 1400) {
    this.crossbarTag.replaceChildren(raw(icon('fire')), h('b', null, text));
    restart(this.crossbarTag, overdriveClass);
    this.crossbarTime.show(ms);
  }

  showShotSpeed(kmh: number, overdrive = false, ms = 1250) {
    // A speed that is NaN, infinite, zero or negative is dropped, and a speed already on the
    // screen keeps its time.
    if (!Number.isFinite(kmh) || kmh <= 0) return;
    const rounded = Math.round(kmh);
    const words = textCatalogue.fun.hud;
    this.speedPop.replaceChildren(
      ...(overdrive ? [h('span', { class: 'fh-speed-kicker' }, words.overdrive)] : []),
      h(
        'span',
        { class: 'fh-speed-line' },
        raw(icon('bolt')),
        h('b', { class: 'fh-speed-num' }, rounded),
        h('span', null, words.kmh),
      ),
    );
    this.speedPop.classList.toggle('overdrive', overdrive);
    // The element is used for each shot, so a plain shot has to shed the animation class that an
    // overdrive one left on it.
    this.speedPop.classList.remove(overdriveClass);
    if (overdrive) restart(this.speedPop, overdriveClass);
    this.speedPop.dataset.kmh = String(rounded);
    this.speedPop.dataset.overdrive = overdrive ? '1' : '0';
    this.speedTime.show(ms);
  }

  drawTeam({ shooter, keeper, sideline, solo }: HudTeam) {
    const { activeShooter, activeKeeper, watchCamera } = textCatalogue.fun.hud;
    // A missing or empty name gives no chip. The filter removes what is left in its place, and
    // without chips the pair is hidden.
    const chips = [
      shooter && h('span', { class: 'fh-active-chip shoot' }, activeShooter(shooter)),
      keeper && h('span', { class: 'fh-active-chip keep' }, activeKeeper(keeper)),
    ].filter(chip => chip instanceof HTMLElement);
    this.activePair.replaceChildren(...chips);
    this.activePair.hidden = chips.length === 0;

    this.watchBanner.textContent = sideline?.text ?? '';
    this.watchBanner.hidden = !sideline;
    this.watchCamera.hidden = !sideline;
    this.onCamera = sideline?.onCamera;
    if (sideline)
      this.watchCamera.replaceChildren(raw(icon('tv')), h('span', null, watchCamera(sideline.camera)));

    this.soloBanner.textContent = solo ?? '';
    this.soloBanner.hidden = !solo;
  }

  end() {
    this.watchCamera.hidden = true;
    this.watchBanner.hidden = true;
    this.clear();
  }

  clear() {
    this.crossbarTime.hide();
    this.speedTime.hide();
  }
}
