/*
 * Asks a newcomer for a name, a country and a figure, then creates the player on the server and
 * logs them in. The name field and the chosen object hold the answers, and each change runs draw,
 * which refreshes the nameplate, the figure and the look of the start button. A tap on start goes
 * through startPlaying, and success, a login with an old account, the back tab or leaving the
 * screen all meet in end. It reports the first of these through done, which settles the promise
 * that runFirstRunIfNeeded waits for.
 */
import '../../../text/all-words.ts';
import './first-run.css';
import { type Cleanups, createCleanups } from '../../../base/cleanups.ts';
import { ApiError } from '../../../net/api.ts';
import { nameplate } from '../../../panels/nameplate.ts';
import type { BodyKind } from '../../../rules/items/ids.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { setTutorialLocked } from '../../../stores/coach-lock.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  backTab,
  busyUntold,
  button,
  dismissKeyboard,
  failureWords,
  h,
  tabs,
  toast,
} from '../../../ui/index.ts';
import { countryPicker } from '../../account/country-picker.ts';
import { isNameProblem, regionFromLanguages } from '../../account/names.ts';
import { migrateOn, oldAccountButton } from '../../account/old-account.ts';
import { nameField } from './name-field.ts';
import { newPlayer } from './new-player.ts';
import { firstRunProblem, needsFirstRun } from './rules.ts';
import { forgetAsked, startPlayer } from './start.ts';

export type FirstRunResult = 'ready' | 'back';

/** Asks a new player for their name and country before the server creates them. */
export const runFirstRunIfNeeded = async (shell: Shell): Promise<FirstRunResult | 'skip'> => {
  if (!needsFirstRun(shell.session)) return 'skip';
  const result = await new Promise<FirstRunResult>(done => shell.router.go(firstRunScreen(shell, { done })));
  // Goes back only if this screen is still on top; when the player left it by another way, going
  // back would close the wrong screen.
  if (shell.router.current === 'firstRun') shell.router.back();
  return result;
};

export const firstRunScreen = (shell: Shell, { done }: { done(result: FirstRunResult): void }): Screen => ({
  id: 'firstRun',
  backdrop: 'clear',
  chat: false,
  mount: host => mountFirstRun(host, shell, done),
});

const bodies = ['boy', 'girl'] as const;

/** Empty until the server says that players may bring their account from the earlier game. */
const oldAccountBox = (shell: Shell, cleanups: Cleanups, onLogin: () => void) => {
  const { session } = shell;
  const box = h('div', { class: 'first-old', hidden: true });
  const offer = () => {
    // Runs at the start, at session changes and after the status has loaded. The firstChild check
    // keeps it to one button, and the cleanups check stops a late status from filling a closed
    // screen.
    if (cleanups.done || box.firstChild || !migrateOn(session.status)) return;
    box.append(oldAccountButton(shell, onLogin));
    box.hidden = false;
  };
  offer();
  cleanups.add(session.onChange(offer));
  void session.loadStatus().then(offer);
  return box;
};

/**
 * The nation is null until one is picked, while the body has a value from the start, so only the
 * country can be missing here.
 */
type Chosen = { nation: string | null; body: BodyKind };

/** Creates the player, or says what is still in the way. Gives true when they can play. */
const startPlaying = async (
  { api, session }: Shell,
  control: HTMLButtonElement,
  name: ReturnType<typeof nameField>,
  { nation, body }: Chosen,
) => {
  dismissKeyboard();
  name.finish();
  // Judged only after the field has been told to finish, so that the check reads the name and
  // state as they are then. The added test for a nation also lets the type checker treat it as a
  // string below.
  const problem = firstRunProblem(name.name, name.state, nation);
  if (problem || !nation) {
    toast(problem ?? textCatalogue.firstRun101.needCountry, 'info');
    return false;
  }
  const result = await busyUntold(control, () => startPlayer(api, { name: name.name, nation, body }));
  if (result.ok) {
    forgetAsked();
    // Set before the login, because the tutorial falls back on this lock while no player record is
    // known.
    setTutorialLocked(true);
    // The button stays busy: a second tap would find the player's own name taken. If this fails, the title connects with
    // the saved secret.
    await busyUntold(control, () => session.useLogin(result.value));
    // True even if the login failed, since the player exists on the server by now.
    return true;
  }
  const { failure } = result;
  // A refusal that concerns the name goes to the name field, where it can be mended; other
  // failures become a toast. Without a failure to show, nothing is said.
  if (failure instanceof ApiError && (isNameProblem(failure.code) || failure.body.field === 'name'))
    name.refuse(failure.code);
  else if (failure) toast(failureWords(failure), 'bad');
  return false;
};

