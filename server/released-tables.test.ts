import { expect, test } from 'vitest';
import { hashOf } from './frame/secrets.ts';
import { families } from './main.ts';

/**
 * Each family with the number of its table steps in version 1.0.7, and a hash of them. Nobody needs to add new steps here.
 * To hold those of a later release as well, raise the number: the test then names the hash.
 */
// biome-ignore format: a table
const released = [
  'answers/2/G_EAtd', 'periods/2/RxrCth', 'maintenance/1/cODh2b', 'players/2/iVySZO', 'ledger/3/xUfOXi',
  'counts/1/GXQG1S', 'devices/2/2i-K9_', 'accounts/2/DqXJsv', 'tries/1/Jl8toG', 'moving/4/DEjKgT',
  'residents/2/G-IUqF', 'blocks/1/45W95U', 'sanctions/1/yV5XZv', 'leagueSteps/1/6WkWv4', 'locker/2/OsvAwc',
  'shirts/2/GdBbwA', 'skinTones/1/PYUXpi', 'celebrations/1/xF8oho', 'booster/1/5UOvb4', 'collection/1/KaZCnS',
  'training/1/dICLlA', 'inbox/1/OAtcwg', 'trophies/1/U9fHYw', 'teams/4/zsmfdP', 'matches/3/E8XrPb',
  'standing/2/bazKZt', 'half fee/1/oTQS6R', 'tv/1/bakwot', 'daily/1/6POBNG', 'tasks/1/gD97rC',
  'achievements/2/HdwcLU', 'pass/3/v-uIW4', 'wheels/1/UAa8NZ', 'league/2/6H4iSZ', 'boards/2/xlo4UT',
  'cup/3/vNk-QY', 'champions/1/nrTg6_', 'knockout/2/l0mhIE', 'bets/1/-VbBNk', 'boss/1/uGb6xF',
  'legend/1/piDi-A', 'friends/1/IyIlo3', 'chat/1/9x_717', 'news/1/Nqa2vR', 'fun/1/R4vwZZ',
  'stadiums/1/gU_Zjd', 'operator/1/S8u-30',
];

/** Spaces don't matter. What a step does that is a function may change with the code that it uses, but not its place. */
const lineFor = (name: string, count: number) => {
  const steps = families.find(family => family.name === name)?.tables?.slice(0, count) ?? [];
  const texts = steps.map(step => (typeof step === 'string' ? step.replace(/\s/g, '') : 'a function'));
  return [name, count, hashOf(texts.join('\n')).slice(0, 6)].join('/');
};

test('released table steps stay as they are', () => {
  const lines = released.map(line => {
    const [name, count] = line.split('/');
    return lineFor(name, Number(count));
  });
  expect(
    lines.filter(line => !released.includes(line)),
    'These families have changed a table step that players’ servers have taken already and won’t take again. ' +
      'Put it back as it was, and add the change as a new step at the end of `tables`',
  ).toEqual([]);
});
