import './level-required.css';
import { session } from '../net/session.ts';
import { tellOffline } from '../shell/guarded.ts';
import { nav } from '../shell/nav.ts';
import { stripIsolates, textCatalogue } from '../text/index.ts';
import { h, raw } from '../ui/element.ts';
import { type IconName, icon } from '../ui/icons.ts';
import { dialog } from '../ui/layers/modals.ts';
import { bar } from '../ui/widgets/bars.ts';

export type LevelRequiredSpec = {
  need: number;
  have: number;
  feature?: string;
  about?: string;
  perks?: readonly string[];
  extraNote?: string;
  /** Set it to false to leave out the button that leads to a match. */
  canPlay?: boolean;
  onPlay?: () => void;
};

const line = (name: IconName, text: string) =>
  h('div', { class: 'kit-lvlock-line es-prose' }, raw(icon(name)), h('span', null, text));

// Several callers may share one dialog and its answer, but only one of them may open the match.
const handled = new WeakSet<Promise<unknown>>();

/** Says what opens at a higher level and how far away that is. Offers a match as the way there. */
export const levelRequired = async (spec: LevelRequiredSpec): Promise<'play' | undefined> => {
  // Without a connection nobody knows the player's level, and `have` would name the lowest one.
  if (!session.me) return void tellOffline();
  const words = textCatalogue.kit.levelRequired;
  const need = Math.max(1, Math.floor(spec.need));
  const have = Math.max(0, Math.floor(spec.have));
  const left = Math.max(0, need - have);
  const feature = stripIsolates(spec.feature ?? '').trim();
  const perks = (spec.perks ?? []).filter(perk => stripIsolates(perk).trim() !== '');
  const progress = bar(Math.min(1, have / need), { color: 'yellow', tall: true });

  const body = h(
    'div',
    { class: 'kit-lvlock-wrap' },
    h(
      'div',
      { class: 'kit-lvlock-box' },
      h(
        'div',
        { class: 'kit-lvlock-chips' },
        h('span', { class: 'kit-lvlock-chip have' }, words.yourLevel(have)),
        left > 0 && h('span', { class: 'kit-lvlock-chip left' }, words.left(left)),
      ),
      h('div', { class: 'row' }, h('div', { class: 'grow' }, progress.el), h('b', null, `${have} / ${need}`)),
    ),
    spec.about && h('p', { class: 'es-prose' }, spec.about),
    perks.map(perk => line('check', perk)),
    spec.extraNote && h('p', { class: 'es-prose small' }, spec.extraNote),
    line('star', words.how),
  );

  const canPlay = spec.canPlay !== false;
  const asked = dialog<'ok' | 'play'>({
    title: feature ? words.titleWith(feature, need) : words.title(need),
    icon: 'lock',
    extra: body,
    actions: canPlay
      ? [
          { label: words.gotIt, value: 'ok' },
          { label: words.playNow, value: 'play', icon: 'play', kind: 'main' },
        ]
      : [{ label: words.gotIt, value: 'ok', kind: 'main' }],
  });
  if ((await asked) !== 'play') return undefined;
  if (!handled.has(asked)) {
    handled.add(asked);
    if (spec.onPlay) spec.onPlay();
    else nav.open('play');
  }
  return 'play';
};
