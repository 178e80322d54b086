import { h } from './element.ts';

/** The old way, which is the only one over plain http: that is how a phone reaches a server at home. */
const copyBySelection = (text: string): boolean => {
  const focused = document.activeElement;
  const field = h('textarea', { readonly: true, style: 'position:fixed;opacity:0;user-select:text' }, text);
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  if (focused instanceof HTMLElement) focused.focus();
  return copied;
};

/** Whether the text is on the clipboard now. */
export const copyText = async (text: string): Promise<boolean> => {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyBySelection(text);
  }
};
