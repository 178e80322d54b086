export type Trophy = {
  kind:
    | 'champions'
    | 'legend'
    | 'boss'
    | 'tipster'
    | 'wincoin'
    | 'goalrush'
    | 'saturday'
    | 'season'
    | 'knockout'
    | 'arena'
    | 'league'
    // These two come from competitions that are no longer held.
    | 'fansWeek'
    | 'streak';
  cup?: string;
  stadium?: string;
  league?: string;
  /** From 1 to 3. */
  place: number;
  at: number;
  /** For example `week:2026-W44`. */
  period: string;
  /** The name of the winning team. */
  with?: string;
};

export type CupWon = { id: string; count: number; last?: number; with?: string };

const cupOf = ({ kind, league }: Trophy) => {
  if (kind === 'league') return `league-${league}`;
  return kind === 'arena' ? 'toparena' : kind;
};

/** How many trophies there are of each cup, for whichever place. They must come newest first. */
export const cupsWonOf = (trophies: Trophy[]): CupWon[] =>
  [...Map.groupBy(trophies, cupOf)].map(([id, won]) => ({
    id,
    count: won.length,
    last: won[0].at,
    with: won[0].with,
  }));
