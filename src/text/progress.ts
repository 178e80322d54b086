/**
 * Has no values or types to offer, only the mark of a module.
 */
export {};
