import type { TokenReply } from '../../src/net/session.ts';
import { type Api, type Ask, type OpenAsk, openSlowly, slowly } from '../calls.ts';
import { type Fields, optionalField, textField } from '../fields.ts';
import { holdsForbiddenWord } from '../names.ts';
import { refuse } from '../refusals.ts';
import { settings } from '../settings.ts';
import { accountOf, createAccount, findAccount, setPassword, setRecovery } from '../state/accounts.ts';
import { addDevice, devicesOf, dropDevice, labelDevice, maxDevices } from '../state/devices.ts';
import { findPlayer } from '../state/players.ts';
import { readableCode } from '../state/random.ts';
import { fitsSlowHash, slowHash } from '../state/slow-hash.ts';
import { beginTry } from '../state/tries.ts';

const codeLetters = 16;
const longestLabel = 40;

/** As people see it: a letter outside the usual alphabets counts once. */
const lengthOf = (text: string) => [...text].length;

const usernameField = (body: Fields) => {
  const { username } = body;
  const { usernameMin, usernameMax, usernamePattern } = settings.account;
  const fits =
    typeof username === 'string' &&
    lengthOf(username) >= usernameMin &&
    lengthOf(username) <= usernameMax &&
    new RegExp(usernamePattern).test(username);
  if (!fits) return refuse('badName', { field: 'username' });
  return holdsForbiddenWord(username) ? refuse('wordFilter', { field: 'username' }) : username;
};

const newPasswordField = (body: Fields) => {
  const { password } = body;
  const { passwordMin, passwordMax } = settings.account;
  const fits =
    typeof password === 'string' && lengthOf(password) >= passwordMin && lengthOf(password) <= passwordMax;
  return fits ? password : refuse('weakPassword', { field: 'password' });
};

/** What a player types to prove who he is. Too long a text is no password of ours and costs no hash. */
const typedField = (body: Fields, name: string, wrong: string) => {
  const value = body[name];
  return typeof value === 'string' && value.length <= 4 * settings.account.passwordMax
    ? value
    : refuse(wrong);
};

const labelField = (body: Fields) =>
  optionalField(body, 'device', () => textField(body, 'device', { min: 0 }).slice(0, longestLabel)) || null;

export const newRecoveryCode = async () => {
  const recoveryCode = readableCode(codeLetters);
  return { recoveryCode, recovery: await slowHash(recoveryCode) };
};

const knowsPassword = async (username: string, password: string, address: string) => {
  const attempt = beginTry(username, address);
  const account = findAccount(username);
  if (!(await fitsSlowHash(password, account?.password)) || !account) return refuse('badLogin');
  attempt.right();
  return account;
};

/** Before anything that only the owner may do: a phone left lying about isn't enough. */
const provePassword = ({ player, body, address }: Ask, field: string) => {
  const account = accountOf(player.id) ?? refuse('forbidden', { reason: 'noAccount' });
  return knowsPassword(account.username, typedField(body, field, 'badLogin'), address);
};

const logIn = (player: string, body: Fields): TokenReply & { name: string } => ({
  ...addDevice(player, labelField(body)),
  name: findPlayer(player)!.name,
});

const byPassword = ({ body, address }: OpenAsk) =>
  knowsPassword(typedField(body, 'username', 'badLogin'), typedField(body, 'password', 'badLogin'), address);

const byRecoveryCode = async ({ body, address }: OpenAsk) => {
  const username = typedField(body, 'username', 'badCode');
  const code = typedField(body, 'code', 'badCode');
  const password = newPasswordField(body);
  const attempt = beginTry(username, address);
  const account = findAccount(username);
  if (!(await fitsSlowHash(code, account?.recovery)) || !account) return refuse('badCode');
  attempt.right();
  return { account, password: await slowHash(password), ...(await newRecoveryCode()) };
};

export const accounts: Api = {
  'POST /account/create': slowly(
    async ({ body, player }) => {
      if (accountOf(player.id)) refuse('hasAccount');
      const username = usernameField(body);
      if (findAccount(username)) refuse('taken', { field: 'username' });
      const password = newPasswordField(body);
      return { username, password: await slowHash(password), ...(await newRecoveryCode()) };
    },
    ({ player, device, body }, { username, password, recovery, recoveryCode }) => {
      // Asked again: both can have happened while the passwords were hashed.
      if (accountOf(player.id)) refuse('hasAccount');
      if (findAccount(username)) refuse('taken', { field: 'username' });
      createAccount({ player: player.id, username, password, recovery });
      labelDevice(device, labelField(body));
      return { username, recoveryCode };
    },
  ),

  'POST /account/login': openSlowly(byPassword, ({ body }, account) => logIn(account.player, body)),

  'POST /account/recover': openSlowly(
    byRecoveryCode,
    ({ body }, { account, password, recovery, recoveryCode }) => {
      // The code is used up by whoever comes first.
      if (accountOf(account.player)?.recovery !== account.recovery) refuse('badCode');
      setPassword(account.player, password);
      setRecovery(account.player, recovery);
      return { ...logIn(account.player, body), recoveryCode };
    },
  ),

  'GET /account/devices': ({ player, device }) => ({
    items: devicesOf(player.id).map(({ id, label, createdAt, lastUsedAt }) => ({
      id,
      ...(label && { label }),
      createdAt,
      ...(lastUsedAt && { lastUsedAt }),
      current: id === device,
    })),
    max: maxDevices,
  }),

  'POST /account/devices/drop': ({ player, body }) => {
    const id = textField(body, 'device');
    const device = devicesOf(player.id).find(one => one.id === id) ?? refuse('notFound');
    dropDevice(device.id);
  },

  'POST /account/password': slowly(
    async ask => {
      const password = newPasswordField(ask.body);
      await provePassword(ask, 'old');
      return slowHash(password);
    },
    ({ player }, password) => {
      setPassword(player.id, password);
    },
  ),

  'POST /account/new-code': slowly(
    async ask => {
      await provePassword(ask, 'password');
      return newRecoveryCode();
    },
    ({ player }, { recovery, recoveryCode }) => {
      setRecovery(player.id, recovery);
      return { recoveryCode };
    },
  ),

  'POST /account/logout': ({ player, device }) => {
    // A guest lives on this phone alone: without it the player would be lost.
    if (!accountOf(player.id)) refuse('forbidden', { reason: 'noAccount' });
    dropDevice(device);
  },
};
