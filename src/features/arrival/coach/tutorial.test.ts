/*
 * Runs startTutorial with a real nav but a stubbed document, session and router, and checks whom a
 * newcomer may challenge and when the Coach's page closes. The backend answers null, so the lock
 * comes from the session's record or, without one, from the lock remembered earlier.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../../../base/signal.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import type { AppContext } from '../../../shell/context.ts';
import { createNav } from '../../../shell/nav.ts';
import { startTutorial } from './tutorial.ts';

// Vitest lifts these mocks above the imports, so tutorial.ts gets them in place of the real
// screens.
vi.mock('./coach-screen.ts', () => ({}));
vi.mock('./lesson.ts', () => ({ isCoachMatchShown: () => false }));
vi.mock('./task-arrow.ts', () => ({ lobbyTaskArrow: () => ({ sync() {}, remove() {} }) }));

afterEach(() => vi.unstubAllGlobals());

const pupil = { id: 'A', tutorial: { locked: true, reward: { gold: 100 } } } as MeRecord;

/** A newcomer before the Coach's page, who is signed in. */
const meetCoach = () => {
  vi.stubGlobal('document', { documentElement: { classList: { toggle() {}, remove() {} } } });
  const nav = createNav();
  const changed = createSignal<[MeRecord | null]>();
  const session = { me: null as MeRecord | null, onChange: changed.on };
  const router = { current: 'lobby', back: vi.fn(), onChange: () => () => {} };
  const game = { nav, session, router } as unknown as AppContext;
  const search = vi.fn();
  nav.attach(game);
  nav.register('pairing', (_, request) => search(request));
  const backend = { get: async () => null };
  const tutorial = startTutorial(game, { backend, layer: {} as HTMLElement });
  const become = (me: MeRecord | null) => {
    session.me = me;
    changed.tell(me);
  };
  // The record has to arrive before a test takes it away: this is what makes the tutorial remember
  // the lock.
  become(pupil);
  router.current = 'coach';
  return { tutorial, become, search, router };
};

test('a newcomer who has lost the line still challenges the Coach, and nobody else', () => {
  const { tutorial, become, search } = meetCoach();
  // With neither a server state nor a record, held falls back on the remembered lock, so play
  // still asks for mode 'coach'.
  become(null);
  tutorial.play();
  expect(search).toHaveBeenCalledWith({ stadium: 'park', mode: 'coach' });
  // Stopping also clears the remembered lock, which would otherwise reach the next test.
  tutorial.stop();
});

test('the Coach’s page closes once the Coach is beaten', () => {
  const { tutorial, become, router } = meetCoach();
  // A fresh record that is still locked must leave the page open; only the unlocked one below may
  // close it.
  become({ ...pupil });
  expect(router.back).not.toHaveBeenCalled();
  become({ ...pupil, tutorial: { locked: false, reward: { gold: 100 } } });
  expect(router.back).toHaveBeenCalledOnce();
  tutorial.stop();
});
