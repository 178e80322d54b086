/** What a friend is doing just now, as the server tells it. */
export type Presence = { state: string; mode?: string };

export const isWatching = (presence: Presence | null | undefined) =>
  presence?.state === 'busy' && presence.mode === 'watch';
