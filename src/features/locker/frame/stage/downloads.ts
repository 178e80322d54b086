/*
 * Shows how far the downloads for tried-on items have come. `waitFor` turns items into the packs
 * that are still to be fetched, and progress events for those packs repaint the bar. An arriving
 * pack leaves the waiting set and listeners are told, but the bar itself hides only when `waitFor`
 * is called again with nothing left to fetch.
 */
import { clamp } from '../../../../base/numbers.ts';
import { createSignal } from '../../../../base/signal.ts';
import {
  needsDownload,
  onContentProgress,
  onPackReady,
  packsProgress,
} from '../../../../net/content/assets.ts';
import { percentDone } from '../../../../net/content/format.ts';
import { itemPackId } from '../../../../rules/items/ids.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { h, setText } from '../../../../ui/element.ts';

const leastFill = 0.06;

/** The small bar over the stage that shows while something tried on is being downloaded. */
export const downloadPill = (stageBox: HTMLElement) => {
  const text = h('span');
  const fill = h('i');
  const el = h(
    'div',
    { class: 'lk-dl-pill indeterminate', role: 'status', 'aria-live': 'polite', hidden: true },
    text,
    h('span', { class: 'lk-dl-bar' }, fill),
  );
  const changed = createSignal();
  const waiting = new Set<string>();
  let packs: string[] = [];

  const paint = () => {
    const { done, size } = packsProgress(packs);
    // Until both a size and some progress are known, the bar runs without a percentage.
    const known = size > 0 && done > 0;
    el.classList.toggle('indeterminate', !known);
    setText(text, textCatalogue.content.loadingItem(known ? percentDone(done, size) : undefined));
    // The fill never looks empty: 2% done is drawn as 0.06 of the width, though the text still
    // gives the real figure.
    fill.style.transform = known ? `scaleX(${clamp(done / size, leastFill, 1)})` : '';
  };

  /** Names the items to wait for. An empty list hides the bar. */
  const waitFor = (items: readonly string[]) => {
    const had = waiting.size;
    packs = items.map(itemPackId).filter(needsDownload);
    waiting.clear();
    for (const pack of packs) waiting.add(pack);
    // `toggle` returns whether the class is now set, so the bar is hidden exactly when no pack is
    // left to fetch.
    el.hidden = !stageBox.classList.toggle('lk-loading', packs.length > 0);
    if (packs.length > 0) paint();
    // Going from an empty list to an empty list tells nobody.
    if (had + packs.length > 0) changed.tell();
  };

  const stopProgress = onContentProgress(({ pack }) => waiting.has(pack) && paint());
  const stopReady = onPackReady(pack => {
    waiting.delete(pack);
    changed.tell();
  });

  return {
    el,
    waitFor,
    isWaitingFor: (item: string) => waiting.has(itemPackId(item)),
    /** Called when the list of packs changes, or one of them has arrived. */
    onChange: changed.on,
    dispose() {
      stopProgress();
      stopReady();
      changed.clear();
    },
  };
};
