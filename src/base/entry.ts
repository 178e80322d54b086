/**
 * Reads a table by a key that came from outside. Only the table's own entries count, so "constructor" finds
 * nothing.
 */
export const entryOf = <Entry = string>(
  table: Record<string, Entry>,
  key?: string | null,
): Entry | undefined => (key != null && Object.hasOwn(table, key) ? table[key] : undefined);
