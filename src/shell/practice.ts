import { storedForTab } from '../base/stored.ts';
import { within } from '../base/wait.ts';
import { reloadPage } from '../ui/layers/back.ts';
import type { Shell } from './context.ts';
import type { Screen } from './router.ts';

const practiceAtTitle = storedForTab('penalty.practiceAtTitle');

let practiceScreen: (() => Screen) | null = null;
let screenArrived: () => void = () => {};
const arrival = new Promise<void>(resolve => {
  screenArrived = resolve;
});

/** Called at the start of the game, when the 3D world has loaded. */
export const setPracticeScreen = (makeScreen: () => Screen) => {
  practiceScreen = makeScreen;
  screenArrived();
};

/** Opens practice directly if it has loaded, as it needs neither the server nor the end of the Coach's lesson. */
export const openPractice = ({ router, nav }: Pick<Shell, 'router' | 'nav'>) => {
  if (practiceScreen) router.go(practiceScreen());
  else nav.open('modes');
};

/** Call it before any other match, as both would react to the same swipes and practice has its own stadium. */
export const endPractice = ({ router }: Pick<Shell, 'router'>) => router.close('practice');

/** Resolves when practice can be opened, or at the latest after the given time. */
export const practiceReady = (longestMs: number) => within(longestMs, arrival);

/** Reloads the page and opens practice. */
export const restartIntoPractice = () => {
  practiceAtTitle.set('1');
  reloadPage();
};

/** Whether the page was reloaded to open practice. Returns true only once. */
export const takePracticeAtTitle = (): boolean => {
  const wanted = practiceAtTitle.get() === '1';
  practiceAtTitle.remove();
  return wanted;
};
