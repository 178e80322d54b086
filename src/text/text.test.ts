/*
 * Checks the game's texts as a whole and in both languages: the switch, the isolates around
 * Persian lines, names from the server, times, errors and counted things. Tests that need Persian
 * call `setLanguage('fa')` first, which has an effect only once the Persian words have been
 * learnt. The switch rewrites `textCatalogue` in place, so a group taken out earlier shows the new
 * language, while a single text taken out earlier keeps the old one. Language and clock are shared
 * by all tests and are put back after each.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { legendRules } from '../rules/competitions/legend.ts';
import { funTuning } from '../rules/items/fun-variants.ts';
import { tierDays } from '../rules/items/shirts.ts';
import { pairingTiming } from '../rules/match/pairing.ts';
import { stadiumModels } from '../rules/match/stadium-looks.ts';
import { stadiumOf } from '../rules/match/stadiums.ts';
import { trainingCapOf } from '../rules/progress/training.ts';
import {
  currentLanguage,
  dotted,
  errorText,
  isolateRtlLines,
  nameForText,
  onLanguageChange,
  setClock,
  setLanguage,
  stripIsolates,
  textCatalogue,
  timeUntilWords,
  timeUntilWordsFloor,
  translateName,
} from './index.ts';

/**
 * In milliseconds, the unit in which the clock and the time functions count.
 */
const minute = 60_000;
const hour = 60 * minute;

/**
 * The marks are written out here, apart from the constants in `marks.ts`, so that a changed mark
 * there fails these tests.
 */
const rtl = (text: string) => `\u2067${text}\u2069`;
const ltr = (text: string) => `\u2066${text}\u2069`;

/** Each leaf's path, its value, and what kind it is: a list's length and a function's arguments count too. */
const leaves = (value: unknown, path = ''): { path: string; value: unknown; kind: string }[] => {
  // A function's `length` counts its declared arguments. Wrapped Persian functions pass only
  // because `aroundText` copies the length of the function inside; their own rest parameter would
  // count as 0.
  if (typeof value === 'function') return [{ path, value, kind: `function of ${value.length}` }];
  // A list is one leaf, as it is for the switch, which replaces a list whole and never goes into
  // it.
  if (Array.isArray(value)) return [{ path, value, kind: `list of ${value.length}` }];
  // `typeof null` is "object" too, so null has to stop here, before `Object.entries` would throw
  // on it.
  if (typeof value !== 'object' || value === null) return [{ path, value, kind: typeof value }];
  return Object.entries(value).flatMap(([key, inner]) => leaves(inner, `${path}.${key}`));
};
const kinds = () => leaves(textCatalogue).map(({ path, kind }) => `${path} ${kind}`);

// Without this, a test that ends in Persian, or with a clock that stands at 0, would change the
// results of the next ones.
afterEach(() => {
  setLanguage('en');
  setClock(Date.now);
});

describe('the switch of language', () => {
  test('rewrites texts in place and gives every English one back', () => {
    // One group and one single text are taken out before the switch: the group must follow the
    // language, the text can't.
    const { lobbyHome, loading } = textCatalogue;
    // Must be read before the switch. The leaves hold the values themselves, not the groups around
    // them, so the rewriting can't reach them.
    const english = leaves(textCatalogue);
    const englishKinds = kinds();

    setLanguage('fa');
    expect(lobbyHome.tv).toBe(rtl('تلویزیون زورف'));
    // Read through the group taken out before the switch, two levels further down: nested groups
    // are rewritten in place as well.
    expect(lobbyHome.figures.wheel.line).toBe(rtl('بچرخان و ببر'));
    expect(textCatalogue.loading).not.toBe(loading);
    // A Persian function with another number of arguments, or a list of another length, shows up
    // here by its path.
    expect(kinds()).toEqual(englishKinds);

    setLanguage('en');
    expect(textCatalogue.lobbyHome).toBe(lobbyHome);
    // Functions are equal here only if they are the same function, so English must come back as it
    // was, not wrapped or copied.
    expect(leaves(textCatalogue)).toEqual(english);
  });

  test('tells each listener of that moment once, even when one of them fails', () => {
    const failure = vi.spyOn(console, 'error').mockImplementation(() => {});
    const heard: string[] = [];
    const stops = [
      onLanguageChange(() => {
        // The first listener takes the second off in the middle of a round. The second must still
        // hear that round, and none after it. `stops` is filled by then, because listeners run
        // only at a switch.
        stops[1]!();
        throw new Error('a broken view');
      }),
      onLanguageChange(language => heard.push(`second ${language} ${currentLanguage()}`)),
    ];
    setLanguage('fa');
    setLanguage('fa');
    setLanguage('en');
    expect(heard).toEqual(['second fa fa']);
    // Three calls but two errors: the second `setLanguage('fa')` changes nothing, so it tells
    // nobody. The first listener fails at the change to Persian and at the change back.
    expect(failure).toHaveBeenCalledTimes(2);
    // Left in place, this listener would throw at every later switch in the other tests.
    stops[0]!();
    failure.mockRestore();
  });
});

