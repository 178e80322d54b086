import { normaliseUsername } from '../../../rules/people/accounts.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, dismissKeyboard, h, RequestIds } from '../../../ui/index.ts';
import { deviceLabel } from '../device-label.ts';
import { codePlaceholder, recoveryCodeCard } from './code-card.ts';
import { codeField, newPasswordField, repeatField, usernameField } from './fields.ts';
import { doneMark, type FormsParts, questions, takeLogin, twoColumns } from './parts.ts';
import { checkFilled, normaliseCode, passwordProblem, repeatProblem } from './rules.ts';
import { allGood, submitForm } from './submit.ts';

/** In a window lower than this the last field stands beside the others. */
const roomForAllFieldsPx = 620;

/** Sets a new password with the recovery code. */
export const recoverTab = ({ shell, limits }: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const { api, router } = shell;
  const ids = new RequestIds(api);
  const username = usernameField(limits);
  const code = codeField();
  const password = newPasswordField(limits, words.newPassword);
  const again = repeatField(limits);

  const recover = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const body = {
      username: normaliseUsername(username.value),
      code: normaliseCode(code.value),
      password: password.value,
      device: deviceLabel(navigator.userAgent),
    };
    const good = allGood(
      [username, checkFilled(body.username)],
      [code, checkFilled(body.code)],
      [password, passwordProblem(password.value, limits)],
      [again, repeatProblem(password.value, again.value)],
    );
    if (!good) return;
    const fieldOf: Record<string, typeof code> = { badCode: code, weakPassword: password };
    // The code works only once. If the answer gets lost, the next tap repeats the request and gets it.
    const requestId = ids.get(JSON.stringify(body));
    const done = await submitForm(
      control,
      () =>
        api.call('POST /account/recover', {
          body: { ...body, requestId },
        }),
      ({ error }) => (fieldOf[error] ? { field: fieldOf[error] } : null),
    );
    if (!done) return;
    const reply = done.answer;
    await takeLogin(shell, reply, words.recovered);
    form.replaceChildren(doneMark(words.recovered));
    side.replaceChildren(recoveryCodeCard(reply.recoveryCode, { onDone: () => router.home() }));
  };

  const allTogether = innerHeight >= roomForAllFieldsPx;
  const form = h('div', { class: 'forms-fields' }, questions(username, code, password, allTogether && again));
  const side = h(
    'div',
    { class: 'forms-side' },
    !allTogether && again.el,
    codePlaceholder(),
    h('p', { class: 'small soft es-prose' }, words.lockNote),
    button(words.recover, { kind: 'main wide', icon: 'shield', onTap: control => void recover(control) }),
  );
  return twoColumns(form, side);
};
