// The game inside the phone's app renews itself. In a browser all this does nothing.
import './web-update.css';
import { stored } from '../../base/stored.ts';
import { wait } from '../../base/wait.ts';
import { webUpdatePlugin } from '../../device/native.ts';
import { hub } from '../../net/hub.ts';
import { serverOrigin } from '../../net/origin.ts';
import { BUILD_TIME, BUILD_VERSION, contentKeys } from '../../net/version.ts';
import { textCatalogue } from '../../text/index.ts';
import { dialog, h, modalOpen } from '../../ui/index.ts';
import type { Shell } from '../context.ts';
import { reportClientError } from '../reports.ts';
import type { Router } from '../router.ts';
import type { WebBundleManifest } from './web-bundle.ts';
import { type CheckResult, createWebUpdateCheck, deferred, type WebUpdateCheck } from './web-bundle.ts';
import type { WebUpdateCalls, WebUpdateInfo } from './web-update-plugin.ts';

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

/** Replaces the page with the version that the phone has installed, once nobody plays. */
const pageSwitch = (router: Router, plugin: WebUpdateCalls) => {
  let installed: WebBundleManifest | null = null;
  let switching = false;

  const maySwitch = (reason: Reason, hiddenMs: number) => {
    const screen = router.current ?? '';
    if (!installed || !webUpdateConfig.safeScreens.includes(screen) || modalOpen()) return false;
    if (screen === 'boot' || installed.urgent) return true;
    return reason === 'resume' && hiddenMs >= webUpdateConfig.resumeApplyAfterMs;
  };

  const page = {
    offer(manifest: WebBundleManifest) {
      installed = manifest;
      void page.try('installed');
    },
    async try(reason: Reason, hiddenMs = 0) {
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
          installed = null;
        }
      } catch (error) {
        console.warn('[webupdate] could not switch', error);
      }
      cover.remove();
      switching = false;
    },
  };
  return page;
};

/** Tells the player in the lobby that the newest version needs a new app. They hear of each build once. */
const newAppNotice = (router: Router) => {
  const noticed = stored(webUpdateConfig.noticeKey);
  let wanted: string | null = null;
  let open = false;
  const notice = {
    offer(build: string) {
      wanted = build;
      void notice.try();
    },
    async try() {
      if (!wanted || open || router.current !== 'lobby' || modalOpen() || noticed.get() === wanted) return;
      noticed.set(wanted);
      open = true;
      const { newAppTitle, newAppText, ok } = textCatalogue.webUpdate;
      await dialog({
        title: newAppTitle,
        text: newAppText,
        actions: [{ label: ok, value: true, kind: 'main' }],
      });
      open = false;
    },
  };
  return notice;
};

/**
 * Keeps the phone's copy of the game up to date, and switches to a new one only when nobody plays.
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
  const newPage = pageSwitch(router, plugin);
  const newApp = newAppNotice(router);
  /** A check that fell into a match, and is made up after it. */
  let isDeferred = false;
  let checkedAt = Number.NEGATIVE_INFINITY;
  let hiddenAt: number | null = null;

  const take = (result: CheckResult) => {
    if (result.kind === 'none') {
      isDeferred = result.why === deferred;
    } else if (result.kind === 'bad') {
      console.warn(`[webupdate] refused the manifest: ${result.reason}`);
      report(`WebUpdate manifest refused: ${result.reason}`);
    } else if (result.kind === 'failed') {
      const { build } = result.manifest;
      console.warn(`[webupdate] ${build} did not install (tried again later): ${result.error}`);
      report(`WebUpdate install failed: ${result.error}`, { targetBuild: build });
    } else if (result.kind === 'installed') {
      const { manifest, downloaded, bytes } = result;
      console.info(`[webupdate] ${manifest.build} is ready (${downloaded} files downloaded, ${bytes} bytes)`);
      reportRollback(result.info);
      newPage.offer(manifest);
    } else {
      reportRollback(result.info);
      if (result.decision.do === 'waiting') newPage.offer(result.manifest);
      if (result.decision.do === 'needsApp') newApp.offer(result.manifest.build);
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
    void newPage.try('screen');
    void newApp.try();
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
    void newPage.try('resume', hiddenMs);
    if (Date.now() - checkedAt < webUpdateConfig.resumeCheckMs) return;
    await runCheck();
    void newPage.try('resume', hiddenMs);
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
