// A go is paid first and shown; then the player keeps it or leaves it.
import { day } from '../../src/rules/calendar.ts';
import { moneyOf } from '../../src/rules/money/money.ts';
import type { Stats } from '../../src/rules/people/people.ts';
import {
  canTrain,
  type TrainingView,
  trainingCapOf,
  trainingPrice,
} from '../../src/rules/progress/training.ts';
import { eachStat, statKeys } from '../../src/sim/player-stats.ts';
import { chance, draw, wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text } from '../frame/fields.ts';
import { happened } from '../frame/happenings.ts';
import { refuse } from '../frame/refusals.ts';
import { statsOfPlayer } from '../locker/stats.ts';
import { trainedOf } from '../locker/trained.ts';
import { count, countOf } from '../players/counts.ts';
import { charge, walletOf } from '../players/ledger.ts';
import type { Player } from '../players/players.ts';

const mostLift = 3;
/**
 * How often a go also takes 1 from another skill, provided that one has something to lose.
 */
const lowersShare = 1 / 3;

/**
 * The id becomes text because accept compares it with the text that the player sends.
 */
const offerOf = (player: string) => {
  const row = sql.one<Stats & { id: number }>('SELECT * FROM training_offers WHERE player = ?', player);
  return row ? { id: String(row.id), deltas: eachStat(skill => row[skill]) } : null;
};

/**
 * A go is free while the day's count of `trainings` is 0. Roll raises that count for free and paid
 * goes alike, so only the day's first is free.
 */
const standingOf = ({ id, level }: Player) => {
  const [today, trained] = [day.at(now()), trainedOf(id)];
  return {
    capped: eachStat(skill => trained[skill] >= trainingCapOf(level)),
    freeToday: countOf(id, 'trainings', today) === 0,
    nextFreeAt: today.endsAt,
  };
};

const viewOf = (player: Player): TrainingView => {
  // Shown only when the very next level raises the cap.
  const nextCap = { cap: trainingCapOf(player.level + 1), level: player.level + 1 };
  return {
    stats: statsOfPlayer(player),
    offer: offerOf(player.id),
    price: trainingPrice,
    ...standingOf(player),
    ...(nextCap.cap > trainingCapOf(player.level) && { nextCap }),
  };
};

/** The more room a skill has, the likelier it rises. None goes above its cap or below 0. */
export const drawGo = (trained: Stats, cap: number): Stats => {
  const room = eachStat(skill => Math.max(0, cap - trained[skill]));
  const most = Math.max(...Object.values(room));
  // The skill with the most room weighs three times its room, and so does each one that ties with
  // it. With 0, 10 and 11 trained and a cap of 11, the weights are 33, 1 and 0. A full skill
  // weighs 0 and isn't lifted.
  const lifted = draw(statKeys, skill => room[skill] * (room[skill] === most ? 3 : 1));
  // A skill at 0 is left out, so taking 1 can't bring it below 0.
  const others = statKeys.filter(skill => skill !== lifted && trained[skill] > 0);
  const lowered = others.length > 0 && chance.next() < lowersShare ? draw(others) : null;
  // Cut to the room that is left: with room for 1, a lift of 3 becomes 1.
  const lift = Math.min(room[lifted], wholeBetween(1, mostLift));
  return eachStat(skill => (skill === lifted ? lift : skill === lowered ? -1 : 0));
};

/**
 * `training_offers` holds one open go for each player. AUTOINCREMENT never gives an id twice, so
 * the id of an answered go can't match a later one.
 */
export const training: Family = {
  name: 'training',
  tables: [
    `CREATE TABLE trained (
      player TEXT PRIMARY KEY REFERENCES players,
      attack INTEGER NOT NULL,
      curve INTEGER NOT NULL,
      defence INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE training_offers (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL UNIQUE REFERENCES players,
      attack INTEGER NOT NULL,
      curve INTEGER NOT NULL,
      defence INTEGER NOT NULL
    ) STRICT`,
  ],
  me(player) {
    const { capped, freeToday, nextFreeAt } = standingOf(player);
    return { training: { freeToday, nextFreeAt, canTrain: canTrain({ capped }) } };
  },
  calls: {
    'GET /training': ({ player }) => viewOf(player),

    'POST /training/roll': ({ player }) => {
      const { id, level } = player;
      // A go that is open is answered again, and isn't paid again.
      if (!offerOf(id)) {
        const standing = standingOf(player);
        // Stands before the charge, so that a player without room is refused and pays nothing.
        if (!canTrain(standing)) refuse('max', { max: trainingCapOf(level) });
        if (!standing.freeToday) charge(id, moneyOf(trainingPrice), 'training');
        const { attack, curve, defence } = drawGo(trainedOf(id), trainingCapOf(level));
        sql.run(
          'INSERT INTO training_offers (player, attack, curve, defence) VALUES (?, ?, ?, ?)',
          id,
          attack,
          curve,
          defence,
        );
        // Comes after the standing was read, or the day's first go would be charged, and before
        // the view is made, which then says that the free go is used.
        count(id, 'trainings');
      }
      return { training: viewOf(player), wallet: walletOf(id) };
    },

    'POST /training/accept': ({ player, body }) => {
      const { offer: named, keep } = read(body, { offer: text(), keep: oneOf(true, false) });
      const offer = offerOf(player.id);
      // Also covers a player with no open go. Leaving one that is gone changes nothing and gets
      // the present view; keeping it is refused. An open go with another id stays open.
      if (offer?.id !== named) return keep ? refuse('notFound') : { training: viewOf(player) };
      // Both answers close the go, and this is what keeps its deltas from being added twice.
      sql.run('DELETE FROM training_offers WHERE player = ?', player.id);
      if (keep) {
        const before = trainedOf(player.id);
        // The row is replaced as a whole, so it needs the new totals and not the deltas: 4 trained
        // with a lift of 3 is stored as 7.
        const { attack, curve, defence } = eachStat(skill => before[skill] + offer.deltas[skill]);
        sql.run(
          'INSERT OR REPLACE INTO trained (player, attack, curve, defence) VALUES (?, ?, ?, ?)',
          player.id,
          attack,
          curve,
          defence,
        );
        // Told after the row is written, so that whoever reads the stats on hearing it finds the
        // new ones.
        happened('personChanged', { player: player.id });
      }
      return { training: viewOf(player) };
    },
  },
};
