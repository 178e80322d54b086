/*
 * Shows the boss competition as a card of the next opponent or as the whole ladder, beside a stage
 * with the boss or a cup. What is drawn comes from the shared boss store, whose changes call
 * `draw`, while `mode` and `centred` are kept here for one visit. Mounting draws what the store
 * already holds, and `shown` then starts the figure and a fresh load.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { sizeWithHat } from '../../../items/subjects/borrowed.ts';
import { ensureItemCatalogue } from '../../../panels/rewards/names.ts';
import { TROPHY_KINDS } from '../../../panels/trophies.ts';
import { bossLadderSteps } from '../../../rules/competitions/boss.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { bossStore, isBossLadderDone } from '../../../stores/boss.ts';
import { textCatalogue } from '../../../text/index.ts';
import { prefetchStadiumPack } from '../../../world/stadium/choice/gate.ts';
import { competitionPage } from '../frame/page.ts';
import { rowStage } from '../frame/stage.ts';
import { challengeBoss } from './challenge.ts';
import { cardView, ladderView } from './views.ts';

const slayerCup = TROPHY_KINDS.find(({ id }) => id === 'boss')!.model;

export const bossScreen = (game: AppContext): Screen => {
  const { api, nav, router, row } = game;
  const cleanups = createCleanups();
  let mode: 'card' | 'ladder' = 'card';
  /** Whether the ladder has been scrolled to the next opponent. Then it stays where the player scrolls it. */
  let centred = false;

  const onBack = () => {
    // A finished ladder is drawn in either mode, so going back to the card would change nothing
    // and Back leaves at once.
    if (mode === 'card' || bossStore.view?.kind === 'done') return router.back();
    mode = 'card';
    draw(-1);
  };
  const page = competitionPage(game, { label: textCatalogue.boss101.challengeOf, cls: 'bs-page', onBack });
  const figure = rowStage(game, page.box, row.boss, sizeWithHat(row.boss.root));

  let cupShown = false;
  /** Shows the next boss, or a cup once all of them are beaten. */
  const showFigure = () => {
    // Remembers which figure is on stage, so a store change swaps it only when the ladder's
    // finished state differs.
    cupShown = isBossLadderDone();
    void figure.show(cupShown ? slayerCup : undefined);
  };

  const centreLadder = () => {
    const path = page.el.querySelector<HTMLElement>('.bs-path');
    const tile = path?.querySelector<HTMLElement>('.now') ?? path?.querySelector<HTMLElement>('.last');
    // The single centring is spent only once the full ladder is loaded. The first draw after
    // opening may have just one tile, and centring on that would leave the real ladder unscrolled.
    if (centred || !path || !tile || !bossStore.ladder) return;
    centred = true;
    // A 100 wide tile at 500 in a 400 wide path gives 500 - 150 = 350, its middle. A tile at 0
    // gives -150, which is raised to 0.
    path.scrollLeft = Math.max(0, tile.offsetLeft - (path.clientWidth - tile.offsetWidth) / 2);
  };

  const openLadder = async () => {
    mode = 'ladder';
    centred = false;
    // Slides over at once with the steps known so far, then draws again in place when the ladder
    // has arrived.
    draw(1);
    await bossStore.loadLadder(api);
    draw();
  };

  const draw = (slide = 0) => {
    const { view, ladder } = bossStore;
    // Loads may finish after the screen is gone, and they all end in this function.
    if (cleanups.done) return;
    Object.assign(page.el.dataset, { kind: view?.kind ?? 'loading', mode });
    if (!view) return;
    prefetchStadiumPack(view.match.stadium);
    // Without a loaded ladder the next boss is the only step known, and for the coach or a
    // finished ladder there is none.
    const steps = ladder?.steps ?? (view.kind === 'boss' ? [view.boss] : []);
    const rows = bossLadderSteps(view, steps);
    // The ladder's length tells which boss is the last, because `rows` may have only the next one.
    for (const known of rows) known.last = known.step === view.of;
    const challenge = (button: HTMLElement) => challengeBoss(game, button);
    const whole = mode === 'ladder' || view.kind === 'done';
    const content = () =>
      whole ? ladderView(view, rows, steps, challenge) : cardView(view, rows, challenge, openLadder);
    page.showChanged([whole, view, ladder], content, slide);
    centreLadder();
  };

  const load = async () => {
    // Passes itself on as the way to try again, and stays quiet if the screen was closed
    // meanwhile.
    if (!(await bossStore.load(api)) && !cleanups.done) page.showFailed(load);
  };

  return {
    id: 'boss',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        bossStore.onChange(() => {
          draw();
          if (router.current === 'boss' && cupShown !== isBossLadderDone()) showFigure();
        }),
        figure.close,
      );
      host.append(page.el);
      draw();
      // Asks again when the player is back after a lost connection.
      cleanups.add(nav.onSession(me => me && bossStore.loadLadder(api).then(() => draw())));
      // Prize titles need the item catalogue, so the page is drawn again once it is there.
      void ensureItemCatalogue().then(() => draw());
      return cleanups.run;
    },
    shown() {
      showFigure();
      void load();
    },
  };
};
