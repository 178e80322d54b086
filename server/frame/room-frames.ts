// What a room's clients may send. The rooms' framework takes every frame apart with a decoder that can do far more.
import { setLogger } from '@colyseus/core/Logger';
import { minuteMs } from '../../src/rules/calendar.ts';

/** The longest message of a match, a swipe, has half of that. Anything larger ends the connection. */
export const maxFrameBytes = 2048;

/** The first bytes of what the game's pages send: joined, left, a message, a ping. */
const frameKinds = { joined: 10, left: 12, message: 13, ping: 18 };

/**
 * How many records a message may define, together with the names of their fields. A name that the decoder hasn't met takes
 * longer than all the rest. The most that a page defines is 7: a swipe and its points.
 */
const mostDefined = 8;

/** A list of three short texts: "x", "y", "t". */
const pointFields = [0x93, 0xa1, 0x78, 0xa1, 0x79, 0xa1, 0x74];

/** How many bytes a value has that begins with this one, without those that follow in a list or a record. */
const sizes = new Map([
  [0xc0, 1], // null
  [0xc2, 1], // false
  [0xc3, 1], // true
  [0xcb, 9], // numbers
  [0xcc, 2],
  [0xcd, 3],
  [0xce, 5],
  [0xd0, 2],
  [0xd1, 3],
  [0xd2, 5],
  [0xd4, 3], // "undefined", or a new kind of record
  [0xdc, 3], // a long list
]);

/**
 * Of any other value: NaN. No page sends one, and with references a few bytes make a value of any size, and a pattern can keep
 * a processor busy for as long as it likes.
 */
const sizeAt = (frame: Uint8Array, at: number) => {
  const [head, second, third] = frame.subarray(at, at + 3);
  if (head < 0xa0 || head >= 0xe0) return 1; // Small numbers, lists and records.
  if (head < 0xc0) return 1 + (head & 0x1f); // Short texts, and then longer ones.
  if (head === 0xd9) return 2 + second;
  if (head === 0xda) return 3 + second * 256 + third;
  return sizes.get(head) ?? Number.NaN;
};

/** Whether a page of the game could have sent this. Of a name with other signs the framework writes a line into the log. */
export const isGameFrame = (frame: Uint8Array) => {
  const [kind, nameHead] = frame;
  if (kind !== frameKinds.message) return Object.values(frameKinds).includes(kind);
  if (!(nameHead > 0xa0 && nameHead < 0xc0)) return false;
  let at = 1 + sizeAt(frame, 1);
  if (frame.subarray(2, at).some(sign => sign >= 0x80)) return false;
  let defined = 0;
  let point: number | undefined;
  for (; at < frame.length; at += sizeAt(frame, at)) {
    const head = frame[at];
    // For a record that comes again and again, the decoder compiles a function. Only the points of a swipe do.
    if (head >= 0x40 && head < 0x80 && head !== point) return false;
    if (head >= 0x80 && head < 0x90) defined += 1 + (head & 0x0f);
    if (head !== 0xd4 || frame[at + 1] === 0) continue;
    const [type, record, fields] = frame.subarray(at + 1, at + 4);
    if (type !== 0x72 || !(fields >= 0x90 && fields < 0xa0)) return false;
    defined += 1 + (fields & 0x0f);
    point = pointFields.every((byte, index) => frame[at + 3 + index] === byte) ? record : undefined;
  }
  return at === frame.length && defined <= mostDefined;
};

const brokenFrames = { count: 0, toldAt: Number.NEGATIVE_INFINITY };

/** Anybody can send broken frames, as fast as they like: the log has one line a minute for all of them. */
const noteBrokenFrame = (fault: string) => {
  brokenFrames.count += 1;
  if (performance.now() - brokenFrames.toldAt < minuteMs) return;
  console.error(`Broken frames from clients since the last such line: ${brokenFrames.count}. ${fault}`);
  Object.assign(brokenFrames, { count: 0, toldAt: performance.now() });
};

/** How the stack of an error names what takes a frame apart: its length and kind, or the message in it. */
const frameReaders = /\bws\b.*receiver|msgpackr/;

/** Whoever comes back on a line that breaks again at once is no fault of the server's. */
const goneAgain = /^Error: reconnection denied/;

setLogger({
  ...console,
  error(fault: unknown) {
    const text = String(fault);
    if (goneAgain.test(text)) return;
    if (frameReaders.test(text)) noteBrokenFrame(text.split('\n', 1)[0]);
    else console.error(fault);
  },
});
