import { expect, it } from 'vitest';
import type { RoundStart } from '../../../../rules/match/messages.ts';
import { hudStateOf } from '../screen/hud-state.ts';
import { type MatchDesk, MatchState } from '../state.ts';
import { standIn } from '../testing/stand-in.ts';
import { KickFlow } from './kick-flow.ts';

it('a new kick never shows as the turn of the one before', () => {
  const state = new MatchState(JSON.parse('{}'));
  const turns: unknown[] = [];
  const hud = standIn({ el: { dataset: {} }, update: () => turns.push(hudStateOf(state).turn) });
  const game = { session: { serverNow: () => 0 } };
  const live = standIn<MatchDesk>({ state, hud, game, play: standIn(), items: standIn(), sounds: standIn() });
  const flow = new KickFlow(live, standIn(), standIn());
  const opening: RoundStart = JSON.parse('{"score":{"home":0,"away":0},"swipeOpensAt":1200,"round":3}');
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
