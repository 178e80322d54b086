import './list.css';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../element.ts';
import { dragFling } from '../fling.ts';

export type ListOptions<Item> = {
  items?: readonly Item[];
  render: (item: Item, index: number) => HTMLElement;
  /** A row's height, and the gap between rows, in em. */
  rowEm: number;
  gapEm?: number;
  empty?: { text?: string; action?: Element };
};

const windowedFrom = 40;
const overscanRows = 6;

/** A list that stays fast with thousands of rows: only those near what is seen are in the page. */
export const list = <Item>({ items: first = [], render, rowEm, gapEm = 0.35, empty }: ListOptions<Item>) => {
  const inner = h('div', { class: 'live-list-inner' });
  const el = h('div', { class: 'live-list fades-below' }, inner);
  const rows = new Map<number, HTMLElement>();
  let items = first;

  const pitch = () => (rowEm + gapEm) * (Number.parseFloat(getComputedStyle(el).fontSize) || 16);

  const clear = () => {
    rows.clear();
    inner.replaceChildren();
  };

  const makeRow = (index: number) => {
    const row = render(items[index]!, index);
    row.style.height = `${rowEm}em`;
    rows.set(index, row);
    inner.append(row);
    return row;
  };

  const showEmpty = () => {
    clear();
    inner.style.height = '';
    const words = h('div', { class: 'soft' }, empty?.text ?? textCatalogue.ui.empty);
    inner.append(h('div', { class: 'live-list-empty' }, words, empty?.action));
  };

  const showAll = () => {
    inner.style.height = '';
    inner.classList.add('plain');
    if (rows.size === items.length) return;
    clear();
    items.forEach((_, index) => {
      makeRow(index);
    });
  };

  const showWindow = () => {
    const rowPitch = pitch();
    inner.classList.remove('plain');
    inner.style.height = `${items.length * rowPitch}px`;
    const from = Math.max(0, Math.floor(el.scrollTop / rowPitch) - overscanRows);
    const to = Math.min(
      items.length - 1,
      Math.ceil((el.scrollTop + el.clientHeight) / rowPitch) + overscanRows,
    );
    for (const [index, row] of rows) {
      if (index >= from && index <= to) continue;
      row.remove();
      rows.delete(index);
    }
    for (let index = from; index <= to; index++) {
      if (rows.has(index)) continue;
      const row = makeRow(index);
      row.classList.add('live-row');
      row.style.transform = `translateY(${index * rowPitch}px)`;
    }
  };

  const layOut = () => {
    if (items.length === 0) showEmpty();
    else if (items.length < windowedFrom) showAll();
    else showWindow();
  };

  const layOutAnew = () => {
    clear();
    layOut();
  };

  el.addEventListener('scroll', layOut, { passive: true });
  new ResizeObserver(layOutAnew).observe(el);
  dragFling(el);
  layOut();

  return {
    el,
    set(next: readonly Item[]) {
      items = next;
      layOutAnew();
    },
    scrollTo(index: number) {
      el.scrollTop = index * pitch();
      layOut();
    },
  };
};
