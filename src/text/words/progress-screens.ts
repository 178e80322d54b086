import { twoDigits } from '../digits.ts';
import type { Value } from '../twin.ts';
import { closeWord } from './shell.ts';

const isUncapped = (cap: number) => cap >= 150;

export const leagueTexts = {
  leagueCapBadge: (step: number, cap: number) =>
    isUncapped(cap) ? `L${step} Uncapped` : `L${step} Cap: ${cap}`,
  minLeagueBadge: (step: number) => `Min: L${step}`,
  minLeagueTitle: (step: number) => `Minimum league floor from level & training: League #${step}`,
  stadiumLabelFallback: { park: 'Park', pro: 'Pro', champion: 'Champion', top: 'Top Arena' },
  stadiumCapBadge: (name: string, cap: number) => `${name} cap: ${cap}`,
  stadiumCapNote: (name: string, cap: number, homeName: string, homeCap: number) =>
    `${name} base cap ${cap} (raises vs strong rivals) · Home: ${homeName} (${isUncapped(homeCap) ? 'Uncapped' : homeCap})`,
  trained: 'Trained',
  gear: 'Gear',
  seasonBadges: 'Season Badges',
  seasonBadgeCount: (n: number) => (n === 1 ? '1 badge' : `${n} badges`),
  matchesAndRate: (matches: number, rate: Value) =>
    (matches === 1 ? '1 match' : `${matches.toLocaleString('en-US')} matches`) +
    (matches > 0 ? ` · ${rate} %` : ''),
};

export const trainingTexts = {
  subHeader: 'Trained (0–50) + Gear',
  ratio: (have: number, most: number) => `${have} / ${most}`,
  levelCapNow: (cap: number, next: { cap: number; level: number } | undefined) =>
    next ? `Level Cap: ${cap} · Next: ${next.cap} at Lv ${next.level}` : `Level Cap: ${cap} (Max Tier)`,
  capLegend: (league: number, cap: number) =>
    isUncapped(cap) ? `L${league} Uncapped` : `L${league} Cap (${cap})`,
  leagueLineHead: (league: number, cap: number) =>
    `League #${league} (${isUncapped(cap) ? 'Uncapped' : `Cap ${cap}`}):`,
  gearPlus: (n: number) => `(+${n})`,
};

export const progressTexts = {
  mail: {
    readyChip: 'Ready to Claim',
    claimedChip: 'Claimed ✓',
    expiredChip: 'Expired',
    rewardsLabel: 'Rewards',
    fromAll: 'Mail · Collect All',
  },
  celebrate: { title: 'YOU GOT!', ok: 'OK', from: (name: string) => `From: ${name}` },
  tasks: {
    title: 'Tasks',
    dailyTab: 'Daily',
    weeklyTab: 'Weekly',
    resetsIn: (time: string) => `Resets in ${time}`,
    dailyBonusKicker: 'Daily Bonus',
    weeklyBonusKicker: 'Weekly Bonus',
    claimBonus: 'Claim Bonus',
    bonusLeft: (n: number) => `${n} left`,
    claimed: 'Claimed ✓',
    goPlay: 'Go Play',
    goShop: 'Locker',
    claim: 'Claim',
    collectAll: (n: number) => `Collect All (${n})`,
    close: closeWord,
    passChip: (points: number, taken: number, most: number) => `+${points} Zorv Pass (${taken}/${most})`,
    passChipCapped: (taken: number, most: number) => `Zorv Pass ${taken}/${most}`,
    officialNote: 'Official matches count (Stadiums, League, Cup, Knockout). Fun & Practice excluded.',
    allDone: 'All tasks for this period are claimed!',
    empty: 'No tasks available right now.',
    fromDaily: 'Daily Tasks',
    fromWeekly: 'Weekly Tasks',
    fromDailyBonus: 'Daily Completion Bonus',
    fromWeeklyBonus: 'Weekly Completion Bonus',
  },
  left: {
    days: (days: number, hours: number) => `${days}d ${hours}h`,
    hours: (hours: number, minutes: number) => `${hours}h ${twoDigits(minutes)}m`,
    minutes: (minutes: number, seconds: number) => `${minutes}m ${twoDigits(seconds)}s`,
  },
  names: {
    gold: 'Gold',
    cash: 'Cash',
    coupons: 'Coupons',
    chips: 'Chips',
    keys: 'Keys',
    leagueTickets: 'League Tickets',
    trophies: 'Trophies',
    xp: 'XP',
    cupTickets: 'Cup Tickets',
    item: 'Item',
  },
  boxNames: { purple: 'Purple Box', yellow: 'Yellow Box', red: 'Red Box' },
  shirtNames: { plain: 'Silver Shirt', legend: 'Legend Shirt', captain: 'Captain Shirt' },
  coupons: (n: number) => (n === 1 ? '1 coupon' : `${n} coupons`),
  chips: (n: number) => (n === 1 ? '1 chip' : `${n} chips`),
  passThemes: { christmas: 'Christmas', spring: 'Spring', summer: 'Summer', autumn: 'Autumn' },
};
