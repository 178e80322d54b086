/**
 * The form that a section must have in another language: the same keys, the same kinds of values, and functions
 * with the same arguments. With `export const locker: TwinOf<typeof english.locker> = {…}`, a forgotten text is a
 * type error.
 */
export type TwinOf<T> = T extends (...args: infer Args) => infer Text
  ? (...args: Args) => TwinOf<Text>
  : T extends string
    ? string
    : T extends object
      ? { [Key in keyof T]: TwinOf<T[Key]> }
      : T;

/**
 * A value that a text puts in as it is: a plain number, or words and amounts that the caller has already written
 * out.
 */
export type Value = string | number;

/** What the server sends along with a mail or a piece of news. Any field may be missing. */
export type Fields = Record<string, unknown>;
