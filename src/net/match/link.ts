import { createSignal } from '../../base/signal.ts';
import { wait, within } from '../../base/wait.ts';
import type { MatchInputs, MatchMessages, MatchWelcome } from '../../rules/match/messages.ts';
import { type GameRoom, hangUp, leaveQuietly } from '../room-client.ts';
import type { MatchLinkConfig } from './config.ts';
import { LinkEmitter } from './emitter.ts';
import { MatchMemory } from './memory.ts';
import { type LoggedMessage, reconnectMs, type TextStorage } from './store.ts';

export type LinkState = 'open' | 'cut' | 'closed';

type LinkListener = (state: LinkState, code?: number) => void;
export type Heard = {
  [Kind in keyof MatchMessages]: [kind: Kind, message: MatchMessages[Kind]];
}[keyof MatchMessages];
type AnyListener = (...heard: Heard) => void;

/** The game's connection to a match: a running one, or the record of one that has ended. */
export type MatchLink = {
  readonly welcome: MatchWelcome | null;
  readonly state: LinkState;
  /** The last ping in ms. */
  readonly rtt: number | null;
  /** How long nothing has been received. */
  readonly quietMs: number;
  on<Kind extends keyof MatchMessages>(
    kind: Kind,
    handler: (message: MatchMessages[Kind]) => void,
  ): () => void;
  /** Called with every message. Those that have already arrived come first. */
  onAny(listener: AnyListener): () => void;
  /** Sends a message to the match's room, server/play/match-room.ts. */
  send<Kind extends keyof MatchInputs>(kind: Kind, message?: MatchInputs[Kind]): void;
  onLink(listener: LinkListener): () => void;
  onPing(listener: (ms: number) => void): () => void;
  /** From now on, the link tries to reconnect for as long as the server keeps the seat. */
  holdSeat(): void;
  /** Reconnects a cut connection at once. */
  retry(): void;
  leave(): Promise<void>;
  close(): void;
};

export type LinkParts = {
  room: GameRoom;
  /** Known from the start when a stored seat is taken again. */
  welcome: MatchWelcome | null;
  reconnect: (token: string) => Promise<GameRoom>;
  storage: TextStorage;
  config: MatchLinkConfig;
  clock?: () => number;
};

/** How a connection can end: the player left, the server closed it, an error, or reconnecting failed. */
const stopCodes = [4000, 4001, 4002, 4003];
const reconnectFailed = 4003;

const quietly = (work: () => void) => {
  try {
    work();
  } catch {
    // The connection may be closing and refuse the call. That doesn't matter, as its end is reported anyway.
  }
};

/** Whether the server has refused the seat. Otherwise it just couldn't be reached. */
const isRefusal = (error: unknown) => {
  const code = (error as { code?: unknown } | null)?.code;
  return typeof code === 'number' && ((code >= 400 && code <= 499) || (code >= 520 && code <= 526));
};

/** A seat in a running match. When the connection is lost, it connects to the same seat again. */
class LiveLink implements MatchLink {
  welcome: MatchWelcome | null;
  state: LinkState = 'open';
  rtt: number | null = null;

  private readonly parts: LinkParts;
  private readonly clock: () => number;
  private readonly memory: MatchMemory;
  private room: GameRoom;
  private heardAt: number;
  /**
   * How often the watchdog has looked since anything was heard, or since the last attempt to come back has failed. Time
   * alone says little: on a page that was asleep it has run on, while answers and attempts still wait for their turn.
   */
  private looks = 0;
  /** This side has ended the link. Whatever still arrives is ignored. */
  private done = false;
  /** The match has its result, so a lost connection no longer matters. */
  private over = false;
  private comingBack = false;
  private held = false;

  private readonly log: LoggedMessage[] = [];
  private readonly emitter = new LinkEmitter();
  private readonly anyListeners = createSignal<Heard>();
  private readonly linkListeners = createSignal<Parameters<LinkListener>>();
  private readonly pingListeners = createSignal<[ms: number]>();
  private readonly watchdog: ReturnType<typeof setInterval>;

