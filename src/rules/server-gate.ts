// Whether a server can be played on: it may be closed, or need a newer version of the game.
import { clamp01 } from '../base/numbers.ts';
import { progressTuning } from './progress/progress-tuning.ts';
import type { ErrorReply } from './refusals.ts';
import type { StatusRecord } from './status.ts';

export type UpdateGate =
  { kind: 'maintenance'; until: number | null } | { kind: 'tooOld'; minClient: string };

const numbersOf = (version: string) =>
  version.split(/[.+-]/).map(part => (/^\d+$/.test(part) ? Number(part) : 0));

/** Compares two versions by their first three parts: -1, 0 or 1. A part that isn't a number counts as 0. */
export const compareVersions = (one: string, other: string) => {
  const [left, right] = [one, other].map(numbersOf);
  return [0, 1, 2].map(part => Math.sign((left[part] ?? 0) - (right[part] ?? 0))).find(Boolean) ?? 0;
};

/** Why the game can't be played on this server; null when it can. */
export const serverGate = (
  { maintenance, minClient }: Partial<Pick<StatusRecord, 'maintenance' | 'minClient'>>,
  version: string,
): UpdateGate | null => {
  if (maintenance?.on) return { kind: 'maintenance', until: maintenance.until ?? null };
  return minClient && compareVersions(version, minClient) < 0 ? { kind: 'tooOld', minClient } : null;
};

export const maintenanceFromFailure = (body?: ErrorReply): UpdateGate | null => {
  if (body?.error === 'maintenance') return { kind: 'maintenance', until: body.until ?? null };
  return body?.error === 'tooOld' ? { kind: 'tooOld', minClient: body.minClient ?? '' } : null;
};

export const maintenanceShare = (startAt: number, endAt: number | null, now: number) =>
  endAt === null || endAt <= startAt
    ? progressTuning.update.unknownShare
    : clamp01((now - startAt) / (endAt - startAt));
