import { createLatest } from '../../../base/latest.ts';
import type { AccountDevice } from '../../../rules/people/accounts.ts';
import { timeAgo } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  chip,
  dialog,
  dismissKeyboard,
  h,
  type IconName,
  icon,
  list,
  pill,
  RequestIds,
  raw,
  retryButton,
  retryNote,
  setChip,
  toast,
} from '../../../ui/index.ts';
import { cardRow } from '../../../ui/widgets/cards.ts';
import { recoveryCodeCard } from './code-card.ts';
import { newPasswordField, passwordField, repeatField } from './fields.ts';
import type { FormsParts } from './parts.ts';
import { checkFilled, passwordProblem, repeatProblem, usernameOf } from './rules.ts';
import { allGood, submitForm } from './submit.ts';

const rowEm = 3.9;

const openPasswordSheet = ({ shell, limits, openSheet }: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const old = passwordField(limits, words.oldPassword);
  const password = newPasswordField(limits, words.newPassword);
  const again = repeatField(limits);
  const fields = [old, password, again];
  const ids = new RequestIds(shell.api);

  const change = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const problem = passwordProblem(password.value, limits);
    const good = allGood(
      [old, checkFilled(old.value)],
      [password, problem ?? (password.value === old.value ? words.sameAsOld : null)],
      [again, repeatProblem(password.value, again.value)],
    );
    if (!good) return;
    const body = { old: old.value, password: password.value };
    // If the answer gets lost, the old password may be wrong by now. The next tap repeats the request and gets it.
    const requestId = ids.get(JSON.stringify(body));
    const done = await submitForm(
      control,
      () => shell.api.call('POST /account/password', { body: { ...body, requestId } }),
      ({ error }) => {
        if (error === 'badLogin') return { field: old, text: words.wrongPassword };
        return error === 'weakPassword' ? { field: password } : null;
      },
    );
    if (!done) return;
    for (const field of fields) field.set('');
    toast(words.passwordChanged, 'good');
    panel.close();
  };

  const submit = button(words.changePassword, {
    kind: 'main wide',
    icon: 'key',
    onTap: control => void change(control),
  });
  const content = h('div', { class: 'forms-fields' }, ...fields.map(({ el }) => el), submit);
  const panel = openSheet(content, words.changePassword, 'pg-password-sheet');
};

const openCodeSheet = ({ shell, limits, openSheet }: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const password = passwordField(limits);

  const renew = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    if (!allGood([password, checkFilled(password.value)])) return;
    const done = await submitForm(
      control,
      () =>
        shell.api.call('POST /account/new-code', {
          body: { password: password.value },
        }),
      ({ error }) => (error === 'badLogin' ? { field: password, text: words.wrongPassword } : null),
    );
    if (!done) return;
    password.set('');
    content.replaceChildren(recoveryCodeCard(done.answer.recoveryCode, { onDone: () => panel.close() }));
  };

  const content = h(
    'div',
    { class: 'forms-fields' },
    h('p', { class: 'soft es-prose' }, words.newCodeHint),
    password.el,
    button(words.newCode, { kind: 'main wide', icon: 'shield', onTap: control => void renew(control) }),
  );
  const panel = openSheet(content, words.newCode, 'pg-code-sheet');
};

const logOut = async ({ shell }: FormsParts, control: HTMLButtonElement) => {
  const words = textCatalogue.progress.forms;
  const { api, session, router } = shell;
  dismissKeyboard();
  const sure = await dialog({
    title: words.logoutTitle,
    text: words.logoutText,
    actions: [
      { label: words.cancel, value: false },
      { label: words.logout, value: true, kind: 'main' },
    ],
  });
  if (!sure) return;
  const done = await submitForm(
    control,
    () => api.call('POST /account/logout', { body: {} }),
    ({ error, reason }) =>
      error === 'forbidden' && reason === 'noAccount' ? { text: words.noAccount } : null,
  );
  if (!done) return;
  session.forget();
  toast(words.loggedOut, 'good');
  router.home();
  void session.start();
};

const accountCard = (parts: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const action = (name: string, mark: IconName, label: string, note: string, onTap: () => void) => {
    const row = cardRow({ icon: mark, label, note, onTap });
    row.dataset.action = name;
    return row;
  };
  return h(
    'section',
    { class: 'shell-card' },
    h(
      'h3',
      { class: 'shell-card-head' },
      raw(icon('user')),
      h('span', { dir: 'auto' }, words.accountLine(usernameOf(parts.shell.session.me) ?? '')),
    ),
    h(
      'div',
      { class: 'row' },
      pill(words.protectedBadge, { icon: 'shield' }),
      pill(words.code, { icon: 'key' }),
    ),
    h('h4', { class: 'caps' }, words.securityTitle),
    action('change-password', 'key', words.changePassword, words.changePasswordSub, () =>
      openPasswordSheet(parts),
    ),
    action('new-code', 'shield', words.newCode, words.newCodeSub, () => openCodeSheet(parts)),
    button(words.logout, { kind: 'wide', icon: 'back', onTap: control => void logOut(parts, control) }),
  );
};

const devicesCard = ({ shell }: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const { loading, failed } = textCatalogue.progress;
  const count = chip('');
  count.classList.add('small');
  const area = h('div', { class: 'forms-devices' });
  const latest = createLatest();

  const drop = async (control: HTMLButtonElement, device: string) => {
    dismissKeyboard();
    const done = await submitForm(control, () =>
      shell.api.call('POST /account/devices/drop', { body: { device } }),
    );
    if (!done) return;
    toast(words.dropped, 'good');
    void load();
  };

  const deviceRow = ({ id, label, createdAt, lastUsedAt, current }: AccountDevice) => {
    const used = words.lastUsed(timeAgo(lastUsedAt ?? createdAt, shell.session.serverNow()));
    const end = current
      ? chip(words.thisDevice)
      : button(words.drop, { size: 'small', onTap: control => void drop(control, id) });
    return cardRow({ icon: 'signal', label: label || words.unknownDevice, note: used, end });
  };

  const load = async () => {
    const mine = latest.begin();
    count.hidden = true;
    area.replaceChildren(h('p', { class: 'soft' }, loading));
    const devices = await shell.api.call('GET /account/devices').catch(() => null);
    if (!mine.isLatest) return;
    if (!devices) {
      area.replaceChildren(retryNote(failed, load));
      return;
    }
    const { items, max } = devices;
    setChip(count, words.devicesSub(items.length, max));
    count.hidden = false;
    const rows = list({
      rowEm,
      gapEm: 0.35,
      render: deviceRow,
      empty: { text: words.noDevices, action: retryButton(load) },
    });
    area.replaceChildren(rows.el);
    rows.set(items);
  };
  void load();

  return h(
    'section',
    { class: 'shell-card' },
    h('h3', { class: 'shell-card-head' }, h('span', { class: 'grow' }, words.devices), count),
    area,
  );
};

/** The player's own account: its password, its recovery code and the phones it is logged in on. */
export const accountTab = (parts: FormsParts) =>
  h('div', { class: 'forms-columns pg-hub-cols' }, accountCard(parts), devicesCard(parts));
