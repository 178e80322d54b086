/** Whose turn it is among downloads, model loads and dressing jobs: the lower rank goes first. */
export const ranks = { match: 0, screen: 1, background: 2 } as const;

export type Priority = keyof typeof ranks;
