/**
 * Holds no texts; the empty export only marks it as a module.
 */
export {};
