import type { Hub } from '../net/hub.ts';

/** Calls back whenever the hub hints that the inbox has changed, until the returned function is called. */
export const watchInbox = (hub: Pick<Hub, 'on' | 'unread'>, reload: () => void) => {
  let last = hub.unread?.inbox;
  const stopNotices = hub.on(
    'notice',
    ({ notice: { kind } }) => (kind === 'mail' || kind === 'cupOver') && reload(),
  );
  const stopCounts = hub.on('unread', ({ inbox }) => {
    if (last !== undefined && inbox !== last) reload();
    last = inbox;
  });
  return () => {
    stopNotices();
    stopCounts();
  };
};
