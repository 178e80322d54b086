// The table of a team's members, and what its captain and managers do from it.
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { personName } from '../../../panels/person-name.ts';
import { openPlayerMenu, type PlayerMenuAction } from '../../../panels/player-menu.ts';
import type { PlayerRef } from '../../../rules/people/friends.ts';
import {
  longestRemovalNote,
  TEAM_KICK_REASONS,
  type Team,
  type TeamKickReason,
  type TeamMember,
  type TeamRole,
} from '../../../rules/people/teams.ts';
import { nav } from '../../../shell/nav.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, type Child, dialog, groups, h, icon, input, raw, tag } from '../../../ui/index.ts';
import { tappable } from '../parts.ts';
import { applyTeamCall, columnHeader } from './frame.ts';
import {
  countsFromLaterWeek,
  isTeamStaff,
  type MemberAction,
  memberActions,
  teamMemberRows,
} from './rules.ts';

const confirm = (title: string, text: string, yes: string, extra?: Child) =>
  dialog({
    title,
    text,
    extra,
    actions: [
      { label: textCatalogue.team101.cancel, value: false, kind: 'main' },
      { label: yes, value: true },
    ],
  });

const kickMember = async ({ id, name }: PlayerRef, reason: TeamKickReason, row: Element) => {
  const words = textCatalogue.team101.member;
  const field = input({
    label: words.noteLabel,
    placeholder: words.notePlaceholder,
    max: longestRemovalNote,
  });
  if (!(await confirm(words.kickTitle(name), words.kickText(words.reasons[reason]), words.kickYes, field.el)))
    return;
  const body = { player: id, reason, note: field.value.trim() || undefined };
  await applyTeamCall(row, () => api.call('POST /team/remove', { body }), words.kicked(name));
};

const menuActions = (player: PlayerRef, row: Element): Record<MemberAction, PlayerMenuAction> => {
  const words = textCatalogue.team101.member;
  const { handOverTitle, handOverText, handOverYes } = textCatalogue.teams.member;
  const give = (role: TeamRole, done: string) =>
    applyTeamCall(row, () => api.call('POST /team/role', { body: { player: player.id, role } }), done);
  const handOver = async () => {
    if (await confirm(handOverTitle(player.name), handOverText, handOverYes))
      await give('captain', words.handedOver(player.name));
  };
  const reasons = TEAM_KICK_REASONS.map(reason => ({
    label: words.reasons[reason],
    onTap: () => kickMember(player, reason, row),
  }));
  return {
    makeManager: {
      label: words.promote,
      icon: 'up',
      onTap: () => give('manager', words.promoted(player.name)),
    },
    makeMember: {
      label: words.demote,
      icon: 'down',
      onTap: () => give('member', words.demoted(player.name)),
    },
    handOver: { label: words.makeCaptain, icon: 'crown', onTap: handOver },
    remove: { label: words.kick, icon: 'exit', kind: 'buy', choices: { hint: words.kickWhy, list: reasons } },
  };
};

const openTeamPlayer = (player: PlayerRef, anchor: HTMLElement, kinds: MemberAction[] = []) => {
  const onProfile = () => nav.open('playerCard', { seed: player });
  if (player.id === session.me?.id) return onProfile();
  const all = menuActions(player, anchor);
  openPlayerMenu(player, anchor, {
    onProfile,
    actions: kinds.map(kind => all[kind]),
    scroller: anchor.closest('[data-list]'),
  });
};

const roleBadge = (role: TeamRole) => {
  const badge = tag(
    textCatalogue.team101.role[role],
    { captain: 'gold', manager: 'official', member: 'dim' }[role],
  );
  if (role !== 'member') badge.prepend(raw(icon(role === 'captain' ? 'crown' : 'shield')));
  return badge;
};

const memberRow = (member: TeamMember, rank: number, myRole?: TeamRole) => {
  const words = textCatalogue.team101;
  const { player, me, newThisWeek } = member;
  const later = countsFromLaterWeek(member, session.serverNow());
  const row = h(
    'button',
    {
      class: ['so-row tm1-member', rank <= 3 && `podium-${rank}`, me && 'me', newThisWeek && 'fresh']
        .filter(Boolean)
        .join(' '),
      type: 'button',
      'data-player': player.id,
    },
    h('b', { class: `tm1-rank r${rank}` }, rank),
    h(
      'span',
      { class: 'tm1-person' },
      personName({ ...player, name: me ? words.you(player.name) : player.name }),
      member.counts && h('b', { class: 'yellow', title: words.bestFiveNote }, '★'),
      roleBadge(member.role),
      later ? tag(words.eligibleNextWeek, 'dim') : newThisWeek && tag(words.newTag, 'good'),
    ),
    h('b', null, groups(member.trophiesWeek)),
    raw(icon('right')),
  );
  return tappable(row, () => openTeamPlayer(player, row, memberActions(myRole, member)));
};

const candidateRow = (player: PlayerRef) => {
  const { team101, teams } = textCatalogue;
  const answer = (accept: boolean) => (pressed: Element) =>
    applyTeamCall(
      pressed,
      () => api.call('POST /team/requests/answer', { body: { player: player.id, accept } }),
      (accept ? teams.requests.accepted : teams.requests.refused)(player.name),
      accept ? 'good' : 'info',
    );
  const person = h(
    'button',
    { class: 'tm1-person', type: 'button' },
    personName(player),
    tag(team101.role.candidate, 'hot'),
  );
  return h(
    'div',
    { class: 'so-row tm1-member candidate', 'data-player': player.id },
    h('b', { class: 'tm1-rank' }, '–'),
    tappable(person, () => openTeamPlayer(player, person)),
    h('b', null, 0),
    button(team101.accept, { kind: 'good', size: 'small', icon: 'check', onTap: answer(true) }),
    button(team101.decline, { size: 'small', onTap: answer(false) }),
  );
};

/** Without `myRole` the table has no actions. */
export const membersTable = ({ members, requests }: Team, myRole?: TeamRole) => {
  const { rank, player, weekFans } = textCatalogue.team101.cols;
  return [
    columnHeader('members', [rank, player, weekFans, '']),
    h(
      'div',
      { class: 'so-scroll fades-below', 'data-list': true },
      teamMemberRows(members).map((member, index) => memberRow(member, index + 1, myRole)),
      isTeamStaff(myRole) && requests.map(request => candidateRow(request.player)),
    ),
  ];
};
