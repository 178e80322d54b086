// The frame around the team screen's views, and the pieces that the views share.
import type { Cleanups } from '../../../base/cleanups.ts';
import { session } from '../../../net/session.ts';
import { rankPicture } from '../../../panels/boards/pictures.ts';
import { picture } from '../../../panels/picture.ts';
import { teamClubEmblem, translateTeamName } from '../../../panels/team-emblem.ts';
import type { Team } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, type Child, groups, h, type RequestIds, type ToastKind, toast } from '../../../ui/index.ts';
import { podiumPlaces, teamDoorLine, teamRulesOf } from './rules.ts';

export type TeamPlace = 'mine' | 'list' | 'cabinet' | 'edit' | 'create' | { id: string; name: string };

export type TeamFrame = {
  cleanups: Cleanups;
  requestIds: RequestIds;
  go(place: TeamPlace): void;
  redraw(): void;
};

/** `body` may be the same element each time: it then keeps its place, its scrolling and what is typed in it. */
export type TeamView = { head: Child; body: HTMLElement };

export const currentRules = () => teamRulesOf(session.status);

export const doorLine = (team: Parameters<typeof teamDoorLine>[0]) => {
  const { league, fans } = session.me ?? {};
  return teamDoorLine(team, { league: league?.highestLeague ?? league?.step ?? 1, fans: fans?.now });
};

/** Makes a call that answers with the changed team, keeps that team and says `done`. null after a failure. */
export const applyTeamCall = async (
  pressed: Element,
  call: () => Promise<Team>,
  done: string,
  tone: ToastKind = 'good',
) => {
  const result = await busy(pressed, call);
  if (!result.ok) return null;
  teamStore.putTeam(result.value);
  toast(done, tone);
  return result.value;
};

export const titleBlock = (title: string, sub?: string, highlighted = true) =>
  h(
    'div',
    { class: 'so-lines tm1-title' },
    h('bdi', { class: highlighted ? 'live-ellipsis yellow' : 'live-ellipsis' }, title),
    sub && h('small', { class: 'live-ellipsis', dir: 'auto' }, sub),
  );

export const viewBody = (cls: string, ...content: Child[]) => h('div', { class: `tm1-view ${cls}` }, content);

export const footRow = (left: Child, ...actions: Child[]) =>
  h('div', { class: 'tm1-foot' }, h('div', { class: 'grow small' }, left), actions);

export const columnHeader = (cls: string, labels: string[]) =>
  h(
    'div',
    { class: `tm1-columns caps ${cls}` },
    labels.map(label => h('span', null, label)),
  );

export const podiumView = ({ cabinet }: Team) => {
  const { gold, silver, bronze } = textCatalogue.team101;
  const figures = podiumPlaces.map((place, index) => {
    const title = [gold, silver, bronze][index];
    const count = cabinet.list.filter(trophy => trophy.place === place).length;
    return h(
      'span',
      { title, role: 'img', 'aria-label': `${title}: ${count}` },
      picture(rankPicture(place), '', 'tm1-medal'),
      h('b', null, count),
    );
  });
  return h('div', { class: 'so-well tm1-podium' }, figures);
};

const teamStatTile = (value: string, label: string) =>
  h('div', { class: 'so-well tm1-stat' }, h('b', null, value), h('small', { class: 'soft' }, label));

export const teamHead = (team: Team) => {
  const { stats, slogan, ordinal } = textCatalogue.team101;
  return [
    teamClubEmblem(team, 2.55),
    titleBlock(translateTeamName(team.name), team.slogan ? slogan(team.slogan) : doorLine(team), false),
    podiumView(team),
    teamStatTile(`${team.members.length} / ${team.max}`, stats.members),
    teamStatTile(team.place === undefined ? stats.top : ordinal(team.place), stats.ranking),
    teamStatTile(groups(team.trophies), stats.fans),
  ];
};
