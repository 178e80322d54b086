import { vi } from 'vitest';

/** Stands in for a part of the match screen: does whatever it is asked to, and remembers the calls. */
export const standIn = <Part>(known: object = {}): Part =>
  new Proxy(known, {
    get(_, name) {
      if (!Reflect.has(known, name)) Reflect.set(known, name, vi.fn());
      return Reflect.get(known, name);
    },
  }) as Part;
