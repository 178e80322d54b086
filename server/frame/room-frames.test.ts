import { Packr } from 'msgpackr';
import { expect, test } from 'vitest';
import type { MatchInputs } from '../../src/rules/match/messages.ts';
import type { WatchInputs } from '../../src/rules/match/watch.ts';
import type { HubSends } from '../../src/rules/wire.ts';
import { swipeLimits } from '../../src/sim/swipe-check.ts';
import { isGameFrame, maxFrameBytes } from './room-frames.ts';

const packr = new Packr();

/** A message as the rooms' client writes it. */
const frameOf = (kind: string, message: unknown) =>
  Buffer.concat([Buffer.from([13, 0xa0 + kind.length]), Buffer.from(kind), packr.pack(message)]);

/** Each kind of message that a page sends, as large as it can be. */
const sent: MatchInputs & WatchInputs & HubSends = {
  clientCaps: { woodworkVar: true },
  assetsReady: {},
  pong: { n: 100 },
  shotInput: {
    points: Array.from({ length: swipeLimits.maxPoints }, (_, index) => ({
      x: index / 31,
      y: index / 37,
      t: index * 16.7,
    })),
    aspect: 16 / 9,
  },
  diveInput: { target: { s: 0.51, h: 0.49 }, release: 0.37, early: true },
  useItem: { item: 'powerup-008' },
  shown: { kick: 64 },
  done: { kick: 127 },
  emoji: { id: 90 },
  lessonGo: {},
  rematch: { revenge: true },
  chatSend: { channel: 'private:K7M2QX9A', text: 'سلام '.repeat(40), replyTo: '12345' },
  chatRead: { channel: 'public:world' },
  screen: { name: 'hidden' },
  watch: { topic: 'lobby', stadium: 'park' },
  leave: {},
};

test('every message of a page is heard', () => {
  const frames = Object.entries(sent).map(([kind, message]) => [kind, frameOf(kind, message)] as const);
  expect(frames.filter(([, frame]) => !isGameFrame(frame) || frame.length > maxFrameBytes)).toEqual([]);
});

test('a message over which the decoder would take long is none of a page', () => {
  const records = (kinds: number, fields: number, times: number) =>
    Array.from({ length: kinds }, (_, kind) => {
      const names = Array.from({ length: fields }, (_, field) => `f${kind}_${field}`);
      return Array.from({ length: times }, () => Object.fromEntries(names.map(name => [name, 1])));
    });
  const point = { x: 1, y: 1, t: 1 };
  const slow = {
    'many fields': records(8, 30, 1),
    'many fields without a record': records(8, 15, 1).map(([record]) => new Map(Object.entries(record))),
    'records that come again': records(3, 3, 4),
    'others among the points': [{ a: 1 }, point, point, { a: 1 }],
  };
  expect(Object.entries(slow).filter(([, message]) => isGameFrame(frameOf('watch', message)))).toEqual([]);
});
