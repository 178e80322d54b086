/*
 * Keeps the player's settings in one stored record and makes sure that whatever is read from it
 * has a valid form. Simple fields go through a table of checks, and the item layouts through
 * readers that repair or drop their parts. Each loaded copy remembers the values it last loaded or
 * saved. On saving, it compares itself with them to tell its own changes from those of other
 * copies, and merges both before it writes.
 */
import { isNumber } from '../base/loose-numbers.ts';
import { clamp } from '../base/numbers.ts';
import { stored as onDevice } from '../base/stored.ts';
import type { GraphicsTier } from '../device/tier.ts';
import type { Language } from '../text/index.ts';

export const PREFS_KEY = 'penalty.prefs';

export const MIN_HUD_OPACITY = 0.5;
export const MIN_HUD_SCALE = 0.75;
export const MAX_HUD_SCALE = 1.35;
/** A player has two columns of items at hand in a match, each with this many places. */
export const itemColumnLength = 4;
export const itemPlaces = 2 * itemColumnLength;

export type ByRole<T> = { shooter?: T; keeper?: T };

/** The item ids in the order of their slots; null is an empty slot. */
export type ItemLoadout = ByRole<(string | null)[]>;

/** A slot's position, as fractions of the area for items, and its size. */
export type HudSlot = { x: number; y: number; scale: number };

export type ItemHudLayout = {
  /**
   * `readLayout` drops a layout with any other number here, so changing it discards the layouts
   * that players have stored.
   */
  v: 1;
  /** A slot that is null has its default position. */
  slots: (HudSlot | null)[];
  /**
   * Absent means fully opaque, as `readLayout` leaves out a value of 1.
   */
  opacity?: number;
  compact?: true;
};

export type StoredPrefs = {
  difficulty: 'easy' | 'medium' | 'hard';
  music: number;
  effects: number;
  vibration: boolean;
  graphics: GraphicsTier;
  graphicsChosen: boolean;
  replays: boolean;
  watcherFaces: boolean;
  plainBall: boolean;
  frameRate: 'auto' | '60';
  language: 'auto' | Language;
  textSize: 90 | 100 | 115;
  soloBest: number | null;
  pointersDone: boolean;
  stadium?: string;
  itemLoadout?: ItemLoadout;
  itemHudLayout?: ByRole<ItemHudLayout>;
};

export type Prefs = StoredPrefs & {
  /** Saves what was changed here. Settings that another copy has changed meanwhile are kept and taken over. */
  save(): void;
};

const defaults: StoredPrefs = {
  difficulty: 'medium',
  music: 0.6,
  effects: 0.85,
  vibration: true,
  graphics: 'high',
  graphicsChosen: false,
  replays: true,
  watcherFaces: true,
  plainBall: false,
  frameRate: 'auto',
  language: 'auto',
  textSize: 100,
  soloBest: null,
  pointersDone: false,
};

// --- Checks on what was stored --------------------------------------------------------------------------------

type Check = (value: unknown) => boolean;

/**
 * Arrays pass too. They just lack the named fields, so a stored '[]' gives the defaults.
 */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;
const isText = (value: unknown, form: RegExp): value is string =>
  typeof value === 'string' && form.test(value);

const oneOf =
  (...allowed: unknown[]): Check =>
  value =>
    allowed.includes(value);
const volume: Check = value => isNumber(value) && value >= 0 && value <= 1;
const yesNo: Check = value => typeof value === 'boolean';

/**
 * The type demands a check even for the optional `stadium`, so a new simple field doesn't compile
 * without one. The keys also decide which fields are read and compared on saving.
 */
const checks: { [Field in Exclude<keyof StoredPrefs, 'itemLoadout' | 'itemHudLayout'>]-?: Check } = {
  difficulty: oneOf('easy', 'medium', 'hard'),
  music: volume,
  effects: volume,
  vibration: yesNo,
  graphics: oneOf('low', 'high'),
  graphicsChosen: yesNo,
  replays: yesNo,
  watcherFaces: yesNo,
  plainBall: yesNo,
  frameRate: oneOf('auto', '60'),
  language: oneOf('auto', 'en', 'fa'),
  textSize: oneOf(90, 100, 115),
  // A stored null fails here, but the default is null as well, so the result is the same.
  soloBest: value => Number.isInteger(value) && (value as number) >= 0,
  pointersDone: yesNo,
  stadium: value => isText(value, /^[A-Za-z0-9_-]{1,40}$/),
};

/**
 * A role that can't be read is left out. If neither is left the result is undefined, so the caller
 * omits the whole setting instead of keeping an empty object.
 */
const byRole = <T>(stored: unknown, read: (value: unknown) => T | undefined): ByRole<T> | undefined => {
  if (!isRecord(stored)) return undefined;
  const roles: ByRole<T> = {};
  for (const role of ['shooter', 'keeper'] as const) {
    const value = read(stored[role]);
    if (value !== undefined) roles[role] = value;
  }
  return Object.keys(roles).length > 0 ? roles : undefined;
};

const MOST_ENTRIES = 32;
/**
 * A longer list is refused as a whole, not cut off.
 */
const shortList = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.length <= MOST_ENTRIES;

/**
 * A bad id turns into null in its place, so the items after it keep their slots.
 */
const readLoadout = (stored: unknown) =>
  shortList(stored) ? stored.map(id => (isText(id, /^[a-z0-9_-]{1,40}$/) ? id : null)) : undefined;

