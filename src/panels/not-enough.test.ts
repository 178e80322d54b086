/*
 * Checks that `notEnough`, called while the session has no player, opens no dialog and shows
 * exactly one toast.
 */
import { expect, test, vi } from 'vitest';
import { session } from '../net/session.ts';
import { dialog } from '../ui/layers/modals.ts';
import { toast } from '../ui/notices/notices.ts';
import { notEnough } from './not-enough.ts';

// Vitest moves these mocks above the imports, so `not-enough.ts` already receives the fakes when
// it loads.
vi.mock('../ui/layers/modals.ts', () => ({ dialog: vi.fn() }));
vi.mock('../ui/notices/notices.ts', () => ({ toast: vi.fn() }));

test('a player without a connection isn’t told that their wallet is empty', async () => {
  vi.spyOn(session, 'start').mockResolvedValue(null);
  await notEnough({ money: 'cash', need: 64, have: 0 });
  expect(dialog).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledOnce();
});
