import { refuse } from './refusals.ts';

/** Clients below this are asked to update. */
export const minClient = '2.0.0';

export const checkVersion = (version: unknown) => {
  if (typeof version !== 'string' || !/^\d{1,6}\.\d{1,6}\.\d{1,6}$/.test(version)) return;
  const [parts, least] = [version, minClient].map(text => text.split('.').map(Number));
  const differs = least.findIndex((part, index) => part !== parts[index]);
  if (differs >= 0 && parts[differs] < least[differs]) refuse('tooOld', { minClient });
};
