import { expect, test } from 'vitest';
import { useContentEngine } from '../../net/content/assets.ts';
import type { ContentEngine } from '../../net/content/downloads/engine.ts';
import type { LinkState, MatchLink } from '../../net/match/link.ts';
import { createMatchContent, pauseModeFor } from './match-downloads.ts';

test.each([
  ['match', 0, 0, 'all'],
  ['match', 1, 0, 'non-match'],
  ['match', 1, 1, 'all'],
  ['pairing', 0, 0, 'non-match'],
  ['lobby', 1, 1, 'non-match'],
  ['lobby', 0, 0, 'none'],
  [null, 0, 0, 'none'],
] as const)('on %s with %i links, %i in play, downloads pause: %s', (screen, open, inPlay, mode) => {
  expect(pauseModeFor(screen, { open, inPlay })).toBe(mode);
});

test('a match gets its packs before it begins, rests while it is kicked, and lets them go at its end', async () => {
  const log: unknown[] = [];
  const note = (name: string) => (value: unknown) => void log.push([name, value]);
  const nothing = () => () => {};
  useContentEngine({
    onProgress: nothing,
    onPackReady: nothing,
    onManifest: nothing,
    onPauseChange: nothing,
    protect: (_: string, packs: string[]) => void log.push(['protects', packs]),
    setPaused: note('pauses'),
    setKicking: note('kicks'),
    ensurePacks: async () => 'standIn',
  } as unknown as ContentEngine);

  let says = (_kind: string, _message: object) => {};
  let turns = (_: LinkState) => {};
  const link = {
    state: 'open',
    send: note('sends'),
    onAny: (listener: typeof says) => {
      says = listener;
      return () => {};
    },
    onLink: (listener: typeof turns) => {
      turns = listener;
      return () => {};
    },
  } as unknown as MatchLink;
  createMatchContent(() => 'match').follow(link);

  says('welcome', { packs: ['stadium.night'] });
  await expect.poll(() => log.at(-1)).toEqual(['sends', 'assetsReady']);
  expect(log).toContainEqual(['protects', ['stadium.night']]);
  log.length = 0;
  says('roundStart', {});
  says('runUp', {});
  turns('cut');
  says('roundResult', {});
  expect(log).toEqual([
    ['kicks', false],
    ['pauses', 'all'],
    ['kicks', true],
    ['pauses', 'all'],
    ['kicks', false],
    ['kicks', false],
    ['pauses', 'all'],
  ]);
  says('matchEnd', {});
  expect(log).toContainEqual(['protects', []]);
  useContentEngine(null);
});
