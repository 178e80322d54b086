/*
 * Lets a test play the server's part for code that uses the hub: tell hands a message to the
 * listeners, sent collects what the code sends, and setState changes the connection and tells
 * those who follow it.
 */
import { createSignal } from '../../../base/signal.ts';
import { type Hub, type HubState, hub as realHub } from '../../../net/hub.ts';
import type { HubMessages } from '../../../rules/wire.ts';

/** An open hub without a server. The test sends the messages that it receives. */
export const fakeHub = () => {
  const messages = createSignal<[kind: string, message: unknown]>();
  const states = createSignal<[HubState]>();
  const sent: unknown[] = [];
  let state: HubState = 'open';
  const hub: Hub = {
    ...realHub,
    // All kinds share one signal, so each listener is wrapped to let through only the kind it
    // asked for.
    on: (kind, listener) => messages.on((told, message) => told === kind && listener(message as never)),
    onState: states.on,
    // While open, the message is recorded and the new length makes the result true. In any other
    // state nothing is recorded and the result is false.
    send: (kind, message) => state === 'open' && sent.push([kind, message]) > 0,
  };
  return {
    hub,
    sent,
    tell: <Kind extends keyof HubMessages>(kind: Kind, message: HubMessages[Kind]) =>
      messages.tell(kind, message),
    setState(next: HubState) {
      state = next;
      states.tell(next);
    },
  };
};
