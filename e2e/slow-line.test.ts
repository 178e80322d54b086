// KICKS=20 plays so many kicks on each slow line.
import { test } from 'vitest';
import {
  delayLines,
  duel,
  expectAgreement,
  expectNoReports,
  meetOnBadLine,
  nextKick,
  stalled,
} from './bad-line.ts';

meetOnBadLine();

/**
 * If KICKS isn't set, two kicks are played on each of the three lines, six in all.
 */
const kicksOnEachLine = Number(process.env.KICKS ?? 2);

test.each([0, 100, 300])(
  'with %i ms there and back, both screens show each kick alike, and once',
  async ms => {
    delayLines(ms);
    const kicks: string[] = [];
    while (kicks.length < kicksOnEachLine) {
      const { start, shooter } = await nextKick();
      await duel.each(player => player.hasShown(start.kick));
      kicks.push(`${shooter.now.matchId}:${start.kick}`);
    }
    // One player who saw the kick again is enough, and a kick that both saw twice still counts
    // once, as `some` stops at the first.
    const twice = kicks.filter(kick => duel.players.some(({ marked }) => marked.replay.has(kick)));
    console.log(
      `${ms} ms: ${kicks.length} kicks, ${twice.length} shown twice, ${kicks.filter(stalled).length} stalled`,
    );
    expectAgreement();
    await expectNoReports();
  },
);
