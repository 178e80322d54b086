import { resolve } from 'node:path';
import { bets } from './competitions/bets/bets.ts';
import { boards } from './competitions/boards/boards.ts';
import { boss } from './competitions/boss.ts';
import { champions } from './competitions/champions.ts';
import { cup } from './competitions/cup.ts';
import { feats } from './competitions/feats.ts';
import { knockout } from './competitions/knockout/knockout.ts';
import { league } from './competitions/league.ts';
import { legend } from './competitions/legend.ts';
import { answers } from './frame/answers.ts';
import { content } from './frame/content.ts';
import type { Family } from './frame/family.ts';
import { periods } from './frame/jobs.ts';
import { maintenance } from './frame/maintenance.ts';
import { reports } from './frame/reports.ts';
import { serve } from './frame/serve.ts';
import { addressesOf, giveUp, type Settings, settingsOfEnvironment } from './frame/settings.ts';
import { lobby } from './hub/lobby.ts';
import { operator } from './hub/operator.ts';
import { hub } from './hub/room.ts';
import { stadiums } from './hub/stadiums.ts';
import { status } from './hub/status.ts';
import { booster } from './locker/booster.ts';
import { celebrations } from './locker/celebrations.ts';
import { collection } from './locker/collection/collection.ts';
import { locker } from './locker/locker.ts';
import { shirtText } from './locker/shirts/shirt-text.ts';
import { shirts } from './locker/shirts/shirts.ts';
import { shop } from './locker/shop/shop.ts';
import { skinTones } from './locker/skin-tones.ts';
import { challenges } from './play/challenges.ts';
import { coach } from './play/coach.ts';
import { halfFee } from './play/half-fee.ts';
import { history } from './play/history.ts';
import { play } from './play/play.ts';
import { spoils } from './play/spoils.ts';
import { standing } from './play/standing.ts';
import { tv } from './play/watching/tv.ts';
import { accounts } from './players/account-calls.ts';
import { blocks } from './players/blocks.ts';
import { counts } from './players/counts.ts';
import { callerOfToken, devices } from './players/devices.ts';
import { leagueSteps } from './players/league-steps.ts';
import { ledger } from './players/ledger.ts';
import { moving } from './players/moving.ts';
import { hasPlayers } from './players/players.ts';
import { players } from './players/profile.ts';
import { residents } from './players/residents.ts';
import { sanctions } from './players/sanctions.ts';
import { tries } from './players/tries.ts';
import { achievements } from './progress/achievements.ts';
import { daily } from './progress/daily.ts';
import { deeds } from './progress/deeds.ts';
import { pass } from './progress/pass/pass.ts';
import { tasks } from './progress/tasks.ts';
import { training } from './progress/training.ts';
import { wheels } from './progress/wheels/wheels.ts';
import { inbox } from './rewards/mail.ts';
import { trophies } from './rewards/trophies.ts';
import { cards } from './social/cards.ts';
import { chat } from './social/chat/chat.ts';
import { friends } from './social/friends.ts';
import { fun } from './social/fun/fun.ts';
import { news } from './social/news.ts';
import { teams } from './teams/teams.ts';

/**
 * In this order the families get their tables, start, and hear what happened. Those that others build on come
 * first.
 */
export const families: Family[] = [
  answers,
  periods,
  maintenance,
  content,
  reports,

  players,
  ledger,
  counts,
  devices,
  accounts,
  tries,
  moving,
  residents,
  blocks,
  sanctions,
  leagueSteps,

  locker,
  shirts,
  shirtText,
  skinTones,
  celebrations,
  booster,
  collection,
  shop,
  training,

  inbox,
  trophies,
  teams,

  history,
  standing,
  halfFee,
  play,
  spoils,
  challenges,
  coach,
  tv,

  daily,
  deeds,
  tasks,
  achievements,
  pass,
  wheels,

  league,
  boards,
  cup,
  champions,
  knockout,
  bets,
  boss,
  legend,
  feats,

  friends,
  cards,
  chat,
  news,
  fun,

  status,
  stadiums,
  lobby,
  operator,
  hub,
];

/** `more` are families that a test brings along. */
export const startServer = (settings: Settings, more: Family[] = []) =>
  serve(settings, [...families, ...more], callerOfToken);

/** Read at once, as npm may be ended while the page is still being built. */
const shell = process.ppid;

/** A `kill` of `npm start` ends npm and the shell between them, and nobody tells the server. */
const endWithNpm = (end: () => void) => {
  if (process.env.npm_lifecycle_event !== 'start') return;
  setInterval(() => process.ppid !== shell && end(), 1000).unref();
};

const run = async (settings: Partial<Settings> = {}) => {
  const whole = { ...settingsOfEnvironment(), ...settings };
  const { port, close } = await startServer(whole);
  // A disk that isn't there or a slip in DATA must be noticed before players find their things gone.
  if (!hasPlayers()) console.log(`A new game begins in ${resolve(whole.data)}: nobody has played there yet.`);
  const end = () => void close().then(() => process.exit(0));
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, end);
  endWithNpm(end);
  return addressesOf(whole.host, port);
};

/** Runs the server as the environment sets it, until the process is told to end. Says where it listens. */
export const runServer = (settings?: Partial<Settings>) => run(settings).catch(giveUp);

if (import.meta.main) console.log(`The game server listens on ${await runServer()}`);
