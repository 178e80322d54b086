// The fun room that the player sits in, and all that he can do with it.
import { createCleanups } from '../base/cleanups.ts';
import { createSignal } from '../base/signal.ts';
import { vibrate } from '../device/haptics.ts';
import { type Api, api } from '../net/api.ts';
import { type Hub, hub } from '../net/hub.ts';
import { type Session, session } from '../net/session.ts';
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
} from '../rules/fun.ts';
import { funToggleFlags, funVariantFlags, funVariants } from '../rules/items/fun-variants.ts';
import type { Side } from '../rules/match/seats.ts';
import type { Flag } from '../rules/status.ts';
import { playSound } from '../sound/sounds.ts';
import { textCatalogue } from '../text/index.ts';
import { ownText } from '../text/own-text.ts';
import { toast } from '../ui/notices.ts';
import { clearNotices, dismissUrgent, showUrgent } from '../ui/urgent.ts';
import { closeChat } from './chat/panel.ts';

type Parts = {
  api: Pick<Api, 'call'>;
  hub: Pick<Hub, 'on'>;
  session: Pick<Session, 'me' | 'state' | 'status' | 'onChange'>;
};

/** The sheet of the room. */
type ModalHooks = { open(): void; close(): void };

const bannerOf = (room: string) => `fun-nudge:${room}`;

