import { CloseCode } from '@colyseus/core';
import type {
  EndReason,
  MatchConfig,
  MatchResume,
  MatchVerdict,
  MatchWelcome,
  PeerNotice,
  SeatPlayer,
  Side,
} from '../../src/net/match/messages.ts';
import { kicksEach } from '../../src/rules/stadiums.ts';
import { isRecord } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { findDevice } from '../players/devices.ts';
import { type GameClient, GameRoom } from '../players/game-room.ts';
import { online } from '../players/online.ts';
import { otherSide, type Terms } from './seats.ts';

const pingEveryMs = 2000;
/** A client loads a stadium before it takes its seat. */
const seatSeconds = 30;
/** Longer than any match: who has used up his comebacks may return until its end. */
const awaySeconds = 10 * 60;

const config: MatchConfig = {
  match: { kicksEach },
  shootSeconds: 10,
  comebacksPerMatch: 2,
  reconnectSeconds: 30,
  emojiCount: 8,
  flags: { woodworkVar: { on: true }, matchSplit: { on: false }, emoji: { on: true } },
};

/** One side of the match and how its link does. */
type Place = {
  seat: SeatPlayer;
  /** Null before the player has come, while his link is lost, and for a robot. */
  client: GameClient | null;
  device: string | null;
  ready: boolean;
  comebacksLeft: number;
  /** He won't come back. */
  gone: boolean;
  /** The server stops waiting for his lost link. */
  giveUp: (() => void) | null;
  ping: { n: number; at: number; rttMs?: number };
};

const placeOf = (seat: SeatPlayer): Place => ({
  seat,
  client: null,
  device: null,
  ready: seat.id === null,
  comebacksLeft: config.comebacksPerMatch,
  gone: false,
  giveUp: null,
  ping: { n: 0, at: 0 },
});

type Opening = Record<Side, SeatPlayer> & { terms: Terms };

/**
 * Keeps two seats, their links and the end of a match. The kicks are still missing: they begin once both places are
 * `ready`, take over the messages that are refused here, and tell `#resumeOf` where the match stands.
 */
export class MatchRoom extends GameRoom {
  override seatReservationTimeout = seatSeconds;
  override maxClients = 2;
  #places!: Record<Side, Place>;
  #terms!: Terms;
  #first: Side = Math.random() < 0.5 ? 'home' : 'away';
  #ended = false;
  #timers: NodeJS.Timeout[] = [];

