import type { Hub } from '../net/hub.ts';

/** Calls `reload` whenever the inbox may have changed. Returns a function that ends this. */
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
  // Mails may have come while the connection was down, or been collected on another device.
  const stopHellos = hub.on('hello', ({ unread }) => {
    last = unread.inbox;
    reload();
  });
  return () => {
    stopNotices();
    stopCounts();
    stopHellos();
  };
};
