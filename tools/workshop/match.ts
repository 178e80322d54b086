// The game itself, taken to any moment of a match against a robot: `match.html?lang=fa`, then from the page
//   await moments.robots()                 the choice of a robot
//   await moments.match('hard')            its match, ready for the first shot
//   await moments.shoot('save')            a scripted kick by its name in kick-scenes.ts
//   moments.end('10 10 10')                the rest of the match: a kick each, you first, 1 for a goal
const asked = new URLSearchParams(location.search);
localStorage.setItem(
  'penalty.prefs',
  JSON.stringify({ pointersDone: true, language: asked.get('lang') === 'fa' ? 'fa' : 'en' }),
);
await import('../../src/main.ts');

import { practiceMatchScreen } from '../../src/features/play/practice/match-screen.ts';
import type { AppContext } from '../../src/shell/context.ts';
import { nav } from '../../src/shell/nav.ts';
import { stadiumChoice } from '../../src/world/stadium/choice/choice.ts';
import { findKick, scenes } from './kick-scenes.ts';

const until = async <Value>(look: () => Value): Promise<NonNullable<Value>> => {
  for (;;) {
    const found = look();
    if (found) return found;
    await new Promise(requestAnimationFrame);
  }
};

let game: AppContext | undefined;
await until(() => nav.has('modes'));
// Only features are handed the game, so this takes the name of one.
nav.register('trophies', (context: AppContext) => {
  game = context;
});
const {
  router,
  prefs,
  practice: scene,
} = await until(() => {
  nav.open('trophies');
  return game;
});
document.querySelector('.live-splash')?.remove();

const moments = {
  async robots() {
    router.home();
    nav.open('modes');
    await until(() => router.current === 'practice');
  },
  async match(robot: typeof prefs.difficulty = 'medium') {
    await moments.robots();
    await stadiumChoice.settled();
    prefs.difficulty = robot;
    router.go(practiceMatchScreen(game!));
    await until(() => !document.querySelector('.pv-cover'));
    // Figures stay hidden until they are dressed.
    await until(() => scene.keeper.group.visible && scene.kicker.group.visible);
    await until(() => scene.waitingForYou);
  },
  shoot(name: string) {
    const kick = findKick(scenes[name]!, innerWidth / innerHeight);
    kick.shoot(scene);
    return kick.about;
  },
  end(kicks: string) {
    for (const kick of kicks.replaceAll(' ', '')) scene.events.done(kick === '1' ? 'goal' : 'saved');
  },
};
Object.assign(globalThis, { moments, done: true });
