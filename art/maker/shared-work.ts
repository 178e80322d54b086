import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { deserialize, serialize } from 'node:v8';
import { keyOf, keyOfData, keysOfScript } from './keys.ts';
import { claim, readIfThere, storeFolder, writeWhole } from './store.ts';

/**
 * Slow work that many things need (a body, its baked shade), done once for each set of arguments and kept for all
 * workers until the file it stands in, or one that this imports, changes. Arguments and result are plain data, typed
 * arrays among it; every caller gets a copy of its own.
 *
 *     export const bodyShade = sharedWork(import.meta, 'shade', (kind: BodyKind) => bake(…));
 */
export const sharedWork = <Args extends unknown[], Result>(
  { filename }: ImportMeta,
  name: string,
  work: (...args: Args) => Result,
): ((...args: Args) => Result) => {
  const scriptKey = keysOfScript(filename).whole;
  return (...args) => {
    const argumentsKey = keyOfData(args);
    if (!argumentsKey) throw new Error(`The shared work "${name}" can only be handed plain data.`);
    const path = join(storeFolder, 'shared', keyOf(scriptKey, name, argumentsKey));
    const keep = (value: unknown, promised: boolean) => {
      const bytes = serialize({ promised, value });
      writeWhole(path, bytes);
      return deserialize(bytes).value;
    };
    const letGo = existsSync(path) ? null : claim(path);
    try {
      const kept = readIfThere(path);
      if (kept) {
        const { promised, value } = deserialize(kept);
        return promised ? Promise.resolve(value) : value;
      }
      const result = work(...args);
      return result instanceof Promise ? result.then(value => keep(value, true)) : keep(result, false);
    } finally {
      // Not held over a promise: two workers, each blocked on the other's claim, would never finish their own.
      letGo?.();
    }
  };
};
