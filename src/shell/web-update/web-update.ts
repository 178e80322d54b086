import './web-update.css';
import { stored } from '../../base/stored.ts';
import { wait } from '../../base/wait.ts';
import { webUpdatePlugin } from '../../device/native.ts';
import {
  type CheckResult,
  createWebUpdateCheck,
  deferred,
  type WebUpdateCheck,
} from '../../net/content/lists/web-bundle.ts';
import type { WebUpdateCalls, WebUpdateInfo } from '../../net/content/lists/web-update-plugin.ts';
import { hub } from '../../net/hub.ts';
import { serverOrigin } from '../../net/origin.ts';
import { BUILD_TIME, BUILD_VERSION, contentKeys } from '../../net/version.ts';
import { textCatalogue } from '../../text/index.ts';
import { dialog, h, modalOpen } from '../../ui/index.ts';
import type { Shell } from '../context.ts';
import { reportClientError } from '../reports.ts';

export const webUpdateConfig = {
  /** Each client waits for a random time up to this, so that they don't all ask the server at once. */
  pushJitterMs: 20_000,
  resumeCheckMs: 600_000,
  /** After being away for this long, the player isn't disturbed by a new page. */
  resumeApplyAfterMs: 120_000,
  coverMs: 700,
  manifestTimeoutMs: 10_000,
  safeScreens: ['boot', 'lobby'],
  noticeKey: 'penalty-webupdate-notice',
};

const playScreens = ['match', 'pairing', 'watch', 'stadium-enter'];

type Reason = 'installed' | 'screen' | 'resume';
type WebUpdateParts = {
  shell: Pick<Shell, 'router'>;
  /** Settles when the game has loaded. */
  ready: Promise<unknown>;
  plugin?: WebUpdateCalls | null;
  check?: WebUpdateCheck['check'];
};

const report = (message: string, meta?: Record<string, unknown>) =>
  reportClientError({ kind: 'webupdate', message, ...(meta && { meta }) });

const reportRollback = ({ rolledBack }: WebUpdateInfo) => {
  if (!rolledBack) return;
  console.warn(`[webupdate] the shell went back from ${rolledBack}: it did not load`);
  report(`WebUpdate rolled back from ${rolledBack}`, { rolledBack });
};

/** True once for each build on a device. A device that stores nothing gets it once for each page. */
const isFirstNotice = (build: string) => {
  const noticed = stored(webUpdateConfig.noticeKey);
  if (noticed.get() === build) return false;
  noticed.set(build);
  return true;
};

/**
 * Keeps the phone's copy of the game up to date, and switches to a new one only when nobody
 * plays. Does nothing in a browser.
 */
export const wireWebUpdate = (parts: WebUpdateParts) => {
  const { router } = parts.shell;
  const plugin = parts.plugin ?? (webUpdatePlugin() as WebUpdateCalls | null);
  if (!plugin) return;
  const isBusy = () => playScreens.includes(router.current ?? '');
  const updates = createWebUpdateCheck({
    plugin,
    server: serverOrigin,
    keys: contentKeys,
    running: { build: BUILD_VERSION, builtAt: BUILD_TIME },
    isBusy,
    timeoutMs: webUpdateConfig.manifestTimeoutMs,
  });
  const check = parts.check ?? updates.check;

  let pending: { build: string; urgent: boolean } | null = null;
  let needsApp: string | null = null;
  let announced: string | null = null;
  let noticeOpen = false;
  let switching = false;
  let isDeferred = false;
  let checkedAt = Number.NEGATIVE_INFINITY;
  let hiddenAt: number | null = null;

  const maySwitch = (reason: Reason, hiddenMs: number) => {
    const screen = router.current ?? '';
    if (!pending || !webUpdateConfig.safeScreens.includes(screen) || modalOpen()) return false;
    return (
      screen === 'boot' ||
      pending.urgent ||
      (reason === 'resume' && hiddenMs >= webUpdateConfig.resumeApplyAfterMs)
    );
  };

  const trySwitch = async (reason: Reason, hiddenMs = 0) => {
    if (switching || !maySwitch(reason, hiddenMs)) return;
    switching = true;
    const cover = h('div', { class: 'webupdate-cover', role: 'status' }, textCatalogue.webUpdate.updating);
    document.body.append(cover);
    await wait(webUpdateConfig.coverMs);
    try {
      if (maySwitch(reason, hiddenMs)) {
        const { switched } = await plugin.applyNow();
        // The phone now loads the new page, so this one has nothing more to do.
        if (switched) return;
        pending = null;
      }
    } catch (error) {
      console.warn('[webupdate] could not switch', error);
    }
    cover.remove();
    switching = false;
  };

  const tryNotice = async () => {
    if (!needsApp || noticeOpen || router.current !== 'lobby' || modalOpen()) return;
    if (needsApp === announced || !isFirstNotice(needsApp)) return;
    announced = needsApp;
    noticeOpen = true;
    const { newAppTitle, newAppText, ok } = textCatalogue.webUpdate;
    await dialog({
      title: newAppTitle,
      text: newAppText,
      actions: [{ label: ok, value: true, kind: 'main' }],
    });
    noticeOpen = false;
  };

  const take = (result: CheckResult) => {
    if (result.kind === 'decided' || result.kind === 'installed') reportRollback(result.info);
    if (result.kind === 'none') isDeferred = result.why === deferred;
    if (result.kind === 'bad') {
      console.warn(`[webupdate] refused the manifest: ${result.reason}`);
      report(`WebUpdate manifest refused: ${result.reason}`);
    }
    if (result.kind === 'failed') {
      const { build } = result.manifest;
      console.warn(`[webupdate] ${build} did not install (tried again later): ${result.error}`);
      report(`WebUpdate install failed: ${result.error}`, { targetBuild: build });
    }
    if (result.kind === 'installed') {
      const { manifest, downloaded, bytes } = result;
      console.info(`[webupdate] ${manifest.build} is ready (${downloaded} files downloaded, ${bytes} bytes)`);
    }
    if (result.kind === 'installed' || (result.kind === 'decided' && result.decision.do === 'waiting')) {
      const { build, urgent } = result.manifest;
      pending = { build, urgent: urgent === true };
      void trySwitch('installed');
    }
    if (result.kind === 'decided' && result.decision.do === 'needsApp') {
      needsApp = result.manifest.build;
      void tryNotice();
    }
  };

  const runCheck = async () => {
    isDeferred = isBusy();
    if (isDeferred) return;
    checkedAt = Date.now();
    take(await check());
  };

  router.onChange(() => {
    if (isDeferred && !isBusy()) void runCheck();
    void trySwitch('screen');
    void tryNotice();
  });
  hub.on('webUpdate', () => {
    setTimeout(() => void runCheck(), Math.random() * webUpdateConfig.pushJitterMs);
  });
  document.addEventListener('visibilitychange', async () => {
    if (document.hidden) {
      hiddenAt = Date.now();
      return;
    }
    const hiddenMs = hiddenAt === null ? 0 : Date.now() - hiddenAt;
    hiddenAt = null;
    void trySwitch('resume', hiddenMs);
    if (Date.now() - checkedAt < webUpdateConfig.resumeCheckMs) return;
    await runCheck();
    void trySwitch('resume', hiddenMs);
  });
  parts.ready.then(
    () => {
      plugin.ready().catch(error => console.warn('[webupdate] ready not told', error));
      void runCheck();
    },
    // If the game didn't load, nothing is reported, so that the phone goes back to the version before.
    () => {},
  );
};
