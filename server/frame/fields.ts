import { refuse } from './refusals.ts';

export type Fields = Record<string, unknown>;

type FieldOf<Sent> = Sent extends unknown ? keyof Sent : never;

/** What a client should have sent: the names are known, the values could be anything. */
export type Unchecked<Sent> = { [_ in FieldOf<Sent>]?: unknown };

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const deepestBody = 20;

/** No call needs deeper records, and endless nesting would break whatever walks through it later. */
export const isShallow = (value: unknown, levels = deepestBody): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (levels > 0 && Object.values(value).every(member => isShallow(member, levels - 1)));

/** Gives the value of a field, or refuses under its name. */
export type Reader<Value> = (value: unknown, field: string) => Value;

type Shape = Record<string, Reader<unknown>>;
type Read<Readers extends Shape> = { [Name in keyof Readers]: ReturnType<Readers[Name]> };

const wrong = (field: string) => refuse('badRequest', { field });

/**
 * Checks what a client has sent, and refuses what is wrong: `read(body, { book: text(), stake: whole(10, 1000) })`.
 * Queries and room messages are read in the same way.
 */
export const read = <
  Sent extends object,
  Readers extends Shape & { [Name in keyof Readers]: Name extends keyof Sent ? unknown : never },
>(
  sent: Sent,
  readers: Readers,
) => recordOf(readers)(sent, 'body');

export const recordOf =
  <Readers extends Shape>(readers: Readers): Reader<Read<Readers>> =>
  (value, field) => {
    if (!isRecord(value)) return wrong(field);
    const values = Object.entries(readers).map(([name, reader]) => [name, reader(value[name], name)]);
    return Object.fromEntries(values);
  };

/** Lone surrogates and control signs would break names, keys and logs later on. */
const isCleanText = (value: string) => value.isWellFormed() && !/[\u0000-\u001f\u007f]/.test(value);

export const text =
  ({ min = 1, max = 200, pattern = /^/ } = {}): Reader<string> =>
  (value, field) =>
    typeof value === 'string' &&
    value.length >= min &&
    value.length <= max &&
    isCleanText(value) &&
    pattern.test(value)
      ? value
      : wrong(field);

export const between =
  (min: number, max: number): Reader<number> =>
  (value, field) =>
    typeof value === 'number' && value >= min && value <= max ? value : wrong(field);

/** Queries and ids bring their numbers as texts. */
export const whole =
  (min = 0, max = Number.MAX_SAFE_INTEGER): Reader<number> =>
  (value, field) => {
    const number = typeof value === 'string' && /^-?\d{1,15}$/.test(value) ? Number(value) : value;
    return Number.isInteger(number) ? between(min, max)(number, field) : wrong(field);
  };

export const oneOf =
  <const Choices extends readonly (string | number | boolean)[]>(
    ...choices: Choices
  ): Reader<Choices[number]> =>
  (value, field) =>
    choices.find(choice => choice === value) ?? wrong(field);

export const keyOf = <Table extends object>(table: Table) =>
  oneOf(...(Object.keys(table) as (keyof Table & string)[]));

export const listOf =
  <Value>(reader: Reader<Value>, most: number): Reader<Value[]> =>
  (value, field) =>
    Array.isArray(value) && value.length <= most ? value.map(member => reader(member, field)) : wrong(field);

/** Missing and null are the same. */
export const optional =
  <Value>(reader: Reader<Value>): Reader<Value | undefined> =>
  (value, field) =>
    value === undefined || value === null ? undefined : reader(value, field);
