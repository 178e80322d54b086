import { storedForTab } from '../base/stored.ts';
import { wait } from '../base/wait.ts';
import { reloadPage } from '../ui/back.ts';
import type { Shell } from './context.ts';
import type { Screen } from './router.ts';

const practiceAtTitle = storedForTab('penalty.practiceAtTitle');

let practiceScreen: (() => Screen) | null = null;
let screenArrived: () => void = () => {};
const arrival = new Promise<void>(resolve => {
  screenArrived = resolve;
});

/** Start-up hands over the practice screen once the 3D world is there. */
export const setPracticeScreen = (makeScreen: () => Screen) => {
  practiceScreen = makeScreen;
  screenArrived();
};

/** Practice needs neither a server nor the Coach's leave, so it doesn't go through `nav` when it can go direct. */
export const openPractice = ({ router, nav }: Pick<Shell, 'router' | 'nav'>) => {
  if (practiceScreen) router.go(practiceScreen());
  else nav.open('modes');
};

/** Resolves when practice can open, or when it is no use waiting any longer. */
export const practiceReady = (longestMs: number) => Promise.race([arrival, wait(longestMs)]);

/** Starts the page afresh and goes straight to practice. */
export const restartIntoPractice = () => {
  practiceAtTitle.set('1');
  reloadPage();
};

/** Whether the page was reloaded for practice; says so once. */
export const takePracticeAtTitle = (): boolean => {
  const wanted = practiceAtTitle.get() === '1';
  practiceAtTitle.remove();
  return wanted;
};
