/*
 * Builds the account part of the settings: the row with the player's id, and the card with name,
 * country and login buttons. The card takes its values from the session when it is called and
 * never updates itself, so the settings page calls accountCard again and swaps the element.
 */
import type { MeRecord } from '../../rules/people/me.ts';
import type { Shell } from '../../shell/context.ts';
import {
  currentLanguage,
  isolateLtr,
  isolateRtlLines,
  stripIsolates,
  textCatalogue,
} from '../../text/index.ts';
import { button, chip, flag, h } from '../../ui/index.ts';
import { card, cardRow } from '../../ui/widgets/cards.ts';
import { changeCosts } from '../account/profile.ts';
import { confirmLogout, copyToClipboard, logoutGuest } from './actions.ts';

const idWords = (id: string) => {
  const { copy } = textCatalogue.settings101;
  if (currentLanguage() !== 'fa') return `${id} · ${copy}`;
  // Persian runs from right to left, so the id is isolated to keep its own order. The marks inside
  // the copy word are stripped before the whole line gets its own.
  return isolateRtlLines(`${isolateLtr(id)} · ${stripIsolates(copy)}`);
};

/** The player's id, to copy for whoever helps them. */
export const myIdRow = (me: Pick<MeRecord, 'id'> | null) => {
  const { myId, noId } = textCatalogue.settings101;
  if (!me) return cardRow({ icon: 'copy', label: myId, end: chip(noId, { flat: true }) });
  const id = String(me.id);
  const end = chip(idWords(id), { flat: true });
  // Keeps a browser's page translation from altering the id.
  end.translate = false;
  return cardRow({
    icon: 'copy',
    label: myId,
    end,
    chevron: false,
    onTap: () => void copyToClipboard(id),
  });
};

/** Who plays on this phone, and the ways to change that. Drawn anew on every change of the record. */
export const accountCard = (shell: Shell) => {
  const words = textCatalogue.settings101;
  const { session, nav } = shell;
  const { me, status } = session;
  const spec = { title: words.account, icon: 'user', cls: 'gold' } as const;
  // Without a record there is neither a name nor an account to manage, so the card ends with the
  // offline note.
  if (!me) return card(spec, myIdRow(null), h('p', { class: 'small soft es-prose' }, words.offline));

  // A guest has a record but no username. This decides the button's label and which of the two
  // logouts runs.
  const registered = Boolean(me.account?.username);
  const costs = changeCosts(status, me);
  return card(
    spec,
    myIdRow(me),
    cardRow({
      icon: me.nation ? flag(me.nation) : 'user',
      label: h('b', null, me.name),
      note: words.costs(costs.name, costs.country),
      end: chip(words.change, { flat: true }),
      onTap: () => nav.open('account'),
    }),
    h(
      'div',
      { class: 'row settings-account' },
      button(registered ? words.manage : words.register, {
        icon: registered ? 'key' : 'user',
        kind: registered ? 'small' : 'small main',
        onTap: () => nav.open('accountForms'),
      }),
      button(words.logout, {
        icon: 'cross',
        kind: 'small plain',
        onTap: () => void (registered ? confirmLogout(shell) : logoutGuest(shell)),
      }),
    ),
  );
};
