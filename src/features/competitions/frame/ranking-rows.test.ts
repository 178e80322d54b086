import { expect, test } from 'vitest';
import type { BoardPlayer } from '../../../rules/competitions/boards.ts';
import { hallOfFameRows } from './ranking-rows.ts';

test('the own row of the Hall of Fame is found although a row above it is dropped', () => {
  const player = (id: string | null): BoardPlayer => ({ id, name: 'N', nation: null, level: 1 });
  const rows = [null, 'me', 'other'].map((id, index) => ({
    rank: index + 1,
    player: player(id),
    points: 1,
    golds: 0,
    silvers: 0,
    bronzes: 0,
  }));
  const board = hallOfFameRows({ rows, me: 1 }, player('me'));
  expect([board.rows.map(({ me }) => me), board.pinned?.player.id]).toEqual([[true, false], 'me']);
});
