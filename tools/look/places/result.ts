// npm run look -- result                   after practice
// npm run look -- result lost
// npm run look -- result ends              every end that an online match can have, in the game itself
// npm run look -- result goldLost levelUp  these of them
import { matchLinkConfig } from '../../../src/net/match/config.ts';
import type {
  MatchExtra,
  MatchVerdict,
  PlayerMatchResult,
  RematchState,
} from '../../../src/rules/match/results.ts';
import type { Place, Studio } from '../studio.ts';

/**
 * Takes pictures of the end of a match in one of two ways. With the names of endings it writes a
 * finished match into the page's session storage and loads the page anew, so that the real game
 * shows the end; otherwise it plays scripted moments on the workshop's match page. An ending holds
 * only what differs from an ordinary win, and `storedMatch` fills in the rest and turns it into
 * the messages that the page expects to find.
 */
type Ending = {
  verdict?: Partial<MatchVerdict>;
  mine?: Partial<PlayerMatchResult>;
  theirs?: Partial<PlayerMatchResult>;
  rematch?: Partial<RematchState>;
  extra?: MatchExtra;
  name?: string;
  afterMs?: number;
};

/**
 * Lies 400 points into a level of 1000: 5300 is between 4900 and 5900, so the bar stands at 40%.
 */
const progress = { level: 12, xp: 5300, levelStartXp: 4900, nextLevelXp: 5900 };
/**
 * The ordinary win. Endings spread it and replace single fields, and it also stands in wherever an
 * ending has no `mine`.
 */
const won: PlayerMatchResult = {
  result: 'win',
  counts: true,
  fee: 50,
  gold: 90,
  xp: 100,
  streak: { before: 2, after: 3 },
  progress,
};
/**
 * The ordinary loss, which also breaks a streak of four.
 */
const lost: PlayerMatchResult = {
  result: 'loss',
  counts: true,
  fee: 50,
  gold: 0,
  xp: 50,
  streak: { before: 4, after: 0 },
  progress,
};
/**
 * Shared by both knockout endings, so that they show the same round.
 */
const knockout = { round: 2, totalRounds: 4 };

/**
 * The keys are both the words of the command and the names of the pictures. `rematch: {}` isn't
 * the same as no `rematch`: the empty object still sends a rematch state with the default values,
 * while without the field no such message is sent.
 */
const endings: Record<string, Ending> = {
  won: {
    mine: { ...won, noTrophies: 'notLeague', headToHead: { wins: 2, losses: 1, draws: 0 } },
    rematch: {},
  },
  declined: { rematch: { ended: 'declined', by: 'away' }, name: 'Maximilian Featherstone' },
  goldLost: { mine: lost, rematch: {} },
  leagueLost: {
    verdict: { mode: 'league' },
    mine: {
      ...lost,
      trophies: 0,
      groupPlace: { before: 18, after: 20 },
      ticketsLeft: 9,
      tasksDone: [1],
    },
    rematch: { fee: 0, ticket: true },
  },
  cupLost: {
    verdict: { mode: 'cup', endReason: 'afk' },
    mine: { ...lost, cupTicketsLeft: 14, cupPlace: 56, tasksDone: [1] },
  },
  noGold: { mine: lost, rematch: { ended: 'noGold', by: 'home' } },
  league: {
    verdict: { mode: 'league' },
    mine: {
      ...won,
      trophies: 14,
      groupPlace: { before: 7, after: 5 },
      ticketsLeft: 2,
      activity: { today: 3, next: 5 },
    },
    extra: {
      tasksDone: [1],
      achievements: [{ id: '3', step: 1 }],
      headToHead: { wins: 3, losses: 1, draws: 0 },
    },
    rematch: {},
  },
  arena: {
    verdict: { stadium: 'top', mode: 'league' },
    mine: {
      ...won,
      gold: 360,
      trophies: 3,
      groupPlace: { before: 7, after: 5 },
      ticketsLeft: 12,
      streak: { before: 3, after: 4, stadium: 'top' },
      toparena: { change: 3, score: 48, streak: 4, streakGold: 40 },
      headToHead: { wins: 3, losses: 1, draws: 0 },
    },
    rematch: {},
  },
  draw: { mine: { ...won, result: 'draw', gold: 0, feeBack: 50, streak: undefined }, rematch: {} },
  notBack: { verdict: { endReason: 'tooLate' } },
  levelUp: {
    mine: { ...won, levelUp: { from: 11, to: 12, opened: 'pro', gold: 60, big: true } },
    rematch: {},
    afterMs: 3500,
  },
  knockout: { verdict: { mode: 'knockout', knockout } },
  eliminated: { verdict: { mode: 'knockout', knockout, endReason: 'afk' }, mine: lost },
  coachLost: { verdict: { mode: 'coach', counts: false }, mine: { result: 'loss', counts: false } },
  fun: { verdict: { mode: 'fun', counts: false, funRoomId: 'room' }, mine: { result: 'win', counts: false } },
};

