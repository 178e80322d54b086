import type { MatchLink } from '../../net/match/link.ts';

/**
 * Calls `begun` when something happens that only the match screen can show. That may be at once, and more than
 * once.
 */
export const onMatchBegun = (link: MatchLink, begun: () => void) => {
  const stops = [
    link.onAny((kind, message) => {
      const isEntrance = kind === 'celebration' && message.kind === 'entrance';
      if (isEntrance || kind === 'roundStart' || kind === 'resume' || kind === 'matchEnd') begun();
    }),
    link.onLink(state => state !== 'open' && begun()),
  ];
  if (link.state !== 'open') begun();
  return () => {
    for (const stop of stops) stop();
  };
};
