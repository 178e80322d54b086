/*
 * Shows the dialog for a prize that was won and, if the player chooses so, puts the prize on. The
 * title, the line below it and the picture are worked out from the reward before the dialog opens.
 * The dialog's answer then decides whether the locker is asked to wear the copy, and a toast tells
 * how that went.
 */
import type { Api } from '../../net/api.ts';
import { invalidateCaches } from '../../net/cache.ts';
import type { Reward } from '../../rules/money/rewards.ts';
import { loadLocker, shopState } from '../../stores/locker.ts';
import { dotted, textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/element.ts';
import { type DialogAction, dialog } from '../../ui/layers/modals.ts';
import { toast } from '../../ui/notices/notices.ts';
import { artElement } from './art.ts';
import { hasMoneyPart, rewardTitle } from './names.ts';
import { type ArtRef, rewardArt } from './pictures.ts';

/**
 * A timed item gets its days, with the shirt's name before them if it has a tier. Otherwise the
 * "added" line appears for money, for a stack or for a reward without items; a single lasting item
 * has no line.
 */
const wonLine = (reward: Reward) => {
  const { chance101, progressTexts } = textCatalogue;
  const { won } = chance101;
  const first = reward.items?.[0];
  if (first?.days) return dotted(first.tier && progressTexts.shirtNames[first.tier], won.forDays(first.days));
  return !first || (first.count ?? 1) > 1 || hasMoneyPart(reward) ? won.added : null;
};

/** Puts on a copy that was won. Returns false when it is gone, has run out or can't be worn. */
export const wearWonCopy = async (api: Api, copyId: string) => {
  // The locker is loaded anew because one that was loaded before the win can't list the new copy.
  const { copies } = await loadLocker(api, { force: true });
  const copy = copies.find(({ id, expired }) => id === copyId && !expired);
  const slot = copy?.slot ?? copy?.wear;
  if (!slot) return false;
  const locker = await api.call('POST /locker/wear', { body: { slot, copy: copyId } });
  // Reached only when the call succeeded, so a failed request leaves the caches and the shown
  // locker as they were.
  invalidateCaches(api, 'shop:');
  shopState.setLocker(locker);
  return true;
};

export type WonSpec = {
  reward: Reward;
  /** Where the prize comes from, as in "You won on the … wheel". */
  from: string;
  art?: ArtRef;
  /** When `copy` and `api` are both given, the dialog offers to put the prize on. */
  copy?: string;
  api?: Api;
};

export const showWonDialog = async ({ reward, from, art = rewardArt(reward), copy, api }: WonSpec) => {
  const { won } = textCatalogue.chance101;
  const [title, line] = [rewardTitle(reward), wonLine(reward)];
  const collect: DialogAction<string> = { label: won.collect, value: 'collect', icon: 'check' };
  const choice = await dialog({
    title: won.title,
    extra: h(
      'div',
      { class: 'ch1-won' },
      h('span', { class: 'ch1-won-from soft' }, from),
      h('div', { class: 'ch1-won-frame' }, artElement(art, title)),
      h('b', { class: 'ch1-won-name' }, title),
      line && h('span', { class: 'ch1-won-line small soft' }, line),
    ),
    actions:
      copy && api
        ? [collect, { label: won.putOn, value: 'wear', kind: 'main', icon: 'shirt' }]
        : [{ ...collect, kind: 'main' }],
  });
  if (choice !== 'wear' || !copy || !api) return;
  // A failed request is treated like a copy that can't be worn: both end in the same "failed"
  // toast.
  if (await wearWonCopy(api, copy).catch(() => false)) toast(won.worn, 'good');
  else toast(textCatalogue.ui.failed, 'bad');
};
