import { refuse } from './refusals.ts';

export type Fields = Record<string, unknown>;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const deepestBody = 20;

/** No call needs deeper records, and endless nesting would break whatever walks through it later. */
export const isShallow = (value: unknown, levels = deepestBody): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (levels > 0 && Object.values(value).every(member => isShallow(member, levels - 1)));

/** Lone surrogates and control signs would break names, keys and logs later on. */
const isCleanText = (value: string) => value.isWellFormed() && !/[\u0000-\u001f\u007f]/.test(value);

export const textField = (fields: Fields, name: string, { min = 1, max = 200 } = {}): string => {
  const value = fields[name];
  if (typeof value !== 'string' || value.length < min || value.length > max || !isCleanText(value)) {
    return refuse('badRequest', { field: name });
  }
  return value;
};

export const choiceField = <Choice extends string>(
  fields: Fields,
  name: string,
  choices: readonly Choice[],
): Choice => {
  const value = fields[name];
  return choices.find(choice => choice === value) ?? refuse('badRequest', { field: name });
};

export const optionalField = <Value>(fields: Fields, name: string, read: () => Value): Value | undefined =>
  fields[name] === undefined || fields[name] === null ? undefined : read();
