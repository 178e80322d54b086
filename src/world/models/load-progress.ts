import { createSignal } from '../../base/signal.ts';

let expected = 0;
let started = 0;
let finished = 0;
const moved = createSignal<[share: number]>();

/** How much of the start's models is loaded, from 0 to 1. */
export const loadProgress = () => {
  const total = Math.max(expected, started);
  return total === 0 ? 0 : Math.min(1, finished / total);
};

const tell = () => moved.tell(loadProgress());

export const setLoadTotal = (count: number) => {
  expected = count;
  tell();
};

export const onLoadProgress = moved.on;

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