/**
 * Builds the text that the page keeps for a match that is over, seen from the home side. Whatever
 * the ending leaves out gets a default here, so `notBack`, which has only a verdict, becomes a won
 * match against Otto Lark.
 */
const storedMatch = ({ verdict, mine = won, theirs, rematch, extra, name = 'Otto Lark' }: Ending) => {
  const now = Date.now();
  const seat = { id: 'rival', nation: 'se', level: 14, winRate: 55, outfit: [] };
  // The verdict comes last, so an ending can replace the stadium and the mode in all that is built
  // from `match`: the resume message, the end and the welcome.
  const match = { matchId: 'm', you: 'home', stadium: 'park', mode: 'normal', ...verdict };
  // The verdict is spread a second time, after the defaults. Without that, `endReason: 'afk'`
  // would be overwritten by `normal`, and `counts: false` by `true`. A loss turns the score into
  // 2:4 and makes the away side the winner.
  const end = {
    ...match,
    score: mine.result === 'loss' ? { home: 2, away: 4 } : { home: 4, away: 3 },
    counts: true,
    endReason: 'normal',
    ...verdict,
    perPlayer: { home: mine, away: { result: mine.result === 'loss' ? 'win' : 'loss', ...theirs } },
  };
  const marks = { home: [true, true, false, true, true], away: [true, false, true, true, false] };
  // The time for a rematch ends 59 s from now, so it is still running when the picture is taken.
  // An ending's own fields win, as in `leagueLost`, which asks for a ticket and no fee.
  const state = {
    want: { home: false, away: false },
    until: now + 59_000,
    stake: 2,
    fee: 100,
    ticket: false,
    revenge: false,
    ...rematch,
  };
  // The resume stands first, as it describes the match that the end belongs to. The last two
  // messages are there only if the ending has those fields.
  const messages = [
    {
      type: 'resume',
      msg: { ...match, phase: 'over', kick: 10, round: 5, shooter: null, score: end.score, marks },
    },
    { type: 'matchEnd', msg: end },
    ...(rematch ? [{ type: 'rematchState', msg: state }] : []),
    ...(extra ? [{ type: 'matchExtra', msg: { extra } }] : []),
  ];
  // Both players are made from the same seat. `me` replaces its id and name, while the opponent
  // keeps the id `rival` and gets the ending's name.
  const welcome = {
    ...match,
    first: 'home',
    me: { ...seat, id: 'me', name: 'Mira Vale', streak: 3 },
    opponent: { ...seat, name },
    items: [],
    myStats: {
      counted: { attack: 30, curve: 20, defence: 25 },
      total: { attack: 30, curve: 20, defence: 25 },
    },
    config: {},
  };
  return JSON.stringify({ token: '', welcome, at: now, ended: { at: now, messages } });
};

/**
 * Shows every end of a match without playing for it: a page that is loaded anew after a match shows its end again. Only
 * a rematch can't be had from there; `npm run look -- online rematch` shows one.
 */
const showEndings = async (studio: Studio, wanted: string[]) => {
  const { page, close } = await studio.game({
    player: { name: 'Mira Vale', nation: 'pt', gold: 480, level: 12 },
  });
  // Session storage belongs to the page's origin, so the game must have loaded before anything can
  // be stored for it.
  await page.locator('.title.ready').waitFor();
  for (const name of wanted) {
    const ending = endings[name]!;
    // The function runs in the page and can't see the variables here, so the key and the text are
    // handed over as its argument.
    await page.evaluate(
      ([key, text]) => sessionStorage.setItem(key!, text!),
      [matchLinkConfig.storeKey, storedMatch(ending)],
    );
    // Session storage outlives a reload, and the new page finds the match there. The next ending
    // overwrites the same key, so nothing has to be cleared in between.
    await page.reload();
    await page.locator('.cr-box').waitFor();
    // `levelUp` asks for 3500 ms instead of the usual 2400.
    await page.waitForTimeout(ending.afterMs ?? 2400);
    await studio.save(page, `result-online-${name}`);
  }
  await close();
};

const result: Place = async (studio, about) => {
  // `ends` takes them all, whatever other words there are. Otherwise words that aren't endings are
  // dropped, and if none remains the practice match is shown.
  const online = about.includes('ends') ? Object.keys(endings) : about.filter(word => word in endings);
  if (online.length > 0) return showEndings(studio, online);
  const [how = 'won'] = about;
  const page = await studio.workshop(`match.html?lang=${studio.language}`);
  await page.evaluate('moments.match()');
  // Any first word other than `won` gets the second row of kicks, but the picture is still named
  // after that word.
  await page.evaluate(`moments.end('${how === 'won' ? '10 11 10 1' : '01 11 01 0'}')`);
  await page.waitForTimeout(900);
  await studio.save(page, `result-${how}`);
  await page.close();
};
export default result;
