import { normaliseUsername } from '../../../rules/people/accounts.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, dismissKeyboard, h, RequestIds, toast } from '../../../ui/index.ts';
import { deviceLabel } from '../device-label.ts';
import { codePlaceholder, recoveryCodeCard } from './code-card.ts';
import { newPasswordField, repeatField, usernameField } from './fields.ts';
import { doneMark, type FormsParts, questions, twoColumns } from './parts.ts';
import { passwordProblem, repeatProblem, usernameProblem } from './rules.ts';
import { allGood, submitForm } from './submit.ts';

/** Turns the guest into an account. */
export const createTab = ({ shell, limits }: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const { api, session, router } = shell;
  const ids = new RequestIds(api);
  const username = usernameField(limits, { isNew: true });
  const password = newPasswordField(limits);
  const again = repeatField(limits);
  const fieldOf: Record<string, typeof username> = {
    badName: username,
    wordFilter: username,
    taken: username,
    weakPassword: password,
  };

  const create = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const name = normaliseUsername(username.value);
    const good = allGood(
      [username, usernameProblem(name, limits)],
      [password, passwordProblem(password.value, limits)],
      [again, repeatProblem(password.value, again.value)],
    );
    if (!good) return;
    const key = `create:${name}:${password.value}`;
    const body = {
      username: name,
      password: password.value,
      requestId: ids.get(key),
      device: deviceLabel(navigator.userAgent),
    };
    const done = await submitForm(
      control,
      () => api.call('POST /account/create', { body }),
      ({ error }) => (fieldOf[error] ? { field: fieldOf[error] } : null),
    );
    if (!done) return;
    const made = done.answer;
    ids.done(key);
    session.patchMe({ account: { username: made.username } });
    toast(words.created(made.username), 'good');
    form.replaceChildren(doneMark(words.created(made.username), words.sub.account));
    side.replaceChildren(recoveryCodeCard(made.recoveryCode, { onDone: () => router.back() }));
  };

  const form = h('div', { class: 'forms-fields' }, questions(username, password, again));
  const side = h(
    'div',
    { class: 'forms-side' },
    codePlaceholder(),
    h('p', { class: 'small soft es-prose' }, words.lockNote),
    button(words.create, { kind: 'main wide', icon: 'plus', onTap: control => void create(control) }),
  );
  return twoColumns(form, side);
};
