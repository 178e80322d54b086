import { createSignal } from '../../../base/signal.ts';
import { stored } from '../../../base/stored.ts';
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { KnownStadium } from '../looks.ts';
import { currentStadium } from './current.ts';

const storageKey = 'penalty.c-fix';
/** A patch replaces all of these: a field that it leaves out is removed. */
const lookFields = ['name', 'model', 'pack', 'seats', 'theme', 'weekly', 'next'] as const;

const listeners = createSignal();
let list: StadiumEntry[] | null = null;
let listKey: string | null = null;
let pending: { key: string; answer: Promise<StadiumEntry[] | null> } | null = null;

/** Told each time a list has come or changed. */
export const onStadiums = (listener: () => void) => listeners.on(listener);
export const loadedStadiumList = () => list;

const readStorage = (): Record<string, unknown> => {
  const kept = stored(storageKey).read();
  return typeof kept === 'object' ? { ...kept } : {};
};

/** Stores the looks, so that the next visit can start with them even when the server can't be reached. */
const remember = (stadiums: StadiumEntry[]) => {
  const looks = stadiums.map(({ id, name, model, seats, pack }) => ({
    id,
    name,
    ...(model && { model }),
    ...(seats && { seats }),
    ...(pack && { pack }),
  }));
  stored(storageKey).write({ ...readStorage(), stadiums: looks });
};

/** The list, or what the last visit left of it. */
export const cachedStadiums = (): readonly KnownStadium[] | null => {
  if (list) return list;
  const { stadiums } = readStorage();
  if (!Array.isArray(stadiums)) return null;
  const known = stadiums.filter(one => typeof one?.id === 'string' && typeof one.name === 'string');
  return known.length > 0 ? known : null;
};

const keep = (next: StadiumEntry[]) => {
  list = next;
  remember(next);
  listeners.tell();
};

/** The list is made for one player. When one of these values changes, it has to be asked for again. */
const keyOf = ({ id, homeStadium = '', streaks = {}, toparena }: MeRecord) => {
  const wins = Object.entries(streaks).map(([name, { now }]) => name + now);
  return [id, homeStadium, wins.join(), toparena?.streak ?? ''].join(':');
};

type Refresh = {
  session?: Pick<typeof session, 'me' | 'state'>;
  api?: Pick<typeof api, 'call'>;
  /** Asks although nothing about the player has changed. */
  force?: boolean;
};

/** Updates the list for the signed-in player. Returns null when that fails, and the old list stays. */
export const refreshStadiumsFor = async ({
  session: { me, state } = session,
  api: server = api,
  force = false,
}: Refresh = {}): Promise<StadiumEntry[] | null> => {
  if (!me || state !== 'ready') return list;
  const key = keyOf(me);
  if (pending?.key === key) return pending.answer;
  if (listKey === key && !force) return list;

  const load = async () => {
    const query = { in: currentStadium() };
    const answer = await server.call('GET /stadiums', { query }).catch(() => null);
    if (pending !== request) return list; // Another request has begun meanwhile.
    pending = null;
    if (!answer?.stadiums) return null;
    listKey = key;
    keep(answer.stadiums);
    return answer.stadiums;
  };
  const request = { key, answer: Promise.resolve<StadiumEntry[] | null>(null) };
  pending = request;
  request.answer = load();
  return request.answer;
};

/** Asks for the list as it is seen from a room. The listeners are told only when it has changed. */
export const reloadStadiums = async (id = currentStadium()): Promise<StadiumEntry[]> => {
  const player = session.me?.id;
  const { stadiums } = await api.call('GET /stadiums', { query: { in: id } });
  if (player === session.me?.id && JSON.stringify(stadiums) !== JSON.stringify(list)) keep(stadiums);
  return stadiums;
};

const looksOf = (entry: StadiumEntry) => JSON.stringify(lookFields.map(field => entry[field] ?? null));

/** Applies changed looks that the server has sent. Returns whether anything is different now. */
export const mergeStadiumPatch = (patches: (Partial<StadiumEntry> & { id: string })[]): boolean => {
  if (!list) return false;
  let changed = false;
  const next = list.map(entry => {
    const patch = patches.find(({ id }) => id === entry.id);
    if (!patch) return entry;
    const bare: Partial<StadiumEntry> = { ...entry };
    for (const field of lookFields) delete bare[field];
    const patched = { ...bare, ...patch } as StadiumEntry;
    if (looksOf(patched) === looksOf(entry)) return entry;
    changed = true;
    return patched;
  });
  if (changed) keep(next);
  return changed;
};

/** The download of the stadium in which the player is at home. */
export const homeStadiumPack = (): string | null => list?.find(({ home }) => home)?.pack ?? null;
