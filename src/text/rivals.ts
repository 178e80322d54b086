/**
 * A module without content: it exports no names and changes no state.
 */
export {};
