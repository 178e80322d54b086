import { clamp } from '../../../base/numbers.ts';
import type { Marks, Score } from '../../../rules/match/messages.ts';
import type { RecordedEvent, WatchKick, WatchRound } from '../../../rules/match/recording.ts';
import type { Side } from '../../../rules/match/seats.ts';
import type { ReplayRecord } from '../../../rules/match/tv.ts';
import { isOfLeague, type WatchWelcome, watchKinds } from '../../../rules/match/watch.ts';
import { createWatchInbox, type WatchLine } from '../line.ts';

type Standing = { score: Score; marks: Marks };

export type ReplayKick = {
  round: WatchRound;
  kick: WatchKick;
  before: Standing;
  /** All messages that show this kick, its round first. */
  events: RecordedEvent[];
};

export type ReplayControl = {
  kicks: readonly ReplayKick[];
  views: number;
  mySide?: Side;
  /** Sends the messages of the whole match at once. The screen gives them their pace. */
  restart(): void;
  /** The same, from one kick on. */
  seekKick(index: number): void;
};

const kickOff: Standing = { score: { home: 0, away: 0 }, marks: { home: [], away: [] } };

/** Makes up the round of a kick for which none was recorded. */
const roundOf = (
  { kick, shooter, shooterSlot, keeperSlot }: WatchKick,
  { score, marks }: Standing,
  kicksEach: number,
): WatchRound => ({
  kick,
  round: Math.ceil(kick / 2),
  shooter,
  suddenDeath: marks[shooter].length >= kicksEach,
  score,
  shooterSlot,
  keeperSlot,
});

export const replayKicks = ({
  events,
  welcome,
}: {
  events: RecordedEvent[];
  welcome: Pick<WatchWelcome, 'kicksEach'>;
}): ReplayKick[] => {
  const kicks: ReplayKick[] = [];
  let open: WatchRound | null = null;
  let pending: RecordedEvent[] = [];
  for (const event of events) {
    const last = kicks.at(-1);
    if (event.t === 'round') {
      open = event.msg;
      pending = [];
    } else if (event.t === 'kick') {
      const { score, marks } = last?.kick ?? kickOff;
      const round = open ?? roundOf(event.msg, { score, marks }, welcome.kicksEach);
      kicks.push({
        round,
        kick: event.msg,
        before: { score, marks },
        events: [{ t: 'round', msg: round }, ...pending, event],
      });
      open = null;
      pending = [];
    } else {
      (open || !last ? pending : last.events).push(event);
    }
  }
  return kicks;
};

/** Makes the `WatchLine` of a recording, so that the watch screen plays it in the same way as a running match. */
export const replaySource = (record: ReplayRecord): { line: WatchLine; control: ReplayControl } => {
  const { welcome, leagueName, mode, over, views, mySide } = record;
  const inbox = createWatchInbox();
  const kicks = replayKicks(record);
  const tellRest = (events: RecordedEvent[]) => {
    for (const { t, msg } of events) if (Object.hasOwn(watchKinds, t)) inbox.tell(watchKinds[t], msg);
    inbox.tell('watchOver', over);
  };
  return {
    line: { on: inbox.on, onClosed: () => () => {}, send() {}, leave() {}, close() {} },
    control: {
      kicks,
      views,
      mySide,
      restart() {
        inbox.tell('watchWelcome', {
          ...welcome,
          ...kickOff,
          ...(isOfLeague(mode) && { leagueName }),
          kick: 0,
          shooter: null,
          suddenDeath: false,
          count: 0,
        });
        tellRest(record.events);
      },
      seekKick: index =>
        tellRest(kicks.slice(clamp(index, 0, kicks.length - 1)).flatMap(({ events }) => events)),
    },
  };
};
