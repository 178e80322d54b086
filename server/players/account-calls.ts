/*
 * Lets a guest turn into an account, log in on other devices, recover with a code and manage
 * devices and password. Calls that hash are split in two by slowly: an async step reads the
 * fields, counts the try and hashes, then a synchronous step writes. Other calls can run during
 * the hashing, so the second step checks again whatever may have changed. Passwords and recovery
 * codes are stored as slow hashes only, and the plain code is in the answer just once.
 */
import { accountRules } from '../../src/rules/people/accounts.ts';
import { isForbiddenName } from '../../src/rules/people/names.ts';
import { type Ask, slowly } from '../frame/calls.ts';
import type { Family } from '../frame/family.ts';
import { type Fields, optional, read, text } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { readableCode } from '../frame/secrets.ts';
import {
  type Account,
  accountOf,
  accountTables,
  createAccount,
  findAccount,
  setPassword,
  setRecovery,
} from './accounts.ts';
import { addDevice, devicesOf, dropDevice, dropDevicesOf, labelDevice, maxDevices } from './devices.ts';
import { playerOf } from './players.ts';
import { fitsSlowHash, slowHash } from './slow-hash.ts';
import { beginTry, forgetTries } from './tries.ts';

const codeLetters = 16;
const longestLabel = 40;

/** As people see it: a letter outside the usual alphabets counts once. */
const lengthOf = (text: string) => [...text].length;

const usernameField = (body: Fields) => {
  const { username } = body;
  const { usernameMin, usernameMax, usernamePattern } = accountRules;
  // The type is checked first, so the length and the pattern only ever see a string.
  const fits =
    typeof username === 'string' &&
    lengthOf(username) >= usernameMin &&
    lengthOf(username) <= usernameMax &&
    new RegExp(usernamePattern).test(username);
  if (!fits) return refuse('badName', { field: 'username' });
  // The word filter runs on well-formed names only, so a name that is wrong in both ways gets
  // badName.
  return isForbiddenName(username) ? refuse('wordFilter', { field: 'username' }) : username;
};

const newPasswordField = (body: Fields) => {
  const { password } = body;
  const { passwordMin, passwordMax } = accountRules;
  const fits =
    typeof password === 'string' && lengthOf(password) >= passwordMin && lengthOf(password) <= passwordMax;
  return fits ? password : refuse('weakPassword', { field: 'password' });
};

/** What players type to prove who they are. Too long a text is no password of ours and costs no hash. */
const typedField = (body: Fields, name: string, wrong: 'badLogin' | 'badCode') => {
  const value = body[name];
  // This length counts UTF-16 units, while newPasswordField counts code points. A code point takes
  // at most two units, so every password accepted there also passes here.
  return typeof value === 'string' && value.length <= 4 * accountRules.passwordMax ? value : refuse(wrong);
};

/**
 * A missing or empty label becomes null, and a long one is cut without a refusal.
 */
const labelField = (body: Fields) =>
  read(body, { device: optional(text({ min: 0 })) }).device?.slice(0, longestLabel) || null;

export const newRecoveryCode = async (address: string) => {
  const recoveryCode = readableCode(codeLetters);
  // The caller stores recovery, the hash, and hands recoveryCode to the player.
  return { recoveryCode, recovery: await slowHash(recoveryCode, address) };
};

const knowsPassword = async (username: string, password: string, address: string) => {
  // The try is counted before the first await, so guesses sent all at once can't slip past the
  // limit together.
  const attempt = beginTry('password', username, address);
  const account = findAccount(username);
  // The check is also called when no account was found, and both cases end in the same badLogin,
  // so the answer doesn't tell whether the name exists.
  if (!(await fitsSlowHash(password, address, account?.password)) || !account) return refuse('badLogin');
  attempt.right();
  return account;
};

/** Before anything that only the owner may do: a phone left lying about isn't enough. */
const provePassword = (
  { player, body, address }: Ask<'POST /account/password' | 'POST /account/new-code'>,
  field: string,
) => {
  // The user name comes from the signed-in player's account and not from the body, so nobody can
  // prove the password of another account here.
  const account = accountOf(player.id) ?? refuse('forbidden', { reason: 'noAccount' });
  return knowsPassword(account.username, typedField(body, field, 'badLogin'), address);
};

/** The password may have been changed while the old one was checked. */
const stillOwner = ({ player, password }: Account) =>
  accountOf(player)?.password === password ? player : refuse('badLogin');

const logIn = (player: string, body: Fields) => ({
  ...addDevice(player, labelField(body)),
  name: playerOf(player).name,
});

