import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeHub } from '../../features/social/testing/hub.ts';
import { api } from '../../net/api.ts';
import type { ChatMessage } from '../../rules/people/chat.ts';
import { createChatService } from './hub-service.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const start = () => {
  const line = fakeHub();
  const service = createChatService({ hub: line.hub, api, myId: () => 'ME' });
  const says = (id: string, channel: string, more: Partial<ChatMessage> = {}) =>
    line.tell('chat', { message: { id: '1', at: 0, channel, from: { id, name: id }, ...more } });
  const send = (channel: string) =>
    service.send(channel, { text: 'hi' }).then(
      () => 'sent',
      ({ body }) => body.error,
    );
  return { ...line, service, says, send };
};

test('each send ends by its own echo, a refusal, the time-out or the loss of the line', async () => {
  const { says, send, tell, setState } = start();
  const sends = [send('team:a'), send('public:world'), send('public:world')];
  says('ME', 'public:world');
  says('OTHER', 'public:world');
  tell('refused', { type: 'chatSend', error: { error: 'muted' } });
  await vi.advanceTimersByTimeAsync(8000);
  sends.push(send('team:a'));
  setState('waiting');
  sends.push(send('team:a'));
  expect(await Promise.all(sends)).toEqual(['muted', 'sent', 'timeout', 'noNetwork', 'noNetwork']);
});

test('lines count as unread unless they are private, the player’s own, or in the open channel', () => {
  const { service, says, tell } = start();
  service.read('public:world');
  for (const channel of ['public:world', 'team:a', 'private:OTHER']) says('OTHER', channel);
  says('ME', 'team:a');
  expect(service.unread).toEqual({ public: 0, team: 1, private: 0 });
  tell('unread', { chat: { public: 9, team: 3, private: 2 }, friends: 0, news: 0, inbox: 0 });
  expect(service.unread).toEqual({ public: 0, team: 3, private: 2 });
});

test('a burst of reading is told at once and once more two seconds on', () => {
  const { service, sent } = start();
  for (let count = 0; count < 5; count++) service.read('team:a');
  expect(sent).toHaveLength(1);
  vi.advanceTimersByTime(10_000);
  expect(sent).toHaveLength(2);
});
