// biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its kind
export type Handler = (payload: any) => void;

/** Handlers by kind of message. One that fails is reported; the others still run. */
export class LinkEmitter {
  private handlers = new Map<string, Set<Handler>>();

  on(kind: string, handler: Handler) {
    const known = this.handlers.get(kind) ?? new Set();
    this.handlers.set(kind, known.add(handler));
    return () => {
      known.delete(handler);
    };
  }

  emit(kind: string, payload: unknown) {
    callAll([...(this.handlers.get(kind) ?? [])], handler => handler(payload));
  }

  clear() {
    this.handlers.clear();
  }
}

export const callAll = <Listener>(listeners: Iterable<Listener>, call: (listener: Listener) => void) => {
  for (const listener of [...listeners]) {
    try {
      call(listener);
    } catch (error) {
      console.error('match link: a listener failed', error);
    }
  }
};