  override onCreate({ home, away, terms }: Opening) {
    this.#places = { home: placeOf(home), away: placeOf(away) };
    this.#terms = terms;
    this.#timers = [
      setInterval(() => this.#ping(), pingEveryMs),
      setTimeout(() => this.#endWithoutAbsent(), seatSeconds * 1000),
    ];
    this.onMessage('pong', (client: GameClient, message) => this.#pong(client, message));
    this.onMessage('assetsReady', (client: GameClient) => {
      this.#placeOf(client).ready = true;
    });
    for (const type of ['shotInput', 'diveInput', 'useItem']) {
      this.onMessage(type, (client: GameClient) => client.send('refused', { type, reason: 'wrongPhase' }));
    }
  }

  override onJoin(client: GameClient, { side }: { side: Side }) {
    // Known before anything can refuse him: his leave is heard as well.
    client.userData = { side };
    super.onJoin(client);
    if (this.#ended) refuse('roomNotOpen');
    const place = this.#places[side];
    place.client = client;
    place.device = client.auth!.device;
    online.play(client.auth!.player, this.#terms);
    client.send('welcome', {
      matchId: this.roomId,
      you: side,
      first: this.#first,
      me: place.seat,
      opponent: this.#places[otherSide(side)].seat,
      stadium: this.#terms.stadium,
      mode: this.#terms.mode,
      items: [],
      config,
    } satisfies MatchWelcome);
  }

  /** The link is lost: the match waits for the player, as often as he has comebacks. */
  override async onDrop(client: GameClient) {
    const side = this.#sideOf(client);
    const place = this.#places[side];
    place.client = null;
    if (this.#ended || place.gone || !findDevice(client.auth!.device)) return;
    const paused = place.comebacksLeft > 0;
    place.comebacksLeft = Math.max(0, place.comebacksLeft - 1);
    this.#tellPeer(side, paused ? { state: 'waiting', seconds: config.reconnectSeconds } : { state: 'away' });
    const returning = this.allowReconnection(client, paused ? config.reconnectSeconds : awaySeconds);
    place.giveUp = () => returning.reject(new Error('the match has ended'));
    await returning.catch(() => {});
    place.giveUp = null;
  }

  override onReconnect(client: GameClient) {
    super.onReconnect(client);
    const side = this.#sideOf(client);
    this.#places[side].client = client;
    this.#tellPeer(side, { state: 'back' });
    // The one who waited gets the new state of the match in no other way.
    for (const one of ['home', 'away'] as const)
      this.#places[one].client?.send('resume', this.#resumeOf(one));
  }

  /** He left, or his link didn't come back in time. */
  override onLeave(client: GameClient, code?: number) {
    const side = this.#sideOf(client);
    const place = this.#places[side];
    place.client = null;
    place.gone = true;
    online.endPlay(client.auth!.player, this.#terms);
    if (this.#ended) return;
    this.#tellPeer(side, { state: 'gone' });
    if (code === CloseCode.CONSENTED) this.#end('quit');
    else this.#end(this.#places[otherSide(side)].giveUp ? 'bothGone' : 'tooLate');
  }

  override onDispose() {
    for (const timer of this.#timers) clearTimeout(timer);
    super.onDispose();
  }

  override endDevice(device: string) {
    super.endDevice(device);
    for (const place of Object.values(this.#places)) if (place.device === device) place.giveUp?.();
  }

  #sideOf = (client: GameClient): Side => client.userData!.side;
  #placeOf = (client: GameClient) => this.#places[this.#sideOf(client)];

  #tellPeer(side: Side, notice: PeerNotice) {
    this.#places[otherSide(side)].client?.send('peer', notice);
  }

  #ping() {
    for (const { client, ping } of Object.values(this.#places)) {
      if (!client) continue;
      ping.n++;
      ping.at = performance.now();
      client.send('ping', { n: ping.n, ...(ping.rttMs !== undefined && { rtt: Math.round(ping.rttMs) }) });
    }
  }

  #pong(client: GameClient, message: unknown) {
    const { ping } = this.#placeOf(client);
    if (isRecord(message) && message.n === ping.n) ping.rttMs = performance.now() - ping.at;
  }

  #resumeOf(you: Side): MatchResume {
    return {
      you,
      matchId: this.roomId,
      phase: this.#ended ? 'over' : 'hold',
      paused: false,
      kick: 0,
      round: 0,
      suddenDeath: false,
      shooter: null,
      score: { home: 0, away: 0 },
      marks: { home: [], away: [] },
      runUp: null,
      shot: null,
      lastResult: null,
      comebacksLeft: this.#places[you].comebacksLeft,
      opponentConnected:
        this.#places[otherSide(you)].client !== null || this.#places[otherSide(you)].seat.id === null,
    };
  }

  #endWithoutAbsent() {
    const absent = Object.values(this.#places).some(({ seat, client, gone, giveUp }) => {
      return seat.id !== null && !client && !gone && !giveUp;
    });
    if (absent) this.#end('noShow');
  }

  /** Before the first kick nothing counts and nobody pays. */
  #end(endReason: EndReason) {
    if (this.#ended) return;
    this.#ended = true;
    for (const [you, { seat, client, giveUp }] of Object.entries(this.#places) as [Side, Place][]) {
      giveUp?.();
      // He may look for the next match while he still reads how this one ended.
      if (seat.id !== null) online.endPlay(seat.id, this.#terms);
      client?.send('matchEnd', {
        matchId: this.roomId,
        you,
        mode: this.#terms.mode,
        stadium: this.#terms.stadium,
        score: { home: 0, away: 0 },
        counts: false,
        endReason,
        flags: ['voidBeforeKicks'],
        perPlayer: { home: { result: 'void' }, away: { result: 'void' } },
      } satisfies MatchVerdict);
    }
  }
}
