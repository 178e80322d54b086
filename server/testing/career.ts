// An ordinary player's days on a server: ten matches each, and all that is collected and spent around them.
import { setImmediate } from 'node:timers/promises';
import { day, dayMs, minuteMs, secondMs, week } from '../../src/rules/calendar.ts';
import { knockoutMinLevel, knockoutRules } from '../../src/rules/competitions/knockout.ts';
import type { MatchMode } from '../../src/rules/match/seats.ts';
import { cupRoom, cupWindow } from '../../src/rules/match/stadiums.ts';
import { teamRules } from '../../src/rules/people/teams.ts';
import { levelOf } from '../../src/rules/progress/levels.ts';
import { trainingCapOf } from '../../src/rules/progress/training.ts';
import { type RandomSource, seededRandom } from '../../src/sim/random.ts';
import { calledTo } from '../competitions/knockout/course.ts';
import { now, setClock } from '../frame/clock.ts';
import { trainedOf } from '../locker/trained.ts';
import { drawResidentFor } from '../play/contestants.ts';
import { liveMatchOf } from '../play/live-match.ts';
import { modeNamed } from '../play/mode.ts';
import { startMatch } from '../play/start.ts';
import { balanceOf, walletOf } from '../players/ledger.ts';
import type { TestGame } from './game.ts';
import { collectAll, matchItemsUsed, spend } from './habits.ts';
import { playOrdinarily } from './ordinary-player.ts';
import type { TestPlayer } from './player.ts';

const matchesPerDay = 10;
const sunday = 6;

/** Each gate, and the day on which the economy means players to reach it. They begin on the first of a month. */
export const gates = {
  'level 3': 1,
  'level 5': 2,
  'a team of their own': 3,
  'level 11': 7,
  'level 20': 19,
  'the last tier of the pass': 27,
  'level 26': 31,
  'level 40': 60,
  'fully trained': 61,
};

/** Luck decides a day, and a seventh of the way. */
export const daysOfSlack = (meant: number) => 1 + meant / 7;

export const careerBeginsAt = Date.UTC(2027, 2, 1, 19);

export class Career {
  readonly player: TestPlayer;
  /** The day on which the player has reached each gate, from 1. */
  readonly reached = new Map<string, number>();
  readonly matches: { mode: MatchMode; level: number; won: boolean }[] = [];
  readonly #game: TestGame;
  readonly #luck: RandomSource;
  #day = 0;

  constructor(game: TestGame, player: TestPlayer, seed: number) {
    this.#game = game;
    this.player = player;
    this.#luck = seededRandom(seed);
  }

  get #level() {
    return levelOf(balanceOf(this.player.id, 'xp'));
  }

  /** Throws when the server refuses anything that the player should be able to do. */
  async liveDay() {
    const { player } = this;
    const evening = now();
    this.#day++;
    while ((await player.call('GET /tutorial')).locked) await this.#meetRobot('coach', 'park');
    await collectAll(player);
    await spend(player);

    const until = this.matches.length + matchesPerDay;
    const weekday = (day.at(now()).startsAt - week.at(now()).startsAt) / dayMs;
    if (cupWindow(now()).running && this.#level >= cupRoom.minLevel) {
      const { teams } = (await player.call('GET /cup')).rules;
      await player.call('POST /cup/join', { body: { team: teams.at(0)?.id } });
      while (this.matches.length < until) await this.#meetRobot('cup', cupRoom.id);
    } else if (weekday === sunday) await this.#playKnockout();
    else await this.#challengeBoss();
    while (this.matches.length < until) await this.#meetRobot('league', (await player.me()).homeStadium!);

    await collectAll(player);
    await this.#noteGates();
    await this.#game.skip(evening + dayMs - now());
  }

  async #meetRobot(name: MatchMode, stadium: string) {
    const { id } = this.player;
    const mode = modeNamed(name)!;
    const robot = mode.search!.opponent ?? drawResidentFor(id);
    await startMatch({ mode, stadium, home: [id], away: [robot] }, { [id]: 'their phone' });
    await this.#play();
  }

  async #challengeBoss() {
    const { kind, match } = await this.player.call('GET /boss');
    if (kind !== 'boss' || walletOf(this.player.id).gold < match.fee) return;
    await this.player.call('POST /boss/challenge');
    await this.#play();
  }

  async #playKnockout() {
    const { id, call } = this.player;
    if (this.#level < knockoutMinLevel || walletOf(id).cash < knockoutRules.entryCash) return;
    const { bracket } = await call('POST /knockout/join');
    await this.#game.skip(bracket.lockAt + secondMs - now());
    await call('POST /knockout/ready', { body: { bracketId: bracket.id } });
    for (let next: number | undefined = bracket.startsAt; next; ) {
      await this.#game.skip(next - now());
      while (!calledTo.has(id)) await setImmediate();
      await this.#play(secondMs);
      const after = await call('GET /knockout/:id', { params: { id: bracket.id } });
      next = after.bracket.myState === 'in' ? after.bracket.nextAt : undefined;
    }
    await this.#game.skip(2 * minuteMs);
  }

  /** Past the room, which only carries messages: thousands of kicks would take minutes through it. */
  async #play(restMs = minuteMs) {
    const live = liveMatchOf(this.player.id)!;
    const level = this.#level;
    const waitUntil = (moment: number) => {
      setClock(Math.max(now(), moment));
      live.put({ is: 'time' });
    };
    const pitch = { match: () => live.state, put: live.put.bind(live), waitUntil };
    playOrdinarily(pitch, live.booking.players[0].slot, this.#luck, matchItemsUsed);
    const { mode, players } = live.report!;
    if (mode !== 'coach') this.matches.push({ mode, level, won: players[0].result.result === 'win' });
    await this.#game.skip(restMs);
  }

  async #noteGates() {
    const { id, call } = this.player;
    const reach = (gate: string) => this.reached.has(gate) || this.reached.set(gate, this.#day);
    for (let level = 2; level <= this.#level; level++) reach(`level ${level}`);
    const { tier, tiers } = await call('GET /pass');
    if (tier === tiers) reach('the last tier of the pass');
    if (Math.min(...Object.values(trainedOf(id))) === trainingCapOf(Infinity)) reach('fully trained');
    if (this.reached.has('a team of their own') || this.#level < teamRules.minLevel) return;
    if (walletOf(id).gold < teamRules.createCost) return;
    await call('POST /team/create', {
      body: {
        name: 'Evening Kickers',
        door: 'open',
        club: 'fox',
        crest: { shape: 'hex', colours: [0, 1] },
        minLevel: 1,
        minLeague: 1,
      },
    });
    reach('a team of their own');
  }
}