describe('Persian lines', () => {
  // Each row has a title, a text and the expected result. The hyphen of علی-7 stays bare, since a
  // minus counts as a sign only at the start or after a space or an opening bracket. +6/+6 is one
  // piece, so its two numbers can't change places.
  test.each([
    ['English stays', 'Two\nlines', 'Two\nlines'],
    ['only the Persian line', 'سلام\nhello', `${rtl('سلام')}\nhello`],
    ['never twice', rtl('سلام'), rtl('سلام')],
    [
      'a sign before its number',
      'قدرت +10، کات -1، دست‌کم +6/+6. کلید ×3 برای علی-7 (لیگ #7)',
      rtl(
        `قدرت ${ltr('+10')}، کات ${ltr('-1')}، دست‌کم ${ltr('+6/+6')}. کلید ${ltr('×3')} برای علی-7 (لیگ ${ltr('#7')})`,
      ),
    ],
    [
      'the point of a shortened name behind it',
      'Abena L. در Park برد. Ana Noé K. هم آنجاست',
      rtl(`${ltr('Abena L.')} در Park برد. ${ltr('Ana Noé K.')} هم آنجاست`),
    ],
    [
      'a number beside what it counts, not beside Latin words',
      'Iran 1998 Kit: 4 قطعه. S + L + 10 روز',
      rtl(`${ltr('Iran 1998 Kit')}: 4 قطعه. ${ltr('S + L')} + 10 روز`),
    ],
  ])('%s', (_, text, marked) => {
    expect(isolateRtlLines(text)).toBe(marked);
    // Apart from the marks, no character may be added, lost or moved. The input is stripped too,
    // because one row is marked already.
    expect(stripIsolates(marked)).toBe(stripIsolates(text));
  });

  test('are one isolate each, also when they open with words that already are', () => {
    setLanguage('fa');
    const { inbox } = textCatalogue.progress;
    // `timeUntilWords` already returns a whole Persian line in its own isolate. `wrapWords` drops
    // that inner one before it wraps the sentence; otherwise the line would open with the mark,
    // count as finished and stay without its own.
    expect(inbox.endsIn(timeUntilWords(5 * minute, 0))).toBe(rtl('5 دقیقه تا پایان'));
    expect(errorText({ error: 'teamCooldown', until: Date.now() + 3 * hour })).toBe(
      rtl('3 ساعت دیگر می‌توانی به تیم تازه‌ای بپیوندی.'),
    );
    expect(textCatalogue.online.result.levelUp(3, 4)).toBe(rtl(`سطح بالا رفت! ${ltr('3 → 4')}`));
    // A name that arrives isolated keeps one pair of marks and gets no second.
    expect(textCatalogue.online.theyShoot(ltr('Ada_7'))).toBe(rtl(`${ltr('Ada_7')} شوت می‌زند`));
  });

  test('join into one line that keeps its Latin pieces whole; in English a Persian piece does', () => {
    // `false` and `null` leave no gap and no extra dot, so callers may pass a part that depends on
    // a condition.
    expect(dotted('سارا', false, 'Level 3')).toBe(`${rtl('سارا')} · Level 3`);
    setLanguage('fa');
    const { kit, difficulty } = textCatalogue;
    // The league text comes with its own right-to-left isolate, which is dropped inside the joined
    // line, while the left-to-right one around #2 stays.
    expect(dotted(difficulty.easy, null, kit.league(2))).toBe(rtl(`آسان · لیگ ${ltr('#2')}`));
    expect(dotted('Ada 7', 'سطح 3')).toBe(rtl(`${ltr('Ada 7')} · سطح 3`));
  });

  test('a name of the other script keeps to its place before a number', () => {
    const { fun, social } = textCatalogue;
    expect(fun.resultWin('سارا', 3, 2)).toBe(`${rtl('سارا')} won 3–2`);
    // The piece holds a Persian name, but that is set apart already and isn't counted. The first
    // letter left is the w of "won", so the whole piece runs from left to right.
    expect(dotted('Last match', fun.resultWin('سارا', 3, 2))).toBe(
      `Last match · ${ltr(`${rtl('سارا')} won 3–2`)}`,
    );
    expect(social.news.texts['news.streak']({ name: 'سارا', n: 4 }).title).toBe(
      `${rtl('سارا')}: 4 wins in a row`,
    );
    setLanguage('fa');
    // The same `fun` that gave English above, with no new look into the catalogue. The score needs
    // its own isolate, or 3–2 would read as 2–3.
    expect(fun.resultWin('Ada', 3, 2)).toBe(rtl(`${ltr('Ada')} ${ltr('3–2')} برنده شد`));
    expect(textCatalogue.online.outForfeit(1, 3)).toBe(rtl(`باخت فنی ${ltr('1 – 3')}`));
  });

  test('a Latin name keeps a sign at its end, wherever a sentence tells it', () => {
    setLanguage('fa');
    const { knockout, result101, social } = textCatalogue;
    // One name for each sign at the end, and one with a sign at the front. Only such names are set
    // apart before the sentence is built.
    for (const name of ['star_', '_star', 'star.', 'star-']) {
      expect(result101.waiting(name)).toBe(rtl(`منتظر ${ltr(name)}…`));
      expect(knockout.overlay.matchVs(name, 4)).toBe(rtl(`مقابل ${ltr(name)} (سطح 4)`));
      // Here the name sits in a record. `mapTexts` goes into it and changes the texts, while the
      // number `n` passes through as it is.
      expect(social.news.texts['news.streak']({ name, n: 4 }).title).toContain(ltr(name));
    }
  });

  test('a stadium is called one where its name alone would be taken for something else', () => {
    setLanguage('fa');
    // The marks are taken off, since only the choice of words counts here.
    const askIn = (stadium: string) =>
      stripIsolates(textCatalogue.pairingVs.searchAsk(translateName(stadium)));
    // The Persian for "Pro" is a bare adjective, so the sentence has to add the word for stadium.
    // The other three already say what they are and must not get it as well.
    expect(['Pro', 'Top Arena', 'Stadium of the Week', 'Cup'].map(askIn)).toEqual([
      'در استادیوم حرفه‌ای دنبال حریف بگردیم؟',
      'در آرنای برتر دنبال حریف بگردیم؟',
      'در استادیوم هفته دنبال حریف بگردیم؟',
      'در جام دنبال حریف بگردیم؟',
    ]);
  });

  test('keep the parts of a text that has several', () => {
    setLanguage('fa');
    // Each text of the list is wrapped alone, so the list keeps its three parts. "50" has no
    // Persian letter and stays bare.
    expect(textCatalogue.kit.notEnough.costs('کلاه', '50', '20')).toEqual([
      rtl('هزینه کلاه: '),
      '50',
      rtl('. تو 20 داری.'),
    ]);
    // In Persian the story takes `textFa`, not `text`, and both fields of the returned record are
    // wrapped.
    expect(textCatalogue.social.news.texts['news.update']({ text: 'new', textFa: 'تازه' })).toEqual({
      title: rtl('به‌روزرسانی بازی'),
      text: rtl('تازه'),
    });
  });
});

