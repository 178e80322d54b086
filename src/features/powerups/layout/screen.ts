/*
 * Lets a player arrange the item buttons over a sample HUD. The editor holds the layout being
 * worked on, and each change it reports runs draw, which refreshes the board and the tools. save
 * copies the layout into the prefs, while close asks first if anything is unsaved. mountEditor
 * returns the cleanups that end the preview and release the listener, the back guard, the board
 * and the template.
 */
import '../slots/button.css';
import './layout.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { fetchMatchIcons } from '../../../items/pictures/match-icons.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, dialog, h, onBack, toast } from '../../../ui/index.ts';
import { loadoutOrDefault } from '../slots/loadout.ts';
import { SlotBoard } from './board.ts';
import { LayoutEditor } from './editor.ts';
import { sampleHud } from './template.ts';
import { toolDock } from './tool-dock.ts';

const askAboutChanges = () => {
  const words = textCatalogue.hudLayout;
  return dialog({
    title: words.discardTitle,
    icon: 'target',
    text: words.discardText,
    actions: [
      { label: words.discard, value: 'discard' },
      { label: words.stay, value: 'stay' },
      { label: words.save, value: 'save', kind: 'main' },
    ],
  });
};

const mountEditor = (game: AppContext, host: HTMLElement, firstRole: Role) => {
  const { prefs, router, play } = game;
  const words = textCatalogue.hudLayout;
  const cleanups = createCleanups();
  const template = sampleHud(game.session);
  const root = h('div', { class: 'hle', 'data-tap-free': true }, template.el);
  host.append(root);
  const editor = new LayoutEditor(prefs.itemHudLayout, firstRole, template.show);
  const board = new SlotBoard(editor, root, role => loadoutOrDefault(prefs.itemLoadout, role));

  const save = () => {
    prefs.itemHudLayout = editor.stored;
    prefs.save();
    toast(words.saved, 'good');
    router.back();
  };

  let asking = false;
  const close = async () => {
    // Both the back guard and the tool dock can call this, so a second call while the dialog is
    // open must not open another.
    if (asking) return;
    asking = true;
    // With nothing unsaved it leaves without asking. An answer other than save or discard, such as
    // stay, keeps the editor open.
    const answer = editor.unsaved ? await askAboutChanges() : 'discard';
    asking = false;
    // The screen may have been left while the dialog was open, and going back then would leave the
    // next screen too.
    if (cleanups.done) return;
    if (answer === 'save') save();
    else if (answer === 'discard') router.back();
  };

  // Reads tools and testBar, which are declared below, so it can't be called before both exist.
  const setTesting = (on: boolean) => {
    root.classList.toggle('test-mode', on);
    tools.el.hidden = on;
    testBar.hidden = !on;
    board.setTesting(on);
  };
  const tools = toolDock(editor, board, { test: () => setTesting(true), save, close });
  const testBar = h(
    'div',
    { class: 'hle-test-bar', hidden: true },
    h('span', null, words.testHint),
    button(words.exitTest, { kind: 'main', size: 'small', icon: 'back', onTap: () => setTesting(false) }),
  );
  root.append(...board.layers, tools.el, testBar);

  // A press of back uses its guard up.
  const guardBack = (): (() => void) =>
    onBack(() => {
      // The new guard is set before anything else, so the next press is caught too, even if the
      // player stays.
      releaseGuard = guardBack();
      if (testBar.hidden) void close();
      else setTesting(false);
    });
  let releaseGuard = guardBack();

  let previewed: Role | null = null;
  const draw = () => {
    // draw runs on every change, but a new preview is asked for only when the role differs from
    // the last one. The null at the start makes the first draw ask.
    if (editor.role !== previewed) play.previewRole(editor.role);
    previewed = editor.role;
    board.draw();
    tools.draw();
  };
  const measureAgain = () => editor.show();

  void fetchMatchIcons();
  game.show('match');
  editor.onChange(draw);
  draw();
  addEventListener('resize', measureAgain);
  // releaseGuard is called through an arrow because each press of back replaces it, and the latest
  // guard is the one to release.
  cleanups.add(
    () => game.show('lobby'),
    () => play.stopPreview(),
    template.destroy,
    () => removeEventListener('resize', measureAgain),
    () => releaseGuard(),
    () => board.destroy(),
  );
  return cleanups.run;
};

/** Where the buttons of the match items stand and how they look, set over the view of a match. */
export const hudLayoutScreen = (game: AppContext, role: Role = 'shooter'): Screen => ({
  id: 'hudLayout',
  backdrop: 'clear',
  chat: false,
  mount: host => mountEditor(game, host, role),
});
