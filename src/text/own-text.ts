/** A table's entry for a key that came from outside: "constructor" finds nothing. */
export const ownText = <Entry = string>(
  table: Record<string, Entry>,
  key?: string | null,
): Entry | undefined => (key != null && Object.hasOwn(table, key) ? table[key] : undefined);
