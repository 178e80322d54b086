import { type SavedGuest, unnamedGuest } from '../../../net/session.ts';
import { normaliseUsername } from '../../../rules/people/accounts.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, dismissKeyboard, flag, h, largeSign, toast } from '../../../ui/index.ts';
import { deviceLabel } from '../device-label.ts';
import { passwordField, usernameField } from './fields.ts';
import { type FormsParts, questions, takeLogin, twoColumns } from './parts.ts';
import { checkFilled } from './rules.ts';
import { allGood, submitForm } from './submit.ts';

const guestRow = (parts: FormsParts, guest: SavedGuest) => {
  const words = textCatalogue.progress.forms;
  const { session, router } = parts.shell;
  const play = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const done = await submitForm(
      control,
      () => session.useGuest(guest.id),
      ({ error }) => (error === 'badSecret' ? { text: words.guestGone } : null),
    );
    if (done) {
      toast(words.guestBack(session.me?.name ?? guest.name), 'good');
      router.home();
    } else if (!session.savedGuests.some(({ id }) => id === guest.id)) parts.showTab('login');
  };
  // The name is missing when the server couldn't say who the guest was as this phone saved them.
  const isNamed = guest.name !== unnamedGuest;
  return h(
    'div',
    { class: 'shell-row' },
    flag(guest.nation),
    h(
      'span',
      { class: 'shell-row-words' },
      h('b', { dir: 'auto' }, isNamed ? guest.name : words.earlierGuest),
      isNamed && h('small', { class: 'soft' }, words.guestLevel(guest.level)),
    ),
    button(words.guestPlay, { size: 'small', icon: 'play', onTap: control => void play(control) }),
  );
};

const loginTip = () => {
  const words = textCatalogue.progress.forms;
  return h(
    'div',
    { class: 'shell-hero forms-tip' },
    largeSign('key'),
    h('b', null, words.title.login),
    h('p', { class: 'small soft es-prose' }, words.lockNote),
  );
};

/** Logs in to an account, or brings back a guest who played on this phone. */
export const loginTab = (parts: FormsParts) => {
  const words = textCatalogue.progress.forms;
  const { shell, limits, showTab } = parts;
  const { api, session, router } = shell;
  const username = usernameField(limits);
  const password = passwordField(limits);

  const logIn = async (control: HTMLButtonElement) => {
    dismissKeyboard();
    const name = normaliseUsername(username.value);
    if (!allGood([username, checkFilled(name)], [password, checkFilled(password.value)])) return;
    const body = { username: name, password: password.value, device: deviceLabel(navigator.userAgent) };
    const done = await submitForm(
      control,
      () => api.call('POST /account/login', { body }),
      ({ error }) => (error === 'badLogin' ? { field: password } : null),
    );
    if (!done) return;
    await takeLogin(shell, done.answer, words.loggedIn(done.answer.name));
    router.home();
  };

  const guests = session.savedGuests.filter(({ id }) => id !== String(session.me?.id ?? ''));
  const form = h(
    'div',
    { class: 'forms-fields' },
    questions(username, password),
    button(words.forgot, { size: 'small', icon: 'shield', onTap: () => showTab('recover') }),
  );
  const side = h(
    'div',
    { class: 'forms-side' },
    guests.length
      ? [
          h('h3', { class: 'shell-card-head' }, words.savedGuests),
          h(
            'div',
            { class: 'forms-guests' },
            guests.map(guest => guestRow(parts, guest)),
          ),
        ]
      : loginTip(),
    button(words.login, { kind: 'main wide', icon: 'key', onTap: control => void logIn(control) }),
  );
  return twoColumns(form, side);
};