  constructor(parts: LinkParts) {
    const { room, welcome, storage, config, clock = Date.now } = parts;
    this.parts = parts;
    this.clock = clock;
    this.memory = new MatchMemory(storage, clock);
    this.room = room;
    this.welcome = welcome;
    this.heardAt = clock();
    this.wire(room);
    this.watchdog = setInterval(() => this.watch(), config.pingEveryMs);
    this.keepSeat(true);
  }

  get quietMs() {
    return Math.max(0, this.clock() - this.heardAt);
  }

  // --- What the game does with it -----------------------------------------------------------------------------

  on: MatchLink['on'] = (kind, handler) => this.emitter.on(kind, handler);
  onLink: MatchLink['onLink'] = this.linkListeners.on;
  onPing: MatchLink['onPing'] = this.pingListeners.on;

  onAny(listener: AnyListener) {
    for (const { type, msg } of [...this.log]) listener(...([type, msg] as Heard));
    return this.anyListeners.on(listener);
  }

  send<Kind extends keyof MatchInputs>(kind: Kind, message?: MatchInputs[Kind]) {
    if (!this.done) this.room.send(kind, message ?? {});
  }

  holdSeat() {
    this.held = true;
  }

  retry() {
    const { connection, reconnection } = this.room;
    if (this.done || this.state !== 'cut' || this.comingBack) return;
    if (connection.isOpen && !reconnection.isReconnecting) quietly(() => hangUp(this.room, 'retry'));
  }

  async leave() {
    const { room } = this;
    const canTell = !this.done && this.finish();
    this.become('closed');
    if (canTell)
      await within(
        this.parts.config.leaveWaitMs,
        room.leave().catch(() => {}),
      );
    else quietly(() => room.connection.close());
  }

  close() {
    if (this.done) return;
    const { room } = this;
    const wasCut = this.state === 'cut';
    const canTell = this.finish();
    this.state = 'closed';
    this.emitter.clear();
    for (const listeners of [this.anyListeners, this.linkListeners, this.pingListeners]) listeners.clear();
    if (canTell) leaveQuietly(room);
    else if (wasCut) quietly(() => room.connection.close());
  }

  /** Ends the link for good. Returns true if the server can still be told. */
  private finish() {
    const canTell = this.state === 'open' && this.room.connection.isOpen;
    this.done = true;
    clearInterval(this.watchdog);
    this.memory.forget();
    this.room.reconnection.enabled = false;
    return canTell;
  }

  // --- What it hears ------------------------------------------------------------------------------------------

  // biome-ignore lint/suspicious/noExplicitAny: the kind says what a message holds
  private receive(kind: keyof MatchMessages, message: any) {
    if (this.done) return;
    this.hear();
    if (this.state === 'cut') this.become('open');
    this.handleOwn(kind, message);
    this.log.push({ type: kind, msg: message });
    this.anyListeners.tell(...([kind, message] as Heard));
    this.emitter.emit(kind, message);
  }

  /** Handles what concerns the link itself, before the game gets the message. */
  // biome-ignore lint/suspicious/noExplicitAny: the kind says what a message holds
  private handleOwn(kind: keyof MatchMessages, message: any) {
    const { memory, room } = this;
    if (kind === 'ping') room.send('pong', { n: message?.n });
    if (kind === 'roundResult' || kind === 'resume') memory.keepScore(message ?? {});
    if (kind === 'welcome') return this.greet(message);
    if (kind === 'matchExtra') memory.addToEnd(message);
    if (kind !== 'matchEnd') return this.keepSeat();
    this.over = true;
    room.reconnection.enabled = false;
    memory.keepEnd(this.welcome, message);
  }

  private greet(welcome: MatchWelcome) {
    const { room } = this;
    this.welcome = welcome;
    this.keepSeat(true);
    if (!this.over && room.connection.isOpen) quietly(() => room.send('clientCaps', { woodworkVar: true }));
  }

