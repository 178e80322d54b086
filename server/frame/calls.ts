import type { AnswerOf, BodyOf, Line, ParamOf, PublicRoute, QueryOf } from '../../src/rules/wire.ts';
import type { Player } from '../players/players.ts';
import type { Fields, Unchecked } from './fields.ts';

/** Who a token belongs to. */
export type Caller = { player: Player; device: string };

/** What a call is asked with. All but the open ones know their caller. */
export type Ask<L extends Line> = {
  body: Unchecked<BodyOf<L> | { requestId: string }>;
  query: Unchecked<QueryOf<L>>;
  params: Record<ParamOf<L>, string>;
  /** The network address it came from. */
  address: string;
} & (L extends PublicRoute ? unknown : Caller);

/** A call that is more than one function. */
type Staged<Asked, Answer> = {
  /** Outside of the transaction. What it finds is handed to `work`. */
  before?: (ask: Asked) => Promise<unknown>;
  work: (ask: Asked, found: never) => unknown;
  /** After the commit: makes the answer of what `work` gave. */
  finish?: (done: never) => Promise<Answer>;
  /** A repeated request gets the first one's answer. */
  kept: boolean;
  /** Answered during a break and to clients that are too old. */
  always?: boolean;
  /** Answered during a break, but not to clients that are too old. */
  duringBreak?: boolean;
};

// biome-ignore lint/suspicious/noConfusingVoidType: a plain `void` would let an async function through
type NoPromise<Answer> = Answer extends object ? Answer & { then?: never } : void | null;

/** Each call is a plain function that runs in one transaction, and is done once however often it comes. */
export type CallTable = {
  [L in Line]?: ((ask: Ask<L>) => NoPromise<AnswerOf<L>>) | Staged<Ask<L>, AnswerOf<L>>;
};

export type AnyAsk = { body: Fields; query: Fields; params: Record<string, string>; address: string };
export type Call = Staged<AnyAsk, unknown>;

/** What takes time (a slow hash, a file) first, then the answer in its transaction. */
export const slowly = <Asked, Found, Answer>(
  before: (ask: Asked) => Promise<Found>,
  work: (ask: Asked, found: Found) => NoPromise<NoInfer<Answer>>,
): Staged<Asked, Answer> => ({ before, work, kept: true });

/** No answer is kept: `work` runs at every repeat, and makes that safe itself. */
export const byState = <Asked, Answer>(
  work: (ask: Asked) => NoPromise<NoInfer<Answer>>,
): Staged<Asked, Answer> => ({
  work,
  kept: false,
});

/**
 * For a call that answers with a seat: `work` decides in its transaction, then `finish` opens the room. A reservation
 * dies with the process, so no answer is kept: `work` must be safe to repeat.
 */
export const seating = <Asked, Decided, Answer>(
  work: (ask: Asked) => Decided,
  finish: (decided: Decided) => Promise<NoInfer<Answer>>,
): Staged<Asked, Answer> => ({ work, finish, kept: false });

/** For what changes nothing of a player's and must get through whatever else is refused: status, reports, files. */
export const always = <Asked, Answer>(
  work: (ask: Asked) => NoPromise<NoInfer<Answer>>,
): Staged<Asked, Answer> => ({
  work,
  kept: false,
  always: true,
});

/**
 * For the way back into a match, which is played to its end also during a break: a page that was loaded anew signs in
 * first. `work` refuses everybody else.
 */
export const duringBreak = <Asked, Answer>(
  work: (ask: Asked) => NoPromise<NoInfer<Answer>>,
): Staged<Asked, Answer> => ({
  work,
  kept: true,
  duringBreak: true,
});

/** An answer that is a file instead of a record. */
export class FileAnswer {
  file: string;
  headers: Record<string, string>;

  constructor(file: string, headers: Record<string, string> = {}) {
    this.file = file;
    this.headers = headers;
  }
}
