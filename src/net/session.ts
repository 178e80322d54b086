import { createSignal } from '../base/signal.ts';
import type { MeRecord } from '../rules/me.ts';
import type { TokenReply } from '../rules/players.ts';
import type { Flag, StatusRecord } from '../rules/status.ts';
import { type Api, ApiError, api } from './api.ts';
import { bindCaches } from './cache.ts';
import { chooseServerOrigin, isBuiltInServerOrigin } from './origin.ts';
import { type SavedGuest, withGuest } from './session-record.ts';
import { createSessionStore, type PageStorage, pageStorage, sessionKey } from './session-store.ts';
import { protectedStore, type TextStore } from './vault.ts';

export type { SavedGuest } from './session-record.ts';

export type SessionState = 'offline' | 'connecting' | 'ready';
type StartOptions = { newGuest?: boolean };

/** A token that ends sooner than this is renewed before it is used. */
const tokenMarginMs = 120_000;

type SessionParts = {
  api: Pick<Api, 'call'>;
  storage?: PageStorage;
  /** The phone's protected storage; where there is one, the page's own storage holds no secret. */
  vault?: TextStore | null;
  clock?: () => number;
};

/** A start that ends without a player on purpose: the server no longer knows this phone's. */
class NoPlayer extends ApiError {
  constructor() {
    super(0, { error: 'badSecret' });
  }
}

