/** The version that the server is told, and that a content pack's `minClient` is compared with. */
export const appVersion = '2.0.0';

/** The version that players and error reports see. */
export const displayVersion = '1.0.7';

// Node runs this file without a build, so the values of the build are missing there.
const built = typeof import.meta.env !== 'undefined';

export const BUILD_VERSION: string = built ? import.meta.env.BUILD_VERSION : 'local';
export const BUILD_TIME: number = built ? import.meta.env.BUILD_TIME : 0;

const listOf = (text: string | undefined) => (text ?? '').split(',').map(normalizeOrigin).filter(Boolean);

/** Brings a server's address into one form, so that two of them can be compared. */
export function normalizeOrigin(origin: string) {
  return origin.trim().replace(/\/+$/, '');
}

/** Regional servers. The quickest one is used. */
export const preferredOrigins: string[] = built ? listOf(import.meta.env.VITE_PREFERRED_SERVERS) : [];

/** Used when no regional server answers. */
export const fallbackOrigin: string = built
  ? normalizeOrigin(import.meta.env.VITE_FALLBACK_SERVER ?? '')
  : '';

/** The server that this build uses. Empty = the one that the page comes from. */
export const configuredOrigin: string = built
  ? normalizeOrigin(import.meta.env.VITE_GAME_SERVER ?? fallbackOrigin)
  : '';

/** The game's own servers. A client may choose only among these. */
export const builtInOrigins: string[] = [
  ...preferredOrigins,
  ...(built ? listOf(import.meta.env.VITE_GENERAL_SERVER) : []),
  ...(fallbackOrigin ? [fallbackOrigin] : []),
];

/** Reads public keys by their ids from a setting. A mistake in the setting gives no keys, not an error. */
const buildKeyMap = (text: string | undefined): Record<string, string> => {
  try {
    const keys = Object.entries(JSON.parse(text || '{}') ?? {});
    return Object.fromEntries(keys.filter((key): key is [string, string] => typeof key[1] === 'string'));
  } catch {
    return {};
  }
};

/** Public keys (Ed25519, base64) that may sign content, by key id. Without any, every file comes with the page. */
export const contentKeys: Record<string, string> = built
  ? buildKeyMap(import.meta.env.VITE_CONTENT_KEYS)
  : {};
