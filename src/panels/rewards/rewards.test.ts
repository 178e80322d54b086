/*
 * Checks rewards from their wording and adding up to their pictures, then the tiles and mails that
 * announce prizes, and last the texts for locked spins and remaining time. Expected values are
 * written out in full, so a change to a text, an icon path or an order shows up here. The tests
 * share two pieces of module state: the language, which is set back to English after each test,
 * and the registered mail texts, which stay registered from one call to the next.
 */
import { afterEach, expect, test } from 'vitest';
import { fullLeagueName, LEAGUES } from '../../rules/competitions/leagues.ts';
import type { Mail } from '../../rules/money/inbox.ts';
import { mergeRewards, type PrizePart, type Reward } from '../../rules/money/rewards.ts';
import { boardCountdownText, countdownText, hmsText } from '../../text/durations.ts';
import { setLanguage, stripIsolates } from '../../text/index.ts';
import { prizeMailBodies, prizeMailTitles } from '../boards/mails.ts';
import { allPrizeTiles, boardPrizeTiles, primaryPrize } from '../boards/prize-tiles.ts';
import { leagueName } from '../boards/words.ts';
import { mailBody, mailTitle, registerMailTexts } from '../mail-words.ts';
import { passRewardIcon } from '../pass/words.ts';
import { chanceLockReason } from '../wheel-words.ts';
import { eventRewardText, rewardText } from './lines.ts';
import { offerArt, rewardArt, wonArt } from './pictures.ts';

afterEach(() => setLanguage('en'));

// Zero, a negative number and a numeric string don't count as amounts, so the first reward has
// nothing to name. The second shows that the two functions differ in order and that only the usual
// text names the box.
test.each<[Reward, string, string]>([
  [{ gold: 0, cash: -1, xp: '5' as never }, 'Nothing', 'Nothing'],
  [
    { boxes: [{ colour: 'yellow', count: 2 }], xp: 30, chips: 1 },
    '1 chip · 30 XP · Yellow Box ×2',
    '30 XP · 1 chip',
  ],
  [{ items: [{ item: 'x', count: 3, days: 7 }] }, 'Item for 7 days', 'items ×3'],
])('%j in words', (reward, usual, onWheels) => {
  expect([rewardText(reward), eventRewardText(reward)]).toEqual([usual, onWheels]);
});

// The red boxes add up to 1 + 2 = 3, since a box without a count is one box. The bag comes twice
// and gets a count of 2, while the hat comes once and gets no count. An undefined part is skipped.
test('rewards add up: boxes by colour, equal things in a stack, a lone one as it came', () => {
  const [hat, bag] = [{ item: 'hair-001' }, { item: 'luckybag' }];
  // Without a count the key is left out altogether, so the merge meets a box that has none.
  const red = (count?: number) => [{ colour: 'red' as const, ...(count && { count }) }];
  const parts = [{ gold: 5, boxes: red() }, undefined, { gold: 7, boxes: red(2), items: [hat, bag] }];
  expect(mergeRewards([...parts, { items: [bag] }])).toEqual({
    gold: 12,
    boxes: red(3),
    items: [hat, { ...bag, count: 2 }],
  });
});

test('the picture of a prize', () => {
  const place = (item: string) => ({
    id: 'p5',
    kind: 'items' as const,
    myChance: 1,
    reward: { items: [{ item }] },
  });
  // Coins come before gold in the order of currencyIcons, however small their amount. On the chip
  // wheel, place p5 has a fixed match item, the tomato: it replaces a shard, but not a prize that
  // is itself a match item, such as dope.
  const arts = [
    rewardArt({ gold: 100, cash: 5 }),
    rewardArt({ items: [{ item: 'powerup-003' }] }),
    offerArt('chip', place('shard_silver')),
    offerArt('chip', place('dope')),
    passRewardIcon({ kind: 'currency', currency: 'keys', amount: 1 }),
  ];
  // The slice takes off "icons/" (6 characters) and ".webp" (5).
  expect(arts.map(art => 'path' in art && art.path.slice(6, -5))).toEqual([
    'goods/coin',
    'matchitems/fakeball',
    'matchitems/tomato',
    'matchitems/dope',
    'boxes/key',
  ]);
});

// The place is matched by its id and its reward together. Here p8 holds a lucky bag by now, so no
// place matches and the picture comes from the reward that was won.
test('a look that was won for good shows as itself, though its place holds a box by then', () => {
  const [reward, box] = [{ items: [{ item: 'hair-129' }] }, { items: [{ item: 'luckybag', count: 1 }] }];
  const places = [{ id: 'p8', kind: 'pack' as const, myChance: 1, reward: box }];
  expect(wonArt('lucky', places, { place: 'p8', reward })).toEqual({ kind: 'item', id: 'hair-129' });
});

