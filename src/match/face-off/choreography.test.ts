import { expect, it } from 'vitest';
import { faceOffWipeRects, opponentStand, pairingClips, pickBanterClip, rotateFlat } from './choreography.ts';

it('the halves slide in from above and below, and overlap for the seam', () => {
  expect(faceOffWipeRects(800, 400, 0.1)).toEqual({
    left: { x0: 0, y0: -200, x1: 428, y1: 200 },
    right: { x0: 372, y0: 200, x1: 800, y1: 600 },
    over: 28,
  });
  expect(faceOffWipeRects(800, 400, 9)).toMatchObject({
    left: { y0: 0, y1: 400 },
    right: { y0: 0, y1: 400 },
  });
});

it('the opponent stands where their flight ends at the left post', () => {
  const stand = opponentStand();
  const run = rotateFlat(pairingClips.runAway.peak, stand.yaw);
  expect([stand.x + run.x, stand.z + run.z]).toEqual([expect.closeTo(-3.146), expect.closeTo(0.3)]);
  expect(stand.z).toBeGreaterThan(1);
});

it.each([
  [null, 1, false, 'player_showup01'],
  ['player_showup01', 0.99, false, 'player_showup00'],
  ['player_showup03', 0, true, 'player_showup04'],
])('after %s a draw of %d picks another pose', (current, draw, girl, next) => {
  expect(pickBanterClip(current, draw, girl)).toBe(next);
});
