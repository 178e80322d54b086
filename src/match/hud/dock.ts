/** The match items at the sides of the screen, as far as the HUD places and moves them. */
export type HudDock = {
  el: HTMLElement;
  capsEl: HTMLElement;
  columns: { left: HTMLElement; right: HTMLElement };
  relayout(): void;
  slide(open: boolean): void;
  /** A closed dock takes no more items. */
  setOpen(open: boolean): void;
};

type Control = [name: string, element: Element | undefined];

/** The dock's controls by name: each single item in the player's own layout, the two columns in the usual one. */
export const dockControls = (dock: HudDock | null): Control[] => {
  if (!dock?.el.classList.contains('custom-layout')) {
    return [
      ['items-left', dock?.columns.left],
      ['items-right', dock?.columns.right],
    ];
  }
  return [...dock.el.querySelectorAll<HTMLElement>('.fh-item')].map(item => [
    `item-${item.dataset.item || 'slot'}`,
    item,
  ]);
};

/** The names of the controls that lie over this part of the screen. */
export const controlsOver = (rect: DOMRectReadOnly, controls: readonly Control[]): string[] => {
  if (rect.width <= 0 || rect.height <= 0) return [];
  return controls
    .filter(([, element]) => {
      if (!element?.isConnected) return false;
      const { left, right, top, bottom, width } = element.getBoundingClientRect();
      return width > 0 && left < rect.right && right > rect.left && top < rect.bottom && bottom > rect.top;
    })
    .map(([name]) => name);
};
