import { compareVersions } from '../../src/rules/server-gate.ts';
import { refuse } from './refusals.ts';

/** Clients below this are asked to update. */
export const minClient = '2.0.0';

export const checkVersion = (version: unknown) => {
  if (typeof version !== 'string' || !/^\d{1,6}\.\d{1,6}\.\d{1,6}$/.test(version)) return;
  if (compareVersions(version, minClient) < 0) refuse('tooOld', { minClient });
};
