/*
 * Shows the choice of robots as page cards with 3D figures standing on them. Mounting builds the
 * page and takes hold of the practice stadium; each showing redraws the cards, adds the figures to
 * the scene and starts the frame loop. Hiding stops the loop and removes the figures but keeps the
 * camera and stadium, which are released on unmount. Playing a card stores its robot in the
 * settings before the match screen opens.
 */
import { robotPreset, robotPresets } from '../../../match/practice/robots.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { backTab, h, pill } from '../../../ui/index.ts';
import { holdTitleCamera } from '../../../world/camera/menu-camera.ts';
import { practiceMatchScreen } from './match-screen.ts';
import { robotCard } from './robot-card.ts';
import { hideCrowd, RobotsScene } from './robots-scene.ts';
import { holdPracticeStadium } from './stadium-hold.ts';

/** Three robots to choose from, each standing on the card that tells what it can do. */
export const practiceRobotsScreen = (game: AppContext): Screen => {
  let handlers = { shown: () => {}, hidden: () => {} };
  return {
    id: 'practice',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      const screen = mountRobots(game, host);
      handlers = screen;
      return screen.unmount;
    },
    shown: () => handlers.shown(),
    hidden: () => handlers.hidden(),
  };
};

const mountRobots = (game: AppContext, host: HTMLElement) => {
  const { prefs, router, scene, show, onFrame } = game;
  const { practice, ui } = textCatalogue;
  const robots = new RobotsScene(game);
  const releaseStadium = holdPracticeStadium();
  let releaseCamera: (() => void) | null = null;
  let stopFrames: (() => void) | null = null;

  const row = h('div', { class: 'tp-cards' });
  let cards: HTMLElement[] = [];
  /** Drawn anew when the player comes back from a match, because they may have chosen another robot for it. */
  const drawCards = () => {
    const chosen = robotPreset(prefs.difficulty).id;
    // Keeps the order of `robotPresets`, because `RobotsScene.place` pairs cards and figures by
    // index.
    cards = robotPresets.map(preset =>
      robotCard(preset, preset.id === chosen, () => {
        prefs.difficulty = preset.id;
        prefs.save();
        router.go(practiceMatchScreen(game));
      }),
    );
    row.replaceChildren(...cards);
  };
  const back = backTab(() => router.back(), ui.back);
  back.classList.add('kit-back');
  host.append(
    h(
      'div',
      { class: 'tp-page', 'data-notices': 'practice' },
      back,
      h('div', { class: 'tp-head' }, h('h2', null, practice.title), pill(practice.rules)),
      row,
    ),
  );

  const drawFrame = (dt: number) => {
    hideCrowd(scene);
    robots.update(dt);
    // Measured anew on each frame, so the figures follow the cards when the layout moves.
    robots.place(cards);
  };
  const shown = () => {
    // Coming back from a match runs this again; `??=` keeps the hold already taken instead of
    // adding a second.
    releaseCamera ??= holdTitleCamera();
    drawCards();
    show('match');
    robots.show();
    stopFrames ??= onFrame(drawFrame);
    // Places the figures at once, without moving their clips on, rather than waiting for the next
    // frame.
    drawFrame(0);
  };
  // Can run twice, since `unmount` calls it too; by then `stopFrames` is null and is skipped.
  const hidden = () => {
    robots.hide();
    stopFrames?.();
    stopFrames = null;
  };
  const unmount = () => {
    hidden();
    show('lobby'); // The screen below may be one that shows somebody from the lobby.
    robots.dispose();
    releaseStadium();
    releaseCamera?.();
  };
  return { shown, hidden, unmount };
};
