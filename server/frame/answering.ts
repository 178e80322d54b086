import { keepAnswer, keptAnswer } from './answers.ts';
import { type AnyAsk, type Caller, FileAnswer } from './calls.ts';
import { reading, transaction } from './database.ts';
import { refuse } from './refusals.ts';
import type { Route } from './routes.ts';

export type Answered = string | FileAnswer;

/** Finds out whose token this is, and refuses those who may not make this call. */
export type Identify = (token: string | undefined, line: string) => Caller | null;

const isRequestId = (value: unknown): value is string =>
  typeof value === 'string' &&
  /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i.test(value);

const sendable = (answer: unknown) => (answer instanceof FileAnswer ? answer : JSON.stringify(answer ?? {}));

/** Does what is asked once for each request id, however often and however close together it comes. */
export const createAnswering = (identify: Identify) => {
  const working = new Map<string, Promise<Answered>>();

  return async (route: Route, asked: AnyAsk, token: string | undefined): Promise<Answered> => {
    const { call, open, method, line } = route;
    // Read anew each time: a device can be dropped while its call waits for something.
    const callerNow = () => identify(token, line) ?? refuse('login');
    const askNow = () => (open ? asked : { ...asked, ...callerNow() });
    const changes = method === 'POST' && !call.always;

    const work = async (keptAs: string | null, asker = asked.address) => {
      const found = (await call.before?.(askNow())) as never;
      const inTransaction = changes ? transaction : reading;
      if (call.finish)
        return sendable(await call.finish(inTransaction(() => call.work(askNow(), found)) as never));
      return inTransaction(() => {
        const answer = sendable(inTransaction(() => call.work(askNow(), found)));
        if (keptAs !== null && typeof answer === 'string') keepAnswer(keptAs, answer, asker);
        return answer;
      });
    };
    if (!changes) return work(null);

    const { requestId } = asked.body;
    if (!isRequestId(requestId)) return refuse('badRequest', { field: 'requestId' });
    // An open call has no player yet. Its whole body tells one asker from another.
    const player = open ? undefined : callerNow().player.id;
    const who = player ?? JSON.stringify(asked.body);
    const path = line.slice(method.length + 1).replace(/:(\w+)/g, (_, name) => asked.params[name]);
    const request = `${path} ${requestId} ${who}`;

    const earlier = working.get(request) ?? keptAnswer(request);
    if (earlier !== undefined) return earlier;
    const started = work(call.kept ? request : null, player).finally(() => working.delete(request));
    working.set(request, started);
    return started;
  };
};
