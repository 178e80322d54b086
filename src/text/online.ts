/**
 * Holds no code to run: the empty export only marks a module.
 */
export {};
