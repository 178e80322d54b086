import table from '../../data/pass-sets.json' with { type: 'json' };

/** The outfit on the paid side of a season's pass. Its items are neither in the catalogue nor in the shop. */
export type PassSet = {
  /** `outfit-9NN`. */
  id: string;
  /** `christmas`, `spring`, `summer` or `autumn`. */
  season: string;
  name: string;
  items: { id: string; name: string }[];
};

export const passSets: readonly PassSet[] = table;
