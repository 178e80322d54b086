import './account.css';
import { isNativeApp } from '../../device/native.ts';
import { ApiError } from '../../net/api.ts';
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
  raw,
} from '../../ui/index.ts';
import { callWithRequestId, RequestIds } from '../../ui/request-ids.ts';
import { countryPicker } from './country-picker.ts';
import { delayedCheck } from './delayed-check.ts';
import { guessRegion, isNameProblem, nameProblemText, nameRules } from './names.ts';
import { nameChangeNote, profileChanges } from './profile.ts';

/** True in every browser on an iPhone, since they are all built on Safari. */
const inSafari = () => navigator.vendor.startsWith('Apple') && !isNativeApp();

/** Tells guests that their player lives on this phone only. */
export const accountGuestBox = (me: Pick<MeRecord, 'account'> | null) => {
  const { accountLine, accountText, guestTitle, guestText, guestOnSafari } = textCatalogue.account;
  const user = me?.account?.username;
  const note = inSafari() ? guestOnSafari : guestText;
  return h(
    'div',
    { class: 'account-box' },
    raw(icon(user ? 'shield' : 'user')),
    h(
      'div',
      { class: 'es-prose' },
      h('b', { class: user ? null : 'yellow' }, user ? accountLine(user) : guestTitle),
      h('p', { class: 'small soft' }, user ? accountText : note),
    ),
  );
};

/** Changes the player's name and country. */
export const accountScreen = ({ api, session, router }: Shell): Screen => ({
  id: 'account',
  backdrop: 'blur',
  mount(host) {
    const words = textCatalogue.account;
    const { me } = session;
    const ids = new RequestIds(api);
    const status = h('span', { class: 'small account-status' });
    let nation = me?.nation ?? null;

    // --- What others will see -------------------------------------------------------------------------------

    const previewMark = h('span', { class: 'account-preview-mark' });
    const previewName = h('b');
    const previewCountry = h('span', { class: 'soft' });
    const drawPreview = () => {
      previewMark.replaceChildren(nation ? flag(nation) : raw(icon('user')));
      previewName.textContent = name.value.trim() || me?.name || words.name;
      previewCountry.textContent = nation ? countryName(nation) : words.country;
    };

    // --- Name -----------------------------------------------------------------------------------------------

    const check = delayedCheck(typed => api.call('GET /name/check', { query: { name: typed } }));
    const setStatus = (text: string, good = false) => {
      status.textContent = text;
      status.classList.toggle('green', good);
    };
    const checkName = () => {
      check.cancel();
      name.error('');
      setStatus('');
      drawPreview();
      const typed = name.value.trim();
      if (!typed || typed === session.me?.name || session.state !== 'ready') return;
      setStatus(words.checking);
      check.start(typed, answer => {
        const goodWord = session.me?.nameFree ? words.free : words.fine;
        setStatus(answer?.ok ? goodWord : '', true);
        if (answer && !answer.ok) name.error(nameProblemText(answer.error ?? 'badName', session.status));
      });
    };
    const name = input({
      label: words.name,
      placeholder: words.namePlaceholder,
      value: me?.name ?? '',
      max: nameRules(session.status).max,
      end: status,
      onInput: checkName,
    });

    const picker = countryPicker({
      words,
      nation,
      regionAtOpening: guessRegion,
      chosenFirst: true,
      end: chip(words.change, { flat: true }),
      onChoose(chosen) {
        nation = chosen;
        drawPreview();
      },
    });

    // --- Saving ---------------------------------------------------------------------------------------------

    const close = () => {
      dismissKeyboard();
      picker.close();
      router.back();
    };

    const save = async (control: HTMLButtonElement) => {
      dismissKeyboard();
      const changes = profileChanges(session.me, name.value, nation);
      if (!changes) {
        close();
        return;
      }
      const result = await callWithRequestId(control, ids, `profile:${JSON.stringify(changes)}`, requestId =>
        api.call('POST /me/profile', { body: { ...changes, requestId } }),
      );
      if (result.ok) {
        session.patchMe(result.value.me);
        if (host.isConnected) close();
        return;
      }
      const code = result.reason === 'error' && result.error instanceof ApiError ? result.error.code : '';
      if (changes.name && isNameProblem(code)) name.error(nameProblemText(code, session.status));
    };

    const { el, body } = page({ title: words.title, sub: words.sub, onBack: close });
    body.classList.add('settings-columns');
    body.append(
      h(
        'div',
        { class: 'shell-card' },
        name.el,
        h('p', { class: 'small soft es-prose' }, nameChangeNote(me, session.serverNow())),
        h('span', { class: 'caps' }, words.country),
        picker.el,
      ),
      h(
        'div',
        { class: 'shell-card' },
        h(
          'div',
          { class: 'account-preview' },
          previewMark,
          h('div', { class: 'col' }, previewName, previewCountry),
        ),
        accountGuestBox(me),
        button(words.save, { icon: 'check', kind: 'main wide', onTap: control => void save(control) }),
      ),
    );
    drawPreview();
    host.append(el);
    dismissKeyboard();

    return () => {
      check.cancel();
      picker.close();
      dismissKeyboard();
    };
  },
});
