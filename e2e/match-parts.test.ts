import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import type { onlineResultView } from '../src/features/play/live/result/clash-card.ts';
import type { CardOptions, classicResultCard } from '../src/features/play/live/result/classic-card.ts';
import type { setResultOffers } from '../src/features/play/live/result/hooks.ts';
import type { MatchHud } from '../src/match/hud/hud.ts';
import type { VarFrame } from '../src/match/review/director.ts';
import type { VarHud } from '../src/match/review/var-hud.ts';
import type { MatchVerdict, PlayerMatchResult } from '../src/rules/match/results.ts';
import type { MatchMode } from '../src/rules/match/seats.ts';
import { openWorkshop, type Workshop } from '../tools/workshop/server.ts';

let workshop: Workshop;
let page: Page;

type Parts = {
  MatchHud: typeof MatchHud;
  VarHud: typeof VarHud;
  onlineResultView: typeof onlineResultView;
  classicResultCard: typeof classicResultCard;
  setResultOffers: typeof setResultOffers;
  hud: MatchHud;
  told: string[];
};
declare global {
  var parts: Parts;
}

beforeAll(async () => {
  workshop = await openWorkshop('match');
  page = await workshop.open('shell.html?scene=none', { width: 844, height: 390 });
  await page.addScriptTag({
    type: 'module',
    content: `
      import { MatchHud } from '/src/match/hud/hud.ts';
      import { VarHud } from '/src/match/review/var-hud.ts';
      import { onlineResultView } from '/src/features/play/live/result/clash-card.ts';
      import { classicResultCard } from '/src/features/play/live/result/classic-card.ts';
      import { setResultOffers } from '/src/features/play/live/result/hooks.ts';
      globalThis.parts = { MatchHud, VarHud, onlineResultView, classicResultCard, setResultOffers, told: [] };`,
  });
  await page.waitForFunction('window.parts');
});

afterAll(() => workshop?.close());

