/*
 * Lets a player take one side of the day's final against a robot in the other side's shirt.
 * Booking checks the claim and holds the payment, and the resulting entry travels inside the match
 * mode until the match ends. Settling then keeps the hold or gives it back, and a counted result
 * either opens a short rematch offer or brings a trophy and a wheel spin. The offers live in one
 * table, which the view, the booking and the settling all read. Match wins earn the badges that
 * pay for an entry.
 */
import { day } from '../../src/rules/calendar.ts';
import { type LegendRematch, type LegendView, legendRules } from '../../src/rules/competitions/legend.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import type { RewardItem } from '../../src/rules/money/rewards.ts';
import type { ChancePlace } from '../../src/rules/money/wheels.ts';
import { draw, wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, optional, read, text, type Unchecked } from '../frame/fields.ts';
import { noneAhead } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { copiesOf, isExpired } from '../locker/copies.ts';
import { bookMatch } from '../play/booking.ts';
import type { Mode, PlayerReport } from '../play/mode.ts';
import { openMatch } from '../play/open-match.ts';
import { balanceOf, giveBack, type Hold, hold, keep, openHolds, pay } from '../players/ledger.ts';
import type { Player } from '../players/players.ts';
import { grant } from '../rewards/grant.ts';
import { awardTrophy, trophiesOf } from '../rewards/trophies.ts';
import { type Club, finalAt, finalWith } from './legend-finals.ts';
import { seatingAlone } from './own-seat.ts';

const { price, maxBadges, level, rematchCash, rematchMs } = legendRules;
const stadium = 'park';
const stats = itemStats(80, 80, 80);

/**
 * An expired copy counts as not owned, both in the view and when entering.
 */
const shirtsOf = (player: string, { shirts }: Club) =>
  copiesOf(player).filter(copy => shirts.includes(copy.item) && !isExpired(copy));

/**
 * A player has at most one row, as the player is the primary key. A row stays after its time runs
 * out, so reading must compare it with the clock; at the exact moment of until the offer is gone.
 */
const rematchOf = (player: string): LegendRematch | null => {
  const offer = sql.one<Omit<LegendRematch, 'cash'>>(
    'SELECT team, until FROM legend_rematches WHERE player = ? AND until > ?',
    player,
    now(),
  );
  return offer ? { ...offer, cash: rematchCash } : null;
};

/** The day's. A revenge that is open at midnight keeps the final that was lost until its minute is over. */
const finalFor = (player: string) => {
  const [today, rematch] = [finalAt(now()), rematchOf(player)];
  // An offer for a club of today's final leaves the day's end standing. For any other club its own
  // final comes back and ends with the offer. Since book looks up clubs here too, that rematch can
  // still be entered.
  return !rematch || today.clubs.some(({ id }) => id === rematch.team)
    ? { ...today, endsAt: day.at(now()).endsAt }
    : { ...finalWith(rematch.team), endsAt: rematch.until };
};

const viewOf = (player: string): LegendView => {
  const { clubs, ...final } = finalFor(player);
  const teams = clubs.map(club => {
    const owned = shirtsOf(player, club);
    return {
      id: club.id,
      name: club.name,
      kit: club.shirts[0],
      owned: owned.length > 0,
      worn: owned.some(({ wornAs }) => wornAs),
      legend: { level, stats },
    };
  });
  return {
    final: { ...final, teams },
    mustWear: false,
    price,
    maxBadges,
    badges: balanceOf(player, 'legend_badges'),
    rematch: rematchOf(player),
    match: { fee: openMatch.terms(stadium).fee },
  };
};

/** How often each prize is won, in however many places it stands on the wheel. */
const chances = { silver: 0.5, luckybag: 0.3, legend: 0.15, armband: 0.05 };
// biome-ignore format: clockwise from the top
const ring = ['silver', 'luckybag', 'legend', 'silver', 'armband', 'silver', 'luckybag', 'legend'] as const;

const spinWheel = (player: string, { shirts: [item] }: Club) => {
  const offers: Record<keyof typeof chances, Pick<ChancePlace, 'kind' | 'mystery'> & { prize: RewardItem }> =
    {
      silver: { kind: 'shirt', mystery: 'plain', prize: { item, tier: 'plain' } },
      luckybag: { kind: 'pack', prize: { item: 'luckybag' } },
      legend: { kind: 'shirt', mystery: 'legend', prize: { item, tier: 'legend' } },
      armband: { kind: 'armband', prize: { item: 'armband' } },
    };
  const places = ring.map((name, index): ChancePlace => {
    const { prize, ...offer } = offers[name];
    // A prize's chance is split over its places: silver's 0.5 over three is about 0.167 each,
    // while the armband keeps its 0.05 on one. The chances must add up to 1 for the shown numbers
    // to hold.
    const myChance = chances[name] / ring.filter(other => other === name).length;
    return { id: `p${index + 1}`, ...offer, reward: { items: [prize] }, myChance };
  });
  // Several places hold the same prize, so the place is found by object identity and not by what
  // it pays.
  const place = places.indexOf(draw(places, ({ myChance }) => myChance));
  const won = offers[ring[place]].prize;
  // Only the shirts have a tier, so only they get a number.
  const reward = { items: [won.tier ? { ...won, number: wholeBetween(1, 11) } : won] };
  return { places, place, reward, copy: grant(player, reward, 'legend').copies[0] };
};

