/**
 * Describes the manifest that lists the downloadable packs and checks an unknown value against
 * that form. The checks collect problems as texts that name the place, such as
 * `packs[1].files[0].path`, and go on after a fault where they can, so one run reports many. One
 * set of ids and one of paths travel through all packs of a manifest to find duplicates.
 * Signatures are not checked here. The last functions compare versions to decide whether a client
 * may use a pack.
 */
export const packKinds = ['base', 'stadium', 'item', 'cup', 'sounds', 'celebration', 'other'] as const;
export type PackKind = (typeof packKinds)[number];

export type PackFile = {
  path: string;
  /** SHA-256 in hex. The file has this name on the server and on the device. */
  hash: string;
  size: number;
};

export type PackEntry = {
  id: string;
  kind: PackKind;
  version: number;
  /** The pack comes with the app and is never downloaded. */
  inApp?: true;
  /** The oldest client that may use the pack. */
  minClient?: string;
  files: PackFile[];
  /**
   * Must equal the sum of the file sizes, so it is 0 for a pack without files.
   */
  size: number;
};

export type PackManifest = {
  version: number;
  createdAt: number;
  /**
   * Like `signature` and `held`, this is left out of the bytes that packSigningPayload returns.
   */
  keyId: string;
  signature: string;
  packs: PackEntry[];
  held?: unknown;
};

export type KeyMap = Record<string, string>;
export type Checked<Manifest> = { ok: true; manifest: Manifest } | { ok: false; reason: string };

type Fields = Record<string, unknown>;

/**
 * Arrays and null also have the type "object", so both are ruled out by hand.
 */
export const isObject = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
export const isWholeAtLeast = (value: unknown, minimum: number): value is number =>
  Number.isInteger(value) && (value as number) >= minimum;
export const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';
export const isFileHash = (value: unknown): value is string =>
  typeof value === 'string' && /^[0-9a-f]{64}$/.test(value);

/**
 * Paths are relative and cannot climb out of their folder. Just a whole segment of two dots is
 * refused: `c/../d` fails, `a..b` passes.
 */
const isPackPath = (value: unknown) =>
  isFilled(value) && !value.startsWith('/') && !value.split('/').includes('..');
const isVersionText = (value: unknown) => typeof value === 'string' && /^\d+\.\d+\.\d+$/.test(value);

/** The names of the rules that don't hold. */
export const broken = (rules: Record<string, boolean>) =>
  Object.entries(rules).flatMap(([name, holds]) => (holds ? [] : [name]));

/**
 * Adds to `ids` and `paths` as it goes, so the packs of one manifest must share the same two sets.
 */
const packProblems = (pack: unknown, at: string, ids: Set<unknown>, paths: Set<unknown>): string[] => {
  if (!isObject(pack)) return [at];
  const { id, kind, version, inApp, minClient, files, size } = pack;
  const problems: string[] = [];
  // A lower-case word, alone or with one part after a dot: `base` and `item.kit-001` pass, `Item`
  // does not.
  if (typeof id !== 'string' || !/^[a-z]+(\.[A-Za-z0-9_-]+)?$/.test(id)) problems.push(`${at}.id`);
  else if (ids.has(id)) problems.push(`${at}.id twice: ${id}`);
  ids.add(id);
  const rules = {
    kind: packKinds.includes(kind as PackKind),
    version: isWholeAtLeast(version, 1),
    inApp: inApp === undefined || inApp === true,
    minClient: minClient === undefined || isVersionText(minClient),
    files: Array.isArray(files),
  };
  problems.push(...broken(rules).map(name => `${at}.${name}`));
  // Without a list there is nothing to add up, so the size is not judged either.
  if (!Array.isArray(files)) return problems;

  let sum = 0;
  for (const [index, file] of files.entries()) {
    const place = `${at}.files[${index}]`;
    if (!isObject(file)) {
      problems.push(place);
      continue;
    }
    if (!isPackPath(file.path)) problems.push(`${place}.path`);
    else if (paths.has(file.path)) problems.push(`${place}.path in two packs: ${file.path}`);
    paths.add(file.path);
    if (!isFileHash(file.hash)) problems.push(`${place}.hash`);
    // A bad size adds nothing to the sum. A file of size -1 in a pack of size 0 is therefore
    // reported once, for the file alone.
    if (isWholeAtLeast(file.size, 0)) sum += file.size;
    else problems.push(`${place}.size`);
  }
  if (size !== sum) problems.push(`${at}.size is not the sum of its files`);
  return problems;
};

/** Everything that is wrong with a manifest. The list is empty when it is correct. */
export const validatePackManifest = (value: unknown): string[] => {
  if (!isObject(value)) return ['not an object'];
  const rules = {
    version: isWholeAtLeast(value.version, 1),
    createdAt: isWholeAtLeast(value.createdAt, 0),
    keyId: isFilled(value.keyId),
    signature: isFilled(value.signature),
    packs: Array.isArray(value.packs),
  };
  const problems = broken(rules);
  // The faults of the outer fields are still returned when there are no packs to walk through.
  if (!Array.isArray(value.packs)) return problems;
  const ids = new Set<unknown>();
  const paths = new Set<unknown>();
  return [
    ...problems,
    ...value.packs.flatMap((pack, index) => packProblems(pack, `packs[${index}]`, ids, paths)),
  ];
};

/** Negative if `a` is older than `b`, 0 if they are equal, positive if `a` is newer. */
export const compareSemver = (a: string, b: string): number => {
  // Parts are compared as numbers, so 2.0.10 is newer than 2.0.9, though as text it would sort
  // first. A missing part counts as 0, which makes 2.0 equal to 2.0.0.
  const [first, second] = [a, b].map(version => version.split('.').map(Number));
  for (const index of [0, 1, 2]) {
    const difference = (first[index] ?? 0) - (second[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
};

export const packAllowedForClient = ({ minClient }: Pick<PackEntry, 'minClient'>, client: string) =>
  minClient === undefined || compareSemver(client, minClient) >= 0;
