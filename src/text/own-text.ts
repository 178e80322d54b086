/** A table's entry for a key that came from outside: "constructor" finds nothing. */
export const ownText = (table: Record<string, string>, key?: string): string | undefined =>
  key !== undefined && Object.hasOwn(table, key) ? table[key] : undefined;
