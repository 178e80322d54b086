import { dressPractice } from '../../../match/practice/outfits.ts';
import type { AppContext } from '../../../shell/context.ts';
import { nav } from '../../../shell/nav.ts';
import { setPracticeScreen } from '../../../shell/practice.ts';
import { practiceRobotsScreen } from './robots-screen.ts';

/** Penalties against a robot, wholly on the device: open from the title on, with or without a server. */
export const wirePractice = (game: AppContext) => {
  nav.register('modes', () => game.router.go(practiceRobotsScreen(game)));
  dressPractice(game.practice, game);
  setPracticeScreen(() => practiceRobotsScreen(game));
};
