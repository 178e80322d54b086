/** The skin tones that people don't have, by their place in the locker: what face, arms, legs and hands are painted in. */
export const brightSkins: Record<number, string> = {
  4: '#6fc244',
  5: '#b3a0fc',
  6: '#7fc8ff',
  7: '#34d0e0',
};
