// An item is one row in its category's table. Its record, its words, its model and its picture all follow from it.

export type Words = [english: string, persian: string];

/** main, second, accent */
export type Palette = [string, string, string];

export type Row<Look = unknown> = [
  /** From 900 on it belongs to a season pass and stays out of the catalogue. */
  number: number,
  /** With its Persian where the rules for names would not do. */
  name: string | Words,
  /** Such as `40 cash, 10 days, level 3, 12/12/0`: see terms.ts. */
  terms: string,
  /** What its category's generator is given. */
  look: Look,
  /** A sentence on its look. A one-of-one says only what it is, a fade only what it is a fade of. */
  about?: Words,
  /** On what belongs to the collection although it has no tier: other colours of a find, and one-of-ones. */
  collection?: 'collection',
];

/** The look of a row whose category has no generator yet: at most the colours of its set or club. */
export type Sketch = { colours?: Palette; club?: string };

export const englishName = ([, name]: Row): string => (typeof name === 'string' ? name : name[0]);
