/**
 * Holds no messages; the empty export only makes it a module.
 */
export {};
