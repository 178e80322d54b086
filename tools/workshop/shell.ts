// The shell's own screens from the game's own code, with a stand-in for the server and the 3D world behind them.
// `?scene=settings&lang=fa` opens one of them.
import '../../src/persian/learn.ts';
import { Object3D, PerspectiveCamera, Scene } from 'three';
import { accountScreen } from '../../src/features/account/account.ts';
import { migrateLoginDialog } from '../../src/features/account/old-account.ts';
import { coachScreen } from '../../src/features/arrival/coach/coach-screen.ts';
import { coachLesson } from '../../src/features/arrival/coach/lesson.ts';
import { lobbyTaskArrow } from '../../src/features/arrival/coach/task-arrow.ts';
import { firstRunScreen } from '../../src/features/arrival/first-run/first-run.ts';
import { bootRoute } from '../../src/features/arrival/title/title.ts';
import { aboutScreen } from '../../src/features/settings/about.ts';
import { copyToClipboard, tellLostAccount } from '../../src/features/settings/actions.ts';
import { settingsRoute } from '../../src/features/settings/settings.ts';
import { ApiError } from '../../src/net/api.ts';
import type { MeRecord } from '../../src/rules/people/me.ts';
import type { Shell } from '../../src/shell/context.ts';
import { nav } from '../../src/shell/nav.ts';
import { loadPrefs } from '../../src/shell/prefs.ts';
import { createRouter } from '../../src/shell/router.ts';
import { wireSound } from '../../src/shell/sound.ts';
import { setLanguage } from '../../src/text/index.ts';
import * as ui from '../../src/ui/index.ts';

const { h } = ui;
const query = new URLSearchParams(location.search);
const language = query.get('lang') === 'fa' ? 'fa' : 'en';
const scene = query.get('scene') ?? 'title';

const guest = {
  id: '4081923',
  name: 'Snow Striker',
  level: 7,
  nation: 'se',
  nameFree: true,
} satisfies MeRecord;

/** What a test or a developer can change or read: the server's answers, the load's progress, and what happened. */
const bench = {
  signedIn: false,
  entered: 0,
  calls: [] as { line: string; body: unknown }[],
  answerStart: (_signedIn: boolean) => {},
  join: () => {},
  load: (_share: number) => {},
};
const status = {
  config: { nameChange: { min: 3, max: 20, cost: 50, currency: 'cash' }, migrate: { on: true } },
};
const answers: Record<string, () => unknown> = {
  'GET /account/name-check': () => ({ ok: true }),
  'GET /name/check': () => ({ ok: true }),
  'POST /account/start': () => ({ token: 't', expiresAt: 0, secret: 's' }),
};

const session = {
  get me() {
    return bench.signedIn ? guest : null;
  },
  get state() {
    return bench.signedIn ? 'ready' : 'offline';
  },
  status,
  lastError: new ApiError(0, { error: 'noNetwork' }),
  hasSecret: !scene.startsWith('first'),
  savedGuests: [],
  start: () =>
    new Promise<void>(resolve => {
      bench.answerStart = signedIn => {
        bench.signedIn = signedIn;
        resolve();
      };
      if (scene === 'failed') resolve();
    }),
  async useLogin() {
    bench.signedIn = true;
  },
  loadStatus: async () => {},
  serverNow: Date.now,
  onChange: () => () => {},
  flag: () => false,
  peekToken: () => null,
};

const layer = h('div', { class: 'ui' });
document.body.append(layer);
document.documentElement.lang = language;
setLanguage(language);

const router = createRouter(layer);
const shell = {
  router,
  nav,
  session,
  prefs: Object.assign(loadPrefs(), { language }),
  applyPrefs() {
    const next = shell.prefs.language === 'fa' ? 'fa' : 'en';
    setLanguage(next);
    document.documentElement.lang = next;
  },
  api: {
    newRequestId: () => crypto.randomUUID(),
    call: async (line: string, { body }: { body?: unknown } = {}) => {
      bench.calls.push({ line, body });
      const answer = answers[line];
      if (!answer) throw new ApiError(0, { error: 'noNetwork' });
      return answer();
    },
  },
} as unknown as Shell;

const never = new Promise(() => {});
const title = (ready: Promise<unknown>, splash = false, joined = ready) =>
  router.go(
    bootRoute({
      shell,
      ready,
      joined,
      splash,
      enter() {
        bench.entered += 1;
      },
    }),
  );
const play = async () => {
  title(Promise.resolve());
  await new Promise(done => setTimeout(done, 50));
  document.querySelector<HTMLElement>('.title-play')?.click();
};

const scenes: Record<string, () => unknown> = {
  splash: () => title(never, true),
  quick: () => title(Promise.resolve(), true),
  loading: () => title(never),
  title: () => title(Promise.resolve()),
  joining: () =>
    title(
      Promise.resolve(),
      false,
      new Promise<void>(joined => {
        bench.join = joined;
      }),
    ),
  broken: () => title(Promise.reject(new Error('no stadium'))),
  connecting: play,
  failed: play,
  first: () => {
    title(never);
    router.go(firstRunScreen(shell, { done: () => router.back() }));
  },
  settings: () => {
    bench.signedIn = true;
    title(Promise.resolve());
    router.go(settingsRoute(shell));
  },
  offline: () => {
    title(Promise.resolve());
    router.go(settingsRoute(shell));
  },
  about: () => {
    title(Promise.resolve());
    router.go(aboutScreen(shell));
  },
  account: () => {
    bench.signedIn = true;
    title(Promise.resolve());
    router.go(accountScreen(shell));
  },
  old: () => {
    title(Promise.resolve());
    migrateLoginDialog(shell, () => {});
  },
};

/** A camera over an empty pitch and the place of the Coach, for what the lessons draw into the world. */
const coachGame = () => {
  const camera = new PerspectiveCamera(25, innerWidth / innerHeight, 1, 110);
  camera.position.set(0, 2.87, 29.68);
  camera.updateMatrixWorld();
  const root = new Object3D();
  root.position.set(1.4, 0, 16);
  const onFrame = (draw: (dt: number) => void) => {
    const timer = setInterval(() => draw(0.016), 16);
    return () => clearInterval(timer);
  };
  return { ...shell, scene: new Scene(), camera, onFrame, row: { items: [{ kind: 'boss', root }] } } as never;
};

const lesson = (turn: string, taught: string) => {
  title(Promise.resolve());
  document.body.append(h('div', { class: `fh turn-open ${turn}`, 'data-lesson': taught }));
  coachLesson(coachGame(), layer);
};

Object.assign(scenes, {
  coach: () => {
    title(Promise.resolve());
    router.go(coachScreen(coachGame(), { state: () => null, play() {} }));
  },
  task: () => {
    title(Promise.resolve());
    lobbyTaskArrow(coachGame(), layer, () => true).sync();
  },
  kick: () => lesson('', 'shoot'),
  save: () => lesson('keeping', 'keep'),
});

scenes[scene]?.();
const gameParts = { ...ui, copyToClipboard, migrateLoginDialog, tellLostAccount, wireSound };
export type GameParts = typeof gameParts;
Object.assign(globalThis, { shell, bench, gameParts, done: true });
