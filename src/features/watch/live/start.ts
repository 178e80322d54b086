import type { AppContext } from '../../../shell/context.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { busy } from '../../../ui/index.ts';
import { openWatchLine, type WatchLine } from '../line.ts';
import { type WatchExit, watchScreen } from './screen.ts';

let starting = false;

const joinThrough = async (button: Element, player: string): Promise<WatchLine | null> => {
  let joining: Promise<WatchLine> | undefined;
  const joined = await busy(button, () => (joining = openWatchLine(player)));
  if (joined.ok) return joined.value;
  // Nobody waits for the place any more. If it still came, the player would be shown as watching for the whole
  // match.
  joining?.then(
    late => late.close(),
    () => {},
  );
  return null;
};

/**
 * Answers whether the match is on the screen. If it isn't, the player is told why only after pressing a button.
 */
export const startWatching = async (
  game: AppContext,
  { id, name }: { id: string; name: string },
  button?: Element,
  exit?: WatchExit,
) => {
  if (!id || starting) return false;
  const { router } = game;
  const askedFrom = router.top;
  starting = true;
  try {
    const line = await (button ? joinThrough(button, id) : openWatchLine(id).catch(() => null));
    if (!line) return false;
    // The player may have been called to a match of their own meanwhile, which this must not cover.
    if (router.top !== askedFrom) {
      line.close();
      return false;
    }
    closeChat();
    router.go(watchScreen(game, { line, name, exit }));
    return true;
  } finally {
    starting = false;
  }
};
