/**
 * Runs no code and shares no names, yet counts as a module.
 */
export {};
