import table from '../../data/pass-sets.json' with { type: 'json' };

/** What the paid side of a season pass dresses its owner in. None of it is in the catalogue or the shop. */
export type PassSet = {
  /** `outfit-9NN` */
  id: string;
  /** `christmas`, `spring`, `summer` or `autumn` */
  season: string;
  name: string;
  items: { id: string; name: string }[];
};

export const passSets: readonly PassSet[] = table;
