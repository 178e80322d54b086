import { createSignal } from '../../../base/signal.ts';

const stadiumChanges = createSignal<[string]>();

let current = 'park';
let loader: (id: string) => Promise<void> = async () => {};

/** The room whose stadium is shown. */
export const currentStadium = () => current;
export const onStadiumChange = stadiumChanges.on;

/** Sets what puts a stadium in place before its room becomes the current one. */
export const setStadiumLoader = (load: typeof loader) => {
  loader = load;
};

/** The last switch asked for, until it is done. */
let coming: { id: string; done: Promise<void> } | null = null;

/**
 * Shows the stadium of another room. Of several calls in a row the last one counts, also when it leads back to the
 * first room.
 */
export const switchStadium = (id: string): Promise<void> => {
  if (id === (coming?.id ?? current)) return coming?.done ?? Promise.resolve();
  const arrive = () => {
    if (coming?.done !== done || id === current) return;
    current = id;
    stadiumChanges.tell(id);
  };
  const done: Promise<void> = loader(id)
    .then(arrive)
    .finally(() => {
      if (coming?.done === done) coming = null;
    });
  coming = { id, done };
  return done;
};
