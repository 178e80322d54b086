import { createLatest } from '../../../base/latest.ts';
import { h } from '../../../ui/element.ts';
import type { PageView } from './controller.ts';

/** A place that shows one page at a time. A page that loads only after another was asked for is never shown. */
export const pageSlot = () => {
  const el = h('div', { class: 'lk-fill' });
  let view: PageView | null = null;
  const latest = createLatest();

  const destroy = () => {
    const leaving = view;
    latest.drop();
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
      const mine = latest.current();
      const built = build();
      if (!(built instanceof Promise)) return put(built);
      el.replaceChildren();
      // If the script can't be loaded, the place stays empty and the player can still go back.
      built.then(late => (mine.isLatest ? put(late) : late.destroy?.()), console.error);
    },
  };
};