test('one thing reads as one', () => {
  const { cards, pass, spectate, stadiums101, teams, tv } = textCatalogue;
  // The count may come as a text, as in `chipOnline('1')`, so the singular can't depend on a
  // number type. "Your last match" leaves the 1 out altogether.
  expect([
    stadiums101.chipOnline('1'),
    tv.kicksCount(1),
    spectate.viewsCount(1),
    cards.record.lastYours(1),
    pass.buyNow(1),
    teams.mailBody['teams.chest']({ team: 'Foxes', steps: 1 }),
  ]).toEqual([
    '1 player here',
    '1 kick',
    '1 view',
    'Your last match',
    '1 tier reached: 1 more reward to collect now',
    'Foxes opened 1 chest step last week. Here is your share.',
  ]);
});

describe('names from the server', () => {
  // Names must match exactly: a hyphen instead of the middle dot, or a small first letter, leaves
  // the name as it is. After "League 3 · " an unknown rest stays English inside the Persian line.
  // "constructor" must not find what every object inherits.
  test.each([
    ['Gold League', rtl('لیگ طلایی')],
    ['League 3 · Pro', rtl('لیگ 3 · حرفه‌ای')],
    ['League 3 · Elsewhere', rtl('لیگ 3 · Elsewhere')],
    ['League 3 - Pro', 'League 3 - Pro'],
    ['gold league', 'gold league'],
    ['constructor', 'constructor'],
  ])('%s', (name, persian) => {
    expect(translateName(name)).toBe(name);
    setLanguage('fa');
    expect(translateName(name)).toBe(persian);
  });

  test('are known for every look of a stadium', () => {
    setLanguage('fa');
    // The models are written small, but the names are looked up with a capital first letter.
    const names = stadiumModels.map(model => model[0].toUpperCase() + model.slice(1));
    // `translateName` returns an unknown name unchanged, so what the filter keeps is the list of
    // looks that still lack a Persian name, and a failure prints them.
    expect(names.filter(name => translateName(name) === name)).toEqual([]);
  });

  test('stand inside a Persian sentence', () => {
    setLanguage('fa');
    // Unlike `translateName`, this gives the Persian name without marks, since the sentence around
    // it brings its own isolate.
    expect(nameForText('Gold League')).toBe('لیگ طلایی');
    expect(nameForText('Ada')).toBe(ltr('Ada'));
  });
});

