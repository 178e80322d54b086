/**
 * Loading this has no effect: it is a module with no exports.
 */
export {};
