/**
 * Does nothing when loaded; its empty export only gives it module scope.
 */
export {};
