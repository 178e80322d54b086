import { type Cleanups, createCleanups } from '../../../base/cleanups.ts';
import type { Shell } from '../../../shell/context.ts';
import { openPractice } from '../../../shell/practice.ts';
import { onBack } from '../../../ui/index.ts';
import { askNewPlayer } from '../first-run/ask.ts';
import { needsFirstRun } from '../first-run/rules.ts';
import { connectFailedPanel, connectingPanel, connectSession } from './connection.ts';

type WayIn = {
  shell: Shell;
  /** Settles when everything that "Play" needs has loaded, or has failed to. */
  joined: Promise<unknown>;
  /** Shows a panel over the title; null takes it away. */
  cover(panel: HTMLElement | null): void;
  leave(): void;
  /** Those of the title. */
  cleanups: Cleanups;
};

/**
 * Makes what the Play button does: it waits for the rest of the game, asks a new player who they are, connects to
 * the server, and leaves the title.
 */
export const wayIn = ({ shell, joined, cover, leave, cleanups }: WayIn) => {
  const { session } = shell;
  /** Ends when the player goes back from what they are waiting for. */
  let attempt = createCleanups();
  let hasJoined = false;
  let hasLeft = false;

  const enter = () => {
    attempt.run();
    hasLeft = true;
    leave();
  };

  const giveUp = () => {
    attempt.run();
    cover(null);
  };

  /** Shows the connecting panel until `work` is done. Gives null when the player has gone back meanwhile. */
  const waitFor = async <Result>(work: Promise<Result>) => {
    attempt.run();
    const mine = createCleanups();
    attempt = mine;
    const panel = connectingPanel(giveUp);
    mine.add(panel.stop, onBack(giveUp));
    cover(panel.el);
    const result = await work;
    panel.stop();
    return mine.done ? null : result;
  };

  const connect = async () => {
    const result = await waitFor(connectSession(session));
    if (!result) return;
    if (result.ok) return enter();
    if (needsFirstRun(session)) {
      giveUp();
      return play();
    }
    cover(connectFailedPanel(result.words, { onBack: giveUp, onRetry: play, onPractice: practise }));
  };

  const practise = () => {
    giveUp();
    openPractice(shell);
  };

  const play = async (): Promise<void> => {
    if (hasLeft || cleanups.done) return;
    if (!hasJoined) {
      if (!(await waitFor(Promise.allSettled([joined])))) return;
      giveUp(); // Shows the title again. If loading failed, it says so in place of the Play button.
      if (!hasJoined) return;
    }
    if (session.state === 'ready') return enter();
    if (!needsFirstRun(session)) return connect();
    if ((await askNewPlayer(shell)) === 'ready') return play();
  };

  joined.then(
    () => {
      hasJoined = true;
    },
    () => {}, // The title tells.
  );
  cleanups.add(() => attempt.run());
  return play;
};
