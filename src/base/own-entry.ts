/**
 * Reads a table by a key that came from outside: `ownEntry(words.modes, match.mode)`. Only the table's own entries
 * count, so the key "constructor" finds nothing.
 */
export const ownEntry = <Entry = string>(
  table: Record<string, Entry>,
  key?: string | null,
): Entry | undefined => (key != null && Object.hasOwn(table, key) ? table[key] : undefined);
