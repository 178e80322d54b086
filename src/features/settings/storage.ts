/*
 * Shows how much room downloads take, lets the player download everything or clear it, and adds
 * the link to this screen in the settings. The figures come from contentStats, and refresh reads
 * them anew whenever a download reports something. whileShown ties that listening to the element's
 * time on the page. The running download is kept at module level, so it outlives the panel that
 * started it, and a later panel picks it up again.
 */
import '../../ui/widgets/cards.css';
import './storage.css';
import {
  clearDownloads,
  contentStats,
  downloadAllContent,
  onContentProgress,
  onPackReady,
} from '../../net/content/assets.ts';
import { contentSettings } from '../../net/content/downloads/settings.ts';
import { formatBytes } from '../../net/content/format.ts';
import { ownAddress } from '../../net/content/versions.ts';
import type { Screen } from '../../shell/router.ts';
import { spaced, textCatalogue } from '../../text/index.ts';
import { art, bar, button, dialog, h, on, onTopScreen, page, toast } from '../../ui/index.ts';

/**
 * Megabytes to bytes: 100 would give 104,857,600. It stands in for the limit while there are no
 * stats.
 */
const usualCapBytes = contentSettings.cacheMb * 1024 * 1024;

type Subscribe = (listener: () => void) => () => void;

/** Calls `refresh` on every change while the element is on the page, and stops listening after that. */
const whileShown = (element: Element, subscriptions: Subscribe[], refresh: () => void) => {
  // Callers build the element before it is put on the page. Without this memory the first event
  // would take it for gone and stop the listening.
  let wasShown = element.isConnected;
  // Looks once more in the next frame, so that an element that is shown and removed before any
  // event still counts as shown.
  requestAnimationFrame(() => {
    wasShown ||= element.isConnected;
  });
  // True only for an element that was on the page and has left it. One that hasn't been shown yet
  // keeps its listeners and is refreshed.
  const isGone = () => {
    wasShown ||= element.isConnected;
    if (!wasShown || element.isConnected) return false;
    end();
    return true;
  };
  const ends = [
    ...subscriptions.map(subscribe =>
      subscribe(() => {
        if (!isGone()) refresh();
      }),
    ),
    onTopScreen(() => void isGone()),
  ];
  const end = () => {
    for (const stop of ends) stop();
  };
  // The listening may also end by itself through isGone, so the caller may run this a second time.
  return end;
};

/** The running "Download all". It goes on when the player leaves the screen and comes back. */
let running: ReturnType<typeof downloadAllContent> | null = null;

const downloadEverything = () => {
  // A second call during a download gets the same promise. A failure becomes the result 'failed',
  // so those who wait need no catch of their own.
  running ??= downloadAllContent()
    .catch(() => 'failed' as const)
    .finally(() => {
      // Part of the promise that callers await, so running is already null when they go on and
      // their refresh can free the buttons.
      running = null;
    });
  return running;
};

const notes = (): string => {
  const words = textCatalogue.content;
  const stats = contentStats();
  if (!stats?.manifest) return words.noContent;
  const { packsOnPhone, packsAll, allBytes, lasting } = stats;
  // A running download comes first, even if the counts are already full. With 0 of 0 packs the
  // check on packsAll keeps it from saying that all are on the phone.
  const countNote = () => {
    if (running) return words.downloadingAll(packsOnPhone, packsAll);
    if (packsAll > 0 && packsOnPhone >= packsAll) return words.allOnPhone;
    return words.packs(packsOnPhone, packsAll, formatBytes(allBytes));
  };
  return lasting ? countNote() : spaced(countNote(), words.notLasting);
};

const picture = (name: string) => art(ownAddress(`ui/pack-${name}.webp`));

/** Draws the kinds again and again while downloads run, each with the picture that it has had from the start. */
const kindRows = () => {
  const pictures: Partial<Record<string, HTMLElement>> = {};
  return () => {
    const { packKinds, packLine } = textCatalogue.settings101;
    return (contentStats()?.kinds ?? []).map(({ kind, onPhone, all, bytes }) =>
      h(
        'div',
        { class: 'live-storage-pack' },
        (pictures[kind] ??= picture(kind)),
        h('b', null, packKinds[kind]),
        h('small', { class: 'soft' }, packLine(onPhone, all, formatBytes(bytes))),
      ),
    );
  };
};

