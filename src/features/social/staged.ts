// The frame of the friends' list and of a player's card: a figure in 3D, a panel with tabs, and the bottom bar.
import { bottomBar } from '../../panels/bottom-bar.ts';
import type { Shell } from '../../shell/context.ts';
import { textCatalogue } from '../../text/index.ts';
import { button, type RailItem, rail, type StagePageSpec, stagePage } from '../../ui/index.ts';

type Spec = Pick<StagePageSpec, 'title' | 'head' | 'onBack'> & {
  tabs: RailItem[];
  first: number;
  /** `direction` is 1 for a tab further down, else -1. */
  onTab(index: number, direction: number): void;
};

export const stagedPage = ({ nav }: Pick<Shell, 'nav'>, { tabs, first, onTab, ...spec }: Spec) => {
  let shown = first;
  const entries = rail(
    tabs,
    index => {
      const direction = index > shown ? 1 : -1;
      shown = index;
      onTab(index, direction);
    },
    first,
  );
  const end = button(textCatalogue.cards.locker, {
    kind: 'buy',
    size: 'small',
    icon: 'shirt',
    onTap: () => nav.open('locker'),
  });
  const page = stagePage({ ...spec, rail: entries, bar: bottomBar({ end }).el });
  page.el.classList.add('so-staged');
  return { page, entries };
};
