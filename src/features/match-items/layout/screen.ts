import '../slots/button.css';
import './layout.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { fetchMatchIcons } from '../../../items/pictures/match-icons.ts';
import { backGuard } from '../../../match/face-off/guard.ts';
import type { Role } from '../../../rules/match/messages.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, dialog, h, toast } from '../../../ui/index.ts';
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
  const { prefs, router, practice } = game;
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
    if (asking) return;
    asking = true;
    const answer = editor.unsaved ? await askAboutChanges() : 'discard';
    asking = false;
    if (cleanups.done) return;
    if (answer === 'save') save();
    else if (answer === 'discard') router.back();
  };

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

  const guard = backGuard(() => {
    if (testBar.hidden) void close();
    else setTesting(false);
  });

  let previewed = editor.role;
  const draw = () => {
    if (editor.role !== previewed) {
      previewed = editor.role;
      practice.previewRole(previewed);
    }
    board.draw();
    tools.draw();
  };
  const measureAgain = () => editor.show();
  // A challenge may take the pitch from under the editor, and come to nothing. So the pitch is set up again here.
  // Meanwhile the phone may have been turned, and a hidden screen has no size.
  const shown = () => {
    game.show('match');
    practice.previewRole(previewed);
    measureAgain();
    guard.install(); // Only now: the router puts its own way back on the stack after the mount.
  };
  const hidden = () => {
    guard.drop();
    practice.stopPreview();
  };

  void fetchMatchIcons();
  editor.onChange(draw);
  draw();
  addEventListener('resize', measureAgain);
  cleanups.add(
    game.onFrame(dt => practice.update(dt, performance.now())),
    () => game.show('lobby'),
    hidden,
    template.destroy,
    () => removeEventListener('resize', measureAgain),
    () => board.destroy(),
  );
  return { shown, hidden, unmount: cleanups.run };
};

/** The screen on which the player arranges the buttons of the match items, over the view of a match. */
export const hudLayoutScreen = (game: AppContext, role: Role = 'shooter'): Screen => {
  let editor: ReturnType<typeof mountEditor>;
  return {
    id: 'hudLayout',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      editor = mountEditor(game, host, role);
      return editor.unmount;
    },
    shown: () => editor.shown(),
    hidden: () => editor.hidden(),
  };
};