describe('the match HUD', () => {
  beforeEach(async () => {
    await page.evaluate(() => {
      parts.hud?.destroy();
      parts.told = [];
      parts.hud = new parts.MatchHud({
        onTimeUp: () => parts.told.push('time up'),
        onTurnOpen: role => parts.told.push(`${role} may begin`),
      });
      document.querySelector('.ui')!.append(parts.hud.el);
    });
  });
  const told = () => page.evaluate(() => parts.told);
  const rows = () =>
    page.evaluate(() =>
      [...document.querySelectorAll('.fh-marks')].map(row =>
        [...row.children].map(mark => mark.className.replace('fh-mark', '').trim() || mark.textContent),
      ),
    );

  test.each([
    {
      of: 'the first kick',
      mine: [],
      theirs: [],
      shown: [
        ['now', '2', '3', '4', '5'],
        ['1', '2', '3', '4', '5'],
      ],
    },
    {
      of: 'sudden death, of which only the last five kicks show',
      mine: [true, false, true, true, false, true],
      theirs: [true, true, true, false, false, true],
      shown: [
        ['goal', 'goal', 'miss', 'goal', 'now'],
        ['goal', 'miss', 'miss', 'goal', '7'],
      ],
    },
  ])('marks $of', async ({ mine, theirs, shown }) => {
    await page.evaluate(
      ([mine, theirs]) =>
        parts.hud.draw({
          score: {
            mine: { score: 4, marks: mine! },
            theirs: { score: 4, marks: theirs! },
            kicksEach: 5,
            next: 'mine',
          },
        }),
      [mine, theirs] as boolean[][],
    );
    expect(await rows()).toEqual(shown);
    const suddenDeath = await page.locator('.fh-side.me [data-sd]').count();
    expect(suddenDeath).toBe(Math.max(0, mine.length - 4));
  });

  test('opens a turn once, when its banner goes', async () => {
    await page.evaluate(() => {
      const { hud } = parts;
      const turn = { role: 'keeper', round: 2, suddenDeath: false } as const;
      hud.draw({ banner: null });
      hud.draw({ turn: { ...turn, open: false }, banner: 'Round 2' });
      parts.told.push(document.querySelector('.fh-turn-words')!.textContent);
      hud.draw({ turn: { ...turn, open: true }, banner: null });
      hud.draw({ turn: { ...turn, open: true }, banner: null });
      parts.told.push(document.querySelector('.fh-turn-words')!.textContent);
    });
    expect(await told()).toEqual(['Ready', 'keeper may begin', 'You keep']);
  });

  test('says once that the time is up', async () => {
    const startClock = () =>
      page.evaluate(() => parts.hud.draw({ clock: { endsAt: performance.now() + 80, totalMs: 80 } }));
    await startClock();
    await page.waitForFunction(() => parts.told.length > 0);
    await page.evaluate(() => {
      parts.hud.draw({ clock: { endsAt: performance.now() + 80, totalMs: 80 } });
      parts.hud.draw({ flying: true });
    });
    await page.waitForTimeout(300);
    expect(await told()).toEqual(['time up']);
  });

  test('never shows an outcome that was taken back', async () => {
    const shown = () => page.locator('.fh-band').isVisible();
    await page.evaluate(() => {
      parts.hud.draw({ outcome: { word: 'saved', good: false } });
      parts.hud.draw({ outcome: null });
    });
    await page.waitForTimeout(350);
    expect(await shown()).toBe(false);
    await page.evaluate(() => parts.hud.draw({ outcome: { word: 'post', good: false } }));
    await page.locator('.fh-band').waitFor();
    expect(await page.locator('.fh-band').innerText()).toBe('Post!');
  });

  test('shows what the players say also while the picture is split', async () => {
    const seen = await page.evaluate(async () => {
      parts.hud.el.classList.add('live-split');
      parts.hud.showEmoji('👍', true);
      await Promise.all(parts.hud.el.getAnimations({ subtree: true }).map(({ finished }) => finished));
      const inSight = (selector: string) =>
        document.querySelector(selector)!.checkVisibility({ opacityProperty: true });
      return { board: inSight('.fh-board'), bubble: inSight('.fh-bubble.me') };
    });
    expect(seen).toEqual({ board: false, bubble: true });
  });

  test('tells which of its controls lie over a place', async () => {
    const over = (x: number, y: number, size: number) =>
      page.evaluate(([x, y, size]) => parts.hud.overlaps(new DOMRect(x, y, size, size)), [x, y, size]);
    await page.evaluate(() =>
      parts.hud.draw({ turn: { role: 'shooter', round: 1, suddenDeath: false, open: false } }),
    );
    expect(await over(0, 0, 60)).toEqual(['board']);
    expect(await over(600, 0, 244)).toEqual(['pause', 'turn']);
    expect(await over(300, 200, 100)).toEqual([]);
    expect(await over(10, 10, 0)).toEqual([]);
  });
});

test('a review lets its verdict pop up once', async () => {
  const seen = await page.evaluate(async () => {
    const host = document.querySelector<HTMLElement>('.ui')!;
    const hud = new parts.VarHud(host);
    const atVar = { x: 0, y: 0, z: -0.2 };
    const check = { isGoal: true, clearanceCm: 3.2, tVar: 0.5, atVar, bouncedOut: false };
    const seen: string[] = [];
    host.addEventListener('animationstart', ({ animationName }) => {
      if (animationName === 'vh-stamp') seen.push(host.querySelector('.vh-pill')!.textContent);
    });
    for (const [beat, sceneMode] of [
      ['freeze-scan', 'var-replay'],
      ['verdict-reveal', 'var-replay'],
      ['wipe-out', 'var-replay'],
      ['wipe-out', 'live'],
    ]) {
      const verdictRevealed = beat !== 'freeze-scan';
      const frame = { beat, sceneMode, verdictRevealed, scanProgress: 1, letterbox: 1, wipeAlpha: 0 };
      hud.update({ ...frame, cameraPos: { x: 1 } } as VarFrame, check);
      for (let frames = 0; frames < 4; frames++) await new Promise(requestAnimationFrame);
    }
    hud.destroy();
    return seen;
  });
  expect(seen).toEqual(['VARGOAL+3.2 cm over']);
});