describe('time in words', () => {
  // Each row has the time ahead, then the words rounded up and rounded down. 119.5 minutes make
  // 120 when rounded up, which is already "2 h", but 119 when rounded down. The last row needs the
  // slack of five seconds: without it, 300 ms over three days would round up to 4 days.
  test.each([
    [-5 * minute, '1 min', '1 min'],
    [2 * minute - 1000, '2 min', '1 min'],
    [119.5 * minute, '2 h', '119 min'],
    [121 * minute, '3 h', '2 h'],
    [48 * hour - minute, '48 h', '47 h'],
    [48 * hour, '2 days', '2 days'],
    [48 * hour + minute, '3 days', '2 days'],
    [72 * hour + 300, '3 days', '3 days'],
  ])('%d ms', (ahead, up, down) => {
    // The moment "now" is passed as 0, so the clock isn't read and the rows can't depend on when
    // the test runs.
    expect(timeUntilWords(ahead, 0)).toBe(up);
    expect(timeUntilWordsFloor(ahead, 0)).toBe(down);
  });
});

describe('errors', () => {
  // Unknown errors, inherited names such as "toString" and an empty reply all end in the same
  // general line. A missing amount of 0 must not read "You need 0 more", so it has a sentence of
  // its own.
  test.each([
    [{ error: 'tooOld' }, 'A new version of the game is out. Please update.'],
    [{ error: 'neverHeardOf' }, 'Something went wrong. Try again.'],
    [{ error: 'toString' }, 'Something went wrong. Try again.'],
    [{}, 'Something went wrong. Try again.'],
    [
      { error: 'insufficient', missing: 120, currency: 'league_tickets' },
      'You need 120 more league tickets.',
    ],
    [{ error: 'insufficient', missing: 5, currency: 'pearls' }, 'You need 5 more pearls.'],
    [{ error: 'insufficient', missing: 0, currency: 'gold' }, 'Not enough money.'],
    [
      { error: 'maintenance', until: 90 * minute },
      'The server is having a short break. Back in about 90 min.',
    ],
    [{ error: 'badRequest', field: 'shown' }, 'The price has changed. Look at the new one first.'],
    [{ error: 'tooMany', retryAfter: 0 }, 'Too many tries. Wait a moment.'],
    [{ error: 'fans', limit: 25000 }, 'Opens at 25,000 fans.'],
    [{ error: 'teamCooldown', reason: 'invited' }, 'That player left a team recently and cannot join yet.'],
    [{ error: 'signupClosed', reason: 'noShowBan' }, 'Sign-up is closed.'],
    [{ error: 'level', level: 11, reason: 'rival' }, 'That player needs level 11 to play here.'],
  ])('%o', (reply, text) => {
    // With the clock at 0, `until` is simply the time left, so 90 minutes ahead read as "about 90
    // min".
    setClock(() => 0);
    expect(errorText(reply)).toBe(text);
  });
});

