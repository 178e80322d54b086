import type { Api } from '../../../net/api.ts';
import { hub } from '../../../net/hub.ts';

export const fetchBracket = async (api: Api, id: string) =>
  (await api.call('GET /knockout/:id', { params: { id } })).bracket;

/** Asks the hub to report the changes of a bracket, one bracket at a time. */
export const followBracket = () => {
  /** The bracket that the hub reports on; undefined before it is asked, and after the connection was lost. */
  let followed: string | null | undefined;
  const stopListening = hub.onState(() => {
    followed = undefined;
  });
  return {
    follow(id: string | null) {
      if (id === followed && hub.state === 'open') return;
      followed = id;
      hub.send('watch', { topic: 'knockout', id: id ?? undefined });
    },
    stop() {
      followed = undefined;
      hub.send('watch', { topic: null });
    },
    close: stopListening,
  };
};