  private keepSeat(isNew = false) {
    if (!this.done) this.memory.keepSeat(this.room.reconnectionToken, this.welcome, isNew);
  }

  // --- The connection -----------------------------------------------------------------------------------------

  private become(next: LinkState, code?: number) {
    if (this.state === next || this.state === 'closed') return;
    this.state = next;
    this.linkListeners.tell(next, code);
  }

  private end(code: number) {
    clearInterval(this.watchdog);
    this.become('closed', code);
  }

  private hear() {
    this.heardAt = this.clock();
    this.looks = 0;
  }

  private open() {
    this.hear();
    this.become('open');
    this.keepSeat(true);
  }

  private wire(room: GameRoom) {
    const { minDelayMs, maxDelayMs, maxRetries } = this.parts.config.reconnect;
    const isCurrent = () => this.room === room && !this.done;
    Object.assign(room.reconnection, {
      enabled: true,
      minUptime: 0,
      minDelay: minDelayMs,
      maxDelay: maxDelayMs,
      maxRetries,
    });
    room.onMessage('*', (kind, message) => {
      if (isCurrent()) this.receive(kind as keyof MatchMessages, message);
    });
    room.onDrop(() => {
      this.looks = 0;
      if (isCurrent()) this.become('cut');
    });
    room.onReconnect(() => {
      if (this.done) return leaveQuietly(room);
      if (!isCurrent()) return;
      this.open();
    });
    room.onLeave((code, reason) => {
      if (!isCurrent()) return;
      if (!this.over && this.mayComeBack(code, reason)) void this.comeBack(code);
      else this.end(code);
    });
  }

  private mayComeBack(code: number, reason: unknown) {
    if (!stopCodes.includes(code)) return true;
    const outOfRetries = typeof reason !== 'string' || /no more retries/i.test(reason);
    return code === reconnectFailed && (this.held || !outOfRetries);
  }

  /** Reconnects when the room client has given up. */
  private async comeBack(code: number) {
    if (this.comingBack) return;
    this.comingBack = true;
    this.become('cut');
    const room = await this.reconnect(code);
    this.comingBack = false;
    if (this.done) return void (room && leaveQuietly(room));
    if (!room) return this.end(code);
    this.room = room;
    this.wire(room);
    this.open();
  }

  /** Returns null when the seat has been given away, or was left meanwhile. */
  private async reconnect(code: number): Promise<GameRoom | null> {
    const { config, reconnect } = this.parts;
    const { minDelayMs, maxDelayMs } = config.reconnect;
    const deadline = this.clock() + reconnectMs(this.welcome, config);
    const token = this.room.reconnectionToken;
    for (
      let delay = minDelayMs;
      this.held || this.clock() < deadline;
      delay = Math.min(delay * 2, maxDelayMs)
    ) {
      await wait(delay);
      if (this.done) return null;
      try {
        return await reconnect(token);
      } catch (error) {
        if ((this.held || code === reconnectFailed) && isRefusal(error)) return null;
      }
    }
    return null;
  }

  /**
   * Cuts a connection that has gone silent, also one on which the page is coming back, and measures the ping of the
   * others.
   */
  private watch() {
    const { room, state, comingBack } = this;
    const { pingEveryMs, silenceMs } = this.parts.config;
    if (this.done || comingBack) return;
    this.looks++;
    const isStuck = room.reconnection.isReconnecting && this.looks * pingEveryMs > silenceMs;
    const isSilent = state === 'open' && !this.over && this.quietMs > silenceMs && this.looks > 1;
    if (isStuck || isSilent) {
      this.become('cut');
      quietly(() => hangUp(room, 'silent'));
      return;
    }
    if (state !== 'open' || !room.connection.isOpen) return;
    room.ping(ms => {
      if (this.done || this.room !== room) return;
      this.hear();
      if (ms > silenceMs) return; // The page was asleep, as when a laptop is closed.
      this.rtt = ms;
      this.pingListeners.tell(ms);
    });
  }
}

export const createMatchLink = (parts: LinkParts): MatchLink => new LiveLink(parts);
