// Picking friends, and inviting them into the team.
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { personName } from '../../../panels/person-name.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { PlayerRef } from '../../../rules/people/friends.ts';
import type { Team } from '../../../rules/people/teams.ts';
import type { AnswerOf } from '../../../rules/wire.ts';
import { teamStore } from '../../../stores/team.ts';
import { errorText, spaced, textCatalogue } from '../../../text/index.ts';
import { busy, button, h, icon, input, raw, setLocked, sheet, stateNote, toast } from '../../../ui/index.ts';
import { failureText, fill, loadingNote, tappable } from '../parts.ts';
import { currentRules } from './frame.ts';

export const friendPicker = (inTeam: string[] = [], onChange = () => {}) => {
  const el = h('div', { class: 'so-scroll fades-below', 'data-list': true }, loadingNote());
  /** In the order in which they were ticked. */
  const picked = new Set<string>();
  let friends: PlayerRef[] = [];
  const added: PlayerRef[] = [];

  const row = (player: PlayerRef) => {
    const { team101, teams } = textCatalogue;
    const off = inTeam.includes(player.id);
    const element = h(
      'button',
      {
        class: off ? 'so-row tm1-pick dim off' : 'so-row tm1-pick',
        type: 'button',
        role: 'checkbox',
        'aria-checked': String(picked.has(player.id)),
      },
      personName(player),
      h(
        'small',
        { class: 'soft grow' },
        off ? team101.inTeamNow : player.level > 0 && teams.level(player.level),
      ),
      h('i', null, raw(icon('check'))),
    );
    return tappable(element, () => {
      if (off) return;
      if (!picked.delete(player.id)) picked.add(player.id);
      element.setAttribute('aria-checked', String(picked.has(player.id)));
      onChange();
    });
  };
  const draw = () => {
    const all = [...added, ...friends.filter(friend => !added.some(({ id }) => id === friend.id))];
    fill(el, all.length > 0 ? all.map(row) : stateNote('friends', textCatalogue.team101.noFriends));
  };

  return {
    el,
    picked,
    /** As many as one batch of invites may hold. */
    batch: () => [...picked].slice(0, currentRules().inviteMany),
    nameOf: (id: string) => friends.find(friend => friend.id === id)?.name ?? id,
    async load() {
      try {
        friends = (await api.call('GET /friends')).friends.map(({ player }) => player);
        draw();
      } catch (failure) {
        if (added.length === 0) fill(el, stateNote('signal', failureText(failure)));
      }
    },
    add(id: string) {
      if (![...added, ...friends].some(known => known.id === id))
        added.unshift({ id, name: id, nation: null, level: 0 });
      picked.add(id);
      draw();
      onChange();
    },
  };
};

const tellOutcome = (
  { sent, skipped }: AnswerOf<'POST /team/invite-many'>,
  nameOf: (id: string) => string,
) => {
  const { team101, teams } = textCatalogue;
  const lines = skipped.map(({ player, reason }) =>
    reason.error === 'inTeam'
      ? teams.invite.inOther(nameOf(player))
      : team101.skipped(nameOf(player), errorText(reason)),
  );
  if (sent.length > 0) lines.unshift(team101.invited(sent.length));
  if (lines.length > 0) toast(spaced(...lines), sent.length > 0 ? 'good' : 'bad');
};

export const openInviteSheet = (team: Team) => {
  const words = textCatalogue.team101;
  const showCount = () => {
    sendButton.querySelector('span')!.textContent = words.sendInvites(picker.picked.size);
    setLocked(sendButton, picker.picked.size === 0 ? words.pickSome : null);
  };
  const picker = friendPicker(
    team.members.map(({ player }) => player.id),
    showCount,
  );

  const addId = () => {
    const id = field.value.trim().toUpperCase();
    if (id === '') return toast(words.noId);
    if (id === session.me?.id) return toast(words.ownId);
    picker.add(id);
    field.set('');
  };
  const send = async (pressed: Element) => {
    const result = await busy(pressed, () =>
      api.call('POST /team/invite-many', { body: { players: picker.batch() } }),
    );
    if (!result.ok) return;
    teamStore.putTeam(result.value.team);
    tellOutcome(result.value, picker.nameOf);
    opened.close();
  };

  const field = input({
    kind: 'search',
    dir: 'ltr',
    placeholder: words.idPlaceholder,
    max: 24,
    onEnter: addId,
  });
  const sendButton = button('', { kind: 'main', size: 'wide', icon: 'send', onTap: send });
  const content = h(
    'div',
    { class: 'tm1-invite' },
    h('small', { class: 'soft es-prose' }, words.inviteText),
    h(
      'div',
      { class: 'tm1-tools' },
      field.el,
      button(words.addId, { size: 'small', icon: 'plus', onTap: addId }),
    ),
    picker.el,
    sendButton,
  );
  const opened = sheet(content, { title: words.inviteTitle(translateTeamName(team.name)) });
  void opened.closed.then(teamStore.onChange(() => teamStore.team?.id === team.id || opened.close()));
  showCount();
  void picker.load();
  return opened;
};
