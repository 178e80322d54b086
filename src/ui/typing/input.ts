import './input.css';
import { plainDigits } from '../../rules/letters.ts';
import { type Child, h, raw } from '../element.ts';
import { icon } from '../icons.ts';
import { startKeyboard } from './keyboard.ts';

export type InputSpec = {
  kind?: 'text' | 'password' | 'number' | 'search';
  dir?: 'ltr' | 'rtl' | 'auto';
  placeholder?: string;
  max?: number;
  label?: string;
  value?: string;
  /** Stands at the end of the field: a button, a check mark. */
  end?: Child;
  onInput?: (value: string) => void;
  onEnter?: (value: string) => void;
};

const inputModes: Record<string, string> = { number: 'numeric', search: 'search' };

/** A text field with its caption and its line for errors. */
export const input = (spec: InputSpec = {}) => {
  const { kind = 'text', placeholder, max, label, value = '', end, onInput, onEnter } = spec;
  startKeyboard();
  const field = h('input', {
    class: 'grow live-input-field',
    type: kind === 'number' ? 'text' : kind,
    dir: spec.dir ?? (kind === 'password' || kind === 'number' ? 'ltr' : 'auto'),
    inputmode: inputModes[kind],
    placeholder,
    maxlength: max,
    autocomplete: kind === 'password' ? 'current-password' : 'off',
    autocapitalize: 'off',
    autocorrect: 'off',
    spellcheck: 'false',
    enterkeyhint: kind === 'search' && onEnter ? 'search' : 'done',
    'aria-label': label ?? placeholder,
  });
  field.value = value;

  const endSlot = end ? h('span', { class: 'live-input-end' }, end) : null;
  const frame = h(
    'label',
    { class: 'ui-input live-input' },
    kind === 'search' && raw(icon('search')),
    field,
    endSlot,
  );
  const errorLine = h('div', { class: 'small magenta live-input-error', role: 'alert', hidden: true });
  const el = h(
    'div',
    { class: 'col live-input-wrap' },
    label && h('span', { class: 'caps' }, label),
    frame,
    errorLine,
  );

  field.addEventListener('input', () => {
    if (kind === 'number') {
      const digits = plainDigits(field.value).replace(/\D/g, '');
      if (digits !== field.value) field.value = digits;
    }
    onInput?.(field.value);
  });
  field.addEventListener('keydown', event => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    if (onEnter) onEnter(field.value);
    else field.blur();
  });
  // A press on the field must not also tap what lies beneath it. Presses on the end element belong to that
  // element.
  for (const press of ['pointerdown', 'pointerup']) {
    frame.addEventListener(press, event => {
      if (!endSlot?.contains(event.target as Node)) event.stopPropagation();
    });
  }

  return {
    el,
    field,
    get value() {
      return field.value;
    },
    set(text: string) {
      field.value = text;
    },
    error(text?: string | null) {
      errorLine.textContent = text ?? '';
      errorLine.hidden = !text;
      frame.classList.toggle('bad', Boolean(text));
    },
    focus: () => field.focus(),
    blur: () => field.blur(),
  };
};
