import './maintenance.css';
import { createCleanups } from '../../base/cleanups.ts';
import { appVersion } from '../../net/version.ts';
import { progressTuning } from '../../rules/progress/progress-tuning.ts';
import { maintenanceShare, serverGate, type UpdateGate } from '../../rules/server-gate.ts';
import { errorText, textCatalogue, timeUntilWords } from '../../text/index.ts';
import {
  bar,
  busy,
  button,
  h,
  icon,
  page,
  pageAnswers,
  raw,
  reloadPage,
  setText,
  toast,
} from '../../ui/index.ts';
import type { Shell } from '../context.ts';
import { openPractice } from '../practice.ts';
import type { Screen } from '../router.ts';

export const createUpdateScreen = (
  game: Shell,
  first: UpdateGate,
  onClose: (gameIsBack: boolean) => void,
) => {
  const { api, session, router } = game;
  const words = textCatalogue.progress.update;
  const cleanups = createCleanups();
  const startedAt = session.serverNow();
  let gate = first;
  /** The end of the maintenance that the clock counts down to. */
  let awaited: number | null = null;
  let gameIsBack = false;
  let rechecking = false;

  const check = async () => {
    const status = await api.call('GET /status').catch(() => null);
    if (!status || cleanups.done) return 'failed';
    const closed = serverGate(status, appVersion);
    if (closed) {
      set(closed);
      return closed.kind;
    }
    await session.start();
    return !cleanups.done && session.state === 'ready' ? 'ok' : 'failed';
  };

  const leave = () => {
    gameIsBack = true;
    toast(words.back, 'good');
    if (router.top === screen) router.back();
  };

  const checkByHand = async () => {
    const result = await busy(retry, check);
    if (!result.ok || cleanups.done) return;
    if (result.value === 'ok') return leave();
    if (result.value === 'maintenance') return toast(words.stillDown);
    if (result.value === 'tooOld') return toast(words.stillOld, 'bad');
    toast(errorText(session.lastError?.body ?? { error: 'noNetwork' }), 'bad');
  };

  const recheck = async () => {
    if (gate.kind !== 'maintenance' || rechecking || retry.hasAttribute('aria-busy')) return;
    // Waits while another screen is on top: reaching the server would restart the session under practice.
    if (router.top !== screen) return;
    rechecking = true;
    if ((await check()) === 'ok') leave();
    rechecking = false;
  };

  const loadNewVersion = async () => {
    if (await pageAnswers()) reloadPage();
    else toast(errorText({ error: 'noNetwork' }), 'bad');
  };

  const { el, body, setTitle } = page({ title: '', shape: 'pg-works', onBack: () => router.back() });
  const retry = button(textCatalogue.progress.retry, { kind: 'main', icon: 'again', onTap: checkByHand });
  const practice = button(words.practice, { icon: 'play', onTap: () => openPractice(game) });
  const update = button(words.update, { kind: 'main', icon: 'up', onTap: loadNewVersion });
  const [text, when] = [h('p', { class: 'pg-update-text' }), h('p', { class: 'cyan' })];
  const progress = bar(0, { tall: true });
  const gear = h('div', { class: 'pg-update-art' }, raw(icon('gear')));
  const buttons = h('div', { class: 'row' }, practice, retry, update);
  body.append(h('div', { class: 'pg-update' }, gear, text, when, progress.el, buttons));

  const draw = () => {
    const now = session.serverNow();
    const old = gate.kind === 'tooOld';
    const until = gate.kind === 'maintenance' ? gate.until : null;
    awaited = until !== null && until > now ? until : null;
    setTitle(old ? words.tooOldTitle : words.maintenanceTitle);
    gear.style.setProperty('--hue', old ? '50' : '190');
    setText(text, gate.kind === 'tooOld' ? words.tooOldText(gate.minClient) : words.maintenanceText);
    const back = awaited === null ? words.backSoon : words.backIn(timeUntilWords(awaited, now));
    setText(when, old ? words.tooOldSub : back);
    progress.set(maintenanceShare(startedAt, until, now));
    progress.el.hidden = retry.hidden = old;
    update.hidden = !old;
  };
  const set = (next: UpdateGate) => {
    gate = next;
    draw();
  };

  const screen: Screen = {
    id: 'maintenance',
    backdrop: 'plain',
    chat: false,
    mount(host) {
      draw();
      host.append(el);
      cleanups.every(progressTuning.update.retrySeconds * 1000, recheck);
      cleanups.every(1000, () => {
        if (awaited === null) return;
        draw();
        if (awaited === null) void recheck();
      });
      cleanups.add(() => onClose(gameIsBack));
      return cleanups.run;
    },
  };
  return { screen, set };
};
