/*
 * Runs the monthly pass, whose points open tiers with a free and a paid side. standingOf joins a
 * player's points, claims and lasting copies with the month's track, and the view, the badge, the
 * claim and the closing all start from it, so they agree on what is ready. A claim is noted first
 * and paid afterwards. Match ends and new levels go on to the points code, and once a month is
 * over closeSeason mails what was left.
 */
import { day, dayMs, month, type Period } from '../../../src/rules/calendar.ts';
import { isEmptyReward } from '../../../src/rules/money/rewards.ts';
import {
  isStarItem,
  type PassReward,
  type PassSide,
  type PassTrackRow,
  type PassView,
  passReadyCells,
  passRewardState,
  passSides,
} from '../../../src/rules/progress/pass.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { oneOf, read, whole } from '../../frame/fields.ts';
import { afterEach, keptForMs, sweep } from '../../frame/jobs.ts';
import { refuse } from '../../frame/refusals.ts';
import { copiesOf } from '../../locker/copies.ts';
import { countOf } from '../../players/counts.ts';
import { charge } from '../../players/ledger.ts';
import { grant } from '../../rewards/grant.ts';
import { insteadOf } from '../../rewards/instead.ts';
import { mail } from '../../rewards/mail.ts';
import { bonusBoxesOf, earnPassPoints, noteWeeksLevel, passOf, taskOf, tierOf, weeksFor } from './points.ts';
import { dailyTasksOf, passTerms, payableOf, seasonOf, trackOf } from './season.ts';

const { tiers, perTier, price, matches, bonus } = passTerms;
/**
 * The most players that one run of closeSeason deals with.
 */
const closedAtOnce = 20;

/**
 * Swaps a piece of the set for its substitute and leaves other rewards as they are.
 */
const withoutPiece = (reward: PassReward): PassReward =>
  isStarItem(reward) ? { kind: 'item', ...insteadOf(reward.item) } : reward;

/** A theme's set is sold in each of its months. Who has a piece from an earlier one gets something else for it. */
const standingOf = (player: string, period: Period) => {
  const { points, paid } = passOf(player, period);
  const claims = sql.all<{ tier: number; side: PassSide; instead: number }>(
    'SELECT tier, side, instead FROM pass_claims WHERE player = ? AND month = ?',
    player,
    period.startsAt,
  );
  const { themeEndsAt } = seasonOf(period);
  // A copy that runs out before the theme ends doesn't count as owned, so its holder is offered
  // the piece again.
  const lasting = copiesOf(player).filter(({ expiresAt }) => expiresAt === null || expiresAt >= themeEndsAt);
  const hasPiece = (rewards: PassReward[]) =>
    rewards.some(reward => isStarItem(reward) && lasting.some(({ item }) => item === reward.item));
  const track = trackOf(period).map(({ tier, free, paid }) => {
    const claimOf = (side: PassSide) => claims.find(claim => claim.tier === tier && claim.side === side);
    const [gotFree, gotPaid] = [claimOf('free'), claimOf('paid')];
    // A claimed row goes by what was stored at the time. Asking the locker again would go wrong,
    // since the piece just collected lies there now and would turn its own row into the
    // substitute.
    const instead = gotPaid ? gotPaid.instead === 1 : hasPiece(paid);
    return {
      tier,
      free,
      paid: instead ? paid.map(withoutPiece) : paid,
      gotFree: gotFree !== undefined,
      gotPaid: gotPaid !== undefined,
    };
  });
  return { points, tier: tierOf(points), paid: paid === 1, track };
};

/** The last tier's free side is the badge. */
const passBadgesOf = (player: string) =>
  sql
    .all<{ startsAt: number }>(
      `SELECT month AS startsAt FROM pass_claims WHERE player = ? AND tier = ? AND side = 'free' ORDER BY month`,
      player,
      tiers,
    )
    .map(seasonOf)
    .map(({ season, theme }) => ({ theme: theme.id, name: theme.name, season }));

/**
 * A theme can run for several months and leave a badge in each. The set names it once, in the
 * order of the months.
 */
const badgeThemesOf = (player: string) => [...new Set(passBadgesOf(player).map(({ theme }) => theme))];

/**
 * The sale stops as the month's last day begins, so a month of 31 days sells its pass on the first
 * 30.
 */
