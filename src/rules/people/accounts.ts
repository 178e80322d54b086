import { plainDigits } from '../letters.ts';
import type { Bare } from '../wire.ts';
import type { TokenReply } from './players.ts';

export const accountRules = {
  usernameMin: 3,
  usernameMax: 20,
  usernamePattern: '^[a-z0-9_.]+$',
  passwordMin: 8,
  passwordMax: 128,
};

/** As a user name is stored, however it was typed. Persian keyboards have digits of their own. */
export const normaliseUsername = (typed: string) => plainDigits(typed).trim().toLowerCase();

/** `device` is this device's name in the player's list of devices. */
type Login = { username: string; password: string; device: string };

export type AccountDevice = {
  id: string;
  label?: string;
  createdAt: number;
  lastUsedAt?: number;
  current: boolean;
};

/** `recovery` is the code of the new account. It is shown only once. */
export type MovedAccount = TokenReply & { name: string; recovery?: string };

export type AccountCalls = {
  'POST /account/create': { body: Login; answer: { username: string; recoveryCode: string } };
  'POST /account/login': { body: Login; answer: TokenReply & { name: string } };
  'POST /account/recover': { body: Login & { code: string }; answer: TokenReply & { recoveryCode: string } };
  'GET /account/devices': { answer: { items: AccountDevice[]; max: number } };
  'POST /account/devices/drop': { body: { device: string } };
  'POST /account/password': { body: { old: string; password: string } };
  'POST /account/new-code': { body: { password: string }; answer: { recoveryCode: string } };
  'POST /account/logout': Bare;
  'POST /migrate/login': { body: { username: string; password: string }; answer: MovedAccount };
  'POST /migrate/code': { body: { code: string }; answer: MovedAccount };
};
