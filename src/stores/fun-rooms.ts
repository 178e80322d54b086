// The fun room that the player is in, and everything that can be done with it.
import { createCleanups } from '../base/cleanups.ts';
import { createLatest } from '../base/latest.ts';
import { createSignal } from '../base/signal.ts';
import { type Api, api } from '../net/api.ts';
import { type Hub, hub } from '../net/hub.ts';
import { type Session, session } from '../net/session.ts';
import { funToggleFlags, funVariantFlags, funVariants } from '../rules/items/fun-variants.ts';
import {
  FUN_ROOM_DEFAULTS,
  type FunConfig,
  type FunMessages,
  type FunNudge,
  type FunPublicConfig,
  type FunRoom,
  type FunStart,
  nudgeCooldownMs,
  sameFunSettings,
} from '../rules/match/fun.ts';
import type { Side } from '../rules/match/seats.ts';
import type { Flag } from '../rules/status.ts';

type Parts = {
  api: Pick<Api, 'call'>;
  hub: Pick<Hub, 'on'>;
  session: Pick<Session, 'me' | 'lastMe' | 'state' | 'status' | 'onChange'>;
};

/** What happens in the player's room, in addition to the changes of `currentRoom`. */
export type FunNews =
  /** The player has come into a room, or back to it after its match. */
  | { kind: 'entered' }
  /** The rules have changed, so the player is no longer marked as ready. */
  | { kind: 'readyReset' }
  | { kind: 'ended'; reason: string }
  | { kind: 'start'; start: FunStart };

const gatesOf = (session: Parts['session']) => {
  const told = () => session.status?.config.fun;
  /** A flag that the server doesn't list allows the feature. */
  const allows = (flag: Flag) => session.status?.flags[flag]?.on ?? true;
  return {
    publicConfig: (): FunPublicConfig => ({ ...FUN_ROOM_DEFAULTS, ...told() }),
    funEnabled: () => told()?.enabled === true && allows('funChallenge'),
    allow2v2: () => told()?.allow2v2 === true && allows('fun2v2'),
    allowTurbo: () => told()?.allowTurbo !== false && allows(funToggleFlags.turbo),
    allowSwipeSpeed: () => told()?.allowSwipeSpeed !== false && allows(funToggleFlags.swipeSpeed),
    enabledVariants: () =>
      funVariants.filter(variant => told()?.variants?.[variant] && allows(funVariantFlags[variant])),
  };
};