test('what a match between teams brought is laid out, and what comes later joins it', async () => {
  const mine: PlayerMatchResult = {
    result: 'win',
    counts: true,
    fee: 10,
    feeBack: 10,
    gold: 50,
    xp: 12,
    trophies: 5,
    cupPoints: 3,
    clashStars: 2,
    progress: { level: 7, xp: 130, levelStartXp: 100, nextLevelXp: 200 },
    levelUp: { from: 6, to: 7, gold: 0 },
  };
  const verdict: MatchVerdict = {
    matchId: 'm',
    you: 'home',
    mode: 'clash',
    stadium: 'park',
    score: { home: 3, away: 2 },
    counts: true,
    endReason: 'normal',
    perPlayer: { home: mine, away: { result: 'loss' } },
  };
  const seen = await page.evaluate(verdict => {
    const view = parts.onlineResultView({
      verdict,
      you: 'home',
      me: 'Ada',
      them: { id: '2', name: 'Otto' },
      marks: { home: [true], away: [false] },
      collect: async () => true,
      actions: [],
    });
    document.querySelector('.ui')!.append(view.el);
    view.addExtra({ clashGold: 30, xp: 99, ticketsLeft: 2 });
    view.addExtra({ clashGold: 30, achievements: [{ id: 'winner', step: 0 }] });
    const texts = (selector: string) =>
      [...view.el.querySelectorAll(selector)].map(({ textContent }) => textContent);
    return {
      gold: texts('.live-result-gold b, .live-result-gold .small:last-child'),
      tiles: texts('.live-result-tile').length,
      columns: view.el.querySelector<HTMLElement>('.live-result-tiles')!.style.gridTemplateColumns,
      rows: texts('.live-result-row'),
      level: texts('.live-result-levelup, .live-result-progress'),
    };
  }, verdict);
  expect(seen).toEqual({
    gold: ['+80', 'Duel prize +30'],
    tiles: 5,
    columns: 'repeat(4, 1fr)',
    rows: [
      'Entry fee −10',
      'Entry fee given back: 10',
      'League tickets left: 2',
      'Winner, step 1 reached: reward waitingCollect',
    ],
    level: ['Level up! 6 → 7', 'Level 730 / 100 XP to level 8'],
  });
  await page.getByRole('button', { name: 'Collect' }).click();
  await page.getByText('Winner, step 1: reward collected').waitFor();
  expect(await page.getByRole('button', { name: 'Collect' }).count()).toBe(0);
});

test('a new level lies over the result but not over the rematch and its price, and going back closes it', async () => {
  await page.evaluate(() => {
    const progress = { level: 7, xp: 130, levelStartXp: 100, nextLevelXp: 200 };
    const mine = { result: 'win', counts: true, xp: 12, progress, levelUp: { from: 6, to: 7, gold: 60 } };
    const seat = { id: null, name: 'Otto' };
    const card = parts.classicResultCard({
      verdict: { mode: 'league', perPlayer: { home: mine, away: { result: 'loss' } } },
      you: 'home',
      me: seat,
      them: seat,
      rival: seat,
      leave: { word: 'Locker Room', icon: 'shirt', onTap() {} },
      rematch: { serverNow: () => 0, send() {} },
    } as unknown as CardOptions);
    document.querySelector('.ui')!.append(card.el);
    const want = { home: false, away: false };
    card.rematch({ want, until: 9000, stake: 1, fee: 0, ticket: true, revenge: false });
  });
  await page.locator('.cr-lu').waitFor();
  await page.getByRole('button', { name: /Rematch.*1 ticket/ }).click();
  await page.getByText('Waiting for Otto').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('.cr-lu').waitFor({ state: 'detached' });
  await page.locator('.cr-online').evaluate(result => result.remove());
});

