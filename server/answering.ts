import { type Ask, type Call, FileAnswer, type OpenAsk } from './calls.ts';
import { refuse } from './refusals.ts';
import { keepAnswer, keptAnswer } from './state/answers.ts';
import { transaction } from './state/database.ts';
import { callerOfToken } from './state/devices.ts';

export type Answered = string | FileAnswer;
type Asked = OpenAsk & { token: string | undefined };

const isRequestId = (value: unknown): value is string =>
  typeof value === 'string' &&
  /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i.test(value);

/** Who asks, read anew each time: a device can be dropped while its call waits for something. */
const askOf = (call: Call, asked: Asked): Ask => {
  const caller = callerOfToken(asked.token);
  if (!call.open && !caller) refuse('login');
  // An open call never looks at its caller; for every other one both fields are there.
  return { ...asked, ...caller } as Ask;
};

const work = async (call: Call, asked: Asked, request: string | null): Promise<Answered> => {
  const found = await call.before?.(askOf(call, asked));
  return transaction(() => {
    const kept = request === null ? undefined : keptAnswer(request);
    if (kept !== undefined) return kept;
    const answer = call.answer(askOf(call, asked), found);
    if (answer instanceof FileAnswer) return answer;
    const text = JSON.stringify(answer ?? {});
    if (request !== null) keepAnswer(request, text);
    return text;
  });
};

/** Does what is asked once for each request id, however often and however close together it comes. */
export const createAnswering = () => {
  const working = new Map<string, Promise<Answered>>();

  return async (call: Call, asked: Asked, path: string | null): Promise<Answered> => {
    if (path === null || !call.kept) return work(call, asked, null);
    const { requestId } = asked.body;
    if (!isRequestId(requestId)) return refuse('badRequest', { field: 'requestId' });
    // An open call has no player: what it says stands for who asks.
    const who = call.open ? JSON.stringify(asked.body) : askOf(call, asked).player.id;
    const request = `${path} ${requestId} ${who}`;

    const pending = working.get(request);
    if (pending) return pending;
    const kept = keptAnswer(request);
    if (kept !== undefined) return kept;
    const started = work(call, asked, request).finally(() => working.delete(request));
    working.set(request, started);
    return started;
  };
};
