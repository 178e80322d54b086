/*
 * Builds the page a player sees of their own team: chest, member table, notes and a foot row with
 * the week's countdown and buttons. The outer call runs once for a frame and makes the countdown;
 * the function it returns is called with the current team on each draw and reuses that element.
 * Leaving goes through a dialog and a request, and the answer is put into the team store, from
 * which the screen takes what it shows next.
 */
import type { Cleanups } from '../../../base/cleanups.ts';
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import { dayMs, week } from '../../../rules/calendar.ts';
import type { Team } from '../../../rules/people/teams.ts';
import { nav } from '../../../shell/nav.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue, timeUntilWords } from '../../../text/index.ts';
import { busy, button, countdown, dialog, h, toast } from '../../../ui/index.ts';
import { fill } from '../parts.ts';
import { teamChestCard } from './chest.ts';
import { currentRules, footRow, type TeamFrame, type TeamView, teamHead, viewBody } from './frame.ts';
import { openInviteSheet } from './invite.ts';
import { membersTable } from './members.ts';
import { canInviteToTeam, countsFromLaterWeek } from './rules.ts';

const nextWeekAfterMs = 1000;

/** Counts down to the end of the week. Medals and chest begin anew with the next one, so the team is loaded again. */
const weekWords = (cleanups: Cleanups) => {
  const words = textCatalogue.team101;
  const el = h('div', { class: 'so-lines' });
  const nextWeek = () => {
    // Starts the next countdown in the same element, so the line stays in place on the page while
    // the store loads.
    start();
    void teamStore.load();
  };
  const start = () => {
    const clock = countdown(week.at(session.serverNow()).endsAt, {
      prefix: words.weekEnds,
      // The pause lets the server's clock pass the end of the week, so that week.at gives the next
      // week when start asks again.
      onEnd: () => cleanups.after(nextWeekAfterMs, nextWeek),
    });
    cleanups.add(clock.destroy);
    fill(el, h('span', { class: 'es-prose' }, clock.el, h('span', { class: 'soft' }, ' · ', words.weekNote)));
  };
  start();
  return el;
};

const leaveTeam = async ({ name, members, myRole }: Team, pressed: Element) => {
  const { teams, team101 } = textCatalogue;
  const isLast = members.length <= 1;
  // A captain can leave only as the last member; with others still there, this stops before the
  // dialog and no request is sent.
  if (myRole === 'captain' && !isLast) return toast(textCatalogue.errors.captainStays, 'bad');
  const sure = await dialog({
    title: teams.leave.title(translateTeamName(name)),
    text: isLast ? teams.leave.lastText : teams.leave.text,
    actions: [
      { label: teams.leave.stay, value: false, kind: 'main' },
      { label: teams.leave.yes, value: true },
    ],
  });
  // Closing the dialog with any falsy value counts as staying.
  if (!sure) return;
  const left = await busy(pressed, () => api.call('POST /team/leave'));
  if (!left.ok) return;
  teamStore.put(left.value);
  // If the answer names no end of the wait, it is worked out here: with rejoinDays at 2, it would
  // be two days from the server's present time.
  const until = left.value.cooldownUntil ?? session.serverNow() + currentRules().rejoinDays * dayMs;
  toast(team101.leftWait(timeUntilWords(until)));
};

export const myTeamView = ({ cleanups }: TeamFrame) => {
  const words = textCatalogue.team101;
  // Made outside the returned function, because making it on every redraw would start another
  // clock each time.
  const weekLine = weekWords(cleanups);
  return (team: Team): TeamView => {
    const someoneNew = team.members.some(
      member => member.newThisWeek || countsFromLaterWeek(member, session.serverNow()),
    );
    // The sheet's close function joins the frame's cleanups, so the sheet doesn't outlive the
    // screen.
    const invite = () => cleanups.add(openInviteSheet(team).close);
    return {
      head: teamHead(team),
      body: viewBody(
        'mine fades-below',
        teamChestCard(team.chest),
        membersTable(team, team.myRole),
        h(
          'div',
          { class: 'tm1-notes soft' },
          h('span', null, words.bestFiveNote),
          someoneNew && h('span', null, words.newNote),
        ),
        footRow(
          weekLine,
          canInviteToTeam(team.myRole, currentRules()) &&
            button(words.invite, { kind: 'good', size: 'small', icon: 'addFriend', onTap: invite }),
          button(words.champions, { size: 'small', icon: 'cup', onTap: () => nav.open('champions') }),
          button(words.leave, { size: 'small', icon: 'cross', onTap: pressed => leaveTeam(team, pressed) }),
        ),
      ),
    };
  };
};
