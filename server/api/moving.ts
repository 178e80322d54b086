import type { TokenReply } from '../../src/net/session.ts';
import { type Api, openSlowly } from '../calls.ts';
import { textField } from '../fields.ts';
import { nameFault } from '../names.ts';
import { refuse } from '../refusals.ts';
import { createAccount, findAccount, setRecovery } from '../state/accounts.ts';
import { addDevice } from '../state/devices.ts';
import { markMoved, type OldAccount, oldAccountOf, oldAccountOfCode } from '../state/old-accounts.ts';
import { createPlayer, findPlayer } from '../state/players.ts';
import { fitsSlowHash } from '../state/slow-hash.ts';
import { beginTry } from '../state/tries.ts';
import { newRecoveryCode } from './accounts.ts';

/** A code whose answer got lost still opens the same player for so long. */
const secondChanceMs = 10 * 60_000;

type Moved = TokenReply & { name: string; recovery: string };
type Recovery = Awaited<ReturnType<typeof newRecoveryCode>>;

const move = (old: OldAccount, { recovery, recoveryCode }: Recovery): Moved => {
  if (findAccount(old.username)) refuse('movedUsername');
  // Somebody here may be called the same by now: then he picks a new name, for free.
  const name = nameFault(old.name) === null ? old.name : undefined;
  const player = createPlayer({ name, nation: old.nation, xp: old.xp, gold: old.gold, cash: old.cash });
  createAccount({ player: player.id, username: old.username, password: old.password, recovery });
  markMoved(old.username, player.id);
  return { ...addDevice(player.id, null), name: player.name, recovery: recoveryCode };
};

export const moving: Api = {
  'POST /migrate/login': openSlowly(
    async ({ body, address }) => {
      const username = textField(body, 'username').trim().toLowerCase();
      const attempt = beginTry(`old ${username}`, address);
      const old = oldAccountOf(username);
      if (!(await fitsSlowHash(textField(body, 'password', { max: 512 }), old?.password)) || !old) {
        return refuse('badLogin');
      }
      attempt.right();
      return { username, recovery: await newRecoveryCode() };
    },
    (_, { username, recovery }) => {
      const old = oldAccountOf(username)!;
      return old.movedTo ? refuse('movedAlready') : move(old, recovery);
    },
  ),

  'POST /migrate/code': openSlowly(
    async ({ body }) => {
      const code = textField(body, 'code')
        .toUpperCase()
        .replace(/[^A-Z0-9]/g, '');
      if (!oldAccountOfCode(code)) refuse('moveCodeWrong');
      return { code, recovery: await newRecoveryCode() };
    },
    (_, { code, recovery }): Moved => {
      const old = oldAccountOfCode(code)!;
      const now = Date.now();
      if (old.movedTo) {
        if (old.movedAt === null || now - old.movedAt > secondChanceMs) return refuse('moveCodeUsed');
        setRecovery(old.movedTo, recovery.recovery);
        return {
          ...addDevice(old.movedTo, null),
          name: findPlayer(old.movedTo)!.name,
          recovery: recovery.recoveryCode,
        };
      }
      if (old.codeUntil !== null && old.codeUntil < now) refuse('moveCodeExpired');
      return move(old, recovery);
    },
  ),
};