const byPassword = ({ body, address }: Ask<'POST /account/login'>) =>
  knowsPassword(typedField(body, 'username', 'badLogin'), typedField(body, 'password', 'badLogin'), address);

const byRecoveryCode = async ({ body, address }: Ask<'POST /account/recover'>) => {
  const username = typedField(body, 'username', 'badCode');
  const code = typedField(body, 'code', 'badCode');
  // Checked before the try begins, so a new password that is too weak uses up neither a try nor a
  // hash.
  const password = newPasswordField(body);
  const attempt = beginTry('recoveryCode', username, address);
  const account = findAccount(username);
  if (!(await fitsSlowHash(code, address, account?.recovery)) || !account) return refuse('badCode');
  attempt.right();
  // The account goes along as it was read before the hashing, so that the second step can compare
  // its recovery hash with the stored one.
  return { account, password: await slowHash(password, address), ...(await newRecoveryCode(address)) };
};

export const accounts: Family = {
  name: 'accounts',
  tables: accountTables,
  status: () => ({ config: { account: accountRules } }),
  me: ({ id }) => {
    const account = accountOf(id);
    return account ? { account: { username: account.username } } : {};
  },
  calls: {
    'POST /account/create': slowly(
      async ({ body, player, address }) => {
        // An early answer that saves two slow hashes. The check that counts is the one in the
        // second step.
        if (accountOf(player.id)) refuse('hasAccount');
        const username = usernameField(body);
        if (findAccount(username)) refuse('taken', { field: 'username' });
        const typed = newPasswordField(body);
        // The name differs from call to call, so tries are counted for the player who asks.
        const attempt = beginTry('newAccount', player.id, address);
        const password = await slowHash(typed, address);
        return { username, password, attempt, ...(await newRecoveryCode(address)) };
      },
      ({ player, device, body }, { username, password, attempt, recovery, recoveryCode }) => {
        // Asked again: both can have happened while the passwords were hashed.
        if (accountOf(player.id)) refuse('hasAccount');
        if (findAccount(username)) refuse('taken', { field: 'username' });
        createAccount({ player: player.id, username, password, recovery });
        attempt.right();
        // The guest's phone becomes the first device of the account and gets its label now.
        labelDevice(device, labelField(body));
        return { username, recoveryCode };
      },
    ),

    'POST /account/login': slowly(byPassword, ({ body }, account) => logIn(stillOwner(account), body)),

    'POST /account/recover': slowly(
      byRecoveryCode,
      ({ body }, { account, password, recovery, recoveryCode }) => {
        // The code is used up by whoever comes first.
        if (accountOf(account.player)?.recovery !== account.recovery) refuse('badCode');
        // Replacing both hashes ends the old password and the used code together. A second
        // recovery with the same code then finds another hash and gets badCode.
        setPassword(account.player, password);
        setRecovery(account.player, recovery);
        // Whoever took the account over is still signed in, and could throw its owner out again.
        dropDevicesOf(account.player);
        // Wrong guesses by a stranger may have locked the login, and the owner shouldn't have to
        // wait for that with the new password.
        forgetTries('password', account.username);
        // Has to come after dropDevicesOf, or the device added here would be dropped with the
        // others.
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
      const { device: id } = read(body, { device: text() });
      // Only the player's own devices are searched, so the id of somebody else's gives notFound.
      const device = devicesOf(player.id).find(one => one.id === id) ?? refuse('notFound');
      dropDevice(device.id);
    },

    'POST /account/password': slowly(
      async ask => {
        const password = newPasswordField(ask.body);
        // The old password is proved first, so the new one is hashed only for the owner.
        return { account: await provePassword(ask, 'old'), password: await slowHash(password, ask.address) };
      },
      ({ device }, { account, password }) => {
        setPassword(stillOwner(account), password);
        // The device that asked stays signed in, unlike after a recovery, where all are dropped.
        dropDevicesOf(account.player, device);
      },
    ),

    'POST /account/new-code': slowly(
      async ask => ({
        account: await provePassword(ask, 'password'),
        ...(await newRecoveryCode(ask.address)),
      }),
      (_, { account, recovery, recoveryCode }) => {
        // Works only if the password is still the one just proved. The previous code ends here, as
        // its hash is overwritten.
        setRecovery(stillOwner(account), recovery);
        return { recoveryCode };
      },
    ),

    'POST /account/logout': ({ player, device }) => {
      // A guest lives on this phone alone: without it the player would be lost.
      if (!accountOf(player.id)) refuse('forbidden', { reason: 'noAccount' });
      dropDevice(device);
    },
  },
};
