import './stage-page.css';
import { textCatalogue } from '../../text/index.ts';
import { type Child, h, spacer } from '../element.ts';
import { swap } from '../motion.ts';
import { backTab } from '../widgets/button.ts';
import type { Selection } from '../widgets/tabs.ts';

export { stageControls } from '../widgets/stage-controls.ts';

export type StagePageSpec = {
  title?: string;
  head?: Child;
  rail?: Pick<Selection, 'el'>;
  onBack?: () => void;
  backLabel?: string;
  size?: string;
  /** A buy bar along the foot. */
  bar?: Element;
};

/** The frame round the 3D stage: the thing itself, and a panel with what can be done about it. */
export const stagePage = ({
  title,
  head,
  rail,
  onBack,
  backLabel,
  size = 'wide',
  bar,
}: StagePageSpec = {}) => {
  const heading = h('h2', null, title);
  const hints = h('div', { class: 'kit-stage-hints' });
  const foot = h('div', { class: 'kit-stage-foot' });
  const stage = h('div', { class: 'kit-stage' }, hints, foot);
  const body = h('div', { class: 'kit-stage-body' });
  const back = backTab(onBack, backLabel ?? textCatalogue.kit.back);
  back.classList.add('kit-back');
  const panel = h(
    'div',
    { class: 'ui-panel kit-panel' },
    rail?.el,
    h(
      'div',
      { class: 'kit-panel-main' },
      (title || head) && h('div', { class: 'ui-head kit-stage-head' }, title && heading, spacer(), head),
      body,
    ),
  );
  const el = h(
    'div',
    {
      class: ['kit-stage-page', size, bar && 'has-bar'].filter(Boolean).join(' '),
      'data-notices': 'stage',
    },
    h('div', { class: 'kit-stage-fade', 'aria-hidden': 'true' }),
    h('div', { class: 'kit-stage-sheet', 'data-opaque': true, 'aria-hidden': 'true' }),
    stage,
    back,
    panel,
    bar,
  );
  return {
    el,
    stage,
    hints,
    foot,
    panel,
    body,
    setTitle(text: string) {
      heading.textContent = text;
    },
    show: (node: Node, direction = 0) => swap(body, node, direction),
  };
};

/** The place where the stage draws a thing; the label says what is shown. */
export const stageBox = (label: string): HTMLElement =>
  h('div', { class: 'stage-box', role: 'img', 'aria-label': label });
