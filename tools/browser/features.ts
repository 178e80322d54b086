import type { FeatureName, OpenArgs, PlainFeature } from '../../src/shell/feature-names.ts';
import type { Game } from './driver.ts';

/** Runs in the page. It is a text, so that no build tool rewrites its `import`. */
const findNav = `(async () => {
  for (const { name } of performance.getEntriesByType('resource')) {
    if (!name.endsWith('.js') || !(await (await fetch(name)).text()).includes('sessionStarted(')) continue;
    const nav = Object.values(await import(name)).find(value => Object.hasOwn(Object(value), 'sessionStarted'));
    if (nav) return nav;
  }
  throw new Error('No script of the page exports nav.');
})()`;

/** Opens a feature of the built game by its name, without the taps that lead there. */
export const openFeature = <Name extends FeatureName>(
  { page }: Game,
  name: Name,
  ...[args]: OpenArgs<Name>
) =>
  page.evaluate(`(window.foundNav ??= ${findNav}).then(nav => nav.open('${name}', ${JSON.stringify(args)}))`);

/** The game's main screens by area. null is where the page stands: on the title, or in the lobby. */
export const mainScreens: Record<string, (PlainFeature | null)[]> = {
  title: [null],
  lobby: [null, null, null, 'stadiums', 'walk', 'coach'],
  play: ['play', 'play', 'modes', 'itemLoadout', 'hudLayout'],
  practice: ['modes'],
  locker: ['locker', 'locker', 'shop', 'shop', 'market', 'shirt', 'celebrations'],
  progress: ['pass', 'tasks', 'wheel', 'daily', 'achievements', 'training', 'inbox', 'bank'],
  competitions: ['ranks', 'league', 'cup', 'champions', 'knockout', 'bet', 'boss', 'legend'],
  social: ['friends', 'chat', 'profile', 'news', 'matches', 'trophies', 'team', 'team', 'teamFind'],
  tv: ['tv'],
  settings: ['settings', 'account', 'accountForms'],
};
