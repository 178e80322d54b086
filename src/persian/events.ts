/**
 * Has nothing to import; the empty export only marks it a module.
 */
export {};
