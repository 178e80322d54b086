/**
 * Exports nothing and runs nothing; it is just an empty module.
 */
export {};
