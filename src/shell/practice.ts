import type { Shell } from './context.ts';
import type { Screen } from './router.ts';

let practiceScreen: (() => Screen) | null = null;

/** Called at the start of the game, when the 3D world has loaded. */
export const setPracticeScreen = (makeScreen: () => Screen) => {
  practiceScreen = makeScreen;
};

/** Opens practice directly if it has loaded, as it needs neither the server nor the end of the Coach's lesson. */
export const openPractice = ({ router, nav }: Pick<Shell, 'router' | 'nav'>) => {
  if (practiceScreen) router.go(practiceScreen());
  else nav.open('modes');
};

/** Call it before any other match, as both would react to the same swipes and practice has its own stadium. */
export const endPractice = ({ router }: Pick<Shell, 'router'>) => router.close('practice');
