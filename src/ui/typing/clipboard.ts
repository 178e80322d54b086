import { h } from '../element.ts';

/** Copies a text in the old way. Over plain http, as when a phone reaches a server at home, there is no other. */
const copyBySelection = (text: string): boolean => {
  const focused = document.activeElement;
  const field = h('textarea', { readonly: true, style: 'position:fixed;opacity:0;user-select:text' }, text);
  document.body.append(field);
  field.focus();
  field.select();
  // The browser says that it has copied also when the focus was taken away, and with it all that was selected.
  const copied = document.activeElement === field && document.execCommand('copy');
  field.remove();
  if (focused instanceof HTMLElement) focused.focus();
  return copied;
};

/** Copies a text. Returns whether it is on the clipboard now. */
export const copyText = async (text: string): Promise<boolean> => {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyBySelection(text);
  }
};
