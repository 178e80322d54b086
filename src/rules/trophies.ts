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
    | 'league';
  cup?: string;
  stadium?: string;
  league?: string;
  /** 1 to 3. */
  place: number;
  at: number;
  /** Such as `week:2026-W44`. */
  period: string;
  /** The name of the team that won it. */
  with?: string;
};

export type CupWon = { id: string; count: number; last?: number; with?: string };

const cupOf = ({ kind, league }: Trophy) => {
  if (kind === 'league') return `league-${league}`;
  return kind === 'arena' ? 'toparena' : kind;
};

/** The first places among trophies that come newest first, by their cup. */
export const cupsWonOf = (trophies: Trophy[]): CupWon[] =>
  [
    ...Map.groupBy(
      trophies.filter(({ place }) => place === 1),
      cupOf,
    ),
  ].map(([id, won]) => ({
    id,
    count: won.length,
    last: won[0].at,
    with: won[0].with,
  }));
