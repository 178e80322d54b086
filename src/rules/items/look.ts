// What a figure shows besides its items, such as a shirt's number. It is added to lists of item ids
// as one entry: `look:n=10&g=1`.
import type { LockerRecord } from './locker.ts';

export type ShirtLook = {
  /** The shirt is a skin of the collection, on which nothing is printed. */
  shirtSkin?: true;
  number?: number;
  tier?: 'legend' | 'captain';
  numberStyle?: 'holo';
  text?: string;
  /** The text's colour, as a place in `shirtTextColours`. */
  colour?: number;
  girl?: true;
  /** The skin tone, from 1 to 8. */
  skin?: number;
};

/** A look as it arrives from a screen or another player, before it is checked. */
export type LooseLook = { [Field in keyof ShirtLook]?: unknown };

export const shirtTextColours = [
  '#282828',
  '#ffffff',
  '#ff000c',
  '#ff5a00',
  '#ffe500',
  '#60ff4b',
  '#16b0ff',
  '#1463da',
  '#c31de1',
  '#ff307e',
] as const;

export const longestShirtText = 12;
const prefix = 'look:';

const isWhole = (value: unknown, least: number, most: number): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= least && value <= most;

export const isSkinTone = (value: unknown): value is number => isWhole(value, 1, 8);

const shirtMarksOf = ({ number, tier, numberStyle, text, colour }: LooseLook): ShirtLook => {
  const marks: ShirtLook = {};
  if (isWhole(number, 0, 99)) marks.number = number;
  if (tier === 'legend' || tier === 'captain') marks.tier = tier;
  if (numberStyle === 'holo' && marks.number !== undefined) marks.numberStyle = 'holo';
  const letters = typeof text === 'string' ? [...text.trim()].slice(0, longestShirtText) : [];
  if (letters.length > 0) {
    marks.text = letters.join('').trimEnd();
    marks.colour = isWhole(colour, 0, shirtTextColours.length - 1) ? colour : 0;
  }
  return marks;
};

/** Keeps the valid parts of a look. Returns null when none is left. */
export const normaliseLook = (loose: LooseLook | null | undefined): ShirtLook | null => {
  if (!loose) return null;
  const look: ShirtLook = loose.shirtSkin === true ? { shirtSkin: true } : shirtMarksOf(loose);
  if (loose.girl === true) look.girl = true;
  if (isSkinTone(loose.skin)) look.skin = loose.skin;
  return Object.keys(look).length > 0 ? look : null;
};

export const isSameLook = (a: ShirtLook | null, b: ShirtLook | null) =>
  JSON.stringify(a) === JSON.stringify(b);

/** The look as an entry for a list of item ids; an empty list if there is nothing to show. */
export const encodeLook = (loose: LooseLook | null | undefined): string[] => {
  const look = normaliseLook(loose);
  if (!look) return [];
  const fields = {
    k: look.shirtSkin && 1,
    n: look.number,
    t: look.tier,
    h: look.numberStyle && 1,
    x: look.text,
    c: look.colour,
    g: look.girl && 1,
    s: look.skin,
  };
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(fields)) if (value !== undefined) query.set(key, String(value));
  return [prefix + query];
};

const decodeLook = (entry: string) => {
  const query = new URLSearchParams(entry.slice(prefix.length));
  const numberAt = (key: string) => (query.has(key) ? Number(query.get(key)) : undefined);
  return normaliseLook({
    shirtSkin: query.get('k') === '1',
    number: numberAt('n'),
    tier: query.get('t'),
    numberStyle: query.get('h') === '1' && 'holo',
    text: query.get('x'),
    colour: numberAt('c'),
    girl: query.get('g') === '1',
    skin: numberAt('s'),
  });
};

export const splitLook = (outfit: readonly string[]): { ids: string[]; look: ShirtLook | null } => {
  const entry = outfit.findLast(id => id.startsWith(prefix));
  return { ids: outfit.filter(id => !id.startsWith(prefix)), look: entry ? decodeLook(entry) : null };
};

type Mark = { number?: number | null; tier?: string | null };

/** How the server describes a player's look to others. */
export type PlayerLook = {
  shirt?: {
    skin?: unknown;
    mark?: Mark | null;
    numberStyle?: string | null;
    text?: string | null;
    colour?: number | null;
  } | null;
  body?: string;
  skin?: number;
};

/** Whoever has a look. Robots and bosses have only a `shirt` and a `body`. */
export type LookBearer = {
  look?: PlayerLook | null;
  shirt?: Mark | null;
  body?: { girl?: boolean; skin?: number } | null;
};

export const lookOfPlayer = ({ look, shirt, body }: LookBearer): ShirtLook | null => {
  if (!look) return normaliseLook({ ...shirt, girl: body?.girl, skin: body?.skin });
  const { skin: shirtSkin, mark, ...print } = look.shirt ?? {};
  return normaliseLook({
    ...print,
    ...mark,
    shirtSkin: Boolean(shirtSkin),
    girl: look.body === 'girl',
    skin: look.skin,
  });
};

export const lookOfLocker = (
  locker: Pick<LockerRecord, 'body' | 'skin' | 'skins' | 'worn' | 'copies'> | null,
  { showSkins = true } = {},
): ShirtLook | null => {
  if (!locker) return null;
  const body = { girl: locker.body === 'girl', skin: locker.skin };
  if (showSkins && (locker.skins.fullskin || locker.skins.shirt))
    return normaliseLook({ shirtSkin: true, ...body });
  const shirt = locker.copies.find(({ id, expired }) => id === locker.worn.shirt && !expired);
  return normaliseLook({ ...shirt?.mark, ...shirt?.shirtText, numberStyle: shirt?.numberStyle, ...body });
};
