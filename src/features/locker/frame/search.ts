/*
 * Builds a search for a page's head: a button that swaps the head's other controls for a text
 * field. Whether it is open is kept as the `searching` class on the head, and `setOpen` changes it
 * together with the field's visibility. The button opens it; the cross and Escape empty and close
 * it; a blur closes it only after a delay and only if it is empty.
 */
import { textCatalogue } from '../../../text/index.ts';
import { input } from '../../../ui/typing/input.ts';
import { armInput } from '../../../ui/typing/keyboard.ts';
import { iconButton } from '../../../ui/widgets/button.ts';

const closeAfterBlurMs = 180;
/** While a phone's keyboard opens, the field may lose the focus and get it back: that mustn't close the search. */
const settlingMs = 450;

type SearchSpec = {
  head: HTMLElement;
  query: string;
  placeholder?: string;
  onOpen(): void;
  onQuery(query: string): void;
};

const isTypingElsewhere = () =>
  document.activeElement?.closest('.kb-bar') || document.documentElement.classList.contains('kb-bar-on');

/** A search button. Its field opens in the place of the head's other controls. */
export const headSearch = ({ head, query, placeholder, onOpen, onQuery }: SearchSpec) => {
  const words = textCatalogue.locker;
  let openedAt = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const setOpen = (open: boolean) => {
    search.el.hidden = !head.classList.toggle('searching', open);
  };
  // Empties and closes without calling `onQuery` itself; `clear` is the one that also reports the
  // empty query.
  const reset = () => {
    search.set('');
    search.blur();
    setOpen(false);
  };
  const clear = () => {
    reset();
    onQuery('');
  };
  // Text in the field keeps it open. So does a recent opening: a blur 100 ms after the tap is
  // checked at 280 ms, still under 450, and changes nothing.
  const closeIfLeft = () => {
    const inUse = search.value || document.activeElement === search.field || isTypingElsewhere();
    if (!inUse && performance.now() - openedAt >= settlingMs) setOpen(false);
  };

  const cross = iconButton('cross', words.clearSearch, clear);
  // Stops the press from taking the focus off the field, which would start the blur timer.
  cross.addEventListener('mousedown', event => event.preventDefault());
  const search = input({
    kind: 'search',
    placeholder: placeholder ?? words.searchPlaceholder,
    value: query,
    end: cross,
    onInput: onQuery,
  });
  search.el.classList.add('lk-search');
  search.field.addEventListener('keydown', event => {
    if (event.key !== 'Escape') return;
    // Keeps listeners further up the page from acting on the same key press.
    event.stopPropagation();
    clear();
  });
  search.field.addEventListener('blur', () => {
    clearTimeout(timer);
    timer = setTimeout(closeIfLeft, closeAfterBlurMs);
  });

  const opener = iconButton('search', words.search, () => {
    onOpen();
    openedAt = performance.now();
    setOpen(true);
    armInput(search.field);
    search.focus();
  });
  head.append(opener, search.el);
  // A page drawn with a query already set starts with its field open, so that the filter can be
  // seen.
  setOpen(query !== '');
  return { reset, destroy: () => clearTimeout(timer) };
};
