/*
 * Builds the view of a team's trophy cabinet: a head with emblem, title and podium, and a body
 * with a shelf of cards above a note and a button to the champions page. The trophy rules decide
 * which cards there are and in what order; here each one only gets its look. The view is made once
 * from the team passed in and doesn't follow later changes.
 */
import { session } from '../../../net/session.ts';
import { cupPicture, rankPicture } from '../../../panels/boards/pictures.ts';
import { picture } from '../../../panels/picture.ts';
import { teamClubEmblem, translateTeamName } from '../../../panels/team-emblem.ts';
import type { Team } from '../../../rules/people/teams.ts';
import { nav } from '../../../shell/nav.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import { footRow, podiumView, type TeamView, titleBlock, viewBody } from './frame.ts';
import { championsTrophyLines } from './rules.ts';

export const teamCabinetView = (team: Team): TeamView => {
  const words = textCatalogue.team101;
  // Places not won yet come along too and become 'ghost' cards. First place shows the cup, the
  // others the picture of their rank.
  const cards = championsTrophyLines(team.cabinet.list, session.status).map(({ place, won, line, title }) =>
    h(
      'div',
      { class: `so-well tm1-trophy ${won ? `won place-${place}` : 'ghost'}`, title, 'data-place': place },
      h('b', { class: won ? `tm1-rank r${place}` : 'tm1-rank' }, `#${place}`),
      picture(place === 1 ? cupPicture('champions') : rankPicture(place), title, 'tm1-cup'),
      h('b', null, words.trophyName),
      h('small', { class: 'soft' }, line),
    ),
  );
  return {
    head: [
      teamClubEmblem(team, 2.55),
      titleBlock(words.cabinetTitle(translateTeamName(team.name)), words.cabinetSub, false),
      podiumView(team),
    ],
    body: viewBody(
      'cabinet',
      h('div', { class: 'tm1-shelf', 'data-list': true }, cards),
      footRow(
        h('p', { class: 'soft es-prose' }, words.cabinetNote),
        button(words.champions, { size: 'small', icon: 'cup', onTap: () => nav.open('champions') }),
      ),
    ),
  };
};
