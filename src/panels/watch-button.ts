/*
 * Decides whether a player's match can be watched, and builds the button that opens it.
 * watchButton doesn't ask canWatch, so the caller has to check first.
 */
import { session } from '../net/session.ts';
import { hasStand } from '../rules/match/watch.ts';
import { nav } from '../shell/nav.ts';
import { textCatalogue } from '../text/index.ts';
import { button } from '../ui/widgets/button.ts';

/**
 * The session is read at each call, so the answer can change once the player is known or the flag
 * is set.
 */
export const canWatch = (
  { id }: { id: string | null },
  { state, mode }: { state: string | null; mode?: string },
) => id !== null && id !== session.me?.id && state === 'match' && hasStand(mode) && session.flag('spectate');

export const watchButton = ({ id, name }: { id: string; name: string }, look: 'main' | 'small') => {
  const made = button(textCatalogue.spectate.watch, {
    icon: 'eye',
    ...(look === 'main' ? { kind: 'main', size: 'wide' } : { size: 'small' }),
    onTap: btn => nav.open('watchPlayer', { id, name, btn }),
  });
  made.dataset.act = 'watch';
  return made;
};