export const createFunRooms = ({ api, hub, session }: Parts) => {
  const changed = createSignal();
  const nudged = createSignal<[FunNudge]>();
  const news = createSignal<[FunNews]>();
  let room: FunRoom | null = null;
  /** The hub tells of every change of the room, so it may be quicker than an answer. */
  const newest = createLatest();
  let modalOpen = false;
  let clockOffsetMs = 0;
  let nudgeCooldownUntil = 0;

  /** Also while the line is lost: the seat is kept for a while. */
  const isMe = (id: string) => id === session.lastMe?.id;
  const seatIn = (held: FunRoom | null) =>
    held?.slots.find(({ player }) => player && isMe(player.id)) ?? null;
  const isCreator = () => room !== null && isMe(room.creatorId);

  const applyRoom = (next: FunRoom | null) => {
    const before = room;
    room = next;
    newest.drop();
    if (next) clockOffsetMs = next.now - Date.now();
    if (next?.id !== before?.id) nudgeCooldownUntil = 0;
    const readyTakenBack = seatIn(before)?.ready && !seatIn(next)?.ready && !isCreator();
    if (next && before?.id === next.id && readyTakenBack && !sameFunSettings(before.config, next.config)) {
      news.tell({ kind: 'readyReset' });
    }
    changed.tell();
  };

  const drop = () => applyRoom(null);

  const enter = async (asked: Promise<{ room: FunRoom }>) => {
    const mine = newest.current();
    const entered = (await asked).room;
    if (mine.isLatest) applyRoom(entered);
    else if (room?.id !== entered.id) await rehydrate();
    news.tell({ kind: 'entered' });
  };

  /** Makes a call about the player's room. Does nothing when they aren't in one. */
  const inRoom = async <Answer>(ask: (params: { id: string }) => Promise<Answer>) =>
    room && ask({ id: room.id });

  /** Makes a call that changes the player's room. They may have left it before the answer comes. */
  const change = (ask: (params: { id: string }) => Promise<{ room: FunRoom }>) =>
    inRoom(async params => {
      const mine = newest.current();
      const answer = await ask(params);
      if (mine.isLatest) applyRoom(answer.room);
      return true;
    });

  const rehydrate = async () => {
    if (!session.me || session.state !== 'ready') return;
    const mine = newest.current();
    const answer = await api.call('GET /fun/rooms/mine').catch(() => null); // The hub reports the next change.
    if (answer && mine.isLatest) applyRoom(answer.room ?? null);
  };

  const fetchRoom = async (id: string) => {
    const mine = newest.current();
    const answer = await api.call('GET /fun/rooms/:id', { params: { id } }).catch(() => null); // It has ended.
    if (answer && seatIn(answer.room) && mine.isLatest) applyRoom(answer.room);
    return answer?.room ?? null;
  };

  const hearRoom = ({ room: told, reason }: FunMessages['funRoom']) => {
    if (told && reason !== 'kicked') {
      if (seatIn(told)) applyRoom(told);
      // A late message about a room that the player has left mustn't take them out of the present one.
      else if (told.id === room?.id) drop();
      return;
    }
    const held = room !== null;
    drop();
    if (reason === 'kicked' || (held && reason)) news.tell({ kind: 'ended', reason });
  };

  const hearStart = (start: FunStart) => {
    nudgeCooldownUntil = 0;
    if (room?.id === start.roomId) room = { ...room, status: 'playing' };
    newest.drop();
    changed.tell();
    news.tell({ kind: 'start', start });
  };

  const hearNudge = (nudge: FunNudge) => {
    const { roomId, targetIds } = nudge;
    const forOthers = targetIds.length > 0 && !targetIds.some(isMe);
    if ((room && room.id !== roomId) || forOthers || isCreator() || seatIn(room)?.ready) return;
    nudged.tell(nudge);
  };

  return {
    ...gatesOf(session),
    get currentRoom() {
      return room;
    },
    get modalOpen() {
      return modalOpen;
    },
    get nudgeCooldownUntil() {
      return nudgeCooldownUntil;
    },
    roomNow: () => Date.now() + clockOffsetMs,
    mySlot: () => seatIn(room),
    isCreator,
    onChange: changed.on,
    /** Called when another player asks this one to get ready. */
    onNudge: nudged.on,
    onNews: news.on,

    setModalOpen(open: boolean) {
      if (open === modalOpen) return;
      modalOpen = open;
      changed.tell();
    },

    /** Begins to listen to the hub. Returns a function that ends it. */
    start() {
      const cleanups = createCleanups();
      cleanups.add(
        hub.on('funRoom', hearRoom),
        hub.on('funStart', hearStart),
        hub.on('funNudge', hearNudge),
        hub.on('hello', rehydrate),
        session.onChange(() => (room && !seatIn(room) ? drop() : changed.tell())),
      );
      return cleanups.run;
    },

    fetchRoom,
    /** Returns to the room after its match. Meanwhile it may have ended, or given the player's seat away. */
    async returnToFunRoom(id: string) {
      const found = await fetchRoom(id);
      news.tell(room ? { kind: 'entered' } : { kind: 'ended', reason: found ? 'kicked' : 'server' });
    },

    createRoom: (channel: string, config: FunConfig) =>
      enter(api.call('POST /fun/rooms', { body: { channel, config } })),
    joinRoom: (id: string) => enter(api.call('POST /fun/rooms/:id/join', { params: { id } })),
    leaveRoom: () =>
      inRoom(async params => {
        await api.call('POST /fun/rooms/:id/leave', { params });
        if (room?.id === params.id) drop();
      }),
    setReady: (ready: boolean) =>
      change(params => api.call('POST /fun/rooms/:id/ready', { params, body: { ready } })),
    switchTeam: (side: Side) =>
      change(params => api.call('POST /fun/rooms/:id/team', { params, body: { side } })),
    kickPlayer: (player: string) =>
      change(params => api.call('POST /fun/rooms/:id/kick', { params, body: { player } })),
    updateConfig: (body: FunConfig) =>
      change(params => api.call('POST /fun/rooms/:id/config', { params, body })),
    bumpRoom: () =>
      inRoom(async params => {
        await api.call('POST /fun/rooms/:id/bump', { params });
        return true;
      }),
    /** Asks the others to get ready. Returns the names of those who were asked. */
    nudgeRoom: () =>
      inRoom(async params => {
        const { cooldownMs = nudgeCooldownMs, targetNames } = await api.call('POST /fun/rooms/:id/nudge', {
          params,
        });
        nudgeCooldownUntil = cooldownMs > 0 ? Date.now() + cooldownMs : 0;
        changed.tell();
        return targetNames;
      }),
    /** Asks for the match to begin. It begins when the hub says so. */
    startMatch: () => inRoom(params => api.call('POST /fun/rooms/:id/start', { params })),
  };
};

export type FunRooms = ReturnType<typeof createFunRooms>;

export const funRooms = createFunRooms({ api, hub, session });
