import { textCatalogue } from '../../../text/index.ts';
import { dismissKeyboard, h, input } from '../../../ui/index.ts';
import { type AccountLimits, mostCodeLetters } from './rules.ts';
import type { Field } from './submit.ts';

type FieldSpec = {
  label: string;
  max: number;
  /** What the browser may fill in. */
  autocomplete: string;
  kind?: 'password';
  dir?: 'ltr';
  note?: string;
};

const formField = ({ label, max, autocomplete, kind, dir, note }: FieldSpec): Field => {
  const field = input({
    label,
    max,
    kind,
    dir,
    onInput: () => field.error(null),
    onEnter: () => dismissKeyboard(),
  });
  field.field.autocomplete = autocomplete as AutoFill;
  if (note) field.el.append(h('small', { class: 'soft es-prose' }, note));
  return field;
};

const words = () => textCatalogue.progress.forms;

export const usernameField = ({ usernameMin, usernameMax }: AccountLimits, { isNew = false } = {}) =>
  formField({
    label: words().username,
    max: usernameMax,
    autocomplete: 'username',
    dir: 'ltr',
    note: isNew ? words().usernameRule(usernameMin, usernameMax) : undefined,
  });

export const passwordField = ({ passwordMax }: AccountLimits, label = words().password) =>
  formField({ label, max: passwordMax, autocomplete: 'current-password', kind: 'password' });

export const newPasswordField = ({ passwordMin, passwordMax }: AccountLimits, label = words().password) =>
  formField({
    label,
    max: passwordMax,
    autocomplete: 'new-password',
    kind: 'password',
    note: words().passwordRule(passwordMin),
  });

export const repeatField = ({ passwordMax }: AccountLimits) =>
  formField({ label: words().again, max: passwordMax, autocomplete: 'new-password', kind: 'password' });

export const codeField = () =>
  formField({
    label: words().code,
    max: mostCodeLetters,
    autocomplete: 'off',
    dir: 'ltr',
    note: words().codeHint,
  });