const isSold = ({ endsAt }: Period, at: number) => at < endsAt - dayMs;

const viewOf = (player: string, at: number): PassView => {
  const [period, today] = [month.at(at), day.at(at)];
  const { season, theme, set } = seasonOf(period);
  const standing = standingOf(player, period);
  // A week that hasn't opened hides its tasks but already tells how many there are and what they
  // are worth together.
  const weeks = weeksFor(player, period).map(({ week, opensAt, tasks }) => ({
    week,
    opensAt,
    open: opensAt <= at,
    tasks: opensAt <= at ? tasks.map(task => taskOf(player, task)) : [],
    count: tasks.length,
    points: tasks.reduce((sum, { points }) => sum + points, 0),
  }));
  return {
    on: true,
    season,
    theme,
    tiers,
    perTier,
    ...standing,
    today: { ...matches, matchPoints: countOf(player, 'passMatchPoints', today) },
    bonus: { ...bonus, got: bonusBoxesOf(standing.points) },
    canBuy: isSold(period, at),
    price,
    claimable: passReadyCells(standing).length,
    endsAt: period.endsAt,
    daily: { endsAt: today.endsAt, tasks: dailyTasksOf(today).map(task => taskOf(player, task)) },
    weeks,
    badges: passBadgesOf(player),
    items: set.items,
    kit: { id: set.id, name: set.name, parts: set.items.map(({ id }) => id) },
  };
};

const noteClaim = (player: string, period: Period, row: PassTrackRow, side: PassSide) => {
  // The plain track has a piece here and the player's row has none, so a substitute was paid. The
  // row must come from a standing read before the claim. Tiers count from 1, so tier 5 is at index
  // 4.
  const hadPiece = trackOf(period)[row.tier - 1][side].some(isStarItem) && !row[side].some(isStarItem);
  sql.run(
    'INSERT INTO pass_claims (player, month, tier, side, instead) VALUES (?, ?, ?, ?, ?)',
    player,
    period.startsAt,
    row.tier,
    side,
    Number(hadPiece),
  );
};

/** What was reached and not collected comes by mail, all of it in one letter. */
const closeSeason = (period: Period) => {
  // Players closed by an earlier run no longer match, so the next run goes on with the rest. With
  // 45 open, the runs take 20, 20 and 5.
  const open = sql.all<{ player: string }>(
    'SELECT player FROM passes WHERE month = ? AND closed = 0 LIMIT ?',
    period.startsAt,
    closedAtOnce,
  );
  const { season } = seasonOf(period);
  for (const { player } of open) {
    const standing = standingOf(player, period);
    const forgotten = passReadyCells(standing);
    // Noting the claims also turns an uncollected last tier into its badge, and keeps these cells
    // from being ready again.
    for (const { row, side } of forgotten) noteClaim(player, period, row, side);
    const reward = payableOf(
      forgotten.flatMap(({ row, side }) => row[side]),
      period,
    );
    // Without anything to pay there is no letter, but the row is closed all the same, or it would
    // come up in the next batch again.
    if (!isEmptyReward(reward)) mail(player, 'pass.reward', { season, tier: standing.tier }, reward);
    sql.run('UPDATE passes SET closed = 1 WHERE player = ? AND month = ?', player, period.startsAt);
  }
  // A full batch may have left players behind. With exactly 20 open, a further run finds none and
  // ends it.
  return open.length === closedAtOnce ? 'more' : undefined;
};

/**
 * There is no entry for 'ready', the one state that isn't refused.
 */
const refusalOf = { none: 'notFound', got: 'already', locked: 'forbidden', far: 'notDone' } as const;