/** The least that a match brings, and then the most for each mode. */
const losses: { mode: MatchMode; brings: Partial<PlayerMatchResult>; rematch?: true }[] = [
  { mode: 'normal', brings: { tasksDone: [] }, rematch: true },
  { mode: 'normal', brings: { rewardCut: { reason: 'samePair', share: 0 } }, rematch: true },
  { mode: 'league', brings: { trophies: 0, groupPlace: { before: 20, after: 20 }, ticketsLeft: 9 } },
  {
    mode: 'cup',
    brings: {
      rewardCut: { reason: 'samePair', share: 0 },
      noCupPoints: 'sameOpponent',
      cupTicketsLeft: 14,
    },
  },
  { mode: 'cup', brings: { cupPoints: -10, cupPlace: 1204, cupTicketsLeft: 14 } },
];

const phones = [
  { width: 740, height: 360 },
  { width: 915, height: 412 },
];
const cases = losses.flatMap(loss => phones.map(phone => ({ ...loss, phone })));

test.each(cases)(
  'after a lost $mode match a phone shows rewards, prices and buttons at once',
  async ({ phone, ...loss }) => {
    await page.setViewportSize(phone);
    const mine: PlayerMatchResult = {
      result: 'loss',
      counts: true,
      xp: 50,
      progress: { level: 9, xp: 130, levelStartXp: 100, nextLevelXp: 200 },
      streak: { before: 2, after: 0 },
      tasksDone: ['goals'],
      ...loss.brings,
    };
    const verdict: MatchVerdict = {
      matchId: 'm',
      you: 'home',
      mode: loss.mode,
      stadium: 'park',
      score: { home: 2, away: 4 },
      counts: true,
      endReason: 'normal',
      perPlayer: { home: mine, away: { result: 'win' } },
    };
    const seen = await page.evaluate(
      async ([verdict, rematch]) => {
        const pack = { art: '', name: 'Power-up Pack 1', count: 5, price: { gold: 14 }, onBuy() {} };
        parts.setResultOffers(async () => [pack, pack, pack]);
        const seat = { id: '2', name: 'Otto', streak: 2 };
        const card = parts.classicResultCard({
          verdict,
          you: 'home',
          me: seat,
          them: seat,
          rival: seat,
          leave: { word: 'Locker Room', icon: 'shirt', onTap() {} },
          rematch: { serverNow: () => 0 },
        } as unknown as CardOptions);
        document.querySelector('.ui')!.append(card.el);
        if (rematch)
          card.rematch({
            want: { home: false, away: true },
            until: 9000,
            stake: 2,
            fee: 100,
            ticket: false,
            onlyEntryBack: true,
            revenge: false,
          });
        while (!card.el.querySelector('.cr-pack')) await new Promise(requestAnimationFrame);
        await document.fonts.ready;
        for (const animation of card.el.getAnimations({ subtree: true }))
          if (animation.timeline === document.timeline) animation.finish();
        /** Whether its lower edge can be touched. */
        const isWhole = (part: Element) => {
          const { left, width, bottom } = part.getBoundingClientRect();
          return part.contains(document.elementFromPoint(left + width / 2, bottom - 3));
        };
        const seen = Object.fromEntries(
          ['.cr-rewards .cr-row', '.cr-pack button', '.cr-actions button'].map(each => [
            each,
            [...card.el.querySelectorAll(each)].map(isWhole),
          ]),
        );
        const brought = card.el.querySelector('.cr-brought')!;
        const fades = brought.scrollHeight > brought.clientHeight;
        const hasNotes = card.el.querySelector('.cr-also')!.hasChildNodes();
        card.destroy();
        card.el.remove();
        return { ...seen, fadesWithoutNotes: fades && !hasNotes };
      },
      [verdict, loss.rematch] as const,
    );
    const pays = mine.trophies ?? mine.cupPoints;
    expect(seen).toEqual({
      '.cr-rewards .cr-row': Array(pays === undefined ? 2 : 3).fill(true),
      '.cr-pack button': [true, true, true],
      '.cr-actions button': loss.rematch ? [true, true] : [true],
      fadesWithoutNotes: false,
    });
  },
);
