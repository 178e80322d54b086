import type { Queued, SeatPlayer } from '../../src/net/match/messages.ts';
import { type Stadium, stadiumOf } from '../../src/rules/stadiums.ts';
import { refuse } from '../frame/refusals.ts';
import { type GameClient, GameRoom, type Seat } from '../players/game-room.ts';
import { balanceOf } from '../players/ledger.ts';
import { online } from '../players/online.ts';
import { findPlayer, type Player } from '../players/players.ts';
import { coachSeat, robotCount, robotSeat } from './robots.ts';
import { type Opponent, seatMatch } from './seats.ts';

const robotAfterSeconds = 6;
const modes = ['normal', 'coach'];

type Search = { player: Player; stadium: Stadium; mode: string };
type Options = Record<string, unknown>;

/** Who may look for what. The screens check the same before, but a client is no guard. */
const searchOf = (playerId: string, { stadium: id, mode = 'normal' }: Options): Search => {
  const player = findPlayer(playerId) ?? refuse('login');
  const stadium = stadiumOf(id) ?? refuse('unknownStadium');
  if (typeof mode !== 'string' || !modes.includes(mode)) return refuse('unknownMode');
  if (online.isPlaying(playerId)) refuse('inMatch');
  if (mode === 'coach') {
    if (stadium !== stadiumOf('park')) refuse('unknownStadium');
    return player.coachLocked ? { player, stadium, mode } : refuse('tutorialDone');
  }
  if (player.coachLocked) refuse('inTutorial');
  if (player.level < stadium.minLevel) refuse('level', { level: stadium.minLevel });
  const missing = stadium.fee - balanceOf(playerId, 'gold');
  if (missing > 0) refuse('insufficient', { currency: 'gold', missing });
  return { player, stadium, mode };
};

const seatOf = ({ player }: Search): SeatPlayer => ({
  id: player.id,
  name: player.name,
  nation: player.nation,
  level: player.level,
  winRate: null,
  outfit: [],
  look: { body: player.body },
});

type Entry = Search & { client: GameClient; robotTimer?: NodeJS.Timeout };

const entries = new Map<string, Entry>();

/** Looks for opponents. One search a player; leaving or losing the link ends it. */
export class QueueRoom extends GameRoom {
  static override async onAuth(token: string, options: Options): Promise<Seat> {
    const seat = await GameRoom.onAuth(token, options);
    searchOf(seat.player, options);
    const entry = entries.get(seat.player);
    // The same phone comes back before its lost link was noticed: then the new search takes the old one's place.
    if (entry && entry.client.auth?.device !== seat.device) refuse('inQueue');
    return seat;
  }

  override onJoin(client: GameClient, options: Options) {
    super.onJoin(client);
    const { player } = client.auth!;
    const replaced = entries.get(player);
    this.#remove(player);
    replaced?.client.leave();

    const entry: Entry = { ...searchOf(player, options), client };
    const { stadium, mode } = entry;
    if (mode === 'coach') {
      void this.#seat(entry, { seat: coachSeat });
      return;
    }
    client.send('queued', {
      robotAfterSeconds,
      stadium: stadium.id,
      mode,
      fee: stadium.fee,
      ticket: false,
    } satisfies Queued);

    const opponent = [...entries.values()].find(other => other.stadium === stadium && other.mode === mode);
    if (opponent) {
      void this.#seat(opponent, { seat: seatOf(entry), client });
      return;
    }
    const level = entry.player.level;
    entry.robotTimer = setTimeout(() => {
      void this.#seat(entry, { seat: robotSeat(Math.floor(Math.random() * robotCount), level) });
    }, robotAfterSeconds * 1000);
    entries.set(player, entry);
    online.search(player, { stadium: stadium.id, mode });
  }

  override onLeave(client: GameClient) {
    if (entries.get(client.auth!.player)?.client === client) this.#remove(client.auth!.player);
  }

  #remove(player: string) {
    const entry = entries.get(player);
    if (!entry) return;
    clearTimeout(entry.robotTimer);
    entries.delete(player);
    online.search(player, null);
  }

  async #seat(entry: Entry, opponent: Opponent) {
    this.#remove(entry.player.id);
    const { stadium, mode } = entry;
    const free = mode === 'coach';
    const terms = {
      stadium: stadium.id,
      mode,
      fee: free ? 0 : stadium.fee,
      prize: free ? 0 : stadium.prize,
      ticket: false,
    };
    try {
      await seatMatch({ seat: seatOf(entry), client: entry.client }, opponent, terms);
    } catch (error) {
      console.error('No match room could be opened:', error);
      for (const { client } of [entry, opponent]) {
        client?.send('stopped', { error: { error: 'server' } });
        client?.leave();
      }
    }
  }
}
