/** A list of things made one by one; `share` runs from 0 for the first to 1 for the last. */
export const several = <Made>(count: number, make: (index: number, share: number) => Made) =>
  Array.from({ length: count }, (_, index) => make(index, count > 1 ? index / (count - 1) : 0));
