import '../../ui/widgets/cards.css';
import './account.css';
import type { MeRecord } from '../../rules/people/me.ts';
import type { Shell } from '../../shell/context.ts';
import type { Screen } from '../../shell/router.ts';
import { textCatalogue } from '../../text/index.ts';
import {
  button,
  chip,
  countryName,
  dismissKeyboard,
  flag,
  h,
  icon,
  input,
  page,
  priceOf,
  priceTag,
  raw,
} from '../../ui/index.ts';
import { callWithRequestId, errorCodeOf, RequestIds } from '../../ui/request-ids.ts';
import { countryPicker } from './country-picker.ts';
import { delayedCheck } from './delayed-check.ts';
import { guessRegion, isNameProblem, nameProblemText, nameRules } from './names.ts';
import { nameChangeNote, priceOfChanges, profileChanges } from './profile.ts';

/** Tells guests that their player lives on this phone only. */
export const accountGuestBox = (me: Pick<MeRecord, 'account'> | null) => {
  const { accountLine, accountText, guestTitle, guestText } = textCatalogue.account;
  const user = me?.account?.username;
  return h(
    'div',
    { class: 'account-box' },
    raw(icon(user ? 'shield' : 'user')),
    h(
      'div',
      { class: 'es-prose' },
      h('b', { class: user ? null : 'yellow' }, user ? accountLine(user) : guestTitle),
      h('p', { class: 'small soft' }, user ? accountText : guestText),
    ),
  );
};

/** What other players will see. */
const playerPreview = () => {
  const mark = h('span', { class: 'account-preview-mark' });
  const name = h('b');
  const country = h('span', { class: 'soft' });
  return {
    el: h('div', { class: 'shell-hero' }, mark, h('div', { class: 'col' }, name, country)),
    draw(shown: string, nation: string | null) {
      mark.replaceChildren(nation ? flag(nation) : raw(icon('user')));
      name.textContent = shown;
      country.textContent = nation ? countryName(nation) : textCatalogue.account.country;
    },
  };
};

/** The player's name. While they type another one, it asks the server whether they may have it. */
const nameField = ({ api, session }: Shell, changed: () => void) => {
  const words = textCatalogue.account;
  const status = h('span', { class: 'small account-status' });
  const check = delayedCheck(typed => api.call('GET /name/check', { query: { name: typed } }));
  const setStatus = (text: string, good = false) => {
    status.textContent = text;
    status.classList.toggle('green', good);
  };
  const refuse = (code: string) => field.error(nameProblemText(code, session.status));

  const judge = () => {
    check.cancel();
    field.error('');
    setStatus('');
    changed();
    const typed = field.value.trim();
    if (!typed || typed === session.me?.name || session.state !== 'ready') return;
    setStatus(words.checking);
    check.start(typed, answer => {
      const goodWord = session.me?.nameFree ? words.free : words.fine;
      setStatus(answer?.ok ? goodWord : '', true);
      if (answer && !answer.ok) refuse(answer.error ?? 'badName');
    });
  };
  const field = input({
    label: words.name,
    placeholder: words.namePlaceholder,
    value: session.me?.name ?? '',
    max: nameRules(session.status).max,
    end: status,
    onInput: judge,
  });
  return {
    el: field.el,
    get value() {
      return field.value;
    },
    refuse,
    close: check.cancel,
  };
};

/** Changes the player's name and country. */
export const accountScreen = (shell: Shell): Screen => ({
  id: 'account',
  backdrop: 'blur',
  mount(host) {
    const { api, session, router } = shell;
    const words = textCatalogue.account;
    const { me } = session;
    const ids = new RequestIds(api);
    const preview = playerPreview();
    let nation = me?.nation ?? null;

    const saveButton = button(words.save, {
      icon: 'check',
      kind: 'main wide',
      onTap: control => void save(control),
    });
    const draw = () => {
      preview.draw(name.value.trim() || me?.name || words.name, nation);
      const price = me && priceOfChanges(session.status, me, profileChanges(me, name.value, nation));
      saveButton.querySelector('.kit-price')?.remove();
      if (priceOf(price)) saveButton.append(priceTag(price, { box: true }));
    };
    const name = nameField(shell, draw);
    const picker = countryPicker({
      words,
      nation,
      regionAtOpening: guessRegion,
      chosenFirst: true,
      end: chip(words.change, { flat: true }),
      onChoose(chosen) {
        nation = chosen;
        draw();
      },
    });

    const close = () => {
      dismissKeyboard();
      picker.close();
      router.back();
    };

    const save = async (control: HTMLButtonElement) => {
      dismissKeyboard();
      // Compared with what the form began with: what was changed on another device meanwhile must not be changed back.
      const changes = profileChanges(me, name.value, nation);
      if (!changes) return close();
      const result = await callWithRequestId(control, ids, `profile:${JSON.stringify(changes)}`, requestId =>
        api.call('POST /me/profile', { body: { ...changes, requestId } }),
      );
      if (result.ok) {
        session.patchMe(result.value.me);
        // The player may have gone on, or been called to a match, which must stay open.
        if (router.current === 'account') close();
        return;
      }
      const code = result.reason === 'error' && errorCodeOf(result.error);
      if (changes.name && code && isNameProblem(code)) name.refuse(code);
    };

    const { el, body } = page({ title: words.title, sub: words.sub, onBack: close });
    body.classList.add('settings-columns', 'account-columns');
    body.append(
      h(
        'div',
        { class: 'shell-card' },
        h(
          'div',
          { class: 'shell-question' },
          name.el,
          h('p', { class: 'small soft es-prose' }, nameChangeNote(me, session.serverNow())),
        ),
        h('div', { class: 'shell-question' }, h('span', { class: 'caps' }, words.country), picker.el),
      ),
      h('div', { class: 'shell-card' }, preview.el, accountGuestBox(me), saveButton),
    );
    draw();
    host.append(el);
    dismissKeyboard();

    return () => {
      name.close();
      picker.close();
      dismissKeyboard();
    };
  },
});
