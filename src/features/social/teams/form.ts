// The form for a team's name, slogan, emblem and who may join, when it is founded and when these are changed.
import { clamp } from '../../../base/numbers.ts';
import { leagueEmblem } from '../../../panels/league.ts';
import { clubEmblem, newClub, teamClub } from '../../../panels/team-emblem.ts';
import { LEAGUES } from '../../../rules/competitions/leagues.ts';
import { type TeamSettings, teamDoors } from '../../../rules/people/teams.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, clubCodes, clubName, h, iconButton, input, tabs, toast } from '../../../ui/index.ts';
import { fill, tappable } from '../parts.ts';
import { currentRules } from './frame.ts';
import { normaliseTeamName, teamNameProblem } from './rules.ts';

export const blankTeam: TeamSettings = { name: '', slogan: '', club: newClub, door: 'open', minLeague: 1 };

const labelled = (label: string, ...content: Child[]) =>
  h('div', { class: 'tm1-field' }, h('span', { class: 'caps' }, label), content);

export const teamForm = (mode: 'create' | 'edit') => {
  const words = textCatalogue.team101;
  const { nameMax, sloganMax } = currentRules();
  let { club, minLeague } = blankTeam;

  const name = input({ placeholder: words.namePlaceholder, max: nameMax, onInput: () => name.error(null) });
  const slogan = input({ placeholder: words.sloganPlaceholder, max: sloganMax });
  const doors = tabs(teamDoors.map(door => words.doorPick[door]));
  const leagueBadge = h('span', { class: 'tm1-league' });
  const emblems = clubCodes.map(code =>
    tappable(
      h(
        'button',
        { type: 'button', title: clubName(code), 'aria-label': clubName(code), 'data-club': code },
        clubEmblem(code),
      ),
      () => chooseClub(code),
    ),
  );
  const emblemRow = h('div', { class: 'tm1-emblems', 'data-list': true }, emblems);

  const chooseClub = (code: string) => {
    club = code;
    for (const emblem of emblems) emblem.setAttribute('aria-pressed', String(emblem.dataset.club === code));
  };
  const setLeague = (step: number) => {
    minLeague = clamp(step, 1, LEAGUES.length);
    leagueBadge.dataset.league = String(minLeague);
    fill(leagueBadge, leagueEmblem(minLeague, { showLabel: true }));
  };

  return {
    el: h(
      'div',
      { class: 'so-scroll fades-below tm1-form', 'data-mode': mode },
      labelled(words.name, name.el),
      labelled(words.sloganField, slogan.el),
      labelled(words.emblem, emblemRow),
      labelled(words.whoJoins, doors.el),
      labelled(
        words.minLeague,
        h(
          'div',
          { class: 'row' },
          iconButton('down', words.leagueLower, () => setLeague(minLeague - 1)),
          leagueBadge,
          iconButton('up', words.leagueHigher, () => setLeague(minLeague + 1)),
        ),
      ),
    ),
    value: (): TeamSettings => ({
      name: normaliseTeamName(name.value),
      slogan: slogan.value.trim(),
      club,
      door: teamDoors[doors.value],
      minLeague,
    }),
    /** Shows what is wrong with the name; true when nothing is. */
    checkName() {
      const problem = teamNameProblem(name.value, currentRules());
      name.error(problem);
      if (problem) toast(problem, 'bad');
      return problem === null;
    },
    fill(team: TeamSettings) {
      name.set(team.name);
      name.error(null);
      slogan.set(team.slogan);
      chooseClub(teamClub(team));
      doors.set(teamDoors.indexOf(team.door));
      setLeague(team.minLeague);
      // The row has its width only once it is in the page.
      requestAnimationFrame(() => {
        const { offsetLeft, offsetWidth } = emblems[clubCodes.indexOf(club)];
        emblemRow.scrollLeft = offsetLeft - (emblemRow.clientWidth - offsetWidth) / 2;
      });
    },
  };
};
