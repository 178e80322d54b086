import { setTimeout } from 'node:timers/promises';
import { goalSwipe, wideSwipe } from '../../server/play/shootout/rehearsal.ts';
import type { GameRoom, RoomClient } from '../../src/net/room-client.ts';
import type { RoundResult, RoundStart } from '../../src/rules/match/messages.ts';
import type { MatchedSeat } from '../../src/rules/match/seats.ts';
import type { Figure } from '../bench.ts';
import { quiet, type ServerKind } from './servers/crowd.ts';
import { slowest, startMeasured } from './servers/measured.ts';

const matches = 500;
const bystanders = 2000;
/** How long the players take to come. The first match is still going on then. */
const arrivalMs = 20_000;
const kicks = 6;
const unnoticedMs = 20;

const version = '2.0.0';
const dive = { target: { s: -2, h: 1 }, release: 0.2 };
/** How long a person takes for each part of a kick. */
const pause = {
  aim: () => setTimeout(1000 + Math.random() * 2000),
  dive: () => setTimeout(570),
  look: () => setTimeout(4500),
};

const next = <Message>(room: GameRoom, kind: string) =>
  new Promise<Message>(resolve => {
    const stop = room.onMessage(kind, (message: Message) => {
      stop();
      resolve(message);
    });
  });

/** Sends something that the room answers at once, and notes how long that took. */
const timed = async (times: number[], room: GameRoom, kind: string, message: object, answer: string) => {
  const answered = next(room, answer);
  const sentAt = performance.now();
  room.send(kind, message);
  await answered;
  times.push(performance.now() - sentAt);
};

/** The home player scores and the other shoots wide, so that the match is over after six kicks. */
const playMatch = async (client: RoomClient, times: number[], onSeated = (_player: string) => {}) => {
  const queue = quiet(await client.joinOrCreate('queue', { version, stadium: 'park', aspect: 2 }));
  const { reservation, you, me } = await next<MatchedSeat>(queue, 'matched');
  const room = quiet(await client.takeSeat(reservation));
  let keeps = false;
  onSeated(me.id!);
  void queue.leave();
  room.onMessage('ping', ({ n }) => room.send('pong', { n }));
  room.onMessage('roundStart', async ({ shooter, introMs }: RoundStart) => {
    keeps = shooter !== you;
    if (keeps) return;
    await setTimeout(introMs).then(pause.aim);
    await timed(times, room, 'shotInput', you === 'home' ? goalSwipe : wideSwipe, 'runUp');
  });
  room.onMessage(
    'shot',
    () => keeps && pause.dive().then(() => timed(times, room, 'diveInput', dive, 'roundResult')),
  );
  room.onMessage('roundResult', ({ kick }: RoundResult) =>
    pause.look().then(() => room.send('done', { kick })),
  );
  room.send('assetsReady', {});
  await next(room, 'matchEnd');
  await room.leave();
};

/** Sends the same messages at the same pace to a room that only sends them back. */
const playEcho = async (client: RoomClient, times: number[]) => {
  const room = quiet(await client.joinOrCreate('echo', {}));
  const pings = setInterval(() => room.send('pong', { n: 1 }), 2000);
  await setTimeout(7400);
  for (let kick = 1; kick <= kicks; kick++) {
    await setTimeout(2100).then(pause.aim);
    const [kind, message] = kick % 2 ? ['shotInput', goalSwipe] : ['diveInput', dive];
    await timed(times, room, kind, message, kind);
    await pause.dive().then(pause.look);
    room.send('done', { kick });
  }
  clearInterval(pings);
  await room.leave();
};

const measure = async (kind: ServerKind, rounds: number) => {
  const server = await startMeasured(kind);
  await server.gather(bystanders);
  const everybody = await server.admit(2 * matches);
  if (kind === 'game')
    for (const { hub } of everybody) hub.send('watch', { topic: 'lobby', stadium: 'park' });
  const times: number[] = [];
  const alive: number[] = [];
  for (let round = 0; round < rounds; round++) {
    await Promise.all(
      everybody.map(async ({ client }, index) => {
        await setTimeout(3000 + (index * arrivalMs) / (2 * matches));
        await (kind === 'game' ? playMatch : playEcho)(client, times);
      }),
    );
    await setTimeout(2000);
    alive.push((await server.memory()).alive);
  }
  await server.close();
  return { slowMs: slowest(times), alive };
};

/**
 * Plays 500 matches at once beside 2,000 players in the hub, twice over, and compares them with empty rooms of the
 * same framework.
 */
export const benchMatchServer = async (): Promise<Figure[]> => {
  const empty = await measure('empty', 1);
  const { slowMs, alive } = await measure('game', 2);
  return [
    {
      name: `99th percentile of how late a message is, in ${matches} matches beside ${bystanders} in the hub`,
      ratio: slowMs / Math.max(empty.slowMs, unnoticedMs / 3),
      limit: 3,
      note: `${slowMs.toFixed(1)} ms, empty rooms ${empty.slowMs.toFixed(1)} ms; under ${unnoticedMs} ms is always enough`,
    },
    {
      name: `memory of the server after a second ${matches} matches`,
      ratio: alive[1] / alive[0],
      limit: 1.05,
      note: `${alive[1].toFixed(1)} MB, after the first ${alive[0].toFixed(1)} MB`,
    },
  ];
};

const watchedMatches = 10;
const watchersEach = 50;

const measureWatched = async (watchers: number) => {
  const server = await startMeasured('game');
  const everybody = await server.admit(watchedMatches * (2 + watchers));
  const crowd = everybody.splice(2 * watchedMatches);
  const stands: Promise<GameRoom>[] = [];
  const times: number[] = [];
  const cheerFor = (player: string) => {
    for (const { client } of crowd.splice(0, watchers / 2))
      stands.push(client.joinOrCreate('watch', { version, player }).then(cheering));
  };
  await Promise.all(
    everybody.slice(0, 2 * watchedMatches).map(({ client }) => playMatch(client, times, cheerFor)),
  );
  await Promise.all(stands);
  await server.close();
  return slowest(times);
};

const cheering = (stand: GameRoom) => {
  quiet(stand).onMessage('watchRound', () => stand.send('emoji', { id: 0 }));
  return stand;
};

/** Compares matches whose stands are full and cheer at every kick with the same matches before empty stands. */
export const benchWatchers = async (): Promise<Figure[]> => {
  const [alone, watched] = [await measureWatched(0), await measureWatched(watchersEach)];
  return [
    {
      name: `99th percentile of how late a player's message is before ${watchersEach} watchers`,
      ratio: watched / Math.max(alone, unnoticedMs / 2),
      limit: 2,
      note: `${watched.toFixed(1)} ms, unwatched ${alone.toFixed(1)} ms; under ${unnoticedMs} ms is always enough`,
    },
  ];
};
