import type { NameCheck } from '../../../rules/people/players.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, icon, input, raw } from '../../../ui/index.ts';
import { delayedCheck } from '../../account/delayed-check.ts';
import { nameProblemText, nameRules } from '../../account/names.ts';
import type { NameState } from './rules.ts';
import { hasAskedFor } from './start.ts';

/**
 * A field for the player's name. While they type, it asks the server whether the name is free. `changed` is called
 * whenever there is something new to show.
 */
export const nameField = ({ api, session }: Shell, changed: () => void) => {
  const words = textCatalogue.firstRun101;
  const rules = nameRules(session.status);
  const status = h('span', { class: 'first-status small' });
  let state: NameState = { kind: 'empty' };

  const become = (next: NameState) => {
    state = next;
    const isFree = next.kind === 'free';
    status.classList.toggle('green', isFree);
    status.replaceChildren(
      isFree ? raw(icon('check')) : '',
      isFree ? words.free : next.kind === 'checking' ? words.checking : '',
    );
    field.error(next.kind === 'bad' ? next.why : '');
    changed();
  };

  /** Says what is wrong with the name, given the server's error code. */
  const refuse = (code: string) => {
    check.cancel();
    become({ kind: 'bad', why: nameProblemText(code, session.status) });
  };

  const check = delayedCheck(
    async (typed): Promise<NameCheck> =>
      typed.length < rules.min
        ? { ok: false }
        : api.call('GET /account/name-check', { query: { name: typed } }),
  );

  const judge = (typed: string) => {
    check.cancel();
    if (!typed) return become({ kind: 'empty' });
    become({ kind: typed.length < rules.min ? 'unknown' : 'checking' });
    check.start(typed, answer => {
      if (!answer) become({ kind: 'unknown' });
      else if (answer.ok || (answer.error === 'taken' && hasAskedFor(typed))) become({ kind: 'free' });
      else refuse(answer.error ?? 'badName');
    });
  };

  const field = input({
    label: words.name,
    placeholder: words.placeholder,
    max: rules.max,
    end: status,
    onInput: value => judge(value.trim()),
  });

  return {
    el: field.el,
    get name() {
      return field.value.trim();
    },
    get state() {
      return state;
    },
    refuse,
    /**
     * Called before the player starts. A name that is too short is only refused now, since they may still have
     * been typing.
     */
    finish() {
      const { length } = field.value.trim();
      if (length > 0 && length < rules.min) refuse('badName');
    },
    close: check.cancel,
  };
};