const storagePanel = () => {
  const words = textCatalogue.content;
  const used = h('b', { class: 'live-storage-used' });
  const share = bar(0, { tall: true });
  const note = h('p', { class: 'live-storage-note small soft es-prose' });
  const packs = h('div', { class: 'live-storage-packs' });
  const rows = kindRows();

  // Uses the two buttons declared further down, so its first call has to wait until they exist.
  const refresh = () => {
    const stats = contentStats();
    const usedBytes = stats?.usedBytes ?? 0;
    const capBytes = stats?.capBytes ?? usualCapBytes;
    used.textContent = words.used(formatBytes(usedBytes), formatBytes(capBytes));
    // A share of the limit: 50 MB of 200 MB gives 0.25.
    share.set(usedBytes / capBytes);
    note.textContent = notes();
    packs.replaceChildren(...rows());
    packs.hidden = packs.childElementCount === 0;
    // Nothing to download without a manifest, during a download, or when no pack is missing. The
    // manifest check comes first, so stats is there when its counts are read.
    downloadButton.disabled = !stats?.manifest || running !== null || stats.packsOnPhone >= stats.packsAll;
    // Clearing is barred during a download, which would be filling the same storage.
    clearButton.disabled = usedBytes === 0 || running !== null;
  };

  const downloadAll = async () => {
    if (running) return;
    const ended = downloadEverything();
    // running is set by now, so this shows the download's note and disables both buttons before
    // the wait.
    refresh();
    const result = await ended;
    refresh();
    // Any other result is used as the key of its own message, as 'failed' is.
    if (result === 'done') toast(words.allDone, 'good');
    else toast(words[result], 'bad');
  };

  const clear = async () => {
    const sure = await dialog({
      title: words.clearTitle,
      text: words.clearText,
      actions: [
        { label: words.cancel, value: false },
        { label: words.clearYes, value: true, kind: 'main' },
      ],
    });
    // Closing the dialog without an answer counts as no.
    if (!sure) return;
    await clearDownloads();
    refresh();
    toast(words.cleared, 'info');
  };

  const downloadButton = button(words.downloadAll, {
    size: 'small',
    icon: 'download',
    onTap: () => void downloadAll(),
  });
  const clearButton = button(words.clear, { size: 'small', icon: 'trash', onTap: () => void clear() });
  const panel = h(
    'div',
    { class: 'shell-card live-storage' },
    h('div', { class: 'shell-hero' }, picture('phone')),
    h('h3', { class: 'caps' }, words.storageTitle),
    h('div', { class: 'live-set-row' }, h('span', null, words.space), used),
    share.el,
    note,
    packs,
    h('div', { class: 'live-storage-buttons' }, downloadButton, clearButton),
  );
  refresh();
  // The tap that started the download refreshes only the panel of that time. A panel opened
  // meanwhile needs its own refresh at the end, or its buttons could stay disabled.
  void running?.then(refresh);
  whileShown(panel, [onContentProgress, onPackReady], refresh);
  return panel;
};

/** How much room downloads take, and what to do about it. */
export const storageScreen = (back: () => void): Screen => ({
  id: 'storage',
  backdrop: 'blur',
  mount(host) {
    const { el, body } = page({ title: textCatalogue.content.storageTitle, onBack: back, shape: 'mid' });
    body.append(storagePanel());
    host.append(el);
  },
});

/** Adds a link to the downloaded files after the settings' version line. */
export const mountStorageLink = (settings: ParentNode, onTap: () => void): (() => void) => {
  const line = settings.querySelector('.live-set-version');
  // Without a version line, or with a link already in it, nothing is added and the returned stop
  // does nothing.
  if (!line || line.querySelector('.live-storage-link')) return () => {};
  const link = h('button', { class: 'live-storage-link', type: 'button' });
  const refresh = () => {
    link.textContent = textCatalogue.content.storageLink(formatBytes(contentStats()?.usedBytes ?? 0));
  };
  refresh();
  on(link, 'tap', onTap);
  line.append(h('span', { class: 'live-storage-dot', 'aria-hidden': 'true' }, ' · '), link);
  // The player may come back from the storage screen, where they have cleared the downloads.
  return whileShown(link, [onPackReady, onTopScreen], refresh);
};