/**
 * The limits in use have at most two decimals, so rounding after the clamp can't leave the range.
 * For example, 0.123456 becomes 0.1235.
 */
const clampTo4Decimals = (value: number, low: number, high: number) =>
  Math.round(clamp(value, low, high) * 10_000) / 10_000;

/**
 * Numbers out of range are moved to the nearest limit, but a missing or non-numeric one drops the
 * whole slot.
 */
const readSlot = (stored: unknown): HudSlot | null => {
  if (!isRecord(stored)) return null;
  const { x, y, scale } = stored;
  if (!isNumber(x) || !isNumber(y) || !isNumber(scale)) return null;
  return {
    x: clampTo4Decimals(x, 0, 1),
    y: clampTo4Decimals(y, 0, 1),
    scale: clampTo4Decimals(scale, MIN_HUD_SCALE, MAX_HUD_SCALE),
  };
};

const readLayout = (stored: unknown): ItemHudLayout | undefined => {
  if (!isRecord(stored) || stored.v !== 1 || !shortList(stored.slots)) return undefined;
  const { slots: places, opacity: storedOpacity, compact } = stored;
  // The result has eight places whatever was stored: missing ones become null and surplus ones are
  // ignored.
  const slots = Array.from({ length: itemPlaces }, (_, place) => readSlot(places[place]));
  const opacity = isNumber(storedOpacity) ? clampTo4Decimals(storedOpacity, MIN_HUD_OPACITY, 1) : undefined;
  // A layout without any setting of its own is dropped. An opacity of 1 still counts as one here,
  // because it is only left out afterwards.
  if (slots.every(slot => slot === null) && opacity === undefined && compact !== true) return undefined;
  return {
    v: 1,
    slots,
    ...(opacity !== undefined && opacity < 1 && { opacity }),
    ...(compact === true && { compact }),
  };
};

const parseRecord = (text: string | null | undefined): Record<string, unknown> => {
  try {
    // Valid JSON can still be a text, a number or null, so the result is checked as well as the
    // parsing.
    const parsed: unknown = JSON.parse(text ?? '{}');
    return isRecord(parsed) ? parsed : {};
  } catch {
    return {};
  }
};

/** Reads all settings. Each one that is missing or invalid gets its default. */
export const parsePrefs = (text: string | null | undefined): StoredPrefs => {
  const stored = parseRecord(text);
  // Only fields in the table are looked up, so unknown ones in the record are lost. Those that
  // fail are filtered out and can't cover their defaults.
  const kept = Object.entries(checks).filter(([field, sound]) => sound(stored[field]));
  const itemLoadout = byRole(stored.itemLoadout, readLoadout);
  const itemHudLayout = byRole(stored.itemHudLayout, readLayout);
  return {
    ...defaults,
    ...Object.fromEntries(kept.map(([field]) => [field, stored[field]])),
    ...(itemLoadout && { itemLoadout }),
    ...(itemHudLayout && { itemHudLayout }),
  };
};

// --- Loading and saving ---------------------------------------------------------------------------------------

const { get: readStored, write: writeStored } = onDevice(PREFS_KEY);

const applyTextSize = (size: StoredPrefs['textSize']) => {
  // Outside a browser there is no document, and then nothing is applied. A size of 115 gives a
  // scale of 1.15.
  const root = globalThis.document?.documentElement;
  root?.style.setProperty('--text-scale', String(size / 100));
  if (root) root.dataset.textSize = String(size);
};

/**
 * The two item settings have no entry in `checks` and are added by hand. A field missing from this
 * list would not be compared or taken over on saving.
 */
const fields = [...Object.keys(checks), 'itemLoadout', 'itemHudLayout'] as (keyof StoredPrefs)[];

/**
 * Comparing as JSON text finds changes inside nested layouts too, even when the object itself is
 * the same one.
 */
const snapshot = (prefs: StoredPrefs) => new Map(fields.map(field => [field, JSON.stringify(prefs[field])]));

/** Loads the settings and applies the text size to the page. */
export const loadPrefs = (): Prefs => {
  const settings = parsePrefs(readStored());
  let known = snapshot(settings);

  const takeOverOthersChanges = () => {
    const stored = readStored();
    // With nothing stored, parsing would give the defaults, and these would replace the unchanged
    // fields.
    if (stored === null) return;
    const latest = parsePrefs(stored);
    for (const field of fields) {
      // A field that still equals its remembered value wasn't changed here, so the stored one
      // wins. If both copies changed it, the one saving now wins.
      if (JSON.stringify(prefs[field]) === known.get(field)) Object.assign(prefs, { [field]: latest[field] });
    }
  };

  // `prefs` is the same object as `settings`, with `save` added to it.
  const prefs: Prefs = Object.assign(settings, {
    save() {
      // This has to come before the new snapshot. Otherwise each field would look unchanged, and
      // the stored values would overwrite what was set here.
      takeOverOthersChanges();
      known = snapshot(prefs);
      writeStored(prefs);
    },
  });
  applyTextSize(prefs.textSize);
  return prefs;
};

export const resolveLanguage = (language: StoredPrefs['language']): Language =>
  language === 'auto' ? 'en' : language;

/** The page is laid out from left to right in Persian too. Only the texts themselves change direction. */
export const TEXT_DIRECTIONS: Record<Language, 'ltr'> = { en: 'ltr', fa: 'ltr' };
