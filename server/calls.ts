import type { Fields } from './fields.ts';
import type { Player } from './state/players.ts';

/** What a call is asked with. */
export type OpenAsk = {
  body: Fields;
  query: Record<string, string>;
  params: Record<string, string>;
  /** The network address it came from. */
  address: string;
};
export type Ask = OpenAsk & { player: Player; device: string };

type Answer<Asked, Found = never> = (ask: Asked, found: Found) => unknown;

/**
 * One call. `answer` runs in one transaction and must not wait for anything. What takes time (a slow hash, a file)
 * is done by `before`, outside of it; its result is handed on.
 */
export type Call = {
  open: boolean;
  kept: boolean;
  before?: (ask: Ask) => Promise<unknown>;
  answer: Answer<Ask, unknown>;
};

/** A family of calls: a request line and what answers it. A plain function wants a signed-in player. */
export type Api = Record<`${'GET' | 'POST'} /${string}`, Answer<Ask> | Call>;

type Before<Asked, Found> = (ask: Asked) => Promise<Found>;

const call = (made: { open: boolean; kept?: boolean; before?: unknown; answer: unknown }) =>
  ({ kept: true, ...made }) as Call;

/** A call that needs no token. */
export const open = (answer: Answer<OpenAsk>) => call({ open: true, answer });

/** Slow work first, then the answer in its transaction. */
export const slowly = <Found>(before: Before<Ask, Found>, answer: Answer<Ask, Found>) =>
  call({ open: false, before, answer });

export const openSlowly = <Found>(before: Before<OpenAsk, Found>, answer: Answer<OpenAsk, Found>) =>
  call({ open: true, before, answer });

export const asCall = (entry: Answer<Ask> | Call): Call =>
  typeof entry === 'function' ? call({ open: false, answer: entry }) : entry;

/** An answer that is a file instead of a record. */
export class FileAnswer {
  path: string;
  headers: Record<string, string>;

  constructor(path: string, headers: Record<string, string> = {}) {
    this.path = path;
    this.headers = headers;
  }
}

/** Reports are sent without waiting and never repeated: no request id is asked for and no answer kept. */
export const report = (entry: Answer<Ask> | Call): Call => ({ ...asCall(entry), kept: false });
