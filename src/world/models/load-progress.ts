let expected = 0;
let started = 0;
let finished = 0;
const listeners = new Set<(share: number) => void>();

/** How much of the start's models is loaded, from 0 to 1. */
export const loadProgress = () => {
  const total = Math.max(expected, started);
  return total === 0 ? 0 : Math.min(1, finished / total);
};

const tell = () => {
  for (const listener of [...listeners]) listener(loadProgress());
};

export const setLoadTotal = (count: number) => {
  expected = count;
  tell();
};

export const onLoadProgress = (listener: (share: number) => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Counts a load until it settles, however it ends. */
export const trackLoad = async <Model>(load: () => Promise<Model>): Promise<Model> => {
  started += 1;
  try {
    return await load();
  } finally {
    finished += 1;
    tell();
  }
};
