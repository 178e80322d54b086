import { type MovedAccount, normaliseUsername } from '../../src/rules/people/accounts.ts';
import { slowly } from '../frame/calls.ts';
import { now } from '../frame/clock.ts';
import type { Family } from '../frame/family.ts';
import { read, text } from '../frame/fields.ts';
import { happened } from '../frame/happenings.ts';
import { noneAhead } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { newRecoveryCode } from './account-calls.ts';
import { createAccount, findAccount, setRecovery } from './accounts.ts';
import { addDevice } from './devices.ts';
import { nameFault } from './names.ts';
import {
  anyOldAccount,
  markMoved,
  type OldAccount,
  oldAccountOf,
  oldAccountOfCode,
  oldAccountTables,
  plainMoveCode,
} from './old-accounts.ts';
import { createPlayer, playerOf } from './players.ts';
import { fitsSlowHash } from './slow-hash.ts';
import { beginTry } from './tries.ts';

/** A code whose answer got lost still opens the same player for so long. */
const secondChanceMs = 10 * 60_000;

type Recovery = Awaited<ReturnType<typeof newRecoveryCode>>;

const move = (old: OldAccount, { recovery, recoveryCode }: Recovery): MovedAccount => {
  if (findAccount(old.username)) refuse('movedUsername');
  // Somebody here may be called the same by now: then the player picks a new name, for free.
  const name = nameFault(old.name) === null ? old.name : undefined;
  const player = createPlayer({
    name,
    nation: old.nation,
    money: { xp: old.xp, gold: old.gold, cash: old.cash },
  });
  createAccount({ player: player.id, username: old.username, password: old.password, recovery });
  markMoved(old.username, player.id);
  happened('accountMoved', { player: player.id, items: old.items, team: old.team });
  return { ...addDevice(player.id, null), name: player.name, recovery: recoveryCode };
};

export const moving: Family = {
  name: 'moving',
  tables: oldAccountTables,
  starts: () => noneAhead('old_accounts', 'moved_at'),
  status: () => ({ config: { migrate: { on: anyOldAccount() } } }),
  calls: {
    'POST /migrate/login': slowly(
      async ({ body, address }) => {
        const typed = read(body, { username: text(), password: text({ max: 512 }) });
        const username = normaliseUsername(typed.username);
        const attempt = beginTry('oldPassword', username, address);
        const old = oldAccountOf(username);
        if (!(await fitsSlowHash(typed.password, address, old?.password)) || !old) {
          return refuse('badLogin');
        }
        attempt.right();
        return { username, recovery: await newRecoveryCode(address) };
      },
      (_, { username, recovery }) => {
        const old = oldAccountOf(username)!;
        return old.movedTo ? refuse('movedAlready') : move(old, recovery);
      },
    ),

    'POST /migrate/code': slowly(
      async ({ body, address }) => {
        const code = plainMoveCode(read(body, { code: text() }).code);
        if (!oldAccountOfCode(code)) refuse('moveCodeWrong');
        return { code, recovery: await newRecoveryCode(address) };
      },
      (_, { code, recovery }): MovedAccount => {
        const old = oldAccountOfCode(code)!;
        if (old.movedTo) {
          if (old.movedAt === null || now() - old.movedAt > secondChanceMs) return refuse('moveCodeUsed');
          setRecovery(old.movedTo, recovery.recovery);
          return {
            ...addDevice(old.movedTo, null),
            name: playerOf(old.movedTo).name,
            recovery: recovery.recoveryCode,
          };
        }
        if (old.codeUntil !== null && old.codeUntil < now()) refuse('moveCodeExpired');
        return move(old, recovery);
      },
    ),
  },
};
