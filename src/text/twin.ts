/**
 * What a section must look like in another language: the same keys, the same kind at every leaf, the same
 * arguments. `export const locker: TwinOf<typeof english.locker> = {…}` makes a forgotten text a type error.
 */
export type TwinOf<T> = T extends (...args: infer Args) => infer Text
  ? (...args: Args) => TwinOf<Text>
  : T extends string
    ? string
    : T extends object
      ? { [Key in keyof T]: TwinOf<T[Key]> }
      : T;

/** What a text puts in unchanged: a plain number, or words and amounts that the caller has already written out. */
export type Value = string | number;

/** What the server sends along with a mail or a piece of news. Any field may be missing. */
export type Fields = Record<string, unknown>;
