/**
 * Provides no values; the empty export only marks it as a module.
 */
export {};
