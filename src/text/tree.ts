export type Tree = Record<string, unknown>;
export type TextFunction = (...args: unknown[]) => unknown;

export const isTree = (value: unknown): value is Tree =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value));

export const mapTree = (tree: Tree, change: (value: unknown) => unknown): Tree =>
  Object.fromEntries(Object.entries(tree).map(([key, value]) => [key, change(value)]));

/**
 * Changes a text, or every text in a list or record. Anything that isn't made of texts, such as an element or a
 * number, stays as it is.
 */
export const mapTexts = (value: unknown, change: (text: string) => string): unknown => {
  if (typeof value === 'string') return change(value);
  if (Array.isArray(value)) return value.map(part => mapTexts(part, change));
  return isTree(value) ? mapTree(value, part => mapTexts(part, change)) : value;
};

/**
 * Wraps a text function, so that `call` can change what it is given or what it returns. As a string it is still the
 * function inside: `npm run look -- words` reads the names of the arguments there.
 */
export const aroundText = (
  text: TextFunction,
  call: (text: TextFunction, args: unknown[]) => unknown,
): TextFunction =>
  Object.defineProperties((...args: unknown[]) => call(text, args), {
    length: { value: text.length },
    toString: { value: () => String(text) },
  });
