import { isIP, isIPv6 } from 'node:net';
import { networkInterfaces } from 'node:os';
import type { ArtVersions, FindFile } from './page.ts';

/** What whoever runs the server can put right. They are shown its message alone, without the code that threw it. */
export class SetupError extends Error {}

/** Ends the process with that message. Any other error is a fault in the game, and is thrown on. */
export const giveUp = (error: unknown) => {
  if (!(error instanceof SetupError)) throw error;
  console.error(error.message);
  return process.exit(1);
};

export type Settings = {
  /** 0 = any free one. */
  port: number;
  /** The one address to listen on; without it, all of this machine's. */
  host?: string;
  /** The folder that keeps players and everything they own. */
  data: string;
  /** The folder of the built page. */
  page: string;
  /** Asked for what that folder lacks; without it, the art is taken from `public/` as it lies there. */
  findFile?: FindFile;
  /** Lets browsers keep the art; without it, they ask for each file again. */
  artVersions?: () => Promise<ArtVersions>;
  /** The addresses whose `X-Forwarded-For` is believed. */
  proxies?: string[];
  /** For a test or a benchmark that plays a crowd from one address. */
  unlimited?: boolean;
};

/** The page looks for its server here when it isn't told otherwise. */
const usualPort = 2567;

/** The highest port there is. */
const lastPort = 65_535;
/** The last of a knockout's minutes is always the check-in. */
const leastSearchMinutes = 2;

const isWhole = (typed: string, least: number, most = Number.MAX_SAFE_INTEGER) =>
  /^\d+$/.test(typed) && Number(typed) >= least && Number(typed) <= most;

export const settingsOfEnvironment = (environment = process.env): Settings => {
  const { PORT, HOST, DATA, TRUST_PROXY, KNOCKOUT_SEARCH_MINUTES: searchMinutes } = environment;
  if (PORT && !isWhole(PORT, 0, lastPort)) {
    throw new SetupError(`PORT is "${PORT}": it takes a whole number up to ${lastPort}.`);
  }
  if (searchMinutes && !isWhole(searchMinutes, leastSearchMinutes)) {
    throw new SetupError(
      `KNOCKOUT_SEARCH_MINUTES is "${searchMinutes}": it takes a whole number from ${leastSearchMinutes} up.`,
    );
  }
  const proxies = TRUST_PROXY ? TRUST_PROXY.split(',').map(address => address.trim()) : [];
  if (!proxies.every(isIP)) {
    throw new SetupError(
      `TRUST_PROXY is "${TRUST_PROXY}": it takes the addresses of proxies, such as 127.0.0.1,::1.`,
    );
  }
  return {
    port: Number(PORT || usualPort),
    host: HOST || undefined,
    data: DATA || 'data',
    page: 'dist',
    proxies,
  };
};

/**
 * Among friends a knockout needn't search for long. The rules ask for this while the code still loads, so what can't be
 * read counts as not set here, and `settingsOfEnvironment` refuses it.
 */
export const knockoutSearchSeconds = ({ KNOCKOUT_SEARCH_MINUTES: minutes } = process.env) =>
  minutes && isWhole(minutes, leastSearchMinutes) ? Number(minutes) * 60 : undefined;

/** Where the game can be opened, in words. */
export const addressesOf = (host: string | undefined, port: number) => {
  const urlOf = (address: string) => `http://${isIPv6(address) ? `[${address}]` : address}:${port}`;
  if (host && host !== '0.0.0.0' && host !== '::') return urlOf(host);
  const forPhones = Object.values(networkInterfaces())
    .flatMap(addresses => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => urlOf(address));
  const here = urlOf('localhost');
  return forPhones.length > 0 ? `${here}\nOn a phone in the same network: ${forPhones.join(' or ')}` : here;
};
