import { createSignal, type Signal } from '../../base/signal.ts';

// biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its kind
export type Handler = (payload: any) => void;

/** One signal for each kind of message. */
export class LinkEmitter {
  private signals = new Map<string, Signal<[payload: unknown]>>();

  on(kind: string, handler: Handler) {
    const signal = this.signals.get(kind) ?? createSignal<[payload: unknown]>();
    this.signals.set(kind, signal);
    return signal.on(handler);
  }

  emit(kind: string, payload: unknown) {
    this.signals.get(kind)?.tell(payload);
  }

  clear() {
    this.signals.clear();
  }
}
