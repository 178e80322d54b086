/** What the client tells the server about itself, and what a content pack's `minClient` is compared with. */
export const appVersion = '2.0.0';

/** The version that players see and that error reports name. */
export const displayVersion = '1.0.7';

// Node runs this file as it stands, without the values that a build puts in.
const built = typeof import.meta.env !== 'undefined';

export const BUILD_VERSION: string = built ? import.meta.env.BUILD_VERSION : 'local';
export const BUILD_TIME: number = built ? import.meta.env.BUILD_TIME : 0;

const listOf = (text: string | undefined) => (text ?? '').split(',').map(normalizeOrigin).filter(Boolean);

/** Two texts that name the same server become the same text. */
export function normalizeOrigin(origin: string) {
  return origin.trim().replace(/\/+$/, '');
}

/** Regional servers, of which the quickest is chosen. */
export const preferredOrigins: string[] = built ? listOf(import.meta.env.VITE_PREFERRED_SERVERS) : [];

/** Asked when no regional server answers. */
export const fallbackOrigin: string = built
  ? normalizeOrigin(import.meta.env.VITE_FALLBACK_SERVER ?? '')
  : '';

/** The server of this build; empty = the one that the page itself comes from. */
export const configuredOrigin: string = built
  ? normalizeOrigin(import.meta.env.VITE_GAME_SERVER ?? fallbackOrigin)
  : '';

/** The game's own servers: only among these may a client choose. */
export const builtInOrigins: string[] = [
  ...preferredOrigins,
  ...(built ? listOf(import.meta.env.VITE_GENERAL_SERVER) : []),
  ...(fallbackOrigin ? [fallbackOrigin] : []),
];

/** Public keys by their ids, out of a setting that somebody may have mistyped. */
const buildKeyMap = (text: string | undefined): Record<string, string> => {
  try {
    const keys = Object.entries(JSON.parse(text || '{}') ?? {});
    return Object.fromEntries(keys.filter((key): key is [string, string] => typeof key[1] === 'string'));
  } catch {
    return {};
  }
};

/** Ed25519 public keys (base64) that may sign content, by key id. Without one every file comes with the page. */
export const contentKeys: Record<string, string> = built
  ? buildKeyMap(import.meta.env.VITE_CONTENT_KEYS)
  : {};