const gatesOf = (session: Parts['session']) => {
  const told = () => session.status?.config.fun;
  /** A flag only decides where the server lists it. */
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
  let sheet: ModalHooks = { open() {}, close() {} };
  let onStart = (_: FunStart) => {};
  let room: FunRoom | null = null;
  let modalOpen = false;
  let clockOffsetMs = 0;
  let nudgeCooldownUntil = 0;

  const seatIn = (held: FunRoom | null) =>
    held?.slots.find(({ player }) => player && player.id === session.me?.id) ?? null;
  const isCreator = () => room !== null && room.creatorId === session.me?.id;

  const applyRoom = (next: FunRoom | null) => {
    const before = room;
    room = next;
    if (next) clockOffsetMs = next.now - Date.now();
    if (next?.id !== before?.id) nudgeCooldownUntil = 0;
    if (before && before.id !== next?.id) dismissUrgent(bannerOf(before.id));
    else if (next && seatIn(next)?.ready) dismissUrgent(bannerOf(next.id));
    const readyTakenBack = seatIn(before)?.ready && !seatIn(next)?.ready && !isCreator();
    if (next && before?.id === next.id && readyTakenBack && !sameFunSettings(before.config, next.config)) {
      toast(textCatalogue.fun.room.readyResetToast, 'info');
    }
    changed.tell();
  };

  const closeSheet = () => {
    sheet.close();
    modalOpen = false;
  };

  const drop = () => {
    closeSheet();
    applyRoom(null);
  };

  const take = async (asked: Promise<{ room: FunRoom }>) => applyRoom((await asked).room);

  const enter = async (asked: Promise<{ room: FunRoom }>) => {
    await take(asked);
    sheet.open();
  };

  /** Without a room there is nothing to ask. */
  const inRoom = async <Answer>(ask: (params: { id: string }) => Promise<Answer>) =>
    room && ask({ id: room.id });

  const setReady = (ready: boolean) =>
    inRoom(async params => {
      await take(api.call('POST /fun/rooms/:id/ready', { params, body: { ready } }));
      if (!ready) return;
      vibrate('ready');
      playSound('coin');
    });

  const rehydrate = async () => {
    if (!session.me || session.state !== 'ready') return;
    const answer = await api.call('GET /fun/rooms/mine').catch(() => null); // The hub tells of its next change.
    if (answer) applyRoom(answer.room ?? null);
  };

  const fetchRoom = async (id: string) => {
    const answer = await api.call('GET /fun/rooms/:id', { params: { id } }).catch(() => null); // It has ended.
    if (answer && seatIn(answer.room)) applyRoom(answer.room);
    return answer?.room ?? null;
  };

  const hearRoom = ({ room: told, reason }: FunMessages['funRoom']) => {
    const { cancelReason, status } = textCatalogue.fun;
    if (told && reason !== 'kicked') {
      if (seatIn(told)) applyRoom(told);
      // Late word of a room that he has left says nothing about the one that he is in now.
      else if (told.id === room?.id) drop();
      return;
    }
    const held = room !== null;
    drop();
    if (reason === 'kicked' || (held && reason)) {
      toast(ownText(cancelReason, reason) ?? status.cancelled, reason === 'expired' ? 'info' : 'bad');
    }
  };

  const hearStart = (start: FunStart) => {
    closeChat();
    closeSheet();
    clearNotices();
    nudgeCooldownUntil = 0;
    if (room?.id === start.roomId) room = { ...room, status: 'playing' };
    changed.tell();
    onStart(start);
  };

  const hearNudge = (nudge: FunNudge) => {
    const { roomId, targetIds, fromName } = nudge;
    const forOthers = targetIds.length > 0 && !targetIds.some(id => id === session.me?.id);
    if ((room && room.id !== roomId) || forOthers || isCreator() || seatIn(room)?.ready) return;
    const words = textCatalogue.fun.room;
    playSound('bong');
    showUrgent({
      id: bannerOf(roomId),
      text: words.nudgeAlert(fromName),
      tone: 'amber',
      icon: 'horn',
      vibrate: 'nudge',
      actionLabel: modalOpen ? words.nudgeAction : words.nudgeOpenAction,
      onAction: () => (modalOpen ? setReady(true).catch(() => {}) : sheet.open()), // The sheet shows whether it took.
    });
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
    onNudge: nudged.on,

    setModalOpen(open: boolean) {
      if (open === modalOpen) return;
      modalOpen = open;
      changed.tell();
    },

    setModalHooks(hooks: ModalHooks) {
      sheet = hooks;
    },
    setOnStart(hook: (start: FunStart) => void) {
      onStart = hook;
    },

    /** Begins to listen; returns what ends that. */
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
    /** After its match. A room that is gone leaves the player where he is. */
    async returnToFunRoom(id: string) {
      await fetchRoom(id);
      if (room) sheet.open();
    },

    createRoom: (channel: string, config: FunConfig) =>
      enter(api.call('POST /fun/rooms', { body: { channel, config } })),
    joinRoom: (id: string) => enter(api.call('POST /fun/rooms/:id/join', { params: { id } })),
    leaveRoom: () =>
      inRoom(async params => {
        await api.call('POST /fun/rooms/:id/leave', { params });
        if (room?.id === params.id) drop();
      }),
    setReady,
    switchTeam: (side: Side) =>
      inRoom(params => take(api.call('POST /fun/rooms/:id/team', { params, body: { side } }))),
    kickPlayer: (player: string) =>
      inRoom(params => take(api.call('POST /fun/rooms/:id/kick', { params, body: { player } }))),
    updateConfig: (body: FunConfig) =>
      inRoom(params => take(api.call('POST /fun/rooms/:id/config', { params, body }))),
    bumpRoom: () =>
      inRoom(async params => {
        await api.call('POST /fun/rooms/:id/bump', { params });
        toast(textCatalogue.fun.room.bumped, 'good');
      }),
    nudgeRoom: () =>
      inRoom(async params => {
        const { nudgeSent, waitingBadge } = textCatalogue.fun.room;
        const { cooldownMs = nudgeCooldownMs, targetNames } = await api.call('POST /fun/rooms/:id/nudge', {
          params,
        });
        nudgeCooldownUntil = cooldownMs > 0 ? Date.now() + cooldownMs : 0;
        toast(nudgeSent(targetNames.join(', ') || waitingBadge), 'info');
        changed.tell();
      }),
    /** The match begins when the hub says so. */
    startMatch: () => inRoom(params => api.call('POST /fun/rooms/:id/start', { params })),
  };
};

export const funRooms = createFunRooms({ api, hub, session });