// The two gold parts merge into one tile of 150. With the trophy that makes seven tiles, so the
// keys, last in order, are dropped. The number in an item, shirt or box key is the part's index in
// the list.
test('a prize is six tiles at most, the trophy among them, things before money, and the best stands for all', () => {
  const gold: PrizePart = { kind: 'currency', currency: 'gold', amount: 75 };
  const parts: PrizePart[] = [
    { kind: 'currency', currency: 'keys', amount: 1 },
    { kind: 'box', colour: 'red' },
    gold,
    { kind: 'item', item: 'tomato', count: 3 },
    { kind: 'shirt', tier: 'legend' },
    gold,
    { kind: 'currency', currency: 'cash', amount: 5 },
  ];
  const tiles = boardPrizeTiles(parts, 1);
  expect(tiles.map(({ key, amount }) => key + (amount ? ` ${amount}` : ''))).toEqual([
    'trophy-1',
    'item-3 3',
    'shirt-4',
    'box-1',
    'gold 150',
    'cash 5',
  ]);
  expect(primaryPrize(tiles).primary?.key).toBe('shirt-4');
});

// Unlike the board's tiles, this list neither merges parts nor stops at six.
test("a league's list names every part of each prize, beside the trophies of the first three places", () => {
  for (const band of LEAGUES.flatMap(({ prizes }) => prizes)) {
    const trophies = band.places[1] <= 3 ? 1 : 0;
    expect(allPrizeTiles(band)).toHaveLength(trophies + band.parts.length);
  }
});

test('a mail is titled by its kind and told in its own words first', () => {
  // The first text registered under a key stays: neither this "welcome" nor the later "Too late"
  // is ever shown.
  registerMailTexts({ ...prizeMailTitles, welcome: () => 'Never' }, prizeMailBodies);
  registerMailTexts({ 'boards.prize': () => 'Too late' });
  const wordsOf = (title: string, more: Partial<Mail> = {}) => {
    const mail = { title, from: null, ...more } as Mail;
    return [mailTitle(mail), mailBody(mail)].map(stripIsolates);
  };
  // A blank English body counts as missing, so the plain body is used.
  expect(wordsOf('welcome', { titleEn: 'No', bodyEn: ' ', body: 'Hi' })).toEqual([
    'Welcome to the game!',
    'Hi',
  ]);
  // A title that is also the name of an inherited object property must not be taken for a
  // registered key. It is shown as it stands, with an empty body.
  expect(wordsOf('constructor')).toEqual(['constructor', '']);
  expect(
    wordsOf('boards.prize', {
      params: { board: 'league', place: 112, part: 'box', colour: 'red', inCollection: true },
    }),
  ).toEqual([
    'League: 112th place',
    'You finished 112th on the League board. Here is your prize. Your red box is in your Collection.',
  ]);
  expect([
    wordsOf('boards.prize', { params: { board: 'wincoin_week', place: 2 } })[0],
    wordsOf('league.seasonMail', { params: { season: 3, place: 1 } })[1],
    leagueName('league_3', fullLeagueName({ step: 3 })),
  ]).toEqual([
    'Win Coin: 2nd place',
    'You finished place 1 in Top Arena Season 3. Here is your prize!',
    'League #3 · Pro',
  ]);
  expect([leagueName('league_3'), leagueName('league_3', 'Gold League'), leagueName()]).toEqual([
    'League #3 · Pro',
    'Gold League',
    'League',
  ]);
  setLanguage('fa');
  registerMailTexts({ 'cup.treat': ({ cup }) => String(cup) });
  expect(wordsOf('cup.treat', { params: { cup: 'Night Cup' } })[0]).toBe('جام شب');
  expect(wordsOf('A gift for you')[0]).toBe('یک هدیه برای تو');
});

// The wallet is 500 − 120 = 380 short in both cases, but the used spin is reported first.
test('a used golden spin is said before a short wallet', () => {
  const view = { periodEndsAt: 9, price: { currency: 'cash', amount: 500 } } as const;
  const state = { now: 0, wallet: { gold: 0, cash: 120, chips: 0, coupons: 0 } };
  expect(chanceLockReason({ ...state, view })?.text).toBe('380 cash short.');
  expect(
    chanceLockReason({ ...state, view: { ...view, daily: { used: 1, limit: 1, nextAt: 1 } } })?.text,
  ).toBe('Used today. Back in 00:00:01.');
});

// Time that has run out reads as zero, and a part of a second rounds up: 59,200 ms is a full
// minute. The last row is 25 h 1 min 1 s, which only hmsText writes without days.
test.each([
  [-5, '00:00:00', '00:00:00', '0m 00s'],
  [59_200, '00:01:00', '00:01:00', '1m 00s'],
  [90_061_000, '25:01:01', '1 d 01:01', '1d 1h'],
])('%d ms left', (ms, ...texts) => {
  expect([hmsText(ms), boardCountdownText(ms), countdownText(ms)]).toEqual(texts);
});
