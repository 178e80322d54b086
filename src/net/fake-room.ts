import { vi } from 'vitest';
import type { GameRoom } from './room-client.ts';

// biome-ignore lint/suspicious/noExplicitAny: stands in for listeners of every shape
type Listener = (...facts: any[]) => void;

/** A room for tests. The test decides what arrives and when the connection ends. */
export const createFakeRoom = (token = 'room:1') => {
  const listeners: Record<string, Listener[]> = { message: [], leave: [], drop: [], reconnect: [] };
  const on = (event: string) => (listener: Listener) => void listeners[event].push(listener);
  const tell = (event: string, ...facts: unknown[]) => {
    for (const listener of listeners[event]) listener(...facts);
  };
  const room = {
    reconnectionToken: token,
    reconnection: { enabled: true, isReconnecting: false },
    connection: { isOpen: true, close: vi.fn() },
    send: vi.fn(),
    leave: vi.fn(async () => 4000),
    ping: vi.fn(),
    onMessage: (_: '*', listener: Listener) => on('message')(listener),
    onLeave: on('leave'),
    onDrop: on('drop'),
    onReconnect: on('reconnect'),
  };
  return {
    ...room,
    room: room as unknown as GameRoom,
    says: (kind: string, payload: object = {}) => tell('message', kind, payload),
    ends: (code: number, reason?: string) => tell('leave', code, reason),
    drops: () => tell('drop', 1006),
    returns: () => tell('reconnect'),
  };
};
