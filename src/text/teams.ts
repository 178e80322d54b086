/**
 * An empty export and nothing else, so there is nothing to import.
 */
export {};
