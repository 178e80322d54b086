/**
 * Nothing is declared here; the export keeps it a module, not a script.
 */
export {};
