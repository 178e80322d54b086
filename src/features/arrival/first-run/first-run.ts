import './first-run.css';
import { type FigureSubject, figureSubject } from '../../../items/subjects/figure.ts';
import { ApiError } from '../../../net/api.ts';
import { nameplate } from '../../../panels/nameplate.ts';
import type { BodyKind } from '../../../rules/items/ids.ts';
import { encodeLook } from '../../../rules/look.ts';
import type { NameCheck, TokenReply } from '../../../rules/players.ts';
import type { AppContext, Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { setTutorialLocked } from '../../../stores/coach-lock.ts';
import { errorText, stripIsolates, textCatalogue } from '../../../text/index.ts';
import {
  avatar,
  backTab,
  busy,
  button,
  dismissKeyboard,
  errorBodyOf,
  h,
  icon,
  input,
  raw,
  stageBox,
  tabs,
  toast,
} from '../../../ui/index.ts';
import { holdTitleCamera } from '../../../world/camera/menu-camera.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageHandle } from '../../../world/stage/view.ts';
import { countryPicker } from '../../account/country-picker.ts';
import { delayedCheck } from '../../account/delayed-check.ts';
import { isNameProblem, nameProblemText, nameRules, regionFromLanguages } from '../../account/names.ts';
import { migrateOn, oldAccountButton } from '../../account/old-account.ts';
import { firstRunProblem, type NameState, needsFirstRun } from './rules.ts';
import { createPlayerStart } from './start.ts';

export type FirstRunResult = 'ready' | 'back';

let game: Pick<AppContext, 'playerModel' | 'row'> | null = null;

/** Once the 3D world is loaded, the screen shows the player's figure from it. */
export const setFirstRunGame = (loaded: typeof game) => {
  game = loaded;
};

/** Outlives the screen, so that a start whose answer was lost goes on being the same start. */
let startPlayer: ReturnType<typeof createPlayerStart> | null = null;

/** Asks a new player who he is before the server makes him. */
export const runFirstRunIfNeeded = async (shell: Shell): Promise<FirstRunResult | 'skip'> => {
  if (!needsFirstRun(shell.session)) return 'skip';
  const result = await new Promise<FirstRunResult>(done => shell.router.go(firstRunScreen(shell, { done })));
  if (shell.router.current === 'firstRun') shell.router.back();
  return result;
};

export const firstRunScreen = (shell: Shell, { done }: { done(result: FirstRunResult): void }): Screen => ({
  id: 'firstRun',
  backdrop: 'clear',
  chat: false,
  mount: host => mountFirstRun(host, shell, done),
});

const mountFirstRun = (host: HTMLElement, shell: Shell, done: (result: FirstRunResult) => void) => {
  const { api, session } = shell;
  const words = textCatalogue.firstRun101;
  const rules = nameRules(session.status);
  let nameState: NameState = { kind: 'empty' };
  let nation: string | null = null;
  let ended = false;

  const end = (result: FirstRunResult) => {
    if (ended) return;
    ended = true;
    done(result);
  };

  // --- Name -------------------------------------------------------------------------------------------------

  const status = h('span', { class: 'first-status small' });
  const check = delayedCheck(
    async (typed): Promise<NameCheck> =>
      typed.length < rules.min
        ? { ok: false }
        : api.call('GET /account/name-check', { query: { name: typed } }),
  );

  const setNameState = (next: NameState) => {
    nameState = next;
    status.classList.toggle('green', next.kind === 'free');
    status.replaceChildren(
      next.kind === 'free' ? raw(icon('check')) : '',
      next.kind === 'free' ? words.free : next.kind === 'checking' ? words.checking : '',
    );
    name.error(next.kind === 'bad' ? next.why : '');
    refresh();
  };
  const badName = (code: string): NameState => ({
    kind: 'bad',
    why: nameProblemText(code, session.status),
  });

  const name = input({
    label: words.name,
    placeholder: words.placeholder,
    max: rules.max,
    end: status,
    onInput(value) {
      const typed = value.trim();
      check.cancel();
      if (!typed) {
        setNameState({ kind: 'empty' });
        return;
      }
      setNameState({ kind: typed.length < rules.min ? 'unknown' : 'checking' });
      check.start(typed, answer => {
        if (!answer) setNameState({ kind: 'unknown' });
        else setNameState(answer.ok ? { kind: 'free' } : badName(answer.error ?? 'badName'));
      });
    },
  });

  // --- Country and body ---------------------------------------------------------------------------------------

  let firstRegion: ReturnType<typeof regionFromLanguages> | null = regionFromLanguages();
  const picker = countryPicker({
    words,
    nation,
    regionAtOpening() {
      const region = firstRegion;
      firstRegion = null;
      return region;
    },
    onChoose(chosen) {
      nation = chosen;
      refresh();
    },
  });
  const bodies = ['boy', 'girl'] as const;
  const bodyTabs = tabs(
    bodies.map(body => textCatalogue.locker[body]),
    index => figure.setBody(bodies[index]),
  );

  // --- Start --------------------------------------------------------------------------------------------------

  const start = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const typed = name.value.trim();
    if (typed && typed.length < rules.min) {
      check.cancel();
      setNameState(badName('badName'));
    }
    const problem = firstRunProblem(typed, nameState, nation);
    if (problem || !nation) {
      toast(problem ?? words.needCountry, 'info');
      return;
    }
    const player = { name: typed, nation, body: bodies[bodyTabs.value] ?? 'boy' };
    const create = (startPlayer ??= createPlayerStart(api));
    const result = await busy(control, () =>
      create(player).then(
        reply => ({ reply }),
        (failure: unknown) => ({ failure }),
      ),
    );
    if (result.ok && 'reply' in result.value) await takePlayer(result.value.reply);
    else refuse(result.ok && 'failure' in result.value ? result.value.failure : null);
  };

  const takePlayer = async (reply: TokenReply) => {
    setTutorialLocked(true);
    await session.useLogin(reply).catch(() => {}); // The title connects again with the secret that is now held.
    end('ready');
  };

  const refuse = (failure: unknown) => {
    if (failure instanceof ApiError && (isNameProblem(failure.code) || failure.body.field === 'name')) {
      setNameState(badName(failure.code));
      return;
    }
    const body = errorBodyOf(failure);
    toast(body ? errorText(body) : textCatalogue.ui.failed, 'bad');
  };

  const startButton = button(words.start, {
    kind: 'main',
    size: 'big',
    icon: 'play',
    onTap: control => void start(control),
  });

  // --- What it looks like -------------------------------------------------------------------------------------

  const plate = nameplate({ name: words.you });
  const figure = playerFigure(words.figure);
  const refresh = () => {
    const shownName = name.value.trim() || words.you;
    plate.set({ name: shownName, nation });
    figure.setName(shownName);
    startButton.classList.toggle('live-locked', firstRunProblem(name.value, nameState, nation) !== null);
  };

  const oldAccount = h('div', { class: 'first-old', hidden: true });
  const offerOldAccount = () => {
    if (ended || oldAccount.firstChild || !migrateOn(session.status)) return;
    oldAccount.append(oldAccountButton(shell, () => end('ready')));
    oldAccount.hidden = false;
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
          { class: 'ui-panel first-panel', 'data-keep-scroll': true },
          h('div', { class: 'es-prose' }, h('h2', null, words.title), h('p', { class: 'soft' }, words.sub)),
          name.el,
          h('p', { class: 'small soft es-prose' }, words.privacy),
          oldAccount,
          h('span', { class: 'caps' }, words.country),
          picker.el,
          bodyTabs.el,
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
  figure.show();
  refresh();
  dismissKeyboard();
  offerOldAccount();
  const stopSession = session.onChange(offerOldAccount);
  void session.loadStatus().then(offerOldAccount);

  return () => {
    check.cancel();
    stopSession();
    dismissKeyboard();
    figure.hide();
    end('back');
  };
};

/** The new player on the display stage; without a stage, his badge. */
const playerFigure = (label: string) => {
  const el = stageBox(label);
  const releaseCamera = holdTitleCamera();
  let shown: { subject: FigureSubject; view: StageHandle } | null = null;

  return {
    el,
    setBody: (body: BodyKind) => void shown?.subject.wear(encodeLook({ girl: body === 'girl' })),
    setName(name: string) {
      if (!shown) el.replaceChildren(avatar({ name: stripIsolates(name) }));
    },
    show() {
      const display = stage();
      if (!display || !game) return;
      try {
        const subject = figureSubject(game.playerModel);
        shown = { subject, view: display.open({ anchor: el, actors: [subject], set: 'room', yaw: -18 }) };
      } catch (error) {
        console.error(error); // The screen goes on with the badge.
      }
    },
    hide() {
      shown?.view.close();
      releaseCamera();
    },
  };
};
