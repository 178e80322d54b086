import { expect, it, vi } from 'vitest';
import type { MatchLink } from '../../../../net/match/link.ts';
import { createSession } from '../../../../net/session.ts';
import type { RoundStart } from '../../../../rules/match/messages.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { hudStateOf } from '../screen/hud-state.ts';
import { type MatchDesk, MatchState } from '../state.ts';
import { standIn } from '../testing/stand-in.ts';
import { KickFlow } from './kick-flow.ts';

// Vitest lifts this above the imports, so the flow gets the mock too and its whistles can be
// counted.
vi.mock('../../../../sound/sounds.ts', () => ({ playSound: vi.fn() }));

/**
 * Lacks `kick` and `shooter`, which each test adds. Without `introMs` the flow doesn't call
 * `hearServerTime`, which the plain session below doesn't have.
 */
const opening: RoundStart = JSON.parse('{"score":{"home":0,"away":0},"swipeOpensAt":1200,"round":3}');

const newFlow = (parts: Partial<MatchDesk> = {}) => {
  const state = new MatchState(JSON.parse('{}'));
  const game = { session: { serverNow: () => 0 } };
  const others = {
    hud: standIn({ el: { dataset: {} } }),
    play: standIn(),
    items: standIn(),
    sounds: standIn(),
  };
  // `parts` comes last, so a test can replace any of the defaults.
  const live = standIn<MatchDesk>({ state, game, ...others, ...parts });
  return { state, live, flow: new KickFlow(live, standIn(), standIn()) };
};

it('a new kick never shows as the turn of the one before', () => {
  const turns: unknown[] = [];
  // Records the turn at the very moment the HUD is refreshed, so a turn set only after that would
  // show up as the previous one.
  const update = () => turns.push(hudStateOf(state).turn);
  const { state, flow } = newFlow({ hud: standIn({ el: { dataset: {} }, update }) });
  for (const [kick, shooter] of [
    [5, 'home'],
    [6, 'away'],
  ] as const)
    flow.roundStart({ ...opening, kick, shooter });
  expect(turns).toMatchObject([
    { role: 'shooter', round: 3, open: false },
    { role: 'keeper', round: 3, open: false },
  ]);
});

// The limits pull 0.95 up to 1 and 3.56 down to 3.
it.each([
  ['taller than wide', 0.95, 1],
  ['very wide', 3.56, 3],
])('a shot counts also in a window that is %s', (_, aspect, sent) => {
  const send = vi.fn();
  const { state, live, flow } = newFlow({ play: standIn({ aspect }), conn: standIn<MatchLink>({ send }) });
  flow.roundStart({ ...opening, kick: 1, shooter: 'home' });
  // The intro ends at exactly 1200, and `mayShoot` accepts that moment itself.
  state.now = 1200;
  live.play.events.shotSwipe([0, 1, 2].map(step => ({ x: 0, y: -0.25 + step * 0.2, t: step * 60 })));
  expect(send).toHaveBeenCalledWith('shotInput', expect.objectContaining({ aspect: sent }));
});

it('kicks open in time although the server’s clock was set since the page was opened', async () => {
  let serverTime = 7_200_000;
  const api = { call: async () => ({ serverTime }) as never };
  const session = createSession({ api, clock: () => 0 });
  await session.loadStatus();
  const { state, flow } = newFlow({ game: standIn({ session }) });
  const openKick = (kick: number) => {
    // The flow subtracts `introMs` from `swipeOpensAt` and so hears the server's present time,
    // whatever it has jumped to.
    const [swipeOpensAt, introMs] = [serverTime + 1200, 1200];
    flow.roundStart({ ...opening, kick, shooter: 'home', swipeOpensAt, introMs });
    return state.kick!.introEndsAt;
  };
  serverTime += 3_600_000; // It has caught up with the machine's, perhaps in mid-match.
  expect(openKick(1)).toBe(1200);
  // After a step back the first kick isn't checked; the clock only has to be right again by a
  // later one.
  serverTime -= 3_600_000; // The server was started anew.
  openKick(1);
  await vi.waitFor(() => expect(openKick(2)).toBe(1200));
});

it('a kick that began while the page was hidden is whistled for before the ball flies', () => {
  // With the camera still moving, `frame` can't whistle by itself, so the whistle has to come from
  // the turn's opening.
  const { state, flow } = newFlow({ play: standIn({ cameraMoving: true }) });
  flow.roundStart({ ...opening, kick: 1, shooter: 'away' });
  flow.frame();
  expect(playSound).not.toHaveBeenCalled();
  flow.shot(JSON.parse('{"kick":1,"shooter":"away","contactClip":0,"shot":{}}'));
  flow.frame();
  // Exactly one call: the shot opens the turn before the intro is over, and the whistle isn't
  // repeated.
  expect(vi.mocked(playSound).mock.calls).toEqual([['whistle']]);
  expect(hudStateOf(state).banner).toBeNull();
});