const mountFirstRun = (host: HTMLElement, shell: Shell, done: (result: FirstRunResult) => void) => {
  const words = textCatalogue.firstRun101;
  const cleanups = createCleanups();
  const chosen: Chosen = { nation: null, body: 'boy' };
  // Lets only the first result count. After 'ready' the screen is closed, and its cleanup calls
  // end('back'), which must not report again.
  let ended = false;

  const end = (result: FirstRunResult) => {
    if (ended) return;
    ended = true;
    done(result);
  };

  // Wrapped in a function because draw is declared further down; passing draw itself here would
  // throw.
  const name = nameField(shell, () => draw());
  let firstRegion: ReturnType<typeof regionFromLanguages> | null = regionFromLanguages();
  const picker = countryPicker({
    words,
    nation: chosen.nation,
    // Hands out the region guessed from the languages only the first time; later openings get
    // null.
    regionAtOpening() {
      const region = firstRegion;
      firstRegion = null;
      return region;
    },
    onChoose(nation) {
      chosen.nation = nation;
      draw();
    },
  });
  const bodyTabs = tabs(
    bodies.map(body => textCatalogue.locker[body]),
    index => {
      // The index of a tab is used in bodies, so the labels must keep the order of that list: 0 is
      // 'boy', 1 is 'girl'.
      chosen.body = bodies[index];
      draw();
    },
  );

  const startButton = button(words.start, {
    kind: 'main',
    size: 'big',
    icon: 'play',
    onTap: async control => {
      // Anything short of success leaves the screen open with the answers as they were.
      if (await startPlaying(shell, control, name, chosen)) end('ready');
    },
  });
  const plate = nameplate({ name: words.you });
  const figure = newPlayer(words.figure);

  const draw = () => {
    const { nation, body } = chosen;
    const shown = name.name || words.you;
    plate.set({ name: shown, nation });
    figure.draw({ name: shown, body });
    // Only changes the look. The button can still be tapped, and startPlaying then says what is
    // missing.
    startButton.classList.toggle('live-locked', firstRunProblem(name.name, name.state, nation) !== null);
  };

  host.append(
    h(
      'div',
      { class: 'first-run' },
      h(
        'div',
        { class: 'first-side' },
        backTab(() => end('back'), textCatalogue.kit.back),
        h(
          'div',
          { class: 'ui-panel first-panel' },
          h(
            'div',
            { class: 'first-questions', 'data-keep-scroll': true },
            h('div', { class: 'es-prose' }, h('h2', null, words.title), h('p', { class: 'soft' }, words.sub)),
            h(
              'div',
              { class: 'first-question' },
              name.el,
              h('p', { class: 'small soft es-prose' }, words.privacy),
            ),
            oldAccountBox(shell, cleanups, () => end('ready')),
            h('div', { class: 'first-question' }, h('span', { class: 'caps' }, words.country), picker.el),
            bodyTabs.el,
          ),
        ),
      ),
      h(
        'div',
        { class: 'first-stage' },
        figure.el,
        plate.el,
        startButton,
        h('p', { class: 'small first-next' }, words.next),
      ),
    ),
  );
  figure.enter();
  draw();
  dismissKeyboard();
  // Closing the screen in any other way counts as 'back', so the waiting promise doesn't hang.
  cleanups.add(() => end('back'), figure.leave, dismissKeyboard, name.close);
  return cleanups.run;
};
