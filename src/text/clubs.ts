/**
 * Exports nothing; the statement alone makes the file a module.
 */
export {};
