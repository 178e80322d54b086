import { itemIconBox } from '../items/pictures/box.ts';
import { h } from '../ui/element.ts';

/** The badge of a season's pass. Leaves its place empty while no theme is known. */
export const passBadgeImage = (theme: string | null, cls = 'ps-badge') =>
  theme
    ? itemIconBox(
        { pack: `passbadge.${theme}`, path: `pass/badge-${theme}.webp` },
        { cls, packTimeoutMs: 4000, loading: 'eager' },
      )
    : h('span', { class: cls });
