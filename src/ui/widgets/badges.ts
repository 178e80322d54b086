import './badges.css';
import { textCatalogue } from '../../text/index.ts';
import { h, raw } from '../element.ts';
import { icon } from '../icons.ts';

/** The order in which a thing wears its badges. */
export const BADGE_ORDER = ['star3', 'star2', 'star1', 'og', 'legend', 'captain', 'silver', 'new'] as const;

export type BadgeKind = (typeof BADGE_ORDER)[number];

const starCounts: { [Kind in BadgeKind]?: number } = { star1: 1, star2: 2, star3: 3 };

export const itemBadge = (kind: BadgeKind, { big = false }: { big?: boolean } = {}): HTMLElement => {
  const { short, full } = textCatalogue.kit.badges;
  const stars = starCounts[kind];
  return h(
    'span',
    {
      class: ['kit-badge', kind, stars && 'stars', big && 'big'].filter(Boolean).join(' '),
      role: 'img',
      'aria-label': full[kind],
      title: full[kind],
    },
    stars ? raw(icon('star').repeat(stars)) : short[kind as keyof typeof short],
  );
};

/** The badges in their fixed order, each once; null when none is known. */
export const badgeRow = (kinds: readonly string[], cls = 'kit-badges'): HTMLElement | null => {
  const known = BADGE_ORDER.filter(kind => kinds.includes(kind));
  if (known.length === 0) return null;
  return h(
    'span',
    { class: cls },
    known.map(kind => itemBadge(kind)),
  );
};
