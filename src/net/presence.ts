import type { Presence } from './hub-messages.ts';

export const isWatching = (presence: Presence | null | undefined) =>
  presence?.state === 'busy' && presence.mode === 'watch';
