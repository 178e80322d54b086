import type { GameRoom } from '../../src/net/room-client.ts';
import { publicChannel } from '../../src/rules/people/chat.ts';
import type { Figure } from '../bench.ts';
import type { ServerKind } from './servers/crowd.ts';
import { startMeasured } from './servers/measured.ts';

const players = 2000;
/** Each line comes from another player, because one who writes a lot is slowed down. */
const lines = 25;

/** The time from sending a line until the last reader has it. */
const timeLine = (speaker: GameRoom, readers: GameRoom[]) =>
  new Promise<number>(resolve => {
    let waiting = readers.length;
    const listening = readers.map(reader =>
      reader.onMessage('chat', () => {
        if (--waiting > 0) return;
        resolve(performance.now() - sentAt);
        for (const stop of listening) stop();
      }),
    );
    const sentAt = performance.now();
    speaker.send('chatSend', { channel: publicChannel, text: 'Anybody up for a match in Pro?' });
  });

const medianMs = async (kind: ServerKind) => {
  const server = await startMeasured(kind);
  const readers = (await server.admit(players)).map(({ hub }) => hub);
  await server.letAllChat();
  const times: number[] = [];
  for (const speaker of readers.slice(0, lines)) times.push(await timeLine(speaker, readers));
  await server.close();
  return times.toSorted((a, b) => a - b)[Math.floor(lines / 2)];
};

export const benchChat = async (): Promise<Figure[]> => {
  const bare = await medianMs('empty');
  const game = await medianMs('game');
  return [
    {
      name: `a line to a public chat of ${players} players`,
      ratio: game / bare,
      limit: 2,
      note: `${game.toFixed(1)} ms, a bare broadcast ${bare.toFixed(1)} ms`,
    },
  ];
};
