import { faultOfName } from '../../src/rules/people/names.ts';
import { refuse } from '../frame/refusals.ts';
import { nameTaken } from './players.ts';

/** Why this can't be the player's name, or null. Their own name is free for them. */
export const nameFault = (name: string, me?: string) =>
  faultOfName(name) ?? (nameTaken(name, me) ? 'taken' : null);

/** The trimmed name, or a refusal for the name's field. */
export const goodName = (value: unknown, me?: string): string => {
  if (typeof value !== 'string') return refuse('badName', { field: 'name' });
  const name = value.trim();
  const fault = nameFault(name, me);
  return fault ? refuse(fault, { field: 'name' }) : name;
};
