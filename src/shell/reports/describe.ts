const MOST_MESSAGE = 400;
const MOST_STACK = 2000;

export type ErrorWords = { message: string; stack?: string };

const cut = (text: string, most = MOST_MESSAGE) => text.trim().slice(0, most);
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

const asJson = (value: object) => {
  try {
    return JSON.stringify(value) ?? '';
  } catch {
    return '';
  }
};

const words = (message: string, stack: unknown): ErrorWords => {
  const trace = textOf(stack).slice(0, MOST_STACK);
  return { message: cut(message), ...(trace && { stack: trace }) };
};

/** Turns anything that was thrown into a message and a stack. */
export const describeError = (thrown: unknown, fallback: string): ErrorWords => {
  if (thrown instanceof Error) {
    const { name, message, stack } = thrown;
    const prefix = name && name !== 'Error' ? `${name}: ` : '';
    return words(message ? prefix + message : name || fallback, stack);
  }
  if (typeof thrown === 'string') return { message: cut(thrown) || fallback };
  if (typeof thrown === 'object' && thrown !== null) {
    const { message, error, stack } = thrown as Record<string, unknown>;
    return words(textOf(message) || textOf(error) || asJson(thrown) || fallback, stack);
  }
  return { message: fallback };
};
