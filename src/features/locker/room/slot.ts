import { h } from '../../../ui/element.ts';
import type { PageView } from './controller.ts';

/** A place for one page at a time. A page whose script comes after its turn is over is never shown. */
export const pageSlot = () => {
  const el = h('div', { class: 'lk-fill' });
  let view: PageView | null = null;
  let turn = 0;

  const destroy = () => {
    const leaving = view;
    turn += 1;
    view = null;
    leaving?.destroy?.();
  };
  const put = (next: PageView) => {
    view = next;
    el.replaceChildren(next.el);
  };

  return {
    el,
    destroy,
    repaint: () => view?.repaint?.(),
    back: () => view?.back?.() ?? false,
    show(build: () => PageView | Promise<PageView>) {
      destroy();
      const mine = turn;
      const built = build();
      if (!(built instanceof Promise)) return put(built);
      el.replaceChildren();
      // The place stays empty, and the way back works.
      built.then(late => (mine === turn ? put(late) : late.destroy?.()), console.error);
    },
  };
};
