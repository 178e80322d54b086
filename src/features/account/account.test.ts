import { expect, test, vi } from 'vitest';
import { ApiError } from '../../net/api.ts';
import { priceOf } from '../../ui/widgets/prices.ts';
import { firstRunProblem } from '../arrival/first-run/rules.ts';
import { watchLostAccount } from '../settings/lost-account.ts';
import { delayedCheck } from './delayed-check.ts';
import { countryChoices, nameProblemText, nameRules, regionFromLanguages } from './names.ts';
import {
  changeCosts,
  nameChangeNote,
  type ProfileChanges,
  priceOfChanges,
  profileChanges,
} from './profile.ts';

test('name rules come from the server, with sound defaults', () => {
  const status = (nameChange: object) => ({ config: { nameChange } });
  expect(nameRules(null)).toEqual({ min: 3, max: 20 });
  expect(nameRules(status({ min: 0, max: 'many' }))).toEqual({ min: 3, max: 20 });
  expect(nameProblemText('badName', status({ min: 4, max: 16.9 }))).toContain('Use 4 to 16 letters');
});

test.each([
  [['fa-IR', 'en-US'], 'asia'],
  [['en', 'en-GB'], 'europe'],
  [['zh-Hant-TW'], 'asia'],
  [['pt_BR'], 'southAmerica'],
  [['en'], 'asia'],
])('%j starts in %s', (languages, region) => {
  expect(regionFromLanguages(languages)).toBe(region);
});

test('a typed country is looked for all over the world', () => {
  expect(countryChoices('asia', ' ')).not.toContain('se');
  expect(countryChoices('asia', 'swed')).toEqual(['se']);
});

test('only what changed is saved', () => {
  const me = { name: 'Ana', nation: 'br' };
  expect(profileChanges(me, ' Ana ', 'br')).toBeNull();
  expect(profileChanges(me, '', 'pt')).toEqual({ nation: 'pt' });
  expect(profileChanges(me, 'Bea', null)).toEqual({ name: 'Bea' });
});

test('the price of a new name is told before it is due', () => {
  const status = { config: { nameChange: { cost: 50, currency: 'cash' }, nationChange: { cost: 0 } } };
  expect(changeCosts(status, { nameFree: true, nation: null })).toEqual({ name: 'free', country: 'free' });
  expect(changeCosts(status, { nation: 'se' }).name).toMatch(/50/);
  const price = (me: { nameFree?: boolean; nation: string }, changes: ProfileChanges) =>
    priceOf(priceOfChanges(status, me, changes));
  expect(price({ nation: 'se' }, { name: 'Bea', nation: 'pt' })).toEqual({ money: 'cash', amount: 50 });
  expect(price({ nation: 'se', nameFree: true }, { name: 'Bea' })).toBeNull();
  expect(nameChangeNote({ nameChangeAt: 2 * 86_400_000 }, 0)).toContain('2 days');
  expect(nameChangeNote(null, 0)).toMatch(/^No connection/);
});

test('a new player needs a sound name and a country', () => {
  expect(firstRunProblem(' ', { kind: 'free' }, 'se')).toBe('Pick a name first.');
  expect(firstRunProblem('Ana', { kind: 'bad', why: 'Taken.' }, 'se')).toBe('Taken.');
  expect(firstRunProblem('Ana', { kind: 'checking' }, null)).toBe('Pick your country.');
  expect(firstRunProblem('Ana', { kind: 'unknown' }, 'se')).toBeNull();
});

test('a lost answer makes no second player, also when the page was opened anew', async () => {
  const sent: unknown[] = [];
  let ids = 0;
  const outcomes = [
    new ApiError(0, { error: 'timeout' }),
    new ApiError(0, { error: 'noNetwork' }),
    new ApiError(409, { error: 'taken' }),
    null,
    null,
  ];
  let text: string | null = null;
  vi.stubGlobal('localStorage', {
    getItem: () => text,
    setItem: (_: string, next: string) => void (text = next),
    removeItem: () => void (text = null),
  });
  const api = {
    newRequestId: () => `id ${++ids}`,
    async call<Answer>(_: string, { body }: { body?: object } = {}) {
      sent.push((body as { requestId: string }).requestId);
      const failure = outcomes.shift();
      if (failure) throw failure;
      return {} as Answer;
    },
  };
  for (let page = 0; page < 5; page++) {
    vi.resetModules();
    const { startPlayer } = await import('../arrival/first-run/start.ts');
    await startPlayer(api, { name: 'Ana', nation: 'br', body: 'girl' }).catch(() => {});
  }
  expect(sent).toEqual(['id 1', 'id 1', 'id 1', 'id 2', 'id 2']);
});

test('fast typing asks once, and a late answer to an old name is dropped', async () => {
  vi.useFakeTimers();
  const asked: string[] = [];
  const told: unknown[] = [];
  const check = delayedCheck(async name => {
    asked.push(name);
    await new Promise(resolve => setTimeout(resolve, name === 'Ana' ? 1000 : 10));
    return name;
  });
  const type = async (name: string, pauseMs: number) => {
    check.start(name, answer => told.push(answer));
    await vi.advanceTimersByTimeAsync(pauseMs);
  };
  await type('A', 100);
  await type('An', 100);
  await type('Ana', 500);
  await type('Anabel', 2000);
  expect([asked, told]).toEqual([['Ana', 'Anabel'], ['Anabel']]);
  vi.useRealTimers();
});

test('a player who lost their account without their doing is told once', () => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  });
  let change: Parameters<Parameters<typeof watchLostAccount>[0]['onChange']>[0] = () => {};
  let secret = true;
  let savedGuests: { id: string }[] = [];
  const told: string[] = [];
  const start = () =>
    watchLostAccount({
      onChange(listener) {
        change = listener;
        return () => {};
      },
      hasSecret: () => secret,
      savedGuests: () => savedGuests,
      tell: user => told.push(user),
    });
  const registered = { id: '1', name: 'Ana', level: 3, nation: null, account: { username: 'ana' } };
  const guest = { id: '2', name: 'Guest', level: 1, nation: null };

  start();
  change(registered);
  start();
  change(guest);
  change(guest);
  expect(told).toEqual(['ana']);

  savedGuests = [{ id: 'unknown-1' }];
  change(registered);
  savedGuests = [];
  change(guest); // The player has chosen the guest.
  expect(told).toEqual(['ana']);

  change(registered);
  secret = false;
  change(null);
  change(guest);
  expect(told).toEqual(['ana']);
});
