import type { MeRecord, StatusRecord } from '../../src/net/session.ts';
import { type Api, open } from '../calls.ts';
import { optionalField, textField } from '../fields.ts';
import { minClient } from '../http.ts';
import { progressOf } from '../levels.ts';
import { countGuest } from '../limits.ts';
import { refuse } from '../refusals.ts';
import { settings } from '../settings.ts';
import { accountOf } from '../state/accounts.ts';
import { addDevice, tokenForSecret } from '../state/devices.ts';
import { anyOldAccount } from '../state/old-accounts.ts';
import { createPlayer, type Player } from '../state/players.ts';

const statusOf = (): StatusRecord => ({
  serverTime: Date.now(),
  maintenance: { on: false },
  minClient,
  flags: { eventLog: { on: true }, woodworkVar: { on: true } },
  config: { ...settings, migrate: { on: anyOldAccount() } },
});

export const meOf = (player: Player): MeRecord => {
  const account = accountOf(player.id);
  const progress = progressOf(player.xp);
  return {
    id: player.id,
    name: player.name,
    nation: player.nation,
    level: progress.level,
    ...(account && { account: { username: account.username } }),
    nameFree: player.nameFree,
    ...(player.nameChangeAt !== null && { nameChangeAt: player.nameChangeAt }),
    friendRequests: 0,
    wallet: player.wallet,
    progress,
    tutorial: { locked: player.coachLocked, reward: { gold: settings.coach.gold } },
  };
};

export const session: Api = {
  'GET /status': open(statusOf),

  'GET /me': ({ player }) => meOf(player),

  'POST /guest': open(({ body, address }) => {
    const secret = optionalField(body, 'secret', () => textField(body, 'secret'));
    if (secret) return tokenForSecret(secret) ?? refuse('badSecret');
    // It names the installation, which may log out and come back: each time as a new guest.
    textField(body, 'device', { min: 4, max: 200 });
    countGuest(address);
    return addDevice(createPlayer({}).id, null);
  }),
};
