/*
 * Lets a player fight a ladder of robot bosses one at a time. The number of bosses beaten is all
 * that is stored, and it serves as the index of the next boss. A challenge books a match against
 * that boss; when the match ends, the mode reads the same number, raises it after a win and pays
 * the prize. The views are worked out from it too.
 */
import { day } from '../../src/rules/calendar.ts';
import type { BossStep, BossView } from '../../src/rules/competitions/boss.ts';
import { coachName } from '../../src/rules/match/seats.ts';
import { coachPrize } from '../../src/rules/people/players.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { refuse } from '../frame/refusals.ts';
import { bookMatch } from '../play/booking.ts';
import type { Entrant, Mode } from '../play/mode.ts';
import { openMatch } from '../play/open-match.ts';
import type { Player } from '../players/players.ts';
import { grant } from '../rewards/grant.ts';
import { mail } from '../rewards/mail.ts';
import { awardTrophy } from '../rewards/trophies.ts';
import { bosses, slayerArmbands } from './bosses.ts';
import { seatingAlone } from './own-seat.ts';

const stadium = 'park';

/**
 * A player without a row has beaten none. Steps count from 1 and the array from 0, so three beaten
 * points at the boss of step 4.
 */
const beatenBy = (player: string) =>
  sql.one<{ beaten: number }>('SELECT beaten FROM bosses_beaten WHERE player = ?', player)?.beaten ?? 0;

/**
 * A seat with a null id belongs to no player. The robot has no bonuses to tell apart, so both sets
 * of stats are the same.
 */
const entrantOf = ({ figure: { name, level, stats, outfit, body } }: BossStep): Entrant => ({
  seat: {
    id: null,
    name,
    nation: null,
    level,
    winRate: null,
    outfit,
    look: { body: body?.girl ? 'girl' : 'boy', skin: body?.skin },
  },
  robotLevel: level,
  stats: { counted: stats, total: stats },
});

const bossMatch: Mode = {
  name: 'boss',
  terms: () => openMatch.terms(stadium),
  // The coach has to be dealt with before the ladder opens to a player.
  admit: ({ coachLocked }) => !coachLocked || refuse('tutorialCoach'),
  ended({ players: [{ player, result, extra }] }) {
    // A void match leaves the ladder, the prize and the report untouched.
    if (result.result === 'void') return;
    // Must be read before the new count is written below, or it would give the boss after the one
    // just fought.
    const { step, prize } = bosses[beatenBy(player)];
    const won = result.result === 'win';
    const slays = won && step === bosses.length;
    // A loss at step 5 leaves 5 as next, a win makes it 6. After the last step there is no next
    // number, so it is 'done'.
    const next = slays ? 'done' : step + Number(won);
    extra.boss = {
      won,
      step,
      next,
      paid: won ? prize : {},
      fans: extra.fans ?? 0,
      ...(slays && { slayer: { armbands: slayerArmbands } }),
    };
    if (!won) return;
    // `step` is the count of bosses beaten once this one has fallen, so it can be stored as it is.
    sql.run('INSERT OR REPLACE INTO bosses_beaten (player, beaten) VALUES (?, ?)', player, step);
    grant(player, prize, `boss:${step}`);
    // From here on it is only for the last boss: the armband by mail and the trophy, besides the
    // usual prize.
    if (!slays) return;
    mail(
      player,
      'boss.slayerMail',
      { armbands: slayerArmbands },
      { items: [{ item: 'armband', count: slayerArmbands }] },
    );
    awardTrophy(player, { kind: 'boss', place: 1, at: now(), period: day.at(now()).key });
  },
};

const viewOf = ({ id, coachLocked }: Player): BossView => {
  const beaten = beatenBy(id);
  const ladder = {
    coach: { name: coachName, level: 1, prize: coachPrize },
    of: bosses.length,
    beaten,
    match: { fee: bossMatch.terms(stadium).fee, stadium },
  };
  // Comes before the look at the ladder, so a player still held by the coach sees the coach
  // whatever the count says.
  if (coachLocked) return { ...ladder, kind: 'coach' };
  // With all beaten, the index lies past the end of the array and finds nothing, which means
  // 'done'.
  return bosses[beaten] ? { ...ladder, kind: 'boss', boss: bosses[beaten] } : { ...ladder, kind: 'done' };
};

/**
 * The player takes the home side and the boss the away side. Once no boss is left, the challenge
 * is refused before a match is booked.
 */
export const boss: Family = {
  name: 'boss',
  tables: [
    'CREATE TABLE bosses_beaten (player TEXT PRIMARY KEY REFERENCES players, beaten INTEGER NOT NULL) STRICT, WITHOUT ROWID',
  ],
  calls: {
    'GET /boss': ({ player }) => viewOf(player),
    'GET /boss/ladder': () => ({ steps: bosses }),
    'POST /boss/challenge': seatingAlone('boss', ({ player }) =>
      bookMatch({
        mode: bossMatch,
        stadium,
        home: [player.id],
        away: [entrantOf(bosses[beatenBy(player.id)] ?? refuse('ladderDone'))],
      }),
    ),
  },
};
