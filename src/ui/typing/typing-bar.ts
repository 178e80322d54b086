import './typing-bar.css';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../element.ts';
import type { TextField } from './text-fields.ts';

/** For fields without a limit: more letters than anyone types. */
const noLimit = 524_288;

const wrapOf = (field: TextField) => field.closest('.live-input-wrap');

/** The phone's own line for typing, right above the keyboard: a copy of a field that the keyboard would hide. */
export const createTypingBar = (onDone: () => void) => {
  const hint = h('div', { class: 'kb-bar-hint small magenta', role: 'alert', hidden: true });
  const label = h('span', { class: 'caps kb-bar-label' });
  const box = h('input', {
    class: 'kb-bar-box',
    autocomplete: 'off',
    autocapitalize: 'off',
    autocorrect: 'off',
    spellcheck: 'false',
  });
  const ok = h('button', { class: 'kb-bar-ok', type: 'button' });
  const el = h(
    'div',
    { class: 'kb-bar', hidden: true },
    hint,
    h('div', { class: 'kb-bar-line' }, label, box, ok),
  );
  document.body.append(el);

  let field: TextField | null = null;
  let errorWatch: MutationObserver | null = null;

  const followError = () => {
    errorWatch?.disconnect();
    errorWatch = null;
    const line = field && wrapOf(field)?.querySelector<HTMLElement>('.live-input-error');
    const copy = () => {
      hint.textContent = line?.textContent ?? '';
      hint.hidden = !line || line.hidden || hint.textContent === '';
    };
    copy();
    if (!line) return;
    errorWatch = new MutationObserver(copy);
    errorWatch.observe(line, { attributes: true, childList: true, characterData: true, subtree: true });
  };

  const copyField = (from: TextField) => {
    const caption =
      wrapOf(from)?.querySelector('.caps')?.textContent || from.getAttribute('aria-label') || '';
    label.textContent = caption;
    label.hidden = caption === '';
    ok.textContent = textCatalogue.kit.ok;
    box.type = from.type === 'password' ? 'password' : 'text';
    box.dir = from.dir || 'auto';
    box.inputMode = from.inputMode || 'text';
    box.placeholder = from.placeholder;
    box.maxLength = from.maxLength > 0 ? from.maxLength : noLimit;
    box.enterKeyHint = from.enterKeyHint || 'done';
    box.value = from.value;
  };

  box.addEventListener('input', () => {
    if (!field) return;
    field.value = box.value;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    // The field may have changed the text by its own rules. A number field, for example, drops letters.
    if (field && field.value !== box.value) box.value = field.value;
  });
  box.addEventListener('keydown', event => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
    onDone();
  });
  ok.addEventListener('pointerdown', event => event.preventDefault());
  ok.addEventListener('click', onDone);
  for (const kind of ['pointerdown', 'pointerup', 'click']) {
    el.addEventListener(kind, event => event.stopPropagation());
  }

  return {
    el,
    box,
    get visible() {
      return !el.hidden;
    },
    show(target: TextField, keyboardHeight: number) {
      field = target;
      copyField(target);
      followError();
      el.hidden = false;
      // The bar must stay in sight, however high the keyboard is said to be.
      const highest = innerHeight - Math.ceil(el.getBoundingClientRect().height);
      el.style.bottom = `${Math.max(0, Math.min(keyboardHeight, highest))}px`;
      box.focus({ preventScroll: true });
      box.setSelectionRange(box.value.length, box.value.length);
    },
    hide() {
      field = null;
      followError();
      el.hidden = true;
      // The text may be a password, so nothing of it stays here.
      box.value = '';
      box.blur();
    },
  };
};