export const pass: Family = {
  name: 'pass',
  stories(from, to) {
    // Looks at the month of the later moment alone: from 20 January to 5 April there is one story,
    // April's.
    const { label, startsAt: at } = month.at(to);
    const params = { season: seasonOf({ startsAt: at }).season };
    return at > from ? [{ id: `pass-${label}`, at, kind: 'update', textKey: 'news.passOpen', params }] : [];
  },
  tables: [
    `CREATE TABLE passes (
      player TEXT NOT NULL REFERENCES players,
      month INTEGER NOT NULL,
      points INTEGER NOT NULL DEFAULT 0,
      paid INTEGER NOT NULL DEFAULT 0,
      closed INTEGER NOT NULL DEFAULT 0,
      PRIMARY KEY (player, month)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX passes_to_close ON passes (month) WHERE closed = 0;
    CREATE TABLE pass_claims (
      player TEXT NOT NULL REFERENCES players,
      month INTEGER NOT NULL,
      tier INTEGER NOT NULL,
      side TEXT NOT NULL,
      PRIMARY KEY (player, month, tier, side)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE pass_tasks (
      player TEXT NOT NULL REFERENCES players,
      task TEXT NOT NULL,
      ends_at INTEGER NOT NULL,
      UNIQUE (player, task)
    ) STRICT;
    CREATE INDEX pass_tasks_by_end ON pass_tasks (ends_at)`,
    // 1 where something else was paid for a piece of the set.
    'ALTER TABLE pass_claims ADD COLUMN instead INTEGER NOT NULL DEFAULT 0',
    // The level before the first new one in a week, which is known by its opening.
    `CREATE TABLE pass_levels (
      player TEXT NOT NULL REFERENCES players,
      week INTEGER NOT NULL,
      level INTEGER NOT NULL,
      UNIQUE (player, week)
    ) STRICT;
    CREATE INDEX pass_levels_by_week ON pass_levels (week)`,
  ],
  me({ id }) {
    const period = month.at(now());
    const standing = standingOf(id, period);
    return {
      pass: {
        tier: standing.tier,
        tiers,
        claimable: passReadyCells(standing).length,
        theme: seasonOf(period).theme.id,
      },
      passBadges: badgeThemesOf(id),
    };
  },
  profile: who => ({ passBadges: badgeThemesOf(who) }),
  jobs: [
    afterEach(month, 'pass', closeSeason),
    sweep({ table: 'pass_tasks', key: 'rowid', moment: 'ends_at', keepMs: keptForMs }),
    sweep({ table: 'pass_levels', key: 'rowid', moment: 'week', keepMs: keptForMs }),
  ],
  hears: {
    // Who comes in the middle of a week gets a beginner's tasks, whatever level they bring along.
    playerCreated: ({ player }) => noteWeeksLevel(player, 1),
    // Hands on the level held before: whoever reaches 5 is noted with 4, so the week that has
    // begun keeps its tasks.
    levelReached: ({ player, level }) => noteWeeksLevel(player, level - 1),
    matchEnded({ players }) {
      for (const report of players) if (report.earns) earnPassPoints(report);
    },
  },
  calls: {
    'GET /pass': ({ player }) => viewOf(player.id, now()),

    'POST /pass/claim': ({ player: { id }, body }) => {
      // The range keeps tier - 1 within the track.
      const { tier, side } = read(body, { tier: whole(1, tiers), side: oneOf(...passSides) });
      // One moment serves the check, the claim and the answer, so the end of a month can't fall
      // between them.
      const at = now();
      const period = month.at(at);
      const standing = standingOf(id, period);
      const row = standing.track[tier - 1];
      const state = passRewardState(standing, row, side);
      if (state !== 'ready') return refuse(refusalOf[state]);
      // Uses the row from before the grant. Once the piece is in the locker, a fresh standing
      // could no longer tell what was offered.
      noteClaim(id, period, row, side);
      const { wallet } = grant(id, payableOf(row[side], period), 'pass');
      // These letters carry no reward of their own, since the grant above has already paid the
      // piece.
      for (const { item } of row[side].filter(isStarItem))
        mail(id, 'pass.item', { season: seasonOf(period).season, tier, item });
      return { wallet, got: row[side], pass: viewOf(id, at) };
    },

    'POST /pass/buy': ({ player: { id } }) => {
      const at = now();
      const period = month.at(at);
      // Asked before the sale's end, so an owner hears 'already' on the last day too.
      if (passOf(id, period).paid) refuse('already');
      if (!isSold(period, at)) refuse('closed', { until: period.endsAt });
      const wallet = charge(id, { cash: price }, 'pass');
      // Whoever has earned points this month has a row already. It keeps its points and just
      // becomes paid, while a new row starts with 0 points.
      sql.run(
        'INSERT INTO passes (player, month, paid) VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET paid = 1, closed = 0',
        id,
        period.startsAt,
      );
      return { wallet, pass: viewOf(id, at) };
    },
  },
};