export const createSession = ({
  api,
  storage = pageStorage,
  vault = null,
  clock = Date.now,
}: SessionParts) => {
  const store = createSessionStore(storage, vault);
  let state: SessionState = 'offline';
  let me: MeRecord | null = null;
  let status: StatusRecord | null = null;
  let lastError: ApiError | null = null;
  let held: { token: string; expiresAt: number } | null = null;
  let clockOffsetMs = 0;
  /** Counts the changes of player: an answer that was asked for an earlier one is not taken. */
  let era = 0;
  /** How often the server no longer knew this phone's secret. */
  let drops = 0;
  let starting: Promise<MeRecord | null> | null = null;
  let fetching: Promise<void> | null = null;
  const changed = createSignal<[me: MeRecord | null]>();

  const serverNow = () => clock() + clockOffsetMs;

  const tell = () => changed.tell(me);

  const takeReply = ({ token, expiresAt, secret }: TokenReply) => {
    held = { token, expiresAt };
    if (secret) store.update({ secret });
  };

  /** The secret is all that a guest has: it is kept even when the server can't say whose it is. */
  const rememberGuest = async () => {
    await store.complete();
    if (store.record.secret && !me) await start({ newGuest: false });
    const { secret, guests } = store.record;
    if (!secret || me?.account?.username !== undefined) return;
    const { id, name, level, nation } = me ?? { id: `unknown-${clock()}`, name: '?', level: 1, nation: null };
    const guest: SavedGuest = {
      secret,
      id: String(id),
      name,
      level,
      nation: nation ?? null,
      at: clock(),
    };
    store.update({ guests: withGuest(guests, guest) });
  };

  /** Null when the server no longer knows this phone's secret. */
  const askWithSecret = async (secret: string, asked: number) => {
    try {
      return await api.call('POST /guest', { body: { secret } });
    } catch (error) {
      if (!(error instanceof ApiError) || error.code !== 'badSecret' || asked !== era) throw error;
      store.dropSecret();
      drops++;
      return null;
    }
  };

  const askForToken = async (newGuest: boolean, asked: number) => {
    await store.complete();
    if (asked !== era) return;
    const droppedBefore = drops;
    let reply: TokenReply | null = null;
    // More than once only if another tab has signed in since.
    while (!reply && store.record.secret) reply = await askWithSecret(store.record.secret, asked);
    if (!reply && drops > droppedBefore && !newGuest) throw new NoPlayer();
    reply ??= await api.call('POST /guest', { body: { device: store.record.device } });
    if (asked !== era) return;
    takeReply(reply);
    // A new token that seems to have ended: the phone's clock was set since the server told its time.
    if (needsToken()) await loadStatus();
    if (asked !== era) return;
    if (drops > droppedBefore && state === 'ready') {
      // The record at hand is that of the player who was dropped: the next one starts afresh.
      me = null;
      state = 'offline';
    }
    if (state === 'offline') void start();
  };

  const fetchGuestToken = (newGuest: boolean): Promise<void> => {
    if (fetching) return fetching;
    const mine = askForToken(newGuest, era).finally(() => {
      if (fetching === mine) fetching = null;
    });
    fetching = mine;
    return mine;
  };

  const needsToken = () => !held || held.expiresAt - serverNow() <= tokenMarginMs;

  const loadStatus = async () => {
    const askedAt = clock();
    try {
      const answer = await api.call('GET /status');
      // Something else may answer at the server's address.
      if (!Number.isFinite(answer.serverTime)) return;
      clockOffsetMs = answer.serverTime - (askedAt + clock()) / 2;
      status = answer;
    } catch {
      // The old status and offset go on being the best known.
    }
  };

  const endOffline = (error: ApiError | null) => {
    lastError = error;
    held = null;
    me = null;
    state = 'offline';
    tell();
  };

  const runStart = async (newGuest: boolean): Promise<MeRecord | null> => {
    state = 'connecting';
    const asked = era;
    const statusLoaded = loadStatus();
    try {
      await store.complete();
      if (asked === era && needsToken()) await fetchGuestToken(newGuest);
      // Whoever has logged out meanwhile must not become a new guest by asking on.
      if (asked !== era) return me;
      const answer = await api.call('GET /me');
      await statusLoaded;
      if (asked !== era) return me;
      me = answer;
      lastError = null;
      state = 'ready';
      tell();
    } catch (error) {
      await statusLoaded;
      if (asked !== era) return me;
      if (error instanceof NoPlayer) endOffline(null);
      else endOffline(error instanceof ApiError ? error : new ApiError(0, { error: 'noNetwork' }));
    }
    return me;
  };

  const start = ({ newGuest = true }: StartOptions = {}): Promise<MeRecord | null> => {
    if (starting) return starting;
    const mine = runStart(newGuest).finally(() => {
      if (starting === mine) starting = null;
    });
    starting = mine;
    return mine;
  };

  const refreshMe = async (): Promise<MeRecord | null> => {
    const asked = era;
    const answer = await api.call('GET /me');
    if (asked !== era) return me;
    me = answer;
    state = 'ready';
    lastError = null;
    tell();
    return me;
  };

  /**
   * From here on the phone belongs to another player, or to nobody. The old one's record goes at once: beside the new
   * secret it would be saved as a guest who can never come back. What still runs for him is nobody else's start.
   */
  const partWithPlayer = () => {
    era++;
    me = null;
    held = null;
    starting = null;
    fetching = null;
  };

  const changePlayer = async (reply: TokenReply) => {
    partWithPlayer();
    takeReply(reply);
    if (!status) await loadStatus();
    const asked = era;
    try {
      await refreshMe();
    } catch (error) {
      if (asked === era)
        endOffline(error instanceof ApiError ? error : new ApiError(0, { error: 'noNetwork' }));
      throw error;
    }
  };

  const forget = () => {
    partWithPlayer();
    store.update({ secret: null });
    state = 'offline';
    tell();
  };

  return {
    get state() {
      return state;
    },
    get me() {
      return me;
    },
    get status() {
      return status;
    },
    /** Why the last start failed. */
    get lastError() {
      return lastError;
    },
    get hasSecret() {
      return store.record.secret !== null;
    },
    get savedGuests() {
      return store.record.guests;
    },
    get playerChanges() {
      return era + drops;
    },
    loadStatus,
    /** Never fails: without a player it ends `offline`. */
    start,
    refreshMe,
    serverNow,
    forget,

    async token(): Promise<string> {
      if (needsToken()) await fetchGuestToken(true);
      if (!held) throw new ApiError(401, { error: 'login' });
      return held.token;
    },

    /** The token when one is held and still good; never asks for one. */
    peekToken: () => (held && held.expiresAt > clock() ? held.token : null),

    async refresh() {
      held = null;
      await fetchGuestToken(true);
    },

    patchMe(part: Partial<MeRecord>) {
      if (!me) return;
      me = { ...me, ...part };
      tell();
    },

    useNativeCopy: store.useCopy,

    /** Takes over the answer of a login. */
    async useLogin(reply: TokenReply) {
      if (reply.secret) await rememberGuest();
      await changePlayer(reply);
    },

    async useGuest(id: string) {
      const guest = store.record.guests.find(saved => saved.id === id);
      if (!guest) throw new ApiError(0, { error: 'badSecret' });
      const others = () => store.record.guests.filter(({ secret }) => secret !== guest.secret);
      let reply: TokenReply;
      try {
        reply = await api.call('POST /guest', { body: { secret: guest.secret } });
      } catch (error) {
        if (error instanceof ApiError && error.code === 'badSecret') {
          store.update({ guests: others() });
          tell();
        }
        throw error;
      }
      await rememberGuest();
      store.update({ secret: guest.secret, guests: others() });
      await changePlayer(reply);
    },

    /** Keeps the guest for later and leaves the phone without a player. */
    async logOutGuest() {
      await rememberGuest();
      forget();
      await store.flush();
    },

    /** Waits for the last write to the phone's own storage. */
    flush: store.flush,

    /** A switch of the server; what it doesn't list is off. */
    flag: (name: Flag): boolean => status?.flags?.[name]?.on === true,

    /** Hears of each change of the player's record. */
    onChange: changed.on,
  };
};

export type Session = ReturnType<typeof createSession>;

export const session = createSession({ api, vault: protectedStore(sessionKey) });
api.useAuth(session);
bindCaches(api, session);

const restartGapMs = 30_000;
let lastStartAt = Number.NEGATIVE_INFINITY;

/** Brings an offline session back, at most every 30 s while there is something to try again. */
export const startSessionSoon = (now: number = Date.now(), options?: StartOptions) => {
  if (session.state !== 'offline') return;
  const { hasSecret, lastError } = session;
  // A clock that was set back must not hold the game off until it has caught up.
  if ((hasSecret || lastError) && Math.abs(now - lastStartAt) < restartGapMs) return;
  lastStartAt = now;
  const start = () => void session.start(options);
  if (isBuiltInServerOrigin()) chooseServerOrigin({ force: lastError !== null }).then(start, start);
  else start();
};
