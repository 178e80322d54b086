import './page.css';
import { textCatalogue } from '../../text/index.ts';
import { type Child, h, raw, setText } from '../element.ts';
import { icon } from '../icons.ts';
import { on } from '../taps.ts';
import { backTab } from '../widgets/button.ts';
import type { Selection } from '../widgets/tabs.ts';

export type PageSpec = {
  title: string;
  sub?: string;
  onHelp?: () => void;
  /** A class of the panel's shape; `full` by default. */
  shape?: string;
  rail?: Pick<Selection, 'el'>;
  /** Beside the title. */
  head?: Child;
  topRight?: Child;
  onBack?: () => void;
};

/** The frame that most screens stand in: a way back, and a panel with a head and a body. */
export const page = ({ title, sub, onHelp, shape, rail, head, topRight, onBack }: PageSpec) => {
  const heading = h('h2');
  const subLine = h('div', { class: 'small soft' });
  const help =
    onHelp &&
    h(
      'button',
      { class: 'ui-iconbtn live-help', type: 'button', 'aria-label': textCatalogue.ui.help },
      raw(icon('help')),
    );
  if (help) on(help, 'tap', onHelp);

  const setTitle = (nextTitle: string, nextSub = '') => {
    setText(heading, nextTitle);
    setText(subLine, nextSub);
    subLine.hidden = nextSub === '';
  };
  setTitle(title, sub);

  const body = h('div', { class: 'live-page-body' });
  const el = h(
    'div',
    { class: 'live-page', 'data-notices': 'page' },
    backTab(onBack, textCatalogue.kit.back),
    h(
      'div',
      { class: ['ui-panel ui-screen', shape !== 'full' && shape].filter(Boolean).join(' ') },
      rail?.el,
      h(
        'div',
        { class: 'body' },
        h(
          'div',
          { class: 'ui-head' },
          h('div', { class: 'grow live-title' }, heading, subLine),
          head,
          topRight && h('div', { class: 'row live-page-money' }, topRight),
          help,
        ),
        body,
      ),
    ),
  );
  return { el, body, setTitle };
};
