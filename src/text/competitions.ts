/**
 * With no names to export, this still counts as a module.
 */
export {};
