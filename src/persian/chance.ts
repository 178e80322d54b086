/**
 * Has no exports; the empty list only makes it a module.
 */
export {};