test.each(['en', 'fa'] as const)('the Top Arena is promised with its own level and prize (%s)', language => {
  setLanguage(language);
  const { minLevel, prize } = stadiumOf('top')!;
  const { boards, kit } = textCatalogue;
  // These are single texts, so they have to be read after the switch; taken before it, they would
  // be checked in the wrong language.
  const { about, perks } = kit.levelRequired.topArena;
  // `String` writes no thousands separator, so the texts must give the prize in plain digits.
  for (const text of [about, perks[0]]) expect(text).toContain(String(prize));
  for (const text of [boards.line.ladder, boards.help.text]) expect(text).toContain(String(minLevel));
});

test.each(['en', 'fa'] as const)('fixed texts name the figures that the rules have (%s)', language => {
  setLanguage(language);
  const { fun, leagueScreenTexts, legend101, locker, pairingVs } = textCatalogue;
  const { price, level, rematchCash, rematchMs } = legendRules;
  const { crossbarPoints, topCornerPoints, curveBoost } = funTuning;
  // Each row is a text and the figures it must name, taken from the rules, so that a changed rule
  // fails until both languages follow. Times in milliseconds are divided by 1000 because the texts
  // speak of seconds.
  const texts: [text: string, ...figures: number[]][] = [
    [legend101.helpLines[1], price, level],
    [legend101.helpLines[3], rematchCash, rematchMs / 1000],
    [pairingVs.ruleFree, pairingTiming.runLockMs / 1000],
    [legend101.wheel.plainLine, tierDays],
    [locker.armbandLine, tierDays],
    [locker.armbandAskText, tierDays],
    [leagueScreenTexts.capRule, trainingCapOf(Infinity)],
    [fun.variants.crossbar.desc, crossbarPoints],
    [fun.variants.topCorners.desc, topCornerPoints],
    [fun.variants.curve.desc, curveBoost],
  ];
  // Figures are compared as numbers, with decimals kept whole, and a text may hold others besides.
  // `\d` finds only the digits 0 to 9, so Persian texts have to use these too. A text without any
  // figure gives undefined and fails, with the text itself as the message.
  for (const [text, ...figures] of texts)
    expect(text.match(/\d+(\.\d+)?/g)?.map(Number), text).toEqual(expect.arrayContaining(figures));
});

test('numbers take the form that the game counts in', () => {
  const { online, progress, events, league, profile, base } = textCatalogue;
  // The last two digits decide: 111 leaves 11 and takes "th", like 11 and 13, while 22 takes "nd".
  // `map` also passes an index, which `place` has to ignore.
  expect([1, 2, 3, 4, 11, 13, 22, 111, null].map(online.result.place)).toEqual([
    '1st',
    '2nd',
    '3rd',
    '4th',
    '11th',
    '13th',
    '22nd',
    '111th',
    '—',
  ]);
  expect(online.result.headToHead(1, 0, 2)).toBe('Head to head: 1 win · 0 losses · 2 draws');
  // The two `item` functions take their arguments in different orders: here the name comes last
  // and the line tells the days, in the next one it comes first and the line tells the amount.
  expect(progress.reward.item(3, 7, 'Cap')).toBe('Cap for 7 days');
  expect(events.reward.item('Cap', 3, 7)).toBe('Cap ×3');
  expect([0, -1].map(events.cup.rules.loss)).toEqual(['A loss: 0 points.', 'A loss: -1 points.']);
  expect(league.prizeNeeds(1, 2)).toBe('Place prizes need 1 more match and 2 more opponents');
  expect(profile.place(null)).toBe('no place yet');
  // Only a gain gets a sign added: 0 stays bare, and a loss brings its own minus.
  expect([3, 0, -2].map(base.stat.diff)).toEqual(['+3', '0', '-2']);
  // Minutes and seconds are filled up to two digits, the hours are not.
  expect(base.clock.long(1, 5, 9)).toBe('1:05:09');
});
