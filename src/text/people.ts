/**
 * An empty module: importing it brings in no names and no effects.
 */
export {};
