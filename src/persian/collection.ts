/**
 * Contains no texts; the empty export only makes it a module.
 */
export {};
