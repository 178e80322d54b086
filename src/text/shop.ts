/**
 * Offers no names to import; the empty export just makes it a module.
 */
export {};
