/**
 * Exports no texts; the empty export just makes it a module.
 */
export {};