type Entry = { club: Club; paid: Hold; isRematch: boolean };

const settle = ({ player, result, extra }: PlayerReport, { club, paid, isRematch }: Entry) => {
  if (result.result === 'void') return void giveBack(paid);
  keep(paid);
  // Not before: a match that is called off gives the offer back as well.
  sql.run('DELETE FROM legend_rematches WHERE player = ?', player);
  // Whatever is neither void nor a win counts as lost.
  if (result.result !== 'win') {
    // A lost rematch opens no further one. Its row is deleted by now, so the rematch reported
    // below is undefined.
    if (!isRematch)
      sql.run(
        'INSERT OR REPLACE INTO legend_rematches (player, team, until) VALUES (?, ?, ?)',
        player,
        club.id,
        now() + rematchMs,
      );
    extra.legend = { won: false, practice: false, rematch: rematchOf(player) ?? undefined };
    return;
  }
  awardTrophy(player, { kind: 'legend', place: 1, at: now(), period: day.at(now()).key });
  // Counted after the award, so that this win is included.
  const laurel = trophiesOf(player).filter(({ kind }) => kind === 'legend').length;
  extra.legend = { won: true, practice: false, wheel: spinWheel(player, club), laurel };
};

/** Without an entry it is practice, which costs and pays nothing. A revenge costs its cash alone. */
const legendMatch = (entry: Entry | null): Mode => ({
  name: 'legend',
  terms() {
    if (!entry) return { fee: 0, prize: 0, xp: 0, counts: false };
    // An entry paid with badges still carries the stadium's usual fee; a rematch drops that fee
    // but keeps the other terms.
    const terms = openMatch.terms(stadium);
    return entry.isRematch ? { ...terms, fee: 0 } : terms;
  },
  admit: openMatch.admit,
  ended({ players: [report] }) {
    if (entry) settle(report, entry);
    else if (report.result.result !== 'void')
      report.extra.legend = { won: report.result.result === 'win', practice: true };
  },
});

const enter = (player: string, club: Club, isRematch: boolean): Entry => {
  // The offer must still be open and be for this very club: with one for 'fox', asking a rematch
  // as 'ori' is refused. A rematch needs neither shirt nor badges.
  if (isRematch && rematchOf(player)?.team !== club.id) refuse('notFound');
  if (!isRematch && shirtsOf(player, club).length === 0) refuse('notOwned');
  if (!isRematch && balanceOf(player, 'legend_badges') < price) refuse('badges');
  // The label must begin with 'legend:', because starts finds the holds left open by that prefix.
  return {
    club,
    isRematch,
    paid: hold(player, isRematch ? { cash: rematchCash } : { legend_badges: price }, 'legend:entry'),
  };
};

const book = ({
  player,
  body,
}: {
  player: Player;
  device: string;
  body: Unchecked<{ team: string; practice: true; rematch: true }>;
}) => {
  const { team, practice, rematch } = read(body, {
    team: text(),
    practice: optional(oneOf(true, false)),
    rematch: optional(oneOf(true, false)),
  });
  const { clubs } = finalFor(player.id);
  const club = clubs.find(({ id }) => id === team) ?? refuse('notFound');
  // Compared as objects, so both clubs must come from the same finalFor call. The one the player
  // did not choose is the robot's.
  const { name, shirts } = clubs.find(other => other !== club)!;
  const seat = {
    id: null,
    name,
    nation: null,
    level,
    winRate: null,
    outfit: [shirts[0], 'hair-003', 'boot-006', 'glove-005'],
  };
  // Practice wins over rematch when both are sent. The payment is held only here, after the team
  // has been found, so an unknown team leaves nothing held.
  const mode = legendMatch(practice ? null : enter(player.id, club, rematch === true));
  return bookMatch({
    mode,
    stadium,
    home: [player.id],
    away: [{ seat, robotLevel: level, stats: { counted: stats, total: stats } }],
  });
};

export const legend: Family = {
  name: 'legend',
  tables: [
    'CREATE TABLE legend_rematches (player TEXT PRIMARY KEY REFERENCES players, team TEXT NOT NULL, until INTEGER NOT NULL) STRICT, WITHOUT ROWID',
  ],
  starts() {
    // A hold that is still open here was never settled, so the player gets the payment back.
    openHolds('legend:').forEach(held => void giveBack(held));
    // No offer written up to now can end later than this, as settle adds rematchMs to its own
    // clock.
    noneAhead('legend_rematches', 'until', now() + rematchMs);
  },
  me: ({ id }) => ({ legend: { rematchUntil: rematchOf(id)?.until ?? 0, nextAt: day.at(now()).endsAt } }),
  hears: {
    matchEnded({ mode, players }) {
      for (const { player, earns, result, extra } of players) {
        const before = balanceOf(player, 'legend_badges');
        // At maxBadges a win pays nothing and reports no badge. Below it, a player with 2 is paid
        // one and told 2 before and 3 after.
        if (!earns || result.result !== 'win' || mode === 'friendly' || before >= maxBadges) continue;
        pay(player, { legend_badges: 1 }, 'badge');
        extra.badge = { before, after: before + 1, max: maxBadges, how: 'won' };
      }
    },
  },
  calls: {
    'GET /legend': ({ player }) => viewOf(player.id),
    'POST /legend/play': seatingAlone('legend', book),
  },
};
