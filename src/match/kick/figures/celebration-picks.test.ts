/*
 * Checks how the clips after a kick are chosen, from the usual rotation and from a server message,
 * and how messages wait for their kick. The helpers describe one matching case, a goal by the home
 * side in kick 7, and each test overrides just what it is about. `fromServer` tells whether the
 * message was followed or the usual clips stepped in.
 */
import { expect, it } from 'vitest';
import { celebrationClips } from '../../../rules/items/celebrations.ts';
import { pickByKick, shooterRoundWinClips } from './celebration-clips.ts';
import { type CelebrationMessage, pickRoundCelebration, VerdictBuffer } from './celebration-picks.ts';

const everything = { shooter: () => true, keeper: () => true };
const message = (more: Partial<CelebrationMessage> = {}): CelebrationMessage => ({
  kind: 'goal',
  kick: 7,
  by: 'home',
  clip: 'knee_slide',
  react: { side: 'away', clip: 'sad_2' },
  ...more,
});
const after = (more: object) =>
  pickRoundCelebration({ kick: 7, goal: true, shooter: 'home', message: null, has: everything, ...more });

it('takes turns with the usual clips, on every device alike', () => {
  // Four clips take turns: 7 % 4 is 3, and -2 counts as 2.
  expect([pickByKick(shooterRoundWinClips, 7), pickByKick(shooterRoundWinClips, -2)]).toEqual([
    'st_round_win_03',
    'st_round_win_02',
  ]);
  expect(after({})).toEqual({
    kick: 7,
    shooterHappy: true,
    shooter: 'st_round_win_03',
    keeper: 'player_round_lose_01',
    fromServer: false,
  });
  // The pattern hides both the alias and the celebration's own name, leaving two of the three girl
  // clips. An incomplete set isn't used, so the shooter gets the general one.
  const without = { shooter: (clip: string) => !/female_round_win_02|hello/.test(clip), keeper: () => true };
  expect([after({ girl: true }).shooter, after({ girl: true, has: without }).shooter]).toEqual([
    'st_female_round_win_01',
    'st_round_win_03',
  ]);
});

it.each([
  ['a goal', {}, 'st_round_win_03', 'player_round_lose_01'],
  [
    'a girl’s goal, with its own twin of the clip',
    { girl: true },
    'st_female_round_win_00',
    'player_round_lose_01',
  ],
  [
    'a save',
    {
      goal: false,
      message: message({
        kind: 'save',
        by: 'away',
        clip: 'airplane',
        react: { side: 'home', clip: 'sad_3' },
      }),
    },
    'player_round_lose_02',
    'airplane',
  ],
])('follows the server after %s', (_, more, shooter, keeper) => {
  // The message in `more` replaces the default one. After a save the roles swap: the keeper cheers
  // with `airplane`, which has no alias and plays under its own name.
  expect(after({ message: message(), ...more })).toMatchObject({ shooter, keeper, fromServer: true });
});

// Each case breaks a condition of the match between message and kick. The conceding side comes
// with a reaction of the opposite side, so that it fails for who celebrates and not for equal
// sides.
it.each([
  ['another kick', { kick: 6 }],
  ['the side that conceded', { by: 'away', react: { side: 'home', clip: 'sad_1' } }],
  ['no answer', { react: undefined }],
  ['an answer of the same side', { react: { side: 'home', clip: 'sad_1' } }],
  ['a save that was none', { kind: 'save' }],
] as [string, Partial<CelebrationMessage>][])('ignores a message with %s', (_, more) => {
  expect(after({ message: message(more) }).fromServer).toBe(false);
});

it('keeps the first message of a kick until its turn', () => {
  const buffer = new VerdictBuffer();
  expect([
    buffer.receive(message({ kind: 'win' })),
    buffer.receive(message({ kick: 6, clip: 'robot' })),
    buffer.receive(message({ kick: 6 })),
  ]).toEqual([false, true, false]);
  // Taking kick 6 closes it and all before it, so a second take finds nothing and a message for
  // kick 5 is refused, though none had come.
  expect([buffer.take(6)?.clip, buffer.take(6)]).toEqual(['robot', null]);
  expect(buffer.receive(message({ kick: 5 }))).toBe(false);
  expect(celebrationClips).toHaveLength(48);
});
