/*
 * Checks that a room's download which is already there when the classic stadium has gone up gets
 * shown without another event.
 */
import { expect, test, vi } from 'vitest';
import type { Shell } from '../../../shell/context.ts';
import { lookOf } from '../looks.ts';
import { stadiumChoice } from './choice.ts';
import { setStadiumLoader } from './current.ts';
import { followLobbyStadium } from './follow-lobby.ts';
import type { StadiumSwitcher } from './switcher.ts';

test('a stadium that arrives while the classic one is put up for it is shown right after', async () => {
  const retry = vi.fn();
  const switcher = { shown: lookOf('classic'), standingIn: null as object | null, retry };
  stadiumChoice.start(switcher as unknown as StadiumSwitcher);
  // Keeps the switch to the room open, so that the test decides when the classic stadium is up.
  const classicIsUp = Promise.withResolvers<void>();
  setStadiumLoader(() => classicIsUp.promise);

  const shell = {
    prefs: { stadium: 'top' },
    session: { state: 'ready' },
    router: { current: 'lobby', onChange() {} },
    nav: { onLobby() {}, onSession() {} },
  };
  followLobbyStadium(shell as unknown as Shell, async () => {});
  expect(retry).not.toHaveBeenCalled();

  switcher.standingIn = lookOf('toparena');
  classicIsUp.resolve();
  await vi.waitFor(() => expect(retry).toHaveBeenCalledOnce());
});
