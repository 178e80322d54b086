import { textCatalogue } from '../../text/index.ts';
import { busy } from '../busy.ts';
import { button } from './button.ts';
import { stateNote } from './state-note.ts';

export const retryButton = (load: () => unknown) =>
  button(textCatalogue.connecting.retry, {
    icon: 'again',
    size: 'small',
    onTap: pressed => void busy(pressed, async () => load()),
  });

/** Stands in place of what couldn't be loaded: `retryNote(words.failed, load)` says why, and offers to try again. */
export const retryNote = (why: string, load: () => unknown) => stateNote('signal', why, retryButton(load));
